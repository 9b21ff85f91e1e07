// The walks along a card's evolution chain.
#include "game/cards/card_management_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include <algorithm>

namespace game {

using Attr = CardManagementManager::Attr;

// No real chain is this long, so a walk that gets here is going round in a circle.
constexpr int MaxSteps = 16;

// A card that is neither a second nor a first evolution counts as the base stage.
static CardStage StageOf(const Attr& attr) {
    if (attr->IsEvo2Card()) return SecondStage;
    return attr->IsEv1Card() ? FirstStage : BaseStage;
}

// Returns the owned card one step nearer to the wanted stage, or null when the walk ends here.
static Ref<CMemberCardItem> StepToward(const CMemberCardItem& card, int represent) {
    Attr attr = card.GetMemberCardItemAttr();
    // A stage outside 0 to 2 ends the walk at once, so GetRepresentCardIndex then returns the
    // card's own id.
    if (!attr || represent < BaseStage || represent > SecondStage) return {};
    CardStage stage = StageOf(attr);
    if (stage == represent) return {};
    // The way forward comes from the table row, the way back from the owned card itself.
    return CInventoryManager::GetMemberCard(stage < represent ? attr->EvCard : card.before);
}

// From a base card with `represent` 2, the walk goes to the first stage and then to the second. If
// the second is not owned, the id of the first is returned.
long CardManagementManager::GetRepresentCardIndex(const CMemberCardItem& cardItem, int represent) {
    const CMemberCardItem* card = &cardItem;
    for (int step = 0; step < MaxSteps; ++step) {
        Ref<CMemberCardItem> next = StepToward(*card, represent);
        if (!next) break;
        card = next.Get();
    }
    return card->GetItemID();
}

// The loop steps back only from second stages; the last line takes the step from first to base.
// With a chain 10, 20, 30, card 30 goes to 20 in the loop and to 10 at the end. An id without a
// table row is returned as it is.
long CardManagementManager::FindOriginCard(long cardIdx) {
    Attr attr = CItemManager::GetMemberCardData(cardIdx);
    for (int step = 0; step < MaxSteps && attr && attr->IsEvo2Card(); ++step) {
        cardIdx = attr->BeforeCard;
        attr = CItemManager::GetMemberCardData(cardIdx);
    }
    return attr && attr->IsEv1Card() ? attr->BeforeCard : cardIdx;
}

// A chain that ends before the second stage gives null, even though FindMaxCard finds its last
// card.
Attr CardManagementManager::FindEv2Card(long cardIdx) {
    Attr last = FindMaxCard(cardIdx);
    return last && last->IsEvo2Card() ? last : nullptr;
}

Attr CardManagementManager::FindMaxCard(long cardIdx) {
    Attr attr = CItemManager::GetMemberCardData(cardIdx);
    // Stops at a second stage or at a card marked as its chain's last. A link to a missing row
    // makes the result null, not the last good card.
    for (int step = 0; step < MaxSteps && attr && !attr->IsEvo2Card() && !attr->IsEvoMax(); ++step)
        attr = CItemManager::GetMemberCardData(attr->EvCard);
    return attr;
}

Ref<CMemberCardItem> CardManagementManager::FindFinalCard(long cardIdx) {
    for (int step = 0; step < MaxSteps; ++step) {
        Ref<CMemberCardItem> card = CInventoryManager::GetMemberCard(cardIdx);
        // Status 0 means that the card has evolved away, so the search moves on to its next stage.
        // A card that is not owned ends it with null.
        if (!card || card->status != 0) return card;
        cardIdx = card->GetMemberCardItemAttr()->EvCard;
    }
    return {};
}

std::vector<Attr> CardManagementManager::GetGroupCard(long cardidx) {
    Attr card = CItemManager::GetMemberCardData(cardidx);
    if (!card) return {};
    std::vector<Attr> family = {card};
    for (auto link : {&CMemberCardItemAttr::BeforeCard, &CMemberCardItemAttr::EvCard}) {
        Attr next = CItemManager::GetMemberCardData((*card).*link);
        // Each pass starts again from the given card, so a first stage yields itself, its base,
        // then its second stage. The count check stops a link that leads back to a card already
        // collected.
        while (next && std::ranges::count(family, next) == 0) {
            family.push_back(next);
            next = CItemManager::GetMemberCardData((*next).*link);
        }
    }
    return family;
}

} // namespace game
