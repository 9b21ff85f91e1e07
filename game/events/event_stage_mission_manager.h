// Plays the missions of the event that is on.
#pragma once
#include "engine/core/stage.h"
#include "game/common/records/event_records.h"
#include "game/common/types/ids.h"
#include "game/events/packets.h"
#include <map>

namespace game {

class EventStageMissionManager : public Singleton<EventStageMissionManager> {
  public:
    static void Initialize(); // forgets all that was played
    static Async<> Load(long chapter); // a refusal throws PacketException
    static Async<> ChangeSceneToMainStreamMission(CONTENTS_TYPE contents); // EVENT_STAGE_MAIN_STREAM_MAP or EVENT_STAGE_MAIN_MISSION
    static Async<> ChangeSceneToMission();
    static SC_EVENT_STAGE_CHAPTER_PLAYDATA GetEventStageCurrentData(); // the stage in play; none: an empty one

    // Sends the result of the stage in play with the cards of MissionManager's Current. A refusal throws PacketException.
    static Async<> EventStageMission_Reward();
    static void SetEventStageCurretData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage);

    bool m_isEventStage = false; // an event stage is being played
    bool m_isDungeonStage = false;
    long m_StageMissionCardBonusValue = 0; // the card score with its bonuses, as the presentation has counted it
    std::map<std::string, std::string> EventStageDefineData; // the event's own colours and texts, by name
    std::vector<SC_EVENT_STAGE_CHAPTER_PLAYDATA> ChapterDataList;
    int CurrentMapStageIndex = -1;
    std::optional<MissionEventStage> MissionEventStageData;
};

} // namespace game
