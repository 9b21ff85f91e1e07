/*
 * Answers where a row begins and which row lies at a position, without adding up all rows. Set
 * records a size and adds its difference from the former one to the tree. StartOf and RowAt skip
 * whole blocks through the tree, and walk the rows of one block only. A new count or default size
 * rebuilds the tree.
 */
#include "engine/ui/row_sizes.h"
#include <algorithm>
#include <bit>

namespace engine {

void RowSizes::SetCount(int rows) {
    if (rows == count) return;
    count = rows;
    blocks.resize((rows + BlockRows - 1) / BlockRows);
    // With 300 rows there are 3 blocks, and the last holds 44 rows. Its other entries are cleared,
    // so that rows added later do not inherit old sizes.
    int rowsInLastBlock = rows % BlockRows;
    if (rowsInLastBlock && blocks.back()) std::fill(blocks.back()->begin() + rowsInLastBlock, blocks.back()->end(), Unknown);
    BuildTree();
}

void RowSizes::SetDefault(float size) {
    defaultSize = size;
    BuildTree();
}

void RowSizes::BuildTree() {
    tree.assign(blocks.size() + 1, 0);
    for (int block = 0; block < int(blocks.size()); ++block) {
        if (!blocks[block]) continue;
        double difference = 0;
        for (float size : *blocks[block])
            if (size >= 0) difference += double(size) - defaultSize;
        AddToTree(block, difference);
    }
}

void RowSizes::AddToTree(int block, double difference) {
    // Adding the lowest set bit leads to the next node that includes this block: block 4 updates
    // nodes 5, 6 and 8.
    for (int node = block + 1; node < int(tree.size()); node += node & -node) tree[node] += difference;
}

void RowSizes::Set(int row, float size) {
    auto& block = blocks[row / BlockRows];
    if (!block) {
        block = std::make_unique<std::array<float, BlockRows>>();
        block->fill(Unknown);
    }
    // This comes before the new size is stored, because Get has to return the old one.
    AddToTree(row / BlockRows, double(size) - Get(row));
    (*block)[row % BlockRows] = size;
}

float RowSizes::Get(int row) const {
    const auto& block = blocks[row / BlockRows];
    if (!block) return defaultSize;
    float size = (*block)[row % BlockRows];
    return size < 0 ? defaultSize : size;
}

double RowSizes::StartOf(int row) const {
    int block = row / BlockRows;
    double start = double(block) * BlockRows * defaultSize;
    for (int node = block; node > 0; node -= node & -node) start += tree[node];
    for (int before = block * BlockRows; before < row; ++before) start += Get(before);
    return start;
}

int RowSizes::RowAt(double position) const {
    int block = 0; // A binary descent finds the last block that begins at or before the position.
    // With a default of 100 and nothing measured, position 13000 skips one block of 12800 and
    // leaves 200, which gives row 130.
    for (int step = int(std::bit_floor(blocks.size())); step; step /= 2) {
        if (block + step >= int(tree.size())) continue;
        double size = tree[block + step] + double(step) * BlockRows * defaultSize;
        if (size <= position) {
            position -= size;
            block += step;
        }
    }
    int row = block * BlockRows;
    for (; row < count && Get(row) <= position; ++row) position -= Get(row);
    // Without rows this returns -1.
    return std::min(row, count - 1);
}

} // namespace engine
