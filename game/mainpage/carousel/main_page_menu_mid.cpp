/*
 * Lays out the three round buttons, their titles and the play button, and turns the wheel they
 * form. Turn() starts a whole move of all the buttons, while a finger drives them through OnDrag()
 * and OnRelease(), which the base class calls. On the way, the button that leaves or nears the
 * centre calls back for the title and play button effects. Init() has to come first, since it
 * gives the buttons their parent, types and places. TypeConvertIndex() finds a title, and its
 * numbers also order the stored positions and sibling indices.
 */
#include "game/mainpage/carousel/main_page_menu_mid.h"
#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/system/sys_defines.h"
#include "game/mainpage/carousel/circular_motion_button.h"
#include "game/mainpage/content_title.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include <cmath>
#include <utility>

namespace game {

DESCRIBE(MainPageMenuMid, CarouselBase, FIELD(PhotoAlbum, "PhotoAlbum"), FIELD(QueltAndMemberStory, "Story"), FIELD(Mobile, "Mobile"),
         FIELD(PlayMemberstory, "BtnSwitchingAnother"), FIELD(PlayBtnNew, "BtnPlay/IconNew"), FIELD(BGEffectObject, "BGEffect"),
         FIELD(swipeArea, "SwipeArea1"), FIELD(PositionList, "Places"), FIELD(MovingBtnList, "PhotoAlbum|Story|Mobile"),
         FIELD(BtnTitleList, "Titles"), FIELD(halfValue), FIELD(halfValue2), FIELD(Yvalue), FIELD(Yvalue2));

using enum CHECK_TYPES;

// May be called again with another animator; exchange lets SetUpOnce() run on the first call
// alone.
void MainPageMenuMid::Init(Ref<Animator> animator) {
    PlayBtnAnim = animator;
    if (PlayBtnAnim && (SelectedType == MAIN_STREAM_CHAPTER || SelectedType == SCENARIO_MISSION))
        PlayBtnAnim->Set("QueltStory", SelectedType == MAIN_STREAM_CHAPTER);
    if (!std::exchange(IsInit, true)) SetUpOnce();
    UpdatePlayButtonNewIcon();
}

void MainPageMenuMid::SetUpOnce() {
    PhotoAlbum->Type_ = PHOTO_ALBUM;
    QueltAndMemberStory->Type_ = MAIN_STREAM_CHAPTER;
    Mobile->Type_ = MOBILE;
    for (Ref<CircularMotionButton> button : MovingBtnList) {
        button->parent = this;
        button->SetBtnName(ContentTitleKey(button->Type_));
        button->Lock();
    }
    // All three start locked and the story alone is opened here; the others wait for
    // OpenContent().
    QueltAndMemberStory->UnLock();
    // The order is noted while it is still untouched, because PrepareTitle() and
    // PreparePlayButton() put it back before each effect.
    for (Ref<Object> title : BtnTitleList) mTitleObjSiblingIndexList.push_back(title->SiblingIndex());
    mPlayBtnSiblingIndex = PlayBtn->GetObject().SiblingIndex();
    Select(MAIN_STREAM_CHAPTER);
    CalculatePositon();
    StartListening();
    PlayMemberstory->SetActive(TutorialManager::Instance().CurrentStep >= TutorialSteps::MemberStory);
}

// The lists are emptied as their objects are destroyed, so a late OnTap() finds no buttons and
// returns.
void MainPageMenuMid::Release() {
    for (Ref<CircularMotionButton> button : std::exchange(MovingBtnList, {})) button->Release();
    for (Ref<Object> title : std::exchange(BtnTitleList, {})) title->Destroy();
    for (Ref<Object> place : std::exchange(PositionList, {})) place->Destroy();
    for (Ref<Object> part : {PlayBtn->ObjectRef(), PlayMemberstory, BGEffectObject}) ObjectHelpers::Destroy(part);
    if (PlayBtnAnim) PlayBtnAnim->GetObject().Destroy();
    for (Ref<FadeFXAnimationControl> fade : {FadeToQueltStageEffect, FadeToMemberScenarioEffect})
        if (fade) fade->Release();
    CurrentEventTarget.Release();
}

// The layout, in parts of the canvas. Places count from its centre; titles and the play button from its upper left corner.
void MainPageMenuMid::CalculatePositon() {
    Vec2 canvas = CStaticCanvas::Instance()->CurResolutionSize();
    PlaceButtons(canvas);
    PlaceTitles(canvas);
}

// Wide canvases set the side buttons by a share of the half width, others by a margin from the
// edge. At 1600 by 900 that makes x 536 or 664; the sides sit at y = -174.6 and the centre at 36
// before rounding.
void MainPageMenuMid::PlaceButtons(Vec2 canvas) {
    constexpr float WideSideShare = 0.67f, NarrowSideMargin = 0.085f, SideHeight = 0.306f, CentreDepth = 0.46f, EffectDrop = 76.79999f;
    Vec2 half = canvas * 0.5f;
    bool isWide = canvas.x / canvas.y > CSysDefines::ResolutionRatio;
    float sideX = isWide ? WideSideShare * half.x : half.x - NarrowSideMargin * canvas.x;
    float sideY = SideHeight * canvas.y - half.y, centreY = half.y - CentreDepth * canvas.y;
    Vec2 places[] = {{-sideX, sideY}, {0, centreY}, {sideX, sideY}};
    for (int index = 0; index < CircularMotionButton::PlaceCount; ++index) {
        Vec2 rounded(float(RoundToEven(places[index].x)), float(RoundToEven(places[index].y)));
        PositionList.at(index)->SetPosition(rounded);
        MovingBtnList.at(index)->GetObject().SetPosition(rounded);
        // The order of the list gives the first places: album left, story centre, mobile right.
        // This has to agree with the story being selected in SetUpOnce().
        MovingBtnList.at(index)->CurrentIndex = index;
    }
    GameObjectHelperUtils::SetGameObjectLocalPositionY(BGEffectObject, centreY - EffectDrop);
}

void MainPageMenuMid::PlaceTitles(Vec2 canvas) {
    constexpr Vec2 TitleShares[TitleCount] = {{0.122f, -0.275f}, {0.144f, -0.234f}, {0.115f, -0.3f}, {0.144f, -0.234f}};
    constexpr Vec2 PlayButtonShare{0.62f, -0.43f};
    // Half the height outside the safe area moves everything up: with heights of 900 and 840 it is
    // 30, and a title at -210.6 goes to -180.6.
    Vec2 notch(0, (Screen::Space().height - Screen::SafeSpace().height) / 2);
    for (int index = 0; index < TitleCount; ++index) {
        BtnTitlePosition[index] = TitleShares[index] * canvas + notch;
        BtnTitleList.at(index)->SetPosition(BtnTitlePosition[index]);
    }
    playbtnOriginPosition = PlayButtonShare * canvas + notch;
    PlayBtn->GetObject().SetPosition(playbtnOriginPosition);
    GameObjectHelperUtils::SetGameObjectLocalPositionY(PlayMemberstory, playbtnOriginPosition.y);
}

// Locks and new marks.

Ref<CircularMotionButton> MainPageMenuMid::ButtonOf(CHECK_TYPES type) const {
    switch (type) {
        case MAIN_STREAM_CHAPTER: return QueltAndMemberStory;
        case PHOTO_ALBUM: return PhotoAlbum;
        case MOBILE: return Mobile;
        default: return {};
    }
}

Ref<Object> MainPageMenuMid::trPhotoAlbumButton() const { return PhotoAlbum->ObjectRef(); }

// SCENARIO_MISSION has no round button, so it counts as unlocked, like any unknown type.
bool MainPageMenuMid::IsLocked(CHECK_TYPES type) const { return ButtonOf(type) && ButtonOf(type)->IsLock; }

Async<> MainPageMenuMid::OpenContent(CHECK_TYPES type, bool ShowOpenEffect) {
    Ref<CircularMotionButton> button = ButtonOf(type);
    if (!button) co_return;
    co_await Outlive();
    // Has to finish before UnLock(), which hides the picture it plays on.
    if (ShowOpenEffect) co_await PlayUnlockEffect(button->LockImage);
    button->UnLock();
}

void MainPageMenuMid::SetBadgeInfo(const OptionalBadges& info) {
    for (CHECK_TYPES type : {PHOTO_ALBUM, MOBILE}) ButtonOf(type)->SetNewBadge(HasNews(type, info));
    UpdatePlayButtonNewIcon();
}

void MainPageMenuMid::SetBadgeInfo(CHECK_TYPES type, bool isNew) {
    if (type != PHOTO_ALBUM && type != MOBILE) return;
    ButtonOf(type)->SetNewBadge(isNew);
    // Set directly as well, so the mark is right even before the button's OnStart() has bound it
    // to the flag.
    ButtonOf(type)->ShowBadge(isNew);
}

void MainPageMenuMid::UpdatePlayButtonNewIcon() {
    // Story types leave the icon as it is, which is why PlayBtnEffectIn() hides it first.
    if (SelectedType == PHOTO_ALBUM || SelectedType == MOBILE) PlayBtnNew->SetActive(ButtonOf(SelectedType)->IsNew);
}

// Turning.

void MainPageMenuMid::HideTitlesAndPlayButton() {
    PlayBtn->SetActive(false);
    for (Ref<Object> title : BtnTitleList) title->SetActive(false);
}

// Hiding comes first because the button leaving the centre switches its own title and the play
// button on again, if unlocked, to slide them out.
void MainPageMenuMid::Turn(bool isLeft) {
    HideTitlesAndPlayButton();
    for (Ref<CircularMotionButton> button : MovingBtnList) button->move(isLeft);
}

// The press must have begun on swipeArea. Half its width is a whole move: on a width of 800, more
// than 20 leaves the dead zone, more than 40 hides the titles, and 400 is the full way.
void MainPageMenuMid::OnDrag(float leftward) {
    constexpr float FullDragShare = 0.5f, HideTitlesAbove = 0.1f;
    if (!CurrentEventTarget.GetDownTarget(swipeArea->GetName())) return;
    float fraction = DivideOrZero(leftward, FullDragShare * swipeArea->GetSize().x);
    moveDrag(fraction);
    if (std::abs(fraction) > HideTitlesAbove) HideTitlesAndPlayButton();
}

void MainPageMenuMid::moveDrag(float nomalize) {
    constexpr float DeadZone = 0.05f, CompletesAbove = 0.5f;
    float distance = std::abs(nomalize);
    // Judged before the dead zone returns, so a finger brought back to its start turns the buttons
    // back on release.
    isSnapBack = distance <= CompletesAbove;
    if (distance <= DeadZone) return;
    isDraging = true;
    // Aimed anew on each call, as the finger may cross to the other side of its start during one
    // drag.
    for (Ref<CircularMotionButton> button : MovingBtnList) button->SetDragTargetPos(nomalize > 0);
    for (Ref<CircularMotionButton> button : MovingBtnList) button->moveDrag(distance);
}

void MainPageMenuMid::OnRelease() {
    for (Ref<CircularMotionButton> button : MovingBtnList) {
        if (isDraging) button->Snap(!isSnapBack);
        else button->ShowTitle_PlayBtn_BtnName();
    }
}

void MainPageMenuMid::OnDragEnd() {
    for (Ref<CircularMotionButton> button : MovingBtnList) button->DragEndEffect();
}

void MainPageMenuMid::OnTap(const EventTarget& gesture) {
    // The buttons start their moves together, so the last one answers for the whole wheel; taps
    // during a turn are dropped.
    if (MovingBtnList.empty() || MovingBtnList.back()->IsActive()) return;
    if (gesture.CheckTarget(PlayBtn->GetObject().GetName())) return OnPlayTapped();
    bool isStoryCentred = SelectedType == MAIN_STREAM_CHAPTER || SelectedType == SCENARIO_MISSION;
    if (isStoryCentred && gesture.GetDownTarget("RayTarget") == QueltAndMemberStory->RayTarget->ObjectRef()) return;
    if (!gesture.CheckTarget(PlayMemberstory->GetName()) || isDraging || isAnotherStoryOpen || isSwipe) return;
    // Set before the popup opens, so that a second tap meanwhile is refused by the check above.
    isSwipe = true;
    OpenMemberStories();
}

// Titles and the play button slide in from the left, and out to the right.
static constexpr float SlideSeconds = 0.3f;
static constexpr Vec2 TitleSlide{70, 0};

static Tween Slide(Object& object, Vec2 from, Vec2 to) {
    object.SetPosition(from);
    return MoveTo(object, to, SlideSeconds, Ease::InQuad);
}

static void Fade(Object& object, float from, float to) {
    Ref<Graphic> graphic = object.Get<Graphic>();
    graphic->SetAlpha(from);
    graphic->FadeTo(to, SlideSeconds);
}

int MainPageMenuMid::TypeConvertIndex(CHECK_TYPES type) {
    switch (type) {
        case MAIN_STREAM_CHAPTER: return 1;
        case MOBILE: return 2;
        case SCENARIO_MISSION: return 3;
        default: return 0;
    }
}

// The title of a locked content stays hidden, though the effect still runs on it.
Object& MainPageMenuMid::PrepareTitle(CHECK_TYPES type, bool isLock) {
    Object& title = *BtnTitleList.at(TypeConvertIndex(type));
    title.SetActive(!isLock);
    title.SetSiblingIndex(mTitleObjSiblingIndexList.at(TypeConvertIndex(type)));
    return title;
}

void MainPageMenuMid::TitleEffectIn(CHECK_TYPES type, bool isLock) {
    Object& title = PrepareTitle(type, isLock);
    Vec2 rest = BtnTitlePosition[TypeConvertIndex(type)];
    Fade(title, 0, 1);
    // A title resting at x = 230 comes in from 160 and later leaves towards 300.
    Slide(title, rest - TitleSlide, rest);
}

void MainPageMenuMid::TitleEffectOut(CHECK_TYPES type, bool isLock) {
    Object& title = PrepareTitle(type, isLock);
    Vec2 rest = BtnTitlePosition[TypeConvertIndex(type)];
    Fade(title, 1, 0);
    Slide(title, rest, rest + TitleSlide);
}

Object& MainPageMenuMid::PreparePlayButton(bool isLock) {
    PlayBtn->SetActive(!isLock);
    PlayBtn->GetObject().SetSiblingIndex(mPlayBtnSiblingIndex);
    return PlayBtn->GetObject();
}

void MainPageMenuMid::PlayBtnEffectIn(bool isLock) {
    constexpr Vec2 Distance{50, 0};
    Slide(PreparePlayButton(isLock), playbtnOriginPosition - Distance, playbtnOriginPosition);
    PlayBtnNew->SetActive(false);
    // Expects Select() to have run already, since the mark shown is that of SelectedType.
    UpdatePlayButtonNewIcon();
}

void MainPageMenuMid::PlayBtnEffectOut(bool isLock) {
    constexpr Vec2 Distance{30, 0};
    // The button is switched off at the end of the slide, or its way out would not be seen.
    Slide(PreparePlayButton(isLock), playbtnOriginPosition, playbtnOriginPosition + Distance).AtEnd(this, [this] {
        PlayBtn->SetActive(false);
    });
}

} // namespace game
