// How far the player has come in the tutorials, and what that unlocks.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "game/app/navigation/content_open_data.h"
#include "game/common/types/tutorial_step.h"

namespace game {

class TutorialManager : public Singleton<TutorialManager> {
  public:
    static void LoadTutorialData();
    static void SetCurrentStep(); // follows the player's own step from now on

    static int GetTutorialLastNumber() { return TutorialSteps::Finished; }

    static bool IsCompletedRandomTutorial(int number); // a side tutorial

    static bool IsCompletedAnotherSeason2Tutorial() { return IsCompletedRandomTutorial(SideTutorials::SecondSeasonOpening); }

    static Async<> SaveTutorialStep(int step, bool skipped, bool compulsory = false);

    static const OrderedMap<long, ContentOpenData>& GetContentOpenDataList() { return Instance().contentOpenData; }

    int CurrentStep = TutorialSteps::NewPlayer;
    bool IsTutorial = false;

  private:
    OrderedMap<long, ContentOpenData> contentOpenData;
};

} // namespace game
