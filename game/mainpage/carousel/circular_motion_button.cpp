/*
 * Moves one round button between three places, either by itself in steps per frame or under a
 * finger. AimAt() sets the path, and ShowOnArc() puts the button on it at a given fraction and
 * tells whether it has arrived. A whole move changes CurrentIndex at once, while a drag leaves it
 * until arrival, so Snap() can still turn back. The parent and the starting place have to be set
 * before any move, since the arc and the effects at the centre come from the parent.
 */
#include "game/mainpage/carousel/circular_motion_button.h"
#include "engine/scene/styles.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/carousel/main_page_menu_mid.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"

namespace game {

DESCRIBE(CircularMotionButton, Component, FIELD(Btn, "."), FIELD(RayTarget, "RayTarget"), FIELD(LockImage, "LockImage"),
         FIELD(NewIcon, "NewIcon"), FIELD(BtnName, "BtnName"));

using enum CHECK_TYPES;

static constexpr int CentreSiblingIndex = 5;

// Adding PlaceCount - 1 steps back without going negative: left of place 0 is (0 + 2) % 3 = 2, so
// the wheel wraps round.
static int Neighbour(int place, bool isLeft) {
    return (place + (isLeft ? CircularMotionButton::PlaceCount - 1 : 1)) % CircularMotionButton::PlaceCount;
}

void CircularMotionButton::OnStart() {
    Btn->Bind(this, &Self::ClickBtn);
    IsNew.Bind(this, &Self::ShowBadge);
    if (CurrentIndex == CentrePlace) GetObject().SetSiblingIndex(CentreSiblingIndex);
    UpdateTouchable();
    BtnName->SetActive(CurrentIndex != CentrePlace);
}

void CircularMotionButton::Release() { GetObject().Destroy(); }

void CircularMotionButton::SetBtnName(std::string_view key) { BtnName->SetText(GetString(key)); }

void CircularMotionButton::SetLocked(bool isLocked) {
    IsLock = isLocked;
    LockImage->SetActive(isLocked);
    Btn->SetInteractable(!isLocked);
}

void CircularMotionButton::UpdateTouchable() {
    RayTarget->SetTouchable(CurrentIndex != CentrePlace || Type_ == MAIN_STREAM_CHAPTER || Type_ == SCENARIO_MISSION);
}

// Starting a move.

void CircularMotionButton::ClickBtn() {
    if (active) return;
    if (Type_ == PHOTO_ALBUM) CSoundManager::PlayEffect(SE_BTN_Contents_album);
    if (Type_ == MOBILE) CSoundManager::PlayEffect(SE_BTN_Contents_mobile);
    if (Type_ == MAIN_STREAM_CHAPTER) CSoundManager::PlayEffect(SE_BTN_Contents_queltmission);
    // The wheel turns away from the side that was tapped: a button at place 0 has to move right to
    // reach place 1.
    if (CurrentIndex == LeftPlace) parent->moveRight();
    else if (CurrentIndex == RightPlace) parent->moveLeft();
}

void CircularMotionButton::AimAt(int place) {
    BtnName->SetActive(false);
    path = Path{CurrentIndex, place};
    showAfterEffect = false;
    if (place == CentrePlace) GetObject().SetSiblingIndex(CentreSiblingIndex);
}

void CircularMotionButton::move(bool isLeft) {
    // Has to come before CurrentIndex changes below, since these effects belong to the button that
    // leaves the centre.
    if (CurrentIndex == CentrePlace) {
        parent->TitleEffectOut(Type_, IsLock);
        parent->PlayBtnEffectOut(IsLock);
    }
    AimAt(Neighbour(CurrentIndex, isLeft));
    CurrentIndex = path->to;
    UpdateTouchable();
    snapOffset = snapAx = 0;
    active = true;
}

void CircularMotionButton::SetDragTargetPos(bool isLeft) { AimAt(Neighbour(CurrentIndex, isLeft)); }

// A turn back swaps the ends of the path and mirrors the fraction. A drag stopped at 0.3 goes on
// from 0.7 of the reversed path, which is the same spot because the easing curve is symmetrical.
// Without a path the button has never been aimed, and stays put.
void CircularMotionButton::Snap(bool goesOn) {
    if (!path) return;
    if (!goesOn) {
        path = Path{path->to, CurrentIndex};
        if (CurrentIndex == CentrePlace) GetObject().SetSiblingIndex(CentreSiblingIndex);
    }
    snapOffset = goesOn ? dragNomalize : 1 - dragNomalize;
    snapAx = 0;
    active = true;
    move();
}

// Moving.

bool CircularMotionButton::ShowOnArc(float fraction) {
    constexpr float SideScale = 0.4f, SelectedScale = 0.8f;
    Vec2 start = parent->PositionList[path->from]->GetPlacement().position, end = parent->PositionList[path->to]->GetPlacement().position;
    bool isOuterMove = path->from != CentrePlace && path->to != CentrePlace;
    // The point the button swings around. The move between the two side places has its own pair of
    // values and leaves the scale alone.
    Vec2 centre =
        (start + end) * (isOuterMove ? parent->halfValue2 : parent->halfValue) - Vec2(0, isOuterMove ? parent->Yvalue2 : parent->Yvalue);
    float eased = SmoothTwice(fraction);
    Vec2 position = Slerp(start - centre, end - centre, eased) + centre;
    GetObject().SetPosition(position);
    if (!isOuterMove)
        GetObject().SetScale(Vec3(1, 1, 1) * (path->to == CentrePlace ? Lerp(SideScale, 1, eased) : Lerp(1, SideScale, eased)));

    // The scale runs from 0.4 to 1, so 0.8 is met at two thirds of the eased way. Select() goes
    // first because PlayBtnEffectIn() chooses the new mark by the selected type.
    if (path->to == CentrePlace && !showAfterEffect && GetObject().GetPlacement().scale.x >= SelectedScale) {
        showAfterEffect = true;
        parent->Select(Type_);
        parent->TitleEffectIn(Type_, IsLock);
        parent->PlayBtnEffectIn(IsLock);
    }
    // Rounded positions are compared, so arrival can come a little before the fraction reaches 1
    // and doesn't hang on the float steps adding up exactly.
    if (RoundToEven(position.x) != RoundToEven(end.x) || RoundToEven(position.y) != RoundToEven(end.y)) return false;
    active = false;
    CurrentIndex = path->to;
    UpdateTouchable();
    return true;
}

void CircularMotionButton::moveDrag(float nomalize) {
    if (!path) return;
    dragNomalize = nomalize;
    if (ShowOnArc(nomalize)) parent->DragEnd = true;
}

void CircularMotionButton::move() {
    constexpr float Step = 0.1f;
    if (!active || !path) return;
    // Starts at snapOffset and grows by 0.1 a frame, whatever the frame's length: a snap from 0.6
    // shows 0.6, 0.7, 0.8 and so on.
    float fraction = snapOffset + snapAx;
    snapAx += Step;
    if (ShowOnArc(fraction) && CurrentIndex != CentrePlace) ShowBtnNameEffect();
}

// Effects.

void CircularMotionButton::DragEndEffect() {
    constexpr float Strength = 0.1f, PunchSeconds = 0.15f, Elasticity = 0.02f;
    constexpr int Vibrations = 2;
    PunchScale(GetObject(), Vec3(1, 1, 1) * Strength, PunchSeconds, Vibrations, Elasticity);
}

void CircularMotionButton::ShowBtnNameEffect() {
    constexpr float FadeSeconds = 0.3f;
    BtnName->SetActive(true);
    BtnName->SetColor(StyleColor("carousel-name").WithAlpha(0));
    BtnName->FadeTo(1, FadeSeconds);
}

void CircularMotionButton::ShowTitle_PlayBtn_BtnName() {
    if (CurrentIndex != CentrePlace) return ShowBtnNameEffect();
    parent->TitleEffectIn(Type_, IsLock);
    parent->PlayBtnEffectIn(IsLock);
}

} // namespace game
