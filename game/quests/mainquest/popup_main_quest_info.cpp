/*
 * Shows the current main quest with its progress and rewards, and lets the player claim it or jump
 * to where it is played. SetData copies the quest and its table row, then fills the controls from
 * those copies. A claim sends one request, records the reward and the new badge state, and starts
 * the effects. The popup then closes, and the lobby button requests the next quest unless the
 * badge says that none is left.
 */
#include "game/quests/mainquest/popup_main_quest_info.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_log.h"
#include "game/quests/main_quest_manager.h"
#include "game/quests/packets.h"
#include "game/quests/screens/quest_reward_slot.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupMainQuestInfo::Kind = POPUP_TYPE::MAIN_QUEST_INFO;
DESCRIBE(PopupMainQuestInfo, Popup, FIELD(Title, "Box/Title/Text"), FIELD(NewIcon, "Box/Title/IconNew"), FIELD(BtnClose, "Box/CloseBtn"),
         FIELD(QuestTitle, "Box/Navi/TextArea/QuestTitle"), FIELD(QuestDes, "Box/Navi/TextArea/Stage"),
         FIELD(QuestSlider, "Box/Navi/Slider"), FIELD(SliderFillObj, "Box/Navi/Slider/Fill Area"),
         FIELD(QuestCount, "Box/Navi/Slider/Count"), FIELD(ObjRewardList, "Box/Reward/ItemArea"),
         FIELD(ObjRewardSlot, "Box/Reward/ItemSlot"), FIELD(BtnOK, "Box/BottomArea/Btn_OK"), FIELD(BtnShortcut, "Box/BottomArea/Btn_Navi"));

static constexpr const char *STR_TITLE = "MainQuest_Popup_Title", *STR_TITLE_COMPLETE = "MainQuest_Title_Complete";

// The values are used in order: a zero first value means the text takes no arguments, even if the
// second is set.
static std::string DescriptionOf(const MainQuestData& quest) {
    if (quest.Desc_Val1 == 0) return GetString(quest.Desc);
    if (quest.Desc_Val2 == 0) return GetStringFormat(quest.Desc, quest.Desc_Val1);
    return GetStringFormat(quest.Desc, quest.Desc_Val1, quest.Desc_Val2);
}

void PopupMainQuestInfo::OnWake() {
    // This is null outside the lobby, so later uses check it.
    csController = CMainQuestManager::FindLobbyButton();
    BtnClose->Bind(this, &PopupMainQuestInfo::OnBackKeyPress);
    constexpr double ClaimLockSeconds = 1.5;
    // This lock on the button adds to the check in OnClaim, which ignores a tap while a request is
    // in flight.
    BtnOK->Bind(this, &PopupMainQuestInfo::OnClaim, ClaimLockSeconds);
    BtnShortcut->Bind(this, &PopupMainQuestInfo::FollowShortcut);
}

// Here m_isSendPacket is true while a claim is in flight, the opposite of its sense in
// CAchievementManager. The popup stays open then so that the answer can still be shown.
void PopupMainQuestInfo::OnBackKeyPress() {
    if (!m_isSendPacket) Close();
}

void PopupMainQuestInfo::SetData(const MainQuestCurrntInfo& topData) {
    const MainQuestData* row = CMainQuestManager::GetMainQuestData(topData.gdid);
    if (!row) return Close();
    curInfo = topData;
    // The row is copied because the table's own row lives only until the next load.
    InfoData = *row;

    bool isComplete = curInfo.cur == curInfo.tar;
    Title->SetText(GetString(isComplete ? STR_TITLE_COMPLETE : STR_TITLE));
    NewIcon->SetActive(curInfo.is_new);
    QuestTitle->SetText(GetString(InfoData.Title));
    QuestDes->SetText(DescriptionOf(InfoData));
    SetSlider();
    SetRewards();
    // Claim and shortcut exclude each other, so exactly one of the two is active.
    BtnOK->SetActive(isComplete);
    BtnShortcut->SetActive(!isComplete);
    // A quest without a positive shortcut id still shows the button, but it cannot be pressed.
    BtnShortcut->SetInteractable(InfoData.ShortCutID > 0);
    IgnoreTapsAtFirst(BtnShortcut->GetObject()); // It leaves the lobby, and lies where the last quest had "Claim".
}

// Progress of 3 towards 10 reads "3/10" with the 3 in red and sets the slider to 0.3; reaching it
// reads "(10/10)". At zero the fill area is hidden altogether.
void PopupMainQuestInfo::SetSlider() {
    std::string target = CountTexts::GetThousandCommaText(curInfo.tar);
    if (curInfo.cur < curInfo.tar) QuestCount->SetText(Format("{0}/{1}", CountTexts::GetTextOfRedColor(curInfo.cur), target));
    else QuestCount->SetText(Format("({0}/{1})", CountTexts::GetThousandCommaText(curInfo.cur), target));
    QuestSlider->SetValue(DivideOrZero(float(curInfo.cur), float(curInfo.tar)));
    SliderFillObj->SetActive(curInfo.cur != 0);
}

void PopupMainQuestInfo::SetRewards() {
    // Old slots go first, so that setting new data does not add to the previous quest's rewards.
    ObjectHelpers::DestroyAllChild(ObjRewardList);
    for (const MainQuestRewardInfo& reward : InfoData.RewardList) {
        // The number follows from the children present: with two slots in the list, the next is
        // "RewardItem3".
        std::string name = Format("RewardItem{0}", ObjRewardList->ChildCount() + 1);
        SetRewardData(*ObjRewardSlot->Copy(ObjRewardList, name)->Get<QuestRewardSlot>(), reward);
    }
    RewardReady();
}

void PopupMainQuestInfo::SetRewardData(QuestRewardSlot& slot, const MainQuestRewardInfo& reward) {
    // A value below 1 shows the reward without a number.
    slot.Show({REWARD_TYPE(reward.Type), reward.ID, reward.Value}, reward.Value < 1 ? "" : std::to_string(reward.Value));
}

void PopupMainQuestInfo::RewardReady() {
    for (Ref<QuestRewardSlot> slot : ObjRewardList->AllInChildren<QuestRewardSlot>()) slot->PlayReady();
}

void PopupMainQuestInfo::FollowShortcut() {
    // The target is worked out before the popups are removed, because this popup and its InfoData
    // are among them.
    CONTENTS_TYPE target = NavigationManager::returnMainType(InfoData.ShortCutID);
    CPopupManager::RemoveAllPopup();
    NavigationManager::GoNavi(target, 0);
}

// The claim.

void PopupMainQuestInfo::OnClaim() {
    if (!m_isSendPacket) RunWhileAlive(SendGetRewardPacket());
}

Async<> PopupMainQuestInfo::SendGetRewardPacket() {
    // The flag falls back to false however the scope ends, so a failed request does not block
    // closing or another claim.
    ScopedValue inFlight(m_isSendPacket, true, false);
    try {
        CS_MAINQUEST_REWARD request{.gdid = curInfo.gdid};
        auto answer = co_await Send(request);
        // This is reached only once an answer has come; after a PacketException the button stays,
        // and the player can claim again.
        BtnOK->SetActive(false);
        CorvaneLog::SendCorvaneLog_Achievements(LogQuestKind::MainQuest, curInfo.gdid, &answer.Reward);
        // An answer that did not succeed but carries data at this place closes the popup without
        // playing effects.
        if (!answer && answer.Data.Has(SC_MAINQUEST_REWARD::Place)) co_return Close();
        CheckReward(answer.Reward);
        // This must precede EffectOn, which relies on isLastQuest to decide whether to ask for
        // another quest.
        if (answer) SetBadge(answer->badge);
        EffectOn();
    } catch (const PacketException&) {} // The player has been told.
}

void PopupMainQuestInfo::CheckReward(const RewardDB& serverReward) {
    using enum REWARD_TYPE;
    listServerReward = RewardEntries(serverReward, {ACCOUNT_EXP, AP, GOLD, GEM, ITEM});
    // Without AP, gold or gems among the rewards the header is refreshed at once. With one of
    // them, no refresh is made here.
    if (RewardEntries(serverReward, {AP, GOLD, GEM}).empty()) RefreshHudCurrencies();
}

// The NONE state marks the end of the sequence. The button is told the state even then, so that it
// can change along with it.
void PopupMainQuestInfo::SetBadge(int state) {
    isLastQuest = state == int(MainQuestBtnController::MAINQUEST_STATE::NONE);
    if (csController) csController->SetBadgeDataChangeState(state);
}

void PopupMainQuestInfo::EffectOn() {
    for (Ref<QuestRewardSlot> slot : ObjRewardList->AllInChildren<QuestRewardSlot>()) slot->PlayClaim();
    CSoundManager::PlayEffect(UI_Common_Get_NC);
    SendRequestNextQuest();
    PlayRewardEntries(listServerReward);
}

// The next quest arrives in a new popup.
void PopupMainQuestInfo::SendRequestNextQuest() {
    Close();
    // The request goes through the lobby button, so outside the lobby no next quest is asked for.
    if (csController && !isLastQuest) csController->SendQuestInfo();
}

} // namespace game
