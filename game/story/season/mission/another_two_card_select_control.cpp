/*
 * Extends the shared card selection with a gauge that follows the abilities of the team. The team
 * lives in the season's current play, so the base class, the gauge and this class all work on the
 * same Selected_Cards. A card that is added or removed goes through the base class first and is
 * then reflected in the gauge. For the list, the sort menu holds the chosen order, ApplySort
 * passes the part on as a tab of the base class, and BuildList applies the grade and direction.
 */
#include "game/story/season/mission/another_two_card_select_control.h"
#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/player/items/member_card_item.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/another_two_records.h"
#include "game/story/season/mission/another_two_card_sort_menu.h"
#include "game/story/season/mission/another_two_mission_gauge.h"
#include "game/story/season/mission/popup_another_two_mission_tutorial.h"
#include "game/ui/widgets/tab_control.h"

namespace game {

DESCRIBE(AnotherTwoMissionMemberCardSelectControl, MissionMemberCardSelectControl, FIELD(MissionGauge, "GaugeBoxArea/Gauge"),
         FIELD(MissionGaugeEffect, "GaugeBoxArea/Gauge/InRange"), FIELD(Ani_MissionGaugeBonusEffect, "GaugeBoxArea/Gauge/Bonus"),
         FIELD(Ani_PropertyEffectList, "GaugeBoxArea/Gauge/Concept/Property"), FIELD(sortMenu, "Sort"));

namespace {

constexpr const char* BonusState = "FX_Another2_LowGauge01";

enum { AllPartsTab, SortedTab };

} // namespace

static AnotherTwoMissionPlayData& Play() { return AnotherTwoMissionManager::Instance().Current; }

// The array has room for PartCount values, so a card must not supply more than that.
static std::array<long, PartCount> AbilitiesOf(const CMemberCardItem& card) {
    std::array<long, PartCount> abilities;
    std::ranges::copy(card.GetAbilityOriginalValueParams(), abilities.begin());
    return abilities;
}

void AnotherTwoMissionMemberCardSelectControl::Init() {
    // The old team is taken out before the set-up, so the base class and the gauge start from an
    // empty one. Each card then comes back through SelectCard, which moves the gauge's arrow for
    // it just as a tap would.
    std::vector<Card> kept = std::exchange(Play().Selected_Cards, {});
    sortMenu->Reset();
    sortMenu->Changed = {this, &Self::OnSortChanged};
    MissionMemberCardSelectControl::Init();
    SuccessScoreText->SetNumber(Play().Data->ClearScoreGoal);
    MissionGauge->Init(Play().Data, true);
    MissionGaugeEffect->SetActive(false);
    Ani_MissionGaugeBonusEffect->Play(BonusState, 1);
    RunWhileShown(PlayProperty());
    for (Card card : kept) SelectCard(card);
}

// The icons of the parts appear one after another.
Async<> AnotherTwoMissionMemberCardSelectControl::PlayProperty() {
    constexpr float Lead = 0.2f;
    // All icons are hidden first, so that none is visible before its turn. Each part then waits
    // until the effect before it has reached Lead.
    for (Ref<Animator> effect : Ani_PropertyEffectList) effect->GetObject().Find("Icon")->SetActive(false);
    for (size_t part = 0; part < Ani_PropertyEffectList.size(); ++part) {
        Ref<Animator> effect = Ani_PropertyEffectList[part];
        effect->GetObject().Find("Icon")->SetActive(true);
        effect->Play("FX_Another2_Property01");
        co_await effect->Reach(Lead);
    }
}

// The list.

void AnotherTwoMissionMemberCardSelectControl::OnTab(int tab) {
    // The first tab drops whatever was chosen in the menu, while the sorted tab keeps it.
    if (tab == AllPartsTab) sortMenu->Reset();
    ApplySort();
}

void AnotherTwoMissionMemberCardSelectControl::OnSortChanged() {
    Tab->Select(SortedTab);
    // Applied explicitly, so the new order also takes effect if the sorted tab was already the
    // selected one.
    ApplySort();
    ScrollToSlot(GetEmptyMemberCardSlot());
}

// The first season has a tab for each order that the menu offers here.
void AnotherTwoMissionMemberCardSelectControl::ApplySort() { MissionMemberCardSelectControl::OnTab(sortMenu->SortPart + 1); }

void AnotherTwoMissionMemberCardSelectControl::BuildList(const MissionMemberCardListScroll::Filter& filter, bool isFirst) {
    // While the tutorial is due, the list is ordered by the mission's first hashtag, and the
    // menu's grade and direction are ignored. Only an empty result falls through to the normal
    // list.
    if (PopupAnotherTwoMissionTutorial::IsDue()) {
        MemberCardListScroll->SetMemberCardListByHashTagSort(filter, Play().Data->GetHashTagCards().front());
        // A player without such cards must still be able to play.
        if (MemberCardListScroll->GetListCount() > 0) return;
    }
    if (sortMenu->SortCardGrade == AnotherTwoCardSortMenu::AllGrades) MemberCardListScroll->Init(filter, isFirst, sortMenu->IsReverse);
    else MemberCardListScroll->SetMemberCardListByGradeSort(filter, sortMenu->SortCardGrade, isFirst, sortMenu->IsReverse);
}

// The team.

void AnotherTwoMissionMemberCardSelectControl::OnCardTapped(Card card) {
    // A tap on a selected card takes it out again and returns early, so removing a card does not
    // advance the tutorial.
    if (Play().IsSelected(card)) return RemoveCard(card);
    // The tutorial first puts the card that it has lifted back into the list.
    PopupAnotherTwoMissionTutorial::AdvanceIfDue();
    SelectCard(card);
}

void AnotherTwoMissionMemberCardSelectControl::SelectCard(Card card) {
    // A negative slot means that none is free for this card. Without this check the arrow would
    // move for a card that never joined the team.
    if (GetEmptyMemberCardSlot(card) < 0) return;
    MissionMemberCardSelectControl::SelectCard(card);
    if (IsBonusCard(card->GetItemID())) {
        // The bonus is worked out from the team, so it has to come after the base class has added
        // the card. The range check comes last, when both the bonus and the arrow are up to date.
        MissionGauge->SetAddHashTagCardUP(Play().Selected_Cards);
        Ani_MissionGaugeBonusEffect->Play(BonusState);
    }
    MissionGauge->SelectMoveArrow(AbilitiesOf(*card));
    MissionGaugeEffect->SetActive(MissionGauge->CheckInGauge());
}

void AnotherTwoMissionMemberCardSelectControl::RemoveCardFromTopCard(Card card) {
    // This must be read before the base class removes the card. A card that was not in the team
    // never moved the arrow, so it must not move it back.
    bool wasSelected = Play().IsSelected(card);
    MissionMemberCardSelectControl::RemoveCardFromTopCard(card);
    if (!wasSelected) return;
    MissionGauge->SetAddHashTagCardUP(Play().Selected_Cards);
    MissionGauge->RemoveArrow(AbilitiesOf(*card));
    MissionGaugeEffect->SetActive(MissionGauge->CheckInGauge());
}

void AnotherTwoMissionMemberCardSelectControl::Confirm() {
    // Once the choice is confirmed, a further call no longer advances the tutorial.
    if (!isConfirmed) PopupAnotherTwoMissionTutorial::AdvanceIfDue();
    MissionMemberCardSelectControl::Confirm();
}

Ref<Object> AnotherTwoMissionMemberCardSelectControl::Tuto_GetGaugeBox() const { return MissionGauge->ObjectRef(); }

Ref<Object> AnotherTwoMissionMemberCardSelectControl::Tuto_GetFirstCard() const {
    // During the tutorial this card comes from the hashtag order that BuildList sets up.
    auto cards = MemberCardListScroll->GetMemberCardList();
    return cards.empty() ? nullptr : cards.front()->ObjectRef();
}

Ref<Object> AnotherTwoMissionMemberCardSelectControl::Tuto_GetOkButton() const { return CardSelectCompleteButton->ObjectRef(); }

} // namespace game
