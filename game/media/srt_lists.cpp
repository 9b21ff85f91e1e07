/*
 * Sorts subtitle rows into one growing list per film, which readers share instead of copying.
 */
#include "game/media/srt_lists.h"
#include "engine/text/utf.h"
#include "game/data/tables/data_table.h"

namespace game {

bool SrtLists::IsSubtitleRow(const DataRow& row) {
    std::string film = row.Text("FILE_NAME");
    return !film.empty() && film != "0";
}

void SrtLists::Add(const DataRow& row, std::string_view languageColumn, std::string (*unescape)(std::string)) {
    std::string text = row.Text(languageColumn);
    CSrtData line{.text = unescape ? unescape(text) : engine::Replaced(text, "\\n", "\n"),
                  .movieSrt = row.Text("FILE_NAME"),
                  .seq = row.Int("SEQUENCE")};
    // Leaving before the map is touched means that a film with no accepted row gets no list, and
    // Find returns null.
    if (!line.SetTimes(row.Text("START_TIME/END_TIME"))) return;
    std::shared_ptr<std::vector<CSrtData>>& list = lists[line.movieSrt];
    if (!list) list = std::make_shared<std::vector<CSrtData>>();
    // Find hands out this same list, and appending can move its lines, so no pointer to a line may
    // be kept across Add.
    list->push_back(std::move(line));
}

SrtLists::Lines SrtLists::Find(std::string_view fileName) const {
    auto found = lists.find(fileName);
    return found == lists.end() ? nullptr : found->second;
}

} // namespace game
