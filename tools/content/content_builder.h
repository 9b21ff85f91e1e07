// Where content is made: out of the source folder, into the output folder, and only what is not there yet.
#pragma once
#include "engine/data/words.h"
#include <filesystem>
#include <functional>
#include <mutex>
#include <set>
#include <string>
#include <vector>

namespace content {

using Path = std::filesystem::path;

struct ContentError { // thrown, or told to the builder, which goes on
    Path file;
    int line;
    std::string text;
};

// Returns the number of the line, from 1, in which this offset of the text lies.
int LineAt(const std::string& text, ptrdiff_t offset);

class ContentBuilder {
  public:
    ContentBuilder(Path source, Path out);
    const Path Source, Out;

    std::vector<Path> Files(const Path& folder, const char* extension) const; // of the source, in order of their names
    void Write(const Path& made, const std::string& bytes); // whole or not at all
    void Keep(const Path& made);
    // Calls `make`, which writes `made`, unless the last run already made that file from the same `input`.
    void MakeIfChanged(const Path& made, const std::string& input, const std::function<void()>& make);

    template <class Work> void Try(Work work) { // a problem in one thing does not hide those in the next
        try {
            work();
        } catch (const ContentError& problem) {
            ReportError(problem);
        } catch (const std::exception& error) {
            ReportError({Source, 1, error.what()});
        }
    }

    void Later(std::function<void()> work) { waiting.push_back(std::move(work)); }

    void Work(); // on all that waits, with all hands
    void ReportError(const ContentError& problem);
    // These two note what is unfinished but no error. Close lists it by name.
    void Lacks(const std::string& name);
    void ReportUntranslated(const std::string& name);
    // Returns "file:line", relative to the source folder, for an error that names a second place.
    std::string Locate(const Path& file, int line) const;
    int Close(); // sweeps out what nobody asked for this time; says what was done, and how many errors there are

  private:
    std::vector<std::function<void()>> waiting;
    std::mutex notes; // of what follows
    std::set<Path> wanted, anew;
    std::set<std::string> placeholders, untranslated;
    int errors = 0;
};

// Returns the files in and below a folder, in the order of their names. A missing folder has none.
std::vector<Path> FilesIn(const Path& folder, const char* extension);
std::string ReadFile(const Path& file);

} // namespace content
