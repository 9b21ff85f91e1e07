// One game log while it is being built: named values in the order in which they were written.
//     GameLog log(reward);
//     log.SetLogKey(MemberType, 3);
//     log.Write({GetGold, MyGold, MyBefGold});
//     log.Send(LogIds::MagicShopBuy);
// The first value of a key stays. A value that is absent, blank or out of its key's range leaves the key out.
#pragma once
#include "engine/data/json.h"
#include "game/common/records/log_info_db.h"
#include "game/common/records/reward_db.h"
#include "game/publisher/logs/log_ids.h"

namespace game {

enum class LOG_KEY {
#define LOG_KEY_NAME(name, number) name = number,
#include "game/publisher/logs/log_keys.def"
#undef LOG_KEY_NAME
};

class GameLog {
  public:
    using Items = std::vector<RewardDB::itemReward>;
    using Costumes = std::vector<RewardDB::costumeReward>;
    using Cards = std::vector<RewardDB::cardReward>;
    using Mails = std::vector<LogInfoDB::mailbox>;

    // Begins with the common keys. The reward must outlive the log; null counts as an empty one.
    explicit GameLog(const RewardDB* reward = nullptr);
    // Begins with the members of a JSON object, if any, and then has only the time and the session id.
    static GameLog WithShortHeader(const Json& members = {});

    // Writes a number by the rule of its key. One signed change serves the Get, Use and MyBef keys alike.
    void SetLogKey(LOG_KEY key, std::optional<long> value);
    void SetLogKey(LOG_KEY key, std::string_view text);
    // These write what the key takes of the list: its gains, its spends, or the balances before or after.
    void SetLogKey(LOG_KEY key, const Items& items, const Costumes& costumes = {});
    void SetLogKey(LOG_KEY key, const Mails& mails);
    void SetLogKey(LOG_KEY key, const Cards& cards);
    // Writes a number as its decimal text.
    void SetDecimal(LOG_KEY key, std::optional<long> value);
    // Writes a value as it is, under any name.
    void Add(std::string_view name, Json value);

    // Writes each key from its usual source: the reward, the player's balances or the log context. See log_sources.cpp.
    void Write(std::initializer_list<LOG_KEY> keys);
    // Writes MyItemIdx with the reward's costumes, which Write leaves out.
    void WriteOwnedItemsAndCostumes();
    // Writes the reward's first intimacy gain, if it is a member's.
    void WriteFirstIntimacyGain();
    // Writes the gems spent, and the balances of gems after and before.
    void WriteGemSpend();
    // Writes the keys of a quest's reward, from GetExp to MyDNA.
    void WriteQuestReward();

    const RewardDB& Reward() const { return reward; }

    // Returns the value of a key as a text, or an empty text if the key was left out.
    std::string TextOf(LOG_KEY key) const;

    // Hands the log to the publisher's SDK, under the player's user id unless another sequence text is given.
    void Send(LogId logId);
    void Send(LogId logId, std::string pcSeq);

  private:
    explicit GameLog(const RewardDB& reward);

    void SetCommonLog();
    static const char* KeyName(LOG_KEY key);
    void WriteFromSource(LOG_KEY key);
    // Writes the member of the log context that has the key's name.
    void WriteFromContext(LOG_KEY key);
    void Put(LOG_KEY key, Json value);

    const RewardDB& reward;
    // The log context as it was when the log was begun.
    Json context;
    std::vector<std::pair<std::string, Json>> values;
};

// Returns the decimal text of a number, or an empty text if it is absent.
std::string DecimalText(std::optional<long> number);

// Returns the texts of the entries with commas between them. An entry whose text is empty is left out.
template <class T, class F> std::string CommaList(const std::vector<T>& entries, F textOf) {
    std::string list;
    for (const T& entry : entries) {
        std::string text = textOf(entry);
        if (text.empty()) continue;
        if (!list.empty()) list += ',';
        list += text;
    }
    return list;
}

} // namespace game
