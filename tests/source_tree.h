// Reads the project's own files, for tests that hold one part of it against another. Tests run in the project's root.
#pragma once
#include <cctype>
#include <filesystem>
#include <fstream>
#include <map>
#include <string>
#include <vector>

struct SourceLine {
    std::string file;
    int number;
    std::string text;
};

// Returns every line of the files in and below a folder, except those that are only a C++ comment.
inline std::vector<SourceLine> LinesBelow(const std::filesystem::path& folder) {
    std::vector<SourceLine> lines;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        std::ifstream file(entry.path());
        std::string text;
        for (int number = 1; std::getline(file, text); ++number) {
            size_t start = text.find_first_not_of(' ');
            if (start != text.npos && text.compare(start, 2, "//") != 0) lines.push_back({entry.path(), number, text});
        }
    }
    return lines;
}

// Returns how often each word of letters, digits and underscores stands in these lines.
inline std::map<std::string, int> CountWords(const std::vector<SourceLine>& lines) {
    std::map<std::string, int> counts;
    std::string word;
    for (const SourceLine& line : lines) {
        for (char letter : line.text + '\n') {
            if (std::isalnum(static_cast<unsigned char>(letter)) || letter == '_') {
                word += letter;
            } else if (!word.empty()) {
                ++counts[word];
                word.clear();
            }
        }
    }
    return counts;
}
