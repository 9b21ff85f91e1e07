// The notice and the main promotion, which greet the player in the lobby. Each shows once, and again only with a new headline.
#pragma once
#include <string_view>

namespace CorvaneS::Desktop {

struct Greetings {
    // Marks the present headline of "Notice" or "Promotion" as seen. Returns whether the player sees it for the first time, which is never
    // so after SwitchOff. In another language it is still the same headline.
    static bool MarkSeen(std::string_view topic);
    // Switches all greetings off, for a saved player.
    static void SwitchOff();
};

} // namespace CorvaneS::Desktop
