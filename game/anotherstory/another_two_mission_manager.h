// Plays the missions of the second another-story.
#pragma once
#include "engine/core/stage.h"
#include "game/anotherstory/another_two_records.h"
#include "game/missions/chapter_data.h"
#include "game/missions/mission_play_data.h"
#include <memory>

namespace game {
using namespace engine;

struct AnotherTwoChapterData {
    long Index = 0, Chapter_No = 0;
    MEMBER_TYPE Chapter_Member{};
    std::string ChapterTitle; // a string key
    // The intimacy level that it asks for, and with whom; member 0 stands for all seven.
    int Chapter_IntimacyLV = 0, Chapter_Intimacy_Member = 0;
    std::array<ChapterRewardTier, 3> RewardTiers;
    // The fourth reward: its stars, its REWARD_TYPE, its resource and the key of its title.
    int Chapter_GetStar_Special = 0, Special_RewardType = 0;
    long Special_RewardID = 0;
    std::string Special_Reward_Title;

    // The three texts are string keys, and the image is a resource id.
    std::string GetChapterTitle() const { return ChapterTitle; }

    std::string GetChapterPopupTitle() const;
    std::string GetChapterText() const;
    long GetChapterPopupImageId() const;
};

// The player's progress in one chapter.
struct AnotherTwoUserChapterData {
    int TotalStarScore = 0, CurrentStarScore = 0;
    std::vector<int> Chapter_Rewards;
};

// A mission's row, which carries its own concept.
struct AnotherTwoData : MissionConceptData {
    long Mission_ChapterNo = 0; // the chapter's id
    int Mission_Att = 0;
    std::string Mission_Scenario; // the name of its story scene
    long StageImage = 0;
    int Mission_Limit = 0;
    CURRENCY_TYPE Scenario_Reset{};
    long Scenario_Reset_Vol = 0;
    std::array<int, 3> HashTagGroupID{};
    std::array<int, 3> HashTagAddPoint{}; // in hundredths of a percent
    int First_Clear_Point = 0; // the rate that earns the special reward, in hundredths of a percent
    REWARD_TYPE reward_type{};
    long reward_id = 0;
    int reward_count = 0;
    int Mission_Branch = 0; // its number in the chapter
    std::shared_ptr<const AnotherTwoChapterData> Chapter;

    // Returns the cards of each hashtag group that earns a bonus in this mission.
    std::vector<std::vector<long>> GetHashTagCards() const;
    std::string GetMissionNumberTitle() const;
    std::string GetTitle() const;

    int GetIcon() const { return Mission_Att; }

    // Returns the rate that earns the special reward, in whole percent.
    int NeededRate() const { return First_Clear_Point / 100; }
};

struct AnotherTwoMissionPlayData : MissionPlayState { // the mission in play

    void SetData(std::shared_ptr<const AnotherTwoData> mission) { Data = std::move(mission); }

    std::shared_ptr<const AnotherTwoData> Data, Selected_Concept;
    float ResultCurrentPercect = 0, ResultMaxPercect = 0; // achievement rates: this play's, and the best
};

class AnotherTwoMissionManager : public Singleton<AnotherTwoMissionManager> {
  public:
    static void Initialize(); // forgets all that was played
    static Async<> Load(long chapter, bool forceReload = false); // a refusal throws PacketException

    static std::shared_ptr<const AnotherTwoChapterData> GetCurrentChapter() { return Instance().loadedChapter; }

    static AnotherTwoUserChapterData& GetCurrentChapterPlayData() { return Instance().Loaded_ChapterData; }

    static long GetLastArrivedMissionIndex();
    static Async<> ChangeSceneToMainStreamMission(long mission = -1, long chapter = -1);
    static Async<> ChangeSceneToScenario(long mission);
    static Async<> Mission_Reward(); // of the mission in play
    static void Mission_End();
    static void MakeGameKey();

    // Returns the mission's log, which is made if it is missing.
    static AnotherTwoMissionPlayLog& GetPlayLog(long mission) { return Instance().PlayData[mission]; }

    static AnotherTwoMissionPlayLog& GetCurrentPlayData() { return GetPlayLog(Instance().Current.Data->Index); }

    // Returns the key that the game logs of the current attempt share; it is empty before the first.
    static std::string GetGameKey() { return Instance().gameKey; }

    AnotherTwoMissionPlayData Current;
    bool isTodayconditionApply = false; // the mission in play counts today's condition
    std::string gameKey;
    std::map<long, AnotherTwoMissionPlayLog> PlayData;
    std::shared_ptr<const AnotherTwoChapterData> loadedChapter;
    AnotherTwoUserChapterData Loaded_ChapterData;
    long Mission_Direct_Move = -1;
    bool ForceReload = true;
    bool _isPlayAnotherTwo = false;
};

} // namespace game
