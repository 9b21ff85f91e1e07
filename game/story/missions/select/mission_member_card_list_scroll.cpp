/*
 * Fills a scrolling grid with the owned cards that pass a filter, sorted by the chosen abilities,
 * and fades them in. The list setters go through Build, which filters and sorts, compares the
 * result with the list it holds, and resets the rows when the two differ. The list view then gets
 * its rows by index from InitNewItemFunc. bFirstView ties the filling to the appear effect: while
 * it is true, thumbnails are rewound and not dimmed, and PlayCardAppearEffect clears it at its
 * end.
 */
#include "game/story/missions/select/mission_member_card_list_scroll.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/async.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/ui/list_view.h"
#include "engine/ui/widget.h"
#include "game/app/core/callback.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/list/card_order.h"
#include "game/cards/widgets/base_character_card_ui.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/cards/widgets/widget_helpers.h"
#include "game/common/types/member_type.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(MissionMemberCardListScroll, Component, FIELD(Scroller, "."));

using Thumbnails = MissionMemberCardListScroll::Thumbnails;

template <class T> static bool Holds(const std::vector<T>& list, T value) { return std::ranges::find(list, value) != list.end(); }

static void ShowStats(CharacterCardThumItemUI& thumbnail, bool show) {
    if (show) thumbnail.ShowCardStat();
    else thumbnail.HideCardStat();
}

static void PlayFadeIn(Ref<CharacterCardThumItemUI> thumbnail) {
    if (!thumbnail) return;
    for (Ref<StoredTween> tween : StoredTween::On(thumbnail->GetObject(), "MISSION_CARDSLOT_FADEIN")) tween->Restart();
}

static void sortByTopLeft(Thumbnails& thumbnails) {
    // World y grows upwards, so its negative puts the top row first, and x orders the cards within
    // a row: (0, 5), then (1, 5), then (0, 3).
    std::ranges::stable_sort(thumbnails, {}, [](const Ref<CharacterCardThumItemUI>& thumbnail) {
        Vec2 place = thumbnail->GetObject().GetWorldPosition();
        return std::pair(-place.y, place.x);
    });
}

static void ShuffleFirst(Thumbnails& thumbnails, int count) {
    // Only the first count places change, so count must not exceed the size of the list. Each
    // place is swapped with one from itself onwards, which leaves the places already drawn alone.
    for (int i = 0; i < count; ++i) std::swap(thumbnails[i], thumbnails[RandomInt(i, count)]);
}

bool MissionMemberCardListScroll::IsSelected_CardsContains(Card card) { return CurrentPlayState().IsSelected(card); }

// Building the list.

bool MissionMemberCardListScroll::HasSortCategory() const { return std::ranges::count(sortCategory, -1) == 0; }

void MissionMemberCardListScroll::Init(const Filter& filter, bool isFirst, bool isReversed) {
    if (HasSortCategory()) Build(filter, [](const CMemberCardItem&) { return true; }, isFirst, isReversed);
}

void MissionMemberCardListScroll::SetMemberCardListByGradeSort(const Filter& filter, int grade, bool isFirst, bool isReversed) {
    auto hasGrade = [grade](const CMemberCardItem& card) { return card.GetMemberCardItemAttr()->Grade == grade; };
    if (HasSortCategory()) Build(filter, hasGrade, isFirst, isReversed);
}

void MissionMemberCardListScroll::SetMemberCardListByHashTagSort(const Filter& filter, const std::vector<long>& cardIds) {
    // This one does not ask for sort flags. The predicate may hold cardIds by reference because
    // Build uses it before returning and does not store it.
    Build(filter, [&cardIds](const CMemberCardItem& card) { return Holds(cardIds, card.GetItemID()); }, false, false);
}

void MissionMemberCardListScroll::Build(const Filter& filter, const std::function<bool(const CMemberCardItem&)>& keeps, bool isFirst,
                                        bool isReversed) {
    CardList cards = CardManagementManager::GetFilterInvenItem(MEMBER_TYPE::MEMBER_QUELT);
    std::erase_if(cards, [&](Card card) {
        // Being selected gets a card past the member filter only. The predicate can still drop it,
        // for example when its grade is not the one asked for.
        bool isWanted = Holds(filter.listed, card->ItemAttr->MemberType) || IsSelected_CardsContains(card);
        return !isWanted || !keeps(*card);
    });
    SortCards(cards, sortCategory);
    if (isReversed) std::ranges::reverse(cards);
    placedMembers = filter.placed;
    // Comes before the comparison because the placed members can change while the cards stay the
    // same, and then no row is filled again. It needs the new placedMembers.
    SetDuplicatedCardDim();
    // After EmptyList the optional holds nothing, which differs even from an empty result, so the
    // rows are then set up in any case.
    if (MemberCard_List == cards) return;
    MemberCard_List = std::move(cards);
    InitScroll(isFirst);
}

bool MissionMemberCardListScroll::sortByConcept(Card a, Card b) const {
    // Adds up the differences of the flagged abilities. With flags 1, 0, 1, 0, abilities of 30,
    // 90, 10, 0 against 20, 5, 15, 0 give 10 - 5 = 5, so the first card leads. Equal sums return
    // false, as a sort predicate must.
    long lead = 0;
    for (int part = 0; part < PartCount; ++part)
        if (sortCategory[part] == 1) lead += a->CurAbility[part] - b->CurAbility[part];
    return lead > 0;
}

// The rows. A filler follows the last one.

void MissionMemberCardListScroll::InitScroll(bool isFirst) {
    if (!Scroller->IsSetUp()) Scroller->Bind(this, &Self::InitNewItemFunc);
    if (isFirst) Scroller->Stop();
    Scroller->SetCount(RowsFor(GetListCount(), NUMBER_PER_ROW) + 1);
    // Runs whatever isFirst is, so a changed list starts at its top.
    Scroller->MoveTo(0);
}

Component* MissionMemberCardListScroll::InitNewItemFunc(int row) {
    // With 9 cards, row 2 starts at card 8 and shows one thumbnail, and row 3 would start at 12,
    // so it becomes the filler. An empty list has the filler as row 0.
    int next = row * NUMBER_PER_ROW;
    if (next >= GetListCount()) return Scroller->Take("Bottom_FillImage");
    Component* item = Scroller->Take("New_MainStream_CardSlot_row");
    for (Ref<CharacterCardThumItemUI> thumbnail : item->GetObject().AllInChildren<CharacterCardThumItemUI>(true)) {
        thumbnail->SetActive(next < GetListCount());
        // The index moves on only when a card is placed, so once the list runs out the remaining
        // thumbnails of the row are hidden.
        if (next < GetListCount()) FillThumbnail(*thumbnail, (*MemberCard_List)[next++]);
    }
    return item;
}

void MissionMemberCardListScroll::FillThumbnail(CharacterCardThumItemUI& thumbnail, Card card) {
    thumbnail.Init();
    // Before the appear effect the animations go back to their start, ready for the fade. Later
    // the alpha is set outright, since the thumbnail may have been dimmed for another card.
    if (bFirstView) GameObjectHelperUtils::RewindAllAnimation(thumbnail.ObjectRef());
    else thumbnail.SetAlphaValue(1);
    thumbnail.isMission(true);
    thumbnail.SetData(card, {this, &Self::OnSelectCard});
    thumbnail.SetCardStat(1, 1, 1, 1);
    thumbnail.SetSelectState(IsSelected_CardsContains(card));
    thumbnail.SetClickable(true);
    ShowStats(thumbnail, bShowCardStat);
    // Must follow SetData and SetClickable(true): it reads the card back from the thumbnail and
    // may turn the clicking off again.
    SetDuplicateCarItemdDim(thumbnail);
    thumbnail.GetObject().GetOrAdd<EventToolTip>()->SetCardInfo(card);
}

Thumbnails MissionMemberCardListScroll::GetMemberCardList() const {
    Thumbnails thumbnails;
    for (Ref<Object> row : Scroller->ShownRows())
        std::ranges::copy(ActiveParts<CharacterCardThumItemUI>(*row), std::back_inserter(thumbnails));
    return thumbnails;
}

Ref<Object> MissionMemberCardListScroll::GetFirstCard() const { return Scroller->ShownRow(Scroller->FirstShown()); }

void MissionMemberCardListScroll::SetCardStatShowState(bool show) {
    // The flag serves rows that are filled later, and the loop reaches those already in view.
    bShowCardStat = show;
    for (Ref<CharacterCardThumItemUI> thumbnail : GetMemberCardList()) ShowStats(*thumbnail, show);
}

void MissionMemberCardListScroll::SetDuplicatedCardDim() {
    for (Ref<CharacterCardThumItemUI> thumbnail : GetMemberCardList()) SetDuplicateCarItemdDim(*thumbnail);
}

void MissionMemberCardListScroll::SetDuplicateCarItemdDim(CharacterCardThumItemUI& thumbnail) {
    constexpr float DimmedAlpha = 0.35f;
    Card card = thumbnail.GetData();
    if (bFirstView || !card) return;
    // If a member has one selected card and one other, the other is dimmed and locked, while the
    // selected one stays clickable so that a tap can take it out. Both outcomes are written below,
    // so a card recovers when the member leaves the team.
    bool isDuplicate = Holds(placedMembers, card->ItemAttr->MemberType) && !IsSelected_CardsContains(card);
    thumbnail.SetAlphaValue(isDuplicate ? DimmedAlpha : 1);
    thumbnail.SetClickable(!isDuplicate);
}

void MissionMemberCardListScroll::OnSelectCard(const CardClick& click) {
    Ref<EventToolTip> tooltip = click.Widget->GetObject().Get<EventToolTip>();
    if (tooltip && tooltip->ShowedInLastTouch()) return; // The player only wanted to read the card.
    SelectedCard = click.Card;
    if (!OnSelectFunc) return;
    // Starts before the callback, which can change the team and so fill the rows again.
    GameObjectHelperUtils::PlayAllAnimation(click.Widget->GetObject().Find("Card"));
    OnSelectFunc(SelectedCard);
}

// The appear effect. The second season and the tutorial do without its waits.

void MissionMemberCardListScroll::PlayCardPrefabAppear(Callback onComplete) { appearing = PlayCardAppearEffect(onComplete); }

Async<> MissionMemberCardListScroll::PlayCardAppearEffect(Callback onComplete) {
    constexpr int MostStaggered = 16;
    constexpr double LeadSeconds = 0.2, StaggerSeconds = 0.3, TailSeconds = 0.15;
    // Set before the refresh, so that rows filled by it are rewound and not shown at full alpha.
    // The callback parameter is held by value, so it lasts through the waits.
    bFirstView = true;
    co_await FixedStep();
    Scroller->Refresh();
    co_await FixedStep();
    // A zero pause keeps the same sequence of steps and takes away only the delay.
    auto pause = [](double seconds) { return Seconds(IsSecondSeason() || MissionManager::IsTutorial() ? 0 : seconds); };
    co_await pause(LeadSeconds);
    Thumbnails thumbnails = GetMemberCardList();
    sortByTopLeft(thumbnails);
    int staggered = std::min(MostStaggered, int(thumbnails.size()));
    ShuffleFirst(thumbnails, staggered);
    for (int i = 0; i < int(thumbnails.size()); ++i) {
        PlayFadeIn(thumbnails[i]);
        // Waiting after even indices shows one card, then pairs. With 16 staggered cards there are
        // 8 waits of 0.3 / 16 seconds, about 0.15 in all. Cards past the staggered ones start
        // without a wait, and with no thumbnails the loop, and so the division, is never reached.
        if (i < staggered && i % 2 == 0) co_await pause(StaggerSeconds / staggered);
    }
    co_await pause(TailSeconds);
    // The thumbnails are fetched again because the rows in view may have changed during the waits.
    for (Ref<CharacterCardThumItemUI> thumbnail : GetMemberCardList()) thumbnail->SetAlphaValue(1);
    // Cleared before the callback, so that anything it fills or dims is handled as in normal use.
    bFirstView = false;
    onComplete();
}

} // namespace game
