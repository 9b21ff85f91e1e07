// One mission's marker on the map. A tap on it is the way from the map into a story or a card mission.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Button;
class ClipPlayer;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class TimeStream;
struct MissionData;
struct TimeStreamData;

class NewMapObjectControl : public Component {
    COMPONENT(NewMapObjectControl)
  public:
    // The kinds of markers, by the values of a mission's Mission_Att.
    enum SlotState : int { None = -1, CutScene = 0, Movie = 1, Mission = 2 };

    // A marker is set up by these three, in this order.
    void Init();
    void SetData(std::shared_ptr<const MissionData> data);
    void SetMapStageSlot(SlotState state, bool isOn, bool isMemberScenario);

    const std::shared_ptr<const MissionData>& GetData() const { return Data; }

    bool IsLocked() const { return bLockState; }

    void SetScore();
    void SetStarScore(int stars);
    void SetUseMisstionCount(int playsLeft);

    // Marks the player's next mission.
    void SetNew();
    // Stops and destroys the effect of that mark.
    void Remove();
    void TutoSlotTouchEffectPlay();

    // Counts down until a member's last story opens, and announces that wait once on each device.
    void LastLock(long seconds, bool isLock);
    void LastLockOpen();

    // Returns the tags of the files that a story mission needs.
    static std::vector<std::string> GetDownloadTags(const MissionData& mission);

    // Both need a Group on the marker.
    void Hide();
    Async<> FadeIn();

    void Release() { GetObject().Destroy(); }

  private:
    void OnEnable() override;
    void OnDisable() override;
    void OnLate() override;
    void OnDestroy() override;
    void SetTitle();
    Async<> PlayNewSlotEffect();
    void OnCountdown(TimeStreamData time);
    void ShowWaitingTime();

    // The way into play; defined in new_map_object_entry.cpp.
    Async<> OnTap();
    void Enter();
    void EnterStory();
    Async<> DownloadOrPlay(std::vector<std::string> tags);
    void PlayScenario();
    Async<> LastScenarioEffect();
    void EffectClose();

    Ref<Image> SlotOnImage, SlotOffImage, MissionStar, MissionPlayCount;
    Ref<Object> MissionStarObjOn, m_objMissionPlayCount, FxPos, lastCounter;
    Ref<Button> ButtonSlot;
    Ref<Text> MissionNumberText, timeText;
    Ref<ClipPlayer> SlotAni;

    std::shared_ptr<const MissionData> Data;
    bool bLockState = false, isNew = false;
    // The countdown of a member's last story runs.
    bool bLastLockState = false;
    Ref<TimeStream> OnTimeStream;
    // The effect of the new mark has begun to play and has not come to its loop yet.
    bool isNewEffect = false;
    Routine m_coroutineSlotEffect;
    Ref<Object> m_SlotPlanetEffect, m_TutoSlotTouch;
    Ref<ClipPlayer> m_SlotPlanetEffectAni;
    // The ending effect, while it runs.
    Ref<Object> m_Obj;
    Routine ending;
};

// What this device has shown of the last story of the member in play. It is kept in the preferences.
struct LastScenarioFlag {
    enum Progress { Nothing, WaitingTimeShown, EndingPlayed };

    static int Get();
    static void Save(Progress progress);
};

} // namespace game
