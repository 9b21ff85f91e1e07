/*
 * Runs the tour as one coroutine, held in script. OpenUI picks the first step, and PlayFrom plays
 * from there in the order of the Step enumerators, which OnSkip also compares, so reordering them
 * changes both. Steps end on two events: dimTapped for a tap on a dim layer, advanced for a tap on
 * the widget that the step points at. GiveCards, SaveBeforeSnapShot and Finish save the progress
 * from which OpenUI resumes. Guards in the steps' scopes undo what was lifted, shown or hooked.
 */
#include "game/collections/album/popup_photo_album_tutorial.h"
#include "engine/core/describe.h"
#include "engine/core/together.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/collections/album/photo_album_canvas_manager.h"
#include "game/collections/album/photo_set_slot.h"
#include "game/collections/album/photo_view_object_ui.h"
#include "game/collections/album/popup_album_big_screen.h"
#include "game/collections/album/popup_album_need_card.h"
#include "game/common/records/reward_db.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/carousel/main_page_mid_button.h"
#include "game/mainpage/carousel/main_page_mid_button_title.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/hud/hud_sub.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/shown_popup.h"
#include <list>

namespace game {
using Tutorial = PopupPhotoAlbumTutorial;
using enum Tutorial::Step;

const POPUP_TYPE PopupPhotoAlbumTutorial::Kind = POPUP_TYPE::TUTORIAL_PHOTOALBUM;
DESCRIBE(PopupPhotoAlbumTutorial, TutorialOverlay, FIELD(_goDimmBG2, "DimmBG2"), FIELD(_goBackBtn, "MemberImage00/BackButton"),
         FIELD(_goSnapShot, "BtnSnapShot"), FIELD(_goBtnGlow5, "Fx_BtnGlowTutorial05"), FIELD(_goBtnGlow9, "Fx_BtnGlowTutorial09"),
         FIELD(_goPhotoGlow, "Fx_BtnGlowTutorial10"), FIELD(_goCardPos, "CardPosition"), FIELD(_goGetCardText, "CardGetText"));

constexpr double ShortPause = 0.2, PauseAfterGlide = 0.3, LongPause = 1;
constexpr double DownloadButtonDelay = 0.7;
constexpr float LockFadeSeconds = 1;

// Needs the album's page to exist. WaitForAlbum waits for that before any step that calls this.
static Ref<PhotoSetSlot> SetSlot() { return PhotoViewObjectUI::Instance()->SetSlot(); }

namespace {

struct PhotoIds {
    long set = 0, photo = 0;
};

} // namespace

// Gives the first photo of set 1, or two zeros if that set's data is not there. A set that is
// found must list at least one photo, since front() has no meaning on an empty list.
static PhotoIds FirstPhoto() {
    CPhotoAlbumManager::Set set = CPhotoAlbumManager::GetAlbumSetData(1);
    return set ? PhotoIds{set->Index, set->PhotoID.front()} : PhotoIds{};
}

// Switches both groups of buttons in the big view. Without an open big view it does nothing, so
// OnSkip can call it even after a refused photo.
static void ShowViewerButtons(bool isShown) {
    Ref<PopupAlbumBigScreen> viewer = ShownPopup<PopupAlbumBigScreen>();
    if (!viewer) return;
    viewer->_CurInfoBar()->goBtns->SetActive(isShown);
    viewer->GoRowRoot()->Find("BtnArea")->SetActive(isShown);
}

namespace {

// Sets the hook of the album's page for as long as the guard lives.
class PageHook {
  public:
    explicit PageHook(Callback hook) : slot(SetSlot()) { slot->_onTutorial = hook; }

    // The page can go before the guard does, hence the test.
    ~PageHook() {
        if (slot) slot->_onTutorial = {};
    }

  private:
    Ref<PhotoSetSlot> slot;
};

// Stretches one of the popup's glows over a widget for as long as the guard lives.
class GlowOver {
  public:
    GlowOver(Ref<Object> glow, Ref<Object> widget) : moved(glow, widget), shown(glow) {
        // Anchors in opposite corners and a size of zero make the glow exactly as large as its
        // parent, whatever that measures.
        glow->Place({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .size = {}});
    }

  private:
    // Members are destroyed in reverse order, so the glow is hidden first and moved back to its
    // old parent afterwards.
    Lifted moved;
    Shown shown;
};

// Takes the header's own back button out of sight while the tutorial's copy stands in its place.
class HeaderBackButtonHidden {
  public:
    HeaderBackButtonHidden() : header(HUDManager::Instance()->GetHUDSub()) { header->HideBackButtons(); }

    ~HeaderBackButtonHidden() {
        if (header) header->ShowBackButtons();
    }

  private:
    Ref<HUDSub> header;
};

} // namespace

void Tutorial::Init() {
    // The pictures are stored in the order of the Speaker enum, which serves as the index.
    // AboveViewer is 4, for example, and so finds "MemberImage04".
    for (int speaker = 0; speaker < SpeakerCount; ++speaker) _arrGoImage.push_back(GetObject().Find(Format("MemberImage{0:00}", speaker)));
    for (Ref<Object> part : {dim, _goDimmBG2, _goBackBtn, _goBtnGlow5, _goBtnGlow9, _goPhotoGlow, _goCardPos, _goGetCardText, _goSnapShot})
        part->SetActive(false);
    HideSpeakers();
    // Both layers raise the same event, so a step can put up either one and still wait for
    // dimTapped.
    for (Ref<Object> layer : {dim, _goDimmBG2}) layer->Get<Button>()->Bind(this, &Self::OnBtnNextStep);
    _goSnapShot->Get<Button>()->Bind(this, &Self::PlayNextStep);
}

void Tutorial::OpenUI() {
    // The story map scene decides alone, whatever step is saved. Elsewhere the saved step counts:
    // AlbumIntro is saved when the cards are handed out, so resuming goes on at Force_Photo and
    // does not give them twice.
    int saved = TutorialManager::Instance().CurrentStep;
    if (CSharedParameter::Instance().CurrentScene == CSceneId::MAIN_STREAM_MAP_SCENE) script = PlayFrom(Mission_Talk_1);
    else if (saved == TutorialSteps::MemberStoryScene) script = PlayFrom(UnLock_PhotoAlbum);
    else if (saved == TutorialSteps::AlbumIntro) script = EnterAlbumAndPlayFrom(Force_Photo);
    else if (saved == TutorialSteps::AlbumPhoto) script = EnterAlbumAndPlayFrom(Dec_Photo);
}

// The script.

// A step that is reached by a skip or by resuming begins without the sound of a new step.
Async<> Tutorial::PlayFrom(Step first) {
    if (first == Mission_Talk_1 || first == UnLock_PhotoAlbum) CSoundManager::PlayEffect(UI_Common_Button_L);
    _eCurStep = first;
    co_await PlayCurStep();
    // Steps one enumerator at a time, for example from Force_Photo (9) to Dec_NeedCardPopup_1
    // (10). The test comes after a step has played, so the last one is still shown before Finish.
    while (_eCurStep != Dec_Reward_Button_2) {
        _eCurStep = Step(int(_eCurStep) + 1);
        HideSpeakers();
        CSoundManager::PlayEffect(UI_Common_Button_L);
        co_await PlayCurStep();
    }
    co_await Finish(false);
}

// Hands back the coroutine of the current step. A step leaves dim and the skip button as they are
// for the next one, so each step at which PlayFrom can begin sets both itself. Keep to that when a
// new entry point is added.
Async<> Tutorial::PlayCurStep() {
    switch (_eCurStep) {
        case Mission_Talk_1:
            dim->SetActive(true);
            ShowSkipButton();
            return Talk(OnMap, 1);
        case Mission_Talk_2: return Talk(OnMap, 2);
        case Mission_Talk_3: return LeaveStoryMap();
        case UnLock_PhotoAlbum: return UnlockAlbum();
        case In_PhotoAlbum_Dec: ShowSkipButton(); return Talk(Large, 3);
        case Action_ShowSetAlbum: return ShowSet();
        case Dec_SnapShot_1: return ExplainSnapShot(1, 5);
        case Dec_SnapShot_2: return ExplainSnapShot(2, 6);
        case Skip1_GetCard: return GiveCards();
        case Force_Photo: return ForceFirstPhoto();
        case Dec_NeedCardPopup_1: return ExplainNeededCards(8, false);
        case Dec_NeedCardPopup_2: return ExplainNeededCards(9, false);
        case Dec_NeedCardPopup_3: return ExplainNeededCards(10, false);
        case Dec_NeedCardPopup_4: return ExplainNeededCards(11, true);
        case Skip2_Force_OKButton: return ForceOkButton();
        case Action_SnapShot: return SaveBeforeSnapShot();
        case Dec_Photo: return ExplainPhoto();
        case Force_DownLoadButton: return PointAtDownload();
        case Dec_DownLoadButton: return Talk(AboveViewer, 14);
        case Dec_Reward_Button_1: return PointAtReward();
        case Dec_Reward_Button_2: ShowSkipButton(false); return Talk(AboveViewer, 16);
        case Max: break;
    }
    return {};
}

Async<> Tutorial::EnterAlbumAndPlayFrom(Step first) {
    _eCurStep = Max; // There is nothing to skip on the way.
    ShowSkipButton(false);
    {
        // Catches the taps with which WaitForAlbum repeats its request. The block ends before the
        // first step, so the layer is down again by then.
        Shown tapCatcher(_goDimmBG2);
        co_await WaitForAlbum();
    }
    if (first == Dec_Photo) CollectionPopups::AlbumBigScreen(FirstPhoto().set, FirstPhoto().photo, false);
    co_await PlayFrom(first);
}

// If the server refuses the album's state, a tap asks for it again.
Async<> Tutorial::WaitForAlbum() {
    int album = NavigationManager::CHECK_TYPESConvertToCUIId(CHECK_TYPES::PHOTO_ALBUM);
    if (NavigationManager::GetCurrentContentsUIID() != album) NavigationManager::GotoContent(album);
    // The screen alone is not enough: it must report itself ready, and the page that SetSlot uses
    // must exist.
    auto isReady = [] {
        Ref<PhotoAlbumCanvasManager> screen = PhotoAlbumCanvasManager::Instance();
        return screen && screen->IsReadyTutorial() && PhotoViewObjectUI::Instance();
    };
    // FirstOf gives the index of the wait that ended first: 0 means ready and ends the loop, 1
    // means a tap.
    while (co_await FirstOf(Until(isReady), dimTapped) == 1) {
        Ref<PhotoAlbumCanvasManager> screen = PhotoAlbumCanvasManager::Instance();
        // A tap during a navigation, or before the screen exists, requests nothing, and the wait
        // starts over.
        if (screen && !NavigationManager::Instance().IsGotoContent && !isReady()) screen->EnterContent();
    }
}

Async<> Tutorial::Finish(bool isSkip) {
    // With Max as the step, the back key no longer offers a skip while the save is under way.
    _eCurStep = Max;
    ShowSkipButton(false);
    co_await SaveStep(TutorialSteps::Finished, isSkip, true, dim);
    if (Ref<PhotoAlbumCanvasManager> screen = PhotoAlbumCanvasManager::Instance(); screen && !isSkip) screen->IsOpenTutorial = true;
    // Comes last because it removes the popup to which this coroutine belongs.
    CPopupManager::RemovePopupType(Kind);
}

// Texts.

void Tutorial::HideSpeakers() {
    for (Ref<Object> speaker : _arrGoImage) speaker->SetActive(false);
}

void Tutorial::ShowText(Speaker speaker, int text) {
    _arrGoImage[speaker]->SetActive(true);
    // The number completes the key of the text: 3 gives "Tuto_Photoalbum_Textbox_Dravo_3".
    ShowLine(_arrGoImage[speaker]->FindDeep("TextBox"), GetString(Format("Tuto_Photoalbum_Textbox_Dravo_{0}", text)));
}

Async<> Tutorial::Talk(Speaker speaker, int text) {
    ShowText(speaker, text);
    co_await Seconds(DelayTime);
    co_await dimTapped;
}

// From the story map into the album.

Async<> Tutorial::LeaveStoryMap() {
    {
        _arrGoImage[OnMap]->SetActive(true);
        ShowTouchAlert(_arrGoImage[OnMap]->Find("TextBox"), false);
        // The real button is measured before the guard below hides it, and the copy is centred on
        // it.
        _goBackBtn->SetWorldPosition(WorldRectOf(*HUDManager::Instance()->GetHUDSub()->trBackButton()).Center());
        HeaderBackButtonHidden original;
        Shown copy(_goBackBtn);
        co_await TapGuidedAfterMiss(_goBackBtn->Find("Raycast"), dim);
    }
    _eCurStep = Max;
    ShowSkipButton(false);
    HideSpeakers();
    CSoundManager::PlayTouchSound();
    CDirector::ChangeScene(CSceneId::MAIN_PAGE_SCENE);
    // PlayFrom must not go on to UnlockAlbum from here, since that step needs the lobby's menu.
    // The lobby opens the tutorial again for it.
    co_await End();
}

Async<> Tutorial::UnlockAlbum() {
    dim->SetActive(true);
    ShowSkipButton(false);
    Ref<MainPageMenuMidBrandNew> menu = CMainPageCanvasManager::Instance()->GetMainPageMenuManager()->GetMidMenu();
    Ref<MainPageMidButton> album = menu->GetButton(CHECK_TYPES::PHOTO_ALBUM);
    Ref<Object> play = menu->GetPlayBtn()->ObjectRef();
    // The button is locked and the play button hidden first, so that the player can watch the
    // unlocking once the menu has glided to the album.
    album->Lock();
    play->SetActive(false);
    menu->WantToShowMidButton(CHECK_TYPES::PHOTO_ALBUM, false);
    while (album->IsActive()) co_await NextFrame();
    co_await Seconds(PauseAfterGlide);
    {
        play->SetActive(false);
        LiftedWidget liftedAlbum(menu->trPhotoAlbumButton(), dim);
        co_await Seconds(DelayTime);
        // The lock fades through a group on its icon, and only then is the button really unlocked.
        co_await album->LockIcon->GetOrAdd<Group>()->FadeTo(0, LockFadeSeconds, Ease::OutQuad);
        album->UnLock();

        // Taps::Own leaves the tap to the play button itself, while NextTap below merely watches
        // for it.
        LiftedWidget liftedPlay(play, dim, Taps::Own);
        play->SetActive(true);
        album->TitleObj->TitleInEffectComplete(false);
        LiftedWidget liftedTitle(album->TitleObj->ObjectRef(), dim);
        co_await FirstOf(NextTap(play), GuideToPlayButton(play));
    }
    // Navigates only if the tap has not already made the album the current content, and then waits
    // for the page.
    co_await WaitForAlbum();
}

// The tap is watched from the moment the button shows, so that a quick player is not left behind in the album.
Async<> Tutorial::GuideToPlayButton(Ref<Object> play) {
    co_await Seconds(ShortPause);
    GlowOver glow(_goBtnGlow9, play->Find("BtnBlack/BtnImg"));
    co_await GuideAfterMiss(_goBtnGlow9, dim);
}

// The album's page.

Async<> Tutorial::ShowSet() {
    ShowSkipButton(false);
    // Set before the first photo is lifted, because each lifted photo keeps its own taps and can
    // be tapped while the others are still to come.
    PageHook hook({this, &Self::OnLiftedPhotoTapped});
    // A list builds each guard in place and never moves it, whereas a growing vector would have to
    // move the guards it holds.
    std::list<LiftedWidget> photos;
    co_await Seconds(ShortPause);
    // Held as a copy, because the loop suspends between the photos.
    std::vector<Ref<uiPhoto>> places = SetSlot()->PhotoList();
    for (Ref<uiPhoto> place : places) {
        if (!place->GetObject().IsActiveSelf()) continue;
        photos.emplace_back(place->ObjectRef(), dim, Taps::Own);
        co_await Seconds(ShortPause);
    }
    co_await Seconds(LongPause);
    ShowSkipButton();
    co_await Talk(AboveSet, 4);
}

// The photo has just opened a popup, which nobody is to see, not even as it closes.
void Tutorial::OnLiftedPhotoTapped() {
    if (Ref<Popup> popup = ShownPopup<PopupAlbumNeedCard>()) popup->SetActive(false);
    CPopupManager::RemovePopupType(PopupAlbumNeedCard::Kind);
    // Counts as a tap on the dim layer, which ends the Talk in ShowSet. Before that Talk waits for
    // a tap, this only gets rid of the popup.
    OnBtnNextStep();
}

Async<> Tutorial::ExplainSnapShot(int pose, int text) {
    Ref<Object> poses = _arrGoImage[Large]->Find("CharacterImage");
    // Hiding all the poses first leaves exactly one visible. The first call shows child 1 with
    // text 5, the second child 2 with text 6.
    HideChildren(poses);
    poses->Child(pose)->SetActive(true);
    return Talk(Large, text);
}

Async<> Tutorial::GiveCards() {
    dim->SetActive(true);
    ShowSkipButton(false);
    while (!co_await IsAccepted(SaveAndShowCards())) co_await dimTapped;
    // Cleared only once the save is accepted, so a repeated attempt still reports the skip.
    _isSkipLog = false;
    PhotoViewObjectUI::Instance()->UpdateUI();
    // The card slots were filled while this parent was hidden, so the cards appear together.
    Shown cards(_goCardPos);
    co_await Seconds(LongPause);
    Shown text(_goGetCardText);
    co_await dimTapped;
}

Async<> Tutorial::SaveAndShowCards() {
    RewardDB reward = co_await TutorialManager::SaveTutorialStepGetReward(TutorialSteps::AlbumIntro, _isSkipLog, true);
    // Cards beyond the number of slots are not shown: with five cards and three slots, the first
    // three appear.
    for (int index = 0; index < std::min(int(reward.mcards.size()), _goCardPos->ChildCount()); ++index) {
        const CARDDB& gained = reward.mcards[index].inven;
        _goCardPos->Child(index)->SetActive(true);
        Ref<CharacterCardItemUI> card = _goCardPos->Child(index)->Find("New_CharacterCard")->Get<CharacterCardItemUI>();
        card->Init();
        card->SetData(gained.gdid, gained.lv, false);
    }
}

Async<> Tutorial::ForceFirstPhoto() {
    dim->SetActive(true);
    ShowSkipButton();
    // Unlike the hook in ShowSet, this one leaves the popup of needed cards open, because the next
    // steps explain it.
    PageHook hook({this, &Self::PlayNextStep});
    Ref<Object> photo = &SetSlot()->PhotoList().at(0)->GetObject();
    LiftedWidget lifted(photo, dim, Taps::Own);
    GlowOver glow(_goPhotoGlow, photo->Find("Image"));
    ShowText(BelowFirstPhoto, 7);
    // A tap beside the photo only brings guidance. The photo's own tap raises advanced through the
    // hook and ends the step.
    co_await FirstOf(GuideAfterMiss(photo, dim), advanced);
}

// The needed cards.

Async<> Tutorial::ExplainNeededCards(int text, bool isDimmed) {
    // The popup of needed cards was opened later and would otherwise lie above the tutorial.
    CPopupManager::ToFront(this);
    dim->SetActive(isDimmed);
    // Exactly one of the two layers is up, and either one catches the tap that Talk waits for.
    _goDimmBG2->SetActive(!isDimmed);
    // The popup's buttons and back key now end the step too, and unlike a tap on the layer they do
    // so even during Talk's delay.
    if (Ref<PopupAlbumNeedCard> popup = ShownPopup<PopupAlbumNeedCard>()) popup->OnTutorial = {this, &Self::PlayNextStep};
    co_await FirstOf(Talk(BelowNeededCards, text), advanced);
}

Async<> Tutorial::ForceOkButton() {
    Ref<PopupAlbumNeedCard> popup = ShownPopup<PopupAlbumNeedCard>();
    // After a skip the popup was never opened or may be closed, so it is opened here for its
    // button to be pointed at.
    if (!popup) popup = CollectionPopups::AlbumNeedCard(FirstPhoto().set, FirstPhoto().photo);
    CPopupManager::ToFront(this);
    dim->SetActive(true);
    _goDimmBG2->SetActive(false);
    ShowSkipButton(false);
    Shown button(_goSnapShot);
    Async<> following = CoverOkButton(popup);
    // Begun but not awaited, so the button is followed while the line below waits for the tap.
    following.Begin();
    co_await FirstOf(GuideAfterMiss(_goSnapShot, dim), advanced);
}

// The popup may still be opening, so the tutorial's own button follows the one that it stands for.
Async<> Tutorial::CoverOkButton(Ref<Popup> popup) {
    // Ends when the button is gone or hidden. If it is not found at all, the tutorial's button
    // stays where it was.
    for (Ref<Object> ok = popup->GetObject().Find("Box/ButtonLayout/Btn01/OkBtn"); ok && ok->IsActive(); co_await NextFrame())
        _goSnapShot->SetWorldPosition(WorldRectOf(*ok).Center());
}

Async<> Tutorial::SaveBeforeSnapShot() {
    // Saved before the photo is taken, so that a restart resumes at Dec_Photo and not at the
    // needed cards.
    co_await SaveStep(TutorialSteps::AlbumPhoto, _isSkipLog, true, dim);
    _isSkipLog = false;
}

// The big view.

// Takes the first photo unless it has been taken. After a refusal, a tap tries again and the skip leads out.
Async<> Tutorial::OpenViewer() {
    while (!ShownPopup<PopupAlbumBigScreen>()) {
        PhotoIds first = FirstPhoto();
        Ref<PopupAlbumNeedCard> popup = ShownPopup<PopupAlbumNeedCard>();
        // Without the popup there is no button to press, and a photo that is already taken needs
        // none, so both cases go straight to the big view.
        if (!popup || CPhotoAlbumManager::GetAlbumTopData(first.set, first.photo) >= PhotoTaken) {
            CPopupManager::RemovePopupType(PopupAlbumNeedCard::Kind);
            CollectionPopups::AlbumBigScreen(first.set, first.photo, false);
        } else {
            // While the hook is set, the popup's buttons run it in place of their own work, so it
            // must be cleared before the photo can be taken.
            popup->OnTutorial = {};
            co_await popup->OnBtnSnapShot();
        }
        if (ShownPopup<PopupAlbumBigScreen>()) co_return;
        ShowSkipButton();
        co_await dimTapped;
        ShowSkipButton(false);
    }
}

Async<> Tutorial::ExplainPhoto() {
    dim->SetActive(true);
    ShowSkipButton(false);
    Ref<PopupAlbumBigScreen> viewer;
    // The viewer lies on top during the pause, where the player can close it.
    while (!viewer || !CPopupManager::IsOpen(viewer)) {
        // Runs again if the player closed the big view during the pause, so the copy below is made
        // from one that is still open.
        co_await OpenViewer();
        viewer = ShownPopup<PopupAlbumBigScreen>();
        // Hidden before the copy is made, so the copy starts without its button area.
        // PointAtDownload shows that area when its turn comes.
        ShowViewerButtons(false);
        while (viewer && viewer->IsActionSnapShot()) co_await NextFrame();
        co_await Seconds(DelayTime);
    }
    ShowSkipButton();
    CPopupManager::ToFront(this);
    viewerCopy = CopyInPlace(viewer->GoRowRoot(), dim);
    viewerCopy->Find("BG")->SetActive(false);
    co_await Talk(AboveViewer, 12);
}

Async<> Tutorial::PointAtDownload() {
    viewerCopy->Find("Image")->SetActive(false);
    ShowText(AboveViewer, 13);
    co_await Seconds(DownloadButtonDelay);
    viewerCopy->Find("BtnArea")->SetActive(true);
    co_await dimTapped;
}

Async<> Tutorial::PointAtReward() {
    // The first copy is put away and the real buttons are shown before they are copied, so that
    // the new copy is visible.
    viewerCopy->SetActive(false);
    ShowViewerButtons(true);
    if (Ref<PopupAlbumBigScreen> viewer = ShownPopup<PopupAlbumBigScreen>()) viewerCopy = CopyInPlace(viewer->_CurInfoBar()->goBtns, dim);
    return Talk(AboveViewer, 15);
}

// Skipping. Cancelling a step puts back what it has lifted and hooked.

void Tutorial::OnBackKeyPress() {
    // In these steps, and whenever no step is playing, the back key shows the exit popup and
    // cannot jump ahead.
    constexpr Step Unskippable[] = {UnLock_PhotoAlbum, Skip1_GetCard, Skip2_Force_OKButton, Action_SnapShot, Dec_Reward_Button_2, Max};
    if (std::ranges::count(Unskippable, _eCurStep) > 0) CommonPopups::ShowExitPopup();
    else RunWhileAlive(OfferSkip());
}

void Tutorial::OnSkip() {
    // Stays set until the next accepted save has reported it. Finish is told of the skip by its
    // argument.
    _isSkipLog = true;
    HideSpeakers();
    // A skip goes to the next step that must not be left out. From the story map it first has to
    // enter the album, then joins at Skip1_GetCard (8), so the cards are still handed out. From
    // Dec_NeedCardPopup_2 (11) it goes to Skip2_Force_OKButton (14), and from Dec_Photo onwards it
    // finishes.
    if (_eCurStep < UnLock_PhotoAlbum) {
        script = EnterAlbumAndPlayFrom(Skip1_GetCard);
    } else if (_eCurStep < Skip1_GetCard) {
        script = PlayFrom(Skip1_GetCard);
    } else if (_eCurStep < Skip2_Force_OKButton) {
        script = PlayFrom(Skip2_Force_OKButton);
    } else {
        // ExplainPhoto hid these buttons on the real big view, which stays open after the
        // tutorial.
        ShowViewerButtons(true);
        script = Finish(true);
    }
}

} // namespace game
