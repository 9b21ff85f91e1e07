// The card tables, and every question that the game asks about member cards. It sends no packet.
// A card evolves along a chain: base stage, first stage, second stage. An evolved-away stage stays owned with status 0.
// MEMBER_QUELT stands for all members. A pointer to a table row is null when there is no such row; do not keep it across an await.
#pragma once
#include "game/cards/card_tables.h"
#include "game/common/singleton.h"
#include "game/player/items/member_card_item.h"

namespace game {

struct ChecklvSpecMCARD;
struct SC_MANAGEMENT_CARD;

// The kinds of card list.
enum class SortType { HaveCard, AllCard, MakeCard, EvoCard, ExChangeCard, Photoalbum, E_MAX };

// Which stage of a chain shows a card's picture, as CMemberCardItem::represent numbers it.
enum CardStage { BaseStage, FirstStage, SecondStage, StageCount };

using CardList = std::vector<Ref<CMemberCardItem>>;

class CardManagementManager : public Singleton<CardManagementManager, Forgets::Nothing> {
  public:
    using Attr = std::shared_ptr<CMemberCardItemAttr>;

    // The loaders run on a worker.
    static void LoadLvData();
    static void LoadCustomLvUpData();
    static void LoadCustomMakingData();
    static void LoadCustomBreakData();
    static void LoadCustomEvolutionData();

    static const tMemberCardIncreaseData* GetLvIncreaseData(long index) { return Instance()._dicMemberCardLvData.Find(index); }

    // The level group `lvIndex` is a card's grade.
    static const tCardLVUP* GetCardLvUpInfo(int lvIndex, int lv);
    static std::vector<ChecklvSpecMCARD> GetLvSpecList(int lvIndex);
    static SC_MANAGEMENT_CARD GetCardLvUpInfo(int lvIndex);

    static std::vector<tCardMaking> GetMakingCardList() { return Instance()._listCardMaking; }

    static const tCardMaking* GetMakingCardData(long cardIndex) { return Instance().makingByCard.Find(cardIndex); }

    // Returns the id of the card's crafting recipe, or 0.
    static long GetMakingCardIndex(long cardIndex);
    // Returns the recipe that makes another copy of this card: its own, or else that of the stage before it.
    static const tCardMaking* FindMakingData(const CMemberCardItem& card);

    static const tCardEvolution* GetCardEvolutionInfo(long index) { return Instance()._dicCardEvolution.Find(index); }

    static const tCardBreak* GetCardBreakInfo(long cardIndex) { return Instance()._dicCardBreak.Find(cardIndex); }

    // Return what the card's abilities are at a level; 0 if the tables do not know the card.
    static int GetCardAbility(MEMBER_ABILITY_TYPE mstType, const CMemberCardItem& tCard, int iLv);
    static Abilities GetCardAbility(const CMemberCardItem& tCard, int iLv);

    // Returns whether the card has the level and the materials for its next evolution.
    static bool IsCanEvolution(const CMemberCardItem& card);
    // Returns whether the card has a crafting recipe and, with the check, whether the player has the pieces for it.
    static bool IsCanMaking(const CMemberCardItem& card, bool isPossiableCheck);
    // Returns whether the card can evolve, can be crafted or has a reward to claim, which is what its red dot says.
    static bool HasPendingAction(const CMemberCardItem& card);
    // Returns whether the lobby's card badge lights.
    static bool IsBadgeByCardList();

    // Returns the card (count 0, level 1) that stands for one that the player does not own.
    static Ref<CMemberCardItem> PlaceholderOf(const Attr& attr);
    // Returns the member's cards in use, and a placeholder for each base card that is not owned, in table order.
    static CardList GetMemberCardList(MEMBER_TYPE eType);
    // Returns the member's cards in use, in inventory order.
    static CardList GetFilterInvenItem(MEMBER_TYPE memberType);
    static CardList GetMemberCardListByCanMake(MEMBER_TYPE memberType, bool IsPossibleCheck);
    static CardList GetMemberCardListByCanEvolution(MEMBER_TYPE memberType);
    static CardList GetMemberCardListByCanExChange(MEMBER_TYPE memberType);
    static CardList GetMemberCardListByPhotoalbum(MEMBER_TYPE memberType);
    static CardList GetMemberCardListByPhotoalbumAll(MEMBER_TYPE memberType);
    // Returns nothing for a value that is no list kind.
    static std::optional<CardList> GetMemberCard(SortType eSortType, MEMBER_TYPE eType);
    // Returns the cards in use whose chain needs this material at some stage; nothing for material 0.
    static std::optional<CardList> FindCardByEvolutionMetarialItem(long evMetarialID);

    static int GetAllMakeCardCount(MEMBER_TYPE memberType);
    static int GetAllEvoCardCount(MEMBER_TYPE memberType);
    static int GetMaxLevelCardCount();

    // A dangling or circular link ends each of these walks.
    // Returns the card, then its earlier stages, then its later ones, each nearest first.
    static std::vector<Attr> GetGroupCard(long cardidx);
    // Returns the id of the chain's base stage.
    static long FindOriginCard(long cardIdx);
    // Returns the chain's second stage, or null.
    static Attr FindEv2Card(long cardIdx);
    // Returns the chain's last stage, or null.
    static Attr FindMaxCard(long cardIdx);
    // Returns the owned stage that is in use, or null.
    static Ref<CMemberCardItem> FindFinalCard(long cardIdx);
    // Returns the id of the stage `represent` (a CardStage), or of the nearest one that the player owns.
    static long GetRepresentCardIndex(const CMemberCardItem& cardItem, int represent);
    // Returns whether a photo of the album needs this card's base stage.
    static bool IsUsedByPhotoAlbum(long cardIdx);

    // Navigation sets these two before the card screen opens; the screen clears them.
    MEMBER_TYPE _NaviMemberType = MEMBER_TYPE::MEMBER_NONE;
    Ref<CMemberCardItem> _NaviMemberData;

  private:
    OrderedMap<long, tMemberCardIncreaseData> _dicMemberCardLvData;
    std::vector<tCardLVUP> _listCardLvUp;
    std::vector<tCardMaking> _listCardMaking;
    OrderedMap<long, tCardMaking> makingByCard;
    OrderedMap<long, tCardBreak> _dicCardBreak;
    OrderedMap<long, tCardEvolution> _dicCardEvolution;
    OrderedMap<long, std::unique_ptr<CMemberCardItem>> placeholders; // owned here, because lists hold only weak handles
};

} // namespace game
