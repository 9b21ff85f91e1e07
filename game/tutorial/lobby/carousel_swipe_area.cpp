/*
 * Lets the player swipe the lobby's carousel from an area of the tutorial overlay. A press is
 * remembered in OnDown, followed each frame by OnFrame and Swipe, and ended by OnUp, which snaps
 * the buttons forward or back. The carousel's DragEnd is shared with the lobby: while it is set,
 * the finger is not followed. SetSwipeAndMenuObserver has to run first, since it binds the pointer
 * events and the observer that notes which contents were seen.
 */
#include "game/tutorial/lobby/carousel_swipe_area.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/carousel/main_page_mid_button.h"
#include "game/media/sound_manager.h"
#include "game/tutorial/lobby/lobby_parts.h"
#include <algorithm>
#include <cmath>

namespace game {

DESCRIBE(CarouselSwipeArea, Component, FIELD(leftDragbuffer), FIELD(rightDragbuffer), FIELD(snapBackLimit), FIELD(swipesRight));

void CarouselSwipeArea::SetSwipeAndMenuObserver() {
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->Down.Bind(this, &Self::OnDown);
    pointer->Up.Bind(this, &Self::OnUp);
    LobbyCarousel()->SelectedTypeUseTutorial.Bind(this, &Self::OnCentred);
}

// Only Down is unbound. A drag that is under way still gets its Up, and so still ends in a snap.
void CarouselSwipeArea::StopSwiping() { GetObject().Get<PointerEvents>()->Down.Unbind(this); }

// WantToShowMidButton counts places from the first content, so the swipes are undone before it.
void CarouselSwipeArea::TurnBackToStory() {
    Ref<MainPageMenuMidBrandNew> carousel = LobbyCarousel();
    const auto& buttons = carousel->ButtonList;
    // The selected button's index is the number of swipes made: at index 2, the targets of all
    // buttons are set with -2.
    const int swipes = int(std::ranges::find(buttons, carousel->GetButton(carousel->SelectedType)) - buttons.begin());
    for (Ref<MainPageMidButton> button : buttons) button->SetTargetPosition_Force(-swipes);
    carousel->WantToShowMidButton(CHECK_TYPES::MAIN_STREAM_CHAPTER, true);
}

void CarouselSwipeArea::OnCentred(CHECK_TYPES content) {
    if (content == CHECK_TYPES::MOBILE) hasSeenPhone = true;
    if (content == CHECK_TYPES::PHOTO_ALBUM) hasSeenAlbum = true;
}

// A drag during a snap would aim the buttons from places that they have not reached.
void CarouselSwipeArea::OnDown(Touch touch) {
    if (LobbyCarousel()->ButtonList.front()->IsActive()) return;
    press = touch;
    isDraging = false;
    isSnapBack = false;
    LobbyCarousel()->DragEnd = false;
}

void CarouselSwipeArea::OnFrame() {
    // The area covers the whole screen, but on a tablet the carousel is no wider than on a phone.
    constexpr float CarouselWidth = 1080, FullSwipeShare = 0.8f;
    // Without an accepted press there is nothing to follow.
    if (!press || LobbyCarousel()->DragEnd) return;
    // On an area 1600 wide, 1080 counts, so a full swipe is 864. A finger that has moved 432 to
    // the left gives 0.5, and to the right -0.5.
    const float maxHorizontal = std::min(GetObject().GetSize().x, CarouselWidth) * FullSwipeShare;
    for (const Finger& finger : Input::Fingers())
        if (finger.id == press->finger) Swipe((press->place.x - finger.place.x) / maxHorizontal);
}

void CarouselSwipeArea::Swipe(float fraction) {
    Ref<MainPageMenuMidBrandNew> carousel = LobbyCarousel();
    const bool isLeft = fraction > leftDragbuffer, isRight = fraction < rightDragbuffer;
    // After the last content, a swipe to the left leaves the buttons where they are.
    if (isLeft && !carousel->ButtonList.back()->LeftSwipeAble()) return;
    if (isLeft || (isRight && swipesRight && carousel->ButtonList.front()->RightSwipeAble())) {
        isDraging = true;
        // The direction is set on all buttons before they move, and SwipeMove then takes only the
        // distance, without its sign.
        for (Ref<MainPageMidButton> button : carousel->ButtonList) button->SetTargetPosition(isLeft);
        for (Ref<MainPageMidButton> button : carousel->ButtonList) button->SwipeMove(std::abs(fraction));
        carousel->GetPlayBtn()->SetActive(false);
    } else if (!isRight) {
        // Back between the two buffers, the gesture no longer counts as a drag, so letting go here
        // does not snap.
        isDraging = false;
    }
    // Decided anew with each move, so the last position counts: with a limit of 0.2, letting go at
    // 0.15 snaps back, and at 0.3 goes on to the next content.
    isSnapBack = std::abs(fraction) <= snapBackLimit;
}

void CarouselSwipeArea::OnUp() {
    // Taking the press out makes an Up without an accepted Down do nothing, such as after a press
    // during a snap.
    if (!std::exchange(press, {})) return;
    Ref<MainPageMenuMidBrandNew> carousel = LobbyCarousel();
    if (std::exchange(isDraging, false)) {
        if (!carousel->DragEnd) CSoundManager::PlayEffect(UI_Common_Swipe_G);
        for (Ref<MainPageMidButton> button : carousel->ButtonList) button->Snap(isSnapBack, false);
    }
    // Cleared even if there was no drag, so the next press can be followed.
    carousel->DragEnd = false;
}

} // namespace game
