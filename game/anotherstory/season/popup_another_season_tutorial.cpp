/*
 * Plays a timed announcement in two pages over the season selection. Initialized shows the first
 * page, and StepAnother2Move then drives the selection popup through focus and unlocking before it
 * hands over to StepGotoMagicShop for the second page. ShowPage keeps one page visible at a time
 * and binds that page's skip button.
 */
#include "game/anotherstory/season/popup_another_season_tutorial.h"
#include "engine/anim/stored_tween.h"
#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/anotherstory/season/another_season_menus.h"
#include "game/anotherstory/season/popup_another_season_select.h"
#include "game/data/resources/strings.h"
#include "game/tutorial/kit/overlay_steps.h"

namespace game {

// The marker lies inside the first page, so it disappears with it.
DESCRIBE(PopupAnotherSeasonTutorial, Popup, FIELD(firstPage, "AnotherStory_Tutorial_01"), FIELD(secondPage, "AnotherStory_Tutorial_02"),
         FIELD(ObjPlayDeactive, "AnotherStory_Tutorial_01/Play_Deactvie"));

void PopupAnotherSeasonTutorial::Initialized() {
    ShowPage(firstPage, "Tuto_Another_UI_S2_Textbox_2");
    SetActivePlayDeactive(false);
}

void PopupAnotherSeasonTutorial::HIdeAll() {
    for (Ref<Object> page : {firstPage, secondPage}) page->SetActive(false);
}

void PopupAnotherSeasonTutorial::ShowPage(Ref<Object> page, const char* key) {
    HIdeAll();
    page->SetActive(true);
    ShowLine(page->FindDeep("TextBox01"), GetString(key));
    page->FindDeep("skip")->Get<Button>()->Bind(this, [this] { Close(); });
}

Async<> PopupAnotherSeasonTutorial::StepAnother2Move(Ref<PopupAnotherSeasonSelect> selection) {
    constexpr double BeforeMove = 2, BeforeMarker = 1, BeforeUnlock = 2;
    co_await Seconds(BeforeMove);
    selection->FocusSecondSeason();
    co_await Seconds(BeforeMarker);
    // The position is read a second after the focus call, not before it, so that it reflects where
    // the button is then.
    SetPositionPlayDeactive(selection->PlayButton()->GetWorldPosition());
    co_await Seconds(BeforeUnlock);
    // Unlocking starts after 2 + 1 + 2 = 5 seconds, and the second page waits until it has ended.
    co_await selection->UnlockSecondSeason();
    co_await StepGotoMagicShop(selection->PlayButton());
}

// The real button stays below the layer that takes all taps.
Async<> PopupAnotherSeasonTutorial::StepGotoMagicShop(Ref<Object> playButton) {
    constexpr double Pause = 1;
    co_await Seconds(Pause);
    ShowPage(secondPage, "Tuto_Another_UI_S2_Textbox_3");
    co_await Seconds(Pause);
    // The copy belongs to the tutorial's own object and is set to the real button's world
    // position, so it appears in the same place. Its event closes this popup.
    Ref<Object> copy = playButton->Copy(&GetObject());
    copy->SetWorldPosition(playButton->GetWorldPosition());
    Ref<AnotherSeasonSelectPlayMenu> menu = copy->Get<AnotherSeasonSelectPlayMenu>();
    menu->Initialize();
    menu->SetButtonEvent({this, [this] { Close(); }});
}

} // namespace game
