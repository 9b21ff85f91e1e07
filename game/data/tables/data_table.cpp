/*
 * Indexes a table file and decodes its cells on demand. Parse checks the structure once and keeps
 * the bytes with one offset per row; a read then finds the column by name and walks the row's
 * length-prefixed cells up to it. Columns that were added or written to live in _dataList, which
 * is consulted before the file. On top of the text read, typed reads convert single cells, and
 * DataRow::ReadInto fills whole records from their field descriptions.
 */
#include "game/data/tables/data_table.h"
#include "engine/core/describe.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/data/tables/byte_reader.h"
#include <algorithm>
#include <cstring>
#include <limits>
#include <stdexcept>

namespace game {

// Returns the offset after a cell, which is a four-byte length and then that many bytes: a cell at
// 100 with length 5 leads to 109. The caller must make sure that the four bytes exist. A negative
// length counts as 0, as in GetString, so the walk always moves forward.
static size_t NextCell(const std::string& bytes, size_t cell) {
    std::int32_t length;
    std::memcpy(&length, &bytes[cell], sizeof length);
    if (length < 0) [[unlikely]]
        length = 0;
    return cell + sizeof length + size_t(length);
}

DataTable DataTable::Parse(std::string file) try {
    // Keeps the offsets within int, which CByteArrayReader uses, and within the 32 bits of a row
    // offset.
    if (file.size() > size_t(std::numeric_limits<int>::max())) throw DataTableError("larger than any table");
    int at = 0;
    // The counts are checked against the file's size before any memory is reserved. In a file of
    // 48 bytes, 40 remain after the counts, room for 10 entries: 2 columns and 4 rows need 2 + 8
    // and pass, 5 rows need 12 and throw. Rows without columns are refused because they would take
    // no bytes, so the size could not limit their number.
    long colCount = CByteArrayReader::GetInt(file, at), rowCount = CByteArrayReader::GetInt(file, at);
    // Each name and each cell takes four bytes at least, so what cannot be there takes no memory either.
    if (colCount < 0 || rowCount < 0 || (rowCount && !colCount) || colCount + rowCount * colCount > (long(file.size()) - at) / 4)
        throw DataTableError("more rows and columns than the file has room for");

    DataTable table{int(rowCount), int(colCount)};
    for (long i = 0; i < colCount; ++i) {
        int length = CByteArrayReader::GetInt(file, at);
        // Duplicate names are kept, because a name's position is also the position of its cells in
        // each row.
        std::string& name = table.columns.emplace_back(CByteArrayReader::GetStringFromUTF8(file, length, at));
        name = engine::ToLower(name);
    }

    // This loop is the whole cost of loading a table, so it only skips from cell to cell.
    table.rows.reserve(size_t(rowCount));
    // The last offset at which a length can still be read. The subtraction cannot wrap, since the
    // two counts have already taken 8 bytes.
    size_t cell = size_t(at), last = file.size() - sizeof(std::int32_t);
    for (long row = 0; row < rowCount; ++row) {
        table.rows.push_back(std::uint32_t(cell));
        for (long column = 0; column < colCount; ++column) {
            // Must come before NextCell, which reads the length unchecked. It also catches a
            // previous cell that ran past the end.
            if (cell > last) throw DataTableError("the file ends before its last cell");
            cell = NextCell(file, cell);
        }
    }
    // No further cell follows the last one to expose an overrun, so it is checked here. Extra
    // bytes after it are accepted.
    if (cell > file.size()) throw DataTableError("the file ends in its last cell");
    // Moved only now, as the loop above reads from it. The row offsets stay valid because they are
    // positions, not pointers.
    table.bytes = std::move(file);
    return table;
} catch (const std::out_of_range&) {
    // Take's exception for a short read becomes the table's own error. This also covers a file too
    // short for its two counts.
    throw DataTableError("the file ends before its last name");
}

// Only negative indices throw. Callers treat an index past the end as a missing cell.
static void CheckRowIndex(int rowIndex) {
    if (rowIndex < 0) throw std::out_of_range("a row index is negative");
}

int DataTable::FileColumn(std::string_view colName) const {
    auto hasName = [colName](const std::string& column) {
        return std::equal(column.begin(), column.end(), colName.begin(), colName.end(),
                          [](char a, char b) { return a == engine::ToLower(b); });
    };
    // Searches from the back, so the later of two equal names wins. With 3 columns, a match in the
    // last gives 3 - 1 = 2, and no match gives 0 - 1 = -1.
    return int(columns.rend() - std::find_if(columns.rbegin(), columns.rend(), hasName)) - 1;
}

// Only row starts are indexed, so the cost grows with the column's position. The row and column
// must exist; Parse has already checked the cells' bounds.
std::string DataTable::FileCell(int column, int rowIndex) const {
    size_t cell = rows[size_t(rowIndex)];
    for (int skipped = 0; skipped < column; ++skipped) cell = NextCell(bytes, cell);
    int at = int(cell);
    int length = CByteArrayReader::GetInt(bytes, at);
    return CByteArrayReader::GetStringFromUTF8(bytes, length, at);
}

// For a column of the file, the cells are copied in, since an entry in _dataList hides the file's
// column. An existing entry keeps its cells. The column count does not change.
void DataTable::InitColumn(std::string_view colName) {
    auto [added, isNew] = _dataList.try_emplace(engine::ToLower(colName), size_t(rowCount));
    int column = FileColumn(colName);
    if (!isNew || column < 0) return;
    for (int row = 0; row < rowCount; ++row) added->second[size_t(row)] = FileCell(column, row);
}

void DataTable::SetValue(std::string_view colName, std::string value, int rowIndex) {
    CheckRowIndex(rowIndex);
    // The first write to a file column copies all of it; otherwise its other rows would read as
    // absent.
    if (FileColumn(colName) >= 0) InitColumn(colName);
    auto column = _dataList.find(engine::ToLower(colName));
    if (column != _dataList.end() && rowIndex < rowCount) column->second[size_t(rowIndex)] = std::move(value);
}

bool DataTable::TryGetValue(std::string_view colName, int rowIndex, std::string& returnValue) const {
    returnValue.clear();
    CheckRowIndex(rowIndex);
    if (rowIndex >= rowCount) return false;
    // A table without written columns skips lowering the name and the lookup.
    auto written = _dataList.empty() ? _dataList.end() : _dataList.find(engine::ToLower(colName));
    if (written != _dataList.end()) {
        const std::optional<std::string>& cell = written->second[size_t(rowIndex)];
        returnValue = cell.value_or("");
        // An absent cell gives false here, without falling back to the file.
        return cell.has_value();
    }
    int column = FileColumn(colName);
    if (column >= 0) returnValue = FileCell(column, rowIndex);
    // An empty cell in the file still counts as found; only a missing column gives false.
    return column >= 0;
}

// The value is set to 0 first, and GetValue relies on that because it passes an uninitialized
// variable. A number outside the type's range fails instead of being cut off: "300" read as
// unsigned char gives false and 0.
template <class T> static bool Read(const DataTable& table, std::string_view colName, int rowIndex, T& value) {
    std::string text;
    value = 0;
    std::optional<long> number = table.TryGetValue(colName, rowIndex, text) ? engine::ToInteger(text) : std::nullopt;
    if (!number || *number < std::numeric_limits<T>::min() || *number > std::numeric_limits<T>::max()) return false;
    value = T(*number);
    return true;
}

bool DataTable::TryGetValue(std::string_view colName, int rowIndex, int& value) const { return Read(*this, colName, rowIndex, value); }

bool DataTable::TryGetValue(std::string_view colName, int rowIndex, long& value) const { return Read(*this, colName, rowIndex, value); }

bool DataTable::TryGetValue(std::string_view colName, int rowIndex, unsigned char& value) const {
    return Read(*this, colName, rowIndex, value);
}

bool DataTable::TryGetValue(std::string_view colName, int rowIndex, float& returnValue) const {
    std::string text;
    returnValue = 0;
    if (!TryGetValue(colName, rowIndex, text)) return false;
    // Every comma goes, wherever it stands: "1,234.5" becomes 1234.5, but "1,5" becomes 15.
    std::erase(text, ','); // Group separators are allowed.
    std::optional<double> number = engine::ToNumber(text);
    returnValue = float(number.value_or(0));
    return number.has_value();
}

// Floats may have group separators, and any number but 0 switches a flag on.
static std::string Normalized(std::string cell, engine::Kind kind) {
    if (kind == engine::Kind::Float) std::erase(cell, ',');
    // A text that is no integer becomes "0", so a nonempty cell of this kind clears the flag
    // instead of leaving it as it was.
    if (kind == engine::Kind::Bool) return engine::ToInteger(cell).value_or(0) == 0 ? "0" : "1";
    return cell;
}

static void ReadCell(const DataRow& row, std::string_view column, void* value, const engine::Shape& shape) {
    std::string cell = row.Text(column);
    // An empty cell is skipped, so the record's default survives.
    if (!cell.empty()) engine::ParseInto(value, shape, Normalized(cell, shape.kind));
}

static void ReadNumberedCells(const DataRow& row, const std::string& pattern, void* array, const engine::Shape& shape) {
    // Numbering starts at 1: "Column{0}" with an array of 3 reads Column1 to Column3. The array's
    // present size sets the limit, so an empty one reads nothing.
    for (int i = 0; i < shape.items->size(array); ++i)
        ReadCell(row, engine::Format(pattern, i + 1), shape.items->at(array, i), *shape.item);
}

void DataRow::ReadInto(void* record, const engine::TypeInfo& type, std::string_view word, std::string_view tableWord) const {
    // Base fields are filled first, from the same address and with the same word replacement.
    if (const engine::TypeInfo* base = type.Base()) ReadInto(record, *base, word, tableWord);
    for (const engine::Member* field = type.members; field->name; ++field) {
        std::string column = *field->path ? field->path : field->name;
        // With "Mission" and "Scenario", a field named MissionIndex reads the column
        // ScenarioIndex. This happens before the numbers are filled in, so numbered patterns are
        // renamed too.
        if (!word.empty()) column = engine::Replaced(column, word, tableWord);
        void* value = static_cast<char*>(record) + field->offset;
        if (column.find("{0}") != column.npos) ReadNumberedCells(*this, column, value, field->shape);
        else ReadCell(*this, column, value, field->shape);
    }
}

} // namespace game
