// Announces the second season over the season selection. It closes for its play button, its skip buttons and the back key.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class PopupAnotherSeasonSelect;

// One page of the tutorial: a text box, a skip button and perhaps a marker.
class TutorialObj : public Component {
    COMPONENT(TutorialObj)
  public:
    // Finds the page's parts, and binds its skip button.
    void Initialize();
    // Shows the page with the text of this key. The action runs for the skip button.
    void SetUI(std::string_view messageKey, Callback skipAction);
    // Restarts the text box's appear animation.
    void PlayMessageAni();

    void Hide() { SetActive(false); }

    // The marker is a locked play button, which the tutorial itself leaves hidden. Both do nothing on a page without one.
    void SetActivePlayDeactive(bool show);
    void SetPositionPlayDeactive(Vec2 worldPosition);

  private:
    Ref<Text> TxtTutorial;
    Ref<Button> BtnSkip;
    Ref<Object> ObjPlayDeactive;
    Callback ActClickSkip;
};

class PopupAnotherSeasonTutorial : public Popup {
    POPUP(PopupAnotherSeasonTutorial)
  public:
    // Sets the pages up, and shows the first.
    void Initialized();
    // Moves the selection to the second season, unlocks that, and points at its play button.
    Async<> StepAnother2Move(Ref<PopupAnotherSeasonSelect> selection);
    // Hides both pages.
    void HIdeAll();

  private:
    enum Page { NewStoryPage, PlayButtonPage };

    void InitUI();
    void ShowPage(Page page, const char* key);
    void StepNewStoryOpen();
    Async<> StepGotoMagicShop(Ref<Object> playButton);

    std::vector<Ref<TutorialObj>> TutorialObjList;
};

} // namespace game
