// The texts of the phone's lines, options and posts, and the subtitles of its videos.
#pragma once
#include "engine/core/ordered_map.h"
#include "game/common/singleton.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/srt_lists.h"
#include <string>

namespace game {
using namespace engine;

class CMobileStringManager : public Singleton<CMobileStringManager, Forgets::Nothing> {
  public:
    // Names for the language columns. The loader does not use them: it takes the column that is named by the language code.
    static constexpr const char* STR_KOR_LANGUAGE = "str_Kor_Language";
    static constexpr const char* STR_ENG_LANGUAGE = "str_Eng_Language";
    static constexpr const char* STR_JPN_LANGUAGE = "str_Jpn_Language";

    // Reads the phone's string table of the current language, on a worker.
    static void LoadStringData();
    // Returns the text of a key, or an empty text. Unlike in the main table, letter case counts.
    static std::string GetString(std::string_view key);
    // Returns null if the key is unknown, or the language has changed since the table was read.
    static const CLocalStringData* GeStringData(std::string_view key);
    // Returns the subtitles of a file, or null.
    static SrtLists::Lines GetSrtData(std::string fileName);

    // The name of the table that was read last.
    std::string data_define_string_type;

  private:
    using Strings = OrderedMap<std::string, CLocalStringData>;

    // The strings by language code. Only the language that was current at loading is present.
    OrderedMap<std::string, Strings> StringDicLangs;
    SrtLists SrtStringDic;
};

} // namespace game
