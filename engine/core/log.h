// Log lines for developers. They go to the standard error output, and to whoever is bound to Stage::Logged.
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
