/*
 * Flies an effect object along a curve into a target, plays the experience gain, and shows a
 * bubble with one plan part's value. A flight needs SetTargetObject first, because SetDestPosition
 * reads the target's size and position when it plans the curve. The bubble clears sharedCanExecute
 * when it opens and sets it again once it has risen.
 */
#include "game/story/missions/present/mission_plan_effects.h"
#include "engine/core/async.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include "game/agency/plan/plan_records.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/shared_ui/player/level_exp_panel_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/ui/common_popups/position_data.h"

namespace game {

DESCRIBE(MissionPartPlanEffectControl, Component, FIELD(Prev_EffectObject, "Stars"), FIELD(Moving_EffectObject, "Flying"),
         FIELD(End_EffectObject, "Arrival"), FIELD(Dest_Object), FIELD(ease));
DESCRIBE(MissionPlanAgencyInfoPanelControl, Component, FIELD(LevelExpPanel, "."));
DESCRIBE(StatDetailPop, Component, FIELD(PartValue, "Part"), FIELD(StepValue, "Staff"));

void MissionPartPlanEffectControl::SetTargetObject(Ref<Object> target) {
    // The path is computed at launch, so a new target that is not null affects the next flight and
    // does not redirect the one in the air.
    if (!target) flight.Stop();
    Dest_Object = target;
}

void MissionPartPlanEffectControl::SetDestPosition(int index, float duration) {
    constexpr float Bend = 100;
    float side = index % 2 == 1 ? 1 : -1;
    // The landing point is scattered in proportion to the target's width. A width of 250 is halved
    // to 125 and divided as a whole number to 12, so the end moves by at most 12 to either side. A
    // width of 18 or less gives no scatter.
    int scatter = int(std::ceil(Dest_Object->GetSize().x / 2)) / 10;
    Vec2 start = Moving_EffectObject->GetWorldPosition();
    Vec2 end = Dest_Object->GetWorldPosition() + Vec2{float(RandomInt(-scatter, scatter)), 0};
    // The second control point lies almost on the end, so nearly all of the bend comes from the
    // first one, near the start.
    flight = Move({start, start + Vec2{side * Bend, Bend}, end + Vec2{side, -1}, end}, duration);
    flight.Begin();
}

Async<> MissionPartPlanEffectControl::Move(PositionData path, float duration) {
    constexpr double LingerSeconds = 1;
    // The place is remembered before the move, because the next flight starts from wherever the
    // object then stands.
    Vec3 home = Moving_EffectObject->GetPlacement().position;
    Ref<Object> head = Moving_EffectObject->Find("trail/trail_head");
    Moving_EffectObject->SetActive(true);
    GameObjectHelperUtils::SetGameObjectActive(head, true);
    Tween move = MoveAlong(*Moving_EffectObject, path.StartPosition, path.StartControlPosition, path.EndControlPosition, path.EndPosition,
                           duration, ease, true);
    if (head) move.EachStep(this, [head] { GameObjectHelperUtils::SetGameObjectAngle_Z(head, 0); });
    co_await move;
    GameObjectHelperUtils::SetGameObjectActive(head, false);
    // The arrival effect is placed where the object really ended, so that it follows the random
    // scatter.
    End_EffectObject->SetWorldPosition(Moving_EffectObject->GetWorldPosition());
    Shown arrival(End_EffectObject);
    co_await Seconds(LingerSeconds);
    Moving_EffectObject->SetActive(false);
    Moving_EffectObject->SetPosition(home);
}

void MissionPlanAgencyInfoPanelControl::Init() { PlayExpGain(*LevelExpPanel); }

void StatDetailPop::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::Hide, ShortRest); }

void StatDetailPop::Show(PlanPartType type, Ref<Object> parent) {
    constexpr float RiseSeconds = 0.3f;
    // CurrentType keeps its value after Hide, so the bubble must also be active for this to count
    // as a second request. Without that check a hidden bubble would not open again for the same
    // part.
    if (GetObject().IsActiveSelf() && CurrentType == type) return Hide();
    SetActive(true);
    CurrentType = type;
    if (const Value<long>* value = CPlanManager::GetPartStatusValue(type)) PartValue->SetText(Format("Part : {0}", long(*value)));
    StepValue->SetText("Staff : 0");
    sharedCanExecute = false;
    GetObject().SetWorldPosition(parent->GetWorldPosition());
    // The bubble starts at the parent's position and climbs half its height: a parent 80 high
    // gives a rise of 40.
    Vec2 above = parent->GetWorldPosition() + Vec2{0, parent->GetSize().y / 2};
    MoveToWorld(GetObject(), above, RiseSeconds).AtEnd(this, [this] { sharedCanExecute = true; });
}

} // namespace game
