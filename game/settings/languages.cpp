/*
 * Maps between a language's index, its SDK value and its device code by searching one table. A
 * row's position is the index, so a moved row changes the meaning of every index, and English must
 * stay at 1.
 */
#include "game/settings/languages.h"

namespace game {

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

// The index is not checked and must lie between 0 and 13.
const LanguageRow& LanguageAt(int index) { return rows[index]; }

int LanguageIndex(CorvaneS::Language language) {
    for (int i = 0; i < LanguageCount; ++i)
        if (rows[i].Sdk == language) return i;
    return -1;
}

int LanguageIndex(std::string_view device) {
    for (int i = 0; i < LanguageCount; ++i)
        if (device == rows[i].Device) return i;
    // Without an exact match the region is cut off and the search repeated: "en_GB" becomes "en",
    // which gives 1.
    size_t region = device.find_first_of("-_");
    return region == device.npos ? -1 : LanguageIndex(device.substr(0, region));
}

} // namespace game
