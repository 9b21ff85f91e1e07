// Where each row of a long list begins. A row that was never shown counts with the usual size until it is known.
// Rows stand in blocks that are made when the first of their sizes is known, so ten thousand rows open as fast as ten.
#pragma once
#include <array>
#include <memory>
#include <vector>

namespace engine {

class RowSizes {
  public:
    void SetCount(int rows); // keeps what is known
    void SetUsual(float size);
    void Set(int row, float size);
    float Get(int row) const;
    double StartOf(int row) const; // of the one behind the last: the end
    int RowAt(double place) const; // the first or the last row for what lies outside

  private:
    static constexpr int BlockRows = 128;
    void Sum();
    void Add(int block, double more);
    int count = 0;
    float usual = 100;
    std::vector<std::unique_ptr<std::array<float, BlockRows>>> blocks; // below 0: not known
    std::vector<double> sums; // what is known, over and above the usual, as a Fenwick tree keeps it; the first stands for nothing
};

} // namespace engine
