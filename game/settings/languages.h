// The 14 languages of the game in the one order that all lists share, and how each is called elsewhere.
#pragma once
#include "game/sdk/session/configuration.h"
#include <string_view>

namespace game {

struct LanguageRow {
    CorvaneS::Language Sdk;
    const char* Device; // as the device calls it
    const char* Tag;    // of number formats and faces
};

constexpr int LanguageCount = 14, English = 1;
const LanguageRow& LanguageAt(int index);
int LanguageIndex(CorvaneS::Language language); // -1: the game does not speak it
int LanguageIndex(std::string_view device);     // the same; "zh-TW" before "zh"

} // namespace game
