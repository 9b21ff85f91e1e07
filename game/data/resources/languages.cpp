/*
 * Ties the SDK's language value, the device's language name, the locale tag and the server code
 * together through one shared index. ChosenIndex settles the player's index; CurrentTag reads the
 * row at it, and CurrentCode the same place in the comma-separated code list. Row order and list
 * order must therefore agree: index 3 is zh-CN here and CN in the default list.
 */
#include "game/data/resources/languages.h"
#include "engine/text/utf.h"
#include <algorithm>

namespace game {

using namespace engine;
using CorvaneS::Configuration;
using CorvaneS::Language;

static constexpr LanguageRow rows[LanguageCount] = {
    {Language::Korean, "ko", "ko-KR"},
    {Language::English, "en", "en-US"},
    {Language::Japanese, "ja", "ja-JP"},
    {Language::SimplifiedChinese, "zh", "zh-CN"},
    {Language::TraditionalChinese, "zh-TW", "zh-tw"},
    {Language::Thai, "th", "th-TH"},
    {Language::Indonesian, "id", "id-ID"},
    {Language::Turkish, "tr", "tr-TR"},
    {Language::French, "fr", "fr-FR"},
    {Language::German, "de", "de-DE"},
    {Language::Italian, "it", "it-IT"},
    {Language::Spanish, "es", "es-ES"},
    {Language::Portuguese, "pt", "pt-BR"},
    {Language::Russian, "ru", "ru-RU"},
};

const LanguageRow& LanguageAt(int index) { return rows[index]; }

int LanguageIndex(CorvaneS::Language language) {
    for (int i = 0; i < LanguageCount; ++i)
        if (rows[i].Sdk == language) return i;
    return -1;
}

// An exact name wins; failing that, everything from the first - or _ is cut and the rest is looked
// up again, so pt-PT becomes pt and gives 12. A name without a separator ends the recursion with
// -1.
int LanguageIndex(std::string_view device) {
    for (int i = 0; i < LanguageCount; ++i)
        if (device == rows[i].Device) return i;
    // This has to precede the cut below, which would turn zh-HK into zh and give Simplified
    // Chinese.
    for (std::string_view traditional : {"zh-Hant", "zh-HK", "zh-MO"})
        if (device.starts_with(traditional)) return LanguageIndex(Language::TraditionalChinese);
    size_t region = device.find_first_of("-_");
    return region == device.npos ? -1 : LanguageIndex(device.substr(0, region));
}

std::string Languages::CodeAt(int index) {
    std::vector<std::string> codes = Split(Instance().applied_language, ",");
    return index >= 0 && index < int(codes.size()) ? codes[index] : "EN";
}

int Languages::IndexOfCode(const std::string& code) {
    std::vector<std::string> codes = Split(Instance().applied_language, ",");
    auto found = std::find(codes.begin(), codes.end(), code);
    return found == codes.end() ? 0 : int(found - codes.begin());
}

// What the player chose, else the device's language, else English.
int Languages::ChosenIndex() {
    // Only the English fallback is stored; a language taken from the device is looked up afresh on
    // each call.
    int index = LanguageIndex(Configuration::GetLanguage());
    if (index < 0) index = LanguageIndex(Stage::Settings().language);
    if (index >= 0) return index;
    Configuration::SetLanguage(CorvaneS::Language::English);
    return English;
}

std::string Languages::CurrentCode() { return CodeAt(ChosenIndex()); }

std::string Languages::CurrentTag() { return LanguageAt(ChosenIndex()).Tag; }

} // namespace game
