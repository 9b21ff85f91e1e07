#pragma once
#include "game/common/types/member_type.h"
#include <optional>
#include <string>

namespace game {

// How the back button and the scene-clear panel name the story that plays.
struct StoryNumber {
    // Returns that of the event stage, the second season's mission or the story mission in play; nothing if there is none.
    static std::optional<StoryNumber> Current();

    std::string text;
    // 0 for a story scene, 1 for a film.
    int attribute = 0;
    bool startsPhotoAlbumTutorial = false;
    // Whose story it is; MEMBER_QUELT stands for the group.
    MEMBER_TYPE member = MEMBER_TYPE::MEMBER_QUELT;
    // The title of the member's whole story if this scene ends it, else empty.
    std::string endedStory;
};

} // namespace game
