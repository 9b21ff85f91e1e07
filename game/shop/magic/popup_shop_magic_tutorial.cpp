/*
 * Runs one tutorial page, chosen in Init, with a copy of the object that it explains. Taps on the
 * dim go through ClickDimm to the handler of the current page, which can move SubTutoType on and
 * show the next text. A page ends in ClickSkip, which closes the popup with the first button if it
 * was finished and with the second if it was skipped.
 */
#include "game/shop/magic/popup_shop_magic_tutorial.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/data/resources/strings.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupShopMagicTutorial::Kind = POPUP_TYPE::SHOP_MAGIC_TUTORIAL_POPUP;
DESCRIBE(PopupShopMagicTutorial, Popup, FIELD(dimm, "Dimmed"), FIELD(dimmWhite, "Dimmed_white"),
         FIELD(objTuto01, "AnotherStory_Mission_Tutorial_01"), FIELD(textShopOpen, "AnotherStory_Mission_Tutorial_01/TextBox01/Text"),
         FIELD(objTuto02, "AnotherStory_Mission_Tutorial_02"), FIELD(textShopInfo, "AnotherStory_Mission_Tutorial_02/TextBox01/Text"),
         FIELD(objTuto03, "AnotherStory_Mission_Tutorial_03"), FIELD(textShopTimer, "AnotherStory_Mission_Tutorial_03/TextBox01/Text"));

// The tweens sit on the text's parent and are restarted so that the box plays its animation again
// for each new text.
static void ShowInBox(Text& text, std::string_view key) {
    text.SetText(GetString(key));
    for (Ref<StoredTween> tween : StoredTween::On(text.GetObject().Parent())) tween->Restart();
}

void PopupShopMagicTutorial::Init(TypeTutorial page, Ref<Object> explained) {
    CurTyto = page;
    objClone = explained;
    dimm->Bind(this, &Self::ClickDimm, LongRest);
    if (page == TypeTutorial::SHOP_TIMER) {
        // The skip button is bound at once, though AdvanceTimerPage activates its page later.
        BindSkip(objTuto03);
        RunWhileAlive(BeginTimerPage());
    } else if (page == TypeTutorial::SHOP_INFO) {
        objTuto02->SetActive(true);
        BindSkip(objTuto02);
        SetText02("Tuto_Another_Shop_Textbox_1");
    } else if (page == TypeTutorial::SHOP_OPEN) {
        objTuto01->SetActive(true);
        BindSkip(objTuto01);
        ShowInBox(*textShopOpen, "Tuto_Another_Magicshop_Textbox");
        SetUntouchableClone();
    }
}

// The page needs a child named skip with a Text below it. The button takes the same way out as the
// back key, so the page counts as skipped.
void PopupShopMagicTutorial::BindSkip(Ref<Object> page) {
    Ref<Button> skip = page->Find("skip")->Get<Button>();
    skip->Bind(this, &Self::OnBackKeyPress);
    skip->Find<Text>("Text")->SetText(GetString("Common_BTN_Cancel_002"));
}

// The doors are still opening, so the page lets the player watch them first.
Async<> PopupShopMagicTutorial::BeginTimerPage() {
    constexpr double WatchSeconds = 1;
    objTuto02->SetActive(false);
    dimm->SetActive(false);
    dimmWhite->SetActive(true);
    // The dim is inactive during the wait, so taps on it cannot advance the page. The call to
    // ClickDimm then takes the first step.
    co_await Seconds(WatchSeconds);
    ClickDimm();
}

void PopupShopMagicTutorial::ClickDimm() {
    if (CurTyto == TypeTutorial::SHOP_TIMER) AdvanceTimerPage();
    else if (CurTyto == TypeTutorial::SHOP_INFO) AdvanceInfoPage();
    else if (CurTyto == TypeTutorial::SHOP_OPEN) ClickSkip(false);
}

// The first tap on the dim shows the second text and makes a tappable copy. Later taps on the dim
// do nothing, and a tap on the copy finishes the page.
void PopupShopMagicTutorial::AdvanceInfoPage() {
    if (SubTutoType != 0) return;
    SubTutoType = 1;
    SetText02("Tuto_Another_Shop_Textbox_2");
    if (Ref<Object> copy = SetClone()) copy->GetOrAdd<Button>()->Bind(this, [this] { ClickSkip(false); });
}

// The first call finds Watching, swaps the dims and goes on to Countdown at once. The switch reads
// the step before raising it, so three calls show texts 3, 4 and 5, and the fourth closes the
// page.
void PopupShopMagicTutorial::AdvanceTimerPage() {
    enum Step { Watching, Countdown, PaidRefresh, Farewell, Finished };

    if (SubTutoType == Watching) {
        dimm->SetActive(true);
        dimmWhite->SetActive(false);
        SubTutoType = Countdown;
    }
    switch (SubTutoType++) {
        case Countdown:
            objTuto03->SetActive(true);
            objCloneTimer = SetUntouchableClone();
            return SetText03("Tuto_Another_Shop_Textbox_3");
        case PaidRefresh: return SetText03("Tuto_Another_Shop_Textbox_4");
        case Farewell:
            // The copy is null if Init was given no object to explain.
            if (objCloneTimer) objCloneTimer->Destroy();
            return SetText03("Tuto_Another_Shop_Textbox_5");
        default: return ClickSkip(false);
    }
}

void PopupShopMagicTutorial::ClickSkip(bool isSkipped) { Close(isSkipped ? SecondButton : FirstButton); }

Ref<Object> PopupShopMagicTutorial::SetClone() {
    if (!objClone) return {};
    Ref<Object> copy = ObjectHelpers::AddChild(ObjectRef(), objClone);
    const Placement& original = objClone->GetPlacement();
    copy->Place({.pivot = original.pivot, .size = objClone->GetSize(), .angles = original.angles, .scale = original.scale});
    // The copy hangs under this popup, where the original's local position need not fit, so the
    // world position is what puts it over the original.
    copy->SetWorldPosition(objClone->GetWorldPosition());
    return copy;
}

// A tap on such a copy reaches the dim below it.
Ref<Object> PopupShopMagicTutorial::SetUntouchableClone() {
    Ref<Object> copy = SetClone();
    if (copy) copy->GetOrAdd<Group>()->SetTouchable(false);
    return copy;
}

void PopupShopMagicTutorial::SetText02(std::string_view key) { ShowInBox(*textShopInfo, key); }

void PopupShopMagicTutorial::SetText03(std::string_view key) { ShowInBox(*textShopTimer, key); }

} // namespace game
