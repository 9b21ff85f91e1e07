// One mission's marker on the event's map. A tap on it leads into the story or the card mission.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/event_records.h"
#include "game/events/packets.h"
#include "game/ui/feedback/fade_in.h"

namespace engine {
class Button;
class ClipPlayer;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class EventStageMapObjectControl : public Component {
    COMPONENT(EventStageMapObjectControl)
  public:
    // The kinds of marker, by the values of a mission's type.
    enum SlotState : int { None = -1, CutScene = 0, Movie = 1, Mission = 2 };

    // A marker is set up by these three, in this order.
    void Init();
    void SetData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage, int number);
    void SetMapStageSlot(SlotState kind, bool isOpen);

    const SC_EVENT_STAGE_CHAPTER_PLAYDATA& GetData() const { return Data; }

    void SetStarScore(int stars);
    void SetUseMisstionCount(int playsLeft);
    void SetUseDungeonMisstionCount(int playsLeft);
    // Marks the player's next mission.
    void SetNew();
    // Stops and destroys the effect of that mark.
    void Remove();
    // Returns the tags of the files that a story needs.
    static std::vector<std::string> GetDownloadTags(const MissionEventStage& event, const std::string& scene);

    // Both need a Group on the marker.
    void Hide();
    Async<> FadeIn();
    // Plays the ending of the member's story that is in play.
    Async<> LastScenarioEffect();

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnLate() override;

    void OnDestroy() override { EffectClose(); }

    void SetScore();
    Async<> PlayNewSlotEffect();
    Async<> OnTap();
    void Enter();
    Async<> DownloadOrPlay();
    void EffectClose();

    Ref<Image> SlotOnImage, SlotOffImage, MissionStar, MissionPlayCount, DungeonMissionPlayCount;
    Ref<Object> MissionStarObjOn, m_objMissionPlayCount, m_objDungeonStageCount, effectPlace;
    Ref<Button> ButtonSlot;
    Ref<Text> MissionNumberText;
    Ref<ClipPlayer> SlotAni;

    SC_EVENT_STAGE_CHAPTER_PLAYDATA Data;
    bool bLockState = false, isNew = false;
    // The effect of the new mark has begun and has not come to its loop yet.
    bool isNewEffect = false;
    Routine m_coroutineSlotEffect;
    Ref<Object> m_SlotPlanetEffect;
    Ref<ClipPlayer> m_SlotPlanetEffectAni;
    // The ending effect, while it runs.
    Ref<Object> m_Obj;
};

} // namespace game
