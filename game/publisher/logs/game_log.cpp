// The header of a game log, the rules for numbers and texts, and the hand-over.
#include "game/publisher/logs/game_log.h"
#include "engine/core/random.h"
#include "engine/text/utf.h"
#include "game/common/singleton.h"
#include "game/common/time_units.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/sdk/services/common_log.h"
#include <algorithm>
#include <ctime>

namespace game {
using enum LOG_KEY;

namespace {

// Holds the session id that the logs share, and the steps by which a value enters a log. Numbers
// pass the range rule of their key and texts a test for blanks; then Put finds the key's name and
// Add stores the value unless that name is already there. The public constructor takes a snapshot
// of the log context and writes the common keys, so those come first. Send passes the collected
// values to the SDK in the order in which they were written.
struct LogSession : Singleton<LogSession, Forgets::Nothing> {
    std::string _sessionID;
};

} // namespace

// A log keeps a reference to its reward, so the empty one that stands in for null must outlive
// every log; a temporary would leave the reference dangling.
const RewardDB NoReward;

// The names are generated from the same list as the enumerators, so a key added there gets its
// number and its name together. The name is also what the log context is searched by, so a renamed
// key changes both.
const char* GameLog::KeyName(LOG_KEY key) {
    switch (key) {
#define LOG_KEY_NAME(name, number) \
    case name: return #name;
#include "game/publisher/logs/log_keys.def"
#undef LOG_KEY_NAME
    }
    return "";
}

// Returns the device's local time as "12/18/2026 08:39:47".
static std::string LocalTimeText() {
    // The zone offset is added by hand, and gmtime_r then splits the sum without applying a zone
    // again. An offset of 540 minutes adds 32400 seconds.
    std::time_t local = Time::Utc() / MillisecondsPerSecond + Time::ZoneMinutes() * SecondsPerMinute;
    std::tm fields{};
    gmtime_r(&local, &fields);
    char text[32];
    // strftime returns the number of characters written, which gives the string its length; the 19
    // characters and the closing zero fit the buffer.
    return {text, std::strftime(text, sizeof text, "%m/%d/%Y %H:%M:%S", &fields)};
}

// The player's balance must already contain the change. After a spend of 100 that leaves 900, the
// change is -100 and the result 900 - (-100) = 1000.
static Json BalanceBefore(PLAYER_STATUS balance, long change) { return CPlayer::GetStatusValue(balance) - change; }

// Returns what a key shows of a number, or an absent value if the number is out of the key's range.
static Json NumberUnder(LOG_KEY key, long value) {
    switch (key) {
        case Topclear1:
        case Topclear2:
        case Topclear3:
        case Topclear4:
        case Topclear5:
        case Topclear6:
        case Topclear7:
        case Topclear8: return value >= 1 ? Json(std::to_string(value)) : Json();
        case UserLevel:
        case AdRewardAmount: return value >= 1 ? Json(value) : Json();
        case MemberType:
        case IntimacyMember:
        case MyIntimacyLv:
        case MyIntimacyExp:
        case GetFreeCrystal:
        case GetPaidCrystal:
        case GetGold:
        case GetWing:
        case GetExp:
        case GetIntimacyExp:
        case GetMileage:
        case GetConditon:
        case MyFreeCrystal:
        case MyPaidCrystal:
        case MyWing:
        case MyExp:
        case MyMileage:
        case MyConditon:
        case MyBefFreeCrystal:
        case MyBefPaidCrystal:
        // A negative change is out of range here, so a spend passed to a Get key leaves that key
        // out.
        case MyBefConditon: return value >= 0 ? Json(value) : Json();
        case GetCardIdx:
        case MyGold:
        case MyCardIdx: return std::to_string(value);
        case UseFreeCrystal:
        case UsePaidCrystal:
        case UseGold:
        case UseWing:
        // Spends arrive as negative changes and are shown as positive: -100 becomes 100, while 0
        // and gains leave the key out.
        case UseMileage: return value < 0 ? Json(-value) : Json();
        case MyBefGold: return BalanceBefore(PLAYER_STATUS::GAME_MONEY, value);
        case MyBefWing: return BalanceBefore(PLAYER_STATUS::AP, value);
        case MyBefExp: return BalanceBefore(PLAYER_STATUS::EXP_TOTAL, value);
        case MyBefMileage: return BalanceBefore(PLAYER_STATUS::GACHA_MILEAGE, value);
        default: return value;
    }
}

std::string DecimalText(std::optional<long> number) { return number ? std::to_string(*number) : ""; }

std::string CorvaneLog::GetSessionID() {
    // The id is made when it is first asked for and then stays until MakeSessionID is called
    // again.
    if (LogSession::Instance()._sessionID.empty()) MakeSessionID();
    return LogSession::Instance()._sessionID;
}

void CorvaneLog::MakeSessionID() {
    constexpr std::string_view Alphabet = "ABCDEFGHI235091234JKLASJ124421412SDKLQWE542OEW123ROIS54DFLMKSDLZXZX12312";
    constexpr int IdLength = 16;
    std::string id;
    for (int i = 0; i < IdLength; ++i) id += Alphabet[RandomInt(0, int(Alphabet.size()) - 1)];
    LogSession::Instance()._sessionID = id;
}

// Writes no keys, which lets WithShortHeader put its own members first. The context is copied into
// JSON here, so later changes to the log info don't reach the keys that are read from it.
GameLog::GameLog(const RewardDB& reward) : reward(reward), context(ToValue(CPlayer::GetLogInfo())) {}

GameLog::GameLog(const RewardDB* reward) : GameLog(reward ? *reward : NoReward) { SetCommonLog(); }

GameLog GameLog::WithShortHeader(const Json& members) {
    GameLog log(NoReward);
    // These members go in before the time and the session id, so a member with either name wins
    // over the generated value.
    for (int i = 0; i < members.Size(); ++i) log.Add(members.Name(i), members[i]);
    log.Write({Now, SessionId});
    return log;
}

void GameLog::SetCommonLog() {
    Write({Now, SessionId, UserLevel, Topclear1, Topclear2, Topclear3, Topclear4, Topclear5, Topclear6, Topclear7, Topclear8});
}

void GameLog::SetLogKey(LOG_KEY key, std::optional<long> value) {
    // The time, the session id and the user level ignore the value passed in. They must be handled
    // before the test for an absent value, because Write passes none for them.
    if (key == Now) return Put(key, LocalTimeText());
    if (key == SessionId) return Put(key, CorvaneLog::GetSessionID());
    if (key == UserLevel) value = CPlayer::GetStatusValue(PLAYER_STATUS::LV);
    if (!value) return;
    if (Json shown = NumberUnder(key, *value)) Put(key, shown);
}

void GameLog::SetLogKey(LOG_KEY key, std::string_view text) {
    // Trimming serves the test alone; the text is stored with its spaces.
    if (!Trimmed(text).empty()) Put(key, text);
}

// Going through the text form skips the range rules of NumberUnder, so a negative number is
// written too. An absent number becomes an empty text and leaves the key out.
void GameLog::SetDecimal(LOG_KEY key, std::optional<long> value) { SetLogKey(key, DecimalText(value)); }

void GameLog::Put(LOG_KEY key, Json value) { Add(KeyName(key), std::move(value)); }

void GameLog::Add(std::string_view name, Json value) {
    // Since the first value stays, a sender can override a key's usual source by setting the key
    // before it calls Write.
    bool isWritten = std::ranges::any_of(values, [name](const auto& written) { return written.first == name; });
    if (!isWritten) values.emplace_back(name, std::move(value));
}

std::string GameLog::TextOf(LOG_KEY key) const {
    for (const auto& [name, value] : values)
        if (name == KeyName(key)) return value.Text();
    return "";
}

void GameLog::Send(LogId logId) { Send(logId, CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID)); }

void GameLog::Send(LogId logId, std::string pcSeq) {
    CorvaneS::CommonLog::SendGameLog(logId.id, logId.detail, std::move(pcSeq), Json::Object(values));
}

} // namespace game
