// What was bought or came with a package: the gains pop up one after another, and the money flies to the header.
#pragma once
#include "game/common/types/intimacy_reward.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class RewardEffectSlot;
struct RewardDB;

class PopupItemPackage : public Popup {
    POPUP(PopupItemPackage, ITEM_PACKAGE)
  public:
    void OpenUIByShop(std::string titleKey, const RewardDB& reward, std::string descriptionKey); // no description: the usual one
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    Async<> PlayFxAction(); // they come
    Async<> PlaySlotAction(); // and go
    Ref<Text> _title, _desc;
    Ref<Object> _goItemSlotBone, Slots;
    Ref<Button> _goBtnOK;
    std::vector<CIntimacyReward> _rwList;
    std::vector<Ref<RewardEffectSlot>> _csClonList;
    bool _isMoveAni = false; // some of them fly
};

} // namespace game
