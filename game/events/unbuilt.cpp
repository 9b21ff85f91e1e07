/*
 * Holds the bodies of the event stage's map, missions and card process, and of two attendance
 * methods. Most of them only pass their own name to NotBuilt, and those with a result return a
 * default-made one. Three do without that call: CheckMapBottomUI, the mission manager's
 * Initialize, and GetAttandance, which searches the attendance data already held.
 */
#include "game/common/not_built.h"
#include "game/events/attendance_data_manager.h"
#include "game/events/event_map_canvas_manager.h"
#include "game/events/event_stage_mission_manager.h"
#include "game/events/event_stage_mission_process.h"
#include "game/events/packets.h"
#include "game/ui/popup/standard_popups.h"

namespace game {

DESCRIBE(ESMainStreamMapCanvasManager, ICanvasManager);

void ESMainStreamMapCanvasManager::Initialize() { NotBuilt("ESMainStreamMapCanvasManager.Initialize"); }

void ESMainStreamMapCanvasManager::BackEventProcess() { NotBuilt("ESMainStreamMapCanvasManager.BackEventProcess"); }

// The answer is that no panel is open, whether or not closing was asked for.
bool ESMainStreamMapCanvasManager::CheckMapBottomUI(bool) { return false; }

// Puts these members back to the values a new manager starts with: no event stage, index -1 and no
// mission data.
void EventStageMissionManager::Initialize() {
    EventStageMissionManager& manager = Instance();
    manager.m_isEventStage = false;
    manager.CurrentMapStageIndex = -1;
    manager.MissionEventStageData.reset();
}

// This is a plain function and not a coroutine, so NotBuilt is called at once and not when the
// result is awaited. The same holds for the other Async methods here.
Async<> EventStageMissionManager::Load(long) {
    NotBuilt("EventStageMissionManager.Load");
    return Async<>();
}

Async<> EventStageMissionManager::ChangeSceneToMainStreamMission(CONTENTS_TYPE) {
    NotBuilt("EventStageMissionManager.ChangeSceneToMainStreamMission");
    return Async<>();
}

SC_EVENT_STAGE_CHAPTER_PLAYDATA EventStageMissionManager::GetEventStageCurrentData() {
    NotBuilt("EventStageMissionManager.GetEventStageCurrentData");
    return SC_EVENT_STAGE_CHAPTER_PLAYDATA();
}

Async<> EventStageMissionManager::ChangeSceneToMission() {
    NotBuilt("EventStageMissionManager.ChangeSceneToMission");
    return Async<>();
}

Async<> AttendanceDataManager::CheckAndShowAttendance(bool force) {
    // Only a forced check shows the player an alert.
    if (force) StandardPopups::Alert("Common_Content_Missing");
    NotBuilt("AttendanceDataManager.CheckAndShowAttendance");
    return Async<>();
}

// Returns a copy of the first day, in list order, whose attendance_id is the board's, and nothing
// if none matches. ShowAttendancePopup relies on the empty result to leave an unknown board
// closed.
std::optional<AttendanceData> AttendanceDataManager::GetAttandance(long board) {
    for (const AttendanceMainTopDB& today : Instance().TodayAttendanceDB)
        for (const AttendanceData& day : today.info)
            if (day.attendance_id == board) return day;
    return {};
}

Async<> EventStageMissionManager::EventStageMission_Reward() {
    NotBuilt("EventStageMissionManager.EventStageMission_Reward");
    return Async<>();
}

void EventStageMissionManager::SetEventStageCurretData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA&) {
    NotBuilt("EventStageMissionManager.SetEventStageCurretData");
}

void ESMainStreamMapCanvasManager::Hide(bool) { NotBuilt("ESMainStreamMapCanvasManager.Hide"); }

void ESMainStreamMapCanvasManager::Release() { NotBuilt("ESMainStreamMapCanvasManager.Release"); }

DESCRIBE(EventStageMissionProcess, Component);

void EventStageMissionProcess::Initialize() { NotBuilt("EventStageMissionProcess.Initialize"); }

} // namespace game
