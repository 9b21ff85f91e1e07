/*
 * Keeps today's condition: reads its tables, requests or draws it from the server, and turns it
 * into texts and colours. Check and Draw both store their answer through StoreCondition, which
 * replaces the condition in CSharedParameter. The text methods read that shared value and return
 * an empty text while there is none. Advert states from the same answers are kept separately, in
 * adStateDataList.
 */
#include "game/quests/today_condition_data_manager.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/mainpage/main_page_manager.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/player/items/ability_buff.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/ads/ad_records.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/story/map/bar/map_bottom_ui_control.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(TodayConditionData, Record, FIELD(ID), FIELD(Member, "TodayMember_Type"), FIELD(StatType, "TodayStat_Type"),
         FIELD(EffectValue, "TodayEffect_Value"), FIELD(ResultImage, "Today_ResultImage"), FIELD(ResultText, "Today_ResultText1"),
         FIELD(MemberText1, "Today_MemberText_1"), FIELD(MemberText2, "Today_MemberText_2"), FIELD(MemberText3, "Today_MemberText_3"),
         FIELD(EffectDesc, "Today_EffectText_Desc"));
DESCRIBE(TodayConditionSlotData, Record, FIELD(ID), FIELD(SlotType), FIELD(EffectType, "Effect_Type"), FIELD(EffectValue, "Effect_Value"),
         FIELD(IconImage, "Icon_Image"));

// Stat types 1 to 4 stand for the single abilities and use the indices 0 to 3 of the colours,
// while stat type 0 stands for all of them.
constexpr int AbilityCount = 4;
constexpr const char* AbilityColors[AbilityCount] = {"#f06179", "#f9902c", "#46cd9f", "#42b7fe"};
constexpr const char* AllAbilitiesColor = "#7196ff";

// This is a reference to the shared value, so assigning to it changes the condition for everyone.
// It may be empty and has to be tested before it is dereferenced.
static std::optional<TodayConditionInfo>& Current() { return CSharedParameter::Instance().CurrentTodayConditionInfo; }

// Replaces the current condition by the answer's, which may have none, and starts its countdown.
static void StoreCondition(const Json& data) {
    Current().reset();
    if (Json condition = DataAt(data, "main/condition")) Current() = condition.As<TodayConditionInfo>();
    // A condition whose gdid is 0 or less is stored as well, but it starts no countdown, and
    // GetEffectValue returns an empty text for it.
    if (Current() && Current()->gdid > 0) HUDTimerManager::SetTodayConditionTimer(Current()->remain_time);
}

static void SetLobbyBadge(bool isOn) {
    Ref<CMainPageManager> lobby = CMainPageManager::GetInstance();
    // The lobby object may exist while other contents are shown. The dot is then left alone.
    if (lobby && CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MAIN_LOBBY)
        lobby->MainPageRedDotManualControl(CHECK_TYPES::TODAYCONDITION, isOn);
}

// Tables.

void CTodayConditionDataManager::LoadTodayConditionTable() {
    auto rows = ReadRowsByKey<decltype(todayConditionDic)>(EDataDefine::DATA_TODAYCONDITION, "ID", "ID");
    // The function holds its own copy of the rows, so it does not depend on this method still
    // running. It replaces the whole table at once.
    CDataManager::Publish([rows] { Instance().todayConditionDic = rows; });
}

void CTodayConditionDataManager::LoadTodayConditionSlotTable() {
    auto rows = ReadRowsByKey<decltype(todayConditionSlotDic)>(EDataDefine::DATA_TODAYCONDITION_SLOT, "ID", "ID");
    CDataManager::Publish([rows] { Instance().todayConditionSlotDic = rows; });
}

std::vector<TodayConditionSlotData> CTodayConditionDataManager::GetTodayConditionSlotList(int slotType) {
    std::vector<TodayConditionSlotData> slots;
    for (const auto& [id, slot] : Instance().todayConditionSlotDic)
        if (slot.SlotType == slotType) slots.push_back(slot);
    return slots;
}

// The index is a position among the slots of the result's own type, not an ID. If those slots have
// the same effect type and the values 5, 10 and 15, a result of 10 gives 1. Without a match it is
// 0, just as for the first slot.
int CTodayConditionDataManager::GetSlotIndex(const TodayConditionInfo_SlotInfo& result) {
    std::vector<TodayConditionSlotData> slots = GetTodayConditionSlotList(result.slot_type);
    for (int i = 0; i < int(slots.size()); ++i)
        if (slots[i].EffectType == result.effect_type && slots[i].EffectValue == result.effect_value) return i;
    return 0;
}

// Requests.

Async<> CTodayConditionDataManager::Check() {
    co_await Outlive();
    auto answer = co_await Send(PACKET_ID::CHECK_TODAYCONDITION);
    // Without this part the answer says nothing about the condition, so the stored one stays. With
    // it, the stored one is replaced, or removed if the answer has none.
    if (answer.Data[AnswerKeys::STR_RESP_MAIN]) StoreCondition(answer.Data);
    KeepAdStates(answer.Data);
}

Async<bool> CTodayConditionDataManager::Draw(DrawKind kind, std::string transactionId) {
    co_await Outlive();
    // An advert draw is also a redraw and sets both flags. The first draw sets neither, and any
    // other kind sets only type.
    bool isRedraw = kind != DrawKind::First, isForAdvert = kind == DrawKind::Advert;
    try {
        CS_TODAYCONDITION_GET request{.type = isRedraw, .ad_flag = isForAdvert, .tid = transactionId};
        auto answer = co_await Send(request);
        // The advert's reward is logged before the condition is looked at, so it is recorded even
        // if the answer brings no condition and the method returns false.
        if (isForAdvert) CorvaneLog::SendCorvaneLog_AD_Reward(AdPlacement::TodayCondition, transactionId, &answer.Reward);
        SetLobbyBadge(false);
        StoreCondition(answer.Data);
        // The logs below dereference the condition and rely on this check.
        if (!Current()) co_return false;
        KeepAdStates(answer.Data);
    } catch (const PacketException& refusal) {
        // This refusal switches the lobby's dot on, while others leave it as it is. The caller
        // gets the exception in either case.
        if (refusal.ErrorCode == ERROR_CODE::CONDITION_RESET) SetLobbyBadge(true);
        throw;
    }
    if (isRedraw) CorvaneLog::SendCorvaneLog_TodayConditionReset(&*Current());
    CorvaneLog::SendCorvaneLog_TodayConditionResult(&*Current(), isForAdvert);
    // An open popup refreshes the map when it closes, so as not to give the result away.
    if (!CPopupManager::FindShowPopup(POPUP_TYPE::TODAY_CONDITION)) RefreshMapButton();
    co_return true;
}

void CTodayConditionDataManager::KeepAdStates(const Json& data) {
    // An answer without states leaves the last list in place. Otherwise a new list is made instead
    // of changing the old one, so whoever still holds the old pointer sees no change.
    if (Json states = DataAt(data, AnswerKeys::STR_RESP_ADREWARD))
        adStateDataList = std::make_shared<ADStateDataList>(states.As<ADStateDataList>());
}

void CTodayConditionDataManager::RefreshMapButton() {
    using enum CONTENTS_TYPE;
    CONTENTS_TYPE contents = CSharedParameter::Instance().CurrentContents;
    // The button is refreshed only while one of these three contents is shown, and even then the
    // bar may not be on the stage.
    if (contents != MAINSTREAM_MAP && contents != EVENT_STAGE_MAIN_STREAM_MAP && contents != ANOTHER_TWO) return;
    if (Ref<MapBottomUIControl> bar = Stage::Find<MapBottomUIControl>()) bar->SetRenewalTodayConditionBuff();
}

// Texts and colours.

std::string CTodayConditionDataManager::GetEffectValue() {
    if (!Current() || Current()->gdid <= 0) return "";
    const TodayConditionInfo_SlotInfo& effect = Current()->effect;
    // A flat bonus of 500 becomes "+500", a percentage of 15 becomes "15%", and any other type
    // shows the bare number.
    if (effect.effect_type == FlatBonus) return Format("+{0}", CountTexts::GetThousandCommaText(effect.effect_value));
    return Format(effect.effect_type == PercentBonus ? "{0}%" : "{0}", effect.effect_value);
}

std::string CTodayConditionDataManager::GetTodayconditionDesc() {
    if (!Current()) return "";
    // The condition's effect_text is the key of the pattern. It receives the member as {0}, the
    // coloured stat as {1} and the bare value as {2}, without a plus or percent sign.
    return Format(GetString(Current()->effect_text), getMemberTypeString(), getStatTypeString(), Current()->effect.effect_value);
}

std::string CTodayConditionDataManager::getMemberTypeString() {
    // The -1 fails the range check below, so a missing condition gives an empty text just as a
    // number out of range does.
    int member = Current() ? Current()->member.effect_type : -1;
    return member >= 0 && member <= int(MEMBER_TYPE::MEMBER_MAX) ? GetString(CSysDefines::MEMBER_NAME_ID[member]) : "";
}

std::string CTodayConditionDataManager::getStatTypeString() {
    constexpr const char* Colored = "<color={0}>{1}</color>";
    int stat = Current() ? Current()->state.effect_type : -1;
    if (stat < 0 || stat > AbilityCount) return "";
    if (stat == 0) return Format(Colored, AllAbilitiesColor, GetString("TodayCondition_Parameter_All"));
    // The tables start at 0 and the single stats at 1: stat 3 takes the colour at index 2,
    // "#46cd9f".
    return Format(Colored, AbilityColors[stat - 1], GetString(CSysDefines::ABILITY_NAME_KEY[stat - 1]));
}

// Unlike the stat type, this index starts at 0, so index 2 gives the colour of stat type 3. An
// index outside the table gives a fully transparent colour.
Color CTodayConditionDataManager::GetStatTypeColor(int abilityIndex) {
    if (abilityIndex < 0 || abilityIndex >= AbilityCount) return Color(0, 0, 0, 0);
    return ObjectHelpers::HexToColor(AbilityColors[abilityIndex]);
}

} // namespace game
