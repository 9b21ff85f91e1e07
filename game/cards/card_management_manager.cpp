/*
 * Answers questions about member cards by joining the card tables with the player's inventory.
 * Lists start from one of two sources: GetFilterInvenItem, which has owned cards only, or
 * GetMemberCardList, which also has placeholders for base cards not owned. The narrower lists run
 * Filter over one of these with a test such as IsCanMaking or IsCanEvolution, and the counts and
 * the badge reuse the same pieces. The only state changed here is the placeholder store, whose
 * cards are refilled each time they are asked for.
 */
#include "game/cards/card_management_manager.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include <algorithm>

namespace game {

using Card = const CMemberCardItem&;

// Includes cards with status 0, so callers that want only cards in use must test the status
// themselves.
static CardList OwnedCards() {
    CardList cards;
    for (Ref<CItem> item : CInventoryManager::GetInventoryItems(ITEM_TYPE::MEMBER_CARD)) cards.push_back(item->Casting<CMemberCardItem>());
    return cards;
}

// Takes the list by value, so the caller's list stays as it was; the order of the remaining cards
// is kept.
template <class F> static CardList Filter(CardList cards, F keep) {
    std::erase_if(cards, [&](const Ref<CMemberCardItem>& card) { return !keep(*card); });
    return cards;
}

static bool IsHidden(long card) { return std::ranges::count(CInventoryManager::Instance().HideCardList, card) > 0; }

static bool OwnsItems(long item, int count) { return CInventoryManager::GetItemStackCount(ITEM_TYPE::NORMAL_ITEM, item) >= count; }

// An ability that the table row does not mention counts as 0.
static int AbilityOf(const OrderedMap<MEMBER_ABILITY_TYPE, int>& abilities, MEMBER_ABILITY_TYPE type) {
    const int* value = abilities.Find(type);
    return value ? *value : 0;
}

static bool IsAlbumCard(Card card) { return CardManagementManager::IsUsedByPhotoAlbum(card.GetItemID()); }

int CardManagementManager::GetCardAbility(MEMBER_ABILITY_TYPE mstType, Card tCard, int iLv) {
    Attr attr = tCard.GetMemberCardItemAttr();
    const tMemberCardIncreaseData* growth = attr ? GetLvIncreaseData(attr->LvTableID) : nullptr;
    if (!growth) return 0;
    // Level 1 gives the basic value, and each further level adds the growth once. With a basic
    // value of 50 and a growth of 3, level 11 gives 10 * 3 + 50 = 80.
    return int(float(iLv - 1) * float(AbilityOf(growth->DicAbility, mstType)) + float(AbilityOf(attr->DicBasicAbility, mstType)));
}

Abilities CardManagementManager::GetCardAbility(Card tCard, int iLv) {
    Abilities abilities;
    // Ability types are numbered from 1 and array slots from 0, so slot 0 holds type 1.
    for (int i = 0; i < AbilityCount; ++i) abilities[i] = GetCardAbility(MEMBER_ABILITY_TYPE(i + 1), tCard, iLv);
    return abilities;
}

// Tests.

bool CardManagementManager::IsCanEvolution(Card card) {
    Attr attr = card.GetMemberCardItemAttr();
    if (!attr || attr->IsEvoMax() || card.CurLv < attr->EvLv) return false;
    const tCardEvolution* recipe = GetCardEvolutionInfo(attr->EvInfo);
    if (!recipe) return false;
    // Every slot of the recipe has to be covered. A slot that asks for 0 pieces passes with a
    // stack count of 0.
    for (int i = 0; i < CSysDefines::MAX_CARD_EVOLUTION_USE_ITEM; ++i)
        if (!OwnsItems(recipe->Items[i], recipe->Items_vol[i])) return false;
    return true;
}

const tCardMaking* CardManagementManager::FindMakingData(Card card) {
    const tCardMaking* own = GetMakingCardData(card.GetItemID());
    return own ? own : GetMakingCardData(card.before);
}

bool CardManagementManager::IsCanMaking(Card card, bool isPossiableCheck) {
    // An evolved card usually depends on the fallback in FindMakingData, which tries the stage
    // directly before it and no further back.
    const tCardMaking* recipe = FindMakingData(card);
    return recipe && (!isPossiableCheck || OwnsItems(recipe->Piece, recipe->Piece_vol));
}

bool CardManagementManager::HasPendingAction(Card card) { return card.IsFeelReward() || IsCanEvolution(card) || IsCanMaking(card, true); }

// Looks first at the cards in use, for a pending action or spare copies. The second check is
// needed for cards that the player does not own but has the pieces for, since those appear only as
// placeholders.
bool CardManagementManager::IsBadgeByCardList() {
    for (const Ref<CMemberCardItem>& card : OwnedCards())
        if (card->status != 0 && (HasPendingAction(*card) || card->SpareCount() > 0)) return true;
    return !GetMemberCardListByCanMake(MEMBER_TYPE::MEMBER_QUELT, true).empty();
}

// Lists.

Ref<CMemberCardItem> CardManagementManager::PlaceholderOf(const Attr& attr) {
    // One placeholder is kept per card id and reused, so handles from earlier calls show the same
    // object. Do not store player progress in it: the next call overwrites it.
    std::unique_ptr<CMemberCardItem>& card = Instance().placeholders[attr->Index];
    if (!card) card = std::make_unique<CMemberCardItem>();
    card->ItemAttr = attr;
    // Set before the lookup below, which uses the level as its key.
    card->CurLv = 1;
    if (const tCardLVUP* firstLevel = GetCardLvUpInfo(attr->Grade, card->CurLv)) card->MaxExp = firstLevel->Exp;
    card->before = int(attr->BeforeCard);
    for (int i = 0; i < AbilityCount; ++i) card->CurAbility[i] = AbilityOf(attr->DicBasicAbility, MEMBER_ABILITY_TYPE(i + 1));
    return card.get();
}

CardList CardManagementManager::GetMemberCardList(MEMBER_TYPE eType) {
    CardList cards;
    for (const Attr& attr : CItemManager::GetMCardDataDic(eType)) {
        if (IsHidden(attr->Index)) continue;
        Ref<CMemberCardItem> owned = CInventoryManager::GetMemberCard(attr->Index);
        // An evolved stage that is not owned gets no placeholder, since the player reaches it only
        // through its base card.
        if (!owned && !attr->IsEvoCard()) cards.push_back(PlaceholderOf(attr));
        // Drops an evolved-away card. If base 10 has become 20, row 10 is skipped here and 20 is
        // listed from its own row.
        if (!owned || owned->status == 0) continue;
        // Hiding a card also hides the stage that directly follows it.
        if (!attr->IsEvoCard() || !IsHidden(owned->before)) cards.push_back(owned);
    }
    return cards;
}

// Accepts status 1 only, whereas GetMemberCardList accepts any status but 0. A card is also left
// out when the stage before it is hidden.
CardList CardManagementManager::GetFilterInvenItem(MEMBER_TYPE memberType) {
    return Filter(OwnedCards(), [memberType](Card card) {
        bool isOfMember = memberType == MEMBER_TYPE::MEMBER_QUELT || card.ItemAttr->MemberType == memberType;
        return isOfMember && card.status == 1 && !IsHidden(card.GetItemID()) && !IsHidden(card.before);
    });
}

// Built on GetMemberCardList, so that cards the player has yet to obtain are offered for crafting
// too.
CardList CardManagementManager::GetMemberCardListByCanMake(MEMBER_TYPE memberType, bool IsPossibleCheck) {
    return Filter(GetMemberCardList(memberType), [=](Card card) { return IsCanMaking(card, IsPossibleCheck); });
}

CardList CardManagementManager::GetMemberCardListByCanEvolution(MEMBER_TYPE memberType) {
    return Filter(GetFilterInvenItem(memberType), IsCanEvolution);
}

CardList CardManagementManager::GetMemberCardListByCanExChange(MEMBER_TYPE memberType) {
    return Filter(GetFilterInvenItem(memberType), [](Card card) { return card.SpareCount() > 0; });
}

CardList CardManagementManager::GetMemberCardListByPhotoalbum(MEMBER_TYPE memberType) {
    return Filter(GetFilterInvenItem(memberType), IsAlbumCard);
}

// Differs from GetMemberCardListByPhotoalbum in its source: this one also shows album cards that
// the player lacks, as placeholders.
CardList CardManagementManager::GetMemberCardListByPhotoalbumAll(MEMBER_TYPE memberType) {
    return Filter(GetMemberCardList(memberType), IsAlbumCard);
}

std::optional<CardList> CardManagementManager::GetMemberCard(SortType eSortType, MEMBER_TYPE eType) {
    switch (eSortType) {
        case SortType::HaveCard: return GetFilterInvenItem(eType);
        case SortType::AllCard: return GetMemberCardList(eType);
        case SortType::MakeCard: return GetMemberCardListByCanMake(eType, false);
        case SortType::EvoCard: return GetMemberCardListByCanEvolution(eType);
        case SortType::ExChangeCard: return GetMemberCardListByCanExChange(eType);
        case SortType::Photoalbum: return GetMemberCardListByPhotoalbum(eType);
        // E_MAX and unknown values end here. The result then has no value, which callers can tell
        // apart from a valid but empty list.
        default: return {};
    }
}

std::optional<CardList> CardManagementManager::FindCardByEvolutionMetarialItem(long evMetarialID) {
    // Material 0 is turned away early, as it would match any recipe slot that holds 0.
    if (evMetarialID == 0) return {};
    auto needsMaterial = [evMetarialID](const Attr& stage) {
        const tCardEvolution* recipe = GetCardEvolutionInfo(stage->EvInfo);
        return recipe && std::ranges::count(recipe->Items, evMetarialID) > 0;
    };
    return Filter(OwnedCards(), [&](Card card) {
        if (card.GetMemberCardItemAttr()->Grade < CSysDefines::MIN_GEADE_EVOLUTION || card.status != 1) return false;
        // Tests the whole chain, not just the card's present stage, so a second-stage card is
        // still found by a material that its base stage needed.
        return std::ranges::any_of(GetGroupCard(card.GetItemID()), needsMaterial);
    });
}

// Counts.

int CardManagementManager::GetAllMakeCardCount(MEMBER_TYPE memberType) { return int(GetMemberCardListByCanMake(memberType, false).size()); }

// Goes by grade alone, 3 or higher, and looks at neither level nor materials. Placeholders count
// too, so the number can exceed that of GetMemberCardListByCanEvolution.
int CardManagementManager::GetAllEvoCardCount(MEMBER_TYPE memberType) {
    auto hasGrade = [](Card card) { return card.GetMemberCardItemAttr()->Grade >= CSysDefines::MIN_GEADE_EVOLUTION; };
    return int(Filter(GetMemberCardList(memberType), hasGrade).size());
}

int CardManagementManager::GetMaxLevelCardCount() {
    // Skips evolved-away cards, so that a chain is not counted again for a stage the player has
    // left behind.
    auto isAtLimit = [](Card card) { return card.status != 0 && card.CurLv >= card.GetMemberCardItemAttr()->LvLimit; };
    return int(Filter(OwnedCards(), isAtLimit).size());
}

// The album is asked about the base stage, so an evolved card gives the same answer as the card it
// came from.
bool CardManagementManager::IsUsedByPhotoAlbum(long cardIdx) { return CPhotoAlbumManager::IsOpenPhotoAlbumCard(FindOriginCard(cardIdx)); }

} // namespace game
