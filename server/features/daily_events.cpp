// Attendance boards and hot times. A player's "attendance" has a record for each board: its days received, and the last of them.
#include "server/events.h"
#include "server/feature.h"

namespace server {

// The weekly board begins anew on the seventh day after its first gift, and the long one once it is full.
constexpr long WeeklyBoard = 1, LongBoard = 2;

static std::vector<const Row*> DaysOf(const Call& call, long board) { return call.Table("attendancetable").Where("attendance_id", board); }

static bool HasCheckedIn(const Call& call, const Node& state) { return state["day"].Int(-1) == call.Day(); }

// Returns the game day on which the weekly board ends. A board of an earlier version does not know its first day, and counts as one on
// which no day was missed.
static long EndOfWeek(const Call& call, const Node& state) {
    bool hasBegun = state["cnt"].Int() > 0;
    long firstDay = hasBegun ? state["day"].Int() - state["cnt"].Int() + 1 : call.Day();
    return state["first_day"].Int(firstDay) + DaysPerWeek;
}

static Node& BoardState(Call& call, long board) {
    Node& state = call.player["attendance"].FindOrAdd("id", board);
    bool isFull = state["cnt"].Int() >= std::ssize(DaysOf(call, board)) && !HasCheckedIn(call, state);
    bool isOver = board == WeeklyBoard && call.Day() >= EndOfWeek(call, state);
    if (isFull || isOver) state = Json::Object({{"id", board}});
    return state;
}

// The tutorial promises a gift a day as soon as it has shown the lobby, and many players come back before they have finished it.
static bool HasBoards(const Call& call) { return !call.player["without_events"].Exists() && call.TutorialStep() >= TutorialStepAfterDraw; }

static bool IsWaiting(Call& call, long board) { return HasBoards(call) && !HasCheckedIn(call, BoardState(call, board)); }

static Json BoardRecord(Call& call, long board) {
    Node record = Json::Object({{"id", board},
                                {"cnt", BoardState(call, board)["cnt"].Int()},
                                {"receive", int(!IsWaiting(call, board))},
                                {"remain_time", call.SecondsToNextDay()},
                                {"remain_day", board == WeeklyBoard ? call.SecondsToDay(EndOfWeek(call, BoardState(call, board))) : 0}});
    for (const Row* day : DaysOf(call, board)) {
        Node& entry = record["info"].Append(Json::Object());
        for (const char* column :
             {"ID", "attendance_id", "attendance_type", "day_value", "reward_type", "reward_sub_type_1", "reward_value", "reward_value_1"})
            entry[column] = day->Int(column);
    }
    return record;
}

static void CheckIn(Call& call) {
    long board = call.request["att_id"].Int();
    if (board != WeeklyBoard && board != LongBoard) throw Refused{INVALID_ARGUMENT};
    if (!IsWaiting(call, board)) throw Refused{INVALID_ACTION};
    Node& state = BoardState(call, board);
    const Row& day = *DaysOf(call, board).at(state["cnt"].Int());
    Give(call, {GoodsOf(day, "reward_type", "reward_value", "reward_value_1")});
    if (state["cnt"].Int() == 0) state["first_day"] = call.Day();
    state["cnt"] += 1;
    state["day"] = call.Day();
    if (board == LongBoard) call.Did({"attended"});
}

// Returns a number that changes with the day, and once more when the tutorial's end opens the other events.
static long CurrentList(const Call& call) { return 2 * call.Day() + HasDailyEvents(call); }

static void ListDailyEvents(Call& call) {
    for (long board : {WeeklyBoard, LongBoard}) call.data["main"]["attendance"].Append(BoardRecord(call, board));
    for (const Row* hotTime : HotTimesOfToday(call)) {
        call.data["main"]["buff"].Append(Json::Object({{"type", hotTime->Int("Kind")},
                                                       {"value", hotTime->Int("Percent")},
                                                       {"start_ts", call.now + call.SecondsToDay(call.Day())},
                                                       {"end_ts", call.now + call.SecondsToNextDay()}}));
    }
    if (HasBoards(call)) call.player["events_list"] = CurrentList(call);
}

// The badge "top" makes the lobby ask for its data again, which brings a new day's events.
static void CountBadges(Call& call, Node& badge) {
    if (!HasBoards(call)) return;
    badge["att"] = int(IsWaiting(call, WeeklyBoard) || IsWaiting(call, LongBoard));
    if (call.player["events_list"].Int(-1) != CurrentList(call)) badge["top"] = 1;
}

static void ReadSavedPlayer(Call& call, const Json& file) {
    if (!file["events"].Bool()) call.player["without_events"] = true;
}

static const RegisteredFeature dailyEvents({.packets = {{PacketId::GET_ATTENDANCE, CheckIn}},
                                            .onSavedPlayer = ReadSavedPlayer,
                                            .onTop = ListDailyEvents,
                                            .countBadges = CountBadges});

} // namespace server
