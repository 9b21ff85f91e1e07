// How far the player must have come to enter a content.
#include "game/app/navigation/navigation_manager.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/player.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

static bool IsEventOn(long id) {
    const std::optional<EventStageInfo>& event = CSharedParameter::Instance().CurrentEventStageInfo;
    return event && event->id == id;
}

int NavigationManager::StepThatOpensLobby() {
    for (const auto& [index, content] : TutorialManager::GetContentOpenDataList())
        if (content.ContentsNumber == CHECK_TYPES::MAIN_LOBBY) return content.ContentsLvValue1;
    return 0;
}
bool NavigationManager::CheckOpenContent(CONTENTS_TYPE type, long value) {
    long step = CPlayer::Instance().TutorialStep;
    switch (type) {
        using enum CONTENTS_TYPE;
        case MOBILE: return step > 800;
        case CARD_MANAGERMENT: return step > 1000;
        case MAIN_LOBBY:
        case COSMETIC:
        case GACHA:
        case ARCHIVE:
        case MAIN_QUEST: return step > 1500;
        case FRIEND: return step > 1500 && CPlayer::GetCoppaState() == COPPA_STATUS::ADULT;
        case AGENCY: return step > 1720;
        case MEMBER_SCENARIO: return step > 1800;
        case EVENT_STAGE: return step >= 1800 && IsEventOn(value);
        case PHOTO_ALBUM: return step > 2099;
        case ANOTHER_TWO: return TutorialManager::IsCompletedAnotherSeason2Tutorial();
        case SHOP_MAGIC: return TutorialManager::IsCompletedRandomTutorial(50);
        default: return false;
    }
}

} // namespace game
