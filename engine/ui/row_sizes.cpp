#include "engine/ui/row_sizes.h"
#include <algorithm>
#include <bit>

namespace engine {

void RowSizes::SetCount(int rows) {
    if (rows == int(sizes.size())) return;
    sizes.resize(rows, -1.f);
    sums.assign(rows + 1, {});
    for (int row = 0; row < rows; ++row)
        if (IsKnown(row)) Add(row, sizes[row], 1);
}
void RowSizes::Add(int row, double size, int known) {
    for (int at = row + 1; at < int(sums.size()); at += at & -at) sums[at].size += size, sums[at].known += known;
}
void RowSizes::Set(int row, float size) {
    bool wasKnown = IsKnown(row);
    if (wasKnown && sizes[row] == size) return;
    Add(row, wasKnown ? double(size) - sizes[row] : size, !wasKnown);
    sizes[row] = size;
}

double RowSizes::StartOf(int row) const {
    double size = 0;
    int known = 0;
    for (int at = row; at > 0; at -= at & -at) size += sums[at].size, known += sums[at].known;
    return size + double(row - known) * usual;
}
int RowSizes::RowAt(double place) const {
    int rows = int(sizes.size()), row = 0;
    for (int step = int(std::bit_floor(unsigned(rows))); step; step /= 2) {
        if (row + step > rows) continue;
        const Sum& sum = sums[row + step];
        double size = sum.size + double(step - sum.known) * usual;
        if (size > place) continue;
        place -= size, row += step;
    }
    return std::min(row, rows - 1);
}

} // namespace engine
