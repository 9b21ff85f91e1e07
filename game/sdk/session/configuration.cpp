#include "game/sdk/session/configuration.h"
#include "engine/data/preferences.h"
#include <utility>

namespace CorvaneS {

NAMES(Language, None, Korean, Japanese, English, Thai, SimplifiedChinese, TraditionalChinese, Turkish, Arabic, French, Italian, German,
      Spanish, Portuguese, Indonesian, Russian, Dutch, Vietnamese);

static constexpr const char* languageKey = "corvane_language";

Configuration::Configuration() : language(Language(Preferences::Int(languageKey))) {}

void Configuration::SetLanguage(Language language) {
    if (std::exchange(Instance().language, language) == language) return;
    Preferences::Set(languageKey, int(language));
    Preferences::Save();
}

} // namespace CorvaneS
