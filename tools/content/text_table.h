// A table as people write it: a line a row, cells between bars, names above them.
//
//     Name_ID  -> strings             where a column leads to: the compiler checks that it gets there
//     Image_ID -> ResourceData.ID
//     box_id | Name_ID     | Image_ID
//     1      | Box_Cookies | 1203
#pragma once
#include "tools/content/content_builder.h"

#include <map>

namespace content {

struct TextTable {
    struct Row {
        int line;
        std::vector<std::string> cells;
    };

    std::string name;
    Path file;
    std::vector<std::string> columns;
    std::map<std::string, std::string> leads; // by column
    std::vector<Row> rows;

    int Find(const std::string& column) const; // whatever its case; -1: none
    int Need(const std::string& column) const; // throws ContentError, as the two below

    const std::string& Text(const Row& row, const std::string& column) const { return row.cells[Need(column)]; }

    double Number(const Row& row, const std::string& column) const;
};

TextTable ReadTable(const Path& file); // throws ContentError
std::string Pack(const TextTable& table); // as the game reads it

} // namespace content
