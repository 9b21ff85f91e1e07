/*
 * Unpacks table files into rows of text and finds cells by column name. Tables::Get loads a file
 * on first use, and the constructor of Table takes it apart from front to back: the number of
 * columns, the number of rows, the column names, then the cells row by row. Cells stay text until
 * Int or Number reads them. Each Row points back to its Table for the column names, so a Table
 * must stay where it was built.
 */
#include "server/tables.h"
#include "engine/data/files.h"
#include "engine/data/words.h"
#include "server/protocol.h"
#include <cstring>

namespace server {

static std::string_view TakeBytes(std::string_view& unread, size_t count) {
    // Without this check a damaged length would yield fewer bytes than asked for, and TakeCount
    // would read past the end.
    if (count > unread.size()) throw std::runtime_error("a table ends too early");
    std::string_view bytes = unread.substr(0, count);
    unread.remove_prefix(count);
    return bytes;
}

static size_t TakeCount(std::string_view& unread) {
    std::uint32_t count;
    // The four bytes may lie at any address, so they are copied rather than read in place. They
    // are taken in the machine's own byte order.
    std::memcpy(&count, TakeBytes(unread, sizeof count).data(), sizeof count);
    return count;
}

static std::vector<std::string> TakeTexts(std::string_view& unread, size_t count) {
    std::vector<std::string> texts;
    while (texts.size() < count) {
        size_t length = TakeCount(unread);
        texts.emplace_back(TakeBytes(unread, length));
    }
    return texts;
}

const std::string& Row::Text(std::string_view column) const { return cells[table->ColumnIndex(column)]; }

long Row::Int(std::string_view column) const { return std::atol(Text(column).c_str()); }

double Row::Number(std::string_view column) const { return std::atof(Text(column).c_str()); }

long Row::Id() const { return std::atol(cells.front().c_str()); }

Table::Table(std::string name, std::string_view packed) : name(std::move(name)) {
    size_t columnCount = TakeCount(packed);
    size_t rowCount = TakeCount(packed);
    columns = TakeTexts(packed, columnCount);
    // Rows without columns take up no bytes, so a damaged row count would never meet the end of
    // the data, and Id would ask for a first cell that is not there.
    while (columnCount > 0 && rows.size() < rowCount) {
        Row& row = rows.emplace_back();
        row.table = this;
        row.cells = TakeTexts(packed, columnCount);
        // The first of several rows with the same number stays the one that Find returns. The map
        // holds positions because the rows move in memory while the vector grows.
        rowOfId.try_emplace(row.Id(), rows.size() - 1);
    }
}

size_t Table::ColumnIndex(std::string_view column) const {
    for (size_t i = 0; i < columns.size(); ++i)
        if (engine::EqualsIgnoreCase(columns[i], column)) return i;
    throw std::runtime_error("the table " + name + " has no column " + std::string(column));
}

const Row* Table::Find(long id) const {
    auto found = rowOfId.find(id);
    return found == rowOfId.end() ? nullptr : &rows[found->second];
}

const Row& Table::At(long id) const {
    const Row* row = Find(id);
    if (!row) throw Refused{GAMEDATA_INVALID_IDX};
    return *row;
}

std::vector<const Row*> Table::Where(std::string_view column, long value) const {
    std::vector<const Row*> matching;
    for (const Row& row : rows)
        if (row.Int(column) == value) matching.push_back(&row);
    return matching;
}

const Table& Tables::Get(std::string_view name) {
    std::string file = engine::ToLower(name);
    // The entry is made before the file is read. If reading fails it stays null, and the next call
    // tries again.
    std::unique_ptr<Table>& table = loaded[file];
    if (table) return *table;
    std::optional<std::string> packed = engine::ReadFile(folder + "/" + file + ".bytes");
    if (!packed) throw std::runtime_error("there is no table " + std::string(name));
    table = std::make_unique<Table>(std::string(name), *packed);
    return *table;
}

const Row& Tables::Setting(std::string_view name) {
    for (const Row& row : Get("Configure").Rows())
        if (row.Text("str_Type") == name) return row;
    throw std::runtime_error("the table Configure has no row " + std::string(name));
}

} // namespace server
