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
    void ShowLayout(std::string_view subtitlekey = ""); // "": the title stays as it was
    void HideLayout(bool isTopBg); // all but the way back, and perhaps the background

    void ShowContentTitle(std::string_view key);
    void SetActiveContentTitle(bool isOn);

    void HideContentTitle() { SetActiveContentTitle(false); }

    void ChangeTitleColor(Color color); // and that of the way back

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
    int mainlobbyTutorialNumber = 0; // the step from which there is a way back from the map
};

} // namespace game
