// The popups of the tutorials.
// Each is defined in the openers.cpp of the feature that it explains.
#pragma once
#include "engine/core/ref.h"

namespace game {
using namespace engine;

class PopupCardChangeTutorial;
class PopupCardEvoTutorial;
class PopupCardTutorial;
class PopupGachaBoardTutorial;
class PopupGachaTutorial;
class PopupPhotoAlbumTutorial;
class Popup_MissionTutorial;
class TutorialAgency;
class TutorialGetCard;
class TutorialMemberStory;
class TutorialRenewalMainLobby;

struct TutorialPopups {
    static Ref<TutorialGetCard> ShowTutorialCardGet();
    static Ref<TutorialRenewalMainLobby> ShowTutorialMainLobby();
    static Ref<TutorialMemberStory> ShowTutorialMemberStory();
    static Ref<TutorialAgency> ShowTutorialAgency();
    // Opens the overlay below any open question.
    static Ref<Popup_MissionTutorial> MissionTutorial(int step);
    static Ref<PopupCardTutorial> ShowCardLevelUpTutorial(bool isFirst);
    static Ref<PopupCardEvoTutorial> ShowCardEvoTutorial();
    static Ref<PopupCardChangeTutorial> ShowCardChangeTutorial();
    static Ref<PopupGachaTutorial> ShowGachaTutorial(bool isGachaPage);
    static Ref<PopupGachaBoardTutorial> ShowGachaBoardTutorial();
    static Ref<PopupPhotoAlbumTutorial> ShowPhotoAlbumTutorial();
};

} // namespace game
