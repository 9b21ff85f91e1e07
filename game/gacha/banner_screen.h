// What the gacha and the gacha board have in common: a list of banners with a spacer at either end.
#pragma once
#include "game/app/navigation/layered_canvas_manager.h"

namespace game {

// Gives a row of the list the width of a banner, which grows on screens wider than 9:16, or that of a spacer.
void SetBannerRowWidth(Object& row, bool isSpacer);

class BannerScreen : public LayeredCanvasManager {
    COMPONENT(BannerScreen)
  public:
    // The banners follow the first spacer.
    static constexpr int FirstBannerRow = 1, SpacerCount = 2;

    // The back key does nothing while this is set.
    bool _bBlockBackBtn = false;

  protected:
    // Closes all popups, and sets the header's title and the music.
    void Enter(std::string_view titleKey);
    // Runs the newest back action. If there is none, it releases the screen and leaves.
    void GoBack();
    virtual void Release() = 0;
    void OnDestroy() override;
};

} // namespace game
