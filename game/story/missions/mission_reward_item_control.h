// One reward slot: its picture, its count, a bonus mark, a reveal animation and a tooltip. Its layout is UI/MainStream/RewardSlot.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/intimacy_reward.h"
#include "game/story/missions/mission_concept_data.h"

namespace engine {
class Animator;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class EventToolTip;

class MissionRewardItemControl : public Component {
    COMPONENT(MissionRewardItemControl)
  public:
    // Finds the slot's parts. A slot that is filled while it is hidden does so by itself.
    void InitObject();

    // A null box hides the slot; any other leaves it as it is.
    MissionRewardItemControl& SetData(std::shared_ptr<const DropTable> box, bool showCount);
    // An empty reward, or a currency with a count below 1, hides the slot.
    MissionRewardItemControl& SetData(const MissionRewardItem& reward);

    MissionRewardItemControl& SetData(REWARD_TYPE type, int count) { return SetData(MissionRewardItem(type, 0, count)); }

    // Item 0 hides the slot.
    void SetItem(ITEM_TYPE type, long item, long count);
    void SetItem(long normalItem, int count, bool isBonus);

    void SetGold(int amount) { SetCurrency(REWARD_TYPE::GOLD, amount); }

    void SetGem(int amount) { SetCurrency(REWARD_TYPE::GEM, amount); }

    // A count of 0 is never shown.
    void ShowCount(bool show);
    void SetBonusIcon(bool on);

    // Opens the item's detail popup.
    void ShowInfo();

    void AbleClick(bool on) { bShowItemInfo = on; }

    void SetCostumeClick() {}

    void RewardAniEnble(bool on);
    // Plays the reveal after the delay.
    void EffectStart(float delay);
    void EffectOn();
    // Shows the reward as received.
    void RewardReveived();
    void FadeInReady();
    void FadeIn(float duration);

    // The reward that was set last, as the reward effect takes it.
    CIntimacyReward intimacyReward;
    MissionRewardItem rewardData;
    std::shared_ptr<const DropTable> dropTableData;

  private:
    void OnWake() override { InitObject(); }

    void SetCurrency(REWARD_TYPE type, int amount);
    void ShowItemAndCount(long item, int count);
    void ShowCurrencyIcon(REWARD_TYPE type);
    void ShowItemPicture();
    void ShowThumbnail(long resourceId);
    void UsePieceArea(bool isPiece);
    Async<> RevealAfter(float delay);

    Ref<Text> ItemNameText, ItemCountNumberText, Effect_Text;
    Ref<Image> ItemImage, Effect_RewardImage;
    Ref<Object> goCardBgArea, Bonus, AnotherTwoBonus;
    Ref<Animator> Effect_Reward;
    Ref<EventToolTip> tooltip;
    std::string ImagePath, CountTextPath;
    long itemCode = 0;
    int quantity = 0;
    bool bShowItemInfo = true, hasParts = false;
};

} // namespace game
