// Plays the missions of the event that is on.
#pragma once
#include "engine/core/stage.h"
#include "game/common/records/event_records.h"
#include "game/common/types/ids.h"

namespace game {

struct SC_EVENT_STAGE_CHAPTER_PLAYDATA;

class EventStageMissionManager : public Singleton<EventStageMissionManager> {
  public:
    static void Initialize(); // forgets all that was played
    static Async<> Load(long chapter); // a refusal throws PacketException
    static Async<> ChangeSceneToMainStreamMission(CONTENTS_TYPE contents); // EVENT_STAGE_MAIN_STREAM_MAP or EVENT_STAGE_MAIN_MISSION
    static Async<> ChangeSceneToMission();
    static SC_EVENT_STAGE_CHAPTER_PLAYDATA GetEventStageCurrentData(); // the stage in play; none: an empty one

    bool m_isEventStage = false; // an event stage is being played
    int CurrentMapStageIndex = -1;
    std::optional<MissionEventStage> MissionEventStageData;
};

} // namespace game
