#include "game/net/packet/common_data.h"
#include "game/agency/agency_manager.h"
#include "game/data/assets/resource_key.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/packet/answer_keys.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/quests/achievement_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/hud/hud_timer_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include <stdexcept>

namespace game {
namespace {

using Key = AnswerKeys;

template <class T> T RecordOf(const Json& told) {
    if (told.GetKind() != Json::Kind::Object) throw std::runtime_error(std::string("no ") + T::Type().name);
    return told.As<T>();
}

void TakeToken(PacketAnswer&, const Json& told) {
    if (Json token = told["new"]) CPlayer::SetStatusValue(PLAYER_STATUS::ACCOUNT_TOKEN, token);
}

void TakeJoinTime(PacketAnswer&, const Json& told) { CPlayer::SetStatusValue(PLAYER_STATUS::JOIN_TIME, told); }

void TakePlayer(PacketAnswer& answer, const Json& told) {
    auto player = RecordOf<PlayerDB>(told);
    bool isLogin = answer.Id == PACKET_ID::ON_LOGIN;
    CPlayer::SetPlayerDB(player);
    if (isLogin) {
        CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, player.coppa_status);
        CPlayer::GetLogInfo().Init(true);
        TutorialManager::SetCurrentStep();
    }
    CMemberManager::SetIntimacyData(player, isLogin);
    HUDTimerManager::SetAPChargeTimer(CPlayer::GetStatusValue(PLAYER_STATUS::AP_LEAVE_SEC));
    if (!player.agent.empty()) CAgencyManager::SetMyStatData(player.agent);
}

void TakeReward(PacketAnswer& answer, const Json& told) {
    answer.Reward = RecordOf<RewardDB>(told);
    for (const auto& item : answer.Reward.items) CInventoryManager::SetNormalInvenItem(item.inven);
    for (const auto& card : answer.Reward.mcards) CInventoryManager::SetMemberCardInvenItem(card.inven);
    for (const auto& costume : answer.Reward.costums) CInventoryManager::SetCostumeInvenItem(costume.inven);
}

void TakeBadges(PacketAnswer&, const Json& told) { CMainPageDataManager::SetBadgeInfo(RecordOf<MainPageBadgeInfo>(told)); }

// The senders of these packets show the new phone events themselves, after their own effects.
bool AnnouncesPhoneItself(PACKET_ID id) {
    return id == PACKET_ID::ALBUM_REWARD || id == PACKET_ID::ALBUM_SET_REWARD || id == PACKET_ID::CARD_LVUP_REWARD;
}

void TakeAlarm(PacketAnswer& answer, const Json& told) {
    auto alarm = RecordOf<AlramData>(told);
    if (AnnouncesPhoneItself(answer.Id)) {
        if (alarm.mobile) alarm.mobile->Clear();
        if (answer.Data.GetKind() == Json::Kind::Object) answer.Data.Set(Key::STR_RESP_ALARM, told);
    }
    CAlramManager::SetAlram(alarm);

    std::vector<ACHIEVEDB> achievements;
    Json reached = told[Key::STR_RESP_ACHIEVE];
    for (int i = 0; i < reached.Size(); ++i) achievements.push_back(reached[i].As<ACHIEVEDB>());
    if (!achievements.empty()) CAchievementManager::UnlockAchievement(achievements);
}

void TakeLogContext(PacketAnswer& answer, const Json& told) {
    if (answer.Id == PACKET_ID::LOGIN) CPlayer::GetLogInfo().Init(true);
    // An unreadable context counts as empty: the action itself is done, and its answer must still arrive.
    CPlayer::SetLogInfo(told.GetKind() == Json::Kind::Object ? told.As<LogInfoDB>() : LogInfoDB());
}

void TakeKey(PacketAnswer&, const Json& told) { ResourceKey::Instance().KEY = told.Text(); }

void TakeKeyStart(PacketAnswer&, const Json& told) { ResourceKey::Instance().IV = told.Text(); }

// A new member of the common data is a line here.
constexpr struct {
    const char* Member;
    void (*Take)(PacketAnswer& answer, const Json& told);
} Takers[] = {{Key::STR_RESP_TOKEN, TakeToken},
              {Key::STR_RESP_JOIN_TIME, TakeJoinTime},
              {Key::STR_RESP_INFO, TakePlayer},
              {Key::STR_RESP_RW, TakeReward},
              {Key::STR_RESP_BADGE, TakeBadges},
              {Key::STR_RESP_ALARM, TakeAlarm},
              {Key::STR_RESP_LOG, TakeLogContext},
              {"key", TakeKey},
              {"iv", TakeKeyStart}};

} // namespace

void ResponseCommonProcess(PacketAnswer& answer, const Json& members) {
    for (int i = 0; i < members.Size(); ++i)
        for (const auto& taker : Takers)
            if (members.Name(i) == taker.Member && members[i]) taker.Take(answer, members[i]);
    if (members.Has(Key::STR_RESP_THEME)) { // A member that is no text sets no theme.
        Json theme = members[Key::STR_RESP_THEME];
        CSharedParameter::Instance().UITheme = theme.GetKind() == Json::Kind::Text ? theme.Text() : "";
    }
    if (!members[Key::STR_RESP_LOG]) CPlayer::GetLogInfo().Init(false); // The context of the last action has ended.
}

} // namespace game
