// Shows the current main quest, with a shortcut to where it can be done, or the button that claims it.
#pragma once
#include "game/common/types/intimacy_reward.h"
#include "game/mainpage/main_page_records.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {

class MainQuestBtnController;
class QuestRewardSlot;
struct RewardDB;

class PopupMainQuestInfo : public Popup {
    POPUP(PopupMainQuestInfo)
  public:
    // A quest without a table row closes the popup.
    void SetData(const MainQuestCurrntInfo& topData);
    // Closes the popup, unless a claim is in flight.
    void OnBackKeyPress() override;

  private:
    void OnWake() override;
    void SetSlider();
    void SetRewards();
    static void SetRewardData(QuestRewardSlot& slot, const MainQuestRewardInfo& reward);
    void RewardReady();
    void FollowShortcut();
    void OnClaim();
    Async<> SendGetRewardPacket();
    void CheckReward(const RewardDB& serverReward);
    void SetBadge(int state);
    void EffectOn();
    void SendRequestNextQuest();

    Ref<Text> Title, QuestTitle, QuestDes, QuestCount;
    Ref<Object> NewIcon, SliderFillObj, ObjRewardList, ObjRewardSlot;
    Ref<Slider> QuestSlider;
    Ref<Button> BtnClose, BtnOK, BtnShortcut;
    MainQuestCurrntInfo curInfo;
    MainQuestData InfoData;
    // The lobby's main-quest button, or null outside the lobby.
    Ref<MainQuestBtnController> csController;
    std::vector<CIntimacyReward> listServerReward;
    bool m_isSendPacket = false, isLastQuest = false;
};

} // namespace game
