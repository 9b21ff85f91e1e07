#include "engine/ui/row_sizes.h"
#include <algorithm>
#include <bit>

namespace engine {

void RowSizes::SetCount(int rows) {
    if (rows == count) return;
    count = rows;
    blocks.resize((rows + BlockRows - 1) / BlockRows);
    if (int rest = rows % BlockRows; rest && blocks.back()) std::fill(blocks.back()->begin() + rest, blocks.back()->end(), -1.f);
    Sum();
}

void RowSizes::SetUsual(float size) {
    usual = size;
    Sum();
}

void RowSizes::Sum() {
    sums.assign(blocks.size() + 1, 0);
    for (int block = 0; block < int(blocks.size()); ++block) {
        double more = 0;
        if (!blocks[block]) continue;
        for (float size : *blocks[block])
            if (size >= 0) more += double(size) - usual;
        Add(block, more);
    }
}

void RowSizes::Add(int block, double more) {
    for (int at = block + 1; at < int(sums.size()); at += at & -at) sums[at] += more;
}

void RowSizes::Set(int row, float size) {
    auto& block = blocks[row / BlockRows];
    if (!block) {
        block = std::make_unique<std::array<float, BlockRows>>();
        block->fill(-1);
    }
    Add(row / BlockRows, double(size) - Get(row));
    (*block)[row % BlockRows] = size;
}

float RowSizes::Get(int row) const {
    const auto& block = blocks[row / BlockRows];
    return !block || (*block)[row % BlockRows] < 0 ? usual : (*block)[row % BlockRows];
}

double RowSizes::StartOf(int row) const {
    int block = row / BlockRows;
    double start = double(block) * BlockRows * usual;
    for (int at = block; at > 0; at -= at & -at) start += sums[at];
    for (int before = block * BlockRows; before < row; ++before) start += Get(before);
    return start;
}

int RowSizes::RowAt(double place) const {
    int block = 0;
    for (int step = int(std::bit_floor(blocks.size())); step; step /= 2) {
        if (block + step >= int(sums.size())) continue;
        double size = sums[block + step] + double(step) * BlockRows * usual;
        if (size <= place) {
            place -= size;
            block += step;
        }
    }
    int row = block * BlockRows;
    while (row < count && Get(row) <= place) place -= Get(row++);
    return std::min(row, count - 1);
}

} // namespace engine
