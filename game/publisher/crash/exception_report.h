// An exception as the arguments that the native crash reporter takes.
#pragma once
#include "engine/device/native_bridge.h"
#include <exception>

namespace game {

struct StackFrame {
    std::string Type, Method, File;
    int Line = 0;
};

// Returns the calling thread's frames, innermost first. A function without an exported name shows its offset in its file.
std::vector<StackFrame> CurrentStack();
std::string StackTraceText(const std::vector<StackFrame>& frames);

// Returns six arguments: the type's short name, the message, and the types, methods, files and lines of the frames.
// The frames must be those of the throw, which are known only while the stack has not been unwound.
std::vector<engine::NativeValue> ReportWithFrames(const std::exception& exception, const std::vector<StackFrame>& frames);
// Returns three arguments: the type's short name, the message, and a text with the nested exceptions from the innermost
// outwards and then the stack trace. That text is empty if the stack trace is.
std::vector<engine::NativeValue> ReportWithText(const std::exception& exception, const std::string& stackTrace);

} // namespace game
