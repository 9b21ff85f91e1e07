// Where each row of a long list begins. A row that was never shown counts with the usual size until it is known.
#pragma once
#include <vector>

namespace engine {

class RowSizes {
  public:
    void SetCount(int rows); // keeps what is known
    void Set(int row, float size);
    float Get(int row) const { return IsKnown(row) ? sizes[row] : usual; }
    bool IsKnown(int row) const { return sizes[row] >= 0; }
    double StartOf(int row) const; // of the one behind the last: the end
    int RowAt(double place) const; // the first or the last row for what lies outside

    float usual = 100;

  private:
    struct Sum { // of a power of two of rows, as a Fenwick tree keeps them
        double size = 0;
        int known = 0;
    };
    void Add(int row, double size, int known);
    std::vector<float> sizes; // below 0: not known
    std::vector<Sum> sums;    // the first stands for nothing
};

} // namespace engine
