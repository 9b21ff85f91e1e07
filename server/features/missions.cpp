// The missions of the group's story, of the members' stories and of the second season.
// A player's "missions" are the play logs, "chapters" the star rewards taken, and "started" the play that has been paid for.
#include "server/events.h"
#include "server/feature.h"
#include "server/goods.h"
#include "server/mission_log.h"
#include "server/mission_score.h"
#include "server/season_score.h"
#include <algorithm>

namespace server {
namespace {

// Runs the three stories through one set of handlers. A Mission pairs a table row with its mode
// and translates column names, so the same code can read each table. StartMission checks, charges
// and notes the play in "started"; FinishMission accepts only that mission, scores the team,
// updates the play log, gives the rewards and opens what follows. SweepMission does without that
// pair, but needs a log marked "auto1". The logs keep the best stars and the day's play count,
// which a new day sets back to 0.
constexpr int SlotCount = 7;
constexpr long StoryExperience = 30, StoryGold = 200, StoryGems = 5, StoryIntimacy = 40;

enum Mode { GroupStory = 0, MemberStory = 1, SecondSeason = 2 };

} // namespace

// Where a story is named by its member, these two stand for the stories of the whole group.
constexpr long WholeGroup = 0, SecondSeasonGroup = 10;

// The tables of the first season name their columns alike, after a word of their own. The second season's has other names for some.
static std::string ColumnName(Mode mode, const std::string& column) {
    // A column that is missing here keeps the name the caller gives, as "Feather" does.
    static const std::map<std::string, std::string> seasonNames = {
        {"Att", "StageType"},          {"Next", "Mission_NextMission"}, {"Diss", "MissionAutoLimit"},
        {"Limit", "MissionPlayLimit"}, {"Reset", "PlayLimitResetType"}, {"Reset_Vol", "PlayLimitResetValue"}};
    if (mode == SecondSeason) return seasonNames.contains(column) ? seasonNames.at(column) : column;
    std::string word = mode == MemberStory ? "Scenario" : "Mission";
    // "Att" becomes "Mission_Att" or "Scenario_Att". "Next" takes the word twice:
    // "Mission_NextMission" and "Scenario_NextScenario".
    return word + "_" + (column == "Next" ? column + word : column);
}

namespace {

// A row of any of the three mission tables.
struct Mission {
    long Id() const { return row.Id(); }

    long Int(const std::string& column) const { return row.Int(ColumnName(mode, column)); }

    long NextId() const { return Int("Next"); }

    long ChapterId() const { return Int("ChapterNo"); }

    // A mission without cards is a story to read: it has no team and no score, and finishing it
    // counts as three stars.
    bool HasCards() const { return Int("Att") == CardMissionKind; }

    bool IsMembers() const { return mode == MemberStory; }

    // 0 means no limit, which holds for the whole group story.
    long DailyLimit() const { return mode == GroupStory ? 0 : Int("Limit"); }

    // The row is held by reference, so a Mission must not outlive its table.
    const Row& row;
    Mode mode;
};

} // namespace

static const Table& MissionTable(const Call& call, Mode mode) {
    // Indexed by mode, so the order must follow the values of Mode; the same goes for the names in
    // ChapterTable.
    constexpr const char* Names[] = {"Mainstream_Mission", "Scenario_Mission", "anotherstory_mission"};
    return call.Table(Names[mode]);
}

static const Table& ChapterTable(const Call& call, Mode mode) {
    constexpr const char* Names[] = {"Mainstream_Chapter", "Scenario_Chapter", "anotherstory_chapter"};
    return call.Table(Names[mode]);
}

static Mission FindMission(const Call& call, long id) {
    // The tables are tried in turn, so an id that stood in two of them would belong to the
    // earlier. The second season comes last, and its At deals with an unknown id.
    for (Mode mode : {GroupStory, MemberStory})
        if (const Row* row = MissionTable(call, mode).Find(id)) return {*row, mode};
    return {MissionTable(call, SecondSeason).At(id), SecondSeason};
}

static const Row& ChapterOf(const Call& call, const Mission& mission) { return ChapterTable(call, mission.mode).At(mission.ChapterId()); }

// A mission of the second season is its own concept.
static const Row& ConceptOf(const Call& call, const Mission& mission) {
    if (mission.mode == SecondSeason) return mission.row;
    return call.Table(mission.IsMembers() ? "Scenario_Concept" : "Mainstream_Concept").At(mission.Int("Concept"));
}

static long MemberOf(const Call& call, const Mission& mission) {
    if (mission.IsMembers()) return ChapterOf(call, mission).Int("ScenarioC_QUELT");
    return mission.mode == SecondSeason ? SecondSeasonGroup : WholeGroup;
}

// The reverse of MemberOf. Members' own numbers must stay clear of 0 and 10, or their stories
// would be taken for a group's.
static Mode ModeOfStory(long member) {
    if (member == WholeGroup) return GroupStory;
    return member == SecondSeasonGroup ? SecondSeason : MemberStory;
}

// Returns the missions of a story in their order.
static std::vector<Mission> StoryOf(const Call& call, long member) {
    Mode mode = ModeOfStory(member);
    std::vector<Mission> story;
    // The order is that of the table rows. StoryRecord, DescribeProgress and ReadSavedProgress
    // rely on it to tell how far a player has come.
    for (const Row& row : MissionTable(call, mode).Rows())
        if (Mission mission{row, mode}; MemberOf(call, mission) == member) story.push_back(mission);
    return story;
}

static std::vector<Mission> MissionsOfChapter(const Call& call, long chapter, Mode mode) {
    std::vector<Mission> missions;
    for (const Row* row : MissionTable(call, mode).Where(ColumnName(mode, "ChapterNo"), chapter)) missions.push_back({*row, mode});
    return missions;
}

static Mode RequestedMode(const Call& call) {
    long mode = call.request["mode"].Int(GroupStory);
    // The range is checked before the cast because the mode later indexes the arrays of table
    // names.
    if (mode < GroupStory || mode > SecondSeason) throw Refused{INVALID_ARGUMENT};
    return Mode(mode);
}

static Mission RequestedMission(const Call& call) {
    Mode mode = RequestedMode(call);
    return {MissionTable(call, mode).At(call.request["mission"].Int()), mode};
}

// Progress.

static Node& LogOf(Call& call, const Mission& mission) {
    // Creates the log if there is none, so even asking for the plays left adds one. Code that must
    // not do so uses Find.
    Node& log = call.player["missions"].FindOrAdd("gdid", mission.Id());
    log["idx"] = mission.Id();
    return log;
}

static long SecondsLocked(const Call& call, long mission) {
    const Node* lock = call.player["mission_locks"].Find("gdid", mission);
    // Locks are not deleted when they run out; a time in the past simply counts as 0.
    return lock ? std::max((*lock)["until"].Int() - call.now, 0L) : 0;
}

static void AnswerLock(Call& call, long mission) {
    // The answer has room for one lock. If several missions of a chapter are locked, the last one
    // written stands.
    if (long seconds = SecondsLocked(call, mission))
        call.data["ms"]["timelock"] = Json::Object({{"gdid", mission}, {"remain_time", seconds}});
}

static bool HasIntimacyFor(const Call& call, const Row& memberChapter) {
    const Node* friendship = call.Info()["intimacy"].Find("btid", memberChapter.Int("ScenarioC_QUELT"));
    // A member with whom no friendship is recorded fails the check, whatever level the chapter
    // asks for.
    return friendship && (*friendship)["lv"].Int() >= memberChapter.Int("ScenarioC_Intimacy");
}

// Refuses the packet unless the player has reached the mission and meets its chapter's requirement.
static void CheckOpen(const Call& call, const Mission& mission) {
    // "Next" points forward, so the missions before this one are the rows that name it. Each needs
    // at least one star; a story's first mission has none before it and passes.
    for (const Row* before : MissionTable(call, mission.mode).Where(ColumnName(mission.mode, "Next"), mission.Id()))
        if (BestStars(call, before->Id()) == 0) throw Refused{INVALID_ACTION};
    if (SecondsLocked(call, mission.Id()) > 0) throw Refused{INVALID_ACTION};
    if (mission.mode == SecondSeason && !IsSecondSeasonOpen(call)) throw Refused{INVALID_ACTION};
    if (mission.mode == SecondSeason && !IsCloseEnoughFor(call, ChapterOf(call, mission))) throw Refused{LEAKAGE_INTIMACY};
    if (mission.mode == GroupStory && call.Info()["lv"].Int() < ChapterOf(call, mission).Int("Chapter_Open")) throw Refused{LEAKAGE_LV};
    if (mission.IsMembers() && !HasIntimacyFor(call, ChapterOf(call, mission))) throw Refused{LEAKAGE_INTIMACY};
}

// Returns the story's first mission without a star, or its last one.
static Json StoryRecord(const Call& call, long member) {
    long current = 0;
    for (const Mission& mission : StoryOf(call, member)) {
        // Set before the test, so the loop leaves behind either the first mission without a star
        // or the last of the story. Stars of 3, 2 and 0 give the third mission; an empty story
        // gives id 0.
        current = mission.Id();
        if (BestStars(call, current) == 0) break;
    }
    long stars = BestStars(call, current);
    return Json::Object({{"idx", current}, {"gdid", current}, {"open", 1}, {"stars", stars}, {"stars_max", stars}});
}

// The game logs' eight progress markers are the furthest cleared missions of the group's story and of each member's, or 0.
static void DescribeProgress(Call& call) {
    for (long member = WholeGroup; member <= MemberCount; ++member) {
        // The loop does not stop at a gap, so the last cleared mission in story order counts. The
        // group's marker is "Topclear1" and that of member 3 is "Topclear4".
        long furthest = 0;
        for (const Mission& mission : StoryOf(call, member))
            if (BestStars(call, mission.Id()) > 0) furthest = mission.Id();
        call.LogContext()["Topclear" + std::to_string(member + 1)] = furthest;
    }
}

static void DescribeChapter(Call& call, const Row& chapter, Mode mode) {
    // Indexed by mode, like the table names.
    constexpr LoggedStory Stories[] = {LoggedStory::Group, LoggedStory::Member, LoggedStory::SecondSeason};
    long member = WholeGroup;
    if (mode != GroupStory) member = chapter.Int(mode == MemberStory ? "ScenarioC_QUELT" : "Chapter_Quelt");
    LogChapter(call, Stories[mode], member, chapter.Id());
}

static void DescribeMission(Call& call, const Mission& mission) {
    DescribeChapter(call, ChapterOf(call, mission), mission.mode);
    LogMission(call, mission.Id(), mission.Int("Att"));
}

static void ListStories(Call& call) {
    DescribeProgress(call);
    call.data["main"]["mainstream"]["norm"] = StoryRecord(call, WholeGroup);
    call.data["main"]["another2"] = StoryRecord(call, SecondSeasonGroup);
    for (int member = 1; member <= MemberCount; ++member)
        call.data["main"]["scenario"]["member" + std::to_string(member)] = StoryRecord(call, member);
}

// Chapters.

static void AnswerChapter(Call& call, long chapter, Mode mode) {
    Node& answer = call.data["ms"];
    // This replaces the whole "ms" answer, so it must come before AnswerLock writes its lock
    // there.
    answer = Json::Object({{"list", Json::List()}, {"reset_time", call.SecondsToNextDay()}});
    if (const Node* rewards = call.player["chapters"].Find("gdid", chapter)) answer["cur"] = *rewards;
    for (const Mission& mission : MissionsOfChapter(call, chapter, mode)) {
        // Find adds nothing, so a mission without a log is left out of the list.
        if (const Node* log = call.player["missions"].Find("gdid", mission.Id())) answer["list"].Append(*log);
        AnswerLock(call, mission.Id());
    }
}

static void ShowChapter(Call& call) {
    Mode mode = RequestedMode(call);
    // Looking the chapter up first makes sure that the id belongs to the table of the requested
    // mode.
    AnswerChapter(call, ChapterTable(call, mode).At(call.request["chapter"].Int()).Id(), mode);
}

// This request's mode says nothing: it is 1 for the group's story too.
static void ShowChapterOfMission(Call& call) {
    Mission mission = FindMission(call, call.request["mission"].Int());
    AnswerChapter(call, mission.ChapterId(), mission.mode);
}

namespace {

// One step of a chapter's star rewards.
struct Tier {
    long stars;
    std::vector<Goods> goods;
};

} // namespace

// The second season has a fourth step, a film, which the game plays once it is marked as taken.
static Tier TierOf(const Row& chapter, Mode mode, long number) {
    constexpr const char* Ordinals[] = {"1st", "2nd", "3rd"};
    constexpr long FilmTier = 4;
    // The film has a price in stars but no goods, so claiming it does no more than mark it as
    // taken.
    if (mode == SecondSeason && number == FilmTier) return {chapter.Int("Chapter_GetStar_Special"), {}};
    // Guards the index into Ordinals below, and refuses a fourth step for the first season's
    // stories.
    if (number < 1 || number >= FilmTier) throw Refused{INVALID_ARGUMENT};
    if (mode == SecondSeason) {
        // Number 2 reads its stars from "Chapter_GetStar_02" and its goods from columns such as
        // "GetStar_02_RewardType_0#".
        std::string name = "GetStar_0" + std::to_string(number);
        return {chapter.Int("Chapter_" + name),
                RewardsOfRow(chapter, name + "_RewardType_0#", name + "_RewardID_0#", name + "_RewardValue_0#")};
    }
    // Number 2 reads "2nd_Score" and columns such as "2nd_Product_Type_#".
    std::string name = Ordinals[number - 1];
    return {chapter.Int(name + "_Score"),
            RewardsOfRow(chapter, name + "_Product_Type_#", name + "_Product_ID_#", name + "_Product_Count_#")};
}

static void ClaimChapterReward(Call& call) {
    Mode mode = RequestedMode(call);
    const Row& chapter = ChapterTable(call, mode).At(call.request["chapter"].Int());
    long number = call.request["reward"].Int();
    Tier tier = TierOf(chapter, mode, number);

    // Reading a story records three stars too, so only card missions are added up.
    long stars = 0;
    for (const Mission& mission : MissionsOfChapter(call, chapter.Id(), mode))
        if (mission.HasCards()) stars += BestStars(call, mission.Id());
    Node& taken = call.player["chapters"].FindOrAdd("gdid", chapter.Id())["reward" + std::to_string(number)];
    // Each step is judged by itself, so a player with enough stars may take the third before the
    // first.
    if (taken.Int() != 0 || stars < tier.stars) throw Refused{INVALID_ACTION};
    taken = 1;
    DescribeChapter(call, chapter, mode);
    call.LogContext()["StarCount"] = tier.stars;
    call.LogContext()["MyStarCount"] = stars;
    Give(call, tier.goods);
}

// Plays.

static long PlaysLeft(Call& call, const Mission& mission) { return mission.DailyLimit() - LogOf(call, mission)["cnt"].Int(); }

static void PayForPlays(Call& call, const Mission& mission, long plays) {
    // With a limit of 3 and 2 plays made, one more is allowed, but a request for 2 is refused as a
    // whole.
    if (mission.DailyLimit() > 0 && PlaysLeft(call, mission) < plays) throw Refused{EXCEED_MAX_COUNT};
    bool isFree = mission.mode == SecondSeason && mission.HasCards() && IsFirstSeasonPlayDue(call);
    // A cost of 0 skips Pay, whether the mission is free now or has no price.
    if (long cost = isFree ? 0 : plays * mission.Int("Feather")) Pay(call, {GoodsType::AP, 0, cost});
    // Counted after Pay, so a refused payment uses up none of the day's plays. A free play counts
    // like any other.
    LogOf(call, mission)["cnt"] += plays;
}

static void StartMission(Call& call) {
    Mission mission = RequestedMission(call);
    CheckOpen(call, mission);
    PayForPlays(call, mission, 1);
    DescribeMission(call, mission);
    LogStart(call, LogOf(call, mission));
    // One play can be open at a time: starting another mission replaces this record, and the
    // earlier play can no longer be finished.
    call.player["started"] = Json::Object({{"gdid", mission.Id()}});
    // The condition is kept with the play, so the score uses what was in force at the start even
    // if it changes before the finish.
    if (Json condition = ConditionInForce(call)) call.player["started"]["condition"] = condition;
}

static long ScoreOfTeam(Call& call, const Mission& mission) {
    const Row& goal = ConceptOf(call, mission);
    // The second season's concept is the mission row itself, whose columns lack the prefix.
    std::string prefix = mission.mode == SecondSeason ? "" : "Concept_";
    PartWeights weights;
    for (size_t part = 0; part < weights.size(); ++part) weights[part] = goal.Int(prefix + "Para" + std::to_string(part + 1));
    size_t slots = 0;
    // Each card column that is not 0 opens one slot: five such columns allow teams of 1 to 5
    // cards. A smaller team is accepted, an empty one is not.
    for (int slot = 1; slot <= SlotCount; ++slot) slots += goal.Int(prefix + "Card" + std::to_string(slot)) != 0;
    std::vector<const Node*> team = RequestedCards(call);
    if (team.empty() || team.size() > slots) throw Refused{INVALID_ARGUMENT};

    return TeamScore(call, team, weights, call.player["started"]["condition"]);
}

static long StarsFor(const Call& call, const Mission& mission, long score) {
    // In the second season the stars depend on the cards played as well as on the score.
    // ScoreOfTeam has already refused a team of the wrong size.
    if (mission.mode == SecondSeason) return StarsNearGoal(call, mission.row, RequestedCards(call), score);
    return StarsReached(ConceptOf(call, mission), "Mission_Score", score);
}

static std::vector<Goods> CardMissionRewards(Call& call, const Mission& mission) {
    const Row& goal = ConceptOf(call, mission);
    // The 1 makes the upper bound reachable: a minimum of 100 and a maximum of 150 roll 0 to 50,
    // which gives 100 to 150 gold.
    long gold = goal.Int("reward_gold_min") + call.Random(goal.Int("reward_gold_max") - goal.Int("reward_gold_min") + 1);
    long experience = goal.Int(mission.mode == SecondSeason ? "ClearAccountExp" : "Concept_AccountExp");
    std::vector<Goods> goods = {{GoodsType::ACCOUNT_EXP, 0, experience}, {GoodsType::GOLD, 0, gold}};
    // An index of 0 means that the mission has no such drop table.
    for (const char* box : {"droptabl_index_1", "droptabl_index_2"})
        if (goal.Int(box) > 0) std::ranges::copy(Drop(call, goal.Int(box)), std::back_inserter(goods));
    return goods;
}

static std::vector<Goods> FirstReadingRewards(const Call& call, const Mission& mission) {
    std::vector<Goods> goods = {
        {GoodsType::ACCOUNT_EXP, 0, StoryExperience}, {GoodsType::GOLD, 0, StoryGold}, {GoodsType::GEM, 0, StoryGems}};
    if (mission.IsMembers()) goods.push_back({GoodsType::INTIMACY_EXP, MemberOf(call, mission), StoryIntimacy});
    return goods;
}

// The game shows a play's gold only if its record has a list of items.
static void GiveForPlay(Call& call, const std::vector<Goods>& goods) {
    Node& record = call.data["ms"]["rw"].Append(Give(call, RaisedByHotTimes(call, goods)));
    // This call is not idle: it makes sure that the record has a list of items, even an empty one.
    record["items"].Items();
}

// The game shows only the first intimacy gain of an answer, so that of all plays is given as one.
static void GiveForCardPlays(Call& call, const Mission& mission, long plays) {
    // Each play rolls its own gold and drops and gets its own record, so a sweep of 3 answers with
    // three.
    for (long play = 0; play < plays; ++play) GiveForPlay(call, CardMissionRewards(call, mission));
    // Five plays at 4 points are given as one gain of 20. Unlike the play's other rewards, it does
    // not pass through RaisedByHotTimes.
    if (mission.IsMembers())
        Give(call, {{GoodsType::INTIMACY_EXP, MemberOf(call, mission), plays * ConceptOf(call, mission).Int("Concept_Intimacy")}});
}

static void TellOfClears(Call& call, const Mission& mission, long count) {
    call.Did({mission.HasCards() ? "mission_cleared" : "story_read", count, mission.Id()});
    if (mission.IsMembers()) call.Did({"member_mission_cleared", count, MemberOf(call, mission)});
}

static void OpenWhatFollows(Call& call, const Mission& mission) {
    call.Did({"mission_first_cleared", 1, mission.Id()});
    // The caller has already recorded the play, so the progress markers include this mission.
    DescribeProgress(call);
    const Row* nextRow = MissionTable(call, mission.mode).Find(mission.NextId());
    // The chapter is over when no mission follows, or when the next one belongs to another
    // chapter.
    if (!nextRow || Mission{*nextRow, mission.mode}.ChapterId() != mission.ChapterId()) {
        call.data["ms"]["is_last"] = 1;
        call.Did({"chapter_cleared", 1, mission.ChapterId()});
    }
    // Only members' stories have waits. Without a next row the wait is 0, and the return below
    // then keeps the null pointer from being used.
    long wait = nextRow && mission.IsMembers() ? nextRow->Int("StageOpenCountdown") : 0;
    if (wait == 0) return;
    call.player["mission_locks"].FindOrAdd("gdid", nextRow->Id())["until"] = call.now + wait;
    AnswerLock(call, nextRow->Id());
}

// Three stars allow sweeps.
static void RecordPlay(Call& call, const Mission& mission, long stars, long score) {
    Node& log = LogOf(call, mission);
    RecordResult(log, stars, score);
    // Judged by the best result, so a weaker play later does not take the sweep away.
    log["auto1"] = int(mission.HasCards() && log["stars_max"].Int() == MaxStars);
}

// Notes the achievement rate of a play of the second season. The first play that reaches the mission's mark earns its special reward.
static void RecordRate(Call& call, const Mission& mission, long score, bool isWon) {
    constexpr long PointsPerPercent = 100;
    Node& log = LogOf(call, mission);
    // The old percentage has to be read before it is overwritten below, as the reward depends on
    // crossing the mark.
    long rate = AchievementRate(mission.row, score), before = log["percent"].Int(), mark = mission.Int("First_Clear_Point");
    log["percent_cur"] = rate;
    // A lost play shows its rate in "percent_cur" but leaves the best one alone.
    if (!isWon) return;
    log["percent"] = std::max(before, rate);
    // The mark is in hundredths of a percent. With a mark of 8000, going from 75 to 82 crosses it,
    // as 7500 is below and 8200 above. The best rate never falls, so the reward comes once.
    if (mark > 0 && before * PointsPerPercent < mark && rate * PointsPerPercent >= mark)
        Give(call, {GoodsOf(mission.row, "reward_type", "reward_id", "reward_count")});
}

static void FinishMission(Call& call) {
    Mission mission = RequestedMission(call);
    // Ties the result to a play that was checked and paid for by StartMission.
    if (call.player["started"]["gdid"].Int() != mission.Id()) throw Refused{INVALID_ACTION};
    long score = mission.HasCards() ? ScoreOfTeam(call, mission) : 0;
    long stars = mission.HasCards() ? StarsFor(call, mission, score) : MaxStars;
    // Read before RecordPlay changes the log; the costume, the stars earned and the opening of the
    // next mission all depend on the old value.
    long starsBefore = BestStars(call, mission.Id());
    // Emptied so that one start cannot be finished twice. ScoreOfTeam must run before this, since
    // it reads the condition kept in "started".
    call.player["started"] = Json::Object();
    DescribeMission(call, mission);
    LogResult(call, LogOf(call, mission), stars, score);
    RecordPlay(call, mission, stars, score);
    if (mission.mode == SecondSeason && mission.HasCards()) RecordRate(call, mission, score, stars > 0);
    call.data["ms"]["cur"] = LogOf(call, mission);
    // A play without a star is logged and answered, but earns nothing and opens nothing.
    if (stars == 0) return;

    // Card missions pay on every successful play, a story only on its first reading.
    if (mission.HasCards()) GiveForCardPlays(call, mission, 1);
    else if (starsBefore == 0) GiveForPlay(call, FirstReadingRewards(call, mission));
    long costume = mission.mode == SecondSeason ? 0 : mission.Int("Star_index2");
    // The costume belongs to the first time the mission reaches three stars, whether in one play
    // or after weaker ones.
    if (costume > 0 && stars == MaxStars && starsBefore < MaxStars) Give(call, {{GoodsType::COSTUME, costume, 1}});
    TellOfClears(call, mission, 1);
    // Only the gain counts: going from 2 stars to 3 reports 1.
    if (mission.HasCards() && stars > starsBefore) call.Did({"stars_earned", stars - starsBefore, mission.Id()});
    if (starsBefore == 0) OpenWhatFollows(call, mission);
}

// A sweep is as long as the mission, the action points and the day's plays allow.
static void SweepMission(Call& call) {
    Mission mission = RequestedMission(call);
    // A mission without a price is refused here, which also keeps the division below from dividing
    // by zero.
    if (LogOf(call, mission)["auto1"].Int() != 1 || mission.Int("Feather") < 1) throw Refused{INVALID_ACTION};
    // With a "Diss" of 10, 47 action points and a price of 6, the points allow 7 plays; if 3 are
    // left today, the sweep makes 3.
    long plays = std::min(mission.Int("Diss"), Owned(call, GoodsType::AP) / mission.Int("Feather"));
    if (mission.DailyLimit() > 0) plays = std::min(plays, PlaysLeft(call, mission));
    PayForPlays(call, mission, std::max(plays, 1L)); // Without a play, this refuses with the reason.
    GiveForCardPlays(call, mission, plays);
    Node& log = LogOf(call, mission);
    // Passing the best score again with three stars keeps the sweep from posing as a new result.
    RecordPlay(call, mission, MaxStars, log["score_max"].Int());
    call.data["ms"]["cur"] = log;
    DescribeMission(call, mission);
    LogSweep(call, log);
    TellOfClears(call, mission, plays);
    call.Did({"mission_swept", plays, mission.Id()});
}

static void BuyPlays(Call& call) {
    Mission mission = RequestedMission(call);
    // More plays can be bought only when the day's are used up, and a mission without a limit has
    // none to sell.
    if (mission.DailyLimit() == 0 || PlaysLeft(call, mission) > 0) throw Refused{INVALID_ACTION};
    Pay(call, {GoodsType(mission.Int("Reset")), 0, mission.Int("Reset_Vol")});
    // One payment brings back the full daily limit, however many plays that is.
    LogOf(call, mission)["cnt"] = 0;
    DescribeMission(call, mission);
}

static void ResetPlayCounts(Call& call) {
    for (Node& log : call.player["missions"].Items()) log["cnt"] = 0;
}

// A saved player's "cleared" lists missions. Each one's story is cleared up to and including it, with three stars.
static void ReadSavedProgress(Call& call, const Json& file) {
    const Node cleared = file["cleared"];
    for (const Node& last : cleared.Items()) {
        for (const Mission& mission : StoryOf(call, MemberOf(call, FindMission(call, last.Int())))) {
            // A card mission is given the score that its table sets for three stars, so stars and
            // score agree; a story gets 0.
            const char* bestScore = mission.mode == SecondSeason ? "ClearScoreGoal" : "Mission_Score3";
            RecordPlay(call, mission, MaxStars, mission.HasCards() ? ConceptOf(call, mission).Int(bestScore) : 0);
            // The test follows the recording, so the named mission itself is cleared too.
            if (mission.Id() == last.Int()) break;
        }
    }
    // Each id must be a mission of a member's story, because the row found is used without a test.
    // The wait starts in full from now.
    const Node locked = file["locked"];
    for (const Node& id : locked.Items())
        call.player["mission_locks"].FindOrAdd("gdid", id.Int())["until"] =
            call.now + MissionTable(call, MemberStory).Find(id.Int())->Int("StageOpenCountdown");
}

static const RegisteredFeature missions({.packets = {{PacketId::CHAPTER_PLAYDATA, ShowChapter},
                                                     {PacketId::MISSION_INFO, ShowChapterOfMission},
                                                     {PacketId::CHAPTER_REWARD, ClaimChapterReward},
                                                     {PacketId::MISSION_START, StartMission},
                                                     {PacketId::MISSION_REWARD, FinishMission},
                                                     {PacketId::MISSION_AUTO, SweepMission},
                                                     {PacketId::MISSION_COUNT_BUY, BuyPlays}},
                                         .onSavedPlayer = ReadSavedProgress,
                                         .onNewDay = ResetPlayCounts,
                                         .onLogin = DescribeProgress,
                                         .onTop = ListStories});

} // namespace server
