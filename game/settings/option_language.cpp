// The player's language.
#include "engine/data/preferences.h"
#include "game/data/resources/languages.h"
#include "game/data/resources/resource_manager.h"
#include "game/settings/option_parameter.h"
#include "game/ui/widgets/global_font.h"

namespace game {

using CorvaneS::Configuration;

// The code comes from Languages, so this class keeps no copy that could go stale.
std::string COptionParameter::GetCurrentLanguage() { return Languages::CurrentCode(); }

std::string COptionParameter::GetCurrentLanguageTag() { return Languages::CurrentTag(); }

// Looks up the index anew from the current code at each call.
int COptionParameter::GetCurrentLanguageIndex() { return Languages::IndexOfCode(GetCurrentLanguage()); }

void COptionParameter::SetCurrentLanguage(int index) {
    // An index outside 0 to LanguageCount - 1 changes nothing.
    if (index < 0 || index >= LanguageCount) return;
    Configuration::SetLanguage(LanguageAt(index).Sdk);
    CResourceManager::SetCurrentLang();
    // Comes last and reads the code back after the two calls above, instead of deriving it from
    // the index.
    Corvane::GlobalFont::GlobalFontManager::SetCurrentLanguage(GetCurrentLanguage());
}

void COptionParameter::SetCurrentLanguage(std::string_view device) {
    int index = LanguageIndex(device);
    // A negative index must be replaced here, because the overload above would ignore it and keep
    // the old language.
    SetCurrentLanguage(index < 0 ? English : index);
}

bool COptionParameter::CheckSupportLanguage(std::string_view device) { return LanguageIndex(device) >= 0; }

bool COptionParameter::CheckSettingLanguage() { return Preferences::Int(OPTION_LANG_FILE_NAME) > 0; }

void COptionParameter::SetCheckLanguage() { Preferences::Set(OPTION_LANG_FILE_NAME, 1); }

} // namespace game
