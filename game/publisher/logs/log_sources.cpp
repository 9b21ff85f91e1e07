// Where the keys of a game log usually take their values from.
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/logs/game_log.h"
#include <algorithm>

namespace game {
using enum LOG_KEY;

// Decides where a key gets its value when a sender merely names it. Write takes the keys in order,
// and WriteFromSource sends each to the reward, the player's current balances, the mailbox or,
// failing these, the log context. The source supplies the raw value, and SetLogKey then applies
// the key's own rule. The helpers at the end bundle keys that several logs share.
static std::string CommaList(const Json& numbers) {
    std::string list;
    for (int i = 0; i < numbers.Size(); ++i) list += (i ? "," : "") + numbers[i].Text();
    return list;
}

void GameLog::Write(std::initializer_list<LOG_KEY> keys) {
    for (LOG_KEY key : keys) WriteFromSource(key);
}

void GameLog::WriteFromSource(LOG_KEY key) {
    switch (key) {
        // The reward.
        case GetGold:
        case UseGold:
        // One signed change feeds all three keys. With a change of -100 and a balance of 900,
        // GetGold is left out, UseGold shows 100 and MyBefGold 1000.
        case MyBefGold: return SetLogKey(key, reward.gold);
        case GetWing:
        case UseWing:
        case MyBefWing: return SetLogKey(key, reward.ap);
        case GetExp:
        case MyBefExp: return SetLogKey(key, reward.exp);
        case GetMileage:
        case UseMileage:
        case MyBefMileage: return SetLogKey(key, reward.mileage);
        // This key lists gained costumes with the items, while the keys below it pass the items
        // alone.
        case GetItemIdx: return SetLogKey(key, reward.items, reward.costums);
        case MyItemIdx:
        case UseItemIdx:
        case MyBefItem:
        case GetDNA:
        case UseDNA:
        case MyDNA:
        case GetEventMoney:
        case UseEventMoney:
        case MyEventMoney:
        case MyBefEventMoney: return SetLogKey(key, reward.items);
        case GetCardIdx:
        case UseCardIdx:
        case MyCardIdx:
        case MyBefCardIdx: return SetLogKey(key, reward.mcards);

        // The player's balances.
        case MyFreeCrystal: return SetLogKey(key, CPlayer::GetStatusValue(PLAYER_STATUS::GEM_FREE));
        case MyPaidCrystal: return SetLogKey(key, CPlayer::GetStatusValue(PLAYER_STATUS::GEM_PAY));
        case MyGold: return SetLogKey(key, CPlayer::GetStatusValue(PLAYER_STATUS::GAME_MONEY));
        case MyWing: return SetLogKey(key, CPlayer::GetStatusValue(PLAYER_STATUS::AP));
        case MyExp: return SetLogKey(key, CPlayer::GetStatusValue(PLAYER_STATUS::EXP_TOTAL));
        case MyMileage: return SetLogKey(key, CPlayer::GetStatusValue(PLAYER_STATUS::GACHA_MILEAGE));

        // Their own rules supply these values.
        case Now:
        case SessionId:
        // No value is needed, because SetLogKey supplies its own before it tests for an absent
        // one.
        case UserLevel: return SetLogKey(key, std::nullopt);

        case GetMailbox:
        // The mailbox is read from the log info at this moment, not from the snapshot that the log
        // took when it was begun.
        case MailboxMapping: return SetLogKey(key, CPlayer::GetLogInfo().GetMailbox);
        default: return WriteFromContext(key);
    }
}

// The log service expects these numbers as texts.
constexpr LOG_KEY DecimalKeys[] = {ProductIdx,  ChapterNo,   StageIdx,      FirstTry, FirstClear,  IsUpgrade,
                                   ScheduleIdx, IsEmergency, IsImmediately, PhotoIdx, GetPhotoIdx, GetRewardIdx};

void GameLog::WriteFromContext(LOG_KEY key) {
    // A key is looked up by its own name, so a member of the context must be spelled like its key.
    // StageIdx is the exception and reads "MissionNo".
    Json value = context[key == StageIdx ? "MissionNo" : KeyName(key)];
    // A list becomes one text such as "1,2,3", and another value that isn't an integer is written
    // as text. Integers follow the range rule of their key, except those in DecimalKeys, which
    // become decimal texts.
    if (value.GetKind() == Json::Kind::List) SetLogKey(key, CommaList(value));
    else if (value.GetKind() != Json::Kind::Int) SetLogKey(key, value.Text());
    else if (std::ranges::count(DecimalKeys, key)) SetDecimal(key, value.Int());
    else SetLogKey(key, value.Int());
}

// Has to come before any Write of MyItemIdx, since the first value of a key stays.
void GameLog::WriteOwnedItemsAndCostumes() { SetLogKey(MyItemIdx, reward.items, reward.costums); }

void GameLog::WriteFirstIntimacyGain() {
    // A btid below 1 names no member, and then none of the intimacy keys are written.
    if (reward.intimacy.empty() || reward.intimacy.front().btid < 1) return;
    const RewardDB::intimacyReward& gain = reward.intimacy.front();
    SetLogKey(IntimacyMember, gain.btid);
    SetLogKey(GetIntimacyExp, gain.amount);

    const std::vector<LogInfoDB::inti>& totals = CPlayer::GetLogInfo().MyIntimacy;
    // The gain is already written at this point; without totals just the level and the experience
    // are left out.
    if (totals.empty()) return;
    // A member that the manager doesn't return costs the log its level but not its experience.
    if (Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE(gain.btid))) SetLogKey(MyIntimacyLv, member->IntimacyLevel);
    SetLogKey(MyIntimacyExp, totals.front().amount); // The log service expects the first entry, whichever member it names.
}

void GameLog::WriteGemSpend() { Write({UseFreeCrystal, UsePaidCrystal, MyFreeCrystal, MyPaidCrystal, MyBefFreeCrystal, MyBefPaidCrystal}); }

void GameLog::WriteQuestReward() {
    // MyItemIdx covers items alone here, although GetItemIdx beside it includes costumes.
    Write({GetExp, GetFreeCrystal, GetPaidCrystal, GetGold, GetWing, GetItemIdx, MyItemIdx, GetMailbox, MailboxMapping});
    Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyWing, MyExp});
    Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing, MyBefExp, GetDNA, MyDNA});
}

} // namespace game
