/*
 * Draws one marker on the event's wheel and carries a tap on it into play. The marker holds its
 * own copy of the mission's record, so its figures stay as they are until ShowPlaysLeft copies the
 * record again. The marker of the next mission also runs an effect in a routine of its own, which
 * OnEnable starts over if the marker was disabled. A tap branches on the mission's type: a story
 * needs its files and then shows a title card, while a card mission is handed to the event's
 * manager before the mission pages open.
 */
#include "game/story/event/map/event_map_object_control.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/types/main_stream_type.h"
#include "game/media/music_guards.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/wheel/marker_helpers.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/openers/event_popups.h"
#include <algorithm>

namespace game {

using enum EVENT_STAGE_DATA_KEY;

DESCRIBE(EventStageMapObjectControl, PlanetMarker, FIELD(DungeonMissionPlayCount, "TimesOff_Dungeon/ TimesOn"),
         FIELD(m_objDungeonStageCount, "TimesOff_Dungeon"));

void EventStageMapObjectControl::Init() { HideIcons(); }

void EventStageMapObjectControl::OnEnable() {
    EffectClose();
    if (isNewEffect) Remove(); // The effect was cut off, and starts over.
    // isNew stays set while the marker is disabled, which is how OnEnable knows that the effect is
    // due.
    if (isNew) SetNew();
}

// The marker's look.

void EventStageMapObjectControl::SetData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage, int number) {
    Data = stage;
    ButtonSlot->Bind(this, &Self::OnTap, LongRest);
    MissionNumberText->SetText(std::to_string(number));
    if (std::optional<Color> color = EventColor(Event_Stage_List_Font_Color)) MissionNumberText->SetColor(*color);
    SetScore();
}

void EventStageMapObjectControl::SetScore() {
    MissionStarObjOn->SetActive(Data.type == Mission);
    // Only card missions have stars and a play count, so the rest is skipped for stories.
    if (Data.type != Mission) return m_objMissionPlayCount->SetActive(false);
    SetStarScore(Data.stars_max);
    // The badge marks an open mission without a star: it shows at a stars_max of 0 and goes at 1.
    ShowBadge(!bLockState && Data.stars_max < 1);
}

void EventStageMapObjectControl::SetMapStageSlot(SlotState kind, bool isOpen) {
    // Any other kind keeps the sprites that the marker already has.
    if (kind == Mission || kind == CutScene) {
        ApplyEventSprite(SlotOnImage, kind == Mission ? Event_Mission_Stage_On_Image : Event_Scenario_Stage_On_Image);
        ApplyEventSprite(SlotOffImage, kind == Mission ? Event_Mission_Stage_Off_Image : Event_Scenario_Stage_Off_Image);
    }
    SetOpen(isOpen);
    m_objMissionPlayCount->SetActive(isOpen && kind == Mission);
    // With a play_limit of 5 and a cnt of 2, 3 plays are left.
    SetUseMisstionCount(Data.play_limit - Data.cnt);
    // The badge depends on bLockState, so the score is worked out again once SetOpen has run.
    SetScore();
}

void EventStageMapObjectControl::ShowPlaysLeft() {
    const auto& missions = EventStageMissionManager::Instance().ChapterDataList;
    // The search goes by gdid and not by place, so another order in the reloaded list does no
    // harm. If the mission is no longer listed, the marker keeps its old record.
    auto mission = std::ranges::find(missions, Data.gdid, &SC_EVENT_STAGE_CHAPTER_PLAYDATA::gdid);
    if (mission == missions.end()) return;
    Data = *mission;
    SetUseMisstionCount(Data.play_limit - Data.cnt);
}

// The fill is all or nothing: 3 plays left give 1, and 0 plays give 0.
void EventStageMapObjectControl::SetUseDungeonMisstionCount(int playsLeft) { DungeonMissionPlayCount->SetFill(playsLeft != 0 ? 1 : 0); }

// The new mark.

void EventStageMapObjectControl::SetNew() {
    isNew = true;
    ShowBadge(true);
    // PlayNewSlotEffect sets this player, so a marker that already has its effect goes straight to
    // the loop and does not repeat the opening.
    if (m_SlotPlanetEffectAni) return PlayLoopClips("Fx_Event_StagePlanetButton_active");
    Remove();
    // A marker that is out of sight starts its effect when it is next enabled.
    if (GetObject().IsActive()) m_coroutineSlotEffect = PlayNewSlotEffect();
}

Async<> EventStageMapObjectControl::PlayNewSlotEffect() {
    m_SlotPlanetEffect = AddEventEffect(FxPos, Event_Stage_Effect);
    // An event without this effect leaves the marker with its badge alone, without sound or clips.
    if (!m_SlotPlanetEffect) co_return;
    m_SlotPlanetEffectAni = m_SlotPlanetEffect->GetOrAdd<ClipPlayer>();
    CSoundManager::PlayEffect(SE_missionicon_effect);
    // Set before the first wait. If the marker is disabled from here on, OnEnable sees the flag
    // and clears the effect away before it starts again.
    isNewEffect = true;
    co_await EndOfFrame();

    PlayOpeningClips("Fx_Event_StagePlanetButton_direction");
    // The marker's own clip and the effect's clip can differ in length. Both are waited for, so
    // the loop does not cut off the longer one.
    co_await SlotAni->End();
    co_await NextFrame();
    co_await m_SlotPlanetEffectAni->End();
    PlayLoopClips("Fx_Event_StagePlanetButton_active");
}

// The way into play.

void EventStageMapObjectControl::OnTap() { Enter(); }

void EventStageMapObjectControl::Enter() {
    // A closed marker is bound to OnTap like an open one, so the lock is tested here. The fade
    // test keeps a tap from starting a mission while the screen is already changing.
    if (bLockState || IsScreenFading()) return;
    CSoundManager::PlayTouchSound();
    // Cards picked for an earlier mission must not carry over into this one.
    MissionManager::Instance().Current.Selected_Cards.clear();
    if (Data.type == CutScene || Data.type == Movie) return RunWhileAlive(DownloadOrPlay());
    if (Data.type != Mission) return;
    // Comes before the pages open, so that they find this mission as the current one.
    EventStageMissionManager::SetEventStageCurretData(Data);
    CMainStreamManager::EventStageEnableMissionUI();
}

// Only the last digit of the chapter's id is part of the tag.
std::vector<std::string> EventStageMapObjectControl::GetDownloadTags(const MissionEventStage& event, const std::string& scene) {
    // Chapter 12 of event 7 gives mission/event_7/c2. In C++ the remainder of a negative number is
    // negative or zero, so abs keeps a minus sign out of the tag: -3 gives c3.
    return SceneTags(Format("mission/event_{0}/c{1}", event.event_id, std::abs(event.chapter % 10)), scene);
}

// After a download the player taps again.
Async<> EventStageMapObjectControl::DownloadOrPlay() {
    std::vector<std::string> tags = GetDownloadTags(EventStageMissionManager::Instance().MissionEventStageData.value(), Data.narvo_id);
    bool hasFiles = co_await HasFilesOrDownload(tags);
    // Room is made only if the title card did open. An empty result leaves the map as it is.
    if (hasFiles && EventPopups::ShowEventStageSceneTitle(Data)) MakeRoomForTitleCard(MAIN_STREAM_TYPE::Main_Stream);
}

Async<> EventStageMapObjectControl::LastScenarioEffect() {
    // The guard lives in the coroutine's frame, so it holds across the wait and ends with the
    // routine, even if that is cut short.
    MusicPaused silence;
    co_await PlayEnding();
    CSoundManager::StopSound(SoundCategory::Background);
    EffectClose();
    // Noted only after the ending has played, so a routine that is cut off earlier leaves the old
    // value in place.
    MissionManager::Instance()._clearMemberScenario = MissionManager::Instance().MemberType;
}

} // namespace game
