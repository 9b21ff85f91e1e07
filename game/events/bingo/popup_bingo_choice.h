// The small popup of the bingo challenge. It shows one of three pages: the choice of a member, the end of the challenge, or a day's
// mission.
#pragma once
#include "game/common/records/reward_db.h"
#include "game/events/packets.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PopupBingoManager;
class PopupGachaItemBuy;
class RewardHolder;

class PopupBingoChoice : public Popup {
    POPUP(PopupBingoChoice)
  public:
    // Hides all pages.
    void Init();
    // Shows the finished page, or else the choice of a member with the name of the final reward.
    void SetBingoChoice(const std::string& finalRewardKey, bool isFinished);
    void SetMissionInfo(const BingoSlotInfo& slot, int member, int currentDay);
    // Tells the server that the player has taken up the shown day's mission, and shows the progress that it answers with.
    // No button is bound to this: the local server counts the day's mission without it.
    Async<> SelectMission();
    // Closes the popup. A stamp that is still to come is put on the board at once.
    void OnBackKeyPress() override;

  private:
    void ShowMemberSelection(const std::string& finalRewardKey);
    void ShowFinished();
    void OnClickMember(int position);
    Async<> SelectMember();

    void ShowProgress(int value, int target);
    void ShowMissionText();
    void ShowMissionButtons(int currentDay);
    void ShowGemButton(Ref<Button> button);
    void HideMissionButtons();
    Async<> ClaimDailyReward();
    Async<> OfferGemCompletion();
    Async<> CompleteWithGems();
    void GoToShortCut();
    void OnDayCompleted(const SC_BINGO_TOP_DATA& answer, const RewardDB& reward);
    Async<> EffectOn();
    void StampBoard();

    Ref<Text> m_Text_Title, m_Text_Desc2, m_Text_TimeCount, m_Text_SubText, m_Text_ButtonOk;
    Ref<Text> m_Text_MissionDesc, m_Text_MissionSubText, m_Text_CurrentValue, m_Text_MaxValue;
    Ref<Button> m_Button_Close, m_Button_Reward, m_Button_GoNavi, m_Button_BuyGem, m_Button_BuyGemSingle;
    std::vector<Ref<Button>> m_Button_MemberList;
    Ref<Object> m_obj_MemberSelect, m_tr_MemberSelectCheck, m_obj_MissionInfo;
    Ref<Slider> m_Slider;
    Ref<RewardHolder> m_Animator_Slot;

    int m_MemberIndex = 0;
    int m_GiveGem = 0;
    BingoSlotInfo m_CurrentBingoSlotdata;
    CompleteBingoList completedLines;
    Ref<PopupBingoManager> m_PopupBingoManager;
    Ref<PopupGachaItemBuy> confirmation;
    Routine effectCoroutine;
};

} // namespace game
