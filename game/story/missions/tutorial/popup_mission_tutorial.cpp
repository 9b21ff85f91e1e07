#include "game/story/missions/tutorial/popup_mission_tutorial.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/data/resources/strings.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/tutorial/mission_tutorial_ids.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/select_item_control.h"
#include <algorithm>

namespace game {

const POPUP_TYPE Popup_MissionTutorial::Kind = POPUP_TYPE::MISSION_TUTORIAL;
DESCRIBE(Popup_MissionTutorial, TutorialOverlay, FIELD(TutorialObjectSelector, "Layouts"), FIELD(CoverObject, "CoverObject"),
         FIELD(CardGachaEffectObject, "CardGachaEffect"), FIELD(Cardbject, "CardGachaEffect/Front/Card"),
         FIELD(CardTouchForProgressPanel, "TouchPanel"), FIELD(BTN_GLOWTUTORIAL01), FIELD(BTN_GLOWTUTORIAL02), FIELD(BTN_GLOWTUTORIAL03),
         FIELD(BTN_GLOWTUTORIAL05), FIELD(CARD_GLOW), FIELD(CARD_GLOW2), FIELD(wait_time), FIELD(interval_ui));

using Missions = MissionManager;

void Popup_MissionTutorial::OnWake() {
    TutorialOverlay::OnWake();
    TutorialObjectSelector->Init(int(Layout::OBJ_NONE));
}

void Popup_MissionTutorial::OnDisable() {
    TutorialOverlay::OnDisable();
    ReturnTargets();
}

// Sub-steps.

void Popup_MissionTutorial::Process() {
    if (CurrentStep == MissionTutorialBlockOf(CurrentStep)) ++CurrentStep;
    script.Stop();
    Async<> subStep = SubStep(CurrentStep);
    if (!removed) Play(std::move(subStep));
}

void Popup_MissionTutorial::NextProcess() {
    if (removed) return;
    ++CurrentStep;
    script.Stop();
    SetObjType(Layout::BLANK_DIM);
    Process();
}

void Popup_MissionTutorial::Remove() {
    if (std::exchange(removed, true)) return;
    script.Stop();
    ReturnTargets();
    OriginalObject_Container.clear();
    CopyObject_Container.clear();
    RemoveCopyObjectList();
    CPopupManager::RemovePopupType(POPUP_TYPE::MISSION_TUTORIAL);
    CPopupManager::RemovePopupType(POPUP_TYPE::TUTORIAL_SKIP);
}

// Layouts.

void Popup_MissionTutorial::SetObjType(Layout layout) {
    objType = layout;
    SelectTutorialObject(layout);
    TouchAlertRaycastOff();
}

// A layout fades its member in whenever it is shown.
void Popup_MissionTutorial::SelectTutorialObject(Layout layout) {
    TutorialObjectSelector->Select(int(layout));
    shownTextBox = {};
    SetDimClear(layout == Layout::BLANK_DIM_TRANSPARENT);
    TutorialOverlay::ShowSkipButton(layout != Layout::OBJ_NONE && !layoutsWithoutSkip.contains(layout));
    if (layout == Layout::OBJ_NONE) return;
    Ref<Object> shown = TutorialObjectSelector->GetActiveObject();
    if (layout == Layout::TOVIK_ICON_WITHTEXT) HideChildren(shown);
    else if (Ref<Object> textBox = shown->Find("TextBox")) textBox->SetActive(false);
}

void Popup_MissionTutorial::TouchAlertRaycastOff() {
    if (objType == Layout::OBJ_NONE) return;
    Ref<Object> area = TutorialObjectSelector->GetActiveObject()->Find("TextBox/TouchAlert/TouchArea");
    if (area) area->GetOrAdd<Group>()->SetTouchable(false);
}

void Popup_MissionTutorial::HideSkipButton() {
    layoutsWithoutSkip.insert(objType);
    TutorialOverlay::ShowSkipButton(false);
}

void Popup_MissionTutorial::ShowSkipButton() {
    layoutsWithoutSkip.erase(objType);
    TutorialOverlay::ShowSkipButton(true);
}

// Texts.

void Popup_MissionTutorial::SetTextByCode(std::string_view stringCode, bool skipAnimation) {
    if (objType != Layout::OBJ_NONE) ShowText(stringCode, skipAnimation);
}

void Popup_MissionTutorial::ShowText(std::string_view code, bool skipAnimation) {
    Ref<Object> text = TutorialObjectSelector->GetActiveObject()->Find("TextBox/Text");
    if (!text) return;
    shownTextBox = &text->Parent();
    ShowLine(shownTextBox, GetString(code), skipAnimation);
}

void Popup_MissionTutorial::SetTextByStringWithOffsetY(const std::string& text, float offsetY, Ref<Object> target, bool skipAnimation) {
    if (target) ShowTextWithIconAboveObject(target, text, offsetY, skipAnimation, Side::Above);
}

void Popup_MissionTutorial::ShowTextWithIconAboveObject(Ref<Object> target, const std::string& text, float offsetY, bool skipAnimation,
                                                        Side side) {
    if (objType == Layout::OBJ_NONE) return;
    Ref<Object> shown = TutorialObjectSelector->GetActiveObject();
    Ref<Object> icon = shown->Find(side == Side::Above ? "CircleMemberImage" : "CircleMemberImage02");
    if (!icon) return;
    HideChildren(shown);
    icon->SetActive(true);
    icon->SetPosition(Vec2(0, shown->ToLocal(target->GetWorldPosition()).y + offsetY));
    shownTextBox = icon->Find("TextBox");
    ShowLine(shownTextBox, text, skipAnimation);
}

// Waits.

Async<> Popup_MissionTutorial::Interval() const { co_await Seconds(interval_ui); }

Async<> Popup_MissionTutorial::TextSettled() const {
    if (shownTextBox) co_await shownTextBox->Get<ClipPlayer>()->End();
}

Async<> Popup_MissionTutorial::AcceptedTap() {
    if (shownTextBox) ShowTouchAlert(shownTextBox, true);
    co_await TextSettled();
    co_await NextTapWithSound(dim);
}

Async<> Popup_MissionTutorial::GuideAt(Ref<Object> target) {
    if (shownTextBox) ShowTouchAlert(shownTextBox, false);
    co_await TextSettled();
    co_await GuideAfterMiss(target, dim, true);
}

Async<> Popup_MissionTutorial::TapOnCopy(Ref<Object> copy) {
    copy->Get<Group>()->SetTouchable(true);
    for (Ref<Button> button : copy->AllInChildren<Button>()) button->onClick = {};
    co_await NextTapOnAnyButton(copy);
}

Async<> Popup_MissionTutorial::GuidedTapOnCopy(Ref<Object> copy) {
    Async<> guiding = GuideAt(copy);
    guiding.Begin();
    co_await TapOnCopy(copy);
}

// Targets.

// Texts and glows are placed from a target's position, and it grows around that position.
static void CenterPivot(Object& target) {
    Vec2 center = WorldRectOf(target).Center();
    target.Place({.size = target.GetSize(), .scale = target.GetPlacement().scale});
    target.SetWorldPosition(center);
}

Ref<Object> Popup_MissionTutorial::BringToFront(Ref<Object> origObject, bool objectCopy) {
    Ref<Object> shown = objectCopy ? CopyInPlace(origObject, CoverObject) : origObject;
    if (!objectCopy) {
        liftedTarget.emplace(origObject, CoverObject, Taps::Own);
        for (Ref<Animator> animator : origObject->AllInChildren<Animator>(true)) animator->SetEnabled(false);
    }
    CenterPivot(*shown);
    return shown;
}

Ref<Object> Popup_MissionTutorial::AddButtonGuide(Ref<Object> effectSrc, Ref<Object> buttonObject, bool makeAutoOffset) {
    Rect area = WorldRectOf(*buttonObject);
    Ref<Object> glow = effectSrc->Copy(&buttonObject->Parent(), "Glow");
    glow->Place({.size = {area.width, area.height}});
    glow->SetWorldPosition(buttonObject->GetWorldPosition() + Vec2(0, makeAutoOffset ? GetOffsetYForCenter(*buttonObject) : 0));
    glow->SetSiblingIndex(0);
    glow->SetActive(true);
    return glow;
}

float Popup_MissionTutorial::GetOffsetYForCenter(const Object& object) {
    const Placement& placement = object.GetPlacement();
    if (placement.anchorMin.y == 0) return placement.size.y / 2;
    if (placement.anchorMin.y == 1) return -placement.size.y / 2;
    return 0;
}

void Popup_MissionTutorial::ReturnTargets() {
    liftedTarget.reset();
    transparentTarget.reset();
}

void Popup_MissionTutorial::RemoveAllCoverObjects() {
    if (removed) return;
    for (Ref<Object> copy : CoverObject->Children()) copy->DetachAndDestroy();
}

void Popup_MissionTutorial::RemoveCopyObjectList() {
    for (Ref<Object> copy : std::exchange(TmpCopyObject_List, {}))
        if (copy) copy->Destroy();
}

// Skipping.

static bool IsSavedBlock(int block) {
    return block == Missions::MISSION_TUTORIAL_300 || block == Missions::MISSION_TUTORIAL_400 || block == Missions::MISSION_TUTORIAL_600;
}

static bool CanSkip(int block) { return IsSavedBlock(block) || block == Missions::MISSION_TUTORIAL_SPECIALCARD; }

Async<> Popup_MissionTutorial::OfferSkip() {
    if (!CanSkip(MissionTutorialBlockOf(CurrentStep))) co_return;
    Ref<BasePopup> question = CPopupManager::TutorialSkipPopup("Tuto_Skip_popup_1", "Common_Cancel", "Common_OK");
    if (!question) co_return;
    TimeStopped stopped;
    if (co_await question->Confirmed()) OnSkip();
}

// This outlives the overlay, which goes before the answer comes.
static Async<> SaveSkippedBlock(int block, int subStep) {
    // From the card selection on the mission has been paid for, so it must not be started again.
    bool awaitsFirstCard = block == Missions::MISSION_TUTORIAL_300 && subStep >= MissionTutorialEntry::CardSelection;
    if (!co_await IsAccepted(TutorialManager::SaveTutorialStep(block, true, true))) {
        if (awaitsFirstCard)
            TutorialPopups::MissionTutorial(MissionTutorialEntry::CardSelection); // Without a card, the selection leads nowhere.
        co_return;
    }
    if (block == Missions::MISSION_TUTORIAL_600) {
        Missions::GetTutorialFunction(MissionTutorialAction::EmptyTheTeam)(); // The weak card may be in the slot.
        TutorialPopups::MissionTutorial(MissionTutorialEntry::CompleteSelection);
    } else if (awaitsFirstCard) {
        Missions::GetTutorialFunction(MissionTutorialAction::RecheckTutorial)();
    } else if (block == Missions::MISSION_TUTORIAL_300 || !Missions::Instance().Current.Is_End) {
        Missions::GetTutorialFunction(block)();
    }
    Missions::IsTutorial(false);
}

void Popup_MissionTutorial::OnSkip() { DoSkip(MissionTutorialBlockOf(CurrentStep)); }

void Popup_MissionTutorial::DoSkip(int block) {
    if (block == Missions::MISSION_TUTORIAL_SPECIALCARD) Missions::IsTutorial(false);
    else TutorialManager::Instance().RunWhileAlive(SaveSkippedBlock(block, CurrentStep));
    TutorialManager::HideTouchInduceEffect();
    Remove();
}

} // namespace game
