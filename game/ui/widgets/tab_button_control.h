// A tab with two looks. The TabControl around it hears of its taps.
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
    Event<Ref<TabButtonControl>> SelectFunc; // tapped, and not selected yet
    SoundEffectType SoundId = SoundEffectType::NONE;

  protected:
    void OnStart() override;
    Ref<Button> TabButton;
    Ref<Graphic> EnableImage, DisableImage;

  private:
    void Press();
    void Show(bool isSelected);
};

class TabButtonControlBasedGameObject : public TabButtonControl { // its button may be missing
    COMPONENT(TabButtonControlBasedGameObject)
};

class TabItemControl : public TabButtonControl { // has a look only while it is selected
    COMPONENT(TabItemControl)
  public:
    void Select() override;
    void Deselect() override;
};

} // namespace game
