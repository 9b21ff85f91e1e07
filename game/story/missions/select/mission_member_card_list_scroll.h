// The grid of owned cards in a card selection, four to a row and the strongest first.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/app/core/value_callback.h"
#include "game/common/types/member_type.h"
#include "game/story/missions/mission_concept_data.h"
#include <functional>
#include <optional>

namespace engine {
class ListView;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItem;
struct CardClick;
class CharacterCardThumItemUI;

class MissionMemberCardListScroll : public Component {
    COMPONENT(MissionMemberCardListScroll)
  public:
    static constexpr int NUMBER_PER_ROW = 4;
    using Card = Ref<CMemberCardItem>;
    using Thumbnails = std::vector<Ref<CharacterCardThumItemUI>>;

    struct Filter {
        std::vector<MEMBER_TYPE> listed; // selected cards are listed whoever they show
        std::vector<MEMBER_TYPE> placed; // their other cards are dimmed, and cannot be chosen
    };

    // The abilities whose flag is at least 1 are the first key of the order.
    void InitSortCategory(const std::array<int, PartCount>& flags) { sortCategory = flags; }

    // These two do nothing before InitSortCategory. The rows stay as they are if the same cards come out.
    void Init(const Filter& filter, bool isFirst, bool isReversed = false);
    void SetMemberCardListByGradeSort(const Filter& filter, int grade, bool isFirst, bool isReversed);
    void SetMemberCardListByHashTagSort(const Filter& filter, const std::vector<long>& cardIds);

    // Makes the next build fill the rows anew.
    void EmptyList() { MemberCard_List.reset(); }

    void SetCardStatShowState(bool show);
    // Fades the cards in, in a random order, and then runs the callback.
    void PlayCardPrefabAppear(Callback onComplete);

    // Returns the thumbnails of the rows in view, in list order.
    Thumbnails GetMemberCardList() const;
    // Returns the first row in view.
    Ref<Object> GetFirstCard() const;

    int GetListCount() const { return MemberCard_List ? int(MemberCard_List->size()) : 0; }

    static bool IsSelected_CardsContains(Card card);
    // Returns whether `a` is the stronger by the stored abilities whose flag is 1.
    bool sortByConcept(Card a, Card b) const;

    ValueCallback<Card> OnSelectFunc;
    Card SelectedCard; // tapped last
    bool bShowCardStat = false;

  private:
    void OnEnable() override { bFirstView = true; }

    bool HasSortCategory() const;
    void Build(const Filter& filter, const std::function<bool(const CMemberCardItem&)>& keeps, bool isFirst, bool isReversed);
    void InitScroll(bool isFirst);
    Component* InitNewItemFunc(int row);
    void FillThumbnail(CharacterCardThumItemUI& thumbnail, Card card);
    void SetDuplicatedCardDim();
    void SetDuplicateCarItemdDim(CharacterCardThumItemUI& thumbnail);
    void OnSelectCard(const CardClick& click);
    Async<> PlayCardAppearEffect(Callback onComplete);

    Ref<ListView> Scroller;
    std::optional<std::vector<Card>> MemberCard_List;
    std::vector<MEMBER_TYPE> placedMembers;
    std::array<int, PartCount> sortCategory{-1, -1, -1, -1};
    bool bFirstView = true; // the cards are still to fade in
    Routine appearing;
};

} // namespace game
