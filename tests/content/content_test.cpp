// What people write and what the game reads, from folder to folder.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "tools/content/tables.h"

using namespace content;

namespace {

namespace fs = std::filesystem;

struct Content : testing::Test {
    Content() {
        Write("config.json", R"({"server_list": [{"applied_language": "KR,EN"}]})");
        Write("strings/MTF_String_String_Launcher/a.txt", "STR_KEY | KR | EN\nHello | 안녕 | Hello\n");
    }
    ~Content() override { fs::remove_all(folder); }

    void Write(const Path& file, const std::string& text) {
        fs::create_directories((folder / "in" / file).parent_path());
        std::ofstream(folder / "in" / file) << text;
    }
    std::string Made(const Path& file) { return ReadFile(folder / "out" / file); }
    std::string Compile() { // what it complains about
        testing::internal::CaptureStderr();
        testing::internal::CaptureStdout();
        Workshop workshop(folder / "in", folder / "out");
        workshop.Try([&] {
            Tables tables(workshop);
            tables.Check();
            tables.Write();
        });
        workshop.Close();
        testing::internal::GetCapturedStdout();
        std::string text = testing::internal::GetCapturedStderr();
        for (size_t at; (at = text.find(folder.string())) != text.npos;) text.erase(at, folder.string().size() + 4);
        return text;
    }
    Path folder = fs::temp_directory_path() / ("content_" + std::to_string(getpid()));
};

std::string Number(int n) { return {char(n), 0, 0, 0}; }
std::string Text(const std::string& text) { return Number(int(text.size())) + text; }

TEST_F(Content, ATableBecomesItsBytesAndAnEntryInTheList) {
    Write("tables/Box.txt", "# a comment\nName -> strings\n\nID | Name\n1 | Hello\n2  |  \n");
    EXPECT_EQ(Compile(), "");
    std::string bytes = Number(2) + Number(2) + Text("id") + Text("name") + Text("1") + Text("Hello") + Text("2") + Text("");
    EXPECT_EQ(Made("cdn/gd/box.bytes"), bytes);
    EXPECT_NE(Made("cdn/gd/table_list.cn").find(R"("Filename":"box","Size":)" + std::to_string(bytes.size())), std::string::npos);
    Write("tables/Box.txt", "");
    Compile();
    EXPECT_EQ(Made("cdn/gd/box.bytes"), std::string(8, 0));
    fs::remove(folder / "in/tables/Box.txt");
    Compile();
    EXPECT_FALSE(fs::exists(folder / "out/cdn/gd/box.bytes"));
}

TEST_F(Content, TextsMakeATableForEachLanguage) {
    Write("strings/MTF_String_String/b.txt", "STR_KEY | KR | EN\nBye | | Bye\n");
    EXPECT_EQ(Compile(), "");
    EXPECT_EQ(Made("cdn/gd/mtf_string_string_kr.bytes"), // English where there is no Korean yet; the launcher's texts go along
              Number(2) + Number(2) + Text("str_key") + Text("kr") + Text("Bye") + Text("Bye") + Text("Hello") + Text("안녕"));
    EXPECT_EQ(Made("builtin/Data_Table/mtf_string_string_launcher_de.bytes"),
              Number(2) + Number(1) + Text("str_key") + Text("de") + Text("Hello") + Text("Hello"));
}

TEST_F(Content, EveryMistakeIsToldWithItsPlace) {
    Write("tables/A.txt", "Other -> B.ID\nID | Other\n1 | 7\n2 | 8\n3 | 0\n");
    Write("tables/B.txt", "ID\n7\n");
    Write("tables/C.txt", "ID | Name\n1\n");
    Write("strings/MTF_String_String/b.txt", "STR_KEY | KR | EN\nhello | | Again\n");
    EXPECT_EQ(Compile(),
              "tables/C.txt:2: expected 2 cells, found 1\n"
              "strings/MTF_String_String_Launcher/a.txt:2: expected each key once, found Hello again\n"
              "tables/A.txt:4: expected Other to lead to B.ID, where there is no 8\n");
}

} // namespace
