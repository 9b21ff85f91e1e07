// Tables: what their cells read as, and that no damaged file does harm.
#include "game/data/tables/data_table.h"
#include "engine/core/describe.h"
#include "game/common/types/reward_type.h"
#include "game/data/tables/byte_reader.h"
#include "game/data/tables/numbered_columns.h"
#include "tests/game/data_table_bytes.h"
#include <climits>
#include <gtest/gtest.h>

namespace game {
namespace {

using namespace std::string_literals;

// Parses tables from bytes made in memory and reads them by cell, as whole records and after
// damage. Missing or unfitting values read as nothing or leave a field alone, while broken bytes
// raise a DataTableError. The last test covers the byte reader, whose position moves on only when
// a read succeeds.
TEST(DataTable, ReadsACellAsWhateverIsAskedFor) {
    struct Case {
        std::string cell, text;
        int whole;
        long large;
        int byte;
        float part;
    };

    // A number that does not fit its type reads as 0 instead of wrapping: 300 is 0 as a byte, and
    // 5000000000 is 0 as an int. A fraction is no whole number, so 1.5 gives 0, not 1. Texts lose
    // the blanks around them, even the wide U+3000, and their zero bytes, and an invalid UTF-8
    // byte becomes U+FFFD.
    Case cases[] = {
        {"42", "42", 42, 42, 42, 42},
        {"  -7 ", "-7", -7, -7, 0, -7},
        {"300", "300", 300, 300, 0, 300},
        {"5000000000", "5000000000", 0, 5000000000, 0, 5e9f},
        {"1.5", "1.5", 0, 0, 0, 1.5f},
        {"0,75", "0,75", 0, 0, 0, 75}, // a comma stands between groups of digits, whatever the device's language
        {"1,234.5e1", "1,234.5e1", 0, 0, 0, 12345},
        {"", "", 0, 0, 0, 0},
        {"   ", "", 0, 0, 0, 0},
        {"12 apples", "12 apples", 0, 0, 0, 0},
        {"7\0\0"s, "7", 7, 7, 7, 7},
        {"ab\0c"s, "abc", 0, 0, 0, 0},
        {"\xE3\x80\x80 \xEC\x95\x88\xEB\x85\x95 ", "\xEC\x95\x88\xEB\x85\x95", 0, 0, 0, 0},
        {"a\xFFz", "a\xEF\xBF\xBDz", 0, 0, 0, 0},
    };
    for (const Case& c : cases) {
        DataTable table = DataTable::Parse(TableBytes({"ID", "Cell"}, {{"1", c.cell}}));
        EXPECT_EQ(table.GetValue<std::string>("cell", 0), c.text);
        EXPECT_EQ(table.GetValue<int>("CELL", 0), c.whole) << c.text;
        EXPECT_EQ(table.GetValue<long>("Cell", 0), c.large) << c.text;
        EXPECT_EQ(table.GetValue<unsigned char>("Cell", 0), c.byte) << c.text;
        EXPECT_EQ(table.GetValue<float>("Cell", 0), c.part) << c.text;
    }
}

TEST(DataTable, WhatIsNotThereReadsAsNothing) {
    // Name and name are one column to a lookup, and the last wins, though both are counted. Bytes
    // behind the table are ignored.
    DataTable table = DataTable::Parse(TableBytes({"ID", "Name", "name"}, {{"1", "first", "last"}, {"2", "a", "b"}}) + "more");
    EXPECT_EQ(table.RowCount(), 2);
    EXPECT_EQ(table.ColCount(), 3);
    EXPECT_EQ(table.GetValue<std::string>("NAME", 0), "last");
    // Starts at 5 to show that a failed read resets it to 0.
    int number = 5;
    EXPECT_FALSE(table.TryGetValue("Price", 0, number));
    EXPECT_EQ(number, 0);
    EXPECT_EQ(table.GetValue<long>("ID", 2), 0);
    EXPECT_EQ(DataTable::Parse(TableBytes({})).RowCount(), 0);
}

struct Good {
    RECORD(Good)
    long Index = 0;
    std::string Mission_Title;
    // Not zero, so that the test can tell an untouched field from one set to zero.
    int Price = 3;
};

struct Offer : Good {
    RECORD(Offer)
    REWARD_TYPE Reward{};
    bool isOpen = false;
    float Share = 0;
    // Column numbers start at 1: Count1 fills Counts[0], Count3 fills Counts[2], and the missing
    // Count2 leaves 0.
    std::array<int, 3> Counts{};
};

DESCRIBE(Good, Record, FIELD(Index, "ID"), FIELD(Mission_Title), FIELD(Price));
// Naming Good as the base brings its fields along. A field without a column name uses its own.
DESCRIBE(Offer, Good, FIELD(Reward), FIELD(isOpen, "Open"), FIELD(Share), FIELD(Counts, "Count{0}"));

TEST(DataTable, ARowBecomesARecordByItsFieldList) {
    DataTable table =
        DataTable::Parse(TableBytes({"id", "Mission_Title", "Scenario_Title", "Price", "Reward", "Open", "Share", "Count1", "Count3"},
                                    {{"7", "A", "B", "5000000000", "3", "2", "1,200.5", "4", "6"}}));
    auto offer = (*table.begin()).As<Offer>();
    EXPECT_EQ(offer.Index, 7);
    EXPECT_EQ(offer.Mission_Title, "A");
    EXPECT_EQ(offer.Price, 3) << "a number that does not fit leaves the field as it is";
    EXPECT_EQ(offer.Reward, REWARD_TYPE(3));
    EXPECT_TRUE(offer.isOpen);
    EXPECT_EQ(offer.Share, 1200.5f);
    EXPECT_EQ(offer.Counts, (std::array{4, 0, 6})) << "numbered columns, of which one is missing";
    // Swaps the first word for the second in column names, so Mission_Title is read from
    // Scenario_Title.
    EXPECT_EQ((*table.begin()).As<Offer>("Mission", "Scenario").Mission_Title, "B");
}

TEST(DataTable, CanBeFilledCellByCell) {
    // Two rows and one column: row 1 exists but stays unfilled, and row 2 is past the end.
    DataTable table(2, 1);
    table.InitColumn("Name");
    table.SetValue("NAME", "Mina", 0);
    table.SetValue("Name", "past the end", 2);
    table.SetValue("Age", "7", 0);
    // Naming the column again, in other letters, keeps its cells.
    table.InitColumn("name");
    std::string text;
    EXPECT_EQ(table.GetValue<std::string>("name", 0), "Mina");
    EXPECT_FALSE(table.TryGetValue("name", 1, text)) << "a cell that was never filled is absent";
    EXPECT_EQ(table.GetValue<int>("Age", 0), 0);
    // A negative row throws, while a row past the end only reads as nothing.
    EXPECT_THROW(table.GetValue<int>("Name", -1), std::out_of_range);
}

TEST(DataTable, ADamagedFileIsAnErrorAndTakesNoMemory) {
    std::string good = TableBytes({"ID", "Name"}, {{"1", "one"}, {"2", "two"}});
    for (size_t length = 0; length < good.size(); ++length)
        EXPECT_THROW(DataTable::Parse(good.substr(0, length)), DataTableError) << length;

    struct Head {
        int columns, rows;
    };

    // Products of these counts can overflow: 65536 times 65536 is 2^32, which is 0 in 32 bits.
    // Rows without columns need no bytes at all, so the file's length cannot limit them.
    for (Head head :
         {Head{0, 1}, {0, INT_MAX}, {-1, 0}, {2, -1}, {INT_MAX, INT_MAX}, {INT_MIN, INT_MIN}, {2, INT_MAX}, {1 << 16, 1 << 16}}) {
        std::string bytes;
        Add(bytes, head.columns);
        Add(bytes, head.rows);
        EXPECT_THROW(DataTable::Parse(bytes + good.substr(8)), DataTableError) << head.columns << " " << head.rows;
    }

    // Moves by single bytes, so the number also lands across lengths and texts. Any exception but
    // DataTableError fails the test.
    for (size_t at = 0; at + 4 <= good.size(); ++at) // a wrong number anywhere: an error, or another table
        for (int number : {-1, 0, 1, 200, INT_MAX, INT_MIN}) {
            std::string bytes = good;
            memcpy(&bytes[at], &number, sizeof number);
            try {
                DataTable table = DataTable::Parse(bytes);
                for (int row = 0; row < table.RowCount(); ++row) table.GetValue<std::string>("Name", row);
            } catch (const DataTableError&) {}
        }
}

TEST(ByteReader, ReadsEachOrderAndStopsAtTheEnd) {
    // Int 1, a bool, the short -2 and the float 1.5 take 4 + 1 + 2 + 4 = 11 bytes, lowest byte
    // first.
    std::string bytes = "\x01\0\0\0\x02\xFE\xFF\0\0\xC0\x3F"s;
    int at = 0;
    EXPECT_EQ(CByteArrayReader::GetInt(bytes, at, true), 1);
    EXPECT_EQ(at, 4);
    EXPECT_TRUE(CByteArrayReader::GetBool(bytes, at));
    EXPECT_EQ(CByteArrayReader::GetShort(bytes, at), -2);
    EXPECT_EQ(CByteArrayReader::GetFloat(bytes, at), 1.5f);
    EXPECT_THROW(CByteArrayReader::GetByte(bytes, at), std::out_of_range);
    EXPECT_EQ(at, 11);
    at = 0;
    EXPECT_EQ(CByteArrayReader::GetInt32(bytes, at, false), 0x01000000);
    at = 8;
    // A long needs 8 bytes, but only 3 are left, and the position stays.
    EXPECT_THROW(CByteArrayReader::GetLong(bytes, at), std::out_of_range);
    EXPECT_EQ(at, 8);
    at = 0;
    // The blank at the end is cut off, yet the position passes all 6 bytes.
    EXPECT_EQ(CByteArrayReader::GetStringFromUnicode("A\0B\0 \0"s, 6, at), "AB");
    EXPECT_EQ(at, 6);
}

} // namespace
} // namespace game
