/*
 * Draws a target from the screen at random, by weights that it learns as it goes. Each key has a
 * record of its guessed appeal, its uses and the records that turned up after it, so the records
 * form a graph. A choice first credits what is new on the screen to the previous choice, then
 * weighs each target by the best discounted novelty within two steps. Records point to one
 * another, which works because a map does not move its elements and none is erased here.
 */
#include "host/monkey/explorer.h"
#include "host/monkey/dice.h"
#include <algorithm>

namespace host {

constexpr float AppealOfWayOut = 0.08f, AppealOfSideTrip = 0.02f, AppealOfHoldOrDrag = 0.2f, AppealOfWayOn = 4;
constexpr float DiscountPerStep = 0.4f, FadingPerUse = 0.3f;
constexpr int StepsLookedAhead = 2;

static bool ContainsIgnoringCase(std::string_view text, std::string_view word) {
    auto isSameLetter = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return !std::ranges::search(text, word, isSameLetter).empty();
}

// The header and what it opens can be reached from nearly every screen, and would draw the player away from each.
static bool IsSideTrip(const Target& target) {
    static constexpr std::string_view Names[] = {"hud", "buymoney", "accountlink"};
    return std::ranges::any_of(Names, [&target](std::string_view name) { return ContainsIgnoringCase(target.key, name); });
}

// Guesses from a target's name whether it leads on or back.
static float AppealOf(const Target& target) {
    static constexpr std::string_view WaysOut[] = {"back", "close", "cancel", "home", "exit", "dimm", "btn2"};
    static constexpr std::string_view WaysOn[] = {"ok", "next", "start", "enable", "play", "auto", "receive", "complete", "btn3", "btn01"};
    if (target.use == Target::Use::Read) return AppealOfWayOn;
    if (target.use == Target::Use::Hold || target.use == Target::Use::Drag) return AppealOfHoldOrDrag;
    std::string_view name = std::string_view(target.key).substr(target.key.rfind('/'));
    auto isInName = [name](std::string_view word) { return ContainsIgnoringCase(name, word); };
    if (std::ranges::any_of(WaysOut, isInName)) return AppealOfWayOut;
    if (IsSideTrip(target)) return AppealOfSideTrip;
    return std::ranges::any_of(WaysOn, isInName) ? AppealOfWayOn : 1;
}

// With an appeal of 1, this falls from 1 to 0.5, 0.2 and 0.1 over the first three uses.
float Explorer::Record::Novelty() const { return appeal / float(1 + uses * uses); }

float Explorer::Record::Promise(int steps) const {
    float best = Novelty();
    if (steps == 0) return best;
    // A target that seldom gives what it once gave must not hold the player forever.
    float discount = DiscountPerStep * std::min(appeal, 1.f) / (1 + FadingPerUse * float(uses));
    // An unused target of appeal 4 behind one of appeal 1 that was used once counts 4 * 0.4 / 1.3,
    // about 1.23, and beats the latter's own 0.5. Records may lead back to each other, so it is
    // the falling step count that ends the recursion.
    for (const Record* next : leadsTo) best = std::max(best, discount * next->Promise(steps - 1));
    return best;
}

Explorer::Record& Explorer::RecordOf(const Target& target) {
    auto [record, isNew] = records.try_emplace(target.key);
    if (isNew) record->second.appeal = AppealOf(target);
    return record->second;
}

void Explorer::NoteResults(const std::vector<Target>& targets) {
    std::set<const Record*> screen;
    for (const Target& target : targets) {
        const Record* record = &RecordOf(target);
        screen.insert(record);
        // Without a last choice nothing is credited, but the screen is still remembered for
        // comparison after the next choice.
        if (!lastChoice || lastScreen.contains(record)) continue;
        if (std::ranges::count(lastChoice->leadsTo, record) == 0) lastChoice->leadsTo.push_back(record);
    }
    lastScreen = std::move(screen);
}

Target Explorer::Choose(const std::vector<Target>& targets) {
    NoteResults(targets);
    std::vector<float> weights;
    for (const Target& target : targets) {
        // Targets with the same key share one record, so ten like slots together weigh as much as
        // a single one would.
        auto twins = std::ranges::count(targets, target.key, &Target::key);
        weights.push_back(RecordOf(target).Promise(StepsLookedAhead) / float(twins));
    }
    const Target& chosen = targets[WeightedIndex(weights)];
    lastChoice = &RecordOf(chosen);
    ++lastChoice->uses;
    return chosen;
}

} // namespace host
