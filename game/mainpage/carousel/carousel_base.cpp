/*
 * Turns finger events into taps, drags and releases for the derived carousels, and opens the
 * content at the centre. A press notes where it began; the frames that follow pass the distance
 * moved to OnDrag() until DragEnd becomes true. Lifting the finger calls OnTap() and then
 * OnRelease(), and clears the drag flags last because those two may read them. ClickPlayBtn() acts
 * on SelectedType, so Select() has to keep it up to date.
 */
#include "game/mainpage/carousel/carousel_base.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/feedback/fade_fx_animation_control.h"
#include "game/ui/openers/story_popups.h"

namespace game {

DESCRIBE(CarouselBase, Component, FIELD(PlayBtn, "BtnPlay"), FIELD(FadeToQueltStageEffect), FIELD(FadeToMemberScenarioEffect));

void CarouselBase::StartListening() {
    if (!FadeToQueltStageEffect) FadeToQueltStageEffect = CMainPageCanvasManager::FindStoryFade();
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, &Self::OnFingerDown);
    pointer->up.Bind(this, &Self::OnFingerUp);
    DragEnd.BindChanges(this, &Self::OnDragEndChanged);
}

// EnterGroupStory() leaves its fade standing, so it is put away when the carousel is enabled
// again.
void CarouselBase::OnEnable() {
    if (FadeToQueltStageEffect) FadeToQueltStageEffect->SetDeactive();
    if (FadeToMemberScenarioEffect) FadeToMemberScenarioEffect->SetDeactive();
}

void CarouselBase::Select(CHECK_TYPES type) {
    // Set before the watched copy, so that a watcher that reads SelectedType finds the new value.
    SelectedType = type;
    SelectedTypeUseTutorial = type;
}

bool CarouselBase::HasNews(CHECK_TYPES type, const OptionalBadges& info) {
    return info && ((type == CHECK_TYPES::MOBILE && info->mobile > 0) || (type == CHECK_TYPES::PHOTO_ALBUM && info->album > 0));
}

Async<> CarouselBase::PlayUnlockEffect(Ref<Object> lockPicture) {
    constexpr float EffectSeconds = 0.4f, BurstScale = 1.5f;
    Ref<Graphic> picture = lockPicture->Get<Graphic>();
    Tween fade = picture->FadeTo(0, EffectSeconds);
    co_await ScaleTo(*lockPicture, Vec3(1, 1, 1) * BurstScale, EffectSeconds, Ease::OutBounce);
    // Both run for 0.4 seconds and the scaling alone is awaited; stopping the fade keeps a late
    // step from undoing the alpha set below. The picture is left fully visible, so the caller has
    // to hide it.
    fade.Stop();
    picture->SetAlpha(1);
    lockPicture->SetScale({1, 1, 1});
}

// The finger.

void CarouselBase::OnFingerDown(Touch touch) {
    CurrentEventTarget.GestureStartX = touch.position.x;
    CurrentEventTarget.DownResult = EventTarget::CheckEventTarget(touch.position);
    if (!CanStartDrag()) return;
    draggingFinger = touch.finger;
    isDraging = false;
    isSnapBack = false;
    // Clearing it here lets the next completed drag count as a change and reach
    // OnDragEndChanged().
    DragEnd = false;
}

// The distance is positive to the left: a press at 500 with the finger now at 420 gives 80.
void CarouselBase::OnFrame() {
    for (const Finger& finger : Input::Fingers())
        if (finger.id == draggingFinger && !DragEnd) OnDrag(CurrentEventTarget.GestureStartX - finger.position.x);
}

void CarouselBase::OnFingerUp(Touch touch) {
    draggingFinger.reset();
    CurrentEventTarget.GestureEndX = touch.position.x;
    CurrentEventTarget.UpResult = EventTarget::CheckEventTarget(touch.position);
    OnTap(CurrentEventTarget);
    // A drag that went all the way has already sounded in OnDragEndChanged(), so a drag is heard
    // once.
    if (isDraging && !DragEnd) CSoundManager::PlayEffect(UI_Common_Swipe_G);
    OnRelease();
    DragEnd = false;
    isDraging = false;
}

void CarouselBase::OnDragEndChanged(bool hasEnded) {
    if (!hasEnded) return;
    CSoundManager::PlayEffect(UI_Common_Swipe_G);
    OnDragEnd();
}

// The play button.

void CarouselBase::OpenMemberStories() {
    CSoundManager::PlayEffect(UI_Main_Member);
    StoryPopups::ShowAnotherSeasonSelectPopup();
}

// The button's sound follows even when ClickPlayBtn() turns the tap down.
void CarouselBase::OnPlayTapped() {
    ClickPlayBtn();
    CSoundManager::PlayEffect(UI_Common_Button_B);
}

void CarouselBase::ClickPlayBtn() {
    if (IsPlayBtnClicked) return;
    switch (SelectedType) {
        using enum CHECK_TYPES;
        case MAIN_STREAM_CHAPTER:
            if (!IsLocked(SelectedType)) RunWhileShown(EnterGroupStory());
            break;
        case SCENARIO_MISSION:
            if (!IsLocked(SelectedType)) OpenMemberStories();
            break;
        case MOBILE:
        case PHOTO_ALBUM:
            if (IsLocked(SelectedType)) break;
            CSoundManager::PlayEffect(SelectedType == MOBILE ? UI_Main_Mobile : UI_Main_Album);
            CMainPageManager::GetInstance()->MenuBtnCallback(SelectedType);
            break;
        // An unknown content switches the button off until the lobby is made anew.
        default: IsPlayBtnClicked = true;
    }
}

Async<> CarouselBase::EnterGroupStory() {
    constexpr float ScreenCoveredAt = 0.8f;
    // Held true until the coroutine ends, so ClickPlayBtn() ignores further taps during the fade.
    ScopedValue guard(IsPlayBtnClicked, true, false);
    CSoundManager::PlayEffect(UI_Main_QUELT);
    co_await FadeToQueltStageEffect->Play(ScreenCoveredAt, true);
    MissionManager::Instance().ForceReload = true;
    CStaticCanvas::Instance()->LoadingActivate(true);
    CMainPageManager::GetInstance()->MenuBtnCallback(CHECK_TYPES::MAIN_STREAM_CHAPTER);
}

} // namespace game
