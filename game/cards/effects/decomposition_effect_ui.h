// A card breaks up over the whole screen. No flow starts this effect yet; its layout is UI/CardManagement/Decomposition.
#pragma once
#include "engine/core/stage.h"

namespace game {
using namespace engine;

class CharacterCardItemUI;

class DecompositionEffectUI : public Component {
    COMPONENT(DecompositionEffectUI)
  public:
    // Returns null while no such panel is loaded.
    static Ref<DecompositionEffectUI> Instance() { return Stage::Find<DecompositionEffectUI>(true); }

    void Initilize() { Close(); }

    // Plays the effect, which then stays until the back key closes it.
    void StartEffect(long cardIdx, int lv);
    void ActionBackEvent();

    void Close() { SetActive(false); }

  private:
    void OnWake() override { Close(); }

    Async<> Play();

    Ref<CharacterCardItemUI> _uiCardItem;
    Ref<Object> _goBG, _goBGW, _goCard;
    Routine sequence;
};

} // namespace game
