// The 14 languages of the game in the one order that all lists share, and how each is called elsewhere.
#pragma once
#include "game/common/singleton.h"
#include "game/sdk/session/configuration.h"
#include <string_view>

namespace game {

struct LanguageRow {
    CorvaneS::Language Sdk;
    // The device's name for the language.
    const char* Device;
    // The locale tag, which decides number formats and fonts.
    const char* Tag;
};

constexpr int LanguageCount = 14, English = 1;
const LanguageRow& LanguageAt(int index);
// Both return -1 for a language that the game does not speak.
int LanguageIndex(CorvaneS::Language language);
// Without a row for the device's region, the row for its language counts.
int LanguageIndex(std::string_view device);

// The player's language, and the codes by which the servers and the tables name all languages.
class Languages : public Singleton<Languages, Forgets::Nothing> {
  public:
    // Replaces the codes by the comma-separated list of the CDN configuration.
    static void SetCodes(std::string codes) { Instance().applied_language = std::move(codes); }

    // Returns the code of the language at this index, or "EN" beyond the list.
    static std::string CodeAt(int index);
    // Returns the index of the code, or 0 if it is not listed.
    static int IndexOfCode(const std::string& code);

    // Returns the code of the player's language, such as "KR".
    static std::string CurrentCode();
    // Returns the locale tag of the player's language, such as "ko-KR".
    static std::string CurrentTag();

  private:
    static int ChosenIndex();
    std::string applied_language = "KR,EN,JP,CN,TW,TH,ID,TR,FR,DE,IT,SP,BR-PT,RU";
};

} // namespace game
