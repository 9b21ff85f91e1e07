// A full-screen panel that presents the outcome of crafting or exchanging. It hides the HUD and lowers the music until
// its OK button or the back key closes it.
#pragma once
#include "engine/core/component.h"
#include "game/media/music_guards.h"
#include <optional>

namespace engine {
class Button;
}

namespace game {

class EffectCharacterCardUI;

class CardEffectPanel : public Component {
    COMPONENT(CardEffectPanel)
  public:
    virtual void Initilize();
    void Release();
    virtual void Close();

    void ActionBackEvent() { Close(); }

  protected:
    // Shows the panel and pushes its back event. The subclass then starts `sequence`.
    void Open();

    Ref<Button> _goOk;
    Ref<Object> _goFxCard;
    Ref<EffectCharacterCardUI> _csCard;
    Routine sequence;

  private:
    void OnDisable() override { music.reset(); }

    std::optional<MusicLowered> music;
};

} // namespace game
