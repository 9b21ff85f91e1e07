/*
 * Plays the game as a person with limited time would, by sending requests through the client and
 * reading the saved state that results. Visit drives everything: Collect does the chores that come
 * once per visit, and then a loop claims rewards and picks one activity at a time until nothing is
 * left or time runs out. Time is simulated: Spend moves the client's clock, and visitEnds marks
 * where the visit stops. Most decisions are tried rather than predicted, so a refused request
 * simply means that the next choice gets its turn. What opens on the way is gathered in news until
 * TakeNews empties it.
 */
#include "tools/economy/player.h"
#include "server/mission_score.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <sstream>

namespace economy {

using server::MaxStars, server::Row;

// How long things take, in seconds.
constexpr long Morning = 60, ReadStory = 120, PlayMission = 45, SweepMissions = 12, AnswerEvent = 50, TrainTeam = 30, VisitAgency = 40;

constexpr long LastTutorialStep = 2100, TutorialDrawStep = 1500, SeasonOpening = 40, FirstSeasonCardMission = 50;
constexpr long PracticeBooks[] = {101600001, 101600002, 101600003};
constexpr int MemberCount = 7, TeamSlots = 7, AgencyLines = 4;

static Json Members(std::vector<std::pair<std::string, Json>> members) { return Json::Object(std::move(members)); }

Player::Player(server::Tables& tables, const std::string& content, const std::string& folder, long now, unsigned seed)
    : client(content, folder, now, seed), tables(tables), stories(AllStories(tables)) {}

// An item without an entry counts as 0, so callers needn't tell "never owned" from "used up".
long Player::Items(long id) {
    const Node* item = Saved()["items"].Find("gdid", id);
    return item ? (*item)["cnt"].Int() : 0;
}

// A mission without a log has 0 stars, just like one that was played without winning any. Callers
// read 0 as "not won yet" and anything above as won.
long Player::Stars(long mission) {
    const Node* log = Saved()["missions"].Find("gdid", mission);
    return log ? (*log)["stars_max"].Int() : 0;
}

// The clock moves even if the activity overruns the visit: an activity once begun is counted in
// full, and only the next one is prevented.
bool Player::Spend(long seconds) {
    client.now += seconds;
    return client.now < visitEnds;
}

// The exchange leaves the list empty, so each piece of news is handed out once.
std::vector<std::string> Player::TakeNews() { return std::exchange(news, {}); }

// The tutorial's draw has to fall between the steps up to TutorialDrawStep and the later ones. The
// second loop walks all rows again, so the early steps are sent twice, and the closing step comes
// last.
void Player::FinishTutorial() {
    for (const Row& gift : tables.Get("TutorialGifts").Rows())
        if (gift.Int("Step") <= TutorialDrawStep) client.Do(PacketId::TUTORIAL_STEP_SAVE, Members({{"tutorial", gift.Int("Step")}}));
    client.Do(PacketId::GACHA_TUTORIAL);
    for (const Row& gift : tables.Get("TutorialGifts").Rows())
        client.Do(PacketId::TUTORIAL_STEP_SAVE, Members({{"tutorial", gift.Int("Step")}}));
    client.Do(PacketId::TUTORIAL_STEP_SAVE, Members({{"tutorial", LastTutorialStep}}));
}

// The chores in Collect spend time as well, so a short visit can be over before the loop begins.
// Rewards are claimed before each choice, because what they bring can make the next activity
// possible, and once more at the end for the last activity.
void Player::Visit(long seconds) {
    visitEnds = client.now + seconds;
    Collect();
    bool hasTime = Spend(Morning);
    while (hasTime) {
        ClaimRewards();
        bool isOverfull = Have("ap") > Have("ap_max");
        // The order is the priority, and evaluation stops at the first activity that succeeds.
        // Feathers above their maximum are swept away first; otherwise sweeping is the last
        // resort, after the phone and the stories.
        bool isBusy = (isOverfull && Sweep()) || AnswerPhone() || ContinueStories() || Sweep();
        hasTime = isBusy && client.now < visitEnds;
    }
    ClaimRewards();
    // Sets the clock to the planned end, whether the player stopped early or overran.
    client.now = visitEnds;
}

// What each visit begins with.

void Player::Collect() {
    // Both sets hold for one visit only, so a mission that was too hard, or was replayed without
    // gaining its stars, gets another chance at the next one.
    lost.clear();
    repeated.clear();
    client.Do(PacketId::ON_LOGIN);
    client.Do(PacketId::TOP);
    for (int board : {1, 2}) client.Do(PacketId::GET_ATTENDANCE, Members({{"att_id", board}}));
    client.Do(PacketId::GET_TODAYCONDITION, Members({{"type", 0}}));
    for (const char* list : {"friend_requests", "friends"}) {
        // One request names all the people, their ids joined by commas. With nobody in the list,
        // no request is sent.
        std::string names;
        for (const Node& entry : Saved()[list].Items()) names += (names.empty() ? "" : ",") + entry["uid"].Text();
        bool isRequest = list == std::string_view("friend_requests");
        if (!names.empty()) client.Do(isRequest ? PacketId::FRIEND_ACCEPT : PacketId::FRIEND_AP, Members({{"who", names}}));
    }
    if (Saved()["bingo"]["member"].Int() == 0) client.Do(PacketId::BINGO_MEMBER_SELECT, Members({{"btid", 1}}));
    client.Do(PacketId::BINGO_CHOISE, Members({{"tab", 0}}));
    // Mail comes before the draws, purchases and training, so that whatever it brings can be used
    // in the same visit.
    CollectMail();
    DrawCards();
    SpendHearts();
    SpendKeys();
    RunAgency();
    TrainCards();
    PlayFestival();
}

void Player::CollectMail() {
    // Works on a copy, because the requests in the loop can change the saved list.
    std::list<Node> mails = Saved()["mail"].Items();
    for (const Node& mail : mails) client.Do(PacketId::MAIL_READ, Members({{"idx", mail["idx"]}, {"tab", mail["tab"].Int()}}));
}

void Player::DrawCards() {
    constexpr long CardDraw = 1, ItemDraw = 5, Gold = 5, Gems = 6, SpareGold = 30000;
    for (const Row& product : tables.Get("GachaProducts").Rows()) {
        long kind = product.Int("gambling_type");
        Json free = Members({{"gdid", product.Id()}, {"for_free", 1}}), paid = Members({{"gdid", product.Id()}});
        // A free draw is tried at every visit, and its result doesn't matter: if none is due, the
        // request is just refused.
        if ((kind == CardDraw || kind == ItemDraw) && product.Int("is_freegambling")) client.Do(PacketId::GACHA_BUY, free);
        // Paid draws are limited to card products of at least ten draws that have a page type
        // other than 0.
        if (kind != CardDraw || product.Int("gambling_time") < 10 || product.Int("Page_type") == 0) continue;
        // Crystals pay for at most one purchase of each product per visit, while gold is spent in
        // a loop.
        if (product.Int("price_type") == Gems && client.Do(PacketId::GACHA_BUY, paid)) Log("ten draws for crystals");
        // The reserve is checked before the purchase, not after it: with 30000 gold one more draw
        // is tried, with 29999 none. The loop also ends when a purchase is refused.
        while (product.Int("price_type") == Gold && Have("gold") >= SpareGold && client.Do(PacketId::GACHA_BUY, paid))
            Log("ten draws for gold");
    }
}

// Hearts buy the cards that are missing, and then draw tickets.
void Player::SpendHearts() {
    constexpr long MemberCard = 11, DrawTicket = 101610002;
    // Tickets are only noted in the first pass and bought in the second, since buying them until
    // the hearts run out would leave nothing for missing cards further down the shop.
    std::vector<const Row*> tickets;
    for (const Row* product : tables.Get("ShopProducts").Where("Price_ID", Hearts)) {
        std::vector<const Row*> contents = tables.Get("ShopContents").Where("Product", product->Id());
        if (contents.empty()) continue;
        // A product is judged by its first content alone.
        long good = contents.front()->Int("Item");
        if (good == DrawTicket) tickets.push_back(product);
        if (contents.front()->Int("Type") != MemberCard || Saved()["mcards"].Find("gdid", good)) continue;
        if (client.Do(PacketId::SHOP_BUY, Members({{"gdid", product->Id()}, {"cnt", 1}}))) Log("a card for hearts");
    }
    for (const Row* ticket : tickets)
        while (client.Do(PacketId::SHOP_BUY, Members({{"gdid", ticket->Id()}, {"cnt", 1}}))) Log("a ticket for hearts");
}

// The magic shop sells what a card's evolution needs.
void Player::SpendKeys() {
    client.Do(PacketId::SHOP_MAGIC_OPEN, Members({{"type", 0}}));
    // The copy keeps the doors and their remaining counts as they were when the shop opened.
    // Counting pieces against that number bounds the loop, and the first refused purchase ends it
    // for this door.
    for (const Node& door : std::list<Node>(Saved()["magic_shop"]["doors"].Items())) {
        Json good = Members({{"btid", door["btid"]}, {"gdid", door["gdid"]}, {"cnt", 1}});
        for (long piece = 0; piece < door["remain_cnt"].Int() && client.Do(PacketId::SHOP_MAGIC_BUY, good);) ++piece;
    }
}

// Rewards.

void Player::ClaimRewards() {
    // Asks for every reward in the tables without checking whether it has been earned, and leaves
    // that decision to the answer. Only the main quests look at the result, because they are
    // reported as news.
    for (const Row& quest : tables.Get("QuestData").Rows()) client.Do(PacketId::QUEST_REWARD, Members({{"idx", quest.Id()}}));
    for (const Row& quest : tables.Get("mainquest").Rows())
        if (client.Do(PacketId::MAINQUEST_REWARD, Members({{"gdid", quest.Id()}}))) Log("main quest " + std::to_string(quest.Id()));
    for (const Row& goal : tables.Get("Achieve_Mission").Rows()) client.Do(PacketId::ACHIEVE_REWARD, Members({{"idx", goal.Id()}}));
    for (const Row& day : tables.Get("BingoDays").Rows()) client.Do(PacketId::BINGO_DAILY_MISSION_REWARD, Members({{"seq", day.Id()}}));
    for (const Row& line : tables.Get("BingoLines").Rows()) client.Do(PacketId::BINGO_BINGO_LINE_REWARD, Members({{"number", line.Id()}}));
    for (const Row& step : tables.Get("EventStageLadder").Rows())
        client.Do(PacketId::EVENT_STAGE_ACHIEVE_REWARD, Members({{"gdid", step.Id()}}));
    // Each pair joins the mode number that the request carries with the table of that mode's
    // chapters. Each chapter is asked for its three tiers.
    for (auto [mode, table] : {std::pair(0, "Mainstream_Chapter"), std::pair(1, "Scenario_Chapter"), std::pair(2, "anotherstory_chapter")})
        for (const Row& chapter : tables.Get(table).Rows())
            for (int tier = 1; tier <= 3; ++tier)
                client.Do(PacketId::CHAPTER_REWARD, Members({{"mode", mode}, {"chapter", chapter.Id()}, {"reward", tier}}));
    ClaimCardRewards();
}

void Player::ClaimCardRewards() {
    std::list<Node> cards = Saved()["mcards"].Items();
    for (const Node& card : cards) {
        int kind = 0;
        for (const char* list : {"feel_rw", "mobile_rw"}) {
            // The request numbers the two lists: 1 for feel_rw and 2 for mobile_rw.
            ++kind;
            int tier = 0;
            // The tier is the entry's position, counted from 1, and it goes up for entries that
            // aren't claimed too. States of 1, 0, 0 lead to requests for tiers 2 and 3.
            for (const Node& state : card[list].Items())
                if (++tier; state.Int(-1) == 0)
                    client.Do(PacketId::CARD_LVUP_REWARD, Members({{"gdid", card["gdid"]}, {"type", kind}, {"feel", tier}}));
        }
    }
}

// The phone.

bool Player::AnswerPhone() {
    // Looks the event up in the saved state on every call, since the loop below walks a copy that
    // doesn't change when an event is played.
    auto isDone = [this](long event) { return (*Saved()["phone"]["events"].Find("gdid", event))["done"].Int() != 0; };
    for (const Node& event : std::list<Node>(Saved()["phone"]["events"].Items())) {
        long id = event["gdid"].Int();
        if (isDone(id)) continue;
        PlayPhoneEvent(tables.Get("Mobile").At(id));
        // An event that couldn't be finished costs no time and doesn't block those after it. After
        // one finished event the method returns, so that Visit can claim rewards and check the
        // clock.
        if (!isDone(id)) continue;
        Log("phone");
        Spend(AnswerEvent);
        return true;
    }
    return false;
}

constexpr long Message = 1, Post = 4, ByPlayer = 9;

// Every type other than a message or a post is answered as a call.
static PacketId AnswerPacket(long eventType) {
    if (eventType == Message) return PacketId::MOBILE_SMS_READ;
    return eventType == Post ? PacketId::MOBILE_SNS_COMMENT : PacketId::MOBILE_CALL_ACTION;
}

// One reply to a choice, and its number among the choice's replies. Without a reply, the line is null.
struct Reply {
    const Row* line = nullptr;
    long branch = 0;
};

// Branches are counted from 1 among the replies to this choice only, in the order of the lines. On
// a tie the earlier reply stays: hearts of 1, 3 and 3 give branch 2.
static Reply KindestReply(const std::vector<const Row*>& lines, long choice) {
    Reply kindest;
    long branch = 0;
    for (const Row* line : lines) {
        if (line->Int("Choice") != choice) continue;
        ++branch;
        if (!kindest.line || line->Int("Hearts") > kindest.line->Int("Hearts")) kindest = {line, branch};
    }
    return kindest;
}

// Takes the kindest reply of each choice, and then reads to the end.
void Player::PlayPhoneEvent(const Row& event) {
    long type = event.Int("Mobile_Type");
    PacketId answer = AnswerPacket(type);
    PacketId opening = event.Int("Member") == ByPlayer ? PacketId::MOBILE_SNS_WIRTE : PacketId::MOBILE_SNS_LIST;
    if (type == Post) client.Do(opening, Members({{"gdid", event.Id()}, {"last", 0}}));

    std::vector<const Row*> lines = tables.Get("MobileLine").Where("GroupID", event.Id());
    long last = 0;
    // Here seq is a line's position counted from 1, which is why the index is one less. A Next of
    // 0, or one past the last line, ends the conversation.
    for (long seq = 1; seq != 0 && seq <= long(lines.size());) {
        const Row* line = lines[seq - 1];
        // An actor of 0 marks a choice. The chosen reply then takes the place of the line, so both
        // the last line read and the way on come from the reply. If the choice has no reply, the
        // event is left without the closing request.
        if (line->Int("Actor") == 0) {
            Reply reply = KindestReply(lines, seq);
            if (!reply.line) return;
            client.Do(answer, Members({{"gdid", event.Id()}, {"seq", seq}, {"branch", reply.branch}}));
            line = reply.line;
        }
        last = line->Int("Seq");
        seq = line->Int("Next");
    }
    // Branch -1 reports that the event was read up to its last line. Posts don't get this request.
    if (type != Post) client.Do(answer, Members({{"gdid", event.Id()}, {"seq", last}, {"branch", -1}}));
}

// Missions.

bool Player::ContinueStories() {
    // Within a story only the first mission without stars is considered, so a story never skips
    // ahead. If that mission can't be won, the next story gets its turn. One call plays at most
    // one mission.
    for (const std::vector<Mission>& story : stories) {
        auto next = std::ranges::find_if(story, [this](const Mission& mission) { return Stars(mission.Id()) == 0; });
        if (next == story.end() || lost.contains(next->Id())) continue;
        if (next->kind == StoryKind::SecondSeason && !OpenSecondSeason()) continue;
        if (Play(*next)) {
            if (!next->HasCards()) Log("story");
            return true;
        }
        // Without this entry, the visit's loop would try the same failing mission again after each
        // other activity.
        lost.insert(next->Id());
    }
    return false;
}

bool Player::OpenSecondSeason() {
    std::istringstream openPoints(tables.Setting("ANOTHERSTORY_S2_OPEN_POINT").Text("str_value"));
    // The setting is a list of mission ids separated by commas, and each of them needs at least
    // one star.
    for (std::string mission; std::getline(openPoints, mission, ',');)
        if (Stars(std::stol(mission)) == 0) return false;
    // The news is logged only while no step of this tutorial has been saved, though the request
    // below is sent on every call.
    if (Saved()["uinfo"]["tutorial_random"].Items().empty()) Log("the second season");
    return client.Do(PacketId::TUTORIAL_RANDOM_SAVE, Members({{"tutorial", SeasonOpening}}));
}

bool Player::Play(const Mission& mission) {
    Team team = mission.HasCards() ? ChooseTeam(mission) : Team();
    bool isScored = mission.HasCards() && mission.kind != StoryKind::SecondSeason;
    // Gives up before the start request when even the chosen team misses the score for the first
    // star, so a hopeless attempt costs no time. The second season isn't tested here, because its
    // team is picked to come close to a goal instead of to score high.
    if (isScored && team.score < mission.Goal(tables).Int("Mission_Score1")) return false;
    Json members = Members({{"mission", mission.Id()}, {"mode", int(mission.kind)}, {"cards", team.cards}});
    if (!client.Do(PacketId::MISSION_START, members)) return false;
    client.Do(PacketId::MISSION_REWARD, members);
    if (mission.kind == StoryKind::SecondSeason && mission.HasCards())
        client.Do(PacketId::TUTORIAL_RANDOM_SAVE, Members({{"tutorial", FirstSeasonCardMission}}));
    Spend(mission.HasCards() ? PlayMission : ReadStory);
    // Success is read from the saved stars, not from the answer to the reward request. On a replay
    // the mission already has a star, so this holds whether or not more were gained.
    return Stars(mission.Id()) > 0;
}

// Returns how much a mission counts each of the four abilities.
static std::array<double, 4> WeightsOf(const Mission& mission, server::Tables& tables) {
    constexpr double Scale = 10000;
    std::array<double, 4> weights;
    // The weights are stored in ten-thousandths: a value of 12500 counts an ability 1.25 times.
    for (size_t part = 0; part < weights.size(); ++part)
        weights[part] = double(mission.GoalValue(tables, "Para" + std::to_string(part + 1))) / Scale;
    return weights;
}

long Player::AgencyScore(const Mission& mission) {
    long score = 0;
    size_t part = 0;
    std::array<double, 4> weights = WeightsOf(mission, tables);
    // The saved abilities are matched to the weights by position, so they must be in the order of
    // Para1 to Para4 and no more than four. Each product is cut to a whole number before adding:
    // 1.25 times 101 adds 126.
    for (const Node& stat : Saved()["uinfo"]["agent"].Items()) score += long(weights[part++] * double(stat["ability"].Int()));
    return score;
}

std::vector<Player::Candidate> Player::CandidatesFor(const Mission& mission) {
    constexpr const char* Abilities[] = {"CurActive", "CurManage", "CurIdea", "CurDesign"};
    std::array<double, 4> weights = WeightsOf(mission, tables);
    std::vector<Candidate> candidates;
    for (const Node& card : Saved()["mcards"].Items()) {
        // Only cards with status 1 may join a team; FestivalTeam and BestCards keep the same rule.
        if (card["status"].Int() != 1) continue;
        double score = 0;
        for (size_t part = 0; part < weights.size(); ++part) score += weights[part] * double(card["z"][Abilities[part]].Int());
        // Unlike the agency's score, a card's is summed in full and cut to a whole number once.
        candidates.push_back({card["idx"].Text(), tables.Get("MemberCard").At(card["gdid"].Int()).Int("MemberCard_Member"), long(score)});
    }
    return candidates;
}

// Returns what each slot asks for: a member, or a larger number if any card will do. Those for a certain member come first.
static std::vector<long> SlotsOf(const Mission& mission, server::Tables& tables) {
    constexpr long NamedSlots = 100; // From here on, the hundreds name the member.
    std::vector<long> slots;
    // A value of 0 means that the slot isn't used. Smaller values stay as they are, while 305
    // becomes member 3. Sorting puts members 1 to 7 ahead of the larger numbers, so that an open
    // slot can't take the card that a named one needs.
    for (int slot = 1; slot <= TeamSlots; ++slot)
        if (long wanted = mission.GoalValue(tables, "Card" + std::to_string(slot)))
            slots.push_back(wanted < NamedSlots ? wanted : wanted / NamedSlots);
    std::ranges::sort(slots);
    return slots;
}

// Fills the slots one by one with the card nearest to a wanted score and never revises a pick, so
// the result is good but not always the best possible.
Team Player::ChooseTeam(const Mission& mission) {
    constexpr long Unfit = std::numeric_limits<long>::max();
    Team team{.score = AgencyScore(mission)};
    std::vector<Candidate> candidates = CandidatesFor(mission);
    std::vector<long> slots = SlotsOf(mission, tables);
    long goal = mission.kind == StoryKind::SecondSeason ? mission.Goal(tables).Int("ClearScoreGoal") : 0;
    for (size_t slot = 0; slot < slots.size(); ++slot) {
        // With a goal, the points still missing are shared evenly among the open slots. For a goal
        // of 1000, an agency score of 100 and three slots, the first pick aims at 300; if it
        // brings 350, the next aims at 275. Without a goal, the target is so high that the nearest
        // card is the strongest.
        long wantedScore = goal > 0 ? (goal - team.score) / long(slots.size() - slot) : std::numeric_limits<int>::max();
        auto misfit = [&](const Candidate& candidate) {
            bool isWrong = slots[slot] <= MemberCount && candidate.member != slots[slot];
            return isWrong ? Unfit : std::abs(candidate.score - wantedScore);
        };
        auto best = std::ranges::min_element(candidates, {}, misfit);
        // Stops when no cards are left or none belongs to the named member. The team is then
        // returned with fewer cards than slots, and the callers judge it by its score.
        if (best == candidates.end() || misfit(*best) == Unfit) break;
        team.score += best->score;
        team.cards += (team.cards.empty() ? "" : ",") + best->idx;
        // A card can fill only one slot. Its score and index are read above, because erasing it
        // makes best invalid.
        candidates.erase(best);
    }
    return team;
}

// Returns whether another play can win the stars that are missing.
bool Player::CanImprove(const Mission& mission) {
    const char* bestScore = mission.kind == StoryKind::SecondSeason ? "ClearScoreGoal" : "Mission_Score3";
    return Stars(mission.Id()) < MaxStars && ChooseTeam(mission).score >= mission.Goal(tables).Int(bestScore);
}

// Repeats the best mission that can be swept: the members' for their friendship and shards, then the latest of the group's.
bool Player::Sweep() {
    // Walks the stories backwards: the second season first, then the members' from the last
    // chapter, and the group's at the end. Within a story the newest mission comes first. The
    // decrement inside the condition keeps the unsigned index from passing below 0.
    for (size_t story = stories.size(); story-- > 0;) {
        for (auto mission = stories[story].rbegin(); mission != stories[story].rend(); ++mission) {
            if (!mission->HasCards() || Stars(mission->Id()) == 0) continue;
            Json members = Members({{"mission", mission->Id()}, {"mode", int(mission->kind)}});
            // Sweeping needs all stars and an accepted request. A refusal, for whatever reason,
            // moves on to an older mission.
            if (Stars(mission->Id()) == MaxStars && client.Do(PacketId::MISSION_AUTO, members)) {
                Spend(SweepMissions);
                return true;
            }
            // The mission is marked as repeated before it is played, so it gets one attempt per
            // visit even if Play fails. CanImprove comes first, so a mission that is still too
            // hard isn't marked.
            if (CanImprove(*mission) && repeated.insert(mission->Id()).second && Play(*mission)) return true;
        }
    }
    return false;
}

std::string Player::FestivalTeam(size_t size) {
    std::vector<std::pair<long, std::string>> cards;
    // A level weighs as much as 100 points of CurActive: level 20 with 50 points gives 2050, which
    // is behind level 19 with 200 points at 2100.
    for (const Node& card : Saved()["mcards"].Items())
        if (card["status"].Int() == 1) cards.emplace_back(card["lv"].Int() * 100 + card["z"]["CurActive"].Int(), card["idx"].Text());
    std::ranges::sort(cards, std::greater());
    std::string team;
    for (size_t i = 0; i < std::min(cards.size(), size); ++i) team += (i ? "," : "") + cards[i].second;
    return team;
}

void Player::PlayFestival() {
    for (const Row& mission : tables.Get("EventStageMission").Rows()) {
        Json members = Members({{"mission", mission.Id()}});
        // Sweeping is tried first, and a normal play follows only if it is refused.
        if (client.Do(PacketId::EVENT_STAGE_AUTO, members)) {
            Spend(SweepMissions);
            continue;
        }
        bool hasCards = mission.Int("type") == server::CardMissionKind;
        const Node* log = Saved()["event_stage"]["missions"].Find("gdid", mission.Id());
        // A story with stars needn't be read again, while card missions are played at every visit.
        if (!hasCards && log && (*log)["stars_max"].Int() > 0) continue;
        std::string team = hasCards ? FestivalTeam(size_t(mission.Int("slot_count"))) : "";
        // A refused start ends the festival for this visit, since the rows after it aren't tried.
        if (!client.Do(PacketId::EVENT_STAGE_START, members)) return;
        client.Do(PacketId::EVNET_STAGE_REWARD, Members({{"mission", mission.Id()}, {"cards", team}}));
        Spend(hasCards ? PlayMission : ReadStory);
    }
}

// Cards and the agency.

void Player::EvolveCards() {
    for (const Node& card : std::list<Node>(Saved()["mcards"].Items()))
        if (card["evolutable"].Int() == 1 && client.Do(PacketId::CARD_EVOLUTION, Members({{"gdid", card["gdid"]}}))) Log("evolution");
}

// The result points into the saved cards, so it must not be kept across a request that may change
// them. CardToTrain therefore builds it afresh each time.
std::map<long, const Node*> Player::BestCards() {
    auto rowOf = [this](const Node& card) -> const Row& { return tables.Get("MemberCard").At(card["gdid"].Int()); };
    std::map<long, const Node*> best;
    for (const Node& card : Saved()["mcards"].Items()) {
        if (card["status"].Int() != 1) continue;
        // The reference creates a null entry for a member seen for the first time. Of two cards
        // with the same grade, the earlier one stays.
        const Node*& chosen = best[rowOf(card).Int("MemberCard_Member")];
        if (!chosen || rowOf(card).Int("MemberCard_Grade") > rowOf(*chosen).Int("MemberCard_Grade")) chosen = &card;
    }
    return best;
}

const Node* Player::CardToTrain() {
    const Node* lowest = nullptr;
    for (const auto& [member, card] : BestCards()) {
        const Row& row = tables.Get("MemberCard").At((*card)["gdid"].Int());
        bool hasNext = row.Int("MemberCard_Change") > 0;
        // A card that can still evolve is trained only up to its evolution level, and a final card
        // up to its level limit.
        long cap = row.Int(hasNext ? "MemberCard_ChangeLV" : "MemberCard_LvLimit"), level = (*card)["lv"].Int();
        if (level < cap && (!lowest || level < (*lowest)["lv"].Int())) lowest = card;
    }
    return lowest;
}

void Player::TrainCards() {
    constexpr long BooksAtOnce = 5;
    // Evolving comes first, because an evolved card may have room for more levels. A card that
    // reaches its evolution level in the loop below waits until the next call.
    EvolveCards();
    for (long book : PracticeBooks) {
        while (Items(book) > 0) {
            // The card is chosen again after each request, so the books spread over the team
            // instead of all going to one card.
            const Node* card = CardToTrain();
            if (!card) return;
            // Twelve books are used as 5, 5 and 2.
            long count = std::min(Items(book), BooksAtOnce);
            if (!client.Do(PacketId::CARD_LVUP, Members({{"gdid", (*card)["gdid"]}, {"item1_gdid", book}, {"item1_cnt", count}}))) return;
        }
    }
    Spend(TrainTeam);
}

void Player::RunAgency() {
    client.Do(PacketId::AGENCY_TOP);
    for (int kind = 1; kind <= AgencyLines; ++kind) {
        // The finished schedule is closed before the line is read, so that the code below sees the
        // line's state after it.
        client.Do(PacketId::AGENCY_FINISH, Members({{"kind", kind}}));
        const Node* line = Saved()["agency"]["lines"].Find("kind", kind);
        if (!line || (*line)["gdid"].Int() == 0) continue;
        const Row& schedule = tables.Get("Agency_Schedule").At((*line)["gdid"].Int());
        // The free members are gathered anew for each line, because the previous line's request
        // may have taken some of them.
        std::vector<std::pair<long, long>> free;
        for (const Node& member : Saved()["agency"]["members"].Items())
            if (member["kind"].Int() == 0) free.emplace_back(member["condition"].Int(), member["member"].Int());
        // The best condition comes first; on a tie, the higher member number does.
        std::ranges::sort(free, std::greater());
        std::string members;
        for (size_t i = 0; i < std::min(free.size(), size_t(schedule.Int("Member_Min_Count"))); ++i)
            members += (i ? "," : "") + std::to_string(free[i].second);
        client.Do(PacketId::AGENCY_FORCE, Members({{"kind", kind}, {"gdid", schedule.Id()}, {"members", members}}));
    }
    Spend(VisitAgency);
}

} // namespace economy
