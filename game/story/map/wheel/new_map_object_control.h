// One mission's marker on the map. A tap on it is the way from the map into a story or a card mission.
#pragma once
#include "game/story/map/wheel/map_marker.h"

namespace game {

class TimeStream;
struct MissionData;
struct TimeStreamData;

class NewMapObjectControl : public PlanetMarker {
    COMPONENT(NewMapObjectControl)
  public:
    // A marker is set up by these three, in this order.
    void Init();
    void SetData(std::shared_ptr<const MissionData> data);
    void SetMapStageSlot(SlotState state, bool isOn, bool isMemberScenario);

    const std::shared_ptr<const MissionData>& GetData() const { return Data; }

    void SetScore();
    void ShowPlaysLeft() override;

    // Marks the player's next mission.
    void SetNew();
    void TutoSlotTouchEffectPlay();

    // Counts down until a member's last story opens, and announces that wait once on each device.
    void LastLock(long seconds, bool isLock);
    void LastLockOpen();

    // Returns the tags of the files that a story mission needs.
    static std::vector<std::string> GetDownloadTags(const MissionData& mission);

    void Release() { GetObject().Destroy(); }

  private:
    void OnEnable() override;
    void OnDestroy() override;
    void SetTitle();
    Async<> PlayNewSlotEffect();
    void OnCountdown(TimeStreamData time);
    void ShowWaitingTime();

    // The way into play; defined in new_map_object_entry.cpp.
    void OnTap();
    void Enter();
    void EnterStory();
    Async<> DownloadOrPlay(std::vector<std::string> tags);
    void PlayScenario();
    Async<> LastScenarioEffect();

    Ref<Object> lastCounter;
    Ref<Text> timeText;

    std::shared_ptr<const MissionData> Data;
    // The countdown of a member's last story runs.
    bool bLastLockState = false;
    Ref<TimeStream> OnTimeStream;
    Ref<Object> m_TutoSlotTouch;
    Routine ending;
};

// What this device has shown of the last story of the member in play. It is kept in the preferences.
struct LastScenarioFlag {
    enum Progress { Nothing, WaitingTimeShown, EndingPlayed };

    static int Get();
    static void Save(Progress progress);
};

} // namespace game
