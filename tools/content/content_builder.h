// Builds files from the source folder into the output folder, and skips those that are up to date.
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

// Describes a mistake in the content. It is thrown, or reported to the builder, which goes on.
struct ContentError {
    Path file;
    int line;
    std::string text;
};

// Returns the number of the line, from 1, in which this offset of the text lies.
int LineAt(const std::string& text, ptrdiff_t offset);

class ContentBuilder {
  public:
    ContentBuilder(Path source, Path out);
    const Path source, out;

    // Returns the source files of a folder, sorted by name.
    std::vector<Path> Files(const Path& folder, const char* extension) const;
    // These take the path of a file in the output folder.
    // Writes the file atomically.
    void Write(const Path& output, const std::string& bytes);
    // Keeps Close from deleting the file.
    void KeepOutput(const Path& output);
    // Calls `make`, which writes `output`, unless the last run already made that file from the same `input`.
    void MakeIfChanged(const Path& output, const std::string& input, const std::function<void()>& make);

    // Reports what the work throws and goes on, so that one mistake does not hide the next.
    template <class Work> void Try(Work work) {
        try {
            work();
        } catch (const ContentError& problem) {
            ReportError(problem);
        } catch (const std::exception& error) {
            ReportError({source, 1, error.what()});
        }
    }

    void AddJob(std::function<void()> job) { jobs.push_back(std::move(job)); }

    // Runs the added jobs on all cores, and waits for them.
    void RunJobs();
    void ReportError(const ContentError& problem);
    // These two note what is unfinished but no error. Close lists it by name.
    void ReportPlaceholder(const std::string& name);
    void ReportUntranslated(const std::string& name);
    // Returns "file:line", relative to the source folder, for an error that names a second place.
    std::string Locate(const Path& file, int line) const;
    // Deletes files that this build did not ask for, prints a summary, and returns the number of errors.
    int Close();

  private:
    void DeleteStaleFiles() const;

    std::vector<std::function<void()>> jobs;
    // Guards the members below.
    std::mutex mutex;
    // All files of this build, and those that it has written anew.
    std::set<Path> outputs, rebuilt;
    std::set<std::string> placeholders, untranslated;
    int errors = 0;
};

// Returns the files in and below a folder, in the order of their names. A missing folder has none.
std::vector<Path> FilesIn(const Path& folder, const char* extension);
std::string ReadFile(const Path& file);

} // namespace content
