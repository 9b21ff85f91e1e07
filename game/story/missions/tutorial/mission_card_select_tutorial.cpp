// MissionMemberCardSelectControl: what the card selection hands to the mission tutorials. The plain numbers are their sub-steps.
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/cards/widgets/character_card_thum_item_ui.h"
#include "game/common/types/tutorial_step.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/select/mission_member_card_list_scroll.h"
#include "game/story/missions/select/mission_member_card_select_control.h"
#include "game/story/missions/select/mission_member_card_selected_slot_control.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/story/missions/widgets/mission_keyword_panel_control.h"
#include "game/ui/widgets/tab_control.h"
#include <algorithm>

namespace game {

using Missions = MissionManager;

// The overlay copies rows and slots, so they must have been laid out.
static Async<> LayoutSettled() {
    constexpr int Frames = 5;
    for (int frame = 0; frame < Frames; ++frame) co_await EndOfFrame();
}

// Starts one chapter at most, the earliest that is not cleared: 300, then 400, then 600. The check
// for special slots comes before them, is separate and may act as well. The function also
// registers itself, so the running script can ask for a new choice after progress has been made.
void MissionMemberCardSelectControl::CheckTutorial() {
    auto isSpecial = [](Ref<MissionMemberCardSelectedSlotControl> slot) { return slot->IsExtraRequireType(); };
    if (std::ranges::any_of(MemberCardSelectedSlotList, isSpecial)) Missions::CheckAndShow8ChapterTutorial();

    if (!Missions::CheckTutorialClear(Missions::MISSION_TUTORIAL_300)) {
        Missions::AddTutorialObject(MissionTutorialWidget::CardLanding, TutorialCardMovePosition);
        Missions::AddTutorialFunction(MissionTutorialAction::RecheckTutorial, {this, &Self::CheckTutorial});
        Missions::TutorialCheckAndShow(MissionTutorialEntry::CardSelection, {this, &Self::RegisterFirstCardSteps});
    } else if (!Missions::CheckTutorialClear(Missions::MISSION_TUTORIAL_400) || Missions::IsInTutorial(Missions::MISSION_TUTORIAL_400)) {
        // Registered first, because CheckTutorial400 fetches both functions from the registry. The
        // second half of the condition keeps a chapter that is on screen supplied even when it
        // already counts as cleared.
        RegisterFirstCardSteps();
        RunWhileShown(CheckTutorial400());
    } else if (Missions::CheckTutorialClear(TutorialSteps::PelunCard) && !Missions::CheckTutorialClear(Missions::MISSION_TUTORIAL_600)) {
        RegisterSecondMissionSteps();
        RunWhileShown(CheckTutorial600());
    }
}

// Stores functions instead of running them, since the script calls them at the moment it needs
// them, after the drawn card has landed.
void MissionMemberCardSelectControl::RegisterFirstCardSteps() {
    Missions::AddTutorialFunction(MissionTutorialAction::NextCardSelection, {this, [this] { NextCardSelect(); }});
    Missions::AddTutorialFunction(MissionTutorialAction::RegisterFirstCard, {this, &Self::SetTutorialCard_400});
}

void MissionMemberCardSelectControl::SetTutorialCard_400() {
    // The order is a contract with the script: index 0 is the button that it lifts, index 1 the
    // pass mark that it copies.
    Missions::AddTutorialObject(MissionTutorialWidget::CompleteButtonAndPassMark,
                                std::vector<Ref<Object>>{CardSelectCompleteButton->ObjectRef(), GetObject().Find("Text01")});
    // An empty list registers nothing here, and FirstCard keeps whatever it held.
    if (auto cards = MemberCardListScroll->GetMemberCardList(); !cards.empty())
        Missions::AddTutorialObject(MissionTutorialWidget::FirstCard, cards.front()->ObjectRef());
    Missions::AddTutorialObject(MissionTutorialWidget::FirstSlot, GetFirstSelectedCardSlot());
}

void MissionMemberCardSelectControl::RegisterSecondMissionSteps() {
    // The button stays unseen until placeFirstCard sets its alpha back to 1.
    GameObjectHelperUtils::SetCanvasGroupAlpha(CardSelectCompleteButton->ObjectRef(), 0);
    Missions::AddTutorialObject(MissionTutorialWidget::Keywords, KeywordPanel->ObjectRef());
    // The positions 3 and 1 are fixed here and not worked out from the concept's weights.
    Missions::AddTutorialObject(MissionTutorialWidget::WeightedAbility, MissionParameterObject->GetObject(3));
    Missions::AddTutorialObject(MissionTutorialWidget::UnweightedAbility, MissionParameterObject->GetObject(1));
    Missions::AddTutorialObject(MissionTutorialWidget::Tabs, Tab->ObjectRef());
    Missions::AddTutorialObject(MissionTutorialWidget::CompleteButton, CardSelectCompleteButton->ObjectRef());
    Missions::AddTutorialFunction(MissionTutorialAction::RegisterCards, {this, &Self::SetTutorialCards_600});
    Missions::AddTutorialFunction(MissionTutorialAction::EmptyTheTeam, {this, &Self::RemoveAllSelectedCard});
    // Looks up the slot when the script asks, not now, so it gets the slot that is first at that
    // time.
    auto registerSlot = [this] {
        Missions::AddTutorialObject(MissionTutorialWidget::FirstSlotAndScore,
                                    std::vector{GetFirstSelectedCardSlot(), GetScoreTextObject()});
    };
    Missions::AddTutorialFunction(MissionTutorialAction::RegisterFirstSlot, {this, registerSlot});
    auto placeFirstCard = [this] {
        // The button comes back even when the list is empty and no card is placed.
        if (auto cards = MemberCardListScroll->GetMemberCardList(); !cards.empty()) SelectCard(cards.front()->GetData());
        GameObjectHelperUtils::SetCanvasGroupAlpha(CardSelectCompleteButton->ObjectRef(), 1);
    };
    Missions::AddTutorialFunction(MissionTutorialAction::PlaceFirstCard, {this, placeFirstCard});
}

void MissionMemberCardSelectControl::SetTutorialCards_600() {
    std::vector<Ref<Object>> cards;
    // Keeps the order of the list, from which the script takes index 0 as the strong card and
    // index 1 as the weak one.
    for (Ref<CharacterCardThumItemUI> thumbnail : MemberCardListScroll->GetMemberCardList()) cards.push_back(thumbnail->ObjectRef());
    Missions::AddTutorialObject(MissionTutorialWidget::Cards, cards);
}

Async<> MissionMemberCardSelectControl::CheckTutorial400() {
    co_await LayoutSettled();
    // The same pair in the same order as at the end of the script's block 300, for a player who
    // enters with that block behind them.
    Missions::GetTutorialFunction(MissionTutorialAction::NextCardSelection)();
    Missions::GetTutorialFunction(MissionTutorialAction::RegisterFirstCard)();
    OpenTutorial(Missions::MISSION_TUTORIAL_400);
}

Async<> MissionMemberCardSelectControl::CheckTutorial600() {
    co_await LayoutSettled();
    OpenTutorial(Missions::MISSION_TUTORIAL_600);
}

void MissionMemberCardSelectControl::OpenTutorial(int step) {
    auto hideNewMarks = [this] {
        for (Ref<CharacterCardThumItemUI> thumbnail : MemberCardListScroll->GetMemberCardList()) thumbnail->SetNewIcon(false);
    };
    // The overlay of block 300 goes on into 400 by itself, so a step already on screen is not
    // opened again.
    if (!Missions::IsInTutorial(step)) Missions::TutorialCheckAndShow(step, {this, hideNewMarks});
}

} // namespace game
