// Plays the missions of the second season, with the packets of the story missions in a mode of its own.
// Every request throws PacketException when the server refuses. Its answer is applied even if nobody awaits it any longer.
#pragma once
#include "game/story/season/another_two_data.h"
#include "game/story/season/another_two_records.h"
#include "game/story/season_progress.h"

namespace game {

struct AnotherTwoChapterData;

class AnotherTwoMissionManager : public SeasonProgress<AnotherTwoMissionManager, AnotherTwoUserChapterData, AnotherTwoMissionPlayLog> {
  public:
    using Chapter = std::shared_ptr<const AnotherTwoChapterData>;
    static constexpr int ANOTHER_TWO = AnotherTwoData::Mode;

    // Forgets all that was played.
    static void Initialize();

    void OnRestart() { Initialize(); }

    // Chapters.

    static Async<> Load(long chapter, bool forceReload = false);
    // These load the chapter if the player may enter it. Otherwise they tell the player why not, and return false.
    static Async<bool> SelectChapter(long chapter);
    static Async<bool> SelectChapter(Chapter chapter);
    static Async<bool> AttemptQueltStory(Chapter chapter);
    // Tells the player what keeps the chapter closed: the story itself, or else the player's intimacy.
    static void ExplainClosed(const AnotherTwoChapterData& chapter);
    // Makes the answer the loaded chapter's.
    static void ApplyChapterPlayData(long chapter, const SC_ANOTHERTWO_CHAPTER_PLAYDATA& answer);

    // Returns the loaded chapter. Before the first load, the season's first chapter becomes it.
    static Chapter GetCurrentChapter();

    static int Mission_SceneType() { return ANOTHER_TWO; }

    // The season belongs to the whole group.
    static MEMBER_TYPE MemberType() { return MEMBER_TYPE::MEMBER_QUELT; }

    // The mission in play.

    // Fetches today's play counts and the time to their reset.
    static Async<> Send_ReSetUI();
    // Returns to the map.
    static void Mission_End();
    // Begins an attempt: makes the key that its game logs share, and logs that the player has entered the mission.
    static void BeginAttempt(const AnotherTwoData& mission);

    // Progress.

    static bool IsOpenedMissionInChapter(long mission);
    static bool IsOpenedMissionGlobal(long mission);
    static bool HasPlayableQueltStageMission();
    // These return mission ids, or -1 without tables.
    static long GetNextMission();
    static long GetLastPlayMissionIndex();

    static long GetLastArrivedMissionIndex() { return GetLastPlayMissionIndex(); }

    // Scene changes.

    // Opens the map at a mission, else at a chapter, else where the story stands. A closed chapter gives way to an earlier one.
    static Async<> ChangeSceneToMainStreamMission(long mission = -1, long chapter = -1);
    // Starts a story mission and plays its scene.
    static Async<> ChangeSceneToScenario(long mission);
    // Opens a card mission from the map. After a refusal it shows the map, and does not throw.
    static Async<> ChangeSceneToMission(long mission);
    // Leaves the current screen for the season's map, behind the loading screen.
    static void GoToAnother2();
    static void ShowChapterRewardPopup();

    AnotherTwoMissionPlayData Current;
    // Says that the player comes from this season, so that the lobby opens the season selection again.
    bool _isPlayAnotherTwo = false;

  private:
    friend SeasonProgress;

    // Both make the chapter the loaded one. LoadChapter also keeps its record for GetChapterPlayData.
    Async<SC_ANOTHERTWO_CHAPTER_PLAYDATA> EnterChapter(long chapter);
    Async<> LoadChapter(long chapter);
    void KeepResult(const Json& answer, const AnotherTwoMissionPlayLog& result, const AnotherTwoData& mission);
};

} // namespace game
