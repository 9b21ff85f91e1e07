// Explains the gacha board in seven tips, once on each device.
#pragma once
#include "game/tutorial/kit/tutorial_overlay.h"

namespace game {

class PopupGachaBoardTutorial : public TutorialOverlay {
    POPUP(PopupGachaBoardTutorial, TUTORIAL_GACHA_BOARD)
  public:
    // The device has this preference once the tips have been seen or skipped.
    static constexpr const char* SeenPreference = "IsTutorial_GachaBoard";

    void Init();

    void OpenUI() { script = ShowTips(); }

  private:
    void OnSkip() override { Finish(true); }

    Async<> OnDimTapped();
    Async<> ShowTips();
    void Finish(bool isSkipped);

    Ref<Object> pictures, _goText;
    Event<bool> tapped;
};

} // namespace game
