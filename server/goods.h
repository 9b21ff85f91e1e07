// What players gain and pay. Owned things are the lists "items", "mcards" and "costumes" of a player, in the form of their records.
#pragma once
#include "server/call.h"

namespace server {

// The "ITEM_Type" of consumables.
constexpr long ConsumableItem = 1;

struct Goods {
    GoodsType type = GoodsType::NONE;
    // The id of an item, card or costume. For intimacy, it is the member.
    long id = 0;
    long count = 0;

    Goods Times(long factor) const { return {type, id, count * factor}; }
};

// Reads goods from three columns of a table row.
Goods GoodsOf(const Row& row, std::string_view typeColumn, std::string_view idColumn, std::string_view countColumn);
// Reads up to three rewards from a table row. In each column name, # stands for the reward's number.
std::vector<Goods> RewardsOfRow(const Row& row, std::string_view typeColumn = "Type#", std::string_view idColumn = "Id#",
                                std::string_view countColumn = "Count#");

// Returns whether the goods are draw tickets: consumables whose value names a box.
bool IsTicket(const Call& call, const Goods& goods);
// Hands out the goods and adds them to the answer's "rw". Returns a reward record of these goods alone.
// A thing that no table knows refuses the packet. Draw tickets go to the mailbox.
Json Give(Call& call, const std::vector<Goods>& goods);
// Takes the price, or refuses the packet with the shortage's code. Free gems go before paid ones.
// The answer's "rw" tells the price as a negative count; for gems the log context does.
void Pay(Call& call, const Goods& price);
// Puts the currencies, and the present state of each thing in this earlier "rw", into the answer. Nothing is given or taken.
void RestateGoods(Call& call, const Node& earlierReward);
// Returns how much of these goods the player has.
long Owned(const Call& call, GoodsType type, long id = 0);

// Opens a box of "droptable": its "droplist" rows with rate 0 always, and one of the others by their rates.
std::vector<Goods> Drop(Call& call, long boxId);
// Reads goods in the form of a reward record: {"gold": 300, "items": [{"gdid": 101600001, "cnt": 2}]}.
// Its list "mobile" holds the ids of phone events.
std::vector<Goods> GoodsOfRecord(const Json& reward);

// Puts a mail into a player's list "mail". The subject is a string key, and the arguments fill its places.
void SendMail(Call& call, Node& recipient, const std::string& subject, const Goods& attachment, std::vector<Json> arguments = {});
// Names a mail that the sender has been sent, or has taken, in the answer's log context.
void LogMail(Call& call, const Node& mail);

} // namespace server
