// Shows the contents of a purchase or a package. They pop up one after another, and the currencies fly to the header.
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
    POPUP(PopupItemPackage)
  public:
    // An empty description key keeps the layout's text.
    void OpenUIByShop(std::string titleKey, const RewardDB& reward, std::string descriptionKey);
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    // Lets the rewards pop up, and then shows the button.
    Async<> PlayFxAction();
    // Lets the rewards leave, and then closes the popup.
    Async<> PlaySlotAction();
    Ref<Text> _title, _desc;
    Ref<Object> _goItemSlotBone, Slots;
    Ref<Button> _goBtnOK;
    std::vector<CIntimacyReward> _rwList;
    std::vector<Ref<RewardEffectSlot>> _csClonList;
    // Whether some rewards fly to the header.
    bool _isMoveAni = false;
};

} // namespace game
