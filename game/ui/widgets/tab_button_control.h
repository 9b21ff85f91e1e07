// A tab with a selected and an unselected look. It reports taps to its TabControl.
#pragma once
#include "engine/core/value.h"
#include "game/media/sound_effect_type.h"

namespace engine {
class Button;
class Graphic;
} // namespace engine

namespace game {
using namespace engine;

class TabButtonControl : public Component {
    COMPONENT(TabButtonControl)
  public:
    virtual void Select();
    virtual void Deselect();
    // Raised when the tab is tapped while it is not selected.
    Event<Ref<TabButtonControl>> SelectFunc;
    SoundEffectType SoundId = SoundEffectType::NONE;

  protected:
    void OnStart() override;
    Ref<Button> TabButton;
    Ref<Graphic> EnableImage, DisableImage;

  private:
    void Press();
    void Show(bool isSelected);
};

// A tab whose button may be missing.
class TabButtonControlBasedGameObject : public TabButtonControl {
    COMPONENT(TabButtonControlBasedGameObject)
};

// A tab without an unselected look.
class TabItemControl : public TabButtonControl {
    COMPONENT(TabItemControl)
  public:
    void Select() override;
    void Deselect() override;
};

} // namespace game
