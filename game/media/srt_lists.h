// The subtitles of all films in a string table, by the name of the film's file.
#pragma once
#include "game/media/srt_data.h"
#include <map>
#include <memory>
#include <vector>

namespace game {

class DataRow;

class SrtLists {
  public:
    using Lines = std::shared_ptr<const std::vector<CSrtData>>;

    // Returns false for an ordinary string of the story or phone tables, whose "FILE_NAME" is empty or "0".
    static bool IsSubtitleRow(const DataRow& row);

    // Appends the row to the list of its film, with the text of the language column. A row without two times is skipped.
    // Unless the caller gives its own way to unescape the text, only its line breaks are restored.
    void Add(const DataRow& row, std::string_view languageColumn, std::string (*unescape)(std::string) = nullptr);
    // Returns a film's subtitles in the order of their rows, or null if it has none.
    Lines Find(std::string_view fileName) const;

  private:
    std::map<std::string, std::shared_ptr<std::vector<CSrtData>>, std::less<>> lists;
};

} // namespace game
