/*
 * Works out what a team of cards scores in a mission and keeps the result. TeamScore adds
 * PlanScore, the agency's share, to a CardScore for each card that RequestedCards has found.
 * StarsReached then measures a score against the goals of a table row, and RecordResult writes
 * both into the player's record.
 */
#include "server/mission_score.h"
#include "server/protocol.h"
#include <algorithm>
#include <sstream>

namespace server {
namespace {

constexpr const char* AbilityNames[] = {"CurActive", "CurManage", "CurIdea", "CurDesign"};
constexpr long AgencyTutorialStep = 1700;

enum ConditionEffect { FlatBonus = 1, PercentBonus = 2 };

} // namespace

// The fraction is cut off, not rounded: a weight of 15000 and a value of 33 give 49, not 49.5.
static long Weighted(long weight, long value) { return long(float(weight) / float(TableScale) * float(value)); }

// A reel of the condition names one member or ability, or with 0 all of them.
static bool Covers(const Json& reel, long which) { return reel["effect_type"].Int(0) == 0 || reel["effect_type"].Int(0) == which; }

static long Raised(long ability, const Json& effect) {
    constexpr float Percent = 100;
    long amount = effect["effect_value"].Int(0);
    switch (effect["effect_type"].Int(0)) {
        case FlatBonus: return ability + amount;
        // The bonus is cut to a whole number before it is added: 50 percent on 33 adds 16 and
        // gives 49.
        case PercentBonus: return ability + long(float(amount) / Percent * float(ability));
        default: return ability;
    }
}

std::vector<const Node*> RequestedCards(const Call& call) {
    std::vector<const Node*> cards;
    const std::list<Node>& owned = call.player["mcards"].Items();
    std::istringstream ids(call.request["cards"].Text());
    for (std::string id; std::getline(ids, id, ',');) {
        // The pointers lead into the player's own list, so they hold only as long as these cards
        // stay in it.
        auto card = std::ranges::find_if(owned, [&id](const Node& card) { return card["idx"].Text() == id; });
        if (card == owned.end() || (*card)["status"].Int() != 1) throw Refused{INVALID_ARGUMENT};
        // Equal addresses mean the same card, so naming an "idx" twice is refused.
        if (std::ranges::find(cards, &*card) != cards.end()) throw Refused{INVALID_ARGUMENT};
        cards.push_back(&*card);
    }
    return cards;
}

Json ConditionInForce(const Call& call) {
    const Node& player = call.player;
    return player["badge"]["cond"].Int() == 0 ? Json(player["condition"]) : Json();
}

long CardScore(const Call& call, const Node& card, const PartWeights& weights, const Json& condition) {
    long member = call.Table("MemberCard").At(card["gdid"].Int()).Int("MemberCard_Member");
    float sum = 0;
    for (size_t part = 0; part < weights.size(); ++part) {
        if (weights[part] < 1) continue;
        long ability = card["z"][AbilityNames[part]].Int();
        // Parts count from 0 but the condition's states from 1, so "CurActive" is state 1. An
        // empty condition covers everything, yet its effect type 0 makes Raised return the ability
        // unchanged, so it needs no check of its own.
        if (Covers(condition["member"], member) && Covers(condition["state"], long(part) + 1))
            ability = Raised(ability, condition["effect"]);
        // Each part is cut to a whole number before it is added, so the sum can be lower than that
        // of the exact products.
        sum += float(Weighted(weights[part], ability));
    }
    return long(sum);
}

long PlanScore(Call& call, const PartWeights& weights) {
    const Node& info = call.Info();
    bool isOpen = info["tutorial"].Int() >= AgencyTutorialStep;
    long sum = 0;
    size_t part = 0;
    for (const Node& stat : info["agent"].Items()) {
        // Stats beyond the four weights are ignored.
        if (part == weights.size()) break;
        // Before the agency opens, the parts are still logged, each as 0.
        long score = isOpen ? Weighted(weights[part], stat["ability"].Int()) : 0;
        ++part;
        call.LogContext()["PlanPart" + std::to_string(part) + "Score"] = score;
        sum += score;
    }
    call.LogContext()["CompanyScore"] = sum;
    return sum;
}

long TeamScore(Call& call, const std::vector<const Node*>& team, const PartWeights& weights, const Json& condition) {
    long sum = PlanScore(call, weights);
    for (size_t slot = 0; slot < team.size(); ++slot) {
        const Node& card = *team[slot];
        long score = CardScore(call, card, weights, condition);
        // Slots are numbered from 1 in the log, and "idx" there holds the card's "gdid".
        call.LogContext()["SelectCardResult" + std::to_string(slot + 1)] =
            Json::Object({{"idx", card["gdid"].Int()}, {"lv", card["lv"].Int()}, {"score", score}});
        sum += score;
    }
    return sum;
}

// Goals are tried in order up to the first one missed. With goals of 100, 200 and 300, a score of
// 250 earns 2 stars.
long StarsReached(const Row& goals, const std::string& columnPrefix, long score) {
    long stars = 0;
    while (stars < MaxStars && score >= goals.Int(columnPrefix + std::to_string(stars + 1))) ++stars;
    return stars;
}

long BestStars(const Call& call, long mission) {
    const Node* log = call.player["missions"].Find("gdid", mission);
    return log ? (*log)["stars_max"].Int() : 0;
}

// The current values are replaced even by a worse play, while the best ones never fall. LogResult
// has to run before this, or a first clear would no longer show.
void RecordResult(Node& record, long stars, long score) {
    record["stars"] = stars;
    record["score_cur"] = score;
    record["stars_max"] = std::max(record["stars_max"].Int(), stars);
    record["score_max"] = std::max(record["score_max"].Int(), score);
}

} // namespace server
