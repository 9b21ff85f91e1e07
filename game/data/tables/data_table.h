// One static table: named columns of texts, filled once and then only read. What is missing or does not convert reads as
// zero or as an empty text, so whoever reads a row needs no error handling.
#pragma once
#include <cstdint>
#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace game {

class DataTableError : public std::exception { // a file that is damaged, or no table
  public:
    explicit DataTableError(const char* text) : text(text) {}

    const char* what() const noexcept override { return text; }

  private:
    const char* text;
};

class DataRow;

class DataTable {
  public:
    static DataTable Parse(std::string file); // from its bytes, which it keeps; throws DataTableError

    int RowCount() const { return int(rows.size()); }

    int ColCount() const { return int(columns.size()); }

    DataRow begin() const; // for (DataRow row : *table) names[row.Long("ID")] = row.Text("Name");
    DataRow end() const;

    // Columns are found whatever their letter case. Of two with one name the later counts.
    template <class T> T GetValue(std::string_view colName, int rowIndex) const {
        T value;
        TryGetValue(colName, rowIndex, value);
        return value;
    }

    bool TryGetValue(std::string_view colName, int rowIndex, int& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, long& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, unsigned char& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, float& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, std::string& returnValue) const;

  private:
    std::vector<std::string> columns; // their names, in lower case
    std::vector<std::uint32_t> rows; // where each begins
    std::string bytes; // the file as it came: a cell's length, then its text, one after another
};

class DataRow { // as loaders read it; lives no longer than its table
  public:
    DataRow(const DataTable& table, int index) : table(&table), index(index) {}

    int Int(std::string_view column) const { return table->GetValue<int>(column, index); }

    long Long(std::string_view column) const { return table->GetValue<long>(column, index); }

    float Float(std::string_view column) const { return table->GetValue<float>(column, index); }

    std::string Text(std::string_view column) const { return table->GetValue<std::string>(column, index); }

    template <class T> bool Read(std::string_view column, T& value) const { return table->TryGetValue(column, index, value); }

    // It leads to the next one.
    const DataRow& operator*() const { return *this; }

    DataRow& operator++() {
        ++index;
        return *this;
    }

    bool operator==(const DataRow& other) const = default;

  private:
    const DataTable* table;
    int index;
};

inline DataRow DataTable::begin() const { return {*this, 0}; }

inline DataRow DataTable::end() const { return {*this, RowCount()}; }

} // namespace game
