#include "game/data/tables/data_table.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include "game/data/tables/byte_reader.h"
#include <algorithm>
#include <cstring>
#include <limits>
#include <stdexcept>

namespace game {

static size_t NextCell(const std::string& bytes, size_t cell) {
    std::int32_t length;
    std::memcpy(&length, &bytes[cell], sizeof length);
    if (length < 0) [[unlikely]]
        length = 0;
    return cell + sizeof length + size_t(length);
}

DataTable DataTable::Parse(std::string file) try {
    if (file.size() > size_t(std::numeric_limits<int>::max())) throw DataTableError("larger than any table");
    int at = 0;
    long colCount = CByteArrayReader::GetInt(file, at), rowCount = CByteArrayReader::GetInt(file, at);
    // Each name and each cell takes four bytes at least, so what cannot be there takes no memory either.
    if (colCount < 0 || rowCount < 0 || (rowCount && !colCount) || colCount + rowCount * colCount > (long(file.size()) - at) / 4)
        throw DataTableError("more rows and columns than the file has room for");

    DataTable table;
    for (long i = 0; i < colCount; ++i) {
        int length = CByteArrayReader::GetInt(file, at);
        std::string& name = table.columns.emplace_back(CByteArrayReader::GetStringFromUTF8(file, length, at));
        name = engine::ToLower(name);
    }

    // The way from cell to cell is what reading a table costs, so nothing else is done on it.
    table.rows.reserve(size_t(rowCount));
    size_t cell = size_t(at), last = file.size() - sizeof(std::int32_t);
    for (long row = 0; row < rowCount; ++row) {
        table.rows.push_back(std::uint32_t(cell));
        for (long column = 0; column < colCount; ++column) {
            if (cell > last) throw DataTableError("the file ends before its last cell");
            cell = NextCell(file, cell);
        }
    }
    if (cell > file.size()) throw DataTableError("the file ends in its last cell");
    table.bytes = std::move(file);
    return table;
} catch (const std::out_of_range&) {
    throw DataTableError("the file ends before its last name");
}

bool DataTable::TryGetValue(std::string_view colName, int rowIndex, std::string& returnValue) const {
    returnValue.clear();
    auto isIt = [colName](const std::string& column) {
        return std::equal(column.begin(), column.end(), colName.begin(), colName.end(),
                          [](char a, char b) { return a == engine::ToLower(b); });
    };
    auto column = std::find_if(columns.rbegin(), columns.rend(), isIt);
    if (column == columns.rend() || rowIndex < 0 || rowIndex >= RowCount()) return false;

    size_t cell = rows[size_t(rowIndex)];
    for (auto before = columns.rend() - column; before > 1; --before) cell = NextCell(bytes, cell);
    int at = int(cell), length = CByteArrayReader::GetInt(bytes, at);
    returnValue = CByteArrayReader::GetStringFromUTF8(bytes, length, at);
    return true;
}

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
    std::erase(text, ','); // between groups of digits
    std::optional<double> number = engine::ToNumber(text);
    returnValue = float(number.value_or(0));
    return number.has_value();
}

} // namespace game
