// How a game log writes lists of items, costumes, mails and cards.
#include "engine/text/format.h"
#include "game/app/system/defines.h"
#include "game/app/system/sys_defines.h"
#include "game/publisher/logs/game_log.h"
#include <cstdlib>

namespace game {
using enum LOG_KEY;

namespace {

using Item = RewardDB::itemReward;
// Turns the lists of a reward or a mailbox into the texts and sums that the list keys show. For
// items and cards, a SetLogKey overload picks a function by key that reduces each entry to a
// Share, an id with a count; the shares are then joined as "id-count" or added up. Entries without
// a count drop out, and a list that ends up empty leaves its key out. Purple hearts and event
// coins are kept out of the item lists and summed under their own keys.
constexpr long PurpleHeart = CSysDefines::PURPLE_HEART_ITEM_INDEX;

// One id and a count: what an entry contributes to a list. A count that is absent leaves the entry out.
struct Share {
    long Id = 0;
    // A count of 0 is still a count and is listed as "id-0"; only an absent one removes the entry.
    std::optional<long> Count;
};

} // namespace

template <class Entry> static bool HasOwnedRecord(const Entry& entry) { return entry.inven.gdid != 0; }

template <class Entry> static Share Gained(const Entry& entry) { return entry.cnt > 0 ? Share{entry.gdid, entry.cnt} : Share{}; }

// The sign is turned, so a change of -3 is listed as 3.
template <class Entry> static Share Spent(const Entry& entry) { return entry.cnt < 0 ? Share{entry.gdid, -long(entry.cnt)} : Share{}; }

// Id and count come from the owned record and not from the change. A record without a count is
// listed with 0.
template <class Entry> static Share Owned(const Entry& entry) {
    return HasOwnedRecord(entry) ? Share{entry.inven.gdid, std::labs(entry.inven.cnt.value_or(0))} : Share{};
}

template <class Entry> static Share OwnedBefore(const Entry& entry) {
    Share share = Owned(entry);
    // The owned count already includes the change, so subtracting it goes back: 7 left after -3
    // gives 10, and 7 after a gain of 2 gives 5.
    if (share.Count) *share.Count -= entry.cnt;
    return share;
}

static std::string ShareText(const Share& share) { return share.Count ? Format("{0}-{1}", share.Id, *share.Count) : ""; }

static long EventCoin() { return CDefines::GetConfigureValue(CONFIGURE_TYPE::EVENT_STAGE_COIN); }

// Purple hearts and event coins have keys of their own. A costume always counts as one piece.
static std::string ItemList(const GameLog::Items& items, Share (*shareOf)(const Item&), const GameLog::Costumes& costumes = {},
                            Share (*costumeShareOf)(const RewardDB::costumeReward&) = nullptr) {
    long coin = EventCoin();
    // Entries that the function rejects may land here as empty shares; ShareText gives them no
    // text, and CommaList then skips them.
    std::vector<Share> shares;
    for (const Item& item : items)
        if (Share share = shareOf(item); share.Id != PurpleHeart && item.gdid != coin) shares.push_back(share);
    // The function for costumes may be null only while the list of costumes is empty, so a caller
    // that passes costumes must pass both.
    for (const auto& costume : costumes)
        if (Share share = costumeShareOf(costume); share.Id >= 1) shares.push_back({share.Id, 1});
    return CommaList(shares, ShareText);
}

static long SumOf(long id, const GameLog::Items& items, Share (*shareOf)(const Item&)) {
    long sum = 0;
    for (const Item& item : items)
        if (Share share = shareOf(item); share.Id == id) sum += share.Count.value_or(0);
    return sum;
}

// Owned takes the absolute count, so a record of -4 would count as 4; this test drops zero and
// negative counts first.
static Share OwnedIfPositive(const Item& item) { return item.inven.cnt.value_or(0) > 0 ? Owned(item) : Share{}; }

static std::optional<long> PurpleHearts(const GameLog::Items& items, Share (*shareOf)(const Item&)) {
    long sum = SumOf(PurpleHeart, items, shareOf);
    // A total below 1 becomes absent, which leaves the key out instead of showing 0.
    return sum >= 1 ? std::optional(sum) : std::nullopt;
}

namespace {

struct CoinBalance {
    long After = 0, Change = 0;
};

} // namespace

// The last entry has the balance after all of them.
static CoinBalance CoinBalanceOf(const GameLog::Items& items) {
    long coin = EventCoin();
    // The balance is overwritten by each coin entry while the changes add up. Entries of +5 with
    // 12 owned and +3 with 15 owned give 15 after and a change of 8, so the balance before was 7.
    CoinBalance balance;
    for (const Item& item : items) {
        if (!HasOwnedRecord(item) || item.inven.gdid != coin) continue;
        balance.After = std::labs(item.inven.cnt.value_or(0));
        balance.Change += item.cnt;
    }
    return balance;
}

// Coins are joined by an underscore, unlike the hyphen of the other lists.
static std::string CoinText(long count) { return count >= 1 ? Format("{0}_{1}", EventCoin(), count) : ""; }

static std::string MailedItem(const LogInfoDB::mailbox& mail) {
    // Comparing an absent id with 1 is false, so the id is only read below when it is there.
    bool isItem = mail.type == long(REWARD_TYPE::ITEM) && mail.id >= 1;
    return isItem ? Format("{0}-{1}", *mail.id, DecimalText(mail.cnt)) : "";
}

static std::string MailContents(const LogInfoDB::mailbox& mail) {
    // Absent parts leave their hyphens, so even a mail with no data gives "--" and CommaList keeps
    // its place.
    return Format("{0}-{1}-{2}", DecimalText(mail.type), DecimalText(mail.id), DecimalText(mail.cnt));
}

// A mail without an id keeps its place, so that the list lines up with that of the contents.
static std::string MailIds(const GameLog::Mails& mails) {
    std::string ids;
    // The commas are added by position: the ids 5, none and 9 give "5,,9".
    for (size_t i = 0; i < mails.size(); ++i) ids += (i > 0 ? "," : "") + DecimalText(mails[i].idx);
    return ids;
}

static std::string CardList(const GameLog::Cards& cards, Share (*shareOf)(const RewardDB::cardReward&)) {
    return CommaList(cards, [shareOf](const RewardDB::cardReward& card) { return ShareText(shareOf(card)); });
}

void GameLog::SetLogKey(LOG_KEY key, const Items& items, const Costumes& costumes) {
    switch (key) {
        case GetItemIdx: return SetLogKey(key, ItemList(items, Gained, costumes, Gained));
        case MyItemIdx: return SetLogKey(key, ItemList(items, Owned, costumes, Owned));
        // Costumes are listed just for what was gained or owned; the keys for spends and earlier
        // balances take items alone.
        case UseItemIdx: return SetLogKey(key, ItemList(items, Spent));
        case MyBefItem: return SetLogKey(key, ItemList(items, OwnedBefore));
        case GetDNA: return SetLogKey(key, PurpleHearts(items, Gained));
        case MyDNA: return SetLogKey(key, PurpleHearts(items, OwnedIfPositive));
        case UseDNA: return SetLogKey(key, PurpleHearts(items, Spent));
        case GetEventMoney: return SetLogKey(key, CoinText(SumOf(EventCoin(), items, Gained)));
        case UseEventMoney: return SetLogKey(key, CoinText(SumOf(EventCoin(), items, Spent)));
        case MyEventMoney: return SetLogKey(key, CoinText(CoinBalanceOf(items).After));
        case MyBefEventMoney: {
            CoinBalance balance = CoinBalanceOf(items);
            // Coins before are derived from the balance after all entries, so 15 after a change of
            // 8 gives 7.
            return SetLogKey(key, CoinText(balance.After - balance.Change));
        }
        default: return;
    }
}

void GameLog::SetLogKey(LOG_KEY key, const Mails& mails) {
    // Put skips the test for blank texts, so without this return an empty mailbox would still
    // write its keys.
    if (mails.empty()) return;
    switch (key) {
        case GetMailbox: return Put(key, CommaList(mails, MailContents));
        // Written even if the text is empty, as it is for a single mail without an id.
        case MailboxMapping: return Put(key, MailIds(mails));
        // Goes through the text overload instead, so mails without items leave the key out.
        case UseItemIdx: return SetLogKey(key, CommaList(mails, MailedItem));
        default: return;
    }
}

void GameLog::SetLogKey(LOG_KEY key, const Cards& cards) {
    switch (key) {
        case GetCardIdx: return SetLogKey(key, CardList(cards, Gained));
        case UseCardIdx: return SetLogKey(key, CardList(cards, Spent));
        case MyCardIdx: return SetLogKey(key, CardList(cards, Owned));
        case MyBefCardIdx: return SetLogKey(key, CardList(cards, OwnedBefore));
        default: return;
    }
}

} // namespace game
