/*
 * Stores the player's texts and numbers by status, and keeps some earlier values from which
 * displays count up. Two tables tie a status to a field of CPlayer, and SetStatusValue looks a
 * status up there to decide how to treat the value. SetPlayerDB feeds a whole server record
 * through that same path. Numbers are checked before they are stored, and unusable ones leave the
 * old value standing.
 */
#include "game/player/state/player.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/require_manager.h"
#include <algorithm>
#include <limits>
#include <set>

namespace game {
namespace {

using enum PLAYER_STATUS;

// Pairs a status with a pointer to a member, not to an object, so the tables can be constexpr and
// Find applies them to the instance.
template <class T> struct Place {
    PLAYER_STATUS Status;
    Value<T> CPlayer::* At;
};

} // namespace

// SetStatusValue searches this table before Numbers, so a status listed in both would be treated
// as text.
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
// A status listed here can be read with GetStatusValue and written with SetStatusValue. A new
// number needs a row here to take part in either.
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

// Returns null if no value of this type has the status.
template <class T, int N> static Value<T>* Find(const Place<T> (&places)[N], PLAYER_STATUS status) {
    for (const Place<T>& place : places)
        if (place.Status == status) return &(CPlayer::Instance().*place.At);
    return nullptr;
}

static bool IsOfActionPoints(PLAYER_STATUS status) {
    return status == AP || status == AP_MAX || status == AP_LEAVE_SEC || status == AP_LOOP_SEC;
}

static bool IsAllowed(PLAYER_STATUS status, long number) {
    // An achievement level of 0 is refused, while 0 is a valid number for the other statuses.
    if (status == ACHIEVE_LEVEL) return number > 0;
    // The charging timer multiplies action points by seconds, so a damaged record must not make it overflow.
    if (IsOfActionPoints(status) && number > std::numeric_limits<int>::max()) return false;
    return number >= 0;
}

// Keeps the level that the player comes from, so that a level-up stays visible until the level changes again.
// A record without a level (-1) ends it: the level before is then the present one.
static void RememberLevel(CPlayer& player, long level) {
    // At level 5, a record with 6 sets PreLevel to 5, and further records with 6 leave it there. A
    // -1 then makes it 6, and SetNumber refuses the -1 for Level itself.
    bool isFirst = level <= 1 && player.PreLevel <= 1;
    if (isFirst) player.PreLevel = 1;
    else if (level != player.Level) player.PreLevel = long(player.Level);
}

// Keeps the value before a change, from which the header and the gacha count up.
static void RememberValue(CPlayer& player, PLAYER_STATUS status, long held, long number) {
    // Only these four statuses have a value before. For the mileage, a 0 that follows a value
    // before of 0 keeps that 0: with 30 held, PreGachaMileage stays 0 instead of becoming 30.
    CSharedParameter& shared = CSharedParameter::Instance();
    if (status == AP) shared.prevAP = held;
    else if (status == GAME_MONEY) shared.prevGold = held;
    else if (status == GEM) shared.prevGem = held;
    else if (status == GACHA_MILEAGE) player.PreGachaMileage = number > 0 || player.PreGachaMileage > 0 ? held : 0;
}

static void SetNumber(CPlayer& player, PLAYER_STATUS status, Value<long>& held, long number) {
    // Has to run before the check, because a level of -1 would be refused there, and before the
    // assignment, because it compares with the old level.
    if (status == LV) RememberLevel(player, number);
    if (!IsAllowed(status, number)) return;
    // Must come before the assignment, or the value before would equal the new one.
    RememberValue(player, status, held, number);
    held = number;
}

// A missing value means something for action points and currencies. It changes no other number.
static void SetMissingNumber(CPlayer& player, PLAYER_STATUS status, Value<long>& held) {
    switch (status) {
        // Written directly, so prevAP is not updated as it would be through SetNumber.
        case AP: held = 0; return;
        case AP_LEAVE_SEC:
        // IsAllowed would refuse -1, so it is stored without SetNumber.
        case AP_LOOP_SEC: held = -1; return;
        case GAME_MONEY:
        case GEM:
        case GEM_FREE:
        // Goes through SetNumber, so that for game money and gems the drop to 0 is remembered as a
        // change.
        case GEM_PAY: return SetNumber(player, status, held, 0);
        default: return;
    }
}

static PLAYER_STATUS StatusOf(CHECK_TYPES type) {
    switch (type) {
        case CHECK_TYPES::GOLD: return GAME_MONEY;
        case CHECK_TYPES::GEM: return GEM;
        case CHECK_TYPES::AP: return AP;
        case CHECK_TYPES::LEVEL: return LV;
        case CHECK_TYPES::HEART: return HEART;
        case CHECK_TYPES::GACHA_MILEAGE: return GACHA_MILEAGE;
        case CHECK_TYPES::ACHIEVE_LEVEL: return ACHIEVE_LEVEL;
        case CHECK_TYPES::TUTORIAL: return TUTORIAL;
        // PVP_TICKET stands in neither table, so GetCheckStatusValue returns -1 for these types.
        default: return PVP_TICKET; // The player holds no such value.
    }
}

// Returns -1 for a text or a status without a number. A missing AP_LEAVE_SEC or AP_LOOP_SEC is
// held as -1 too, so the result does not tell the cases apart.
long CPlayer::GetStatusValue(PLAYER_STATUS status) {
    const Value<long>* number = Find(Numbers, status);
    return number ? long(*number) : -1;
}

std::string CPlayer::GetStatusLoginValue(PLAYER_STATUS status) {
    // INTRODUCE_MENT has a row in Texts for writing, but reads as an empty text here.
    const Value<std::string>* text = status == INTRODUCE_MENT ? nullptr : Find(Texts, status);
    return text ? std::string(*text) : "";
}

void CPlayer::InitStatusValue(PLAYER_STATUS status) {
    if (status == NICK) Instance().NickName = "";
}

static std::string TextOf(const Json& value) {
    // A list or an object counts as no text, so SetStatusValue then keeps the old one.
    bool isContainer = value.GetKind() == Json::Kind::List || value.GetKind() == Json::Kind::Object;
    return isContainer ? "" : value.Text();
}

// Tries the consent state, then the texts, then the numbers. A status found in none of them is
// ignored.
void CPlayer::SetStatusValue(PLAYER_STATUS status, Json value) {
    CPlayer& player = Instance();
    if (status == COPPA) player.coppaState = COPPA_STATUS(value.Int());
    else if (Value<std::string>* text = Find(Texts, status)) {
        if (std::string words = TextOf(value); !words.empty()) *text = words;
    } else if (Value<long>* number = Find(Numbers, status)) {
        // A present value that is negative is refused in SetNumber, unlike a missing one, which
        // may reset the number.
        if (value) SetNumber(player, status, *number, value.Int(-1));
        else SetMissingNumber(player, status, *number);
    }
}

void CPlayer::SetPlayerDB(const PlayerDB& record) {
    using enum PLAYER_STATUS;
    // The pairs are applied from top to bottom. The timer values and the maximum come before AP,
    // so that a listener of AP finds them up to date, and LV precedes the experience for the same
    // reason.
    std::pair<PLAYER_STATUS, Json> values[] = {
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
    for (const auto& [status, value] : values) SetStatusValue(status, value);
    SetTutorialRandom(record.tutorial_random);
}

// An empty text in a player record leaves the old one standing.
void CPlayer::OnAccountChange() {
    // Assigned directly, since SetStatusValue would ignore an empty text. The numbers and the
    // other texts are left alone.
    for (Value<std::string>* text : {&NickName, &IntroduceMent, &CorpName, &Sovel}) *text = "";
}

void CPlayer::SetTutorialRandom(const std::vector<long>& ids) {
    // Only adds ids and keeps the order in which they first came. With 3 and 5 seen, a list of 5,
    // 7, 7 leaves 3, 5, 7.
    std::vector<long>& seen = Instance().tutorialRandom;
    std::set<long> known(seen.begin(), seen.end());
    for (long id : ids)
        if (known.insert(id).second) seen.push_back(id);
}

long CPlayer::GetCheckStatusValue(CHECK_TYPES type) { return GetStatusValue(StatusOf(type)); }

bool CPlayer::CheckMyMoney(CURRENCY_TYPE type, long amount) {
    // Only these four currencies can be checked. Another one counts as not affordable, whatever
    // the amount.
    switch (type) {
        case CURRENCY_TYPE::AP: return CRequireManager::CheckCondition(CHECK_TYPES::AP, 0, amount);
        case CURRENCY_TYPE::GOLD: return CRequireManager::CheckCondition(CHECK_TYPES::GOLD, 0, amount);
        case CURRENCY_TYPE::GEM: return CRequireManager::CheckCondition(CHECK_TYPES::GEM, 0, amount);
        case CURRENCY_TYPE::GACHA_MILEAGE: return CRequireManager::CheckCondition(CHECK_TYPES::GACHA_MILEAGE, 0, amount);
        default: return false;
    }
}

} // namespace game
