// The logs of mail, adverts and friends.
#include "engine/text/utf.h"
#include "game/common/records/friend_db.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/logs/game_log.h"
#include "game/publisher/marketing_manager.h"
#include <algorithm>

namespace game {
using enum LOG_KEY;

// A mailed item that is not among the reward's items was used up on receipt, as a gacha ticket is.
static GameLog::Mails MailsUsedUp(const RewardDB& reward) {
    // This is a separate list, so erasing from it leaves the player's log info as it was for the
    // logs that read it later.
    GameLog::Mails mails = CPlayer::GetLogInfo().GetMailbox;
    std::erase_if(mails, [&reward](const LogInfoDB::mailbox& mail) {
        // Only the ids are compared, not the counts. With mailed items 10 and 20 and a reward that
        // holds 20, the list keeps 10. Two mails with the same id are kept or removed together.
        return std::ranges::any_of(reward.items, [&mail](const RewardDB::itemReward& item) { return item.gdid == mail.id; });
    });
    return mails;
}

namespace {

// The one argument of an advert's marketing event: a list in which names and values alternate.
class AdParameters {
  public:
    explicit AdParameters(const std::string& placement) {
        // The placement goes in directly and not through AddText, so this pair is present even
        // when the name is blank. The level follows only if it is above 0.
        list = {"placement_name", placement};
        AddCount("level", CPlayer::GetStatusValue(PLAYER_STATUS::LV));
    }

    void AddText(const char* name, const std::string& text) {
        // A blank text drops the name along with the value. Adding one without the other would
        // shift each later pair, because names and values are told apart only by position.
        if (Trimmed(text).empty()) return;
        list.emplace_back(name);
        list.emplace_back(text);
    }

    void AddCount(const char* name, std::optional<long> count) {
        // An empty optional compares as less than 0, so this one test leaves out missing, zero and
        // negative counts.
        if (count > 0) AddText(name, DecimalText(count));
    }

    void AddReward(const RewardDB& reward) {
        const LogInfoDB& context = CPlayer::GetLogInfo();
        // The crystals are read from the player's log info, where free and paid amounts are kept
        // apart. Gold, wings, items and costumes come from the reward itself.
        AddCount("reward_free_crystal", context.GetFreeCrystal);
        AddCount("reward_paid_crystal", context.GetPaidCrystal);
        AddCount("reward_gold", reward.gold);
        AddCount("reward_wing", reward.ap);
        AddText("reward_item_idx", GainText(GetItemIdx, reward.items, {}));
        AddText("reward_dna", GainText(GetDNA, reward.items, {}));
        // Costumes use the same log key as items but get a name of their own here. Each call
        // therefore passes one of the two lists empty, which keeps the item and costume texts from
        // mixing.
        AddText("reward_costum_idx", GainText(GetItemIdx, {}, reward.costums));
    }

    // Wraps the whole list as a single argument. A view at level 12 yields one argument holding
    // "placement_name", the placement, "level" and "12", not four arguments.
    std::vector<Json> AsArguments() const { return {Json::List(list)}; }

  private:
    // The pairs follow the same rules as the keys of a game log.
    static std::string GainText(LOG_KEY key, const GameLog::Items& items, const GameLog::Costumes& costumes) {
        // This log is never sent. It serves only to format the value, which is then read back as
        // text.
        GameLog log;
        log.SetLogKey(key, items, costumes);
        return log.TextOf(key);
    }

    std::vector<Json> list;
};

} // namespace

constexpr const char* TransactionParameter = "mopub_transaction_id";

static std::string FriendIds(const std::vector<FriendDB>& friends) {
    return CommaList(friends, [](const FriendDB& one) { return one.t_uid; });
}

void CorvaneLog::SendCorvaneLog_Mail(const RewardDB* reward, bool isAllRead) {
    GameLog log(reward);
    log.Write({MailType, MailboxMapping, GetFreeCrystal, GetPaidCrystal, GetGold, GetWing, GetExp, GetDNA, MyDNA});
    // When all mails are read at once, the key for used-up items is left out. For a single read it
    // lists the mailed items that the reward does not contain.
    if (!isAllRead) log.SetLogKey(UseItemIdx, MailsUsedUp(log.Reward()));
    log.Write({GetItemIdx, GetCardIdx, MyItemIdx, MyCardIdx, MyFreeCrystal, MyPaidCrystal, MyGold, MyWing, MyExp});
    log.Write({MyBefFreeCrystal, MyBefPaidCrystal, MyBefGold, MyBefWing, MyBefExp, GetEventMoney, MyBefEventMoney, MyEventMoney});
    log.Send(LogIds::Mail);
}

void CorvaneLog::SendCorvaneLog_AD_View(std::string adPlacementName) {
    GameLog log;
    log.SetLogKey(AdPlacementName, adPlacementName);
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::AD_VIEW, AdParameters(adPlacementName).AsArguments());
    log.Send(LogIds::AdView);
}

void CorvaneLog::SendCorvaneLog_AD_Listener(std::string adPlacementName, std::string adEventName, std::string errorDescription,
                                            std::string transactionId) {
    GameLog log;
    log.SetLogKey(AdEventName, adEventName);
    log.SetLogKey(AdErrorDescription, errorDescription);
    log.SetLogKey(AdPlacementName, adPlacementName);
    log.SetLogKey(MoPubTransactionId, transactionId);

    AdParameters parameters(adPlacementName);
    parameters.AddText("error_description", errorDescription);
    // A blank transaction or error text leaves no pair in the marketing event, so an event without
    // an error carries no error_description.
    parameters.AddText(TransactionParameter, transactionId);
    // The advert's own event name is passed on as it is, not through a MARKETING_KEY, so its
    // spelling and case are what the service receives.
    CCorvaneMarketingManager::SendMarketingAdRewarded(adEventName, parameters.AsArguments());
    log.Send(LogIds::AdListener);
}

void CorvaneLog::SendCorvaneLog_AD_Reward(std::string adPlacementName, std::string transactionId, const RewardDB* reward) {
    GameLog log(reward);
    AdParameters parameters(adPlacementName);
    log.SetLogKey(AdPlacementName, adPlacementName);
    log.SetLogKey(MoPubTransactionId, transactionId);
    // A null reward skips the gains in both reports, but the placement and the transaction are
    // still sent to both.
    if (reward) {
        log.Write({GetFreeCrystal, GetPaidCrystal, MyBefFreeCrystal, MyBefPaidCrystal, MyFreeCrystal, MyPaidCrystal});
        log.Write({GetGold, MyBefGold, MyGold, GetItemIdx});
        log.WriteOwnedItemsAndCostumes();
        log.Write({GetWing, MyBefWing, MyWing, GetDNA, MyDNA});
        parameters.AddReward(*reward);
    }
    // On this placement the advert grants a reset, which no field of the reward shows, so it is
    // reported by name with an amount of 1. The game log gets "Reset" and the marketing event gets
    // "reset".
    if (adPlacementName == AdPlacement::TodayCondition) {
        log.SetLogKey(AdRewardName, "Reset");
        log.SetLogKey(AdRewardAmount, 1);
        parameters.AddText("reward_name", "reset");
        parameters.AddCount("reward_amount", 1);
    }
    parameters.AddText(TransactionParameter, transactionId);
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::AD_REWARD, parameters.AsArguments());
    log.Send(LogIds::AdReward);
}

void CorvaneLog::SendCorvaneLog_Friends(const std::vector<FriendDB>& friends) {
    // Without friends there is nothing to report, so no log is sent. The wing log below does the
    // same.
    if (friends.empty()) return;
    GameLog log;
    log.SetLogKey(FriendUserID, FriendIds(friends));
    log.Write({RequestChannel, FriendState});
    log.Send(LogIds::Friends);
}

void CorvaneLog::SendCorvaneLog_Friends_SendWing(const std::vector<FriendDB>& friends) {
    if (friends.empty()) return;
    GameLog log;
    log.SetLogKey(FriendUserID, FriendIds(friends));
    log.Send(LogIds::FriendsSendWing);
}

} // namespace game
