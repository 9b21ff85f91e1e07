// What the system has to say to its developers. Whoever wants the lines binds to Stage's log event.
#pragma once
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };
// Logs a line, with secrets masked. It may be called from any thread.
void Log(LogLevel level, std::string_view text);
// Returns the text with the values of tokens, passwords and the like replaced by "***".
std::string Masked(std::string_view text);

} // namespace engine
