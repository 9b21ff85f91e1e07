/*
 * Lays two text pages over the season selection and drives that selection underneath in a timed
 * sequence. Initialized has to run first, since it builds the page list that the later steps
 * index, and it shows the first page at once. StepAnother2Move then focuses and unlocks the second
 * season, and ends on the second page with a tappable copy of the play button. The skip buttons
 * and that copy lead to the same Close.
 */
#include "game/story/season/select/popup_another_season_tutorial.h"
#include "engine/anim/clip_player.h"
#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/story/season/select/another_season_menus.h"
#include "game/story/season/select/popup_another_season_select.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(TutorialObj, Component);
const POPUP_TYPE PopupAnotherSeasonTutorial::Kind = POPUP_TYPE::ANOTHER_SEASON_TUTORIAL;
DESCRIBE(PopupAnotherSeasonTutorial, Popup);

// A page.

void TutorialObj::Initialize() {
    TxtTutorial = GetObject().FindDeep("TextBox01")->Find("Text")->Get<Text>();
    ObjPlayDeactive = GetObject().Find("Play_Deactvie");
    BtnSkip = Find<Button>("skip");
    // Bound once: the lambda reads ActClickSkip at the tap, so SetUI can change the action without
    // binding again.
    BtnSkip->Bind(this, [this] { ActClickSkip(); }, LongRest);
}

void TutorialObj::SetUI(std::string_view messageKey, Callback skipAction) {
    SetActive(true);
    ActClickSkip = skipAction;
    TxtTutorial->SetText(GetString(messageKey));
}

void TutorialObj::PlayMessageAni() { TxtTutorial->GetObject().Parent().Get<ClipPlayer>()->Play(); }

void TutorialObj::SetActivePlayDeactive(bool show) {
    if (ObjPlayDeactive) ObjPlayDeactive->SetActive(show);
}

void TutorialObj::SetPositionPlayDeactive(Vec2 worldPosition) {
    if (ObjPlayDeactive) ObjPlayDeactive->SetWorldPosition(worldPosition);
}

// The tutorial.

void PopupAnotherSeasonTutorial::Initialized() {
    // A filled list means that the pages stand, so a repeated call neither adds their components
    // twice nor jumps back to the first page.
    if (TutorialObjList.empty()) InitUI();
}

void PopupAnotherSeasonTutorial::InitUI() {
    // The order must match the Page enum, whose values index this list.
    for (const char* name : {"AnotherStory_Tutorial_01", "AnotherStory_Tutorial_02"}) {
        TutorialObjList.push_back(GetObject().Find(name)->Add<TutorialObj>());
        TutorialObjList.back()->Initialize();
    }
    StepNewStoryOpen();
}

void PopupAnotherSeasonTutorial::HIdeAll() {
    for (Ref<TutorialObj> page : TutorialObjList) page->Hide();
}

void PopupAnotherSeasonTutorial::ShowPage(Page page, const char* key) {
    HIdeAll();
    TutorialObjList[page]->SetUI(key, {this, [this] { Close(); }});
    TutorialObjList[page]->PlayMessageAni();
}

void PopupAnotherSeasonTutorial::StepNewStoryOpen() {
    ShowPage(NewStoryPage, "Tuto_Another_UI_S2_Textbox_2");
    TutorialObjList[NewStoryPage]->SetActivePlayDeactive(false);
}

// The pauses add up to five seconds (2 + 1 + 2) before the unlock starts.
Async<> PopupAnotherSeasonTutorial::StepAnother2Move(Ref<PopupAnotherSeasonSelect> selection) {
    constexpr double BeforeMove = 2, BeforeMarker = 1, BeforeUnlock = 2;
    co_await Seconds(BeforeMove);
    selection->FocusSecondSeason();
    co_await Seconds(BeforeMarker);
    TutorialObjList[NewStoryPage]->SetPositionPlayDeactive(selection->PlayButton()->GetWorldPosition());
    co_await Seconds(BeforeUnlock);
    co_await selection->UnlockSecondSeason();
    co_await StepGotoMagicShop(selection->PlayButton());
}

// The real button stays below the layer that takes all taps.
Async<> PopupAnotherSeasonTutorial::StepGotoMagicShop(Ref<Object> playButton) {
    constexpr double Pause = 1;
    co_await Seconds(Pause);
    ShowPage(PlayButtonPage, "Tuto_Another_UI_S2_Textbox_3");
    co_await Seconds(Pause);
    // The copy hangs under this popup, so it needs the original's world position to cover it
    // exactly. Its own tap event only closes the popup.
    Ref<Object> copy = playButton->Copy(ObjectRef());
    copy->SetWorldPosition(playButton->GetWorldPosition());
    Ref<AnotherSeasonSelectPlayMenu> menu = copy->Get<AnotherSeasonSelectPlayMenu>();
    menu->Initialize();
    menu->SetButtonEvent({this, [this] { Close(); }});
}

} // namespace game
