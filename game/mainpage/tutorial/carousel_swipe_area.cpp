/*
 * Turns a finger's movement over a tutorial overlay into moves of the lobby's carousel. A press
 * stores the touch, each frame measures how far that finger has travelled and drags the buttons,
 * and the release snaps them on or back. SetSwipeAndMenuObserver has to come first, since it binds
 * both the presses and the carousel's notice of what is centred.
 */
#include "game/mainpage/tutorial/carousel_swipe_area.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/carousel/main_page_mid_button.h"
#include "game/mainpage/carousel/main_page_mid_button_title.h"
#include "game/mainpage/tutorial/lobby_parts.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include <algorithm>
#include <cmath>

namespace game {

DESCRIBE(CarouselSwipeArea, Component, FIELD(leftDragbuffer), FIELD(rightDragbuffer), FIELD(swipesBothWays));

void CarouselSwipeArea::SetSwipeAndMenuObserver() {
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, &Self::OnDown);
    pointer->up.Bind(this, &Self::OnUp);
    LobbyCarousel()->SelectedTypeUseTutorial.Bind(this, &Self::OnCentred);
}

// Only the press is unbound, so a swipe that is already under way can still end through OnUp.
void CarouselSwipeArea::StopSwiping() { GetObject().Get<PointerEvents>()->down.Unbind(this); }

// WantToShowMidButton counts places from the first content, so the swipes are undone before it.
void CarouselSwipeArea::TurnBackToStory() {
    Ref<MainPageMenuMidBrandNew> carousel = LobbyCarousel();
    const auto& buttons = carousel->ButtonList;
    // The index of the centred button is the number of places to go back: with the third button
    // centred it is 2, and every button is given -2.
    int swipes = int(std::ranges::find(buttons, carousel->GetButton(carousel->SelectedType)) - buttons.begin());
    for (Ref<MainPageMidButton> button : buttons) button->SetTargetPosition_Force(-swipes);
    carousel->WantToShowMidButton(CHECK_TYPES::MAIN_STREAM_CHAPTER, true);
}

void CarouselSwipeArea::OnCentred(CHECK_TYPES content) {
    if (content == CHECK_TYPES::MOBILE) hasSeenPhone = true;
    if (content == CHECK_TYPES::PHOTO_ALBUM) hasSeenAlbum = true;
}

void CarouselSwipeArea::OnDown(Touch touch) {
    // A press refused here is not stored, so the frames and the release that follow leave the
    // carousel alone.
    if (!LobbyCarousel()->CanStartDrag()) return;
    press = touch;
    isDraging = false;
    isSnapBack = false;
    LobbyCarousel()->DragEnd = false;
}

void CarouselSwipeArea::OnFrame() {
    constexpr float FullSwipeShare = 0.8f;
    if (!press || LobbyCarousel()->DragEnd) return;
    float maxHorizontal = GetObject().GetSize().x * FullSwipeShare;
    for (const Finger& finger : Input::Fingers()) {
        if (finger.id != press->finger) continue;
        // On an area 1000 wide a full swipe is 800, so a finger 400 to the left of its start gives
        // 0.5, and one 400 to the right gives -0.5.
        float fraction = (press->position.x - finger.position.x) / maxHorizontal;
        if (swipesBothWays) SwipeBothWays(fraction);
        else SwipeLeftOnly(fraction);
    }
}

void CarouselSwipeArea::SwipeLeftOnly(float fraction) {
    constexpr float SnapsBackUpTo = 0.5f;
    if (fraction > leftDragbuffer) {
        // The last button answers for the whole row: if it cannot go further left, the drag is
        // ignored.
        if (!LobbyCarousel()->ButtonList.back()->LeftSwipeAble()) return;
        DragButtons(fraction);
        LobbyCarousel()->GetPlayBtn()->SetActive(false);
    }
    // A release at 0.5 returns the buttons, one at 0.6 moves them on.
    isSnapBack = fraction <= SnapsBackUpTo;
}

// A flick turns the carousel, even past its ends. A longer drag returns, unless it has carried the buttons all the way.
void CarouselSwipeArea::SwipeBothWays(float fraction) {
    constexpr float SnapsBackAbove = 0.2f, HidesTitlesAbove = 0.1f;
    bool isInDeadZone = fraction <= leftDragbuffer && fraction >= rightDragbuffer;
    if (!isInDeadZone) DragButtons(fraction);
    // With a dead zone of 0.05 on each side, 0.03 snaps back, 0.15 turns the carousel and 0.3
    // snaps back again.
    isSnapBack = isInDeadZone || std::abs(fraction) > SnapsBackAbove;
    if (std::abs(fraction) <= HidesTitlesAbove) return;
    LobbyCarousel()->GetPlayBtn()->SetActive(false);
    for (Ref<MainPageMidButton> button : LobbyCarousel()->ButtonList) button->TitleObj->SetActive(false);
}

void CarouselSwipeArea::DragButtons(float fraction) {
    isDraging = true;
    // Every button learns the direction before the first one moves. The sign is used up here, so
    // SwipeMove gets only the distance.
    for (Ref<MainPageMidButton> button : LobbyCarousel()->ButtonList) button->SetTargetPosition(fraction > 0);
    for (Ref<MainPageMidButton> button : LobbyCarousel()->ButtonList) button->SwipeMove(std::abs(fraction));
}

void CarouselSwipeArea::OnUp() {
    if (!std::exchange(press, {})) return;
    Ref<MainPageMenuMidBrandNew> carousel = LobbyCarousel();
    if (std::exchange(isDraging, false)) {
        // A drag that the carousel has already marked as ended makes no sound, but its buttons are
        // snapped all the same.
        if (!carousel->DragEnd) CSoundManager::PlayEffect(UI_Common_Swipe_G);
        for (Ref<MainPageMidButton> button : carousel->ButtonList) button->Snap(isSnapBack, false);
    }
    carousel->DragEnd = false;
}

} // namespace game
