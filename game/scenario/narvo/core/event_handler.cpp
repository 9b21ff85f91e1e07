/*
 * Turns events into block starts. Handlers end in ExecuteBlock, which checks that block and
 * handler name each other and that the flowchart can run, then leaves the start to the flowchart.
 */
#include "game/scenario/narvo/core/event_handler.h"
#include "game/scenario/narvo/core/flowchart.h"

namespace game::Narvo {

DESCRIBE(EventHandler, Component, FIELD(parentBlock), METHOD(ExecuteBlock));
DESCRIBE(FlagEventHandler, EventHandler, FIELD(FireOn));
DESCRIBE(MessageReceived, EventHandler, FIELD(message), METHOD(OnSendNarvoMessage));

bool EventHandler::ExecuteBlock() {
    if (!parentBlock || parentBlock->eventHandler.Get() != this) return false;
    Ref<Flowchart> flowchart = parentBlock->GetFlowchart();
    if (!flowchart || !flowchart->IsActive() || !flowchart->IsEnabled()) return false;
    // Selects the block only if none is selected, so an existing selection stays.
    if (!flowchart->SelectedBlock()) flowchart->SetSelectedBlock(parentBlock);
    return flowchart->ExecuteBlock(parentBlock);
}

Async<> EventHandler::ExecuteBlockAfterFrames(int frames) {
    co_await EndOfFrames(frames);
    // The checks are made after the wait, on the state of that moment.
    ExecuteBlock();
}

EventHandlerInfoAttribute EventHandler::GetEventHandlerInfo() const {
    return {.Category = GetType().Base()->name, .EventHandlerName = GetType().name};
}

void MessageReceived::OnSendNarvoMessage(const std::string& sent) {
    // The match is exact, case included.
    if (sent == message) ExecuteBlock();
}

Async<> EndOfFrames(int count) {
    // A count of 0 or less does not wait at all.
    for (; count > 0; --count) co_await EndOfFrame();
}

} // namespace game::Narvo
