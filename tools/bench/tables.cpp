// The game's data: reading a large table, finding a text, and how long a frame takes while all tables are read.
#include "engine/data/files.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/preload_list.h"
#include "game/patch/lists/game_data_updater.h"
#include "tools/bench/bench.h"
#include <filesystem>
#include <thread>
#include <unistd.h>
#include <unordered_map>
#include <zlib.h>

using namespace game;

// Builds tables in the game's binary form in memory and measures what the game does with them:
// parsing one, finding texts by key, and stepping frames while the preload runs. A table is the
// number of columns, the number of rows, the column names and then the cells row by row, each text
// after its length. The first two benches report ratios to plain work on the same data, which
// depend less on the machine than times do.
template <class F> static std::string Table(std::vector<std::string> columns, int rows, F cell) {
    std::string bytes;
    // The number goes in as it lies in memory, in the byte order of the machine.
    auto add = [&bytes](int number) { bytes.append(reinterpret_cast<const char*>(&number), sizeof number); };
    auto addText = [&](const std::string& text) {
        add(int(text.size()));
        bytes += text;
    };
    add(int(columns.size()));
    add(rows);
    for (const std::string& name : columns) addText(name);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < int(columns.size()); ++column) addText(cell(row, column));
    return bytes;
}

// Compares reading a table with a checksum of the same bytes.
static const Bench reading("table", [] {
    std::string bytes = Table({"a", "b", "c", "d", "e", "f", "g", "h", "i", "j"}, 200'000, [](int row, int column) {
        return std::string(size_t((row * 10 + column) * 7919 % 33), 'x'); // 16 bytes on average
    });
    double crc = Median(9, [&] {
        return Milliseconds([&] {
            // Being volatile, the result has to be stored, so the compiler cannot drop the
            // checksum as unused.
            volatile auto sum = crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
            (void)sum;
        });
    });
    double parse = Median(9, [&] {
        std::string file = bytes; // Parse takes the bytes over, so each run needs a copy.
        // The table lives outside the timed function, so neither the copy above nor the freeing of
        // the table is measured.
        DataTable table;
        return Milliseconds([&] { table = DataTable::Parse(std::move(file)); });
    });
    ReportFigure("table.ratio", parse / crc, "of a CRC-32");
});

constexpr int Texts = 20'000;

static std::string KeyOf(int i) { return "Popup_Message_" + std::to_string(i); }

static std::string StringTable(const std::string& language) {
    // Column 0 holds the key, and column 1, named after the language, holds the text.
    return Table({"STR_KEY", language}, Texts,
                 [](int row, int column) { return column ? "What the popup says, number " + std::to_string(row) : KeyOf(row); });
}

// Compares finding a text with a look-up in a standard map.
static const Bench finding("string", [] {
    Stage stage;
    std::string language = "EN", name = CDataManager::OfLanguage(EDataDefine::DATA_STRING);
    // The column is named by what follows the last underscore of the table's name, such as EN for
    // a name that ends in _EN. Without an underscore, rfind gives npos, npos + 1 is 0, and the
    // whole name is used.
    CDataManager::SetTable(name, DataTable::Parse(StringTable(name.substr(name.rfind('_') + 1))));
    CResourceManager::LoadStringData();
    std::unordered_map<std::string, std::string> plain;
    std::vector<std::string> keys;
    for (int i = 0; i < Texts; ++i) plain[KeyOf(i)] = GetString(KeyOf(i));
    // 7919 and 20,000 share no factor, so each key comes up exactly once but out of order: 0,
    // 7919, 15838, 3757 and so on.
    for (int i = 0; i < Texts; ++i) keys.push_back(KeyOf(i * 7919 % Texts));
    size_t length = 0;
    auto time = [&](auto find) {
        return Milliseconds([&] {
            // Both ways pay for the same copy into a string. The sum of the lengths keeps the
            // look-ups from being optimised away, and a sum of 0 makes the figure -1.
            for (const std::string& key : keys) length += std::string(find(key)).size();
        });
    };
    // Both run in turn, so that other load on the machine slows both.
    double ratio = Median(25, [&] {
        double map = time([&](const std::string& key) -> const std::string& { return plain.find(key)->second; });
        return time([](const std::string& key) { return GetString(key); }) / map;
    });
    ReportFigure("string.ratio", length ? ratio : -1, "of a plain map");
});

namespace {

struct Patch : Host {
    bool ended = false;

    Async<> Load() {
        co_await CDataManager::RxPrealoadByThread();
        ended = true;
    }
};

} // namespace

static const Bench preloading("preload", [] {
    std::string data = std::filesystem::temp_directory_path() / ("bench_tables_" + std::to_string(getpid()));
    {
        // The inner block ends the stage before the directory with its data is deleted.
        Stage stage{{.data = data}};
        for (const Preloaded& next : PreloadList()) {
            std::string name = next.hasLanguage ? CDataManager::OfLanguage(next.table) : next.table;
            std::string bytes = Table({"ID", "Index", "Name"}, 5000, [](int row, int) { return std::to_string(row + 1); });
            if (next.hasLanguage) bytes = StringTable(name.substr(name.rfind('_') + 1));
            // Through string_view the characters are compared, not the addresses of two strings.
            if (next.table == std::string_view(EDataDefine::DATA_RESOURCE))
                bytes = Table({"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension", "str_Sprite_Name", "From"}, Texts,
                              [](int row, int column) {
                                  // The cells must stand in the order of the column names above.
                                  std::string cells[] = {std::to_string(row), "cards/bexo/normal", KeyOf(row), "png", "0", "2"};
                                  return cells[column];
                              });
            // The file names are in lower case. The characters are taken as unsigned because
            // tolower is undefined for negative values other than EOF.
            std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
            WriteFile(GameDataUpdater::SavePath() + "/" + name, bytes);
        }
        ReportFigure("preload.frame.ms",
                     Median(5,
                            [&] {
                                double longest = 0;
                                // Each run needs a new Patch, whose ended is false again.
                                Patch patch;
                                patch.RunWhileAlive(patch.Load());
                                while (!patch.ended) {
                                    longest = std::max(longest, Milliseconds([&] { stage.Step(); }));
                                    // The pause leaves the loading threads time to work and is not
                                    // part of the frame's time.
                                    std::this_thread::sleep_for(std::chrono::milliseconds(1));
                                }
                                return longest;
                            }),
                     "ms");
    }
    DeleteAll(data);
});
