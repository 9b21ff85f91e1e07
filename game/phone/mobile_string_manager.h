// The texts of the phone's lines, options and posts, and the subtitles of its videos.
#pragma once
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/srt_lists.h"
#include <string>

namespace game {
using namespace engine;

class CMobileStringManager : public Singleton<CMobileStringManager> {
  public:
    // Reads the phone's string table of the current language, on a worker.
    static void LoadStringData();
    // Returns the text of a key, or an empty text. Unlike in the main table, letter case counts.
    static std::string GetString(std::string_view key);
    // Returns null if the key is unknown, or the language has changed since the table was read.
    static const CLocalStringData* GeStringData(std::string_view key);
    // Returns the subtitles of a file, or null.
    static SrtLists::Lines GetSrtData(std::string fileName);

  private:
    // The language of the table that was read last.
    std::string language;
    OrderedMap<std::string, CLocalStringData> strings;
    SrtLists SrtStringDic;
};

} // namespace game
