// EventStageMapObjectControl, one mission's marker on the event's map. A tap on it leads into the story or the card mission.
#pragma once
#include "game/common/records/event_records.h"
#include "game/story/event/packets.h"
#include "game/story/map/wheel/map_marker.h"

namespace game {

class EventStageMapObjectControl : public PlanetMarker {
    COMPONENT(EventStageMapObjectControl)
  public:
    // A marker is set up by these three, in this order.
    void Init();
    void SetData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage, int number);
    void SetMapStageSlot(SlotState kind, bool isOpen);

    const SC_EVENT_STAGE_CHAPTER_PLAYDATA& GetData() const { return Data; }

    // Takes the mission's record from the list, which has been loaded again.
    void ShowPlaysLeft() override;
    void SetUseDungeonMisstionCount(int playsLeft);
    // Marks the player's next mission.
    void SetNew();
    // Returns the tags of the files that a story needs.
    static std::vector<std::string> GetDownloadTags(const MissionEventStage& event, const std::string& scene);

    // Plays the ending of the member's story that is in play.
    Async<> LastScenarioEffect();

  private:
    void OnEnable() override;

    void OnDestroy() override { EffectClose(); }

    void SetScore();
    Async<> PlayNewSlotEffect();
    void OnTap();
    void Enter();
    Async<> DownloadOrPlay();

    Ref<Image> DungeonMissionPlayCount;
    Ref<Object> m_objDungeonStageCount;

    SC_EVENT_STAGE_CHAPTER_PLAYDATA Data;
};

} // namespace game
