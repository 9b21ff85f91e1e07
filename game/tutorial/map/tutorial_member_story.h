// Introduces the members' stories. One overlay leads from the story map to the lobby, and a second one to the carousel's play button.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class TutorialMemberStory : public TutorialOverlay {
    POPUP(TutorialMemberStory, TUTORIAL_MEMBERSTORY)
  public:
    // Chooses the shot with which the overlay starts: 0 on the story map, 1 in the lobby.
    void SetForceStep(int shot) { ShotStepNumber = shot; }

    // Skips without a question, once the skip button is shown.
    void OnBackKeyPress() override;

  private:
    enum Shot { OnMap, InLobby };

    void OnStart() override;
    void OnSkipButton() override;
    void OnSkip() override;

    Async<> LeadToLobby();
    Async<> LeadToMemberStories();
    Async<> SkipOnMap();
    Async<> SkipInLobby();
    Async<> SaveTutorial();
    Async<> SaveAndOpenStories();

    Ref<Object> mapShot, lobbyShot, whiteGround;
    int ShotStepNumber = OnMap;
    bool IsSkip = false;
};

} // namespace game
