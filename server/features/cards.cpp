// Member cards: the list, level-ups and their rewards, evolution, crafting and exchange.
#include "server/cards.h"
#include "server/feature.h"
#include "server/goods.h"
#include "server/phone_event.h"
#include <algorithm>

namespace server {

namespace {

// Handles the packets about a player's cards, which are records in the player's "mcards" keyed by
// "gdid" and changed in place. A handler finds its card through ActiveCard, or its recipe in a
// table, refuses what the state does not allow, then pays, changes the record and copies the
// outcome into the answer's "mcard". Costs are built as Terms, so that the check packets can
// report with AnswerTerms what the acting packets charge with PayTerms. A card with status 1 is
// the current stage; evolving sets the old record to 0 and adds a new one that points back to it
// through "before".
constexpr int LevelUpSlots = 3;
constexpr int RewardsPerTier = 3;
constexpr int RecipeSlots = 4;
constexpr long MaterialType = 2;
constexpr long ExperienceSubtype = 1;

// The values of the request's "type" in ClaimReward. They choose between the card's "feel_rw" and
// "mobile_rw" lists and the source of the reward.
enum RewardKind { LevelReward = 1, PhoneReward = 2 };

// What an evolution or a crafting costs.
struct Terms {
    // Both functions that build terms leave the id at 0, so AnswerTerms looks up what the player
    // owns by type alone.
    Goods price;
    std::vector<Goods> materials;
};

} // namespace

// The row follows the card's present "gdid", so an evolved card has to be looked up again to get
// the cap and the recipe of its new stage.
static const Row& RowOf(const Call& call, const Node& card) { return call.Table("MemberCard").At(card["gdid"].Int()); }

// Refuses the packet unless the player owns this card and has not evolved it.
static Node& ActiveCard(Call& call, long id) {
    // The result refers to the player's own record, not to a copy, so whatever a handler writes to
    // it is kept.
    Node* card = call.player["mcards"].Find("gdid", id);
    if (!card || (*card)["status"].Int() != 1) throw Refused{INVALID_ACTION};
    return *card;
}

static Node& RequestedCard(Call& call) { return ActiveCard(call, call.request["gdid"].Int()); }

static void LogMemberOf(Call& call, long cardId) {
    call.LogContext()["MemberType"] = call.Table("MemberCard").At(cardId).Int("MemberCard_Member");
}

// Reads the columns <prefix>1 to <prefix>4 and their amounts, without the empty ones.
static std::vector<Goods> ItemsOf(const Row& row, const std::string& prefix, long times = 1) {
    // An empty column is skipped without ending the list, so a row may leave a gap between its
    // slots. The amounts are multiplied by times: a "_Vol" of 2 with times 3 gives 6.
    std::vector<Goods> items;
    for (int slot = 1; slot <= RecipeSlots; ++slot) {
        std::string column = prefix + std::to_string(slot);
        if (row.Int(column) > 0) items.push_back({GoodsType::ITEM, row.Int(column), row.Int(column + "_Vol") * times});
    }
    return items;
}

static void PayTerms(Call& call, const Terms& terms) {
    for (const Goods& material : terms.materials) Pay(call, material);
    Pay(call, terms.price);
}

// Reports the terms without charging or refusing anything. "leakage" is the missing part of the
// price and never negative: a price of 500 with 350 owned gives 150, with 800 owned it gives 0.
// Materials carry the needed and the owned amounts side by side instead.
static void AnswerTerms(Call& call, const Terms& terms) {
    Node& check = call.data["mcard"]["check"];
    long missing = std::max(terms.price.count - Owned(call, terms.price.type), 0L);
    check["price"] = Json::Object({{"type", int(terms.price.type)}, {"value", terms.price.count}, {"leakage", missing}});
    for (const Goods& item : terms.materials)
        check["items"].Append(Json::Object({{"gdid", item.id}, {"value", item.count}, {"storage", Owned(call, item.type, item.id)}}));
}

// Evolved-away stages are listed apart, as "ghost". The answer still shows as new what this request marks as read.
static void ListCards(Call& call) {
    Node& answer = call.data["mcard"];
    // Creates the lists up front, so that they are present in the answer even for a player who has
    // no cards.
    answer = Json::Object({{"list", Json::List()}, {"ghost", Json::List()}, {"no_show_list", Json::List()}});
    for (Node& card : call.player["mcards"].Items()) {
        answer[card["status"].Int() == 1 ? "list" : "ghost"].Append(card);
        if (call.request["read"].Int() == 1) card["read"] = 1;
    }
}

// Level-ups.

static long SpendExperienceItems(Call& call) {
    // Adds up amount times value over the slots: two items worth 100 and one worth 500 give 700.
    // If no slot is used the sum stays 0, which LevelUp takes as an invalid request.
    long experience = 0;
    for (int slot = 1; slot <= LevelUpSlots; ++slot) {
        std::string prefix = "item" + std::to_string(slot);
        long count = call.request[prefix + "_cnt"].Int(0);
        if (count == 0) continue;
        const Row& item = call.Table("ItemData").At(call.request[prefix + "_gdid"].Int());
        // Both the type and the subtype must match before anything of this slot is paid, so other
        // materials cannot be turned into experience.
        if (item.Int("ITEM_Type") != MaterialType || item.Int("Item_SubType_ID") != ExperienceSubtype) throw Refused{INVALID_ARGUMENT};
        Pay(call, {GoodsType::ITEM, item.Id(), count});
        experience += count * item.Int("Item_Value");
    }
    return experience;
}

// Experience beyond the card's cap is lost.
static void AddExperience(Call& call, Node& card, long experience) {
    // "exp" counts from the start of the current level, not from level 1. With 80 of 100 and a
    // gain of 250 the sum is 330; the first level takes 100, and if the next one needs 150, the
    // card ends two levels higher with 80.
    long cap = LevelCap(RowOf(call, card));
    card["exp"] += experience;
    while (card["lv"].Int() < cap && card["exp"].Int() >= card["exp_max"].Int()) {
        // The old level's threshold has to come off before RefreshCard. Nothing in this loop
        // writes "exp_max" itself, so it relies on RefreshCard to bring that up to the new level
        // before the next comparison.
        card["exp"] += -card["exp_max"].Int();
        card["lv"] += 1;
        RefreshCard(call, card);
    }
    if (card["lv"].Int() >= cap) card["exp"] = 0;
}

static void LevelUp(Call& call) {
    Node& card = RequestedCard(call);
    // Kept from before the change, because the log and the number of levels gained both need it. A
    // card at its cap is refused before any item is spent.
    long oldLevel = card["lv"].Int();
    if (oldLevel >= LevelCap(RowOf(call, card))) throw Refused{INVALID_ACTION};
    long experience = SpendExperienceItems(call);
    if (experience == 0) throw Refused{INVALID_ARGUMENT};
    AddExperience(call, card, experience);
    call.data["mcard"]["result"] = card;
    LogMemberOf(call, card["gdid"].Int());
    call.LogContext()["PreCardLevel"] = oldLevel;
    // Says whether the card is an evolved stage, since only those have an earlier card in
    // "before".
    call.LogContext()["IsUpgrade"] = int(card["before"].Int() != 0);
    call.Did({"card_trained", 1, card["gdid"].Int()});
    // A request counts as one training however many levels it brings, while this reports the
    // difference: from level 5 to 8 it is 3. Experience that does not complete a level reports
    // nothing here.
    if (card["lv"].Int() > oldLevel) call.Did({"card_levels_gained", card["lv"].Int() - oldLevel, card["gdid"].Int()});
}

// The columns end in the tier and the entry, so tier 2 reads those ending in "2_1", "2_2" and
// "2_3", each for the kind, the id and the amount.
static std::vector<Goods> LevelRewardsOf(const Row& cardRow, long tier) {
    std::vector<Goods> goods;
    for (int entry = 1; entry <= RewardsPerTier; ++entry) {
        std::string place = std::to_string(tier) + "_" + std::to_string(entry);
        goods.push_back(GoodsOf(cardRow, "MemberCard_IntimacyWay" + place, "MemberCard_IntimacyReward" + place,
                                "MemberCard_IntimacyRewardVol" + place));
    }
    return goods;
}

static void ClaimReward(Call& call) {
    Node& card = RequestedCard(call);
    long kind = call.request["type"].Int();
    long tier = call.request["feel"].Int();
    if (kind != LevelReward && kind != PhoneReward) throw Refused{INVALID_ARGUMENT};
    std::list<Node>& states = card[kind == LevelReward ? "feel_rw" : "mobile_rw"].Items();
    // Tiers count from 1 and the list from 0. The range has to be checked first, because std::next
    // must not run past the end of the list, and the lookups by tier - 1 below use the same
    // number.
    if (tier < 1 || tier > long(states.size())) throw Refused{INVALID_ARGUMENT};
    Node& state = *std::next(states.begin(), tier - 1);
    // Only an open reward can be claimed, and the step to claimed is what refuses a second request
    // for the same tier.
    if (state.Int() != RewardOpen) throw Refused{INVALID_ACTION};
    state = int(RewardClaimed);
    LogMemberOf(call, card["gdid"].Int());
    const Row& row = RowOf(call, card);
    call.LogContext()["CardRewardLevel"] = (kind == LevelReward ? LevelRewardLevels(row) : PhoneRewardLevels(call, row)).at(tier - 1);
    if (kind == LevelReward) Give(call, LevelRewardsOf(row, tier));
    else Give(call, {{GoodsType::MOBILE_EVENT, row.Int(PhoneRewardColumns[tier - 1]), 1}});
    AnswerWithGivenEvents(call);
    // Copied last, so that the answer shows the tier as claimed.
    call.data["mcard"]["result"] = card;
}

// Evolution.

static Terms EvolutionTerms(const Call& call, const Row& cardRow) {
    // Takes the table row rather than an owned card, which lets CheckEvolution quote the costs
    // from a "gdid" alone.
    const Row& recipe = call.Table("Custom_Evolution").At(cardRow.Int("MemberCard_Evolution"));
    return {{GoodsType(recipe.Int("EVOL_Price")), 0, recipe.Int("EVOL_Price_Vol")}, ItemsOf(recipe, "EVOL_Item")};
}

static void CheckEvolution(Call& call) { AnswerTerms(call, EvolutionTerms(call, call.Table("MemberCard").At(call.request["gdid"].Int()))); }

// The new stage takes over the level, the copies, the album locks and the rewards. The old one stays as a single picture.
static Node& AddNextStage(Call& call, Node& card) {
    const Row& row = RowOf(call, card);
    // The copy brings along all that the merge below does not replace. Records are kept in a
    // std::list, so adding one leaves the reference to the old card valid for the steps that
    // follow.
    Node& evolved = call.player["mcards"].Append(card);
    call.player["things"] += 1;
    // The raised counter gives the new record its own "idx". "before" links it to the old stage,
    // which StageOf follows, and "represent" starts at the newest stage: 1 after the first
    // evolution, 2 after the second.
    evolved.Merge(Json::Object({{"idx", call.player["things"].Text()},
                                {"gdid", row.Int("MemberCard_Change")},
                                {"before", row.Id()},
                                {"represent", card["before"].Int() == 0 ? 1 : 2},
                                {"read", 1},
                                {"profile_used", 0}}));
    // Status 0 makes ActiveCard refuse this stage from now on. The copies and locks are cleared
    // only after they were copied to the new stage.
    card.Merge(Json::Object({{"status", 0}, {"cnt", 1}, {"read", 1}, {"album_lock", Json::List()}}));
    RefreshCard(call, card);
    RefreshCard(call, evolved);
    return evolved;
}

static void Evolve(Call& call) {
    Node& card = RequestedCard(call);
    // Checked before payment, so a card that is not ready costs nothing.
    if (card["evolutable"].Int() == 0) throw Refused{LEAKAGE_LV};
    PayTerms(call, EvolutionTerms(call, RowOf(call, card)));
    call.data["mcard"]["evolved"] = AddNextStage(call, card);
    // From here on the requested card is the retired stage. The answer's "result", the log and the
    // reported event all refer to it, and "evolved" holds the new one.
    call.data["mcard"]["result"] = card;
    LogMemberOf(call, card["gdid"].Int());
    call.LogContext()["IsUpgrade"] = 1;
    call.Did({"card_evolved", 1, card["gdid"].Int()});
}

// Returns 0 for a base card, 1 and 2 for its evolutions.
static long StageOf(const Call& call, const Node& card) {
    // Walks back through "before" until no card is found. A base card gives 0, the card evolved
    // from it 1, and the one after that 2.
    const Node* earlier = call.player["mcards"].Find("gdid", card["before"].Int());
    return earlier ? StageOf(call, *earlier) + 1 : 0;
}

static void ChooseStage(Call& call) {
    Node& card = RequestedCard(call);
    long stage = call.request["type"].Int();
    // A card that has evolved once accepts 0 and 1 but not 2, so a player can show an earlier
    // picture but none that is still to come.
    if (stage < 0 || stage > StageOf(call, card)) throw Refused{INVALID_ARGUMENT};
    card["represent"] = stage;
    call.data["mcard"]["result"] = card;
}

// Crafting. Its requests name the recipe, not the card.
static const Row& RequestedRecipe(const Call& call) { return call.Table("Custom_Making").At(call.request["gdid"].Int()); }

static Terms CraftingTerms(const Row& recipe) {
    return {{GoodsType(recipe.Int("Making_Pay")), 0, recipe.Int("Making_Pay_Vol")},
            {{GoodsType::ITEM, recipe.Int("Making_Piece"), recipe.Int("Making_Piece_Vol")}}};
}

static void CheckCrafting(Call& call) {
    const Row& recipe = RequestedRecipe(call);
    AnswerTerms(call, CraftingTerms(recipe));
    // The preview exists only in the answer and is not added to the player's cards. Its "gdid" has
    // to be set before InitCard, which gets nothing else to tell the card by.
    Node& preview = call.data["mcard"]["result"];
    preview["gdid"] = recipe.Int("Making_Card");
    InitCard(call, preview);
}

static void Craft(Call& call) {
    const Row& recipe = RequestedRecipe(call);
    PayTerms(call, CraftingTerms(recipe));
    Give(call, {{GoodsType::MEMBER_CARD, recipe.Int("Making_Card"), 1}});
    // Built again after the payment, so the amounts owned are those left for another crafting.
    AnswerTerms(call, CraftingTerms(recipe));
    LogMemberOf(call, recipe.Int("Making_Card"));
    call.Did({"card_crafted", 1, recipe.Int("Making_Card")});
}

// Exchange. One copy always stays, and so do those that an album holds.
static Node& TakeCopies(Call& call, const Json& order, std::map<long, long>& yield) {
    Node& card = ActiveCard(call, order["gdid"].Int());
    long count = order["cnt"].Int();
    // With 6 copies and locks of 2 and 1, the spare ones are 6 - 1 - 2 - 1 = 2, so an order for 3
    // is refused.
    long spare = card["cnt"].Int() - 1;
    for (const Node& lock : card["album_lock"].Items()) spare -= lock["cnt"].Int();
    if (count < 1 || count > spare) throw Refused{INVALID_ARGUMENT};
    // Reduced at once, so if a list names the same card twice, the second order is checked against
    // what the first one left.
    card["cnt"] += -count;
    call.common["rw"]["mcards"].Append(Json::Object({{"gdid", card["gdid"]}, {"cnt", -count}, {"inven", card}}));
    // Adds to what earlier orders brought, so the same item from several cards or rows becomes one
    // amount in the map.
    for (const Row* row : call.Table("Custom_Break").Where("Break_Card", card["gdid"].Int()))
        for (const Goods& item : ItemsOf(*row, "Break_Item", count)) yield[item.id] += item.count;
    call.Did({"card_exchanged", count, card["gdid"].Int()});
    return card;
}

static void GiveYield(Call& call, const std::map<long, long>& yield) {
    for (auto [item, count] : yield) Give(call, {{GoodsType::ITEM, item, count}});
}

static void ExchangeOne(Call& call) {
    std::map<long, long> yield;
    // The request itself serves as the order, as it has the same "gdid" and "cnt" as an entry of
    // the longer list.
    call.data["mcard"]["result"] = TakeCopies(call, call.request, yield);
    LogMemberOf(call, call.request["gdid"].Int());
    call.LogContext()["CardCnt"] = call.request["cnt"].Int();
    GiveYield(call, yield);
}

static void ExchangeMany(Call& call) {
    // The list arrives as JSON inside a text field and must be parsed first. Nothing is given
    // until every order has been taken, so a refused order ends the request before GiveYield.
    const Node orders = Json::Parse(call.request["list"].Text());
    if (orders.Items().empty()) throw Refused{INVALID_ARGUMENT};
    std::map<long, long> yield;
    for (const Node& order : orders.Items()) call.data["mcard"]["list"].Append(TakeCopies(call, order, yield));
    GiveYield(call, yield);
}

// Evolved stages can only be reached by evolving.
static void GiveEveryBaseCard(Call& call) {
    const Table& table = call.Table("MemberCard");
    for (const Row& row : table.Rows())
        if (table.Where("MemberCard_Change", row.Id()).empty()) Give(call, {{GoodsType::MEMBER_CARD, row.Id(), 1}});
}

// A saved player's "trained" lists owned cards with a level: [{"gdid": 301100007, "lv": 40}]. They evolve as far as that needs.
static void ReadSavedCards(Call& call, const Json& file) {
    if (file["everything"].Bool()) GiveEveryBaseCard(call);
    const Node trained = file["trained"];
    for (const Node& wanted : trained.Items()) {
        long id = wanted["gdid"].Int();
        if (Owned(call, GoodsType::MEMBER_CARD, id) == 0) Give(call, {{GoodsType::MEMBER_CARD, id, 1}});
        // A pointer, because the loop moves on to the next stage's record after each evolution.
        Node* card = &ActiveCard(call, id);
        while (true) {
            (*card)["lv"] = std::min(wanted["lv"].Int(), LevelCap(RowOf(call, *card)));
            // Has to run between setting the level and reading "evolutable". For a wanted level of
            // 40 and caps of 30 and then 40, the card is set to 30, evolves, is set to 40 and
            // stops. If it cannot evolve further, it stays at its cap.
            RefreshCard(call, *card);
            if ((*card)["lv"].Int() == wanted["lv"].Int() || (*card)["evolutable"].Int() == 0) break;
            card = &AddNextStage(call, *card);
        }
    }
}

static const RegisteredFeature cards({.packets = {{PacketId::CHARCARD_LIST, ListCards},
                                                  {PacketId::CARD_LVUP, LevelUp},
                                                  {PacketId::CARD_LVUP_REWARD, ClaimReward},
                                                  {PacketId::CARD_EVOLUTION_CHK, CheckEvolution},
                                                  {PacketId::CARD_EVOLUTION, Evolve},
                                                  {PacketId::CARD_REPRESENT_CHANGE, ChooseStage},
                                                  {PacketId::CARD_MAKING_CHK, CheckCrafting},
                                                  {PacketId::CARD_MAKING, Craft},
                                                  {PacketId::CARD_BREAKUP, ExchangeOne},
                                                  {PacketId::CARD_BREAKUP_MUILTI, ExchangeMany}},
                                      .onSavedPlayer = ReadSavedCards});

} // namespace server
