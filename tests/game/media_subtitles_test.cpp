// How the rows of a string table become the subtitles of films.
#include "game/media/srt_lists.h"
#include "tests/game/data_table_bytes.h"
#include <gtest/gtest.h>

using namespace game;

// The SEQUENCE column is carried along as seq but does not sort: the row with 2 stands first in
// the table and comes out first. Which film a line belongs to is told by FILE_NAME alone.
TEST(Subtitles, AreGroupedByFilmInTheOrderOfTheirRows) {
    DataTable table = DataTable::Parse(
        TableBytes({"FILE_NAME", "SEQUENCE", "START_TIME/END_TIME", "EN"}, {{"clip", "2", "00:01:02,500/00:01:04,000", "Two\\nlines"},
                                                                            {"0", "1", "00:00:00,000/00:00:01,000", "An ordinary string"},
                                                                            {"timeless", "1", "00:00:00,000", "No end"},
                                                                            {"clip", "1", "01:02,500/00:00:02,000", "Last"}}));
    SrtLists lists;
    for (DataRow row : table)
        if (SrtLists::IsSubtitleRow(row)) lists.Add(row, "EN");
    using Line = std::tuple<int, int, int, std::string>;
    // Tuples bring their own comparison, so one check covers the count, the order and all four
    // fields.
    std::vector<Line> lines;
    for (const CSrtData& line : *lists.Find("clip")) lines.emplace_back(line.seq, line.timeStartMs, line.timeEndMs, line.text);
    // 00:01:02,500 is 62 * 1000 + 500 = 62500. The start 01:02,500 lacks its hours and counts as
    // 0, yet its row is kept.
    EXPECT_EQ(lines, (std::vector<Line>{{2, 62500, 64000, "Two\nlines"}, {1, 0, 2000, "Last"}}));
    EXPECT_FALSE(lists.Find("0"));
    EXPECT_FALSE(lists.Find("timeless"));
}
