// The gacha board: each week of an account is an event that offers all boards of "GachaBoard".
// What lies under a slot is drawn when it is picked, from the rows of "GachaBoardSlots" that the board has left.
#include "server/feature.h"
#include "server/goods.h"
#include <algorithm>
#include <cmath>

namespace server {

namespace {

// Serves four packets: list the boards, show one, start one and pick a slot. The handlers take a
// board's state through StateOf, which first resets stale state in the player's record, and answer
// with a BoardRecord built from it. Start sets a board running with one chosen card and an end
// time. Pick needs a running board, charges the price, draws a kind weighted by its slots left and
// appends the result to "selections"; the target kind completes the board. What is left on a board
// is not stored, but counted from "selections" each time.
enum BoardState { NotStarted, Running, Complete };

} // namespace

static long EventIndex(const Call& call) { return call.AccountWeek() + 1; }

static Json EventRecord(const Call& call) { return Json::Object({{"evt_idx", EventIndex(call)}, {"leaves", call.SecondsToNextWeek()}}); }

// Returns the player's state of a board. It begins anew with each event, and when its time is up.
static Node& StateOf(Call& call, const Row& board) {
    Node& state = call.player["gacha_boards"].FindOrAdd("board_id", board.Id());
    // Only a running board can expire, and it does so in the very second of its end: "ends" 1000
    // at now 1000 has expired. A complete board keeps its picture until the next event or a new
    // start.
    bool hasExpired = state["started"].Int() == Running && state["ends"].Int() <= call.now;
    // The new record is built in full before it replaces the old one, so "last_card" survives the
    // reset while "card" and "ends" are dropped.
    if (hasExpired || state["evt_idx"].Int() != EventIndex(call))
        state = Json::Object({{"board_id", board.Id()},
                              {"evt_idx", EventIndex(call)},
                              {"started", int(NotStarted)},
                              {"selections", Json::List()},
                              {"last_card", state["last_card"].Int()}});
    return state;
}

static const Row& RequestedBoard(const Call& call) {
    // The client must name the current event, so that a packet meant for last week's board cannot
    // touch the new one.
    if (call.request["evt_idx"].Int() != EventIndex(call)) throw Refused{GACHA_TIME_OVER};
    return call.Table("GachaBoard").At(call.request["board_id"].Int());
}

static std::vector<const Row*> KindsOf(const Call& call, const Row& board) {
    return call.Table("GachaBoardSlots").Where("Gacha_id", board.Int("Gacha_id"));
}

// The target is the kind that ends a board when it is picked. Its ids are the cards a player can
// choose from.
static bool IsTarget(const Row& kind) { return GoodsType(kind.Int("Type")) == GoodsType::MEMBER_CARD; }

// Returns the ids that a kind stands for: one, or a series of them.
static std::vector<long> IdsOf(const Row& kind) {
    std::vector<long> ids;
    // First_ID 100, Step 10 and Series 3 give 100, 110 and 120. RateRecord takes the first id
    // unasked, so a kind needs a Series of at least 1.
    for (long i = 0; i < kind.Int("Series"); ++i) ids.push_back(kind.Int("First_ID") + i * kind.Int("Step"));
    return ids;
}

static std::vector<long> OfferedCards(const Call& call, const Row& board) {
    // The first target kind in table order decides; a second one would not be offered.
    for (const Row* kind : KindsOf(call, board))
        if (IsTarget(*kind)) return IdsOf(*kind);
    throw Refused{GACHA_NOT_EXIST};
}

static long SlotsLeft(const Node& state, const Row& kind) {
    return kind.Int("Slots") -
           std::ranges::count(state["selections"].Items(), kind.Id(), [](const Node& slot) { return slot["kind"].Int(); });
}

// The board is a square: a Board_Type of 5 has 25 slots, at positions 0 to 24.
static long SlotCount(const Row& board) { return board.Int("Board_Type") * board.Int("Board_Type"); }

static long HiddenSlots(const Node& state, const Row& board) { return SlotCount(board) - long(state["selections"].Items().size()); }

// Returns the chance in percent, with two decimals.
static double Chance(long slots, long hidden) { return hidden > 0 ? std::round(10000.0 * double(slots) / double(hidden)) / 100 : 0; }

static Json RateRecord(const Node& state, const Row& board, const Row& kind) {
    std::vector<long> ids = IdsOf(kind);
    long left = SlotsLeft(state, kind);
    Json rate = Json::Object({{"r", Chance(left, HiddenSlots(state, board))},
                              {"t", kind.Int("Type")},
                              {"i", ids.front()},
                              {"c", kind.Int("Count")},
                              {"lc", left},
                              {"tc", kind.Int("Slots")}});
    if (ids.size() == 1) return rate;
    // A target shows the card in the state instead of its series. Any other series keeps its first
    // id in "i" and lists its goods in "sub".
    if (IsTarget(kind)) {
        rate.Set("i", state["card"].Int());
        return rate;
    }
    Json series = Json::List();
    for (long id : ids) series.Add(Json::Object({{"rw_t", kind.Int("Type")}, {"rw_i", id}, {"rw_cnt", kind.Int("Count")}}));
    rate.Set("sub", series);
    return rate;
}

// The event takes its running boards along when it ends.
static long SecondsLeft(const Call& call, const Node& state) { return std::min(state["ends"].Int() - call.now, call.SecondsToNextWeek()); }

// A running board offers only the card with which it was started.
static Json BoardRecord(const Call& call, const Row& board, const Node& state) {
    bool isRunning = state["started"].Int() == Running;
    Json cards = Json::List();
    // A board that is not running needs a target kind, since OfferedCards otherwise refuses the
    // whole packet, even when it lists many boards.
    for (long card : isRunning ? std::vector{state["card"].Int()} : OfferedCards(call, board)) cards.Add(card);
    Json rates = Json::List();
    for (const Row* kind : KindsOf(call, board)) rates.Add(RateRecord(state, board, *kind));
    return Json::Object({{"group_id", board.Int("Group_id")},
                         {"board_id", board.Id()},
                         {"evt_idx", EventIndex(call)},
                         {"started", state["started"].Int()},
                         {"card_rate", Chance(1, HiddenSlots(state, board))},
                         {"leave_secs", isRunning ? SecondsLeft(call, state) : 0},
                         {"selections_cnt", long(state["selections"].Items().size())},
                         {"deal_cards", cards},
                         {"selections", state["selections"]},
                         {"all_rate", rates}});
}

static void AnswerBoard(Call& call, const Row& board) {
    call.data["gachaboard"]["evt"] = EventRecord(call);
    call.data["gachaboard"]["result"] = BoardRecord(call, board, StateOf(call, board));
}

static void List(Call& call) {
    Json boards = Json::List();
    // StateOf writes to the player, so merely listing the boards also resets the stale ones.
    for (const Row& board : call.Table("GachaBoard").Rows()) boards.Add(BoardRecord(call, board, StateOf(call, board)));
    call.data["gachaboard"]["list"].Append(Json::Object({{"evt", EventRecord(call)}, {"list", boards}}));
}

static void Info(Call& call) { AnswerBoard(call, RequestedBoard(call)); }

// A board that is running stays as it is. A client that has watched a board expire knows only its former target, and names no card.
static void Start(Call& call) {
    const Row& board = RequestedBoard(call);
    Node& state = StateOf(call, board);
    // A complete board may be started again within the same event, which empties its selections.
    if (state["started"].Int() != Running) {
        std::vector<long> cards = OfferedCards(call, board);
        long card = cards.size() == 1 ? cards.front() : call.request["deal_card"].Int();
        // StateOf has carried "last_card" over the reset, so it can stand in for a card that the
        // client does not name.
        if (card <= 0) card = state["last_card"].Int();
        // This also covers the fallback: "last_card" may be 0 or a card the board does not offer.
        if (std::ranges::find(cards, card) == cards.end()) throw Refused{INVALID_ARGUMENT};
        state["started"] = int(Running);
        state["card"] = card;
        state["last_card"] = card;
        state["ends"] = call.now + board.Int("Reset_Time");
        state["selections"] = Json::List();
    }
    AnswerBoard(call, board);
}

static const Row& DrawKind(Call& call, const Row& board, const Node& state) {
    // The roll counts through the hidden slots kind by kind. With 1, 4 and 20 slots left and a
    // roll of 3, the first kind leaves 2 and the second leaves -2, so the second is drawn.
    long roll = call.Random(HiddenSlots(state, board));
    for (const Row* kind : KindsOf(call, board)) {
        roll -= SlotsLeft(state, *kind);
        if (roll < 0) return *kind;
    }
    // Reached when the kinds have fewer slots left than the board hides. Their "Slots" must add up
    // to the square of Board_Type.
    throw Refused{GACHA_NOT_EXIST};
}

static void Pick(Call& call) {
    const Row& board = RequestedBoard(call);
    Node& state = StateOf(call, board);
    long position = call.request["pick_no"].Int();
    // StateOf has just reset a board whose time is up, so this check catches expired boards as
    // well.
    if (state["started"].Int() != Running) throw Refused{GACHA_BOARD_TIME_OVER};
    // A position can be picked once. This keeps the number of selections within the number of
    // slots, and with it the hidden count from going below zero.
    if (position < 0 || position >= SlotCount(board) || state["selections"].Find("position", position)) throw Refused{INVALID_ARGUMENT};
    Pay(call, {GoodsType(board.Int("Price_Type")), 0, board.Int("Price_Value")});

    // The kind is drawn before the selection is appended, because the slots left and the hidden
    // slots are both counted from the selections.
    const Row& kind = DrawKind(call, board, state);
    std::vector<long> ids = IdsOf(kind);
    Goods found{GoodsType(kind.Int("Type")), IsTarget(kind) ? state["card"].Int() : ids.at(call.Random(long(ids.size()))),
                kind.Int("Count")};
    Node& slot = state["selections"].Append(Json::Object(
        {{"position", position}, {"kind", kind.Id()}, {"rw_t", int(found.type)}, {"rw_i", found.id}, {"rw_cnt", found.count}}));
    // Ownership is asked before Give, or the costume just handed out would count as owned. The
    // slot still shows the costume, and "real" tells of the gold given in its place.
    if (found.type == GoodsType::COSTUME && Owned(call, found.type, found.id) > 0) {
        found = {GoodsType::GOLD, 0, kind.Int("Gold_If_Owned")};
        slot["real"] = Json::Object({{"rw_t", int(found.type)}, {"rw_i", 0}, {"rw_cnt", found.count}});
    }
    Give(call, {found});
    // The state changes before the answer is built, so the answer already shows the board as
    // complete, with no time left.
    if (IsTarget(kind)) state["started"] = int(Complete);
    call.data["gachaboard"]["rw"] = slot;
    AnswerBoard(call, board);
}

static const RegisteredFeature gachaBoard({.packets = {{PacketId::GACHA_BOARD_LIST, List},
                                                       {PacketId::GACHA_BOARD_INFO, Info},
                                                       {PacketId::GACHA_BOARD_START, Start},
                                                       {PacketId::GACHA_BOARD_PICK, Pick}}});

} // namespace server
