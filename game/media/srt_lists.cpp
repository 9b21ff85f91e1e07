#include "game/media/srt_lists.h"
#include "engine/text/utf.h"
#include "game/data/tables/data_table.h"

namespace game {

bool SrtLists::IsSubtitleRow(const DataRow& row) {
    std::string film = row.Text("FILE_NAME");
    return !film.empty() && film != "0";
}

void SrtLists::Add(const DataRow& row, std::string_view languageColumn) {
    CSrtData line{
        .text = engine::Replaced(row.Text(languageColumn), "\\n", "\n"), .movieSrt = row.Text("FILE_NAME"), .seq = row.Int("SEQUENCE")};
    if (!line.SetTimes(row.Text("START_TIME/END_TIME"))) return;
    std::shared_ptr<std::vector<CSrtData>>& list = lists[line.movieSrt];
    if (!list) list = std::make_shared<std::vector<CSrtData>>();
    list->push_back(std::move(line));
}

SrtLists::Lines SrtLists::Find(std::string_view fileName) const {
    auto found = lists.find(fileName);
    return found == lists.end() ? nullptr : found->second;
}

} // namespace game
