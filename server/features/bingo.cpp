// The bingo challenge: one mission a day on a board of 25, from the day on which the player chooses a member.
// A player's "bingo" has that member and first day, the progress of each day, and the line rewards taken.
#include "server/events.h"
#include "server/feature.h"
#include <algorithm>
#include <utility>

namespace server {
namespace {

// The board fills 25 days but the challenge lasts 30, so days 26 to 30 bring no mission and leave
// time to catch up. A board has 12 lines (5 rows, 5 columns, 2 diagonals) but only 6 rewards, so
// counts of lines have to be capped where they are compared with rewards.
constexpr long Side = 5, BoardDays = Side * Side, ChallengeDays = 30, LineRewards = 6;
constexpr long RewardTab = 1;
// The mission's text names the member if it is of this form.
constexpr long AboutMember = 2;

// The numbers 0, 1 and 2 are sent to the client as "rewarded", so the order must not change.
enum LineReward { NotEarned, Claimable, Received };

} // namespace

// Reads go through a const Node, so looking something up cannot change the player's record. Code
// that writes uses call.player["bingo"] directly.
static const Node& State(const Call& call) { return std::as_const(call.player)["bingo"]; }

// A chosen member is the sign of a running challenge. The emptied record that EndOldChallenge
// leaves behind reads as 0 here, so the player can choose again.
static bool HasBoard(const Call& call) { return State(call)["member"].Int() > 0; }

// Counts from 1: with first day 100, day 103 gives 4. Without a board the first day defaults to
// the current one and the result is 1, so callers that need a real board must ask HasBoard too.
static long Today(const Call& call) { return call.Day() - State(call)["first_day"].Int(call.Day()) + 1; }

static const Row& MissionOf(const Call& call, long day) { return call.Table("BingoDays").At(day); }

// A day gets an entry only when a deed counts for it or it is stamped. Until then its values read
// as 0.
static long DayValue(const Call& call, long day, std::string_view member) {
    const Node* state = State(call)["days"].Find("seq", day);
    return state ? (*state)[member].Int() : 0;
}

static bool IsStamped(const Call& call, long day) { return DayValue(call, day, "rewarded") == 1; }

// Done means that the target is reached, whether or not the reward was taken. IsStamped tells the
// latter.
static bool IsDone(const Call& call, long day) { return DayValue(call, day, "value") >= MissionOf(call, day).Int("Target"); }

// The sum comes down to the first day plus 30. With first day 100 the challenge ends as day 130
// begins, which is when Today becomes 31 and EndOldChallenge clears the record. Without a board it
// gives the time that a challenge begun today would have.
static long SecondsLeft(const Call& call) { return call.SecondsToDay(call.Day() - Today(call) + 1 + ChallengeDays); }

// Lines.

static Json CompletedLines(const Call& call) {
    Node lines = Json::Object({{"w", Json::List()}, {"h", Json::List()}, {"d", Json::List()}, {"cnt", 0}, {"max", LineRewards}});
    // Walks five days from firstDay and leaves at the first one without a stamp, so only full
    // lines are recorded. Days that are done but not claimed do not count.
    auto check = [&](const char* kind, long number, long firstDay, long stride) {
        for (long step = 0; step < Side; ++step)
            if (!IsStamped(call, firstDay + step * stride)) return;
        lines[kind].Append(number);
        lines["cnt"] += 1;
    };
    for (long number = 1; number <= Side; ++number) {
        // Days run along the rows. For number 2 this checks days 6 to 10, and the next line checks
        // 2, 7, 12, 17 and 22.
        check("w", number, (number - 1) * Side + 1, 1);
        check("h", number, number, Side);
    }
    // The diagonals are days 1, 7, 13, 19, 25 and days 5, 9, 13, 17, 21.
    check("d", 1, 1, Side + 1);
    check("d", 2, Side, Side - 1);
    return lines;
}

// The number says how many lines a reward needs, not which line. With three completed lines,
// rewards 1 to 3 can be claimed in any order and 4 to 6 are not earned yet. The list of received
// rewards is checked first, since those would otherwise look claimable again.
static LineReward StateOfLine(const Call& call, long number, long completedLines) {
    if (State(call)["lines"].Find("number", number)) return Received;
    return number <= completedLines ? Claimable : NotEarned;
}

static bool IsFinished(const Call& call) { return long(State(call)["lines"].Items().size()) == LineRewards; }

// Answers.

// Today's mission is always taken up. A past one stays so only if it was done.
static Json SlotRecord(const Call& call, long day) {
    const Row& mission = MissionOf(call, day);
    return Json::Object({{"seq", day},
                         {"selected", int(day == Today(call) || IsDone(call, day))},
                         {"mission_gdid", day},
                         {"value", DayValue(call, day, "value")},
                         {"target", mission.Int("Target")},
                         {"reward_type", mission.Int("Type")},
                         {"reward_id", mission.Int("Item")},
                         {"reward_value", mission.Int("Count")},
                         {"rewarded", DayValue(call, day, "rewarded")},
                         {"str_key", mission.Text("Text")},
                         {"str_key_vol", mission.Int("Form")},
                         {"short_cut", mission.Int("Short_Cut")}});
}

// The lobby closes the board at six lines, so the count stays below that while a line reward is still to be taken.
static Node& AnswerWithoutSlots(Call& call) {
    // A reference into the answer, which is also returned so that callers can append slots under
    // "list".
    Node& record = call.data["challenge"];
    record = Json::Object({{"btid", State(call)["member"].Int()},
                           {"remain_time", SecondsLeft(call)},
                           {"cur_seq", Today(call)},
                           {"rw_string", "Bingo_Final_Reward"},
                           {"complete", CompletedLines(call)}});
    // The true count has to be kept before it is lowered for display. With six lines the record
    // shows five, and judging the rewards by that would make the sixth look unearned.
    long lines = record["complete"]["cnt"].Int();
    // For example, eight lines are shown as five until all six rewards are received, and as six
    // afterwards. Three lines are shown as three.
    record["complete"]["cnt"] = IsFinished(call) ? LineRewards : std::min(lines, LineRewards - 1);
    for (const Row& row : call.Table("BingoLines").Rows()) {
        Node& reward = record["reward"].Append(Json::Object({{"inx", row.Id()}, {"rewarded", int(StateOfLine(call, row.Id(), lines))}}));
        for (std::string number : {"1", "2", "3"}) {
            reward["challengItem_Type" + number] = row.Int("Type" + number);
            reward["challengItem" + number] = row.Int("Id" + number);
            reward["challengItem" + number + "_Value"] = row.Int("Count" + number);
        }
    }
    return record;
}

static void AnswerBoard(Call& call) {
    Node& record = AnswerWithoutSlots(call);
    // Without a board no slot is added, and the client gets only the general part.
    for (long day = 1; HasBoard(call) && day <= BoardDays; ++day) record["list"].Append(SlotRecord(call, day));
}

// Packets.

static void ShowBoard(Call& call) {
    call.Did({"bingo_visited"});
    if (call.request["tab"].Int() == RewardTab) AnswerWithoutSlots(call);
    else AnswerBoard(call);
}

static void SelectMember(Call& call) {
    long member = call.request["btid"].Int();
    if (member < 1 || member > MemberCount) throw Refused{INVALID_ARGUMENT};
    // A running challenge cannot be replaced, because the assignment below drops the progress,
    // stamps and received rewards along with the old member.
    if (HasBoard(call) || !HasDailyEvents(call)) throw Refused{INVALID_ACTION};
    call.player["bingo"] = Json::Object({{"member", member}, {"first_day", call.Day()}});
    ShowBoard(call);
}

// Refuses the packet unless the day has come and has no stamp.
static long RequestedOpenDay(const Call& call) {
    long day = MissionOf(call, call.request["seq"].Int()).Id();
    // Past days stay open: on day 4, days 1 to 4 can be requested and day 5 cannot. The board must
    // be checked separately, since Today is 1 without one and day 1 would pass.
    if (!HasBoard(call) || day > Today(call) || IsStamped(call, day)) throw Refused{INVALID_ACTION};
    return day;
}

static void ShowDay(Call& call) {
    long day = RequestedOpenDay(call);
    AnswerWithoutSlots(call)["list"].Append(SlotRecord(call, day));
}

// Expects a day that RequestedOpenDay has let through, as it does not check for an earlier stamp
// itself.
static void Stamp(Call& call, long day) {
    const Row& mission = MissionOf(call, day);
    Node& state = call.player["bingo"]["days"].FindOrAdd("seq", day);
    // A day completed with gems may have fallen short of its target. Raising the value makes
    // IsDone true for it, so its slot looks like that of any other finished day.
    state["value"] = mission.Int("Target");
    state["rewarded"] = 1;
    Give(call, {GoodsOf(mission, "Type", "Item", "Count")});
    call.Did({"bingo_mission_done"});
    // The answer is built last so that its lines include the new stamp.
    AnswerWithoutSlots(call)["list"].Append(SlotRecord(call, day));
}

static void ClaimDay(Call& call) {
    long day = RequestedOpenDay(call);
    if (!IsDone(call, day)) throw Refused{INVALID_ACTION};
    Stamp(call, day);
}

static void CompleteWithGems(Call& call) {
    long day = RequestedOpenDay(call);
    // Payment comes before the stamp, so an exception thrown while paying leaves the day without
    // its stamp and reward.
    Pay(call, {GoodsType::GEM, 0, call.Setting("CHALLENGE_CASH_CLEAR").Int("str_value")});
    Stamp(call, day);
}

static void ClaimLine(Call& call) {
    const Row& line = call.Table("BingoLines").At(call.request["number"].Int());
    // Uses the true number of completed lines, not the lowered one that the answer shows.
    if (StateOfLine(call, line.Id(), CompletedLines(call)["cnt"].Int()) != Claimable) throw Refused{INVALID_ACTION};
    call.player["bingo"]["lines"].FindOrAdd("number", line.Id());
    Give(call, RewardsOfRow(line));
    // Sent after the reward is recorded, so it appears as received. If it was the sixth, the count
    // now rises to six and the lobby can close the board.
    AnswerBoard(call);
}

// Hooks.

static void CountDeed(Call& call, const Deed& deed) {
    // Days 26 to 30 have no mission to count for, so this must come before the mission is looked
    // up.
    if (!HasBoard(call) || Today(call) < 1 || Today(call) > BoardDays) return;
    const Row& mission = MissionOf(call, Today(call));
    if (mission.Text("Deed") != deed.name) return;
    if (mission.Int("Form") == AboutMember && deed.subject != State(call)["member"].Int()) return;
    // Only today's mission gains progress. A past day that fell short can still be finished with
    // gems.
    Node& value = call.player["bingo"]["days"].FindOrAdd("seq", Today(call))["value"];
    // Capped at the target: with a value of 2, a target of 3 and a deed that counts 5, the result
    // is 3. A stamped day already stands at its target, so further deeds leave it unchanged.
    value = std::min(value.Int() + deed.count, mission.Int("Target"));
}

static void EndOldChallenge(Call& call) {
    // Day 30 is still part of the challenge. Rewards not taken by then are lost with the record.
    // Without a board Today is 1, and nothing happens.
    if (Today(call) > ChallengeDays) call.player["bingo"] = Json::Object();
}

static void ListChallenge(Call& call) {
    if (HasDailyEvents(call)) call.data["main"]["challenge"] = Json::Object({{"evt_idx", 1}, {"remain_time", SecondsLeft(call)}});
}

static void CountBadges(Call& call, Node& badge) {
    if (!HasDailyEvents(call) || IsFinished(call)) return;
    // Starts at 1 to invite a player without a board to choose a member. With a board it starts at
    // 0 and grows by one for each day that is done but not claimed.
    badge["chall_d"] = int(!HasBoard(call));
    for (const Node& day : State(call)["days"].Items()) badge["chall_d"] += IsDone(call, day["seq"].Int()) && day["rewarded"].Int() == 0;
    // The rewards still to be taken: with eight lines and four rewards received, 6 - 4 gives 2.
    // Without the cap it would be 4, more than there are left.
    badge["chall_l"] = std::min(CompletedLines(call)["cnt"].Int(), LineRewards) - long(State(call)["lines"].Items().size());
}

static const RegisteredFeature bingo({.packets = {{PacketId::BINGO_CHOISE, ShowBoard},
                                                  {PacketId::BINGO_MEMBER_SELECT, SelectMember},
                                                  {PacketId::BINGO_SELECT_MISSION, ShowDay},
                                                  {PacketId::BINGO_DAILY_MISSION_REWARD, ClaimDay},
                                                  {PacketId::BINGO_BINGO_LINE_REWARD, ClaimLine},
                                                  {PacketId::BINGO_COMPLETE_TO_GEM, CompleteWithGems}},
                                      .onNewDay = EndOldChallenge,
                                      .onTop = ListChallenge,
                                      .countBadges = CountBadges,
                                      .onDeed = CountDeed});

} // namespace server
