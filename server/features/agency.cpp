// The agency: four schedule lines, the members' conditions, and the stats that schedules raise.
// A player's "agency" holds "refresh_at", "lines" {kind, gdid, ends_at, expires_at} and "members" {member, condition, kind, rested_at}.
#include "server/feature.h"
#include "server/goods.h"
#include <algorithm>
#include <cmath>
#include <ranges>

namespace server {

constexpr long LineCount = 4, StepCount = 5, GradeCount = 3;
constexpr long RefreshSeconds = 1800;
// A client's countdown may end this much before the server's.
constexpr long GraceSeconds = 2;
constexpr long ConditionItemType = 3;
constexpr long WelcomeItemCount = 3;

// The tutorial's saved steps: it begins at the first, has started its schedule at the second, and finished it at the third.
constexpr long TutorialBegins = 1600, TutorialScheduleRuns = 1700, TutorialScheduleDone = 1710, TutorialOver = 1720;
constexpr long TutorialLine = 1, TutorialMember = 5;

static std::list<Node>& Lines(const Call& call) { return call.player["agency"]["lines"].Items(); }

static std::list<Node>& Members(const Call& call) { return call.player["agency"]["members"].Items(); }

// Turns a missing item into a refusal, so handlers can pass on numbers straight from a request. A
// request without "kind" reads as 0, which no line has, since kinds run from 1 to 4.
static Node& Find(Node& list, std::string_view key, long value) {
    Node* item = list.Find(key, value);
    if (!item) throw Refused{INVALID_ARGUMENT};
    return *item;
}

static Node& LineOf(const Call& call, long kind) { return Find(call.player["agency"]["lines"], "kind", kind); }

static Node& MemberOf(const Call& call, long member) { return Find(call.player["agency"]["members"], "member", member); }

static Node& StatOf(const Call& call, const Node& line) { return Find(call.Info()["agent"], "kind", line["kind"].Int()); }

// Needs a line that has a schedule. Before the first visit a line may have none, so each packet of
// the agency starts with CatchUp.
static const Row& ScheduleOf(const Call& call, const Node& line) { return call.Table("Agency_Schedule").At(line["gdid"].Int()); }

static const Row& LimitsOf(const Call& call, const Node& member) {
    return call.Table("Agency_Member_Condition").At(member["member"].Int());
}

// Stats.

// The last level's gauge is full.
static void SetStat(Call& call, Node& stat, long level, long exp) {
    const Row& row = call.Table("Agency_Stat").At(level);
    const Row* next = call.Table("Agency_Stat").Find(level + 1);
    stat["lv"] = level;
    // Below the last level the gauge stops one short of full. This matters when the player's level
    // holds the stat back: 130 left over at a level that needs 100 is saved as 99.
    stat["exp"] = next ? std::min(exp, row.Int("Exp") - 1) : row.Int("Exp");
    stat["exp_max"] = row.Int("Exp");
    stat["ability"] = row.Int("Ability");
    stat["ability_nx_lv"] = (next ? *next : row).Int("Ability");
}

// A stat that has reached the player's level gains nothing.
static void RaiseStat(Call& call, Node& stat, long gain) {
    const Table& levels = call.Table("Agency_Stat");
    long cap = std::min(call.Info()["lv"].Int(), levels.Rows().back().Id());
    long level = stat["lv"].Int(), exp = stat["exp"].Int() + gain;
    if (level >= cap) return;
    // Spends the gain level by level and carries the rest. With levels that need 100 and 120, a
    // stat at level 1 with 80 that gains 150 has 230, reaches level 3 and keeps 10. If the cap is
    // 2, it stops there with 130, which SetStat cuts to 119.
    for (; level < cap && exp >= levels.At(level).Int("Exp"); ++level) exp -= levels.At(level).Int("Exp");
    SetStat(call, stat, level, exp);
}

// Members.

// Returns the condition step, from 1.
static long StepOf(const Call& call, const Node& member) {
    // The limits are inclusive: with 20 and 40 as the first two, a condition of 20 is step 1 and
    // 21 is step 2. The fifth limit is not read here; it is the ceiling in ChangeCondition.
    long step = 1;
    while (step < StepCount && member["condition"].Int() > LimitsOf(call, member).Int("Step" + std::to_string(step) + "_Limit")) ++step;
    return step;
}

static void ChangeCondition(Call& call, Node& member, long change) {
    member["condition"] = std::clamp(member["condition"].Int() + change, 0L, LimitsOf(call, member).Int("Step5_Limit"));
}

// A free member recovers with every full hour. The tutorial needs a condition that is not full, so nobody recovers during it.
static void Rest(Call& call, Node& member) {
    long hours = (call.now - member["rested_at"].Int()) / SecondsPerHour;
    if (hours <= 0) return;
    // Moves on by whole hours and not to the present, so after 2.5 hours the half hour still
    // counts towards the next one. It moves for working members and during the tutorial too, so
    // those hours are not made up later.
    member["rested_at"] += hours * SecondsPerHour;
    if (member["kind"].Int() == 0 && call.TutorialStep() >= TutorialOver)
        ChangeCondition(call, member, hours * LimitsOf(call, member).Int("Condition_Recycle"));
}

static Json MemberRecord(const Node& member) {
    Node record;
    for (const char* key : {"member", "condition", "kind"}) record[key] = member[key].Int();
    return record;
}

// Lines.

static bool IsStaffed(const Node& line) { return line["ends_at"].Int() > 0; }

// The tutorial's schedule stands still until it is finished at once.
static long SecondsLeft(const Call& call, const Node& line) {
    if (!IsStaffed(line)) return 0;
    const Row& schedule = ScheduleOf(call, line);
    // Gives the whole duration whatever "ends_at" says, so the time left does not shrink before
    // that step.
    if (schedule.Int("Tutorial") && call.TutorialStep() < TutorialScheduleDone) return schedule.Int("Complete_Time");
    return std::max(0L, line["ends_at"].Int() - call.now);
}

// An idle line has no seconds left either, so the time alone would not tell it from a finished
// one.
static bool IsComplete(const Call& call, const Node& line) { return IsStaffed(line) && SecondsLeft(call, line) == 0; }

static void Offer(Call& call, Node& line, const Row& schedule) {
    line["gdid"] = schedule.Id();
    line["ends_at"] = 0;
    // A date above 0 marks an urgent offer that still waits to be started. OfferAnother and
    // CatchUp both go by that, so other schedules must have 0 here.
    line["expires_at"] = schedule.Int("Urgent") ? call.now + schedule.Int("Expire_Time") : 0;
}

static const Row& TutorialSchedule(const Call& call) { return *call.Table("Agency_Schedule").Where("Tutorial", 1).at(0); }

// A line never gets the same schedule twice in a row, and only one line at a time is urgent.
static void OfferAnother(Call& call, Node& line) {
    // The line itself is among those checked. One whose urgent offer has just run out still has
    // its old date here, so its replacement is not urgent.
    bool mayBeUrgent = call.TutorialStep() >= TutorialOver &&
                       std::ranges::none_of(Lines(call), [](const Node& other) { return other["expires_at"].Int() > 0; });
    // "Parameter" ties a schedule to a kind of line. Rows above the level of the line's stat drop
    // out below, so FinishSchedule has to raise the stat first for a new level to count.
    std::vector<const Row*> choices = call.Table("Agency_Schedule").Where("Parameter", line["kind"].Int());
    std::erase_if(choices, [&](const Row* row) {
        return row->Id() == line["gdid"].Int() || row->Int("Level") > StatOf(call, line)["lv"].Int() ||
               (row->Int("Urgent") && !mayBeUrgent);
    });
    const Row* schedule = call.PickByWeight(choices, "Rate");
    if (!schedule) throw Refused{GAMEDATA_FAULT};
    Offer(call, line, *schedule);
}

static void AssignMembers(Call& call, Node& line, const std::vector<long>& members) {
    for (long member : members) MemberOf(call, member)["kind"] = line["kind"].Int();
    line["ends_at"] = call.now + ScheduleOf(call, line).Int("Complete_Time");
    // Once started, an urgent schedule can no longer run out, and another line may get an urgent
    // one.
    line["expires_at"] = 0;
}

// The first visit fills the lines, and brings a few of every member's smallest condition item.
static void OpenAgency(Call& call) {
    // This mark is kept with the player, so the welcome items come only once.
    call.player["agency"]["opened"] = 1;
    for (const Node& member : Members(call)) Give(call, {{GoodsType::ITEM, LimitsOf(call, member).Int("Grade1_Item"), WelcomeItemCount}});
    if (call.TutorialStep() < TutorialScheduleRuns) LineOf(call, TutorialLine)["gdid"] = TutorialSchedule(call).Id();
    for (Node& line : Lines(call)) {
        // An empty line draws a schedule. One that has a number from the tutorial or a saved
        // player's file gets that schedule offered in full, with its dates. One that already has
        // workers is left alone.
        if (line["gdid"].Int() == 0) OfferAnother(call, line);
        else if (!IsStaffed(line)) Offer(call, line, ScheduleOf(call, line));
    }
}

// Applies the time that has passed since the last packet.
static void CatchUp(Call& call) {
    // The agency has no timer of its own, so each of its packets calls this before it reads any
    // state. Opening comes first, because the answers need lines that have a schedule.
    if (!call.player["agency"]["opened"].Int()) OpenAgency(call);
    for (Node& member : Members(call)) Rest(call, member);
    for (Node& line : Lines(call))
        if (long limit = line["expires_at"].Int(); limit > 0 && limit <= call.now) OfferAnother(call, line);
}

static Node LineRecord(const Call& call, const Node& line) {
    const Row& schedule = ScheduleOf(call, line);
    Node record;
    record["kind"] = line["kind"].Int();
    record["gdid"] = schedule.Id();
    record["Title"] = schedule.Text("Title");
    record["Description"] = schedule.Text("Description");
    record["last"] = SecondsLeft(call, line);
    record["first_ts"] = schedule.Int("Complete_Time");
    record["finish"] = int(IsComplete(call, line));
    record["delay_ts"] = std::max(0L, line["expires_at"].Int() - call.now);
    record["urgent"] = schedule.Int("Urgent");
    return record;
}

static long SecondsToFreeRefresh(const Call& call) { return std::max(0L, call.player["agency"]["refresh_at"].Int() - call.now); }

// It appends to the answer, so a handler must call it only once, after all its changes.
static void AnswerWithLists(Call& call) {
    Node& agent = call.data["agent"];
    agent["refresh_delay"] = SecondsToFreeRefresh(call);
    for (const Node& line : Lines(call)) agent["info"].Append(LineRecord(call, line));
    for (const Node& member : Members(call)) agent["member"].Append(MemberRecord(member));
}

// The grace keeps the price from being higher than the one that the player saw.
static void PayForSkipping(Call& call, long seconds) {
    const Row& rate = call.Setting("AGENCY_TIME_CASH");
    if (rate.Int("value_ID") == 0) throw Refused{GAMEDATA_FAULT};
    // Every started minute counts. 125 seconds less the grace are 123, which makes 3 minutes; 122
    // seconds make only 2.
    float minutes = std::ceil(float(std::max(0L, seconds - GraceSeconds)) / float(SecondsPerMinute));
    // "value_ID" minutes cost "str_value" gems, and the fraction is dropped: at 10 gems for 3
    // minutes, 4 minutes cost 13.
    long price = long(minutes / float(rate.Int("value_ID")) * float(rate.Int("str_value")));
    Pay(call, {GoodsType::GEM, 0, price});
}

// The members' "kind" is the only record of who works where. A line keeps no list, so once "kind"
// is cleared its workers are no longer known.
static std::vector<long> WorkersOf(const Call& call, const Node& line) {
    std::vector<long> workers;
    for (const Node& member : Members(call))
        if (member["kind"].Int() == line["kind"].Int()) workers.push_back(member["member"].Int());
    return workers;
}

// Gives the client's game log what it cannot know by itself.
static void DescribeForLog(Call& call, const Node& line) {
    std::string workers;
    for (long member : WorkersOf(call, line)) workers += (workers.empty() ? "" : ",") + std::to_string(member);
    Node& log = call.LogContext();
    log["SelectPartType"] = line["kind"].Int();
    log["SelectPartLevel"] = StatOf(call, line)["lv"].Int();
    log["SelectPartExp"] = StatOf(call, line)["exp"].Int();
    log["ScheduleIdx"] = line["gdid"].Int();
    log["SelectMember"] = workers;
    log["IsEmergency"] = ScheduleOf(call, line).Int("Urgent");
}

// The packets.

static void ListSchedules(Call& call) {
    CatchUp(call);
    AnswerWithLists(call);
}

static void CheckSchedule(Call& call) {
    CatchUp(call);
    const Node& line = LineOf(call, call.request["kind"].Int(0));
    Node check = LineRecord(call, line);
    for (const char* column : {"Title", "Description"}) check["checkData"][column] = ScheduleOf(call, line).Text(column);
    for (const char* column :
         {"Exp", "RewardIntimacy", "BonusExp_Step2", "BonusExp_Step3", "BonusExp_Step4", "BonusExp_Step5", "Member_Min_Count",
          "Member_Max_Count", "Complete_Time", "Price_Gold", "Drop_Condition", "Expire_Time", "Urgent"})
        check["checkData"][column] = ScheduleOf(call, line).Int(column);
    call.data["agent"]["check"] = check;
}

static std::vector<long> ChosenMembers(const Call& call, const Row& schedule) {
    std::vector<long> chosen;
    std::string list = call.request["members"].Text();
    for (auto number : std::views::split(list, ',')) {
        // A part that does not begin with a number reads as 0, which no member has, so MemberOf
        // refuses it.
        long id = std::strtol(std::string(number.begin(), number.end()).c_str(), nullptr, 10);
        const Node& member = MemberOf(call, id);
        // A member's "kind" does not change until AssignMembers, so the test below would not
        // notice a member named twice, and one could count as two towards the minimum.
        if (std::ranges::count(chosen, id)) throw Refused{INVALID_ARGUMENT};
        if (member["kind"].Int() != 0 || StepOf(call, member) == 1) throw Refused{INVALID_ACTION};
        chosen.push_back(id);
    }
    long count = std::ssize(chosen);
    if (count < schedule.Int("Member_Min_Count") || count > schedule.Int("Member_Max_Count")) throw Refused{INVALID_ARGUMENT};
    return chosen;
}

static void StartSchedule(Call& call) {
    CatchUp(call);
    Node& line = LineOf(call, call.request["kind"].Int(0));
    if (IsStaffed(line)) throw Refused{INVALID_ACTION};
    // CatchUp may just have replaced an urgent offer that ran out. The client then asks for a
    // schedule that is gone, and must not start the new one unseen.
    if (line["gdid"].Int() != call.request["gdid"].Int(0)) throw Refused{CHALLENGE_TIME_OUT};
    const Row& schedule = ScheduleOf(call, line);
    std::vector<long> members = ChosenMembers(call, schedule);
    Pay(call, {GoodsType::GOLD, 0, schedule.Int("Price_Gold")});
    AssignMembers(call, line, members);
    DescribeForLog(call, line);
    call.Did({"schedule_started", 1, line["kind"].Int()});
    AnswerWithLists(call);
}

static long ExpWithBonus(const Call& call, const Node& line) {
    const Row& schedule = ScheduleOf(call, line);
    // The workers' bonuses are added up and taken as a share of TableScale: a sum equal to
    // TableScale doubles "Exp". Members at step 1 add nothing, and the division drops fractions.
    long bonus = 0;
    for (long member : WorkersOf(call, line))
        if (long step = StepOf(call, MemberOf(call, member)); step > 1) bonus += schedule.Int("BonusExp_Step" + std::to_string(step));
    return schedule.Int("Exp") + schedule.Int("Exp") * bonus / TableScale;
}

// The members tire only now, so that the bonus is the one that the player saw while they worked.
static void ReleaseWorkers(Call& call, const Node& line) {
    const Row& schedule = ScheduleOf(call, line);
    // WorkersOf returns a list of its own, so clearing "kind" inside the loop does not disturb it.
    for (long id : WorkersOf(call, line)) {
        Node& member = MemberOf(call, id);
        member["kind"] = 0;
        member["rested_at"] = call.now;
        ChangeCondition(call, member, -schedule.Int("Drop_Condition"));
        if (long intimacy = schedule.Int("RewardIntimacy")) Give(call, {{GoodsType::INTIMACY_EXP, id, intimacy}});
    }
}

static void FinishSchedule(Call& call) {
    CatchUp(call);
    Node& line = LineOf(call, call.request["kind"].Int(0));
    bool isForGems = call.request["cash_flag"].Int(0) != 0;
    if (!IsStaffed(line) || (!isForGems && SecondsLeft(call, line) > GraceSeconds)) throw Refused{INVALID_ACTION};
    // At this step the tutorial finishes its schedule for free; SecondsLeft would have it pay for
    // the whole duration.
    if (isForGems && call.TutorialStep() != TutorialScheduleRuns) PayForSkipping(call, SecondsLeft(call, line));

    Node& stat = StatOf(call, line);
    call.LogContext()["IsImmediately"] = int(isForGems);
    call.LogContext()["PreSelectPartLevel"] = stat["lv"].Int();
    call.LogContext()["PreSelectPartExp"] = stat["exp"].Int();
    // The order from here on matters. The experience needs the workers and their condition, the
    // log needs the raised stat and the workers, and ReleaseWorkers needs the old schedule, which
    // OfferAnother then replaces.
    RaiseStat(call, stat, ExpWithBonus(call, line));
    DescribeForLog(call, line);
    ReleaseWorkers(call, line);
    OfferAnother(call, line);
    call.Did({"schedule_finished", 1, line["kind"].Int()});
    AnswerWithLists(call);
}

static void RefreshSchedules(Call& call) {
    CatchUp(call);
    if (std::ranges::all_of(Lines(call), IsStaffed)) throw Refused{INVALID_ACTION};
    // Once the wait is over the seconds are 0, and so is the price.
    if (!call.request["for_free"].Int(0)) PayForSkipping(call, SecondsToFreeRefresh(call));
    else if (SecondsToFreeRefresh(call) > GraceSeconds) throw Refused{INVALID_ACTION};
    call.player["agency"]["refresh_at"] = call.now + RefreshSeconds;
    for (Node& line : Lines(call))
        if (!IsStaffed(line)) OfferAnother(call, line);
    AnswerWithLists(call);
}

// A condition item belongs to the member of its subtype. Item_Value2 is the condition that it gives, Item_Value the intimacy.
static void RaiseCondition(Call& call) {
    CatchUp(call);
    long id = call.request["member"].Int(0);
    Node& member = MemberOf(call, id);
    if (member["kind"].Int() != 0) throw Refused{INVALID_ACTION};
    long units = 0, gain = 0, intimacy = 0;
    for (long grade = 1; grade <= GradeCount; ++grade) {
        // A grade that is absent or 0 is skipped. Two items worth 10 and one worth 30 make 3 units
        // and a gain of 50.
        long count = call.request["item" + std::to_string(grade) + "_cnt"].Int(0);
        if (count == 0) continue;
        const Row& item = call.Table("ItemData").At(call.request["item" + std::to_string(grade) + "_gdid"].Int(0));
        if (item.Int("ITEM_Type") != ConditionItemType || item.Int("Item_SubType_ID") != id) throw Refused{INVALID_ARGUMENT};
        Pay(call, {GoodsType::ITEM, item.Id(), count});
        units += count;
        gain += count * item.Int("Item_Value2");
        intimacy += count * item.Int("Item_Value");
    }
    if (units == 0) throw Refused{INVALID_ARGUMENT};
    // Kept because the ceiling can swallow part of the gain: from 90, with a gain of 50 and a
    // limit of 100, the log gets 10.
    long before = member["condition"].Int();
    ChangeCondition(call, member, gain);
    if (intimacy > 0) Give(call, {{GoodsType::INTIMACY_EXP, id, intimacy}});
    call.LogContext()["MyBefConditon"] = before;
    call.LogContext()["GetConditon"] = member["condition"].Int() - before;
    call.Did({"condition_items_given", units, id});
    // Here "member" is a single record, not the list that AnswerWithLists sends under the same
    // name.
    call.data["agent"]["member"] = MemberRecord(member);
}

// The hooks.

static void FoundAgency(Call& call) {
    for (long kind = 1; kind <= LineCount; ++kind) {
        SetStat(call, call.Info()["agent"].FindOrAdd("kind", kind), 1, 0);
        call.player["agency"]["lines"].FindOrAdd("kind", kind);
    }
    for (long id = 1; id <= MemberCount; ++id) {
        Node& member = call.player["agency"]["members"].FindOrAdd("member", id);
        member["condition"] = LimitsOf(call, member).Int("First_Condition");
        member["rested_at"] = call.now;
    }
}

// Reads "agency": {"schedules": [the first schedule of each line], "levels": [of the stats], "conditions": [of the members]}.
static void ReadSavedAgency(Call& call, const Json& file) {
    const Node saved = file["agency"];
    long kind = 0;
    for (const Node& id : saved["schedules"].Items()) LineOf(call, ++kind)["gdid"] = id.Int();
    kind = 0;
    for (const Node& level : saved["levels"].Items()) SetStat(call, StatOf(call, LineOf(call, ++kind)), level.Int(), 0);
    long member = 0;
    for (const Node& condition : saved["conditions"].Items()) MemberOf(call, ++member)["condition"] = condition.Int();
}

// The tutorial resumes at its last saved step, so its line goes back to where that step left it.
static void RewindTutorial(Call& call) {
    long step = call.TutorialStep();
    if (step != TutorialBegins && step != TutorialScheduleRuns) return;
    Node& line = LineOf(call, TutorialLine);
    // The workers are freed first, because Offer clears "ends_at" and would leave them bound to a
    // line without work.
    for (long member : WorkersOf(call, line)) MemberOf(call, member)["kind"] = 0;
    Offer(call, line, TutorialSchedule(call));
    if (step == TutorialScheduleRuns) AssignMembers(call, line, {TutorialMember});
}

// An older account may hold snacks that name no member, although each fits only one. They become that member's own.
static void ExchangeNamelessSnacks(Call& call) {
    for (const Row* snack : call.Table("ItemData").Where("ITEM_Type", ConditionItemType)) {
        const Row& member = call.Table("Agency_Member_Condition").At(snack->Int("Item_SubType_ID"));
        // The snack's "Rare" picks the column: "2" gives "Grade2_Item", the member's own snack of
        // that grade.
        long own = member.Int("Grade" + snack->Text("Rare") + "_Item");
        long count = Owned(call, GoodsType::ITEM, snack->Id());
        // A member's own snack is not exchanged for itself. After an exchange the count is 0, so
        // running this every day changes nothing more.
        if (count == 0 || own == snack->Id()) continue;
        Pay(call, {GoodsType::ITEM, snack->Id(), count});
        Give(call, {{GoodsType::ITEM, own, count}});
    }
}

static void CountCompleteLines(Call& call, Node& badge) {
    // This also runs after packets of other features, even before the first visit. IsComplete then
    // stops at the line without workers and does not look up a schedule that is not set yet.
    badge["agent"] = long(std::ranges::count_if(Lines(call), [&call](const Node& line) { return IsComplete(call, line); }));
}

static const RegisteredFeature agency({.packets = {{PacketId::AGENCY_TOP, ListSchedules},
                                                   {PacketId::AGENCY_FORCE_CHECK, CheckSchedule},
                                                   {PacketId::AGENCY_FORCE, StartSchedule},
                                                   {PacketId::AGENCY_FINISH, FinishSchedule},
                                                   {PacketId::AGENCY_SCHEDULE_REFRESH, RefreshSchedules},
                                                   {PacketId::AGENCY_MEMBER_CONDITION_UP, RaiseCondition}},
                                       .onNewAccount = FoundAgency,
                                       .onSavedPlayer = ReadSavedAgency,
                                       .onNewDay = ExchangeNamelessSnacks,
                                       .onLogin = RewindTutorial,
                                       .countBadges = CountCompleteLines});

} // namespace server
