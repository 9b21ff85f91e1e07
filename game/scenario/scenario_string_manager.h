// The lines and subtitles of the story that plays, or the subtitles of the reward films. One table is held at a time.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"
#include "game/media/srt_lists.h"

namespace game {
using namespace engine;

class DataTable;

class CScenarioStringManager : public Singleton<CScenarioStringManager, Forgets::Nothing> {
  public:
    // A table that is missing or damaged is logged, and counts as empty.
    static void LoadStringData(const std::string& sceneName);
    // Loads the subtitles of the reward films, unless it has done so since InitLoadRewardVideo.
    static void LoadRewardVideoData();

    static void InitLoadRewardVideo() { Instance()._bIsLoadRewardData = false; }

    static void ReleaseStringData();
    static void LoadString(const DataTable& table);

    // Returns the key itself if no loaded table has it.
    static std::string GetString(const std::string& key);
    // Returns the empty text if no key has exactly this text.
    static std::string GetKeyByString(const std::string& text, int itemId);
    // Returns a film's subtitles in the order of the table, or null.
    static SrtLists::Lines GetSrtData(std::string key);

  private:
    static void _LoadTable(const std::string& tableName);

    OrderedMap<std::string, std::string> ScenarioStringDic;
    SrtLists SrtStringDic;
    bool _bIsLoadRewardData = false;
};

} // namespace game
