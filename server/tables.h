// The game's own data tables, as the content compiler has packed them:
//     long price = call.Table("ItemData").At(id).Int("Price_Value");
// A table may have columns that only the server reads.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace server {

// Tables give weights and shares in ten-thousandths.
constexpr long TableScale = 10000;

class Table;

// Column names are matched without regard to case. A column that the table lacks throws std::runtime_error.
class Row {
  public:
    const std::string& Text(std::string_view column) const;
    // An empty cell counts as 0.
    long Int(std::string_view column) const;
    double Number(std::string_view column) const;
    // Returns the number in the first column.
    long Id() const;

  private:
    friend class Table;
    const Table* table = nullptr;
    std::vector<std::string> cells;
};

class Table {
  public:
    Table(std::string name, std::string_view packed);
    Table(const Table&) = delete;

    const std::vector<Row>& Rows() const { return rows; }

    // Returns the first row with this number in the first column, or null.
    const Row* Find(long id) const;
    // Like Find, but refuses the packet if there is no such row.
    const Row& At(long id) const;
    std::vector<const Row*> Where(std::string_view column, long value) const;

  private:
    friend class Row;
    size_t ColumnIndex(std::string_view column) const;
    std::string name;
    std::vector<std::string> columns;
    std::vector<Row> rows;
    std::map<long, size_t> rowOfId;
};

class Tables {
  public:
    explicit Tables(std::string folder) : folder(std::move(folder)) {}

    // Reads the table when it is first asked for. Throws std::runtime_error if it is missing or damaged.
    const Table& Get(std::string_view name);
    // Returns the row of "Configure" with this name.
    const Row& Setting(std::string_view name);

  private:
    std::string folder;
    std::map<std::string, std::unique_ptr<Table>> loaded;
};

} // namespace server
