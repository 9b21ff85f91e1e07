/*
 * Watches for presses and, when one misses the target, flies a pooled spark along a random curve
 * to it and ends with a burst. Initialize builds one pool for sparks and one for bursts; before
 * that, or without a target, presses are tracked but start nothing. A flight rents its copies and
 * returns them at its end, while clearing the aim stops the flights and takes their copies back.
 */
#include "game/tutorial/tutorial_touch_effect_controller.h"
#include "engine/anim/particles.h"
#include "engine/core/random.h"
#include "engine/input/input.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include <algorithm>
#include <cmath>

namespace game {

DESCRIBE(TutorialTouchEffectController, Component, FIELD(fxStart, "fxStart"), FIELD(fxEnd, "fxEnd"), FIELD(ease));

static constexpr size_t KeptCopies = 5;
static constexpr float TrimSeconds = 30, FlightSeconds = 2, BurstSeconds = 1;
static constexpr const char* TrailHead = "trail/trail_head";

// The pools.
using InnerPool = TutorialTouchEffectController::InnerPool;

Ref<Object> InnerPool::CreateInstance() const {
    Ref<Object> copy = effect->Copy(parent);
    copy->SetActive(false);
    return copy;
}

Async<> InnerPool::Preload() {
    while (idleObjects.size() < KeptCopies) {
        idleObjects.push_back(CreateInstance());
        co_await NextFrame();
    }
}

Async<> InnerPool::TrimPeriodically() {
    for (;;) {
        co_await RealSeconds(TrimSeconds);
        // Halves the idle copies but goes no lower than five: 20 become 10, then 5. Three stay
        // three, since nothing is made here. Rented copies do not count.
        size_t kept = std::max(idleObjects.size() / 2, KeptCopies);
        while (idleObjects.size() > kept) {
            idleObjects.back()->Destroy();
            idleObjects.pop_back();
        }
    }
}

void InnerPool::OnBeforeRent(Ref<Object> copy) {
    activeObjects.push_back(copy);
    // Fly hides the head when a spark arrives, so a reused copy needs it shown again.
    if (Ref<Object> head = copy->Find(TrailHead)) head->SetActive(true);
}

void InnerPool::OnBeforeReturn(Ref<Object> copy) {
    std::erase(activeObjects, copy);
    copy->SetActive(false);
}

Ref<Object> InnerPool::RentWithPosition(Vec2 worldPosition) {
    if (idleObjects.empty()) idleObjects.push_back(CreateInstance());
    Ref<Object> copy = idleObjects.back();
    idleObjects.pop_back();
    OnBeforeRent(copy);

    Ref<Object> trail = copy->Find("trail");
    std::vector<Ref<Particles>> emitters = trail ? trail->AllInChildren<Particles>(true) : std::vector<Ref<Particles>>();
    // Clears what the last flight left before the copy moves and shows. The emitters start again
    // only once it is in place and active.
    for (Ref<Particles> emitter : emitters) emitter->Clear();
    copy->SetWorldPosition(worldPosition);
    copy->SetActive(true);
    for (Ref<Particles> emitter : emitters) emitter->Play();
    return copy;
}

void InnerPool::Return(Ref<Object> copy) {
    // Without this check, a second return would list the copy as idle twice, and two flights could
    // then rent the same one.
    if (std::ranges::count(activeObjects, copy) == 0) return;
    OnBeforeReturn(copy);
    idleObjects.push_back(copy);
}

void InnerPool::ReturnAll() {
    while (!activeObjects.empty()) Return(activeObjects.back());
}

// The guide.

void TutorialTouchEffectController::Initialize() {
    if (isInited) return;
    fxStartPool.emplace(fxStart, ObjectRef());
    fxEndPool.emplace(fxEnd, ObjectRef());
    RunWhileAlive(PreparePools());
    isInited = true;
}

Async<> TutorialTouchEffectController::PreparePools() {
    co_await AllOf(fxStartPool->Preload(), fxEndPool->Preload());
    // Trimming starts only after both pools have been filled.
    fxStartPool->StartPoolChcker();
    fxEndPool->StartPoolChcker();
}

void TutorialTouchEffectController::SetTargetObject(Ref<Object> aim, Ref<Object> realTarget) {
    if (!aim && isInited) {
        // The flights must end before their copies go back. A flight still running would keep
        // moving a copy that is idle or rented again.
        StopRoutines(); // This ends the flights.
        fxStartPool->ReturnAll();
        fxEndPool->ReturnAll();
    }
    targetObject = aim;
    RealTargetObject = realTarget;
}

void TutorialTouchEffectController::OnFixed() {
    const std::vector<Finger>& fingers = Input::Fingers();
    auto held = std::ranges::find_if(fingers, [](const Finger& f) { return f.phase != Phase::Ended && f.phase != Phase::Cancelled; });
    bool isHeld = held != fingers.end();
    // A press is the change from no finger held to at least one, so a second finger added to the
    // first starts no flight.
    bool isPress = isHeld && !wasHeld;
    // Updated even without a target, so a finger already down when a target is set does not count
    // as a new press.
    wasHeld = isHeld;
    if (isPress && isInited && targetObject && !IsOnTarget(held->position)) RunWhileShown(Fly(held->position));
}

// By name, not identity: whatever is named like the target counts as the target.
bool TutorialTouchEffectController::IsOnTarget(Vec2 press) const {
    if (!RealTargetObject) return false;
    return std::ranges::any_of(Input::HitsAt(press), [this](Ref<Object> hit) { return hit->GetName() == RealTargetObject->GetName(); });
}

PositionData TutorialTouchEffectController::MakeFlightPath(Vec2 press) const {
    // How far a flight's path bows. In canvas units, the burst meets its target on a screen of any size.
    constexpr int LeastBowX = 200, MostBowX = 399, LeastBowY = 50, MostBowY = 199;
    Vec2 target = targetObject->GetWorldPosition();

    int halfWidth = int(std::ceil(targetObject->GetSize().x / 2));
    int jitter = RandomInt(-halfWidth, halfWidth);
    int signX = RandomInt(1, 10) % 2 == 1 ? 1 : -1;
    int offsetX = RandomInt(LeastBowX, MostBowX + 1);
    int offsetY = RandomInt(LeastBowY, MostBowY + 1);
    int signY = press.y > target.y ? 1 : -1;

    Vec2 end = target + Vec2(float(jitter), 0);
    Vec2 bow(float(signX * offsetX), float(signY * offsetY));
    // Both control points bow to the same side, and vertically each is shifted from its own end
    // towards the other. With a press at (0, 0), a target at (500, 300), jitter 10, signX 1 and
    // offsets 250 and 100, signY is -1 and the bow is (250, -100). The control points are then
    // (250, 100) and (760, 200), and the flight ends at (510, 300).
    return {
        .StartPosition = press, .StartControlPosition = press + Vec2(bow.x, -bow.y), .EndControlPosition = end + bow, .EndPosition = end};
}

Async<> TutorialTouchEffectController::Fly(Vec2 press) {
    CSoundManager::PlayEffect(UI_Common_Button_L);
    CSoundManager::PlayEffect(SE_followme_start);
    PositionData path = MakeFlightPath(press);
    Ref<Object> spark = fxStartPool->RentWithPosition(path.StartPosition);
    co_await MoveAlong(*spark, path.StartPosition, path.StartControlPosition, path.EndControlPosition, path.EndPosition, FlightSeconds,
                       ease, true);

    // Only the head vanishes on arrival. The rest of the spark stays rented until the burst is
    // over.
    if (Ref<Object> head = spark->Find(TrailHead)) head->SetActive(false);
    Ref<Object> burst = fxEndPool->RentWithPosition(path.EndPosition);
    CSoundManager::PlayEffect(SE_followme_end);
    co_await Seconds(BurstSeconds);
    fxStartPool->Return(spark);
    fxEndPool->Return(burst);
}

} // namespace game
