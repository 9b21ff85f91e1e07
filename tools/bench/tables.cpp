// Reading a large data table, against one look at each of its bytes.
#include "game/data/tables/data_table.h"
#include "tools/bench/bench.h"
#include <zlib.h>

using namespace game;

namespace {

constexpr int Rows = 200'000, Columns = 10;

std::string LargeTable() { // cells of 16 bytes on average
    std::string bytes;
    auto add = [&bytes](int number) { bytes.append(reinterpret_cast<const char*>(&number), sizeof number); };
    auto addText = [&](const std::string& text) { add(int(text.size())), bytes += text; };
    add(Columns), add(Rows);
    for (int column = 0; column < Columns; ++column) addText("column" + std::to_string(column));
    for (int cell = 0; cell < Rows * Columns; ++cell) addText(std::string(size_t(cell * 7919 % 33), char('a' + cell % 26)));
    return bytes;
}

const Bench reading([] {
    const std::string bytes = LargeTable();
    double crc = Median(9, [&] {
        return Milliseconds([&] {
            volatile auto sum = crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
            (void)sum;
        });
    });
    double parse = Median(9, [&] {
        std::string file = bytes; // as the reader of the file hands it over
        DataTable table;
        return Milliseconds([&] { table = DataTable::Parse(std::move(file)); });
    });
    Tell("crc", crc, "ms"); Tell("parse", parse, "ms");
    Tell("table.ratio", parse / crc, "of a CRC-32");
});

} // namespace
