// Plays the story missions of the group and of its members.
// Every request throws PacketException when the server refuses. Its answer is applied even if nobody awaits it any longer.
#pragma once
#include "game/app/core/callback.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/user_chapter_data.h"
#include "game/story/season_progress.h"

namespace game {

class MissionManager : public SeasonProgress<MissionManager, UserChapterData, MissionPlayLog> {
  public:
    using Chapter = std::shared_ptr<const ChapterData>;

    static constexpr int MISSION_TUTORIAL_300 = 300, MISSION_TUTORIAL_400 = 400, MISSION_TUTORIAL_600 = 600, MISSION_TUTORIAL_900 = 900;
    static constexpr int MISSION_TUTORIAL_SPECIALCARD = 8000;
    static constexpr long Mission_Tutorial_Card = 304100004;

    // Forgets all that was played.
    static void Initialize();

    void OnRestart() { Initialize(); }

    // Chapters.

    static Async<> Load(long chapter, bool forceReload = false);
    // These load the chapter if the player may enter it. Otherwise they tell the player why not, and return false.
    static Async<bool> SelectChapter(long chapter);
    static Async<bool> SelectChapter(Chapter chapter);
    static Async<bool> AttemptQueltStory(Chapter chapter);
    static Async<bool> AttemptMemberScenarioEnter(Chapter chapter);
    // Tells the player what keeps the chapter closed: the story itself, or else the player's level or intimacy.
    static void ExplainClosed(const ChapterData& chapter);
    // Makes the answer the loaded chapter's.
    static void ApplyChapterPlayData(long chapter, const SC_CHAPTER_PLAYDATA& answer);

    // Returns the loaded chapter. Before the first load, the group's first chapter becomes it.
    static Chapter GetCurrentChapter();
    // Returns 1 if the loaded chapter is a member's, else 0.
    static int Mission_SceneType();

    // The mission in play.

    // Fetches today's play counts and the time to their reset.
    static Async<> Send_ReSetUI();
    // Returns to the map.
    static void Mission_End();

    // Progress.

    static bool IsOpenedMissionInChapter(long mission);
    // Returns whether the mission's chapter is open.
    static bool IsOpenedMissionGlobal(long mission);
    // Returns the chapter of the next mission in a story. It is null if the story has been cleared, or if the player is not ready for it.
    static Chapter ChapterToContinue(MEMBER_TYPE member);
    static bool HasPlayableQueltStageMission();
    static bool HasPlayerableMemberScenarioMission();
    // These return mission ids, or 0 without tables. MEMBER_QUELT stands for the group's story.
    static long GetNextMission(MEMBER_TYPE member);
    static long LastPlayMissionIndex();
    static long GetLastPlayMissionIndex_MemberScenario(MEMBER_TYPE member);
    static long GetLastArrivedMissionIndex(MEMBER_TYPE member = MEMBER_TYPE::MEMBER_QUELT);
    // Returns the last played mission of the loaded chapter's story.
    static long GetLastPlayMissionIndex();

    // Scene changes and shortcuts (mission_scenes.cpp).

    // Opens the group's map at a mission, else at a chapter, else where the story stands. A closed chapter gives way to an earlier one.
    static Async<> ChangeSceneToMainStreamMission(long mission = -1, long chapter = -1);
    // Both open a member's map at the next mission's chapter; if that is closed, at the last played one, or at the first.
    static Async<> ChangeSceneToMemberScenarioMap(MEMBER_TYPE member);
    static Async<> ChangeSceneToMemberScenarioMapOnly(MEMBER_TYPE member);
    // Starts a story mission and plays its scene.
    static Async<> ChangeSceneToScenario(long mission);
    // Opens a card mission from the map. After a refusal it shows the map, and does not throw.
    static Async<> ChangeSceneToMission(long mission);
    static void ShowChapterRewardPopup();

    // Tutorial hooks (mission_tutorial_hooks.cpp). The pages register what a step points at, and the overlay reads it.

    static bool IsTutorial() { return Instance()._isTutorial; }

    static void IsTutorial(bool running) { Instance()._isTutorial = running; }

    static void AddTutorialObject(int step, std::vector<Ref<Object>> objects);
    static void AddTutorialObject(int step, Ref<Object> object);
    // Returns an empty list for a step without objects.
    static std::vector<Ref<Object>> GetTutorialObject(int step);
    // Step -1 removes them all.
    static void RemoveTutorialObjects(int step);
    static void AddTutorialFunction(int step, Callback action);
    static Callback GetTutorialFunction(int step);
    static bool CheckTutorialClear(int step);
    // If the step's hundred is still to be played, runs `prepare` and opens the overlay at the step. Otherwise runs `whenDone`.
    static void TutorialCheckAndShow(int step, Callback prepare, Callback whenDone = {});
    // Returns whether the overlay is open in the same hundred.
    static bool IsInTutorial(int step);
    // Returns whether the agency's stats count in the score.
    static bool IsUsePlanPart();
    // Explains the slots that ask for a member or a colour, once on each device.
    static void CheckAndShow8ChapterTutorial();
    // Returns whether the story map is at one of its tutorial moments.
    static bool IsMapTutorial();

    MissionPlayData Current;
    bool _isTutorial = false;
    Value<MEMBER_TYPE> MemberType{MEMBER_TYPE::MEMBER_QUELT}; // of the loaded chapter
    MEMBER_TYPE _playingMember = MEMBER_TYPE::MEMBER_TOVIK; // which map the lobby opens again
    MEMBER_TYPE _clearMemberScenario = MEMBER_TYPE::MEMBER_NONE; // whose story has just been cleared
    bool _isPlayingMemberScenario = false;

  private:
    friend SeasonProgress;

    Async<> LoadChapter(long chapter, bool forceReload);
    void KeepResult(const Json& answer, const MissionPlayLog& result, const MissionData& mission);
    void AdvanceStory(const MissionPlayLog& result);

    std::map<int, std::vector<Ref<Object>>> TutorialObjects;
    std::map<int, Callback> TutorialFuncs;
};

} // namespace game
