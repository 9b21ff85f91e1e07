/*
 * Passes the language query on to COptionParameter, and writes the chapter's number and kind
 * together into the shared instance.
 */
#include "game/app/navigation/shared_parameter.h"
#include "game/settings/option_parameter.h"

namespace game {

std::string CSharedParameter::GetCurrentLanguage() { return COptionParameter::GetCurrentLanguage(); }
void CSharedParameter::SetChapterNumber(bool isMainStream, int chapterNumber) {
    Instance().IsMainStream = isMainStream;
    Instance().CurrentMissionChapterNumber = chapterNumber;
}

} // namespace game
