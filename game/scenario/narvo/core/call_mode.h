#pragma once

namespace engine {
struct EnumName;
}

namespace game::Narvo {

// What a command does after it has started a block or a routine.
enum class CallMode { Stop, Continue, WaitUntilFinished };
const engine::EnumName* NamesOf(CallMode);

} // namespace game::Narvo
