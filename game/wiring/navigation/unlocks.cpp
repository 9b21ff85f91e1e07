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

// The first entry for the lobby decides. Without one the step is 0.
int NavigationManager::StepThatOpensLobby() {
    for (const auto& [index, content] : TutorialManager::GetContentOpenDataList())
        if (content.ContentsNumber == CHECK_TYPES::MAIN_LOBBY) return content.ContentsLvValue1;
    return 0;
}

bool NavigationManager::CheckOpenContent(CONTENTS_TYPE type, long value) {
    // With > the step itself must be over: a player who is still at TutorialSteps::Lobby has no
    // lobby yet. With >= reaching the step is enough.
    long step = CPlayer::Instance().TutorialStep;
    switch (type) {
        using enum CONTENTS_TYPE;
        case MOBILE: return step > TutorialSteps::PhoneHome;
        case CARD_MANAGERMENT: return step > TutorialSteps::CardLevelUp;
        case MAIN_LOBBY:
        case COSMETIC:
        case GACHA:
        case ARCHIVE:
        case MAIN_QUEST: return step > TutorialSteps::Lobby;
        // Friends also need the status of an adult, however far the tutorial has come.
        case FRIEND: return step > TutorialSteps::Lobby && CPlayer::GetCoppaState() == COPPA_STATUS::ADULT;
        case AGENCY: return step > TutorialSteps::Agency;
        case MEMBER_SCENARIO: return step > TutorialSteps::MemberStory;
        // Only here does the value count: it is the id of an event, which must be the current one.
        case EVENT_STAGE: return step >= TutorialSteps::MemberStory && IsEventOn(value);
        case PHOTO_ALBUM: return step >= TutorialSteps::Finished;
        // The next two depend on tutorials of their own and not on the step.
        case ANOTHER_TWO: return TutorialManager::IsCompletedAnotherSeason2Tutorial();
        case SHOP_MAGIC: return TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonMission);
        // Contents without a case, such as SHOP and QUEST, count as closed here.
        default: return false;
    }
}

} // namespace game
