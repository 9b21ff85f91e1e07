/*
 * Fills the bingo's small popup with one of three pages. Init hides everything and must run first;
 * then SetBingoChoice or SetMissionInfo shows its page. Choosing a member sends the choice and
 * opens the board in place of this popup. A mission is completed by claiming its reward or by
 * paying gems, and both ways meet in OnDayCompleted, which keeps the answer, updates the new marks
 * and starts the effect. The stamp reaches the board when the effect ends, or earlier if the
 * player closes the popup.
 */
#include "game/events/bingo/popup_bingo_choice.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/common/types/shop_data.h"
#include "game/data/resources/strings.h"
#include "game/events/bingo/popup_bingo_manager.h"
#include "game/gacha/gacha_data.h"
#include "game/gacha/purchase/popup_gacha_item_buy.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shared_ui/widgets/reward_holder.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_button_layout.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupBingoChoice::Kind = POPUP_TYPE::BINGO_CHOICE;
DESCRIBE(PopupBingoChoice, Popup, METHOD(SelectMission), FIELD(m_Text_Title, "Box/Title/Text"),
         FIELD(m_Text_Desc2, "Box/MemberSelect/Prize"), FIELD(m_Text_TimeCount, "Box/Finished/Text"),
         FIELD(m_Text_SubText, "Box/Note/Text"), FIELD(m_Text_ButtonOk, "Box/Buttons/Reward/Text"),
         FIELD(m_Text_MissionDesc, "Box/Mission/Task/Desc"), FIELD(m_Text_MissionSubText, "Box/MissionNote/Text"),
         FIELD(m_Text_CurrentValue, "Box/Mission/Task/Progress/Current"), FIELD(m_Text_MaxValue, "Box/Mission/Task/Progress/Max"),
         FIELD(m_Button_Close, "Box/CloseBtn"), FIELD(m_Button_Reward, "Box/Buttons/Reward"), FIELD(m_Button_GoNavi, "Box/Buttons/GoNavi"),
         FIELD(m_Button_BuyGem, "Box/Buttons/BuyGem"), FIELD(m_Button_BuyGemSingle, "Box/Buttons/BuyGemSingle"),
         FIELD(m_Button_MemberList, "Box/MemberSelect/Members"), FIELD(m_obj_MemberSelect, "Box/MemberSelect"),
         FIELD(m_tr_MemberSelectCheck, "Box/MemberSelect/Check"), FIELD(m_obj_MissionInfo, "Box/Mission"),
         FIELD(m_Slider, "Box/Mission/Task/Gauge"), FIELD(m_Animator_Slot, "Box/Mission/Prize/Slot/Holder"));

// Each note stands in a box of its own, which is shown and hidden with it.
static void ShowNote(Ref<Text> note, const std::string& text) {
    note->GetObject().Parent().SetActive(!text.empty());
    note->SetText(text);
}

void PopupBingoChoice::Init() {
    for (Ref<Text> note : {m_Text_TimeCount, m_Text_SubText, m_Text_MissionSubText}) ShowNote(note, "");
    m_obj_MemberSelect->SetActive(false);
    m_obj_MissionInfo->SetActive(false);
    HideMissionButtons();
    // The finished page hides this button, so Init has to bring it back for the other pages.
    m_Button_Close->SetActive(true);
    m_Button_Close->Bind(this, &Self::OnBackKeyPress);
}

void PopupBingoChoice::OnBackKeyPress() {
    // The server has already completed the day, so without this the board would go on showing it
    // as open. The question comes before Stop, after which the routine no longer runs.
    if (effectCoroutine.IsRunning()) StampBoard();
    effectCoroutine.Stop();
    Close();
}

// The choice of a member, and the finished page.

void PopupBingoChoice::SetBingoChoice(const std::string& finalRewardKey, bool isFinished) {
    m_Text_Title->SetText(GetString("challeng_main_UI_Title"));
    if (isFinished) ShowFinished();
    else ShowMemberSelection(finalRewardKey);
}

void PopupBingoChoice::ShowFinished() {
    ShowNote(m_Text_TimeCount, GetString("Challenge_EventTimeOver_Popup"));
    // The page has a single way on, the OK button below, which only closes the popup.
    m_Button_Close->SetActive(false);
    m_Text_ButtonOk->SetText(GetString("Common_OK"));
    m_Button_Reward->SetActive(true);
    m_Button_Reward->Bind(this, [this] {
        CSoundManager::PlayTouchSound();
        Close();
    });
}

void PopupBingoChoice::ShowMemberSelection(const std::string& finalRewardKey) {
    m_obj_MemberSelect->SetActive(true);
    m_Text_Desc2->SetText(GetStringFormat("challeng_select_UI_Guide_sub_1", finalRewardKey));
    m_tr_MemberSelectCheck->SetActive(false);
    ShowNote(m_Text_SubText, GetString("challeng_select_UI_Guide_sub2"));
    m_Text_ButtonOk->SetText(GetString("challeng_select_Button"));
    // The button is bound here but stays hidden, as Init left it, until OnClickMember shows it.
    // The bound method reads m_MemberIndex at the time of the tap.
    m_Button_Reward->Bind(this, &Self::SelectMember);
    for (int position = 0; position < int(m_Button_MemberList.size()); ++position)
        m_Button_MemberList[position]->Bind(this, [this, position] { OnClickMember(position); });
}

void PopupBingoChoice::OnClickMember(int position) {
    m_tr_MemberSelectCheck->SetActive(true);
    // The buttons share one check mark. It moves into the tapped button and is then set to that
    // button's origin, because an offset from its former place would put it beside the member.
    m_tr_MemberSelectCheck->SetParent(m_Button_MemberList[position]->ObjectRef());
    GameObjectHelperUtils::SetGameObjectLocalPositionToZero(m_tr_MemberSelectCheck);
    // The place in the list is not the member's number. The request needs the number, so it is
    // looked up here.
    m_MemberIndex = int(CMemberManager::GetMemberType(position));
    m_Button_Reward->SetActive(true);
}

Async<> PopupBingoChoice::SelectMember() {
    CSoundManager::PlayTouchSound();
    // 0 means that no member has been chosen yet, and nothing is sent.
    if (m_MemberIndex < 1) co_return;
    CS_BINGO_MEMBER_SELECT request;
    request.btid = m_MemberIndex;
    try {
        auto answer = co_await Send(request);
        if (!answer) co_return;
        SC_BINGO_TOP_DATA board = *answer;
        // The member comes from the request and not from m_MemberIndex, since another one may have
        // been tapped while the answer was on its way.
        board.btid = request.btid;
        PopupBingoManager::ShowLobbyDotByBadges();
        Close();
        EventPopups::ShowPopupBingoPan(board);
    } catch (const PacketException&) {} // The player has been told, and may try again.
}

// A day's mission.

void PopupBingoChoice::SetMissionInfo(const BingoSlotInfo& slot, int member, int currentDay) {
    m_MemberIndex = member;
    // The record, the member and the gem price have to be stored before the texts and buttons are
    // made, because ShowMissionText and ShowMissionButtons read them from the fields.
    m_CurrentBingoSlotdata = slot;
    m_GiveGem = Extensions::ToInt32(CDefines::GetConfigureString(CONFIGURE_TYPE::CHALLENGE_CASH_CLEAR));
    m_PopupBingoManager = PopupBingoManager::FindOpen();
    m_Text_Title->SetText(GetString("challeng_Mission_UI_Title"));
    m_obj_MissionInfo->SetActive(true);
    ShowNote(m_Text_MissionSubText, DayChangeText("challeng_main_UI_Guide2"));
    ShowProgress(slot.value, slot.target);
    ShowMissionText();

    auto type = REWARD_TYPE(slot.reward_type);
    m_Animator_Slot->SetReward(type, slot.reward_id, slot.reward_value);
    if (IsCouponReward(type, slot.reward_id)) ShowNote(m_Text_SubText, GetString("Common_Popup_GachaCoupon_Get_MailBox"));
    if (slot.rewarded == BingoSlotInfo::NotTaken) m_Animator_Slot->ShowReady();
    else m_Animator_Slot->PlayReceived();
    // Without an open board the mission can only be read: no button to claim, to pay or to go
    // there appears.
    if (m_PopupBingoManager) ShowMissionButtons(currentDay);
}

Async<> PopupBingoChoice::SelectMission() {
    CS_BINGO_SELECT_MISSION request;
    request.seq = m_CurrentBingoSlotdata.seq;
    try {
        auto answer = co_await Send(request);
        if (!answer) co_return;
        CorvaneLog::SendCorvaneLog_Challenge_Select(MEMBER_TYPE(m_MemberIndex), request.seq);
        if (answer->list.empty()) co_return;
        // The answer's first slot becomes the shown day. An empty list leaves the old record and
        // its progress in place.
        m_CurrentBingoSlotdata = answer->list.front();
        ShowProgress(m_CurrentBingoSlotdata.value, m_CurrentBingoSlotdata.target);
    } catch (const PacketException&) {} // The player has been told.
}

void PopupBingoChoice::ShowProgress(int value, int target) {
    m_Text_CurrentValue->SetText(value < target ? CountTexts::GetTextOfRedColor(value) : CountTexts::GetThousandCommaText(value));
    m_Text_MaxValue->SetText(Format("/ {0}", target));
    // 3 of 5 fills the gauge to 0.6. A target of 0 counts as done and gives a full gauge, which
    // also avoids a division by zero.
    m_Slider->SetValue(target > 0 ? float(value) / float(target) : 1);
}

void PopupBingoChoice::ShowMissionText() {
    // The values are the number of arguments that the mission's text takes. With two, the member's
    // name comes first and the target second. Another number in str_key_vol leaves the text as it
    // was.
    enum Arguments { Plain, WithTarget, WithMemberAndTarget };

    const BingoSlotInfo& slot = m_CurrentBingoSlotdata;
    std::string member = CMemberManager::ConvertToMemberName(MEMBER_TYPE(m_MemberIndex));
    switch (slot.str_key_vol) {
        case Plain: return m_Text_MissionDesc->SetText(GetString(slot.str_key));
        case WithTarget: return m_Text_MissionDesc->SetText(GetStringFormat(slot.str_key, slot.target));
        case WithMemberAndTarget: return m_Text_MissionDesc->SetText(GetStringFormat(slot.str_key, member, slot.target));
    }
}

// The order of the tests matters, as each relies on the ones before. On day 7, the mission of day
// 8 gets no button. One of day 5 that was not taken up gets the failure note and the gem offer. A
// taken one with 5 of 5 can be claimed, and with 3 of 5 it offers gems, plus the way there if it
// has a short cut.
void PopupBingoChoice::ShowMissionButtons(int currentDay) {
    const BingoSlotInfo& slot = m_CurrentBingoSlotdata;
    if (slot.seq > currentDay) return;
    if (slot.selected != 1) {
        // This replaces the note about the change of day that SetMissionInfo has put there.
        ShowNote(m_Text_MissionSubText, GetString("Challenge_Fail"));
        return ShowGemButton(m_Button_BuyGemSingle);
    }
    if (slot.rewarded != BingoSlotInfo::NotTaken) return;
    if (slot.value == slot.target) {
        m_Text_ButtonOk->SetText(GetString("QueltStory_BTN_001"));
        m_Button_Reward->SetActive(true);
        return m_Button_Reward->Bind(this, &Self::ClaimDailyReward);
    }
    // Short cuts count from 1. Without one, the gem button stands alone, and a different button
    // object is used for that.
    if (slot.short_cut < 1) return ShowGemButton(m_Button_BuyGemSingle);
    m_Button_GoNavi->SetActive(true);
    m_Button_GoNavi->Bind(this, &Self::GoToShortCut);
    ShowGemButton(m_Button_BuyGem);
}

void PopupBingoChoice::ShowGemButton(Ref<Button> button) {
    button->SetActive(true);
    button->Find<Text>("Text")->SetNumber(m_GiveGem);
    // Both gem buttons lead to the same offer. The tap does not spend anything yet:
    // CompleteWithGems sends the request after the player has confirmed.
    button->Bind(this, &Self::OfferGemCompletion);
}

void PopupBingoChoice::HideMissionButtons() {
    for (Ref<Button> button : {m_Button_Reward, m_Button_GoNavi, m_Button_BuyGem, m_Button_BuyGemSingle}) button->SetActive(false);
}

void PopupBingoChoice::GoToShortCut() {
    constexpr int ProfileShortCut = 15;
    // This popup is among those removed on the next line, so the code is read from its record
    // first.
    int code = m_CurrentBingoSlotdata.short_cut;
    CPopupManager::RemoveAllPopup();
    if (code == ProfileShortCut) PlayerPopups::UserInfoProfile();
    else NavigationManager::GoNavi(NavigationManager::returnMainType(code), 0);
}

// Completing the day. The page changes only once an answer with the day's slot has arrived.

Async<> PopupBingoChoice::ClaimDailyReward() {
    CS_BINGO_DAILY_MISSION_REWARD request;
    request.seq = m_CurrentBingoSlotdata.seq;
    try {
        auto answer = co_await Send(request);
        if (!answer || answer->list.empty()) co_return;
        CorvaneLog::SendCorvaneLog_Challenge_Reward(MEMBER_TYPE(m_MemberIndex), request.seq, &answer.Reward);
        OnDayCompleted(*answer, answer.Reward);
    } catch (const PacketException&) {} // The player has been told, and may try again.
}

Async<> PopupBingoChoice::OfferGemCompletion() {
    const CPlayer& player = CPlayer::Instance();
    // Either count has to reach the price by itself, as they are not added up. At a price of 100,
    // counts of 60 and 60 lead to the shop, while 100 and 0 lead to the confirmation.
    if (player.Gem >= m_GiveGem || player.Gem_FREE >= m_GiveGem) {
        // The purchase popup takes a gacha product, so one is made up here that carries just the
        // currency and the price.
        GachaData product;
        product.z.price_type = CASH_TYPE::GEM;
        product.z.price = m_GiveGem;
        confirmation = GachaPopups::ShowGachaItemBuyPopup(product, true);
        if (confirmation) confirmation->OnConfirm = {this, &Self::CompleteWithGems};
        co_return;
    }
    co_await OfferCurrencyShop(CURRENCY_TYPE::GEM, "Common_Info_Push", "Challenge_popup_Introduce", "Shop_Crystal_Purchase");
}

Async<> PopupBingoChoice::CompleteWithGems() {
    if (!confirmation) co_return;
    // The field is emptied before the popup closes. A second confirmation then finds nothing and
    // returns above, so the gems are not requested twice.
    std::exchange(confirmation, {})->Close();
    CS_BINGO_COMPLETE_TO_GEM request;
    request.seq = m_CurrentBingoSlotdata.seq;
    try {
        auto answer = co_await Send(request);
        if (!answer || answer->list.empty()) co_return;
        // Paying skips the rest of the count, so the page jumps to the full target, for example
        // from 3 to 5 of 5.
        ShowProgress(m_CurrentBingoSlotdata.target, m_CurrentBingoSlotdata.target);
        CorvaneLog::SendCorvaneLog_Challange_Immediately(MEMBER_TYPE(m_MemberIndex), request.seq, &answer.Reward);
        OnDayCompleted(*answer, answer.Reward);
    } catch (const PacketException&) {} // The player has been told, and may try again.
}

void PopupBingoChoice::OnDayCompleted(const SC_BINGO_TOP_DATA& answer, const RewardDB& reward) {
    using enum PopupBingoManager::BINGO_REWARD_TYPE;
    // The effect runs for about two seconds with the popup still open, and a button left in place
    // could send the same day again.
    HideMissionButtons();
    // The slot and the lines are copied into fields because StampBoard needs them when the effect
    // ends, and the answer is gone by then.
    m_CurrentBingoSlotdata = answer.list.front();
    completedLines = answer.complete;
    effectCoroutine = EffectOn();
    // With no board there are no marks to change, so the lobby's dot follows the badge counters
    // directly.
    if (!m_PopupBingoManager) return PopupBingoManager::ShowLobbyDotByBadges();
    PopupBingoManager::RewardEffect(reward);
    // The day may have completed a line. Its mark comes first, since a board without marks clears the badge counters.
    const auto& badges = CMainPageDataManager::Instance().Badge;
    if (badges && badges->chall_l > 0) m_PopupBingoManager->SetNewIcon(Line, true);
    m_PopupBingoManager->SetNewIcon(Daily, false);
}

Async<> PopupBingoChoice::EffectOn() {
    constexpr double EffectSeconds = 2;
    m_Animator_Slot->SetActive(false);
    // Switching the slot off and on with a step between them lets it start afresh before the claim
    // is played.
    co_await FixedStep();
    m_Animator_Slot->SetActive(true);
    if (!m_PopupBingoManager) CSoundManager::PlayEffect(effect_item_reward); // Over the board, the reward plays it.
    m_Animator_Slot->PlayClaim();
    co_await Seconds(EffectSeconds);
    co_await FixedStep();
    StampBoard();
    // This closes directly, not through OnBackKeyPress, which would find the routine still running
    // and stamp the day a second time.
    Close();
}

void PopupBingoChoice::StampBoard() {
    if (!m_PopupBingoManager) return;
    // The record goes first, so that a tap on the stamped day opens its completed mission. The
    // lines come last, since they play over the slots, this one included.
    m_PopupBingoManager->SetSelectSlot(m_CurrentBingoSlotdata);
    m_PopupBingoManager->SetRewardState(m_CurrentBingoSlotdata);
    m_PopupBingoManager->HighlightLinesThrough(m_CurrentBingoSlotdata, completedLines);
}

} // namespace game
