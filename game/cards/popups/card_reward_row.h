// One reward tier of a card, as a row of the card reward popup.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/value_callback.h"
#include "game/common/types/intimacy_reward.h"
#include "game/common/types/member_type.h"
#include "game/common/types/mobile_data.h"

namespace engine {
class Animator;
class Button;
class Group;
class Image;
class Text;
} // namespace engine

namespace game {

class EventToolTip;

enum class REWARD_STATE_TYPE { EXPECTED_REWARD = -1, CAN_REWARD, ALREADY_REWARD };
enum class CARDMISSION_REWARD_TYPE { NONE, LV, MOBILE };
enum class CARDMISSION_MOBILE_REWARD_TYPE { NONE, GET, SPECIAL, LV };

struct stCardMissionRewardData {
    bool IsSameTier(const stCardMissionRewardData& other) const { return rewardType == other.rewardType && Feel == other.Feel; }

    CARDMISSION_REWARD_TYPE rewardType = CARDMISSION_REWARD_TYPE::NONE;
    REWARD_STATE_TYPE rewardState = REWARD_STATE_TYPE::EXPECTED_REWARD;
    MEMBER_TYPE memType = MEMBER_TYPE::MEMBER_NONE;
    int Level = 0;
    MobileData cardMobile; // Empty for a level tier.
    std::vector<CIntimacyReward> listReward;
    int Feel = 0; // the number of a level tier, from 1, or the CARDMISSION_MOBILE_REWARD_TYPE of a phone tier
};

// One of a level tier's three rewards.
class CardRewardSlot : public Component {
    COMPONENT(CardRewardSlot)
  public:
    // An entry without a kind hides the slot.
    void SetLevelReward(const CIntimacyReward& entry, REWARD_STATE_TYPE state);
    void PlayClaimed();

  private:
    void SetLevelRewardIcon(const CIntimacyReward& entry);

    Ref<Animator> fxAni;
    Ref<EventToolTip> tooltipUI;
    Ref<Object> goFxWave;
    Ref<Image> rewardIcon;
    Ref<Text> rewardCount;
};

class stRewardUI : public Component {
    COMPONENT(stRewardUI)
  public:
    // A tap on the claim button reports the row's tier.
    void Init(ValueCallback<stCardMissionRewardData> onRewardAction);
    void SetUI(const stCardMissionRewardData& data);
    void SetRewardButtonState(REWARD_STATE_TYPE state);
    void PlayPhoneClaimed();

    const stCardMissionRewardData& Data() const { return _data; }

    int Feel() const { return _data.Feel; }

    const std::vector<Ref<CardRewardSlot>>& Slots() const { return goRewardItem; }

  private:
    void OnFrame() override;
    void OnClaim();
    void ShowHeading();
    void SetMobileReard(const MobileData& event, bool isClaimed);

    Ref<Text> rewardLv, getText, btnName, mobileTypeText, mobileTitleText;
    Ref<Object> goIconArrow, goIconGet, goIconSpecial, goIconCheck, goOffBtn, goEfx, goRewardItemParent;
    Ref<Button> goOnBtn;
    Ref<Group> canvasGroup;
    Ref<Animator> fxMobile;
    Ref<Image> mobileIcon, mobileStroke;
    std::vector<Ref<CardRewardSlot>> goRewardItem;
    stCardMissionRewardData _data;
    ValueCallback<stCardMissionRewardData> _onRewardAction;
};

} // namespace game
