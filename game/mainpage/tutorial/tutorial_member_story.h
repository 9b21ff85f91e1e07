// Introduces the members' stories. One overlay leads from the story map to the lobby, and a second one to the carousel's play button.
#pragma once
#include "game/tutorial/kit/shot_tutorial.h"

namespace game {

class TutorialMemberStory : public ShotTutorial {
    POPUP(TutorialMemberStory)
  public:
    // Skips without a question, once the skip button is shown.
    void OnBackKeyPress() override;

  private:
    enum { OnMap, InLobby };

    Async<> Shot(int shot) override;
    void OnSkipButton() override;
    void OnSkip() override;

    Async<> LeadToLobby();
    Async<> LeadToMemberStories();
    Async<> SkipOnMap();
    Async<> SkipInLobby();
    Async<> SaveTutorial();
    Async<> SaveAndOpenStories();

    Ref<Object> mapShot, lobbyShot, whiteGround;
    // The templates of the glows around the back button and around the play button.
    std::string _glowArrow, _glowTutorial;
    bool IsSkip = false;
};

} // namespace game
