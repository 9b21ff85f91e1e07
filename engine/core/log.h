// What the system has to say to its developers. Whoever wants the lines binds to Stage's log event.
#pragma once
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };
void Log(LogLevel level, std::string_view text); // from any thread; secrets are masked
std::string Masked(std::string_view text); // the values of tokens, passwords and the like as "***"

} // namespace engine
