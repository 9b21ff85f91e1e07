/*
 * Applies the data that answers of the server carry besides their own content, such as the
 * player's record, rewards, badges and alarms. ResponseCommonProcess looks up each member of the
 * answer in a table of names and runs the function found there, which writes to the managers that
 * hold the state. The currencies are noted before and compared afterwards, so that the header can
 * show gains for which no reward icon flies.
 */
#include "game/net/packet/common_data.h"
#include "game/agency/agency_manager.h"
#include "game/data/assets/resource_key.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/packet_id.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/quests/achievement_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include <stdexcept>

namespace game {
using Key = AnswerKeys;

// Throws if the value is no object, and nothing here catches it. The members after it are then not
// applied, while those before it stay applied.
template <class T> static T RecordOf(const Json& value) {
    if (value.GetKind() != Json::Kind::Object) throw std::runtime_error(std::string("no ") + T::Type().name);
    return value.As<T>();
}

static void ApplyToken(PacketAnswer&, const Json& value) {
    // A token member without "new" leaves the present token in place.
    if (Json token = value["new"]) CPlayer::SetStatusValue(PLAYER_STATUS::ACCOUNT_TOKEN, token);
}

static void ApplyJoinTime(PacketAnswer&, const Json& value) { CPlayer::SetStatusValue(PLAYER_STATUS::JOIN_TIME, value); }

static void ApplyPlayer(PacketAnswer& answer, const Json& value) {
    auto player = RecordOf<PlayerDB>(value);
    bool isLogin = answer.Id == PACKET_ID::ON_LOGIN;
    // The record is stored first, because the timer below reads AP_LEAVE_SEC back from the player
    // and not from the record.
    CPlayer::SetPlayerDB(player);
    // Only the login starts the log anew and sets the tutorial step; later records of the player
    // must not do so again.
    if (isLogin) {
        CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, player.coppa_status);
        CPlayer::GetLogInfo().Init(true);
        TutorialManager::SetCurrentStep();
    }
    CMemberManager::SetIntimacyData(player, isLogin);
    HUDTimerManager::SetAPChargeTimer(CPlayer::GetStatusValue(PLAYER_STATUS::AP_LEAVE_SEC));
    if (!player.agent.empty()) CAgencyManager::SetMyStatData(player.agent);
}

static void ApplyReward(PacketAnswer& answer, const Json& value) {
    // The reward is kept in the answer, where ShowGainsWithoutIcon reads it after all members have
    // been applied.
    answer.Reward = RecordOf<RewardDB>(value);
    for (const auto& item : answer.Reward.items) CInventoryManager::SetNormalInvenItem(item.inven);
    for (const auto& card : answer.Reward.mcards) CInventoryManager::SetMemberCardInvenItem(card.inven);
    for (const auto& costume : answer.Reward.costums) CInventoryManager::SetCostumeInvenItem(costume.inven);
}

static void ApplyBadges(PacketAnswer&, const Json& value) { CMainPageDataManager::SetBadgeInfo(RecordOf<MainPageBadgeInfo>(value)); }

// The senders of these packets show the new phone events themselves, after their own effects.
static bool AnnouncesPhoneItself(PACKET_ID id) {
    return id == PACKET_ID::ALBUM_REWARD || id == PACKET_ID::ALBUM_SET_REWARD || id == PACKET_ID::CARD_LVUP_REWARD;
}

static void ApplyAlarm(PacketAnswer& answer, const Json& value) {
    auto alarm = RecordOf<AlramData>(value);
    if (alarm.mobile && AnnouncesPhoneItself(answer.Id)) {
        // The phone events are taken out of the copy that goes to the alarm manager. The untouched
        // value is put into the answer's data, where the sender can find them.
        alarm.mobile->Clear();
        if (answer.Data.GetKind() == Json::Kind::Object) answer.Data.Set(Key::STR_RESP_ALARM, value);
    }
    CAlramManager::SetAlram(alarm);

    std::vector<ACHIEVEDB> achievements;
    // The achievements are read from the raw value, not from the record above. An empty list
    // unlocks nothing.
    Json reached = value[Key::STR_RESP_ACHIEVE];
    for (int i = 0; i < reached.Size(); ++i) achievements.push_back(reached[i].As<ACHIEVEDB>());
    if (!achievements.empty()) CAchievementManager::UnlockAchievement(achievements);
}

static void ApplyLogContext(PacketAnswer& answer, const Json& value) {
    // The log is started before the context is set, so that the start does not undo it.
    if (answer.Id == PACKET_ID::LOGIN) CPlayer::GetLogInfo().Init(true);
    // An unreadable context counts as empty: the action itself is done, and its answer must still arrive.
    CPlayer::SetLogInfo(value.GetKind() == Json::Kind::Object ? value.As<LogInfoDB>() : LogInfoDB());
}

static void ApplyKey(PacketAnswer&, const Json& value) { ResourceKey::Instance().KEY = value.Text(); }

static void ApplyKeyStart(PacketAnswer&, const Json& value) { ResourceKey::Instance().IV = value.Text(); }

// A new member of the common data is a line here.
constexpr struct {
    const char* Name;
    void (*Apply)(PacketAnswer& answer, const Json& value);
} Members[] = {{Key::STR_RESP_TOKEN, ApplyToken},
               {Key::STR_RESP_JOIN_TIME, ApplyJoinTime},
               {Key::STR_RESP_INFO, ApplyPlayer},
               {Key::STR_RESP_RW, ApplyReward},
               {Key::STR_RESP_BADGE, ApplyBadges},
               {Key::STR_RESP_ALARM, ApplyAlarm},
               {Key::STR_RESP_LOG, ApplyLogContext},
               {"key", ApplyKey},
               {"iv", ApplyKeyStart}};

namespace {

// What the player owned of the currencies in the header.
struct Balances {
    // The values are read when the object is made, so each Balances is a snapshot of its moment.
    long actionPoints = CPlayer::Instance().AP, gold = CPlayer::Instance().GameMoney, gems = CPlayer::Instance().Gem;
};

} // namespace

// Only rewards have icons that fly to the header. Action points that have come back, for example, show at once.
static void ShowGainsWithoutIcon(const Balances& before, const RewardDB& reward) {
    Ref<HUDManager> hud = HUDManager::Instance();
    if (!hud) return;
    Balances now;
    auto show = [&hud](REWARD_TYPE type, long gain, auto rewarded) {
        // With 500 gold as a reward the icon shows the gain. With a reward of -300, or none, a
        // balance that has still grown is shown here.
        bool hasIcon = rewarded.value_or(0) > 0; // A price is a negative reward.
        if (gain > 0 && !hasIcon) hud->ShowGainWithoutIcon(type);
    };
    show(REWARD_TYPE::AP, now.actionPoints - before.actionPoints, reward.ap);
    show(REWARD_TYPE::GOLD, now.gold - before.gold, reward.gold);
    show(REWARD_TYPE::GEM, now.gems - before.gems, reward.gem);
}

void ResponseCommonProcess(PacketAnswer& answer, const Json& members) {
    // This must stay ahead of the loop, which changes the balances.
    Balances before;
    // Members are applied in the order of the answer, not of the table. Unknown names are passed
    // over, and so are members that test as false.
    for (int i = 0; i < members.Size(); ++i)
        for (const auto& member : Members)
            if (members.Name(i) == member.Name && members[i]) member.Apply(answer, members[i]);
    ShowGainsWithoutIcon(before, answer.Reward);
    // A missing member keeps the present theme, while one that is there without a text clears it.
    // That is why Has is asked here and not the value.
    if (members.Has(Key::STR_RESP_THEME)) { // A member that is no text sets no theme.
        Json theme = members[Key::STR_RESP_THEME];
        CSharedParameter::Instance().UITheme = theme.GetKind() == Json::Kind::Text ? theme.Text() : "";
    }
    if (!members[Key::STR_RESP_LOG]) CPlayer::GetLogInfo().Init(false); // The context of the last action has ended.
}

} // namespace game
