// Plays the missions of the second another-story.
#pragma once
#include "engine/core/stage.h"
#include <memory>

namespace game {
using namespace engine;

struct AnotherTwoChapterData {
    long Index = 0, Chapter_No = 0;
};

struct AnotherTwoData { // a mission's row
    long Index = 0;
    int Mission_Branch = 0; // its number in the chapter
    std::shared_ptr<const AnotherTwoChapterData> Chapter;

    // Returns the cards of each hashtag group that earns a bonus in this mission.
    std::vector<std::vector<long>> GetHashTagCards() const;
};

struct AnotherTwoMissionPlayData { // the mission in play
    std::shared_ptr<const AnotherTwoData> Data;
};

class AnotherTwoMissionManager : public Singleton<AnotherTwoMissionManager> {
  public:
    static void Initialize(); // forgets all that was played
    static Async<> Load(long chapter, bool forceReload = false); // a refusal throws PacketException
    static std::shared_ptr<const AnotherTwoChapterData> GetCurrentChapter();
    static long GetLastArrivedMissionIndex();
    static Async<> ChangeSceneToMainStreamMission(long mission = -1, long chapter = -1);

    // Returns the key that the game logs of the current attempt share; it is empty before the first.
    static std::string GetGameKey() { return Instance().gameKey; }

    AnotherTwoMissionPlayData Current;
    bool isTodayconditionApply = false; // the mission in play counts today's condition
    std::string gameKey;
    bool ForceReload = true;
    bool _isPlayAnotherTwo = false;
};

} // namespace game
