/*
 * Moves one button along the row, in which x = 0 is the centre, and keeps its scale and title in
 * step with it. A move needs an aim first, and then has two forms: SwipeMove shows the fraction
 * that a drag dictates, while Snap starts a glide that SnapMove advances frame by frame and
 * FinishSnap closes. On arrival the target becomes the resting place from which the next aim is
 * taken. The button tells the carousel when it counts as selected and when the play button may
 * appear.
 */
#include "game/mainpage/carousel/main_page_mid_button.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/carousel/main_page_mid_button_title.h"

namespace game {

DESCRIBE(MainPageMidButton, Component, FIELD(picture, "Image"), FIELD(LockIcon, "Locked"));

static constexpr float SideScale = 0.65f, CentreScale = 1;

void MainPageMidButton::Init(Ref<MainPageMenuMidBrandNew> carousel, int index, int buttonCount, int padding) {
    Parent = carousel;
    OrderIndex = index;
    LastOrderIndex = buttonCount - 1;
    Padding = {float(padding), 0};
    // The button must already stand in its place, because this becomes the resting place.
    CurrentPostion = GetObject().GetPlacement().position;
    TargetPosition = {};
    SetScale(index == 0 ? CentreScale : SideScale);
}

void MainPageMidButton::SetData(const MainLobbyMidButtonData& row, Ref<MainPageMidButtonTitle> title) {
    ResourceLookups::GetSprite(row.Contents_Image, picture, false);
    TitleObj = title;
    buttonCheckType = row.ContentsID;
}

void MainPageMidButton::Release() { GetObject().Destroy(); }

void MainPageMidButton::Lock() {
    isLock = true;
    LockIcon->SetActive(true);
}

void MainPageMidButton::UnLock() {
    isLock = false;
    LockIcon->SetActive(false);
}

void MainPageMidButton::SetScale(float scale) { GetObject().SetScale({scale, scale, scale}); }

// Aiming.

bool MainPageMidButton::LeftSwipeAble() const { return RoundToEven(CurrentPostion.x) != 0 || OrderIndex != LastOrderIndex; }

// With buttons at 0, 540 and 1080, the first one refuses a right swipe. Once the row has moved on
// and it rests at -540, it allows one.
bool MainPageMidButton::RightSwipeAble() const { return RoundToEven(CurrentPostion.x) != 0 || OrderIndex != 0; }

void MainPageMidButton::SetTargetPosition(bool isLeft) {
    TargetPosition = isLeft ? CurrentPostion - Padding : CurrentPostion + Padding;
    showAfterEffect = false;
}

void MainPageMidButton::SetTargetPosition_Force(int index) {
    CurrentPostion = CurrentPostion - Padding * float(index);
    TargetPosition = CurrentPostion;
    showAfterEffect = false;
}

// Half a unit of error is allowed: 539.6 counts as 540. Targets are whole numbers because the
// padding is whole. The callers then store the target itself, so the error does not add up over
// many moves.
bool MainPageMidButton::HasArrived() const { return float(RoundToEven(GetObject().GetPlacement().position.x)) == TargetPosition.x; }

void MainPageMidButton::ReportWhenSelected() {
    constexpr float SelectedScale = 0.8f;
    if (!IsBoundForCentre()) return;
    GetObject().ToFront();
    // Reports once in each move, when the growth from 0.65 to 1 has passed 0.8, which is about 43
    // percent of the eased way.
    if (showAfterEffect || GetObject().GetPlacement().scale.x < SelectedScale) return;
    showAfterEffect = true;
    Parent->Select(buttonCheckType);
}

// Following a drag.

void MainPageMidButton::SwipeMove(float nomalize) {
    snapNomalize = nomalize;
    float eased = SmoothTwice(nomalize);
    // Each step starts from the resting place and not from the last step, so the finger may go
    // back and forth freely.
    GetObject().SetPosition(Slerp(CurrentPostion, TargetPosition, eased));
    // A button that neither enters nor leaves the centre keeps its scale and its title as they
    // are.
    if (IsBoundForCentre()) {
        SetScale(Lerp(SideScale, CentreScale, eased));
        TitleObj->TitleInEffect(nomalize, isLock);
    } else if (CurrentPostion.x == 0) {
        SetScale(Lerp(CentreScale, SideScale, eased));
        TitleObj->TitleOutEffect(nomalize, isLock);
    }
    // This comes before PlayBtnEffectIn below, which looks up the selected content to set its
    // mark.
    ReportWhenSelected();
    if (!HasArrived()) return;

    CurrentPostion = TargetPosition;
    Parent->DragEnd = true;
    active = false;
    Parent->PlayBtnEffectIn(isLock);
    if (IsBoundForCentre()) TitleObj->TitleInEffectComplete(isLock);
    else TitleObj->TitleOutEffectComplete();
}

void MainPageMidButton::DragEndEffect() {
    constexpr float Strength = 0.01f, PunchSeconds = 0.15f, Elasticity = 0.02f;
    constexpr int Vibrations = 2;
    active = false;
    CurrentPostion = TargetPosition;
    punch = PunchScale(GetObject(), Vec3(1, 1, 1) * Strength, PunchSeconds, Vibrations, Elasticity);
}

// Snapping.

void MainPageMidButton::Snap(bool isSnapBack, bool isForce) {
    constexpr float PastTheEnd = 100;
    // At its end, the punch would restore the scale that it began with.
    punch.Stop();
    showAfterEffect = false;
    if (isSnapBack) TargetPosition = CurrentPostion;
    // The glide goes on from where the finger left off. Released at 0.3 it starts at 0.3, and
    // going back from 0.1 it starts at 0.9, because only a tenth of the way is left.
    snapOffset = isSnapBack ? 1 - snapNomalize : snapNomalize;
    active = true;
    movesnapAx = snapAx = isForce ? PastTheEnd : 0;
    if (isLock) TitleObj->SetActive(false);
}

void MainPageMidButton::SnapMove() {
    constexpr float PositionStep = 0.04f, ScaleStep = 0.05f;
    if (!active) return;
    // From an offset of 0, the scale's fraction reaches 1 after 20 steps and the position's after
    // 25. The steps are counted in frames, not in seconds.
    float moveFraction = snapOffset + movesnapAx, fraction = snapOffset + snapAx;
    movesnapAx += PositionStep;
    snapAx += ScaleStep;

    Placement now = GetObject().GetPlacement();
    // The start is the present place, so each step covers a share of the distance that is left.
    GetObject().SetPosition(Slerp(now.position, TargetPosition, SmoothTwice(moveFraction)));
    if (IsBoundForCentre()) {
        SetScale(Lerp(SideScale, CentreScale, SmoothTwice(fraction)));
        if (!isLock) TitleObj->TitleInEffect(fraction, false);
    } else {
        // Starting from the present scale leaves a button that is already small unchanged, while
        // the one leaving the centre shrinks.
        SetScale(Lerp(now.scale.x, SideScale, SmoothTwice(fraction)));
        // Only a visible title plays its way out.
        if (!isLock && TitleObj->GetObject().IsActiveSelf()) TitleObj->TitleOutEffect(fraction, false);
    }
    ReportWhenSelected();
    if (HasArrived()) FinishSnap();
}

void MainPageMidButton::FinishSnap() {
    active = false;
    CurrentPostion = TargetPosition;
    // The position can arrive before the scale's fraction has reached 1, so the scale is set to
    // its final value.
    SetScale(IsBoundForCentre() ? CentreScale : SideScale);
    if (IsBoundForCentre()) {
        if (!isLock) TitleObj->TitleInEffectComplete(false);
        // A snap back ends here too, which brings back the play button that the drag had hidden.
        Parent->PlayBtnEffectIn(isLock);
    } else if (!isLock) {
        TitleObj->TitleOutEffectComplete();
    }
}

} // namespace game
