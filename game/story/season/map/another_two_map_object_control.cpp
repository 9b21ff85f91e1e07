/*
 * Draws one mission marker from its lock state, mission kind and play log, plays the opening
 * sequence of a newly reached mission, and turns a tap into the mission's card screen or its story
 * scene. The calls build on each other: Init clears the look, SetData supplies the mission that
 * the later methods read, SetMapStageSlot draws it, and SetNew comes last because it draws the
 * slot again as open and new. The sequence runs as the routine in opening, while isNew and
 * isNewEffect remember across a disable what OnEnable has to restore.
 */
#include "game/story/season/map/another_two_map_object_control.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/resources/fx_path.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/wheel/marker_helpers.h"
#include "game/story/season/another_two_data.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/story/season/another_two_records.h"
#include "game/ui/openers/story_popups.h"

namespace game {

using Season = AnotherTwoMissionManager;

DESCRIBE(AnotherTwoMapObjectControl, MapMarker, FIELD(m_objCrown, "CrownBox", Optional));

// The file names count from 1 and the kinds from 0, so "on_icon" with kind 1 gives
// 26_anotherstory2_mapobject_on_icon_02.
static Sprite MarkerIcon(const char* look, int kind) {
    std::string name = Format("26_anotherstory2_mapobject_{0}_0{1}", look, kind + 1);
    return SheetSprite("UI/Another2/Images/anotherstory2_obj_packer", name);
}

void AnotherTwoMapObjectControl::Init() {
    HideIcons();
    m_objMissionPlayCount->SetActive(false);
    ShowBadge(false);
}

void AnotherTwoMapObjectControl::SetData(std::shared_ptr<const AnotherTwoData> mission) {
    Data = std::move(mission);
    ButtonSlot->Bind(this, &Self::OnTap, LongRest);
    SetTitle();
    SetScore();
}

// The wheel hides the markers that are out of view, which cuts the opening sequence off.
void AnotherTwoMapObjectControl::OnEnable() {
    // A marker can be enabled before SetData has run, and then there is nothing to draw yet.
    if (!Data) return;
    if (isNew) return SetNew();
    SetScore();
    if (!isNewEffect) return;
    // What is left of the interrupted sequence is destroyed first, so that it starts over without
    // doubled effects.
    Remove();
    opening = PlayOpening();
}

void AnotherTwoMapObjectControl::OnDestroy() {
    // The second sound of the opening sequence loops, so it would play on after the marker is
    // gone.
    if (Data && !Stage::IsQuitting()) CSoundManager::StopSound(SoundCategory::Effect);
}

// The marker's look.

void AnotherTwoMapObjectControl::SetTitle() {
    // A mission without a chapter shows 0 as its chapter. Branch 5 of chapter 2 reads "2 - 5".
    MissionNumberText->SetText(Format("{0} - {1}", Data->Chapter ? Data->Chapter->Chapter_No : 0, Data->Mission_Branch));
    MissionNumberText->SetColor(StyleColor("map-number"));
}

void AnotherTwoMapObjectControl::ShowCloud(bool show) {
    if (!show) return SlotAni->Stop();
    SlotAni->Play("Fx_Cloud");
    SlotAni->SetLoops(true);
}

void AnotherTwoMapObjectControl::SetScore() {
    ShowCloud(bLockState);
    MissionStarObjOn->SetActive(Data->IsCardMission());
    if (Data->IsCardMission()) SetStarScore(Season::GetPlayLog(Data->Index).stars_max);
    else m_objMissionPlayCount->SetActive(false);
}

void AnotherTwoMapObjectControl::SetIcons(SlotState state, bool isUnplayed) {
    // States outside this range have no icons of their own, so both images stay as they are.
    if (state < CutScene || state > Mission) return;
    SlotOffImage->SetSprite(MarkerIcon("off_icon", state));
    SlotOnImage->SetSprite(MarkerIcon(isUnplayed ? "icon" : "on_icon", state));
}

// For a card mission the stars decide the icon and showsNew is ignored: without a star it looks
// unplayed. For the other kinds showsNew decides. This can run twice on one marker, from the panel
// and again from SetNew, so each light effect is made only if it does not exist yet.
void AnotherTwoMapObjectControl::SetMapStageSlot(SlotState state, bool isOn, bool showsNew) {
    bool hasStars = Season::GetPlayLog(Data->Index).stars_max >= 1;
    SetIcons(state, state == Mission ? !hasStars : showsNew);
    if (state == Mission && hasStars && !m_Obj_Default_Fx_ClearLight)
        m_Obj_Default_Fx_ClearLight = AddTemplate(ObjectRef(), FxPath::STAGE_MAP_DEFAULT_CLEAR_LIGHT);
    SetOpen(isOn);
    ShowCloud(!isOn);
    // A locked marker stops here, without the object light, the play count or the crown.
    if (!isOn) return m_objMissionPlayCount->SetActive(false);
    if (!m_obj_Fx_Default_ObjLight) m_obj_Fx_Default_ObjLight = AddTemplate(FxPos, FxPath::STAGE_MAP_DEFAULT_OBJ_LIGHT);
    if (state == Mission) ShowPlaysAndCrown();
}

void AnotherTwoMapObjectControl::ShowPlaysLeft() {
    // A limit of 5 with 2 plays today leaves 3.
    if (Data) SetUseMisstionCount(Data->Mission_Limit - Season::TodayPlayCount(Data->Index));
}

void AnotherTwoMapObjectControl::ShowPlaysAndCrown() {
    constexpr float PerfectRate = 100;
    ShowPlaysLeft();
    m_objMissionPlayCount->SetActive(true);
    if (!m_objCrown) return;
    // The comparison is exact, so a best rate of 99.9 earns no crown.
    m_objCrown->SetActive(Season::GetPlayLog(Data->Index).percent == PerfectRate);
    m_objCrown->ToFront();
}

// The newly reached mission.

void AnotherTwoMapObjectControl::SetNew() {
    isNew = true;
    // If the star effect already exists, the marker was enabled again after the sequence had
    // reached it. It goes straight to the loop without its cloud, and the sequence is not
    // replayed.
    if (m_Obj_Fx_New_StageOpenStar) {
        m_Obj_Fx_New_StageOpenStar->Get<Animator>()->Trigger("loop");
        GameObjectHelperUtils::SetGameObjectActive(m_Obj_Fx_New_CloudClear, false);
        return;
    }
    Remove();
    SetMapStageSlot(SlotState(Data->Mission_Att), true, true);
    opening = PlayOpening();
}

// isNewEffect is set before the first wait and cleared only at the very end, so a routine stopped
// in between leaves it true. That is how OnEnable recognises a sequence that was cut off.
Async<> AnotherTwoMapObjectControl::PlayOpening() {
    constexpr double OpeningSeconds = 2;
    m_Obj_Fx_New_CloudClear = AddTemplate(ObjectRef(), FxPath::STAGE_MAP_NEW_CLOUD_CLEAR);
    isNewEffect = true;
    co_await EndOfFrame();
    m_Obj_Fx_New_CloudClear->Get<ClipPlayer>()->Play("Fx_Another2_MapObject_StageOpen_cloud");
    m_Obj_Fx_New_StageOpenStar = AddTemplate(ObjectRef(), FxPath::STAGE_MAP_NEW_STAGE_OPEN);
    CSoundManager::PlayEffect(effect_anotherstory_s2_stageopen01);
    m_Obj_Fx_New_StageOpenStar->Get<Animator>()->Trigger("start");
    co_await Seconds(OpeningSeconds);
    CSoundManager::PlayEffect(effect_anotherstory_s2_stageopen02, Repeat::Loop);
    isNewEffect = false;
}

void AnotherTwoMapObjectControl::Remove() {
    // The routine is stopped before its effects are destroyed, because it would otherwise go on to
    // use them. Each reference is emptied as well, so that SetNew sees no old star effect.
    opening.Stop();
    for (Ref<Object>* effect : {&m_Obj_Fx_New_CloudClear, &m_Obj_Fx_New_StageOpenStar})
        if (*effect) std::exchange(*effect, {})->Destroy();
}

// The tap.

void AnotherTwoMapObjectControl::OnTap() {
    if (!IsScreenFading() && !bLockState) OpenMission();
}

void AnotherTwoMapObjectControl::OpenMission() {
    CSoundManager::PlayTouchSound();
    // The season's current play gets this mission before either path starts, so the screens that
    // follow find it there.
    Season::Instance().Current.SetData(Data);
    if (!Data->IsCardMission()) return RunWhileAlive(EnterStory());
    CMainStreamManager::AnotherTwoEnableMissionUI(Data->Index);
}

Async<> AnotherTwoMapObjectControl::EnterStory() {
    std::string chapterTag = Format("mission/another_s2/c{0}", Data->Chapter ? Data->Chapter->Chapter_No : 0);
    // The scene needs the files of its chapter and scenario. If they are absent and do not get
    // downloaded, the player stays on the map.
    if (!co_await HasFilesOrDownload(SceneTags(chapterTag, Data->Mission_Scenario))) co_return;
    if (StoryPopups::ShowSceneTitle(Data)) MakeRoomForTitleCard(MAIN_STREAM_TYPE::Another_Two);
}

} // namespace game
