// Holds the running event stage, and takes the player through its missions.
#pragma once
#include "engine/core/describe.h"
#include "game/common/records/event_records.h"
#include "game/common/records/reward_db.h"
#include "game/common/singleton.h"
#include "game/common/types/ids.h"
#include "game/net/packet/packet.h"
#include "game/story/event/packets.h"
#include <map>

namespace game {
using namespace engine;

// The keys of the event's look. The server names them as they are named here.
enum class EVENT_STAGE_DATA_KEY {
    none = -1,
    Event_Stage_Effect,
    Event_Stage_BG_Effect,
    Event_Mission_Stage_On_Image,
    Event_Mission_Stage_Off_Image,
    Event_Scenario_Stage_On_Image,
    Event_Scenario_Stage_Off_Image,
    Event_Stage_List_Deco,
    Event_Stage_List_BG,
    Event_Stage_List_BG_Top_Mask,
    Event_Stage_List_BG_Bottom_Mask,
    Event_Stage_List_Font_Color,
    Event_Stage_List_Font_Color_2,
    Event_Stage_List_Font_Color_3,
};
const EnumName* NamesOf(EVENT_STAGE_DATA_KEY);

struct PacketAnswer;

// Every request throws PacketException when it is refused or its answer is incomplete.
// Its answer is applied even if nobody awaits it any longer.
class EventStageMissionManager : public Singleton<EventStageMissionManager, Forgets::AtRestart> {
  public:
    // Forgets the event.
    static void Initialize();

    void OnRestart() { Initialize(); }

    // Forgets everything, including the event's look and money.
    static void Remove();

    // Stores the event, and notes when its daily plays first reset.
    static void SetEventStageTopData(MissionEventStage event);

    // Returns the mission in play, which is an empty one if none has been chosen.
    static const SC_EVENT_STAGE_CHAPTER_PLAYDATA& GetEventStageCurrentData() { return Instance().m_CurrentEventStageData; }

    static void SetEventStageCurretData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage) { Instance().m_CurrentEventStageData = stage; }

    // Returns the plays that are left today of the mission in play.
    static int GetAutoCount();
    // Returns whether the daily plays have reset since the event was stored. Counts from before that are out of date.
    static bool HavePlaysReset();
    // Returns the seconds until the next reset.
    static long SecondsToReset();
    // Returns the value of this key, or an empty text.
    static std::string GetDefine(EVENT_STAGE_DATA_KEY key);
    // Empties the list of missions, unless an answer has replaced it since it had this revision.
    static void ForgetChapterList(int revision);

    // Ways to the map and into a mission.
    static Async<> GoEventStageMap();
    static Async<> ChangeSceneToMainStreamMission(CONTENTS_TYPE contents);
    // Opens the pages of the mission in play. After a refusal it shows the map, and does not throw.
    static Async<> ChangeSceneToMission();
    // Starts a story and plays its scene. If that fails, it hides the loading screen and returns false.
    static Async<bool> ChangeSceneToScenario(long mission);

    // Requests.
    static Async<> Load(long chapter) { return Instance().LoadChapter(chapter); }

    // Loads the chapter of the event in play.
    static Async<> Load();
    // Starts the mission in play, and decides whether today's condition counts for it.
    static Async<> Mission_Start();
    // Asks for the result of the mission in play, with the selected cards.
    static Async<> EventStageMission_Reward();
    // Sweeps the mission in play, and reloads the chapter. The server decides how many plays there are.
    static Async<> Mission_Auto();
    // Fetches the play counts of the mission in play.
    static Async<> RefreshCurrentMission();

    // A dungeon event has no shop, and limits its sweeps by the action points.
    bool m_isDungeonStage = false;
    // The card score with its bonuses, as the presentation has counted it.
    long m_StageMissionCardBonusValue = 0;
    long CurretEventMoney = 0;
    // The event's own pictures and colours, by the names of EVENT_STAGE_DATA_KEY.
    std::map<std::string, std::string> EventStageDefineData;
    std::vector<SC_EVENT_STAGE_CHAPTER_PLAYDATA> ChapterDataList;
    int ChapterListRevision = 0;
    // The number of the mission last started or played.
    int CurrentMapStageIndex = -1;
    std::optional<MissionEventStage> MissionEventStageData;

  private:
    Async<> LoadChapter(long chapter);
    Async<> Mission_Start_With_Result();
    Async<> SendResult(Async<PacketAnswer> sending);
    void ApplyResult(const PacketAnswer& answer);
    void ApplyRewards(const Json& result, const RewardDB& total);

    SC_EVENT_STAGE_CHAPTER_PLAYDATA m_CurrentEventStageData;
    // In the seconds of Time::Real.
    double firstReset = 0;
};

} // namespace game
