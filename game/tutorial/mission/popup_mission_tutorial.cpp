/*
 * Runs the overlay on which the mission scripts play. Process picks a script by sub-step number;
 * the script enters sub-steps, which sets the layout and the skip button, then shows texts and
 * waits for taps on the dim layer or on copies of page widgets. CurrentStep is the shared state:
 * it decides whether a skip is offered and which block a skip saves. Scripts and skips both end in
 * Remove, while the saving of a skipped block runs on the tutorial manager because it has to go on
 * afterwards.
 */
#include "game/tutorial/mission/popup_mission_tutorial.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_tutorial_ids.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/select_item_control.h"
#include <algorithm>

namespace game {

DESCRIBE(Popup_MissionTutorial, TutorialOverlay, FIELD(TutorialObjectSelector, "Layouts"), FIELD(CoverObject, "CoverObject"),
         FIELD(CardGachaEffectObject, "CardGachaEffect"), FIELD(Cardbject, "CardGachaEffect/Front/Card"),
         FIELD(CardTouchForProgressPanel, "TouchPanel"), FIELD(interval_ui));

using Missions = MissionManager;

// Rounds down to the hundred: 320 gives 300, and 8003 gives 8000.
static int BlockOf(int subStep) { return subStep - subStep % 100; }

void Popup_MissionTutorial::OnWake() {
    TutorialOverlay::OnWake();
    TutorialObjectSelector->Init(int(Layout::OBJ_NONE));
}

void Popup_MissionTutorial::Process() {
    // A bare block number means the block's first sub-step, so 300 starts at 301. Other numbers
    // are taken as they are.
    if (CurrentStep == BlockOf(CurrentStep)) ++CurrentStep;
    script = ScriptFrom(CurrentStep);
}

void Popup_MissionTutorial::Remove() {
    // A script, a skip and the dim button's handler can each ask for removal; the later calls do
    // nothing.
    if (std::exchange(removed, true)) return;
    script.Stop();
    CPopupManager::RemovePopupType(POPUP_TYPE::MISSION_TUTORIAL);
    CPopupManager::RemovePopupType(POPUP_TYPE::TUTORIAL_SKIP);
}

// Layouts and texts.
static bool CanBeSkipped(int subStep) {
    constexpr int Unskippable[] = {320, 407, 408, 409, 616, 8003};
    // Every sub-step of block 900 is excluded, and elsewhere just the listed ones. So 902 and 408
    // show no skip button, but 401 does.
    return BlockOf(subStep) != Missions::MISSION_TUTORIAL_900 && !std::ranges::count(Unskippable, subStep);
}

void Popup_MissionTutorial::Enter(int subStep, Layout layout) {
    CurrentStep = subStep;
    ShowSkipButton(CanBeSkipped(subStep));
    SelectTutorialObject(layout);
}

// A member who stays from one sub-step to the next does not fade in again.
void Popup_MissionTutorial::SelectTutorialObject(Layout layout) {
    // The exchange stores the new layout and yields the old one, so Select runs on a real change
    // alone.
    if (std::exchange(objType, layout) != layout) TutorialObjectSelector->Select(int(layout));
    SetDimClear(layout == Layout::BLANK_DIM_TRANSPARENT);
    Ref<Object> shown = TutorialObjectSelector->GetActiveObject();
    // The icon layout holds two speakers, one for each side of a target. Both are hidden here, and
    // ShowTextWithIconAboveObject then shows the one it needs. In other layouts the old text box
    // is hidden until the next text.
    if (layout == Layout::TOVIK_ICON_WITHTEXT) HideChildren(shown);
    else if (Ref<Object> textBox = shown->Find("TextBox")) textBox->SetActive(false);
}

Ref<Object> Popup_MissionTutorial::ShowText(const char* code, bool skipAnimation) {
    Ref<Object> textBox = TutorialObjectSelector->GetActiveObject()->Find("TextBox");
    ShowLine(textBox, GetString(code), skipAnimation);
    return textBox;
}

Ref<Object> Popup_MissionTutorial::ShowTextWithIconAboveObject(Ref<Object> target, const std::string& text, Side side, bool skipAnimation) {
    SelectTutorialObject(Layout::TOVIK_ICON_WITHTEXT);
    Ref<Object> icon = TutorialObjectSelector->GetActiveObject()->Find(side == Side::Above ? "CircleMemberImage" : "CircleMemberImage02");
    icon->SetActive(true);
    PlaceBeside(icon, target, side == Side::Above);
    ShowLine(icon->Find("TextBox"), text, skipAnimation);
    return icon->Find("TextBox");
}

Async<> Popup_MissionTutorial::TapAfter(Ref<Object> textBox) {
    // The wait for a tap begins after the text box's clip has ended, so an earlier tap does not
    // skip the line.
    co_await textBox->Get<ClipPlayer>()->End();
    co_await NextTapWithSound(dim);
}

Async<> Popup_MissionTutorial::SayLine(int subStep, Layout layout, std::string code) {
    Enter(subStep, layout);
    return TapAfter(ShowText(code.c_str()));
}

Async<> Popup_MissionTutorial::SayBeside(Ref<Object> target, std::string text, Side side) {
    return TapAfter(ShowTextWithIconAboveObject(target, text, side));
}

Async<> Popup_MissionTutorial::Interval() const { co_await Seconds(interval_ui); }

// Copies.
Ref<Object> Popup_MissionTutorial::BringToFront(Ref<Object> widget) { return CopyInPlace(widget, CoverObject); }

Async<> Popup_MissionTutorial::TapOnCopy(Ref<Object> copy) {
    copy->Get<Group>()->SetTouchable(true);
    // The handlers that came with the copy are emptied, so a tap on it merely ends the wait. The
    // script then decides when to press the real button.
    for (Ref<Button> button : copy->AllInChildren<Button>()) button->OnClick = {};
    Async<> guiding = GuideAfterMiss(copy, dim, true);
    guiding.Begin();
    co_await NextTapOnAnyButton(copy);
}

void Popup_MissionTutorial::RemoveAllCoverObjects() {
    for (Ref<Object> copy : CoverObject->Children()) copy->DetachAndDestroy();
}

// Skipping.
Async<> Popup_MissionTutorial::OfferSkip() {
    Ref<BasePopup> question = CPopupManager::TutorialSkipPopup("Tuto_Skip_popup_1", "Common_Cancel", "Common_OK");
    if (!question) co_return;
    // Time stands still until the question is answered, so the script does not move on behind it.
    TimeStopped stopped;
    if (co_await question->Confirmed()) OnSkip();
}

// This outlives the overlay, which goes before the answer comes.
static Async<> SaveSkippedBlock(int subStep) {
    const int block = BlockOf(subStep);
    // From the card selection on the mission has been paid for, so it must not be started again.
    const bool awaitsFirstCard = block == Missions::MISSION_TUTORIAL_300 && subStep >= MissionTutorialEntry::CardSelection;
    // When the save is not accepted, the tutorial flag stays set. Only a player still waiting for
    // the first card is sent back into the script.
    if (!co_await IsAccepted(TutorialManager::SaveTutorialStep(block, true, true))) {
        if (awaitsFirstCard)
            CPopupManager::MissionTutorial(MissionTutorialEntry::CardSelection); // Without a card, the selection leads nowhere.
        co_return;
    }
    // After a successful save the page is brought to where the block would have left it. Block 600
    // reopens at its last sub-step, and a paid first mission is checked again. Otherwise the
    // block's own page function runs, but outside block 300 only while the mission has not ended.
    if (block == Missions::MISSION_TUTORIAL_600) {
        Missions::GetTutorialFunction(MissionTutorialAction::EmptyTheTeam)(); // The weak card may be in the slot.
        CPopupManager::MissionTutorial(MissionTutorialEntry::CompleteSelection);
    } else if (awaitsFirstCard) {
        Missions::GetTutorialFunction(MissionTutorialAction::RecheckTutorial)();
    } else if (block == Missions::MISSION_TUTORIAL_300 || !Missions::Instance().Current.Is_End) {
        Missions::GetTutorialFunction(block)();
    }
    Missions::IsTutorial(false);
}

void Popup_MissionTutorial::OnSkip() {
    // The block of the special slots has no step to save, so clearing the flag is enough.
    if (BlockOf(CurrentStep) == Missions::MISSION_TUTORIAL_SPECIALCARD) Missions::IsTutorial(false);
    else TutorialManager::Instance().Run(SaveSkippedBlock(CurrentStep));
    TutorialManager::HideTouchInduceEffect();
    Remove();
}

void Popup_MissionTutorial::DoSkip() {
    // Skips without a question, and just in these three blocks; in the others the call does
    // nothing.
    constexpr int SavedBlocks[] = {Missions::MISSION_TUTORIAL_300, Missions::MISSION_TUTORIAL_400, Missions::MISSION_TUTORIAL_600};
    if (std::ranges::count(SavedBlocks, BlockOf(CurrentStep))) OnSkip();
}

} // namespace game
