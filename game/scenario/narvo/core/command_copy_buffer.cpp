/*
 * Keeps the copied commands as components of one inactive object, which a singleton's reference
 * finds again.
 */
#include "game/scenario/narvo/core/command_copy_buffer.h"
#include "engine/core/describe.h"
#include "game/common/singleton.h"

namespace game::Narvo {

DESCRIBE(CommandCopyBuffer, Block);

namespace {

struct CurrentCopyBuffer : Singleton<CurrentCopyBuffer, Forgets::Nothing> {
    Ref<CommandCopyBuffer> buffer;
};

} // namespace

Ref<CommandCopyBuffer> CommandCopyBuffer::GetInstance() {
    // This must stay a reference, so that the assignment below reaches the singleton.
    Ref<CommandCopyBuffer>& buffer = CurrentCopyBuffer::Instance().buffer;
    if (buffer) return buffer;
    Ref<Object> object = Object::Create("_CommandCopyBuffer");
    object->SetActive(false);
    buffer = object->Add<CommandCopyBuffer>();
    return buffer;
}

void CommandCopyBuffer::Clear() {
    commandList.clear();
    // GetCommands returns a vector of its own, so detaching commands does not disturb the loop.
    for (Ref<Command> command : GetCommands()) command->Detach();
}

} // namespace game::Narvo
