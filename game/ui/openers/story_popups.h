// The popups of the stories, their maps and their missions.
// Defined in the openers.cpp of scenario/ and of each part of story/.
#pragma once
#include "engine/core/ref.h"
#include "game/app/core/callback.h"
#include <memory>

namespace engine {
class Object;
}

namespace game {
using namespace engine;

class PopupAnotherSeasonSelect;
class PopupAnotherSeasonTutorial;
class PopupAnotherTwoMissionTutorial;
class PopupMemberLastScenario;
class PopupMemberSelect;
class PopupSceneTitle;
class PopupStoryDesc;
class Popup_Another2StoryIntro;
class Popup_ChapterReward;
class Popup_MissionReset;
enum class CURRENCY_TYPE;
enum class MEMBER_TYPE;
struct AnotherTwoData;
struct MissionData;

struct StoryPopups {
    // Both title cards are defined in story/missions/openers.cpp.
    static Ref<PopupSceneTitle> ShowSceneTitle(std::shared_ptr<const MissionData> data);
    static Ref<PopupSceneTitle> ShowSceneTitle(std::shared_ptr<const AnotherTwoData> data);
    static Ref<Popup_MissionReset> ShowScenarioMissionResetPopup(CURRENCY_TYPE type, long cost, int count);
    // These three are defined in scenario/openers.cpp. The third hides `back` until its popup closes.
    static Ref<PopupStoryDesc> ShowPopupCurrentStoryDesc();
    static Ref<PopupStoryDesc> ShowPopupCurrentAnotherTwoStoryDesc();
    static Ref<PopupStoryDesc> ShowPopupMemeberHistory(MEMBER_TYPE type, Ref<Object> back = {});
    static Ref<PopupMemberLastScenario> ShowLastScenario(std::shared_ptr<const MissionData> missiondata);
    static Ref<PopupMemberSelect> ShowMemberScenarioPopup(MEMBER_TYPE clearType, Callback closeAction = {});
    // The action runs after each claimed reward.
    static Ref<Popup_ChapterReward> ShowChapterRewardPopup(Callback updateAction = {});
    static Ref<Popup_ChapterReward> ShowAnotehrTwoChapterRewardPopup(Callback updateAction = {});
    static constexpr int FirstSeason = 1, NoMember = -1;
    // Opens the choice of a story. The members are the one whose story was played last and the one whose story has just been cleared.
    static Ref<PopupAnotherSeasonSelect> ShowAnotherSeasonSelectPopup(int season = FirstSeason, int playMemberType = NoMember,
                                                                      int clearType = NoMember, Callback closeAction = {});
    static Ref<PopupAnotherSeasonTutorial> ShowAnotherSeasonTutorialPopup();
    static Ref<Popup_Another2StoryIntro> ShowPopupAnother2Intoro(bool isTest);
    static Ref<PopupAnotherTwoMissionTutorial> ShowPopupAnotherTwoMissionTutorial(Ref<Object> obj);
};

} // namespace game
