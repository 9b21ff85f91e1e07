// Tells where each row of a long list begins. A row that was never shown counts with the default size until it is measured.
// The sizes are stored in blocks, which are made when the first of their rows is measured. So ten thousand rows open as fast as ten.
#pragma once
#include <array>
#include <memory>
#include <vector>

namespace engine {

class RowSizes {
  public:
    // Sets the number of rows, and keeps the sizes that are known.
    void SetCount(int rows);
    void SetDefault(float size);
    void Set(int row, float size);
    float Get(int row) const;
    // Returns where the row begins. For the index after the last row, that is the list's end.
    double StartOf(int row) const;
    // Returns the row at this position, clamped to the first and the last.
    int RowAt(double position) const;

  private:
    static constexpr int BlockRows = 128;
    static constexpr float Unknown = -1; // The size of a row that was never measured.
    void BuildTree();
    void AddToTree(int block, double difference);
    int count = 0;
    float defaultSize = 100;
    std::vector<std::unique_ptr<std::array<float, BlockRows>>> blocks;
    std::vector<double> tree; // A Fenwick tree of each block's difference from the default sizes. Index 0 is unused.
};

} // namespace engine
