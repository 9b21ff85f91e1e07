// Lists a card's level rewards and phone rewards, and lets the player claim those that it has reached.
#pragma once
#include "game/cards/popups/card_reward_row.h"
#include "game/common/records/mobile_records.h"
#include "game/ui/popup/popup.h"

namespace engine {
class ListView;
}

namespace game {

class CMemberCardItem;
struct CardAnswer;
struct CardMissionRewardAttr;

class PopupCardMission : public Popup {
    POPUP(PopupCardMission)
  public:
    void Init();
    void Open(Ref<CMemberCardItem> card);
    void OnBackKeyPress() override;
    stCardMissionRewardData GetCardRewardUIData(const CardMissionRewardAttr& tier) const;
    // Claims the tier, if it can be claimed and no other claim is under way.
    void OnBtnReward(stCardMissionRewardData data);

    // Runs after each claim, with the phone events that wait to be announced.
    ValueCallback<std::optional<MobileAlarm>> _onReward;

  private:
    using Tier = std::shared_ptr<const stCardMissionRewardData>;

    Component* RowAt(int index);
    Async<> Claim(Tier tier);
    void OnClaimed(const Tier& tier, const CardAnswer& answer);
    void PlayFxGetReward(const Tier& tier);
    Async<> ActionFxReward(Ref<stRewardUI> row, Tier tier);

    Ref<Text> _textDec;
    Ref<Object> _goEmptyList;
    Ref<ListView> _ScrollView;
    Ref<Button> btnClose;
    Ref<CMemberCardItem> _stMCardData;
    Value<int> runningEffects;
    bool _isWaitPacket = false;
};

} // namespace game
