// The player's language.
#include "engine/data/preferences.h"
#include "game/data/resources/resource_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/settings/languages.h"
#include "game/settings/option_parameter.h"
#include "game/ui/widgets/global_font.h"

namespace game {

using CorvaneS::Configuration;

// What was chosen, else the device's own, else English.
int COptionParameter::LanguageChosen() {
    int index = LanguageIndex(Configuration::GetLanguage());
    if (index < 0) index = LanguageIndex(Stage::Settings().language);
    if (index >= 0) return index;
    Configuration::SetLanguage(CorvaneS::Language::English);
    return English;
}
std::string COptionParameter::GetCurrentLanguage() { return CDNConfigManager::GetLanguage(LanguageChosen()); }
std::string COptionParameter::GetCurrentLanguageTag() { return LanguageAt(LanguageChosen()).Tag; }
int COptionParameter::GetCurrentLanguageIndex() { return CDNConfigManager::GetLanguageIndex(GetCurrentLanguage()); }

void COptionParameter::SetCurrentLanguage(int index) {
    if (index < 0 || index >= LanguageCount) return;
    Configuration::SetLanguage(LanguageAt(index).Sdk);
    CResourceManager::SetCurrentLang();
    Corvane::GlobalFont::GlobalFontManager::SetCurrentLanguage(GetCurrentLanguage());
}
void COptionParameter::SetCurrentLanguage(std::string_view device) {
    int index = LanguageIndex(device);
    SetCurrentLanguage(index < 0 ? English : index);
}
bool COptionParameter::CheckSupportLanguage(std::string_view device) { return LanguageIndex(device) >= 0; }
bool COptionParameter::CheckSettingLanguage() { return Preferences::Int(OPTION_LANG_FILE_NAME) > 0; }
void COptionParameter::SetCheckLanguage() { Preferences::Set(OPTION_LANG_FILE_NAME, 1); }

} // namespace game
