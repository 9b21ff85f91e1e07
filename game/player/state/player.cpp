#include "game/player/state/player.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/require_manager.h"
#include <algorithm>
#include <limits>
#include <set>

namespace game {
namespace {

using enum PLAYER_STATUS;

template <class T> struct Place {
    PLAYER_STATUS Status;
    Value<T> CPlayer::* At;
};

constexpr Place<std::string> Texts[] = {
    {PUSH_TOKEN, &CPlayer::PushToken},
    {ACCOUNT_TOKEN, &CPlayer::AccountToken},
    {P_ID, &CPlayer::PID},
    {USER_ID, &CPlayer::UserID},
    {NICK, &CPlayer::NickName},
    {CORP_NAME, &CPlayer::CorpName},
    {JOIN_TIME, &CPlayer::JoinTime},
    {INTRODUCE_MENT, &CPlayer::IntroduceMent},
    {SOVEL, &CPlayer::Sovel},
};
constexpr Place<long> Numbers[] = {
    {LV, &CPlayer::Level},
    {PRE_LV, &CPlayer::PreLevel},
    {EXP, &CPlayer::EXP},
    {MAX_EXP, &CPlayer::MAX_EXP},
    {EXP_TOTAL, &CPlayer::EXP_Total},
    {AP, &CPlayer::AP},
    {AP_MAX, &CPlayer::MAX_AP},
    {AP_LEAVE_SEC, &CPlayer::AP_LEAVE_SEC},
    {AP_LOOP_SEC, &CPlayer::AP_LOOP_SEC},
    {GAME_MONEY, &CPlayer::GameMoney},
    {GEM, &CPlayer::Gem},
    {GEM_FREE, &CPlayer::Gem_FREE},
    {GEM_PAY, &CPlayer::Gem_PAY},
    {HEART, &CPlayer::Heart},
    {CLOUD, &CPlayer::Cloud},
    {PROFILEIMAGE, &CPlayer::ProfileImage},
    {ACHIEVE_LEVEL, &CPlayer::AchieveLevel},
    {ACHIEVE_EXP, &CPlayer::AchieveExp},
    {ACHIEVE_MAX_EXP, &CPlayer::AchieveMaxExp},
    {GACHA_MILEAGE, &CPlayer::GachaMileage},
    {PRE_GACHA_MILEAGE, &CPlayer::PreGachaMileage},
    {GACHA_MILEAGE_MAX, &CPlayer::GachaMileageMax},
    {TUTORIAL, &CPlayer::TutorialStep},
};

template <class T, int N> Value<T>* Find(const Place<T> (&places)[N], PLAYER_STATUS status) { // none: nullptr
    for (const Place<T>& place : places)
        if (place.Status == status) return &(CPlayer::Instance().*place.At);
    return nullptr;
}

// What is missing, below 0 or no number at all changes nothing, but for a few that count as something else when missing.
void SetNumber(CPlayer& player, PLAYER_STATUS status, Value<long>& held, const Json& value) {
    long number = value.Int(-1);
    if (!value) {
        if (status == AP) player.AP = 0;
        else if (status == AP_LEAVE_SEC || status == AP_LOOP_SEC) held = -1;
        if (status != GAME_MONEY && status != GEM && status != GEM_FREE && status != GEM_PAY) return;
        number = 0;
    }
    bool isOfActionPoints = status == AP || status == AP_MAX || status == AP_LEAVE_SEC || status == AP_LOOP_SEC;
    if (isOfActionPoints && number > std::numeric_limits<int>::max()) return; // The charging timer multiplies these.
    if (status == LV) {
        bool isFirst = number <= 1 && player.PreLevel <= 1;
        if (isFirst) player.PreLevel = 1;
        else if (number != player.Level) player.PreLevel = long(player.Level);
    }
    if (number < 0 || (status == ACHIEVE_LEVEL && number == 0)) return;

    if (status == AP) CSharedParameter::Instance().prevAP = held;
    else if (status == GAME_MONEY) CSharedParameter::Instance().prevGold = held;
    else if (status == GEM) CSharedParameter::Instance().prevGem = held;
    else if (status == GACHA_MILEAGE) player.PreGachaMileage = number > 0 || player.PreGachaMileage > 0 ? long(held) : 0;
    held = number;
    CPlayer::OnNumberSet(status, number);
}

PLAYER_STATUS StatusOf(CHECK_TYPES type) {
    switch (type) {
        case CHECK_TYPES::GOLD: return GAME_MONEY;
        case CHECK_TYPES::GEM: return GEM;
        case CHECK_TYPES::AP: return AP;
        case CHECK_TYPES::LEVEL: return LV;
        case CHECK_TYPES::HEART: return HEART;
        case CHECK_TYPES::GACHA_MILEAGE: return GACHA_MILEAGE;
        case CHECK_TYPES::ACHIEVE_LEVEL: return ACHIEVE_LEVEL;
        case CHECK_TYPES::TUTORIAL: return TUTORIAL;
        default: return PVP_TICKET; // which the player has not
    }
}

} // namespace

long CPlayer::GetStatusValue(PLAYER_STATUS status) {
    const Value<long>* number = Find(Numbers, status);
    return number ? long(*number) : -1;
}

std::string CPlayer::GetStatusLoginValue(PLAYER_STATUS status) {
    const Value<std::string>* text = status == INTRODUCE_MENT ? nullptr : Find(Texts, status);
    return text ? std::string(*text) : "";
}

void CPlayer::InitStatusValue(PLAYER_STATUS status) {
    if (status == NICK) Instance().NickName = "";
}

void CPlayer::SetStatusValue(PLAYER_STATUS status, Json value) {
    if (Value<std::string>* text = Find(Texts, status)) {
        bool isContainer = value.GetKind() == Json::Kind::List || value.GetKind() == Json::Kind::Object;
        if (!isContainer && !value.Text().empty()) *text = value.Text();
    } else if (status == COPPA) Instance().coppaState = COPPA_STATUS(value.Int());
    else if (Value<long>* number = Find(Numbers, status)) SetNumber(Instance(), status, *number, value);
}

void CPlayer::SetPlayerDB(const PlayerDB& record) { // in the order in which screens are to see the changes
    using enum PLAYER_STATUS;
    const std::pair<PLAYER_STATUS, Json> told[] = {
        {USER_ID, record.uid},
        {SOVEL, record.sovel},
        {NICK, record.nick},
        {LV, record.lv},
        {EXP, record.exp},
        {MAX_EXP, record.exp_max},
        {EXP_TOTAL, record.exp_total},
        {INTRODUCE_MENT, record.comment},
        {PROFILEIMAGE, record.pic},
        {GAME_MONEY, record.gold},
        {GEM, record.gem},
        {GEM_FREE, record.gem_e},
        {GEM_PAY, record.gem_p},
        {AP_LEAVE_SEC, record.ap_leave_secs},
        {AP_LOOP_SEC, record.ap_loop_secs},
        {AP_MAX, record.ap_max},
        {AP, record.ap},
        {HEART, record.starpt},
        {CLOUD, record.cloud},
        {ACHIEVE_LEVEL, record.achv.lv},
        {ACHIEVE_EXP, record.achv.exp},
        {ACHIEVE_MAX_EXP, record.achv.exp_max},
        {GACHA_MILEAGE, record.mileage},
        {GACHA_MILEAGE_MAX, record.mileage_max},
        {TUTORIAL, record.tutorial},
    };
    for (const auto& [status, value] : told) SetStatusValue(status, value);
    SetTutorialRandom(record.tutorial_random);
}

void CPlayer::SetTutorialRandom(const std::vector<long>& ids) {
    std::vector<long>& seen = Instance().tutorialRandom;
    std::set<long> known(seen.begin(), seen.end());
    for (long id : ids)
        if (known.insert(id).second) seen.push_back(id);
}

long CPlayer::GetCheckStatusValue(CHECK_TYPES type) { return GetStatusValue(StatusOf(type)); }

bool CPlayer::CheckMyMoney(CURRENCY_TYPE type, long amount) {
    switch (type) {
        case CURRENCY_TYPE::AP: return CRequireManager::CheckCondition(CHECK_TYPES::AP, 0, amount);
        case CURRENCY_TYPE::GOLD: return CRequireManager::CheckCondition(CHECK_TYPES::GOLD, 0, amount);
        case CURRENCY_TYPE::GEM: return CRequireManager::CheckCondition(CHECK_TYPES::GEM, 0, amount);
        case CURRENCY_TYPE::GACHA_MILEAGE: return CRequireManager::CheckCondition(CHECK_TYPES::GACHA_MILEAGE, 0, amount);
        default: return false;
    }
}

} // namespace game
