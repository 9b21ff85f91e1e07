// How far the player has come in the tutorials, and what that unlocks.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/app/navigation/content_open_data.h"
#include "game/common/singleton.h"
#include "game/common/types/tutorial_step.h"

namespace game {

struct RewardDB;

class TutorialManager : public Singleton<TutorialManager, Forgets::AtAccountChange> {
  public:
    using Contents = OrderedMap<long, ContentOpenData>;

    TutorialManager();

    static int GetTutorialLastNumber() { return Instance().TutorialList.back(); }

    // Follows the player's step from now on, until the main tutorial is over. Every login calls it.
    static void SetCurrentStep();
    static bool IsCompletedRandomTutorial(int number);

    static bool IsCompletedAnotherSeason2Tutorial() { return IsCompletedRandomTutorial(SideTutorials::SecondSeasonOpening); }

    // A save is applied even if nobody awaits it any longer. A refused save raises SaveRefused and cancels whoever awaits it.
    static Async<> SaveTutorialStep(int tutorialStep, bool isSkip, bool isCompulsion = false);
    static Async<RewardDB> SaveTutorialStepGetReward(int tutorialStep, bool isSkip, bool isCompulsion = false);
    // Saves a side tutorial. It counts as completed once a player record lists it.
    static Async<> SaveTutorialRandom(int tutorialStep, bool isSkip, bool isCompulsion = false);

    // Reads the table "Tutorial", on a worker.
    static void LoadTutorialData();

    // Returns the unlock records in table order. The lobby and the story map write their two flags.
    static Contents& GetContentOpenDataList() { return Instance().ContentOpenDataDic; }

    // Aims the touch guide at the object that the player is to touch. Does nothing while it has a target.
    static void ShowTouchInduceEffect(Ref<Object> targetgo);
    static void HideTouchInduceEffect();

    // Forgets the tutorials that were to go on in another screen.
    void OnAccountChange();

    int CurrentStep = TutorialSteps::NewPlayer;
    // False before the first login. A save leaves it alone: only the player's own step changes it.
    bool IsTutorial = false;
    bool IsCanNotSkipTutorial = false;

    // These carry a tutorial from the screen that closes its overlay to the screen that opens it again.
    bool Temp_MainLobbyTutorialContiuning = false;
    bool Temp_MemberStoryTutorialContiuning = false;
    bool Temp_MemberStoryTutorialSKip = false;

    // Carries the step or side tutorial that the server has refused, so that an overlay can offer to send it again.
    Event<int> SaveRefused;
    // Raised whenever the touch guide's target is cleared. An overlay stops its own tweens here.
    Event<bool> TouchGuideCleared;

  private:
    void OnStepChanged(long step);
    // Destroys the touch guide and stops following the player's step.
    void Dispose();

    std::vector<int> TutorialList;
    Ref<Object> effectTarget;
    Contents ContentOpenDataDic;
};

} // namespace game
