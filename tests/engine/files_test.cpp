// Files: what is written is whole or not there at all, and names from outside lead nowhere else.
#include "engine/data/files.h"
#include "engine/data/file_writer.h"
#include "engine/data/log_file.h"
#include "tests/temp_folder.h"
#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace {

struct Files : testing::Test, TempFolder {
    std::string path = folder + "/Option/Option_Config";
};

TEST_F(Files, AreReadAndWrittenWhole) {
    EXPECT_FALSE(ReadFile(path));
    EXPECT_EQ(FileLength(path), -1);
    std::string bytes("\0\r\n\xff", 4);
    WriteFile(path, bytes);
    EXPECT_EQ(ReadFile(path), bytes);
    WriteFile(path, "");
    EXPECT_EQ(ReadFile(path), "");
    EXPECT_FALSE(ReadFile(folder)) << "a folder is no file";
    EXPECT_THROW(WriteFile(path + "/below", "a"), FileError);
    EXPECT_GT(FreeSpace(folder + "/not/yet/there"), 0);
}

TEST_F(Files, ABareNameLiesInTheCurrentFolder) {
    std::filesystem::path before = std::filesystem::current_path();
    std::filesystem::current_path(folder);
    EXPECT_NO_THROW(WriteFile("name", "content"));
    std::filesystem::current_path(before);
    EXPECT_EQ(ReadFile(folder + "/name"), "content");
}

TEST_F(Files, KeepTheirOldContentWhenTheDiskIsFullOrTheWriterDies) {
    WriteFile(path, "old");
    int status = 0;
    if (!fork()) { // a file that may not grow is as good as a full disk
        std::signal(SIGXFSZ, SIG_IGN);
        rlimit limit{1000, 1000};
        setrlimit(RLIMIT_FSIZE, &limit);
        try {
            WriteFile(path, std::string(5000, 'n'));
        } catch (const FileError&) {
            _exit(7);
        }
        _exit(0);
    }
    wait(&status);
    EXPECT_EQ(WEXITSTATUS(status), 7);
    EXPECT_EQ(ReadFile(path), "old");
    EXPECT_EQ(FilesBelow(folder).size(), 1u);

    for (int delay = 0; delay < 20; ++delay) {
        pid_t writer = fork();
        if (!writer)
            for (int i = 0;; ++i) WriteFile(path, std::string(100000, char('a' + i % 26)));
        std::this_thread::sleep_for(std::chrono::microseconds(500 * delay));
        kill(writer, SIGKILL);
        waitpid(writer, &status, 0);
        std::string now = ReadFile(path).value_or("");
        EXPECT_TRUE(now == "old" || now == std::string(100000, now[0])) << now.size();
    }
    WriteFile(path, "new");
    EXPECT_EQ(ReadFile(path), "new") << "what a killed writer has left behind does not hinder the next one";
}

TEST_F(Files, ALogBeginsAnewAtAFewMegabytes) {
    std::string line(1 << 20, 'x');
    for (int i = 0; i < 10; ++i) AppendToLogFile(path, line);
    EXPECT_EQ(FilesBelow(folder), std::vector<std::string>({path, path + ".old"}));
    EXPECT_LT(FileLength(path), 6 << 20);
    EXPECT_LT(FileLength(path + ".old"), 6 << 20);
    AppendToLogFile(path, "last");
    EXPECT_TRUE(ReadFile(path)->ends_with("x\nlast\n"));
}

TEST_F(Files, OneWriterAtATime) {
    std::vector<std::thread> writers;
    for (char c = 'a'; c < 'i'; ++c)
        writers.emplace_back([this, c] {
            for (int i = 0; i < 20; ++i) WriteFile(path, std::string(20000 + c, c));
        });
    for (std::thread& writer : writers) writer.join();
    std::string now = *ReadFile(path);
    EXPECT_EQ(now, std::string(20000 + now[0], now[0]));
    EXPECT_EQ(FilesBelow(folder).size(), 1u);
}

TEST_F(Files, WrittenBesideTheGameAreAllThereWhenItEnds) {
    {
        Stage stage;
        for (int i = 0; i < 100; ++i) FileWriter::Write(path, std::string(1000, 'x') + std::to_string(i));
        FileWriter::Write(folder + "/other", "1");
        FileWriter::Write(folder + "/other/below", "fails, which is logged");
    }
    EXPECT_TRUE(ReadFile(path)->ends_with("x99"));
    EXPECT_EQ(ReadFile(folder + "/other"), "1");
}

TEST_F(Files, AreListedAndDeletedWithoutFollowingLinks) {
    WriteFile(folder + "/outside/kept", "1");
    for (const char* name : {"b", "a", "B/y", "A/z/1", "A/x"}) WriteFile(folder + "/in/" + name, name);
    std::filesystem::create_directory_symlink(folder + "/outside", folder + "/in/A/link");
    std::vector<std::string> names;
    for (const std::string& file : FilesBelow(folder + "/in")) names.push_back(file.substr(folder.size() + 4));
    EXPECT_EQ(names, (std::vector<std::string>{"a", "b", "A/x", "A/z/1", "B/y"}));
    DeleteAll(folder + "/in");
    EXPECT_TRUE(FilesBelow(folder + "/in").empty());
    EXPECT_TRUE(ReadFile(folder + "/outside/kept"));
}

TEST_F(Files, GrowPieceByPiece) {
    WriteFile(path, "ab");
    GrowingFile file(path);
    file.Add("cd");
    EXPECT_EQ(file.Length(), 4);
    EXPECT_EQ(ReadFile(path), "abcd");
}

TEST_F(Files, NamesFromOutsideStayBelowTheirFolder) {
    EXPECT_EQ(JoinSafely("data", "UI/Popup.png"), "data/UI/Popup.png");
    EXPECT_EQ(JoinSafely("data", "..a/b.."), "data/..a/b..");
    for (std::string_view name : {"", "/a", "a/", "a//b", ".", "a/./b", "..", "../a", "a/../../b", "a/..", "a\\b", "..\\a"})
        EXPECT_FALSE(JoinSafely("data", name)) << name;
    EXPECT_FALSE(JoinSafely("data", std::string_view("a\0b", 3)));
}

} // namespace
