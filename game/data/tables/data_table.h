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

class DataTable {
  public:
    DataTable(int rowCount, int colCount);
    static DataTable Parse(std::string file); // from its bytes, which it keeps; throws DataTableError

    int RowCount() const { return rowCount; }
    int ColCount() const { return colCount; }

    // Columns are found whatever their letter case.
    template <class T> T GetValue(std::string_view colName, int rowIndex) const {
        T value{};
        TryGetValue(colName, rowIndex, value);
        return value;
    }
    bool TryGetValue(std::string_view colName, int rowIndex, int& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, long& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, unsigned char& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, float& returnValue) const;
    bool TryGetValue(std::string_view colName, int rowIndex, std::string& returnValue) const;

    void InitColumn(std::string_view colName); // one that is there stays as it is
    void SetValue(std::string_view colName, std::string_view value, int rowIndex);

  private:
    int rowCount, colCount;
    std::string bytes;                // of the file, and behind it what SetValue brought
    std::vector<std::uint32_t> cells; // where each begins in them; 0: never filled
    std::vector<std::string> columns; // in lower case, by position; "": another one of that name has taken its place
};

} // namespace game
