// Where the keys of a game log usually take their values from.
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/logs/game_log.h"

namespace game {
using enum LOG_KEY;

template <class Number> static std::string NumberList(const std::vector<Number>& numbers) { return CommaList(numbers, DecimalText); }

void GameLog::Write(std::initializer_list<LOG_KEY> keys) {
    for (LOG_KEY key : keys) WriteFromSource(key);
}

void GameLog::WriteFromSource(LOG_KEY key) {
    const LogInfoDB& context = CPlayer::GetLogInfo();
    switch (key) {
        // The reward.
        case GetGold:
        case UseGold:
        case MyBefGold: return SetLogKey(key, reward.gold);
        case GetWing:
        case UseWing:
        case MyBefWing: return SetLogKey(key, reward.ap);
        case GetExp:
        case MyBefExp: return SetLogKey(key, reward.exp);
        case GetMileage:
        case UseMileage:
        case MyBefMileage: return SetLogKey(key, reward.mileage);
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

        // The log context: progress, gems and mails.
        case Topclear1: return SetLogKey(key, context.Topclear1);
        case Topclear2: return SetLogKey(key, context.Topclear2);
        case Topclear3: return SetLogKey(key, context.Topclear3);
        case Topclear4: return SetLogKey(key, context.Topclear4);
        case Topclear5: return SetLogKey(key, context.Topclear5);
        case Topclear6: return SetLogKey(key, context.Topclear6);
        case Topclear7: return SetLogKey(key, context.Topclear7);
        case Topclear8: return SetLogKey(key, context.Topclear8);
        case GetFreeCrystal: return SetLogKey(key, context.GetFreeCrystal);
        case GetPaidCrystal: return SetLogKey(key, context.GetPaidCrystal);
        case UseFreeCrystal: return SetLogKey(key, context.UseFreeCrystal);
        case UsePaidCrystal: return SetLogKey(key, context.UsePaidCrystal);
        case MyBefFreeCrystal: return SetLogKey(key, context.MyBefFreeCrystal);
        case MyBefPaidCrystal: return SetLogKey(key, context.MyBefPaidCrystal);
        case GetMailbox:
        case MailboxMapping: return SetLogKey(key, context.GetMailbox);
        case MailType: return SetLogKey(key, NumberList(context.MailType));
        case MemberType: return SetLogKey(key, context.MemberType);

        // The log context: shops.
        case UserPayment: return SetLogKey(key, context.UserPayment);
        case IAPItemID: return SetLogKey(key, context.IAPItemID);
        case IAPItemType: return SetLogKey(key, context.IAPItemType);
        case ProductIdx: return SetDecimal(key, context.ProductIdx);
        case ProductCnt: return SetLogKey(key, context.ProductCnt);

        // The log context: missions.
        case StageMode: return SetLogKey(key, context.StageMode);
        case StageAttribute: return SetLogKey(key, context.StageAttribute);
        case SotangMode: return SetLogKey(key, context.SotangMode);
        case ChapterNo: return SetDecimal(key, context.ChapterNo);
        case StageIdx: return SetDecimal(key, context.MissionNo);
        case FirstTry: return SetDecimal(key, context.FirstTry);
        case FirstClear: return SetDecimal(key, context.FirstClear);
        case PlanPart1Score: return SetLogKey(key, context.PlanPart1Score);
        case PlanPart2Score: return SetLogKey(key, context.PlanPart2Score);
        case PlanPart3Score: return SetLogKey(key, context.PlanPart3Score);
        case PlanPart4Score: return SetLogKey(key, context.PlanPart4Score);
        case CompanyScore: return SetLogKey(key, context.CompanyScore);
        case MissionScore: return SetLogKey(key, context.MissionScore);
        case AddScore: return SetLogKey(key, context.AddScore);
        case StarCount: return SetLogKey(key, context.StarCount);
        case MyStarCount: return SetLogKey(key, context.MyStarCount);

        // The log context: cards and the agency.
        case PreCardLevel: return SetLogKey(key, context.PreCardLevel);
        case IsUpgrade: return SetDecimal(key, context.IsUpgrade);
        case CardRewardLevel: return SetLogKey(key, context.CardRewardLevel);
        case SelectPartType: return SetLogKey(key, context.SelectPartType);
        case SelectPartLevel: return SetLogKey(key, context.SelectPartLevel);
        case SelectPartExp: return SetLogKey(key, context.SelectPartExp);
        case PreSelectPartLevel: return SetLogKey(key, context.PreSelectPartLevel);
        case PreSelectPartExp: return SetLogKey(key, context.PreSelectPartExp);
        case ScheduleIdx: return SetDecimal(key, context.ScheduleIdx);
        case SelectMember: return SetLogKey(key, context.SelectMember);
        case IsEmergency: return SetDecimal(key, context.IsEmergency);
        case IsImmediately: return SetDecimal(key, context.IsImmediately);
        case GetConditon: return SetLogKey(key, context.GetConditon);
        case MyBefConditon: return SetLogKey(key, context.MyBefConditon);

        // The log context: friends, styling and the photo album.
        case RequestChannel: return SetLogKey(key, context.RequestChannel);
        case FriendState: return SetLogKey(key, context.FriendState);
        case CosmeticType: return SetLogKey(key, NumberList(context.CosmeticType));
        case CosmeticID: return SetLogKey(key, NumberList(context.CosmeticID));
        case PhotoType: return SetLogKey(key, context.PhotoType);
        case PhotoIdx: return SetDecimal(key, context.PhotoIdx);
        case GetPhotoIdx: return SetDecimal(key, context.GetPhotoIdx);
        case GetRewardType: return SetLogKey(key, context.GetRewardType);
        case GetRewardIdx: return SetDecimal(key, context.GetRewardIdx);

        // The rules of Now, SessionId and UserLevel supply their values.
        default: return SetLogKey(key, std::nullopt);
    }
}

void GameLog::WriteOwnedItemsAndCostumes() { SetLogKey(MyItemIdx, reward.items, reward.costums); }

void GameLog::WriteFirstIntimacyGain() {
    if (reward.intimacy.empty() || reward.intimacy.front().btid < 1) return;
    const RewardDB::intimacyReward& gain = reward.intimacy.front();
    SetLogKey(IntimacyMember, gain.btid);
    SetLogKey(GetIntimacyExp, gain.amount);

    const std::vector<LogInfoDB::inti>& totals = CPlayer::GetLogInfo().MyIntimacy;
    if (totals.empty()) return;
    if (Ref<CMember> member = CMemberManager::GetMemberData(MEMBER_TYPE(gain.btid))) SetLogKey(MyIntimacyLv, member->IntimacyLevel);
    SetLogKey(MyIntimacyExp, totals.front().amount); // The log service expects the first entry, whichever member it names.
}

void GameLog::WriteGemSpend() { Write({UseFreeCrystal, UsePaidCrystal, MyFreeCrystal, MyPaidCrystal, MyBefFreeCrystal, MyBefPaidCrystal}); }

void GameLog::WriteQuestReward() {
    Write({GetExp, GetFreeCrystal, GetPaidCrystal, GetGold, GetWing, GetItemIdx, MyItemIdx, GetMailbox, MailboxMapping});
    Write({MyFreeCrystal, MyPaidCrystal, MyGold, MyWing, MyExp});
    Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing, MyBefExp, GetDNA, MyDNA});
}

} // namespace game
