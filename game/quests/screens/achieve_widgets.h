// Small widgets that a layout of the achievement view may use. See "UI/Quest/AchieveLevelPanel".
#pragma once
#include "engine/core/component.h"
#include "engine/core/stage.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class FadeIn;

// Shows the player's achievement level and experience.
class AchieveInfoUI : public Component {
    COMPONENT(AchieveInfoUI)
  public:
    // Returns the panel that is shown, or null.
    static Ref<AchieveInfoUI> Instance() { return Stage::Find<AchieveInfoUI>(); }

    void Open();

    void Close() { SetActive(false); }

    void SetSliderValue();
    void SetMedalValue();

  private:
    void OnWake() override;

    Ref<Text> _level;
    Ref<Image> _gauge;
};

// One of five sibling tabs, of which the tapped one is selected.
class AchieveCategoryTab : public Component {
    COMPONENT(AchieveCategoryTab)
  public:
    void SetBG(bool isActive);
    void SetNewIcon(bool isActive);

  private:
    void OnWake() override;
    void Select();

    Ref<Object> _newIcon, _selectedBG, _selectedText, _unSelectedText;
};

// Starts several fades together.
class AchievePopup : public Component {
    COMPONENT(AchievePopup)
  public:
    void FadeAnim();

  private:
    std::vector<Ref<FadeIn>> _fadeObj;
};

} // namespace game
