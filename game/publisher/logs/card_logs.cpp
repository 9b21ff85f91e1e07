// The logs of member cards.
#include "engine/text/format.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"

namespace game {
using enum LOG_KEY;

// Builds the card logs and hands them to the publisher. A sender begins a GameLog, which writes
// the common keys at once, then adds its own keys in the order they should appear and finishes
// with Send. Ids, levels and grades come from the CARDDB records or the reward, while Write looks
// the other keys up in their usual sources. Senders that take a CARDDB send nothing if a pointer
// is null; the two that take just a reward still send, since GameLog treats null as an empty
// reward.
static void WriteCard(GameLog& log, const CARDDB& card) {
    log.SetDecimal(CardIdx, card.gdid);
    log.SetLogKey(CardLevel, card.lv);
}

// The member comes from the log context and not from the card, so the context must name the card's
// member before the log is begun.
static void WriteMemberAndGrade(GameLog& log, const CARDDB& card) {
    log.Write({MemberType});
    log.SetDecimal(CardGrade, card.grade);
}

// An exchange yields items and never costumes.
static void WriteExchangeYield(GameLog& log) {
    log.Write({GetDNA, MyDNA});
    // Passing the items alone keeps costumes out; Write would list the reward's costumes under
    // this key too.
    log.SetLogKey(GetItemIdx, log.Reward().items);
    log.Write({MyItemIdx, MyBefItem});
}

void CorvaneLog::SendCorvaneLog_Card_Create(const RewardDB* reward) {
    GameLog log(reward);
    const GameLog::Cards& made = log.Reward().mcards;
    log.Write({MemberType, GetCardIdx});
    // The grade is that of the first card made. A gdid of 0 means that the entry has no owned
    // record, and then the key is left out.
    if (!made.empty() && made.front().inven.gdid != 0) log.SetDecimal(CardGrade, made.front().inven.grade);
    log.Write({MyCardIdx, UseFreeCrystal, UsePaidCrystal, UseGold, UseItemIdx, MyItemIdx});
    log.Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold});
    log.Send(LogIds::CardCreate);
}

void CorvaneLog::SendCorvaneLog_Card_LvUp(const CARDDB* cardDB, const RewardDB* reward) {
    if (!cardDB || !reward) return;
    GameLog log(reward);
    WriteCard(log, *cardDB);
    log.Write({PreCardLevel, UseItemIdx, MyItemIdx, MyBefItem});
    WriteMemberAndGrade(log, *cardDB);
    log.Write({IsUpgrade});
    log.Send(LogIds::CardLvUp);
}

void CorvaneLog::SendCorvaneLog_Card_Upgrade(const CARDDB* perCardDB, const CARDDB* newCardDB, const RewardDB* reward) {
    if (!perCardDB || !newCardDB || !reward) return;
    GameLog log(reward);
    // Index, level, member and grade describe the first card; the second one supplies nothing but
    // its index, under UpgradeCardIdx.
    WriteCard(log, *perCardDB);
    WriteMemberAndGrade(log, *perCardDB);
    log.Write({IsUpgrade});
    log.SetDecimal(UpgradeCardIdx, newCardDB->gdid);
    log.Write({UseItemIdx, MyItemIdx, MyBefItem, UseGold, MyGold, MyBefGold});
    log.Send(LogIds::CardUpgrade);
}

void CorvaneLog::SendCorvaneLog_Card_LvUpReward(const CARDDB* cardDB, const RewardDB* reward, LogCardReward type, long rewardMobileIdx) {
    if (!cardDB || !reward) return;
    GameLog log(reward);
    WriteCard(log, *cardDB);
    WriteMemberAndGrade(log, *cardDB);
    log.Write({CardRewardLevel, GetFreeCrystal, GetPaidCrystal, GetGold, GetItemIdx, MyItemIdx});
    log.Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold});
    // An index of 0 or less stands for no phone reward and leaves the key out.
    if (rewardMobileIdx > 0) log.SetDecimal(GetMobileIdx, rewardMobileIdx);
    // Two of the reward types are told apart by their number under IsUpgrade; for another type the
    // key is absent.
    if (type == LogCardReward::Item || type == LogCardReward::PhoneEvent) log.SetDecimal(IsUpgrade, int(type));
    log.Send(LogIds::CardLvUpReward);
}

void CorvaneLog::SendCorvaneLog_Card_Exchange(const CARDDB* cardDB, const RewardDB* reward) {
    if (!cardDB || !reward) return;
    GameLog log(reward);
    WriteMemberAndGrade(log, *cardDB);
    WriteExchangeYield(log);
    // The exchanged count is read from the log info and not from the reward. With a gdid of 501
    // and a CardCnt of 2 the text is "501-2".
    log.SetLogKey(UseCardIdx, Format("{0}-{1}", cardDB->gdid, DecimalText(CPlayer::GetLogInfo().CardCnt)));
    log.SetLogKey(MyCardIdx, Format("{0}-{1}", cardDB->gdid, cardDB->cnt.value_or(0)));
    log.Write({GetGold, MyGold, MyBefGold});
    log.Send(LogIds::CardExchange);
}

void CorvaneLog::SendCorvaneLog_Card_ExchangeMulti(const RewardDB* reward) {
    GameLog log(reward);
    WriteExchangeYield(log);
    // The card keys come from the reward's card list. An entry with a change of -2 and 3 cards
    // left gives "501-2" used, "501-3" owned and "501-5" before.
    log.Write({MyBefCardIdx, UseCardIdx, MyCardIdx, GetGold, MyGold, MyBefGold});
    log.Send(LogIds::CardExchangeMulti);
}

} // namespace game
