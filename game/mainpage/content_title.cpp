/*
 * Finds a content's title key by walking the tutorial's unlock records until one carries its
 * number.
 */
#include "game/mainpage/content_title.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

std::string ContentTitleKey(CHECK_TYPES content) {
    for (const auto& [index, record] : TutorialManager::GetContentOpenDataList())
        if (record.ContentsNumber == content) return record.ContentsTitle;
    return "";
}

} // namespace game
