#include "game/data/shared_parameter.h"
#include "game/data/resources/languages.h"

namespace game {

std::string CSharedParameter::GetCurrentLanguage() { return Languages::CurrentCode(); }

void CSharedParameter::SetChapterNumber(bool isMainStream, int chapterNumber) {
    Instance().IsMainStream = isMainStream;
    Instance().CurrentMissionChapterNumber = chapterNumber;
}

} // namespace game
