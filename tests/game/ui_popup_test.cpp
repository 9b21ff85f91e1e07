// Popups: their stack, their answers, and that every wait for one ends.
#include "engine/data/files.h"
#include "engine/data/packages.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/data/assets/asset_service.h"
#include "game/data/shared_parameter.h"
#include "game/patch/screens/popup_data_down.h"
#include "game/player/state/player.h"
#include "game/shared_ui/player/popup_input_text.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/common_popups/popup_exit.h"
#include "game/ui/common_popups/prev_transform.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_input_field.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/game_screen.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Collects what the waits for popups bring into one string, so that a comparison checks the order
// of the answers as well as the answers. A wait that is dropped before it ends writes nothing.
struct Asker : Host {
    Async<> Ask(std::string name, Async<> question) {
        // The indicator is released however the question ends.
        NetworkLoading guard;
        // A question that returns normally counts as a yes, and UserCancelException turns it into
        // a no. Any other exception leaves the coroutine before the text is added, so nothing
        // would be heard.
        std::string answer = "yes ";
        try {
            co_await question;
        } catch (const UserCancelException&) {
            answer = "no ";
        }
        heard += name + answer;
    }

    // Writes the number with which the popup was answered: the name "low " and the answer 2 give
    // "low 2 ". The text is added after the wait, so several listeners can share one asker.
    Async<> Listen(std::string name, Ref<Popup> popup) { heard += name + std::to_string(co_await popup->Answer()) + " "; }

    std::string heard;
};

struct Popups : GameScreen {
    Asker asker;

    void Ask(std::string name, Async<> question) { asker.RunWhileAlive(asker.Ask(name, std::move(question))); }

    // Clicks the button directly, without a finger or a frame, so it works even when something
    // covers the button. The path depends on the layout: "Btn1" for a single button, "Btns/Btn2"
    // and "Btns/Btn3" for a pair.
    static void Press(Ref<Popup> popup, std::string button) {
        popup->GetObject().Find("Box/ButtonLayout/" + button)->Get<Button>()->Click();
    }

    // Sends a finger down and up at the object's place, then steps one frame. Unlike Press this
    // goes through the input, so it fails when something in front takes the touch.
    void Tap(Ref<Object> object) {
        Input::Down(0, object->GetWorldPosition());
        Input::Up(0, object->GetWorldPosition());
        stage.Step();
    }

    // Empties the record while reading it, so a check sees just what came since the one before.
    std::string Heard() { return std::exchange(asker.heard, ""); }

    // Counts the stack, not the screen: an error that RemoveAllPopup leaves open is no longer in
    // it.
    static int Open() { return int(CPopupManager::GetPopupStack().size()); }
};

TEST_F(Popups, FadeOutAsAPictureOnceTheyHaveClosed) {
    Ref<BasePopup> popup = CPopupManager::ShowOneButton("Goodbye", "ok");
    stage.Step(0.5);
    popup->Close();
    stage.Step(0.05);
    Ref<Object> layer = canvas->AfterimageLayer;
    std::string shown;
    for (Ref<Text> text : layer->AllInChildren<Text>()) shown += text->GetText() + " ";
    EXPECT_EQ(shown, "Goodbye ok ");
    // The popup is gone while its picture still fades. What remains has texts but no Popup or
    // Button, so it can neither answer nor be clicked.
    EXPECT_FALSE(popup);
    EXPECT_FALSE(CPopupManager::HasSomePopup());
    EXPECT_FALSE(layer->InChildren<Popup>(true));
    EXPECT_FALSE(layer->InChildren<Button>(true));
    for (int frame = 0; frame < 6; ++frame) stage.Step(0.05);
    EXPECT_EQ(layer->ChildCount(), 0);
}

TEST_F(Popups, CloseByThemselvesWhateverLiesOnTop) {
    Ref<BasePopup> first = CPopupManager::ShowTwoButton("one", "no", "yes"), second = CPopupManager::ShowOneButton("two", "ok");
    CPopupManager::ToFront(first);
    EXPECT_EQ(CPopupManager::GetCurrentPopup(), first);
    EXPECT_EQ(CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP), first) << "the oldest popup of a type is found";
    // Two listeners wait on the same popup, and one press has to wake both, in the order in which
    // they began.
    asker.RunWhileAlive(asker.Listen("first ", first));
    asker.RunWhileAlive(asker.Listen("also ", first));
    asker.RunWhileAlive(asker.Listen("second ", second));
    // No frame runs between the two presses, so the buttons still exist for the second one. It
    // would answer 2, which must not be heard.
    Press(first, "Btns/Btn3");
    Press(first, "Btns/Btn2");
    EXPECT_EQ(Heard(), "first 3 also 3 ") << "only the first press answers";
    // The popup leaves the stack at once, but its object lives until the next step, so the
    // reference is checked after that.
    EXPECT_EQ(Open(), 1);
    stage.Step();
    EXPECT_FALSE(first);
    EXPECT_EQ(CPopupManager::GetCurrentPopup(), second);

    // The object is destroyed without Close, so its listener never resumes and "second " is never
    // written.
    second->GetObject().Destroy();
    stage.Step();
    EXPECT_EQ(Heard(), "") << "a destroyed popup gives no answer";
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)) << "a destroyed popup is no longer found";
    EXPECT_FALSE(CPopupManager::HasSomePopup());
}

TEST_F(Popups, QuestionsEndWithAYesANoOrTheirPopup) {
    Ask("a ", CPopupManager::ConfirmAsObservable("msg"));
    Ask("b ", CPopupManager::ConfirmAsObservable("msg"));
    Ask("c ", CPopupManager::AlertAsObservable("msg"));
    Ask("d ", CPopupManager::ConfirmAsObservable("msg"));
    EXPECT_TRUE(CStaticCanvas::IsNetworkLoading());
    // This is a copy of the stack, so the indices keep meaning the same popups while these close
    // and leave it.
    std::vector<Ref<Popup>> popups = CPopupManager::GetPopupStack();
    ASSERT_EQ(popups.size(), 4);
    Press(popups[0], "Btns/Btn3");
    Press(popups[1], "Btns/Btn2");
    popups[2]->OnBackKeyPress();
    EXPECT_EQ(Heard(), "a yes b no c yes ");
    CStaticCanvas::Instance()->LoadingActivate(true);
    EXPECT_EQ(Open(), 0) << "the loading screen closes all popups";
    stage.Step();
    // The question "d " gets neither a yes nor a no, because its wait is dropped with its popup.
    // The coroutine's locals still go, which releases the indicator.
    EXPECT_EQ(Heard(), "");
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
}

TEST_F(Popups, OneRetryPopupServesAllWhoWait) {
    // The last argument makes this an error. It is closed here, where a network error is open too,
    // while an error without one beside it stays open after RemoveAllPopup in a later case.
    Ref<BasePopup> other = CPopupManager::ShowOneButton("on top", "ok", POPUP_TYPE::BASE_POPUP, true);
    Ask("first ", CPopupManager::PacketRetryPopupByNetwrokError());
    Ask("second ", CPopupManager::PacketRetryPopupByNetwrokError());
    EXPECT_EQ(Open(), 2);
    CPopupManager::RemoveAllPopup();
    stage.Step();
    EXPECT_FALSE(other) << "only the network's error survives RemoveAllPopup";
    Ref<Popup> retry = CPopupManager::FindShowPopup(POPUP_TYPE::NETWORK_ERROR);
    Press(retry, "Btn1");
    EXPECT_EQ(Heard(), "first yes second yes ");
    stage.Step();

    struct Sender : Asker {
        // Every try fails at once, so the player is asked three times.
        Async<> Send() {
            for (int i = 0; i < 3; ++i) co_await CPopupManager::PacketRetryPopupByNetwrokError();
            heard += "sent ";
        }
    } sender;

    sender.RunWhileAlive(sender.Send());
    // No frame runs between the presses. Each click resumes Send, which asks again at once, so the
    // search has to find the new popup and not the one just answered.
    for (int i = 0; i < 3; ++i) Press(CPopupManager::FindShowPopup(POPUP_TYPE::NETWORK_ERROR), "Btn1");
    EXPECT_EQ(sender.heard, "sent ");
    stage.Step();

    Ask("third ", CPopupManager::PacketRetryPopupByNetwrokError());
    // This takes the place of the popup that "third " waits for, and "fourth " then gets none of
    // its own. All three waits end without writing, and the indicators they held must go too.
    Ask("restart ", CPopupManager::RestartGamePopupByNetworkError());
    Ask("fourth ", CPopupManager::PacketRetryPopupByNetwrokError());
    EXPECT_EQ(Open(), 1) << "the restart replaces the retry and allows no other";
    Press(CPopupManager::FindShowPopup(POPUP_TYPE::NETWORK_ERROR), "Btn1");
    stage.Step();
    EXPECT_TRUE(CSharedParameter::Instance().isRestartApplication);
    EXPECT_EQ(Heard(), "") << "nobody goes on";
    EXPECT_FALSE(CStaticCanvas::IsNetworkLoading());
}

TEST_F(Popups, TheRetryPopupCanBeTappedAfterAFadeOut) {
    // The fade takes 0.2 s and Play(1) runs well past it, so the tap comes after the fade has
    // ended. It has to be a real touch, because Press would not notice a cover in front of the
    // button.
    canvas->Fade->StartFadeAnim(FADE_TYPE::OUT, 0.2f);
    Ask("retry ", CPopupManager::PacketRetryPopupByNetwrokError());
    Play(1);
    Tap(CPopupManager::FindShowPopup(POPUP_TYPE::NETWORK_ERROR)->GetObject().Find("Box/ButtonLayout/Btn1"));
    EXPECT_EQ(Heard(), "retry yes ");
}

TEST_F(Popups, TheCrossNeverAccepts) {
    Ref<BasePopup> pause = CPopupManager::ShowTwoButton("pause", "quit", "go on");
    pause->PopupType = POPUP_TYPE::PAUSE;
    // The one-button popup comes first in the list and answers 0, then the pause answers 2,
    // although the pause was opened earlier.
    for (Ref<BasePopup> popup : {CPopupManager::ShowOneButton("one", "ok"), pause}) {
        asker.RunWhileAlive(asker.Listen("", popup));
        popup->SetCloseButton();
        popup->Find<Button>("Box/CloseBtn")->Click();
    }
    Ref<PopupDataDown> three = DownloadPopups::ShowDataDown("three", "", "a", "b", "c");
    asker.RunWhileAlive(asker.Listen("", three));
    three->Find<Button>("Box/Title02/CloseBtn")->Click();
    EXPECT_EQ(Heard(), "0 2 3 ");
}

TEST_F(Popups, TheBackKeyGoesToTheExitQuestionThenToThePhoneThenToTheTop) {
    // The result tells whether a popup took the key, so it is false while nothing is open.
    EXPECT_FALSE(CPopupManager::BackKeyEvent());
    asker.RunWhileAlive(asker.Listen("three ", DownloadPopups::ShowDataDown("lowest", "title", "all", "some", "none")));
    asker.RunWhileAlive(asker.Listen("low ", CPopupManager::ShowTwoButton("low", "no", "yes")));
    Ref<BasePopup> top = CPopupManager::ShowOneButton("top", "ok");
    asker.RunWhileAlive(asker.Listen("top ", top));
    Ref<BasePopup> phone = CPopupManager::SetPopupUI<BasePopup>(POPUP_TYPE::BASE_POPUP, PopupPlace::Phone);
    asker.RunWhileAlive(asker.Listen("phone ", phone));
    asker.RunWhileAlive(asker.Listen("error ", CPopupManager::ShowOneButton("error", "ok", POPUP_TYPE::BASE_POPUP, true)));
    Ref<Popup_Exit> exit = CommonPopups::ShowExitPopup();
    asker.RunWhileAlive(asker.Listen("exit ", exit));
    EXPECT_FALSE(CommonPopups::ShowExitPopup()) << "the exit popup is open already";
    // Five presses meet six popups. They close in the reverse order of their opening, except that
    // the error is passed over. The key answers 1 with one button, 2 with two, 3 with three, and 0
    // for the exit question.
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(CPopupManager::BackKeyEvent());
    EXPECT_EQ(Heard(), "exit 0 phone 1 top 1 low 2 three 3 ");
    EXPECT_FALSE(CPopupManager::BackKeyEvent()) << "errors have to be answered";
    EXPECT_TRUE(CPopupManager::HasErrorPopup());
}

TEST_F(Popups, CloseFromTheLastOpenedOrAllWithWhatLiesAmongThem) {
    // This does nothing while no popup is open.
    CPopupManager::RemoveCurrentPopup();
    Ref<BasePopup> first = CPopupManager::ShowOneButton("one", "ok"), second = CPopupManager::ShowOneButton("two", "ok");
    // ToFront makes the first popup the current one, yet the removal below takes the second: it
    // goes by the order of opening, not by what lies in front.
    CPopupManager::ToFront(first);
    CPopupManager::RemoveCurrentPopup();
    stage.Step();
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);

    Ref<BasePopup> error = CPopupManager::ShowOneButton("error", "ok", POPUP_TYPE::BASE_POPUP, true);
    // This is a plain object without a Popup, laid among the popups. Clearing them has to take it
    // along.
    Ref<Object> film = Object::Create("Film", CStaticCanvas::Instance()->PopupLayer);
    CPopupManager::RemoveAllPopup();
    stage.Step();
    EXPECT_TRUE(CPopupManager::IsOpen(error));
    EXPECT_FALSE(film);
    EXPECT_FALSE(first);
    EXPECT_FALSE(CPopupManager::HasSomePopup()) << "an error that stays on the screen is no longer stacked";
    CPopupManager::RemoveCurrentPopup();
    EXPECT_TRUE(CPopupManager::IsOpen(error));
    error->Close();
    EXPECT_FALSE(CPopupManager::IsOpen(error));
}

TEST_F(Popups, TheExitQuestionSurvivesTheOthersButNotItsScreen) {
    Ref<Popup_Exit> question = CommonPopups::ShowExitPopup();
    // RemoveAllPopup spares the exit question, so a second one is refused and the back key still
    // reaches the first. The loading screen below closes it all the same.
    CPopupManager::RemoveAllPopup();
    EXPECT_FALSE(CommonPopups::ShowExitPopup()) << "it is still open";
    EXPECT_TRUE(CPopupManager::BackKeyEvent());
    EXPECT_FALSE(CPopupManager::IsOpen(question));

    question = CommonPopups::ShowExitPopup();
    CPopupManager::RemoveAllPopup();
    CStaticCanvas::Instance()->LoadingActivate(true);
    EXPECT_FALSE(CPopupManager::IsOpen(question));
}

TEST_F(Popups, TheCurrentOneIsTheLastOpenedOnAnyLayer) {
    Ref<BasePopup> low = CPopupManager::Alert("low"), error = CPopupManager::ShowOneButton("error", "ok", POPUP_TYPE::NETWORK_ERROR, true);
    EXPECT_EQ(CPopupManager::GetCurrentPopup(), error);
    error->Close();
    EXPECT_EQ(CPopupManager::GetCurrentPopup(), low);

    // A popup on the screen's root counts as the current one, but the search by type does not find
    // it and RemoveAllPopup does not close it.
    Ref<BasePopup> onRoot = CPopupManager::SetPopupUI<BasePopup>(POPUP_TYPE::CAPTURE_ALERT, PopupPlace::ScreenRoot);
    EXPECT_EQ(CPopupManager::GetCurrentPopup(), onRoot);
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::CAPTURE_ALERT));
    CPopupManager::RemoveAllPopup();
    stage.Step();
    EXPECT_TRUE(onRoot);
}

TEST_F(Popups, OnlyClosingASingleOneEmptiesTheDynamicPool) {
    CAssetService& assets = CCoreServices::GetAssetService();
    CResourceData pooled = CResourceData::FromPrefabPath("UI/Popup/Popup", true);
    // This entry is a probe: whether it is still in the pool tells if a removal has emptied it.
    ASSERT_TRUE(assets.AddDynamicObjectToResourcePool(pooled));
    CPopupManager::Alert("one");
    CPopupManager::ShowOneButton("error", "ok", POPUP_TYPE::BASE_POPUP, true);
    CPopupManager::RemoveAllPopup();
    CPopupManager::RemoveErrorPopup();
    CPopupManager::RemoveMobileNoti();
    CPopupManager::RemoveCurrentPopup(); // There is none.
    EXPECT_TRUE(assets.GetDynamicResourcePoolToObject(pooled));
    // Closing one popup by itself empties the pool. It comes last because the probe is gone
    // afterwards.
    CPopupManager::Alert("two")->Close();
    EXPECT_FALSE(assets.GetDynamicResourcePoolToObject(pooled));
}

TEST_F(Popups, OneFormLeavesTheClosingToItsCaller) {
    // This wait is begun by hand and not through the asker, because its result, the popup, is read
    // once it has ended.
    Async<Ref<BasePopup>> pressed = CPopupManager::ShowOneButtonAsObservable("msg", "ok");
    pressed.Begin();
    EXPECT_FALSE(pressed.Ended());
    Press(CPopupManager::GetCurrentPopup(), "Btn1");
    ASSERT_TRUE(pressed.Ended());
    EXPECT_TRUE(CPopupManager::IsOpen(pressed.await_resume()));
}

TEST_F(Popups, ThePermissionNoticeRunsItsActions) {
    CommonPopups::ShowPermissionPopup("why", {&asker, [this] { asker.heard += "shown "; }}, {&asker, [this] { asker.heard += "tapped"; }});
    Play(1);
    Tap(CPopupManager::GetCurrentPopup()->GetObject().Find("Box"));
    EXPECT_EQ(Heard(), "shown tapped");
}

TEST_F(Popups, ASecondMessageNeedsAFirst) {
    Ref<BasePopup> popup = CPopupManager::ShowOneButton("", "ok", POPUP_TYPE::BASE_POPUP, false, "second");
    EXPECT_FALSE(popup->GetObject().Find("Box/String3")->IsActiveSelf());
    popup->SetMsg("first", "second");
    EXPECT_TRUE(popup->GetObject().Find("Box/String3")->IsActiveSelf());
}

TEST_F(Popups, AnItemSlotOpensAndClosesLikeOne) {
    Ref<SlotItem> slot = PlayerPopups::SlotItem();
    ASSERT_TRUE(slot);
    CPopupManager::RemoveCurrentPopup();
    stage.Step();
    EXPECT_FALSE(slot);
}

TEST_F(Popups, OneThatCannotBeOpenedIsReportedAndNone) {
    stage.Step();
    Stage::Logged().Bind(&asker, [this](const LogLine& line) { asker.heard += line.text + "\n"; });
    EXPECT_FALSE(CPopupManager::SetPopupUI<BasePopup>(POPUP_TYPE::MAX_COUNT));
    EXPECT_FALSE(CPopupManager::SetPopupUI<BasePopup>(POPUP_TYPE::FRIENDLY_LEVEL_POPUP));
    stage.Step();
    EXPECT_EQ(Heard(),
              "The popup MAX_COUNT cannot be opened: it has no layout\n"
              "The popup FRIENDLY_LEVEL_POPUP cannot be opened: no layout \"UI/Popup/PopupFriendlyLevel\"\n");
    // The forms that fill in texts must cope with a popup that could not be opened, and pass on
    // the null.
    EXPECT_FALSE(CPopupManager::Alert("msg", "ok", "title", POPUP_TYPE::MAX_COUNT));
    EXPECT_FALSE(CPopupManager::ShowTwoButton("msg", "no", "yes", POPUP_TYPE::MAX_COUNT));
    EXPECT_EQ(Open(), 0);
    Ref<BasePopup> themed = CPopupManager::SetPopupUI<BasePopup>(POPUP_TYPE::BASE_POPUP, PopupPlace::Popups, "UI/Popup_Theme/None");
    EXPECT_TRUE(themed) << "the usual layout stands in for a theme's missing one";
}

// Bases are built in the order written, so the folder exists when its path is handed to
// GameScreen, and it outlives the screen at the end.
struct PackagedPopups : TempFolder, GameScreen {
    PackagedPopups() : GameScreen({.content = "content", .data = folder}) {}
};

TEST_F(PackagedPopups, DoNotReplaceTheStandardOne) {
    // The package holds a layout under the standard popup's own name, with broken markup. If it
    // were used in place of the standard one, the alert could not open.
    WriteFile(Packages::Folder() + "/ui/popup", Package::Write({{AssetKind::Template, "UI/Popup/Popup", "<Damaged"}}));
    ASSERT_TRUE(Packages::LoadNow("ui/popup"));
    EXPECT_TRUE(CPopupManager::Alert("message"));
}

TEST_F(Popups, ShowTextsAsTheyAreWhateverIsInThem) {
    for (std::string text :
         {"100% {0} {1} %s %n", "<b>bold</b> & <color=#ff0>", "back\\slash \"quotes\"", "\xED\x95\x9C\xEA\xB5\xAD", "\xFF\xC0 cut"}) {
        Ref<BasePopup> popup = CPopupManager::ShowTwoButton(text, text, text);
        popup->SetTitle(text);
        EXPECT_EQ(popup->Find<Text>("Box/String2/Text")->GetText(), text);
        EXPECT_EQ(popup->Find<Text>("Box/Title/Text")->GetText(), text);
        stage.Step();
        CPopupManager::RemovePopup(popup);
    }
}

TEST_F(Popups, ANewLayerTakesOverButOtherPluginsAreAddedOnce) {
    int children = canvas->ScreenRootObject->ChildCount();
    canvas->AddStaticCanvasPluginObject(CStaticCanvas::LOADING);
    canvas->AddStaticCanvasPluginObject(CStaticCanvas::IOS_COMMUNICATE);
    EXPECT_EQ(canvas->ScreenRootObject->ChildCount(), children);
    // A second popup layer is added as the last child. Indices start at 0, so with n children
    // before, the new layer has index n, and a new alert must lie in it.
    canvas->AddStaticCanvasPluginObject(CStaticCanvas::POPUP_LAYER);
    Ref<BasePopup> alert = CPopupManager::Alert("message");
    EXPECT_EQ(alert->GetObject().Parent().SiblingIndex(), children);
}

TEST_F(Popups, AMovedObjectReturnsToItsRecordedPlace) {
    Ref<Object> home = Object::Create("home"), widget = Object::Create("widget", home);
    widget->SetPosition({10, 20, 0});
    Ref<PrevTransform> previous = widget->Add<PrevTransform>();
    // The place must be recorded before the move. Parent, position and scale all change
    // afterwards, and all three have to come back: (10, 20, 0) instead of zero, and a scale of 1
    // instead of 2.
    previous->SavePrevParent();
    widget->SetParent(canvas->PopupLayer);
    widget->SetPosition({});
    widget->SetScale({2, 2, 2});
    previous->ReturnToPrevParent();
    EXPECT_EQ(home->Child(0), widget);
    EXPECT_EQ(widget->GetPlacement().position, Vec3(10, 20, 0));
    EXPECT_EQ(widget->GetPlacement().scale, Vec3(1, 1, 1));
}

TEST_F(Popups, AnInputsHintShowsThePlayersWordsAsWritten) {
    // The text has ten characters. Read as markup, the tag would not be counted, so a count of 10
    // shows that it is taken literally.
    CPlayer::Instance().IntroduceMent = "<size=999>";
    Ref<BasePopup> popup = CommonPopups::ShowInputTextPopup("title", "", InputKind::Any, ButtonLayOutType::ONE);
    EXPECT_EQ(popup->InitPopupInpuyFleld()->GetField()->placeholder->CharacterCount(), 10);
}

TEST_F(Popups, AnInputIsCutBetweenCharactersAndOpensTheButton) {
    Ref<BasePopup> popup = CommonPopups::ShowInputTextPopup("title", "", InputKind::Any, ButtonLayOutType::ONE);
    Ref<PopupInputFieldLayOut> input = popup->InitPopupInpuyFleld();
    Ref<Button> ok = popup->Find<Button>("Box/ButtonLayout/Btn1");
    EXPECT_FALSE(ok->CanBeTapped());
    std::string threeBytes = "\xED\x95\x9C";
    std::string ten;
    for (int i = 0; i < 10; ++i) ten += threeBytes;
    // At most 30 bytes are kept, and never part of a character. In the last case "aa" and ten
    // characters of three bytes make 32. A cut at 30 would split the tenth character, so nine
    // remain: 2 + 27 = 29 bytes.
    for (auto& [typed, kept] : std::vector<std::pair<std::string, std::string>>{
             {std::string(31, 'a'), std::string(30, 'a')}, {ten, ten}, {ten + threeBytes, ten}, {"aa" + ten, "aa" + ten.substr(3)}}) {
        input->GetField()->SetText(typed);
        EXPECT_EQ(input->GetSelectedInputText(), kept);
        EXPECT_TRUE(ok->CanBeTapped());
    }
    input->GetField()->SetText("");
    EXPECT_FALSE(ok->CanBeTapped());
}

} // namespace
