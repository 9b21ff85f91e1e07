// The event stage. It runs in rounds that are counted from the account's first day, and each round has a chapter id of its own.
// A player's "event_stage" has the round, the play logs, the coins gathered, the ladder steps taken and the play that has been paid for.
#include "server/events.h"
#include "server/feature.h"
#include "server/mission_log.h"
#include "server/mission_score.h"
#include <algorithm>

namespace server {

// Only the table's first row is used, and it must exist, since front() on an empty table is
// undefined.
static const Row& Event(const Call& call) { return call.Table("EventStage").Rows().front(); }

// Whole division numbers the rounds from 0: with "Days" at 14, account days 0 to 13 are round 0
// and day 14 begins round 1. "Days" must not be 0.
static long Round(const Call& call) { return call.AccountDay() / Event(call).Int("Days"); }

// The chapter's last digit names its downloads, so the rounds differ in the tens.
static long Chapter(const Call& call) { return Event(call).Int("chapter") + 10 * Round(call); }

// The round ends where the next one begins: with 14 days, round 1 lasts until account day 28.
static long SecondsLeft(const Call& call) { return call.SecondsToAccountDay((Round(call) + 1) * Event(call).Int("Days")); }

static long CoinId(const Call& call) { return call.SettingValue("EVENT_STAGE_COIN"); }

// The state can be written even through a const Call, so a helper that takes one may still change
// the player.
static Node& State(const Call& call) { return call.player["event_stage"]; }

// Asking for a log creates it, so even listing the missions leaves an entry for each of them. A
// mission that was never played then reads as one with no stars and no plays.
static Node& LogOf(const Call& call, const Row& mission) { return State(call)["missions"].FindOrAdd("gdid", mission.Id()); }

// A request that names no chapter is about the round whose front page the player saw last.
static void CheckChapter(const Call& call) {
    Json chapter = call.request["chapter"];
    // A named chapter must be the current one. Without a name, "unseen" decides: BeginDay sets it
    // to 1 when a round begins, and ShowEvent clears it. Until the new front page has been shown,
    // such requests are refused, as they may mean a mission of the old round.
    bool isOver = chapter ? chapter.Int() != Chapter(call) : State(call)["unseen"].Int() == 1;
    if (isOver) throw Refused{EVENT_MISSION_TIME_OVER};
}

// The handlers that work on one mission get it here, so that the round is checked before they read
// or change its log.
static const Row& RequestedMission(const Call& call) {
    CheckChapter(call);
    return call.Table("EventStageMission").At(call.request["mission"].Int());
}

// Each column keeps its name as the member's name, so a renamed column also changes what the
// client receives.
static void CopyNumbers(Node& record, const Row& row, std::initializer_list<const char*> columns) {
    for (const char* column : columns) record[column] = row.Int(column);
}

static void CopyTexts(Node& record, const Row& row, std::initializer_list<const char*> columns) {
    for (const char* column : columns) record[column] = row.Text(column);
}

// The front page and its ladder.

static Json StepRecord(const Call& call, const Row& step) {
    // "cur" stops at the target: 120 coins gathered show as 100 on a step of 100. "rewarded" comes
    // from the list of taken steps, not from the coins.
    Node record = Json::Object({{"gdid", step.Id()},
                                {"cur", std::min(State(call)["gathered"].Int(), step.Int("Target"))},
                                {"tar", step.Int("Target")},
                                {"title", "Event_Ladder_Step"},
                                {"name", "Item_Event_Coin"},
                                {"rewarded", int(State(call)["steps"].Find("gdid", step.Id()) != nullptr)}});
    for (const Goods& goods : RewardsOfRow(step))
        record["reward"].Append(Json::Object({{"type", int(goods.type)}, {"id", goods.id}, {"cnt", goods.count}}));
    return record;
}

static void ShowEvent(Call& call) {
    // From here on, requests that name no chapter are taken to mean the current round.
    State(call)["unseen"] = 0;
    Node& event = call.data["ems"];
    event = Json::Object({{"chapter", Chapter(call)},
                          {"reset_time", call.SecondsToNextDay()},
                          {"remain_time", SecondsLeft(call)},
                          {"money", Owned(call, GoodsType::ITEM, CoinId(call))},
                          {"accum_money", State(call)["gathered"].Int()}});
    CopyNumbers(event, Event(call), {"event_id", "bg", "base_bg", "icon"});
    CopyTexts(event, Event(call), {"main_title", "main_desc", "front_color"});
    for (const Row& step : call.Table("EventStageLadder").Rows()) {
        event["achieve_list"].Append(StepRecord(call, step));
        // Cards among the ladder's rewards are also listed by id alone in "event_reward", besides
        // their full entry in the step.
        for (const Goods& goods : RewardsOfRow(step))
            if (goods.type == GoodsType::MEMBER_CARD) event["event_reward"].Append(goods.id);
    }
}

static void ClaimStep(Call& call) {
    CheckChapter(call);
    const Row& step = call.Table("EventStageLadder").At(call.request["gdid"].Int());
    Node& taken = State(call)["steps"];
    // A step can be taken once a round. It is measured by the coins gathered, not the coins owned,
    // so spending coins never puts a step out of reach.
    if (taken.Find("gdid", step.Id()) || State(call)["gathered"].Int() < step.Int("Target")) throw Refused{INVALID_ACTION};
    taken.FindOrAdd("gdid", step.Id());
    Give(call, RewardsOfRow(step));
    // The record is built after the step has been saved, so that it already shows the step as
    // rewarded.
    call.data["ems"]["achieve"] = StepRecord(call, step);
}

// The missions' records.

static Json BonusGroups(const Call& call) {
    // Cards with the same "para" share a group. Each row writes the group's title again, so the
    // last row's title stands.
    Node groups = Json::List();
    for (const Row& row : call.Table("EventStageBonus").Rows()) {
        Node& group = groups.FindOrAdd("para", row.Int("para"));
        group["title"] = row.Text("title");
        group["cards"].Append(row.Id());
    }
    return groups;
}

// The record starts from the player's log, and the table's columns are laid over it. A mission
// without cards stops after the few columns that every kind has.
static Json MissionRecord(const Call& call, const Row& mission) {
    Node record = LogOf(call, mission);
    CopyNumbers(record, mission, {"seq", "type", "position"});
    CopyTexts(record, mission, {"title", "image", "narvo_id"});
    if (mission.Int("type") != CardMissionKind) return record;
    CopyNumbers(record, mission,
                {"coin_type", "coin_id", "coin_value", "play_limit", "limit_reset_type", "limit_reset_value", "npc_icon", "para1", "para2",
                 "para3", "para4", "clear_score1", "clear_score2", "clear_score3", "slot_count", "drop_index1", "drop_index2"});
    CopyTexts(record, mission, {"npc_name", "desc", "clear_text1", "clear_text2", "clear_text3", "fail_text"});
    record["auto_limit"] = mission.Int("play_limit");
    // This is the same condition on the stars that SweepMission checks, so the two must change
    // together.
    record["auto1"] = int(record["stars_max"].Int() == MaxStars);
    record["required_condition"] = "Event_Bonus_Line";
    record["bonus_Info"] = BonusGroups(call);
    return record;
}

static void ListMissions(Call& call) {
    CheckChapter(call);
    Node& answer = call.data["ems"];
    answer["coin"] = Owned(call, GoodsType::ITEM, CoinId(call));
    for (const Row& look : call.Table("EventStageLook").Rows()) answer["effect"][look.Text("Name")] = look.Text("Value");
    for (const Row& mission : call.Table("EventStageMission").Rows()) answer["list"].Append(MissionRecord(call, mission));
}

// Starting, finishing and sweeping end with this call, so that the answer shows the log after
// their changes. It sets only "cur" and leaves rewards already in the answer alone.
static void ShowMission(Call& call) { call.data["ems"]["cur"] = MissionRecord(call, RequestedMission(call)); }

// Plays.

static void DescribeMission(Call& call, const Row& mission) {
    LogChapter(call, LoggedStory::EventStage, 0, Chapter(call));
    LogMission(call, mission.Id(), mission.Int("type"));
}

// "cnt" holds the plays used. It returns to 0 with a new day or through BuyPlays.
static long PlaysLeft(const Call& call, const Row& mission) { return mission.Int("play_limit") - LogOf(call, mission)["cnt"].Int(); }

static void PayForPlays(Call& call, const Row& mission, long plays) {
    // Missions without cards cost nothing and have no daily limit.
    if (mission.Int("type") != CardMissionKind) return;
    // Fewer than one play is refused too, which is what stops a sweep when no plays are left.
    if (plays < 1 || PlaysLeft(call, mission) < plays) throw Refused{EXCEED_MAX_COUNT};
    // All plays are paid for at once: 3 plays at 10 coins cost 30.
    Pay(call, {GoodsType(mission.Int("coin_type")), mission.Int("coin_id"), plays * mission.Int("coin_value")});
    LogOf(call, mission)["cnt"] += plays;
}

static void StartMission(Call& call) {
    const Row& mission = RequestedMission(call);
    // Every mission of the preceding "seq" needs at least one star. The first "seq" has none
    // before it, so the loop finds nothing and the mission is open.
    for (const Row* before : call.Table("EventStageMission").Where("seq", mission.Int("seq") - 1))
        if (LogOf(call, *before)["stars_max"].Int() == 0) throw Refused{INVALID_ACTION};
    PayForPlays(call, mission, 1);
    DescribeMission(call, mission);
    LogStart(call, LogOf(call, mission));
    // This replaces a play that was started but not finished, and what that play cost is not
    // returned.
    State(call)["started"] = Json::Object({{"gdid", mission.Id()}});
    // The condition is kept from the start of the play, so that the score uses it even if another
    // is in force by the time the play ends.
    if (Json condition = ConditionInForce(call)) State(call)["started"]["condition"] = condition;
    ShowMission(call);
}

namespace {

// The zeros also serve as the result of a mission that is played without cards.
struct TeamResult {
    // The score includes the bonus.
    long score = 0, bonus = 0, bonusCards = 0;
};

} // namespace

static TeamResult ScoreTeam(Call& call, const Row& mission) {
    PartWeights weights = {mission.Int("para1"), mission.Int("para2"), mission.Int("para3"), mission.Int("para4")};
    std::vector<const Node*> team = RequestedCards(call);
    // A team has from one card up to "slot_count" cards.
    if (team.empty() || long(team.size()) > mission.Int("slot_count")) throw Refused{INVALID_ARGUMENT};
    Json condition = State(call)["started"]["condition"];
    TeamResult result{.score = TeamScore(call, team, weights, condition)};
    // A bonus card counts twice: once within the team, and once more by itself with "para" as the
    // weight of every part. If the team scores 5000 and two bonus cards add 300 and 200, the bonus
    // is 500 and the score 5500.
    for (const Node* card : team) {
        const Row* bonus = call.Table("EventStageBonus").Find((*card)["gdid"].Int());
        if (!bonus) continue;
        PartWeights bonusWeights;
        bonusWeights.fill(bonus->Int("para"));
        result.bonus += CardScore(call, *card, bonusWeights, condition);
        ++result.bonusCards;
    }
    result.score += result.bonus;
    return result;
}

// Each bonus card of the team brings extra coins.
static void GiveForPlay(Call& call, const Row& mission, long bonusCards) {
    std::vector<Goods> goods = {{GoodsType::ACCOUNT_EXP, 0, mission.Int("Exp")}, {GoodsType::GOLD, 0, mission.Int("Gold")}};
    for (const char* box : {"drop_index1", "drop_index2"}) std::ranges::copy(Drop(call, mission.Int(box)), std::back_inserter(goods));
    // The coins are measured before and after instead of being added up, because they can come
    // from the drops, raised by hot times, as well as from the bonus. With 40 owned, 10 dropped
    // and 2 bonus cards at 5 each, 60 are owned and "gathered" grows by 20. Any price must be paid
    // before this point, or it would lower the sum.
    long coinsBefore = Owned(call, GoodsType::ITEM, CoinId(call));
    call.data["ems"]["rw"].Append(Give(call, RaisedByHotTimes(call, goods)));
    call.data["ems"]["bonus_rw"].Append(Give(call, {{GoodsType::ITEM, CoinId(call), bonusCards * Event(call).Int("Bonus_Coins")}}));
    State(call)["gathered"] += Owned(call, GoodsType::ITEM, CoinId(call)) - coinsBefore;
    // Missions of other kinds report no deed as cleared.
    if (mission.Int("type") != CardMissionKind) return;
    call.Did({"mission_cleared", 1, mission.Id()});
    call.Did({"event_stage_cleared", 1, mission.Id()});
}

// A story rewards only its first reading.
static void FinishMission(Call& call) {
    const Row& mission = RequestedMission(call);
    // Only the mission that StartMission noted last can be finished. Since "started" is emptied
    // below, a second finish needs a new start.
    if (State(call)["started"]["gdid"].Int() != mission.Id()) throw Refused{INVALID_ACTION};
    bool hasCards = mission.Int("type") == CardMissionKind;
    // The team is scored while "started" still holds the condition. A refused team leaves the play
    // open, so it can be sent again.
    TeamResult team = hasCards ? ScoreTeam(call, mission) : TeamResult();
    long stars = StarsReached(mission, "clear_score", team.score);
    State(call)["started"] = Json::Object();

    Node& log = LogOf(call, mission);
    // Both lists are set even when nothing is won, so a failed play still answers with them.
    call.data["ems"] = Json::Object({{"rw", Json::List()}, {"bonus_rw", Json::List()}});
    // This reads "stars_max" as it was before the play, so it has to stay ahead of RecordResult.
    // Otherwise a story's first reading would look like a repeated one.
    if (stars > 0 && (hasCards || log["stars_max"].Int() == 0)) GiveForPlay(call, mission, team.bonusCards);
    DescribeMission(call, mission);
    LogResult(call, log, stars, team.score, team.bonus);
    RecordResult(log, stars, team.score);
    // The largest number of bonus cards is kept whatever the stars of this play, and SweepMission
    // pays out by it.
    log["bonus_cards"] = std::max(log["bonus_cards"].Int(), team.bonusCards);
    ShowMission(call);
}

// A sweep takes all of the day's plays that are left, with the best bonus so far.
static void SweepMission(Call& call) {
    const Row& mission = RequestedMission(call);
    Node& log = LogOf(call, mission);
    if (log["stars_max"].Int() != MaxStars || mission.Int("type") != CardMissionKind) throw Refused{INVALID_ACTION};
    // The number is taken before paying, because PayForPlays raises "cnt". With a limit of 5 and 2
    // plays used, it is 3.
    long plays = PlaysLeft(call, mission);
    PayForPlays(call, mission, plays);
    // Each play makes its own drops and adds its own entry to the answer's rewards.
    for (long play = 0; play < plays; ++play) GiveForPlay(call, mission, log["bonus_cards"].Int());
    log["stars"] = MaxStars;
    DescribeMission(call, mission);
    LogSweep(call, log);
    ShowMission(call);
}

static void BuyPlays(Call& call) {
    const Row& mission = RequestedMission(call);
    // Plays can be bought only when none are left, so no remaining play is lost when the count is
    // set back.
    if (mission.Int("type") != CardMissionKind || PlaysLeft(call, mission) > 0) throw Refused{INVALID_ACTION};
    Pay(call, {GoodsType(mission.Int("limit_reset_type")), 0, mission.Int("limit_reset_value")});
    LogOf(call, mission)["cnt"] = 0;
    DescribeMission(call, mission);
    call.data["ms"]["cur"] = MissionRecord(call, mission);
}

// Hooks.

// The coins outlast a round, since they are items.
static void BeginDay(Call& call) {
    // A new round replaces the whole state: logs, taken steps, gathered coins and a play that was
    // under way.
    if (State(call)["round"].Int() != Round(call)) State(call) = Json::Object({{"round", Round(call)}, {"unseen", 1}});
    // Within a round only the count of plays starts again each day. Stars and the best bonus stay,
    // so a mission can still be swept.
    for (Node& log : State(call)["missions"].Items()) log["cnt"] = 0;
}

static void ListEvent(Call& call) {
    call.data["main"]["event_mission"] = Json::Object({{"id", Event(call).Int("event_id")}, {"remain_time", SecondsLeft(call)}});
}

static const RegisteredFeature eventStage({.packets = {{PacketId::EVENT_STAGE, ShowEvent},
                                                       {PacketId::EVENT_STAGE_LIST, ListMissions},
                                                       {PacketId::EVENT_STAGE_INFO, ShowMission},
                                                       {PacketId::EVENT_STAGE_START, StartMission},
                                                       {PacketId::EVNET_STAGE_REWARD, FinishMission},
                                                       {PacketId::EVENT_STAGE_AUTO, SweepMission},
                                                       {PacketId::EVENT_STAGE_RESET, BuyPlays},
                                                       {PacketId::EVENT_STAGE_ACHIEVE_REWARD, ClaimStep}},
                                           .onNewDay = BeginDay,
                                           .onTop = ListEvent});

} // namespace server
