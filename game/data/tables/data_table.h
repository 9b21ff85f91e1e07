// One static table: named columns of texts, filled once and then only read. What is missing or does not convert reads as
// zero or as an empty text, so whoever reads a row needs no error handling.
#pragma once
#include <cstdint>
#include <exception>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct TypeInfo;
}

namespace game {

// The file is damaged, or is no table.
class DataTableError : public std::exception {
  public:
    explicit DataTableError(const char* text) : text(text) {}

    const char* what() const noexcept override { return text; }

  private:
    const char* text;
};

class DataRow;

class DataTable {
  public:
    DataTable() = default;

    // Makes a table without columns, to be filled with InitColumn and SetValue.
    DataTable(int rowCount, int colCount) : rowCount(rowCount), colCount(colCount) {}

    // Indexes a table file, whose cells are decoded only when they are read. Throws DataTableError.
    static DataTable Parse(std::string file);

    // Adds a column of absent cells, unless there is one of that name.
    void InitColumn(std::string_view colName);
    // Stores a cell. It does nothing for a missing column or a row past the end.
    void SetValue(std::string_view colName, std::string value, int rowIndex);

    int RowCount() const { return rowCount; }

    int ColCount() const { return colCount; }

    // A table is a range of rows: for (DataRow row : *table) names[row.Long("ID")] = row.Text("Name");
    DataRow begin() const;
    DataRow end() const;

    // Columns are found whatever their letter case. Of two with one name the later counts.
    // A negative row index throws std::out_of_range.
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
    // Returns the position of a column in the file, or -1.
    int FileColumn(std::string_view colName) const;
    std::string FileCell(int column, int rowIndex) const;

    int rowCount = 0;
    int colCount = 0;
    // The file as it came, its column names in lower case, and the offset of each row in it.
    std::string bytes;
    std::vector<std::string> columns;
    std::vector<std::uint32_t> rows;
    // The columns that were added or written to, by their lower-case names. They take the place of the file's.
    std::map<std::string, std::vector<std::optional<std::string>>> _dataList;
};

// A view of one row. It must not outlive its table.
class DataRow {
  public:
    DataRow(const DataTable& table, int index) : table(&table), index(index) {}

    int Int(std::string_view column) const { return table->GetValue<int>(column, index); }

    long Long(std::string_view column) const { return table->GetValue<long>(column, index); }

    float Float(std::string_view column) const { return table->GetValue<float>(column, index); }

    std::string Text(std::string_view column) const { return table->GetValue<std::string>(column, index); }

    template <class T> bool Read(std::string_view column, T& value) const { return table->TryGetValue(column, index, value); }

    // Returns a record (RECORD, FIELDS) whose fields are filled from the columns of their names. FIELD(name, "Column") names another
    // column, and FIELD(array, "Column{0}") numbered ones (numbered_columns.h). A cell that is missing or does not convert leaves its
    // field as it is. With As<T>("Mission", "Scenario"), the table has the second word wherever the record has the first.
    template <class T> T As(std::string_view word = "", std::string_view tableWord = "") const {
        T record;
        ReadInto(&record, T::Type(), word, tableWord);
        return record;
    }

    // A row is also its own iterator.
    const DataRow& operator*() const { return *this; }

    DataRow& operator++() {
        ++index;
        return *this;
    }

    bool operator==(const DataRow& other) const = default;

  private:
    void ReadInto(void* record, const engine::TypeInfo& type, std::string_view word, std::string_view tableWord) const;

    const DataTable* table;
    int index;
};

inline DataRow DataTable::begin() const { return {*this, 0}; }

inline DataRow DataTable::end() const { return {*this, RowCount()}; }

} // namespace game
