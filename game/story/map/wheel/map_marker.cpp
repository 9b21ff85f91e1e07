/*
 * Places a mission marker on its wheel item, switches its icons, fills its gauges and, for planet
 * markers, runs the clips of the new mark and the ending. Derived classes decide when each step
 * happens and meet this code through bLockState, isNew and isNewEffect. The effect's routine,
 * object and clip player belong together: Remove drops all three, while OnDisable only stops what
 * is playing and leaves the object for the next enable.
 */
#include "game/story/map/wheel/map_marker.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/resources/fx_path.h"
#include "game/story/map/wheel/member_ending.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include <algorithm>
#include <utility>

namespace game {

DESCRIBE(MapMarker, Component, FIELD(SlotOnImage, "OnIcon"), FIELD(SlotOffImage, "OffIcon"),
         FIELD(MissionStar, "RatingStarOff/RatingStarOn"), FIELD(MissionPlayCount, "TimesOff/ TimesOn"),
         FIELD(MissionStarObjOn, "RatingStarOff"), FIELD(m_objMissionPlayCount, "TimesOff"), FIELD(FxPos, "FX_pos_01"),
         FIELD(ButtonSlot, "."), FIELD(MissionNumberText, "MissionNumberText"), FIELD(SlotAni, "."));
DESCRIBE(PlanetMarker, MapMarker);

static float GaugeFill(int count) {
    constexpr float MissionStarOne = 0.35f, MissionStarTwo = 0.65f, MissionStarThree = 1;
    constexpr float Fills[] = {0, MissionStarOne, MissionStarTwo, MissionStarThree};
    // A count outside 0 to 3 gives an empty gauge instead of reading past the table: 2 gives 0.65,
    // while -1 and 4 both give 0.
    return count >= 0 && count < int(std::size(Fills)) ? Fills[count] : 0;
}

void MapMarker::PlaceIn(const Object& wheelItem, long place) {
    constexpr long LastPlace = 3;
    // The wheel item must have children named slot0 to slot3. A place of 7 lands in slot3, and -2
    // in slot0.
    GetObject().SetParent(wheelItem.Find(Format("slot{0}", std::clamp(place, 0L, LastPlace))));
    // The local position is cleared after the change of parent, so that the marker sits exactly on
    // its new slot.
    GameObjectHelperUtils::SetGameObjectLocalPositionToZero(ObjectRef());
}

void MapMarker::OnLate() { GameObjectHelperUtils::SetGameObjectAngle_Z(ObjectRef(), 0); }

void MapMarker::HideIcons() {
    SlotOnImage->SetActive(false);
    SlotOffImage->SetActive(false);
}

void MapMarker::SetOpen(bool isOpen) {
    bLockState = !isOpen;
    // Locking also drops the new mark, but opening does not set it: that takes a separate call.
    if (bLockState) isNew = false;
    SlotOnImage->SetActive(isOpen);
    SlotOffImage->SetActive(!isOpen);
}

void MapMarker::ShowBadge(bool show) { GameObjectHelperUtils::SetBadge(MissionNumberText->ObjectRef(), show); }

void MapMarker::SetStarScore(int stars) { MissionStar->SetFill(GaugeFill(stars)); }

void MapMarker::SetUseMisstionCount(int playsLeft) { MissionPlayCount->SetFill(GaugeFill(playsLeft)); }

void MapMarker::Hide() {
    if (Ref<Group> group = GetObject().Get<Group>()) group->SetAlpha(0);
}

Async<> MapMarker::FadeIn() {
    constexpr float FadeSeconds = 1;
    Ref<Group> group = GetObject().Get<Group>();
    if (!group) co_await End();
    co_await group->FadeTo(1, FadeSeconds);
}

bool MapMarker::IsScreenFading() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    return canvas && canvas->Fade && canvas->Fade->IsProgress();
}

// The planet effect.

void PlanetMarker::OnDisable() {
    m_coroutineSlotEffect.Stop();
    if (m_SlotPlanetEffectAni) m_SlotPlanetEffectAni->Stop();
}

void PlanetMarker::Remove() {
    // The routine stops before the effect goes, because it would otherwise resume and play clips
    // on an effect that no longer exists.
    m_coroutineSlotEffect.Stop();
    isNewEffect = false;
    m_SlotPlanetEffectAni = {};
    // The member is emptied as the object is destroyed, so a second Remove finds nothing to do.
    if (m_SlotPlanetEffect) std::exchange(m_SlotPlanetEffect, {})->Destroy();
}

void PlanetMarker::PlayOpeningClips(const char* planetClip) {
    // SetOpen has hidden the locked icon of an open marker, and the opening brings it back before
    // its clips start.
    SlotOffImage->SetActive(true);
    SlotAni->Play("FX_New_MapObject_DeActive");
    SlotAni->Play("FX_New_MapObject_direction");
    m_SlotPlanetEffectAni->Play(planetClip);
}

void PlanetMarker::PlayLoopClips(const char* planetClip) {
    SlotAni->Play("FX_New_MapObject_Active");
    m_SlotPlanetEffectAni->Play(planetClip);
    // From here on the effect counts as complete. A marker that is disabled and enabled again then
    // keeps it and only restarts the loop.
    isNewEffect = false;
}

// The ending.

Async<> PlanetMarker::PlayEnding() {
    // The copy is kept in m_Obj because it hangs on the popup layer, not under the marker, and
    // would not go away with it. EffectClose is what destroys it.
    m_Obj = AddTemplate(CStaticCanvas::Instance()->PopupLayer, FxPath::LAST_SCENARIO_ENDING);
    return PlayMemberEnding(m_Obj);
}

void PlanetMarker::EffectClose() {
    if (m_Obj) std::exchange(m_Obj, {})->Destroy();
}

} // namespace game
