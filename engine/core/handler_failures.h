// Reports the exceptions that have ended a handler or a routine, for crash reports.
#pragma once
#include "engine/core/stage.h"

namespace engine {

struct HandlerFailure {
    // The exception's type and text.
    std::string message;
    // The class that owned the handler, as one line of a stack trace. It is empty if the handler had no owner.
    std::string stackText;
};

struct HandlerFailures : Singleton<HandlerFailures> {
    // Raised in the next frame, after the failure has been logged.
    Event<HandlerFailure> raised;
};

} // namespace engine
