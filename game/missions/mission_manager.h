// Plays the story missions of the group and of its members.
#pragma once
#include "engine/core/stage.h"
#include "game/missions/mission_data.h"

namespace game {

struct MissionPlayData { // the mission in play
    std::shared_ptr<const MissionData> Data;
};

class MissionManager : public Singleton<MissionManager> {
  public:
    static void Initialize(); // forgets all that was played

    static Async<> Load(long chapter, bool forceReload = false); // the chapter's play data; a refusal throws PacketException
    static Async<> Mission_Reward(); // of the mission in play
    static std::shared_ptr<const ChapterData> GetCurrentChapter();
    static long GetLastArrivedMissionIndex(MEMBER_TYPE member = MEMBER_TYPE::MEMBER_QUELT);
    static long GetLastPlayMissionIndex();
    static bool HasPlayableQueltStageMission();
    static bool HasPlayerableMemberScenarioMission();
    static bool IsOpenedMissionGlobal(long mission);

    static Async<> ChangeSceneToMainStreamMission(long mission = -1, long chapter = -1);
    static Async<> ChangeSceneToMemberScenarioMap(MEMBER_TYPE member); // at the next mission
    static Async<> ChangeSceneToMemberScenarioMapOnly(MEMBER_TYPE member); // the map alone
    static Async<> ChangeSceneToMission(long mission);

    // Returns the key that the game logs of the current attempt share; it is empty before the first.
    static std::string GetGameKey() { return Instance().gameKey; }

    // Returns whether a mission tutorial runs.
    static bool IsTutorial() { return Instance()._isTutorial; }

    MissionPlayData Current;
    bool _isTutorial = false;
    bool isTodayconditionApply = false; // the mission in play counts today's condition
    std::string gameKey;
    Value<MEMBER_TYPE> MemberType{MEMBER_TYPE::MEMBER_QUELT}; // of the loaded chapter
    int CurrentMapStageIndex = -1;
    long Mission_Direct_Move = -1;
    MEMBER_TYPE _playingMember = MEMBER_TYPE::MEMBER_TOVIK; // which map the lobby opens again
    MEMBER_TYPE _clearMemberScenario = MEMBER_TYPE::MEMBER_NONE; // whose story has just been cleared
    bool _isPlayingMemberScenario = false;
    bool ForceReload = true; // the next Load asks the server even for a chapter that is held
};

} // namespace game
