// Explains the gacha board in seven tips, once on each device.
#pragma once
#include "game/tutorial/kit/stepped_tutorial.h"

namespace game {

class PopupGachaBoardTutorial : public SteppedTutorial {
    POPUP(PopupGachaBoardTutorial)
  public:
    // The device has this preference once the tips have been seen or skipped.
    static constexpr const char* SeenPreference = "IsTutorial_GachaBoard";

    enum Step { Start, SelectCard, GetGachaBoard, Pick, Rate, Clear, End, Max };

    void Init();
    void OpenUI();

  private:
    Async<> Action(int step) override;

    void OnSkip() override { Finish(true); }

    void OnDimTapped();
    // Hides all pictures.
    void CloseObj();
    // Shows a tip with its picture, if it has one. The tip stays until OnDimTapped goes on.
    Async<> ShowTip(std::string text, int picture = NoPicture);
    void Finish(bool isSkipped);

    Async<> Step_Start();
    Async<> Step_SelectCard();
    Async<> Step_GetBoard();
    Async<> Step_Pick();
    Async<> Step_Rate();
    Async<> Step_Clear();
    Async<> Step_End();

    // The pictures, in the order of the layout.
    enum { NoPicture = -1, CardsPicture, BoardPicture, PrizePicture, ButtonPicture };

    std::vector<Ref<Object>> _goUIStep;
    Ref<Object> _goText;
};

} // namespace game
