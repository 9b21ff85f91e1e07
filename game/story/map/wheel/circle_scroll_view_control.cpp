#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "engine/input/pointer.h"
#include "engine/input/wheel_watcher.h"
#include "engine/ui/screen.h"
#include "game/common/types/main_stream_type.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/map/event_map_canvas_manager.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

namespace game {

DESCRIBE(CircleScrollViewControl, SimpleContainer, FIELD(Visible_Min_Angle), FIELD(Visible_Max_Angle), FIELD(ANGLE_PER_ROW), FIELD(Radius),
         FIELD(MaxStageCount), FIELD(CoverObjects));

static constexpr float STAND_SCREEN_HEIGHT = 1920; // Speeds are in pixels of a screen of this height.
static constexpr float SpeedDecay = 0.95f, MinCoastSpeed = 0.1f, PixelsPerDegree = 30;
static constexpr float RestStep = 15; // The degrees between two places of rest.
static constexpr float RestSpeed = 3; // The most degrees a frame at which it settles.

// Its rows.
void CircleScrollViewControl::Init() {
    SimpleContainer::Init();
    pressed = false;
}

void CircleScrollViewControl::AddItem(Ref<Object> row) {
    SimpleContainer::AddItem(row);
    PlaceOnRim(*row, AngleOfRow(int(ObjectList.size()) - 1));
}

void CircleScrollViewControl::PlaceOnRim(Object& row, float angle) const {
    float radians = angle * std::numbers::pi_v<float> / 180;
    row.SetPosition({Radius * std::cos(radians), Radius * std::sin(radians), row.GetPlacement().position.z});
    row.SetAngles({0, 0, angle});
}

void CircleScrollViewControl::RotateMove() {
    constexpr float RowsBeyondView = 3;
    ContentContainer->SetAngles({0, 0, currentAngle});
    ShowRowsInView(RowsBeyondView);
}

void CircleScrollViewControl::ShowRowsInView(float margin) {
    float low = -(currentAngle + Visible_Min_Angle) + margin * ANGLE_PER_ROW;
    float high = -(currentAngle + Visible_Max_Angle) - margin * ANGLE_PER_ROW;
    for (int row = 0; row < int(ObjectList.size()); ++row) ObjectList[row]->SetActive(AngleOfRow(row) <= low && AngleOfRow(row) >= high);
}

// Where it can stand.

float CircleScrollViewControl::GetMaxAngle() const { return std::min(0.f, -ANGLE_PER_ROW * (float(ObjectList.size()) - VisibleRows())); }

float CircleScrollViewControl::GetFocusAngle(int openedStage) const {
    const EventStageMissionManager& event = EventStageMissionManager::Instance();
    int index = IsEventStage() ? event.CurrentMapStageIndex : MissionManager::Instance().CurrentMapStageIndex;
    return FocusAngle(openedStage, index, VisibleRows());
}

float CircleScrollViewControl::FocusAngle(int openedStage, int lastPlayed, float rowsInView) const {
    constexpr int FirstStageBelowView = 3; // The rows before it are seen without turning the wheel.
    if (ObjectList.empty() || openedStage < FirstStageBelowView) return 0;
    int focused = lastPlayed >= 1 ? lastPlayed + 1 : openedStage;
    bool hasNext = openedStage != MaxStageCount;
    int lastInView = hasNext ? focused + 1 : focused;
    return -ANGLE_PER_ROW * (float(lastInView) - rowsInView);
}

void CircleScrollViewControl::RotateToMaxPosition(int openedStage) {
    currentAngle = GetFocusAngle(openedStage);
    DeltaY = 0; // It may still coast from the chapter before.
    mouseTarget.reset();
    RotateMove();
}

// Fingers.

void CircleScrollViewControl::OnWake() {
    SimpleContainer::OnWake();
    Ref<PointerEvents> pointer = GetObject().GetOrAdd<PointerEvents>();
    pointer->dragsAlone = true;
    pointer->down.Bind(this, [this] { pressed = true; });
    pointer->up.Bind(this, [this] { pressed = false; });
    // A row that watches presses takes Down and Up for itself; its drags still come here.
    pointer->dragBegan.Bind(this, [this] { pressed = true; });
    pointer->dragEnded.Bind(this, [this] { pressed = false; });
    pointer->dragged.Bind(this, &Self::OnDrag);
    GetObject().GetOrAdd<WheelWatcher>()->rolled.Bind(this, &Self::OnMouseWheel);
}

void CircleScrollViewControl::OnEnable() {
    pressed = false;
    mouseTarget.reset();
}

float CircleScrollViewControl::DragDistance(Touch touch) const { return touch.moved.y; }

bool CircleScrollViewControl::IsBottomMenuOpen() const { return CMainStreamMapCanvasManager::CheckMapBottomUI(false); }

void CircleScrollViewControl::OnDrag(Touch touch) { moved += DragDistance(touch) * STAND_SCREEN_HEIGHT / Screen::Space().height; }

// A notch turns to the next place of rest, in the direction in which it would drag a list.
void CircleScrollViewControl::OnMouseWheel(float notches) {
    float steps = DragDistance({.moved = {notches, -notches}});
    mouseTarget = std::min(std::max(mouseTarget.value_or(currentAngle) + steps * RestStep, GetMaxAngle()), 0.f);
    DeltaY = 0;
}

float CircleScrollViewControl::TurnToMouseTarget() {
    float away = *mouseTarget - currentAngle;
    if (std::abs(away) <= RestSpeed) mouseTarget.reset();
    return Clamp(away, -RestSpeed, RestSpeed);
}

bool CircleScrollViewControl::HasCoverObject() const {
    if (CPopupManager::HasSomePopup() || CPopupManager::GetCurrentPopup() ||
        TutorialManager::Instance().CurrentStep == TutorialSteps::FirstStory)
        return true;
    bool isEvent = IsEventStage();
    if (isEvent ? ESMainStreamMapCanvasManager::CheckMapBottomUI(false) : IsBottomMenuOpen()) return true;
    return std::ranges::any_of(CoverObjects, [](const Ref<Object>& cover) { return cover && cover->IsActiveSelf(); });
}

// One frame.

// Returns the degrees by which the wheel springs back in one frame. The least keeps it from creeping for ever.
static float SpringBack(float degreesPastEnd) {
    constexpr float FramesToReturn = 3, Least = 0.01f, Most = 20;
    return Clamp(degreesPastEnd / FramesToReturn, Least, Most);
}

float CircleScrollViewControl::Pull() const {
    float lowest = GetMaxAngle();
    if (currentAngle > 0) return -SpringBack(currentAngle);
    if (currentAngle < lowest) return SpringBack(lowest - currentAngle);
    float target = std::floor(currentAngle / RestStep + 0.5f) * RestStep;
    // The far end is a place of rest too, even between two steps. Only there is the next chapter offered.
    if (currentAngle - lowest < std::abs(target - currentAngle)) target = lowest;
    float away = target - currentAngle;
    float speed = RestSpeed * (1 - std::abs(away) / RestStep); // It is fastest near the target.
    float distance = std::trunc(std::abs(away) * 1000) / 1000; // Less than a thousandth of a degree counts as arrived.
    return std::copysign(std::min(speed, distance), away);
}

void CircleScrollViewControl::UpdateSpeed() {
    if (pressed) {
        DeltaY = -moved;
        mouseTarget.reset();
    }
    moved = 0;
    if (HasCoverObject()) {
        pressed = false;
        mouseTarget.reset();
        DeltaY = 0;
    }
    DeltaY *= SpeedDecay;
    if (std::abs(DeltaY) < MinCoastSpeed) DeltaY = 0;
}

float CircleScrollViewControl::NextAngle() {
    if (mouseTarget) return StopAtLimits(currentAngle + TurnToMouseTarget());
    float pull = pressed ? 0 : Pull();
    return StopAtLimits(currentAngle + (pull - DeltaY / PixelsPerDegree));
}

// A wheel that springs back from beyond a limit must not pass it. While it is pressed, it may stand beyond.
float CircleScrollViewControl::StopAtLimits(float next) const {
    if (pressed) return next;
    if (currentAngle > GetMinAngle()) next = std::max(next, GetMinAngle());
    if (currentAngle < GetMaxAngle()) next = std::min(next, GetMaxAngle());
    return next;
}

void CircleScrollViewControl::OnFrame() {
    UpdateSpeed();
    float before = std::exchange(currentAngle, NextAngle());
    if (currentAngle == before) return;
    RotateMove();
    Rotate_Object_Function_List({currentAngle, before - currentAngle, GetMaxAngle()});
}

} // namespace game
