// The notice and the main promotion, which greet the player in the lobby. Each shows once, and again only with a new headline.
#pragma once
#include <string_view>

namespace CorvaneS::Desktop {

struct Greetings {
    // Returns whether the topic, "Notice" or "Promotion", has a headline that the player has not seen, and counts it as seen from now on.
    static bool HasNews(std::string_view topic);
    // Switches all greetings off, for a saved player.
    static void SwitchOff();
};

} // namespace CorvaneS::Desktop
