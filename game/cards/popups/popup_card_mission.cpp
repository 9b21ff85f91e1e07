/*
 * Builds one list row per reward tier of a card, and turns a tap on a claimable row into a server
 * request. Open stores the card and sets the row count, and RowAt then derives a row's state from
 * the card's feel_rw or mobile_rw. A tap runs through OnBtnReward, Claim, OnClaimed and
 * PlayFxGetReward, which changes the visible row in place. These steps share _stMCardData, so Open
 * has to come first. _isWaitPacket admits one claim at a time, and runningEffects disables the
 * close button while level rewards play.
 */
#include "game/cards/popups/popup_card_mission.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/cards/card_answer.h"
#include "game/cards/packets.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/mobile_data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupCardMission::Kind = POPUP_TYPE::CARD_MISSION;
DESCRIBE(PopupCardMission, Popup, FIELD(_textDec, "Box/Title/Text02/Text"), FIELD(_goEmptyList, "Box/List_Empty"),
         FIELD(_ScrollView, "Box/Scroll View"), FIELD(btnClose, "Box/Btn_Close"));

// Only a card with all its phone rewards has more tiers than this.
constexpr size_t MostTiersOfPlainCard = 5;
constexpr double SlotDelaySeconds = 0.1;
constexpr float RewardEffectDelaySeconds = 1;

// An index outside the list, -1 included, counts as not yet reached: with two states, index 2
// gives EXPECTED_REWARD.
static REWARD_STATE_TYPE StateAt(const std::vector<int>& states, int index) {
    return index >= 0 && index < int(states.size()) ? REWARD_STATE_TYPE(states[index]) : REWARD_STATE_TYPE::EXPECTED_REWARD;
}

// Returns the key of the message with which a member asks the player to finish their earlier talk first.
static const char* RefusalKeyOf(long member) {
    // The order is that of the member numbers, from 0 to 7. The range check below keeps -1 or 8
    // from reading outside the array.
    constexpr const char* Keys[] = {"Mobile_Request_SMS_Quelt", "Mobile_Request_SMS_Bexo",  "Mobile_Request_SMS_Pelun",
                                    "Mobile_Request_SMS_Dravo", "Mobile_Request_SMS_Tovik", "Mobile_Request_SMS_Elvo",
                                    "Mobile_Request_SMS_Fenro", "Mobile_Request_SMS_Gavro"};
    return member >= 0 && member < long(std::size(Keys)) ? Keys[member] : "";
}

void PopupCardMission::Init() {
    btnClose->Bind(this, &Self::OnBackKeyPress);
    // The close button comes back when the count of running effects is 0 again.
    runningEffects.Bind(this, [this](int count) {
        if (btnClose) btnClose->SetInteractable(count == 0);
    });
}

void PopupCardMission::Open(Ref<CMemberCardItem> card) {
    _stMCardData = card;
    size_t tierCount = card->GetMemberCardItemAttr()->CardMossionReward.size();
    _goEmptyList->SetActive(tierCount == 0);
    // Six tiers give the text with 004, five still give the one with 002.
    _textDec->SetText(GetString(tierCount > MostTiersOfPlainCard ? "Card_Reward_UI_004" : "Card_Reward_UI_002"));
    _ScrollView->Bind(this, &Self::RowAt);
    _ScrollView->SetCount(int(tierCount));
}

void PopupCardMission::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

Component* PopupCardMission::RowAt(int index) {
    auto* row = _ScrollView->Take<stRewardUI>("CardMissionItemSlot");
    // A row may have served another tier before, so its handler and content are set on each
    // request.
    row->Init({this, &Self::OnBtnReward});
    row->SetUI(GetCardRewardUIData(_stMCardData->GetMemberCardItemAttr()->CardMossionReward.at(index)));
    return row;
}

// Both kinds of tier end up with a Feel that counts from 1, which Claim sends. A RewardTypeMobile
// of 2 reads mobile_rw[1] and gives Feel 2, while an IntimacyIndex of 2 reads feel_rw[2] and gives
// Feel 3.
stCardMissionRewardData PopupCardMission::GetCardRewardUIData(const CardMissionRewardAttr& tier) const {
    stCardMissionRewardData data{.memType = _stMCardData->ItemAttr->MemberType, .Level = tier.IntimacyLv};
    if (tier.RewardTypeMobile > 0) {
        data.rewardType = CARDMISSION_REWARD_TYPE::MOBILE;
        data.rewardState = StateAt(_stMCardData->mobile_rw, tier.RewardTypeMobile - 1);
        data.cardMobile = CMobileDataManager::GetMobileDataByIndex(tier.RewardMobileIdx);
        data.Feel = tier.RewardTypeMobile;
    } else {
        data.rewardType = CARDMISSION_REWARD_TYPE::LV;
        data.rewardState = StateAt(_stMCardData->feel_rw, tier.IntimacyIndex);
        data.listReward = tier.IntimacyRewardList;
        data.Feel = tier.IntimacyIndex + 1;
    }
    return data;
}

// Claiming.

void PopupCardMission::OnBtnReward(stCardMissionRewardData data) {
    if (_isWaitPacket || data.rewardState != REWARD_STATE_TYPE::CAN_REWARD) return;
    // The tier is shared because the claim and its effect outlive this call and the row's own
    // data.
    RunWhileAlive(Claim(std::make_shared<const stCardMissionRewardData>(std::move(data))));
}

Async<> PopupCardMission::Claim(Tier tier) {
    ScopedValue waiting(_isWaitPacket, true, false);
    CS_MANAGEMENT_MISSION_REWARD request{.gdid = _stMCardData->GetItemID(), .type = int(tier->rewardType), .feel = tier->Feel};
    auto answer = co_await AwaitCardChange(Send(request));
    if (!answer) co_return;
    CSoundManager::PlayEffect(UI_chapter_Reward);
    if (answer->Result) OnClaimed(tier, *answer);
    else if (answer->Card()) CPopupManager::Alert(RefusalKeyOf(answer->Card()["btid"].Int()));
}

void PopupCardMission::OnClaimed(const Tier& tier, const CardAnswer& answer) {
    const CARDDB& record = *answer.Result;
    // The states must be current before the effect starts, since a row that scrolls into view
    // later is built from this card.
    if (Ref<CMemberCardItem> owned = CInventoryManager::GetMemberCard(record.gdid)) {
        _stMCardData = owned;
    } else {
        _stMCardData->feel_rw = record.feel_rw;
        _stMCardData->mobile_rw = record.mobile_rw;
    }
    // Stays empty when no phone event is pending; the log then gets 0 as the event id.
    std::optional<MobileAlarm> events;
    if (Json pending = answer.Data["alarm"]["mobile"]) events = pending.As<MobileAlarm>();
    CorvaneLog::SendCorvaneLog_Card_LvUpReward(&record, &answer.Reward, LogCardReward(tier->rewardType), events ? events->GetEventId() : 0);
    PlayFxGetReward(tier);
    _onReward(events);
}

void PopupCardMission::PlayFxGetReward(const Tier& tier) {
    // A tier that has been scrolled out of view gets no effect, as just the shown rows are
    // searched.
    for (Ref<Object> shown : _ScrollView->ShownRows()) {
        Ref<stRewardUI> row = shown->Get<stRewardUI>();
        if (!row->Data().IsSameTier(*tier)) continue;
        row->SetRewardButtonState(REWARD_STATE_TYPE::ALREADY_REWARD);
        if (tier->rewardType == CARDMISSION_REWARD_TYPE::MOBILE) row->PlayPhoneClaimed();
        else RunWhileAlive(ActionFxReward(row, tier));
        return;
    }
}

// Scrolling may recycle the row for another tier meanwhile.
Async<> PopupCardMission::ActionFxReward(Ref<stRewardUI> row, Tier tier) {
    Hold closeDisabled(runningEffects);
    for (Ref<CardRewardSlot> slot : row->Slots()) {
        // Active slots follow one another: three of them play after 0.1, 0.2 and 0.3 seconds. The
        // tier is compared again after the wait.
        if (slot->GetObject().IsActive()) co_await Seconds(SlotDelaySeconds);
        if (row->Data().IsSameTier(*tier)) slot->PlayClaimed();
    }
    // A copy, because the shared tier is const. Entries of type NONE hold no reward to show.
    std::vector<CIntimacyReward> rewards = tier->listReward;
    std::erase_if(rewards, [](const CIntimacyReward& entry) { return entry.IntimacyWay == REWARD_TYPE::NONE; });
    if (row->Data().IsSameTier(*tier)) PlayerPopups::ShowRewardEffect(rewards, RewardEffectDelaySeconds);
}

} // namespace game
