// The 14 languages of the game in the one order that all lists share, and how each is called elsewhere.
#pragma once
#include "game/sdk/session/configuration.h"
#include <string_view>

namespace game {

struct LanguageRow {
    CorvaneS::Language Sdk;
    const char* Device; // as the device calls it
    const char* Tag; // of number formats and faces
};

constexpr int LanguageCount = 14, English = 1;
const LanguageRow& LanguageAt(int index);
int LanguageIndex(CorvaneS::Language language); // -1: the game does not speak it
int LanguageIndex(std::string_view device); // the same; "zh-TW" before "zh"

// The player's language, and the codes by which the servers and the tables name all languages.
class Languages : public engine::Singleton<Languages> {
  public:
    // Replaces the codes by the comma-separated list of the CDN configuration.
    static void SetCodes(std::string codes) { Instance().applied_language = std::move(codes); }

    // Returns the code of the language at this index, or "EN" beyond the list.
    static std::string CodeAt(int index);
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
