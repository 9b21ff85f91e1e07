/*
 * Runs the screen on which a team is put together: slots on one side, the card list on the other,
 * and live part values between them. A tap on a card changes a slot and the shared play state, and
 * ApplyTeamChange then refreshes the list, the values and the complete button from that state.
 * When the values settle, liveScore calls back into SelectCompleteEffect, which shows the effect
 * for a full, matching team. Confirming closes the input and hands over to NextState. The slots
 * must exist before the list is built, because the list is filtered by the first empty slot.
 */
#include "game/story/missions/select/mission_member_card_select_control.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/story/current_play.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/select/member_slot_type.h"
#include "game/story/missions/select/mission_member_card_list_scroll.h"
#include "game/story/missions/select/mission_member_card_selected_slot_control.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/story/missions/widgets/mission_parameter_weighted.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/select_item_control.h"
#include "game/ui/widgets/simple_scroll_script.h"
#include "game/ui/widgets/tab_control.h"
#include <algorithm>

namespace game {

// CardSelectCompleteButton and OkButtonEnableAndDisable share the path "CompleteButton": one takes
// the taps, the other switches the look.
DESCRIBE(MissionMemberCardSelectControl, Component, FIELD(KeywordPanel, "Keywords"), FIELD(Tab, "Tabs"),
         FIELD(MemberCardListScroll, "CardList"), FIELD(MissionParameterObject, "Parameters"),
         FIELD(SuccessScoreText, "Text01/SuccessScoreText"), FIELD(ScoreText, "ScoreText"), FIELD(CardSelectLabel, "CardSelectLabel"),
         FIELD(TabNameText, "TabName"), FIELD(CardStatViewButton, "StatButton"), FIELD(CardSelectCompleteButton, "CompleteButton"),
         FIELD(OkButtonEnableAndDisable, "CompleteButton"), FIELD(PreventTouch, "PreventTouch"), FIELD(DimBGEffectObject, "DimEffect"),
         FIELD(AllMatchObjectEffect, "AllMatchEffect"), FIELD(TutorialCardMovePosition, "TutorialCardPosition"), METHOD(Sort),
         METHOD(GoNextState));

static MissionPlayState& Play() { return CurrentPlayState(); }

static std::vector<MEMBER_SLOT_TYPE> SlotTypes() {
    std::vector<MEMBER_SLOT_TYPE> types;
    if (IsEventStage()) {
        // The count is held at 0 or above because a negative one would turn into a huge size in
        // assign.
        types.assign(std::max(EventStageMissionManager::GetEventStageCurrentData().slot_count, 0), MEMBER_SLOT_TYPE::MEMBER_WHOEVER);
        return types;
    }
    // A zero entry makes no slot, so 3, 0, 1 gives two slots, of types 3 and 1.
    for (int type : CurrentConcept().Concept_Card)
        if (type != 0) types.push_back(MEMBER_SLOT_TYPE(type));
    return types;
}

static MissionMemberCardListScroll::Filter GetFilteredList(MEMBER_SLOT_TYPE type) {
    MissionMemberCardListScroll::Filter filter{.listed = MembersListedFor(type)};
    // For other slot types the placed list stays empty, so the list dims nobody.
    if (type != MEMBER_SLOT_TYPE::MEMBER_WHOEVER_WITHOUT_EXIST) return filter;
    for (Ref<CMemberCardItem> card : Play().Selected_Cards) filter.placed.push_back(card->ItemAttr->MemberType);
    return filter;
}

// Setting up.

void MissionMemberCardSelectControl::InitButton() {
    CardSelectCompleteButton->Bind(this, &Self::OnComplete, LongRest);
    CardStatViewButton->Bind(this, &Self::ToggleStats);
}

void MissionMemberCardSelectControl::Init() {
    // Confirm leaves this flag set and the raycasts off. Both are put back here, the raycasts at
    // the end, so that the screen can be used again.
    isConfirmed = false;
    // Has to run before InitCardList, which looks through the slots for the first empty one.
    InitSlotList();
    liveScore.Reset(MissionParameterObject, {this, &Self::SelectCompleteEffect});
    KeywordPanel->ShowConcept(CurrentConcept());
    KeywordPanel->ShiftToRight();
    // Set before InitCardList, which copies it to the list before any row is filled.
    bShowStat = true;
    CardStatViewButton->SetOn(bShowStat);
    InitCardList();
    UpdateBottomPanel();
    if (IsEventStage()) ApplyEventColor();
    SuccessScoreText->SetNumber(CurrentConcept().Mission_Score1);
    MissionParameterObject->Init();
    MissionParameterObject->InitToolTip();
    MissionParameterObject->ShowPartScoreStrongly_ByMission();
    SetScoreText(0, {});
    // Blocks touches while the cards fade in. The callback of the appear effect lifts the block.
    PreventTouch->SetActive(true);
    MemberCardListScroll->PlayCardPrefabAppear({this, [this] { PreventTouch->SetActive(false); }});
    CheckTutorial();
    Set_RayCast(true);
}

void MissionMemberCardSelectControl::InitSlotList() { RunWhileShown(DoInitSlotList()); }

// The slots are there at once. Their row is scrolled when it has been laid out.
Async<> MissionMemberCardSelectControl::DoInitSlotList() {
    // Three slots still use the fixed strip, and a fourth switches to the scrolling one.
    constexpr size_t MostWithoutScrolling = 3;
    std::vector<MEMBER_SLOT_TYPE> types = SlotTypes();
    Ref<SimpleScrollScript> fixed = Find<SimpleScrollScript>("MemberSelectedSlotList/MemberSelect_NoScroll");
    Ref<SimpleScrollScript> scrolling = Find<SimpleScrollScript>("MemberSelectedSlotList/MemberSelect_Scroll");
    MemberCardSelectedSlots = types.size() > MostWithoutScrolling ? scrolling : fixed;
    fixed->SetActive(MemberCardSelectedSlots == fixed);
    scrolling->SetActive(MemberCardSelectedSlots == scrolling);
    MemberCardSelectedSlots->Init();
    // Drops the slots of an earlier mission, since the search for an empty slot goes through this
    // whole list.
    MemberCardSelectedSlotList.clear();
    for (MEMBER_SLOT_TYPE type : types) {
        Ref<Object> item = MemberCardSelectedSlots->CreateAndGetNewItem();
        MemberCardSelectedSlotList.push_back(item->Get<MissionMemberCardSelectedSlotControl>());
        MemberCardSelectedSlotList.back()->SetData(type);
        MemberCardSelectedSlots->AddItem(item);
    }
    co_await EndOfFrame();
    co_await EndOfFrame();
    // One place before the first slot, the same position that ScrollToSlot gives for slot 0.
    SetSlotPosition(-1);
}

void MissionMemberCardSelectControl::InitCardList() {
    MemberCardListScroll->OnSelectFunc = {this, &Self::OnCardTapped};
    MemberCardListScroll->bShowCardStat = bShowStat;
    // Without this, a list with the same cards as last time would keep its old rows.
    MemberCardListScroll->EmptyList();
    Tab->TabSoundId = SE_BTN_Tab;
    Tab->Init();
    Tab->OnSelectFunc.Bind(this, &Self::OnTab);
    // Tab 0 is already chosen, so the list is built directly, with the sort flags it already has.
    // Otherwise the choice of tab 0 leads through OnTab, which sets the flags first.
    if (Tab->CurrentIndex == 0) NextCardSelect(true);
    else Tab->Select(0);
}

void MissionMemberCardSelectControl::ApplyEventColor() {
    std::optional<Color> color = EventColor(EVENT_STAGE_DATA_KEY::Event_Stage_List_Font_Color);
    // Without an event colour everything keeps its own. A missing HUD only leaves out the title.
    if (!color) return;
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(*color);
    SuccessScoreText->SetColor(*color);
    Find<Text>("Text01/SuccessScoreLabel")->SetColor(*color);
}

void MissionMemberCardSelectControl::SetScoreText(long total, const MissionParameter_Weighted::Scores& scores) {
    // The label and the number take turns: a total of 0 shows the label, and anything above it the
    // number.
    CardSelectLabel->SetActive(total <= 0);
    ScoreText->SetActive(total > 0);
    ScoreText->SetNumber(total);
    MissionParameterObject->SetScore(scores);
}

void MissionMemberCardSelectControl::OnDisable() {
    if (Ref<Group> group = CardSelectCompleteButton ? CardSelectCompleteButton->GetObject().Get<Group>() : nullptr) group->SetAlpha(1);
}

void MissionMemberCardSelectControl::Release() { ResourceLookups::ReleaseChildImg(ObjectRef()); }

void MissionMemberCardSelectControl::Set_RayCast(bool on) { GameObjectHelperUtils::Set_RayCast(ObjectRef(), on); }

// Needs at least one slot.
Ref<Object> MissionMemberCardSelectControl::GetFirstSelectedCardSlot() const { return MemberCardSelectedSlots->GetItemList().at(0); }

Ref<Object> MissionMemberCardSelectControl::GetScoreTextObject() const { return ScoreText->ObjectRef(); }

// The list.

void MissionMemberCardSelectControl::ToggleStats() {
    // The flag, the list and the button have to change together. Init sets the same three.
    bShowStat = !bShowStat;
    MemberCardListScroll->SetCardStatShowState(bShowStat);
    CardStatViewButton->SetOn(bShowStat);
}

// Tab 0 sorts by all abilities, and each other tab by one.
void MissionMemberCardSelectControl::OnTab(int tab) {
    std::array<int, PartCount> flags;
    // Tab 2 gives the flags 0, 1, 0, 0, and tab 0 gives four ones.
    for (int part = 0; part < PartCount; ++part) flags[part] = tab == 0 || tab == part + 1;
    // Names start at index 0 but ability tabs at 1. Tab 0 has no name of its own and must not
    // reach the lookup.
    TabNameText->SetText(tab == 0 ? "" : GetString(CurrentConcept().Concept_Param_Names().at(tab - 1)));
    // The flags go in before the rebuild, which sorts by them.
    MemberCardListScroll->InitSortCategory(flags);
    NextCardSelect();
}

// A card that a slot's requirement turns away goes to the first slot without one. If that is for different members, nobody may be in the
// team twice.
MEMBER_SLOT_TYPE MissionMemberCardSelectControl::SlotTypeToListFor(int firstEmpty) const {
    constexpr auto DifferentMembers = MEMBER_SLOT_TYPE::MEMBER_WHOEVER_WITHOUT_EXIST;
    // Say slot 0 is empty with a requirement and slot 1 is the first empty one without. If slot 1
    // is for different members, the list follows slot 1, although slot 0 comes first. Otherwise it
    // follows firstEmpty, which must be a valid index.
    auto isPlain = [](Ref<MissionMemberCardSelectedSlotControl> slot) { return slot->IsEmptyState && !slot->IsExtraRequireType(); };
    auto plain = std::ranges::find_if(MemberCardSelectedSlotList, isPlain);
    bool isForDifferentMembers = plain != MemberCardSelectedSlotList.end() && (*plain)->MemberSlotType == DifferentMembers;
    return isForDifferentMembers ? DifferentMembers : MemberCardSelectedSlotList[firstEmpty]->MemberSlotType;
}

void MissionMemberCardSelectControl::NextCardSelect(bool isFirst) {
    // With a full team the last filter type stays, so the list does not change its kind, and the
    // effect is left alone. As soon as a slot is empty the effect and its highlight end.
    if (int slot = GetEmptyMemberCardSlot(); slot >= 0) {
        lastSelectFilterType = SlotTypeToListFor(slot);
        DimBGEffectObject->SetActive(false);
        HideEffect();
        completeTween.Stop();
    }
    BuildList(GetFilteredList(lastSelectFilterType), isFirst);
    // The build may keep its rows when the cards are the same, so the selection marks are brought
    // up to date separately.
    UpdateCardListSelectState();
}

void MissionMemberCardSelectControl::BuildList(const MissionMemberCardListScroll::Filter& filter, bool isFirst) {
    MemberCardListScroll->Init(filter, isFirst);
}

void MissionMemberCardSelectControl::Sort() {
    // Rebuilding the list does not touch the slots, so this index still holds for the scroll
    // below.
    int slot = GetEmptyMemberCardSlot();
    if (slot < 0) return;
    NextCardSelect();
    ScrollToSlot(slot);
}

void MissionMemberCardSelectControl::UpdateCardListSelectState() {
    for (Ref<CharacterCardThumItemUI> thumbnail : MemberCardListScroll->GetMemberCardList())
        thumbnail->SetSelectState(Play().IsSelected(thumbnail->GetData()));
}

// The team.

// A slot with a requirement that the card meets goes before one without any.
int MissionMemberCardSelectControl::GetEmptyMemberCardSlot(Card card) const {
    int firstPlain = -1;
    for (int i = 0; i < int(MemberCardSelectedSlotList.size()); ++i) {
        const MissionMemberCardSelectedSlotControl& slot = *MemberCardSelectedSlotList[i];
        if (!slot.IsEmptyState) continue;
        // Without a card the first empty slot will do, whatever its type.
        if (!card || (slot.IsExtraRequireType() && slot.IsMetBy(*card))) return i;
        // The first plain slot is only remembered, because a later slot may have a requirement
        // that the card meets. With slot 0 plain and slot 1 met by the card, the result is 1; if
        // the card does not meet it, 0. If only unmet requirements are empty, it stays -1.
        if (firstPlain < 0 && !slot.IsExtraRequireType()) firstPlain = i;
    }
    return firstPlain;
}

void MissionMemberCardSelectControl::OnCardTapped(Card card) {
    // A second tap takes the card out again, and does not go on to the tutorial check.
    if (Play().IsSelected(card)) return RemoveCard(card);
    SelectCard(card);
    CheckTutorial();
}

void MissionMemberCardSelectControl::SelectCard(Card card) {
    int slot = GetEmptyMemberCardSlot(card);
    if (slot < 0) return;
    // The slot and the play state both have to hold the card before ApplyTeamChange, which reads
    // the empty slots from one and the team from the other. The slot also gets the callback for
    // taking the card out.
    MemberCardSelectedSlotList[slot]->SetCardSelectedState(card, {this, &Self::RemoveCardFromTopCard});
    Play().AddSelectCard(card);
    ApplyTeamChange();
    ScrollToSlot(slot);
}

void MissionMemberCardSelectControl::RemoveCard(Card card) {
    // A card in a slot is taken out through that slot, which was given RemoveCardFromTopCard when
    // it was filled. A card without a slot is taken out of the play state directly.
    for (Ref<MissionMemberCardSelectedSlotControl> slot : MemberCardSelectedSlotList)
        if (card && slot->GetData() == card) return slot->DeselectFunction();
    RemoveCardFromTopCard(card);
}

void MissionMemberCardSelectControl::RemoveCardFromTopCard(Card card) {
    Play().RemoveSelectCard(card);
    ApplyTeamChange();
}

void MissionMemberCardSelectControl::RemoveAllSelectedCard() {
    // A copy, because each removal changes Selected_Cards during the loop. Every removal also
    // refreshes the whole screen.
    std::vector<Card> team = Play().Selected_Cards;
    for (Card card : team) RemoveCard(card);
}

void MissionMemberCardSelectControl::ApplyTeamChange() {
    // Clears the old effect, if a slot is empty, before the new values start to move and can bring
    // it back. UpdateNumber takes the bonuses from the last card of the team.
    NextCardSelect();
    liveScore.UpdateNumber(Play().Selected_Cards, CurrentConcept().Concept_Params);
    UpdateBottomPanel();
}

void MissionMemberCardSelectControl::UpdateBottomPanel() {
    enum { EnabledLook, DisabledLook };

    // The enum values are the indices passed to Select. OnComplete does not read this choice and
    // makes its own checks.
    OkButtonEnableAndDisable->Select(Play().GetCardsOriginalSumValue() > 0 ? EnabledLook : DisabledLook);
}

void MissionMemberCardSelectControl::SetSlotPosition(int position) {
    // The position is a share of the slot count: place 2 of 4 is 0.5. Without slots it is 0
    // instead of a division by zero.
    MemberCardSelectedSlots->SetHorizontalScrollPosition(DivideOrZero(float(position), float(MemberCardSelectedSlotList.size())));
}

// The strip overshoots by one slot towards its nearer end.
void MissionMemberCardSelectControl::ScrollToSlot(int slot) {
    // With 5 slots, slot 2 scrolls to place 1, or 0.2, and slot 3 to place 4, or 0.8. The ends go
    // past the range: slot 0 gives -0.2.
    SetSlotPosition(2 * slot < int(MemberCardSelectedSlotList.size()) ? slot - 1 : slot + 1);
}

// The effect for a full team that is strongest where the mission asks for it.

void MissionMemberCardSelectControl::SelectCompleteEffect() {
    constexpr double HighlightSeconds = 1.5;
    // The values also settle while the team is incomplete, and a card may have gone since they
    // began to move.
    if (GetEmptyMemberCardSlot() >= 0) return;
    if (!liveScore.DoAllPartsMatch()) return AllMatchObjectEffectOff();
    PreventTouch->SetActive(false);
    AllMatchObjectEffect->SetActive(true);
    MissionParameterObject->ShowGreat_ByCard(liveScore.MatchingParts(), true);
    completeTween.Stop();
    // The callback ignores the tween's value, so 0 to 1 only gives it a range to run over for 1.5
    // seconds. The matching parts are worked out at each call, and NextCardSelect stops the tween
    // when a slot is empty again.
    completeTween = Tween::Of(this, 0, 1, HighlightSeconds,
                              [this] { MissionParameterObject->ShowPartScoreStrongly_ByCard(liveScore.MatchingParts()); });
}

void MissionMemberCardSelectControl::AllMatchObjectEffectOff() {
    DimBGEffectObject->SetActive(false);
    PreventTouch->SetActive(false);
    HideEffect();
}

void MissionMemberCardSelectControl::HideEffect() { AllMatchObjectEffect->SetActive(false); }

// Confirming.

void MissionMemberCardSelectControl::OnComplete() {
    if (isConfirmed) return;
    // A short team has to be agreed to in a popup first, and a full one goes on at once.
    if (GetEmptyMemberCardSlot() >= 0) {
        RunWhileAlive(AskToGoShorthanded());
    } else {
        CSoundManager::PlayTouchSound();
        Confirm();
    }
}

Async<> MissionMemberCardSelectControl::AskToGoShorthanded() {
    bool goesOn =
        co_await CPopupManager::ShowTwoButton("Mission_Select_Card_NotEnough_KeepGoing", "Common_Cancel", "Common_OK")->Confirmed();
    // The score is read after the answer, so it is that of the team at that moment. With a score
    // of 0, agreeing changes nothing and the player stays on this screen.
    if (goesOn && Play().GetCardsSumValueScore() > 0) Confirm();
}

void MissionMemberCardSelectControl::Confirm() {
    // Tests and sets the flag in one step, so the team is confirmed once even if a tap and a popup
    // answer both lead here.
    if (std::exchange(isConfirmed, true)) return;
    CSoundManager::PlayEffect(UI_Misson_Result);
    Set_RayCast(false);
    // Taps on the list no longer change the team once it is confirmed. InitCardList binds the
    // callback again.
    MemberCardListScroll->OnSelectFunc = {};
    RemoveAllToolTip();
    GoNextState();
}

void MissionMemberCardSelectControl::RemoveAllToolTip() {
    // Goes through the whole screen and not just the list. A thumbnail without a tooltip is
    // skipped, and the list gets or adds one whenever it fills a thumbnail again.
    for (Ref<CharacterCardThumItemUI> thumbnail : GetObject().AllInChildren<CharacterCardThumItemUI>())
        if (Ref<EventToolTip> tooltip = thumbnail->GetObject().Get<EventToolTip>()) tooltip->Detach();
}

} // namespace game
