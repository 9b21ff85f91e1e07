// The header of the story map and of the content screens: a title and the way back as well.
#pragma once
#include "engine/core/geometry.h"
#include "game/shared_ui/hud/hud_values.h"
#include <string_view>

namespace engine {
class Button;
}

namespace game {

class HUDSub : public HUDValues {
    COMPONENT(HUDSub)
  public:
    // An empty key keeps the current title.
    void ShowLayout(std::string_view subtitlekey = "");
    // Hides the currencies, and the background unless isTopBg is set.
    void HideLayout(bool isTopBg);

    void ShowContentTitle(std::string_view key);
    void SetActiveContentTitle(bool isOn);

    void HideContentTitle() { SetActiveContentTitle(false); }

    // Colours the title and the back button.
    void ChangeTitleColor(Color color);

    void ShowBackButtons();
    void HideBackButtons();
    Ref<Object> trBackButton() const;

  private:
    void OnWake() override;

    void OnDisable() override { HideContentTitle(); }

    void OnTutorialStep(long step);
    void SetActiveCurrencies(bool isOn);

    Ref<Object> TopBg;
    Ref<Button> BackButton;
    Ref<Text> ContentTitle;
    // From this tutorial step on, the map shows the back button.
    int mainlobbyTutorialNumber = 0;
};

} // namespace game
