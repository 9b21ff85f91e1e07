// Texts by their keys, and what is put into them.
#include "game/data/resources/resource_manager.h"
#include "tests/game/data_table_bytes.h"
#include <gtest/gtest.h>

namespace game {
namespace {

// Looks up texts in a small English table and fills their placeholders. The fixture sets the table
// and has the resource manager read it, after which the tests ask by key, by language or with
// values. A test may call Load again to replace the texts.
struct Strings : testing::Test {
    Strings() { Load("EN"); }

    static void Load(const char* column) {
        // The first row of a key wins: " hello " is the same key as "Hello" and is ignored. The
        // doubled backslash puts a backslash and an n into the cell, not a line break.
        SetTable("MTF_String_String_EN", {"STR_KEY", column},
                 {{"Hello", "Hello!\\nHow are you?"},
                  {" hello ", "the second of one key"},
                  {"", "no key"},
                  {"Name", "Bexo"},
                  {"Empty", ""},
                  {"Fans", "{0} has {1} fans"},
                  {"Odd", "{0} {1} {2} {x} } {"},
                  {"Nested", "<{0}>"}});
        CResourceManager::LoadStringData();
    }

    Stage stage{{.language = "en"}};
};

TEST_F(Strings, AreFoundWhateverTheirLetterCase) {
    struct Case {
        const char *key, *text;
    };

    // An unknown key returns with its blanks kept, but its \n still becomes a line break. A known
    // key with an empty text gives the empty text.
    for (const Case& c : {Case{"Hello", "Hello!\nHow are you?"},
                          {"  HELLO\t", "Hello!\nHow are you?"},
                          {"Empty", ""},
                          {"", ""},
                          {" No key\\nat all ", " No key\nat all "}})
        EXPECT_EQ(GetString(c.key), c.text);
    // This call wants the key in lower case and returns the cell as it was written.
    EXPECT_EQ(CResourceManager::GetStringByLang("hello", STRING_LANG::EN), "Hello!\\nHow are you?");
    EXPECT_EQ(CResourceManager::GetStringByLang("Hello", STRING_LANG::EN), "");
    Load("KR");
    EXPECT_EQ(GetString("Hello"), "") << "the table lacks the player's language";
}

TEST_F(Strings, AreFilledWithKeysNumbersAndOtherTexts) {
    EXPECT_EQ(GetStringFormat("Fans", "name", 1234567), "Bexo has 1,234,567 fans");
    EXPECT_EQ(GetStringFormat("Fans", "Tovik", -1234l), "Tovik has -1,234 fans");
    // As a value, a key whose text is empty stands for itself, unlike in GetString.
    EXPECT_EQ(GetStringFormat("Fans", "Empty", 0.5), "Empty has 0.5 fans");
    EXPECT_EQ(GetStringFormat("Fans", "Tovik", 12.3f), "Tovik has 12.3 fans");
    // From the inside out: "<Bexo>", then "Bexo has <Bexo> fans", then the outer brackets.
    EXPECT_EQ(GetStringFormat("Nested", StringData{"Fans", {"Name", StringData{"Nested", {"Name"}}}}), "<Bexo has <Bexo> fans>");
    EXPECT_EQ(GetStringFormat("Odd", "Name"), "Bexo {1} {2} {x} } {") << "a placeholder that makes no sense stays as it stands";
    EXPECT_EQ(CResourceManager::GetString(StringData{"Fans", {}}), "{0} has {1} fans");

    std::vector<StringValue> values{"Name", 1234567};
    // Writes the finished strings back into values, so the number is a string afterwards.
    CResourceManager::GetStringFormat(false, "Fans", values);
    EXPECT_EQ(std::get<std::string>(values[0]), "Bexo");
    EXPECT_EQ(std::get<std::string>(values[1]), "1,234,567");

    CResourceManager::Instance().ScenarioStringDic["fans"] = {.KeyValue = "fans", .String = "{0} waits"};
    EXPECT_EQ(CResourceManager::GetString(StringData{"Fans", {"Name"}, true}), "Name waits") << "a story's texts know no other keys";
    EXPECT_EQ(CResourceManager::GetString("Hello", true), "Hello");
}

} // namespace
} // namespace game
