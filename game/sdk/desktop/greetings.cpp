/*
 * Decides whether a lobby greeting is new by comparing its present headline with the one stored in
 * the preferences, and stores the present one along the way.
 */
#include "game/sdk/desktop/greetings.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "engine/text/texts.h"
#include "game/sdk/desktop/native_half.h"

namespace CorvaneS::Desktop {

static constexpr const char* OffKey = "corvane_greetings_off";

bool Greetings::MarkSeen(std::string_view topic) {
    // For "Notice" the keys are "corvane_greeting_Notice" and "corvane_greeting_Notice_language".
    std::string seenKey = Format("corvane_greeting_{0}", topic), languageKey = seenKey + "_language";
    std::string headline = Texts::Instance().Find(Format("Sdk_{0}_Headline", topic)), language(Texts::Instance().LanguageTag());
    if (Preferences::Has(OffKey) || Preferences::Text(seenKey) == headline) return false;
    // A headline that differs while the language differs too counts as a translation: it is
    // stored, but not reported as new. Without a stored language the present one is the default,
    // so a first greeting is never mistaken for a translation.
    bool isTranslated = Preferences::Text(languageKey, language) != language;
    Remember(seenKey, headline);
    Remember(languageKey, language);
    return !isTranslated;
}

void Greetings::SwitchOff() { Remember(OffKey, 1); }

} // namespace CorvaneS::Desktop
