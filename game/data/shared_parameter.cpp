/*
 * Takes the language code from Languages and resets shared state in two steps: a restart clears
 * the theme, an account change drops the event stage and today's condition.
 */
#include "game/data/shared_parameter.h"
#include "game/data/resources/languages.h"

namespace game {

std::string CSharedParameter::GetCurrentLanguage() { return Languages::CurrentCode(); }

// The server names the theme again after the login.
void CSharedParameter::OnRestart() { UITheme.clear(); }

void CSharedParameter::OnAccountChange() {
    CurrentEventStageInfo.reset();
    CurrentTodayConditionInfo.reset();
}

void CSharedParameter::SetChapterNumber(bool isMainStream, int chapterNumber) {
    Instance().IsMainStream = isMainStream;
    Instance().CurrentMissionChapterNumber = chapterNumber;
}

} // namespace game
