// A table as people write it: one line a row, with bars between the cells and the column names above them.
//
//     key: box_id                     no two rows share these columns; by default the first one, or "key: none"
//     Name_ID  -> strings             a reference: the compiler checks that every value exists there
//     Image_ID -> ResourceData.ID
//     Weight = 100                    the value in the files of the table's folder that leave the column out
//     box_id | Name_ID | Image_ID | Weight
//     1 | Box_Cookies | 1203 | 50
#pragma once
#include "tools/content/content_builder.h"
#include <map>

namespace content {

struct TextTable {
    struct Row {
        Path file;
        int line;
        std::vector<std::string> cells;
    };

    std::string name;
    Path file;
    int headerLine = 1;
    std::vector<std::string> columns;
    // The columns that identify a row. It is empty if rows may repeat.
    std::vector<std::string> key;
    // Both are indexed by column name.
    std::map<std::string, std::string> references, defaults;
    std::vector<Row> rows;

    // Returns the index of a column, ignoring case, or -1.
    int Find(const std::string& column) const;
    // These three throw ContentError if the column is missing or the cell is no number.
    int Need(const std::string& column) const;

    const std::string& Text(const Row& row, const std::string& column) const { return row.cells[Need(column)]; }

    double Number(const Row& row, const std::string& column) const;

    // Adds the rows of a table that has some of this one's columns, in any order. It throws ContentError for any other column.
    void Append(const TextTable& part);
};

// Reads one file. It throws ContentError.
TextTable ReadTable(const Path& file);
// Reads Name.txt and appends every file of the folder Name/ beside it, in the order of their names.
TextTable ReadTableWithFolder(const Path& file);
// Returns the binary form that the game reads.
std::string Pack(const TextTable& table);

// Splits a line at its bars and trims each cell. A bar that belongs to a cell is written \|.
std::vector<std::string> SplitCells(const std::string& line);
// Splits a text at white space.
std::vector<std::string> SplitWords(const std::string& text);

} // namespace content
