// Presents the rewards of an item draw: a box bursts open, and the rewards fly away when the player presses OK.
#pragma once
#include "game/common/types/intimacy_reward.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ClipPlayer;
} // namespace engine

namespace game {

class RewardEffectSlot;
struct GachaReward;

class PopupGachaItem : public Popup {
    POPUP(PopupGachaItem)
  public:
    // Starts the presentation of these rewards.
    void OpenUI(const std::vector<GachaReward>& itemList);

    // Only OK closes this popup.
    void OnBackKeyPress() override {}

  private:
    Async<> PlayFxAction();
    void MakeSlots();
    void PlayGachaItemEfx();
    Async<> PlaySlotAction();
    void Release();

    Ref<ClipPlayer> _goGalaxy;
    Ref<Object> _goGainItem, _goItemSlotBone, _goBtnOK;
    Ref<Button> okButton;
    std::vector<CIntimacyReward> _rwList;
    std::vector<Ref<RewardEffectSlot>> _csClonList;
    // Set if a reward flies to the header, which takes longer than shrinking away.
    bool _isMoveAni = false;
};

} // namespace game
