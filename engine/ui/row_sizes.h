// Where each row of a long list begins. A row that was never shown counts with the usual size until it is known.
// Rows stand in blocks that are made when the first of their sizes is known, so ten thousand rows open as fast as ten.
#pragma once
#include <array>
#include <memory>
#include <vector>

namespace engine {

class RowSizes {
  public:
    // Sets the number of rows, and keeps the sizes that are known.
    void SetCount(int rows);
    void SetUsual(float size);
    void Set(int row, float size);
    float Get(int row) const;
    // Returns where the row begins. For the index behind the last row, that is the list's end.
    double StartOf(int row) const;
    // Returns the row at this position, clamped to the first and the last.
    int RowAt(double place) const;

  private:
    static constexpr int BlockRows = 128;
    void Sum();
    void Add(int block, double more);
    int count = 0;
    float usual = 100;
    std::vector<std::unique_ptr<std::array<float, BlockRows>>> blocks; // A negative size is not known yet.
    std::vector<double> sums; // A Fenwick tree of each block's difference from the usual sizes. Index 0 is unused.
};

} // namespace engine
