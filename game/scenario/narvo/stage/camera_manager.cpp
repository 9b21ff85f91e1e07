/*
 * Runs the fades, pans and finger drags of a story camera as coroutines that advance frame by
 * frame. Public calls wrap their work in Begin, which starts it and returns a Completion sharing
 * one small state with it. Pans write the camera directly through SetPose, whereas fades change
 * fadeAlpha, which OnLate hands to the fade screen. A pan remembers panCount and ends itself once
 * that number has moved on. StartSwipePan enables dragging after its opening pan has arrived, and
 * from then on OnFrame moves the camera between two views.
 */
#include "game/scenario/narvo/stage/camera_manager.h"
#include "engine/core/describe.h"
#include "engine/input/input.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "game/scenario/narvo/commands/transform_tweens.h"
#include "game/ui/feedback/fade_screen_ui.h"
#include <algorithm>
#include <cmath>

namespace game::Narvo {

DESCRIBE(View, Component, FIELD(viewSize), FIELD(primaryAspectRatio), FIELD(secondaryAspectRatio));
DESCRIBE(CameraManager, Component, FIELD(swipePanIcon), FIELD(swipeIconPosition), FIELD(setCameraZ), FIELD(cameraZ));

constexpr float Epsilon = 1e-6f;
// A drag across the whole screen moves the camera by this many world units, against the finger.
constexpr float SwipeReach = -2;

static CameraPose PoseOf(const Object& object, float size) {
    return {object.GetWorldPosition(), ReadChannel(object, Channel::WorldAngles).z, size};
}

// Returns a point of the uniform Catmull-Rom spline through the points.
static Vec3 PointOnPath(const std::vector<Vec3>& path, float part) {
    // The path must hold at least one point. PanToPath ensures this by putting the camera's own
    // place first.
    int last = int(path.size()) - 1;
    if (last == 0) return path.front();
    // On a closed path the last point repeats the first, so the neighbours beyond the ends come
    // from the other side, path[last - 1] and path[1], and the joint stays smooth.
    bool isClosed = path.front() == path.back();
    auto point = [&](int index) {
        // An open path is extended by mirroring: if it begins with 10 and 14, the point before it
        // is 10 * 2 - 14 = 6.
        if (index < 0) return isClosed ? path[last - 1] : path[0] * 2 - path[1];
        if (index > last) return isClosed ? path[1] : path[last] * 2 - path[last - 1];
        return path[index];
    };
    // With five points last is 4, so part 0.6 gives 2.4: segment 2 and t = 0.4. Part 1 would give
    // segment 4, which has no end point; the cap makes it segment 3 with t = 1.
    int segment = std::min(int(part * float(last)), last - 1);
    float t = part * float(last) - float(segment);
    Vec3 a = point(segment - 1), b = point(segment), c = point(segment + 1), d = point(segment + 2);
    // At t = 0 this is b and at t = 1 it is c, so the curve passes through the given points.
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

CameraPose CameraPose::Of(const Camera& camera) { return PoseOf(camera.GetObject(), camera.size); }

CameraPose CameraPose::Of(const View& view) { return PoseOf(view.GetObject(), view.viewSize); }

Async<> CameraManager::Completion::Wait() const { return WaitFor(state); }

// Takes its own share of the state, so a wait stays valid after the Completion it came from is
// gone.
Async<> CameraManager::Completion::WaitFor(std::shared_ptr<State> state) {
    while (*state == State::Running) co_await NextFrame();
    if (*state == State::Stopped) co_await engine::End();
}

Async<> CameraManager::Track(Async<> work, std::shared_ptr<Completion::State> state) {
    // Stays Stopped unless the work returns normally. Reporter writes it out when the coroutine is
    // torn down, so work that is cut off in the middle still releases its waiters. Reporter must
    // be declared after outcome, because locals are destroyed in reverse order and its destructor
    // reads outcome.
    Completion::State outcome = Completion::State::Stopped;

    struct Reporter {
        Completion::State &to, &outcome;

        ~Reporter() { to = outcome; }
    } reporter{*state, outcome};

    co_await work;
    outcome = Completion::State::Done;
}

CameraManager::Completion CameraManager::Begin(Async<> work) {
    Completion completion;
    RunWhileShown(Track(std::move(work), completion.state));
    return completion;
}

// Resets neither fadeAlpha nor swipePanActive; a drag is ended by StopSwipePan.
void CameraManager::Stop() { StopRoutines(); }

CameraManager::Completion CameraManager::Fade(float targetAlpha, float duration) { return Begin(FadeInternal(targetAlpha, duration)); }

Async<> CameraManager::FadeInternal(float targetAlpha, float duration) {
    float start = fadeAlpha;
    // A fade that is already at its target takes one frame, whatever its duration.
    if (std::abs(start - targetAlpha) < Epsilon) {
        co_await NextFrame();
        duration = 0;
    }
    // The alpha is written before the timer advances. A fade from 0 to 1 in one second with frames
    // of 0.25 shows 0, 0.25, 0.5 and 0.75, and the line after the loop sets 1. A duration of 0
    // skips the loop, and with it the division.
    for (float timer = 0; timer < duration;) {
        fadeAlpha = engine::Lerp(start, targetAlpha, timer / duration);
        timer += Time::Frame();
        co_await NextFrame();
    }
    fadeAlpha = targetAlpha;
}

void CameraManager::SetFadeColor(Color color) const {
    if (Ref<FadeScreenUI> screen = FadeScreenUI::Instance()) screen->SetTextureColor(color);
}

void CameraManager::OnLate() {
    // The frame after a fade has reached 0 still counts, so that the screen receives the final 0.
    // After that it is left alone.
    bool wasFading = std::exchange(isFading, fadeAlpha > 0);
    Ref<FadeScreenUI> screen = isFading || wasFading ? FadeScreenUI::Instance() : nullptr;
    if (screen) screen->SetFadeAlpha(fadeAlpha);
    ShowSwipeIcon();
}

CameraManager::Completion CameraManager::FadeToView(Ref<Camera> camera, Ref<View> view, float duration, bool fadeOut) {
    fadeAlpha = 0;
    swipePanActive = false;
    // The pose is read now, so moving the view during the fade has no effect on the target.
    return Begin(FadeToViewInternal(camera, CameraPose::Of(*view), duration, fadeOut));
}

Async<> CameraManager::FadeToViewInternal(Ref<Camera> camera, CameraPose target, float duration, bool fadeOut) {
    // With fadeOut and a duration of 2, the screen takes one second to cover and one to clear.
    // Without it, the screen is covered at once and clears over the full two seconds.
    co_await FadeInternal(1, fadeOut ? duration / 2 : 0);
    // A duration of 0 places the camera within this call, while the screen is covered, and also
    // ends any older pan.
    PanToPosition(camera, target, 0);
    co_await FadeInternal(0, fadeOut ? duration / 2 : duration);
}

void CameraManager::SetPose(Camera& camera, const CameraPose& pose) const {
    camera.size = pose.size;
    camera.GetObject().SetWorldPosition(pose.position);
    WriteChannel(camera.GetObject(), Channel::WorldAngles, {0, 0, pose.angle});
    // Comes last, so that the configured depth is applied to the position just set.
    SetCameraZ(&camera);
}

void CameraManager::SetCameraZ(Ref<Camera> camera) const {
    if (!setCameraZ || !camera) return;
    Vec3 position = camera->GetObject().GetPlacement().position;
    camera->GetObject().SetPosition({position.x, position.y, cameraZ});
}

CameraManager::Completion CameraManager::PanToPosition(Ref<Camera> camera, CameraPose target, float duration) {
    if (!camera) return Begin({});
    swipePanActive = false;
    // Older pans find a different count at their next frame and end.
    return Begin(PanInternal(camera, target, duration, ++panCount));
}

Async<> CameraManager::PanInternal(Ref<Camera> camera, CameraPose target, float duration, int pan) {
    CameraPose start = CameraPose::Of(*camera);
    // Takes the shorter way round, between -180 and 180 degrees: from 350 to 10 the turn is 20,
    // not -340.
    float turn = std::remainder(target.angle - start.angle, 360.f);
    // The timer starts one frame in, so the camera moves at once, and a duration of one frame or
    // less goes straight to the target.
    for (float timer = Time::Frame(); timer < duration; timer += Time::Frame()) {
        float part = Smooth(timer / duration);
        SetPose(*camera, {start.position + (target.position - start.position) * part, start.angle + turn * part,
                          engine::Lerp(start.size, target.size, part)});
        co_await NextFrame();
        // The camera may have been destroyed during the wait, so this must precede its next use.
        // Ending instead of returning makes Track report Stopped.
        if (!camera || pan != panCount) co_await engine::End();
    }
    SetPose(*camera, target);
}

CameraManager::Completion CameraManager::PanToPath(Ref<Camera> camera, const std::vector<Ref<View>>& views, float duration) {
    if (!camera) return Begin({});
    swipePanActive = false;
    // Packs the size into z, so that the spline smooths position and size together.
    auto pointOf = [](const CameraPose& pose) { return Vec3{pose.position.x, pose.position.y, pose.size}; };
    std::vector<Vec3> path{pointOf(CameraPose::Of(*camera))};
    for (Ref<View> view : views) path.push_back(pointOf(CameraPose::Of(*view)));
    return Begin(PanToPathInternal(camera, path, duration, panCount));
}

Async<> CameraManager::PanToPathInternal(Ref<Camera> camera, std::vector<Vec3> path, float duration, int pan) {
    for (float timer = Time::Frame();; timer += Time::Frame()) {
        // Segments take equal time whatever their length: two views in 4 seconds get 2 seconds
        // each. Past the duration the part is exactly 1, which also avoids dividing by 0.
        Vec3 point = PointOnPath(path, timer < duration ? timer / duration : 1);
        SetPose(*camera, {point, CameraPose::Of(*camera).angle, point.z});
        if (timer >= duration) co_return;
        co_await NextFrame();
        if (!camera || pan != panCount) co_await engine::End();
    }
}

Vec2 CameraManager::CalcCameraPosition(Vec2 position, const View& viewA, const View& viewB) {
    Vec2 a = viewA.GetObject().GetWorldPosition(), b = viewB.GetObject().GetWorldPosition();
    // The views are opposite corners of the allowed area, in any order. With views at (0, 5) and
    // (10, 0), the position (12, 3) becomes (10, 3).
    return {Clamp(position.x, std::min(a.x, b.x), std::max(a.x, b.x)), Clamp(position.y, std::min(a.y, b.y), std::max(a.y, b.y))};
}

float CameraManager::CalcCameraSize(Vec2 position, const View& viewA, const View& viewB) {
    Vec2 a = viewA.GetObject().GetWorldPosition();
    Vec2 way = viewB.GetObject().GetWorldPosition() - a, gone = position - a;
    // Projects the position onto the line from A to B. With A at (0, 0), B at (10, 0) and the
    // position (5, 4), the part is 50 / 100, so sizes 1 and 3 give 2. Views at the same place give
    // part 0, the size of A.
    float part = DivideOrZero(way.x * gone.x + way.y * gone.y, way.x * way.x + way.y * way.y);
    return engine::Lerp(viewA.viewSize, viewB.viewSize, part);
}

CameraManager::Completion CameraManager::StartSwipePan(Ref<Camera> camera, Ref<View> viewA, Ref<View> viewB, float duration,
                                                       float speedMultiplier) {
    if (!camera) return Begin({});
    swipePanViewA = viewA;
    swipePanViewB = viewB;
    swipeSpeedMultiplier = speedMultiplier;
    Vec2 now = camera->GetObject().GetWorldPosition();
    // Starts at the allowed place nearest to the camera, so that the first drag does not make it
    // jump.
    CameraPose start{CalcCameraPosition(now, *viewA, *viewB), 0, CalcCameraSize(now, *viewA, *viewB)};
    return Begin(SwipeAfter(PanToPosition(camera, start, duration), camera));
}

Async<> CameraManager::SwipeAfter(Completion arrival, Ref<Camera> camera) {
    co_await arrival.Wait();
    // Not reached if the opening pan was stopped, because the wait then ends this coroutine too.
    swipePanActive = true;
    swipeCamera = camera;
}

void CameraManager::StopSwipePan() {
    swipePanActive = false;
    swipePanViewA = swipePanViewB = nullptr;
    swipeCamera = nullptr;
}

// Returns how far the first finger has moved since the last frame.
Vec2 CameraManager::TakeDrag() {
    const std::vector<Finger>& fingers = Input::Fingers();
    if (fingers.empty()) return {};
    Vec2 before = std::exchange(previousMousePos, fingers.front().position);
    // When a touch begins, the stored position belongs to an earlier touch, so the difference is
    // dropped.
    return fingers.front().phase == Phase::Began ? Vec2() : previousMousePos - before;
}

void CameraManager::OnFrame() {
    // Runs even while dragging is off, so that the stored position keeps up and enabling the drag
    // causes no leap.
    Vec2 drag = TakeDrag();
    if (!swipePanActive || !swipeCamera || !swipePanViewA || !swipePanViewB) return;
    Rect screen = Screen::Space();
    // Dividing by the screen makes the motion independent of resolution. At speed 1, a drag to the
    // right by half the width moves the camera one world unit to the left.
    Vec2 move = Vec2{drag.x / screen.width, drag.y / screen.height} * (SwipeReach * swipeSpeedMultiplier / WorldUnits);
    Vec2 wanted = swipeCamera->GetObject().GetWorldPosition() + move;
    swipeCamera->GetObject().SetWorldPosition(CalcCameraPosition(wanted, *swipePanViewA, *swipePanViewB));
    swipeCamera->size = CalcCameraSize(wanted, *swipePanViewA, *swipePanViewB);
}

void CameraManager::ShowSwipeIcon() {
    bool isWanted = swipePanActive && swipePanIcon;
    if (swipeIcon) swipeIcon->SetActive(isWanted);
    if (!isWanted) return;
    // The icon is created when first wanted and afterwards just switched on and off.
    if (!swipeIcon) {
        swipeIcon = Object::Create("SwipePanIcon", ObjectRef());
        swipeIcon->Add<Canvas>()->SetOrder(1);
        swipeIcon->Add<Image>()->SetTouchable(false);
    }
    Rect screen = Screen::Space();
    Vec2 size = swipePanIcon.Size();
    // The clamp keeps the whole icon on the screen: part 1 of a width of 1000 with an icon 100
    // wide gives 900, not 1000.
    float left = Clamp(swipeIconPosition.x * screen.width, 0, screen.width - size.x);
    float top = Clamp(swipeIconPosition.y * screen.height, 0, screen.height - size.y);
    swipeIcon->Get<Image>()->SetSprite(swipePanIcon);
    swipeIcon->SetSize(size);
    // The position is that of the icon's centre, and y grows upwards, so the distance from the top
    // is subtracted.
    swipeIcon->SetWorldPosition({screen.x + left + size.x / 2, screen.Top() - top - size.y / 2});
}

} // namespace game::Narvo
