/*
 * Brings an output folder up to date with as little work as possible. Write and MakeIfChanged note
 * each output they are asked for, even if they skip it, and Close deletes the files that nobody
 * noted. Queued jobs run in parallel and share the sets of names and the error count under one
 * mutex. Close must come last, when no job is running, because it reads them without the lock.
 */
#include "tools/content/content_builder.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include <algorithm>
#include <atomic>
#include <fstream>
#include <iostream>
#include <thread>

namespace content {

int LineAt(const std::string& text, ptrdiff_t offset) {
    return 1 + int(std::count(text.begin(), text.begin() + std::clamp<ptrdiff_t>(offset, 0, std::ssize(text)), '\n'));
}

namespace fs = std::filesystem;

static std::string ListText(const std::string& heading, const std::set<std::string>& names) {
    if (names.empty()) return "";
    std::string text = heading + ": " + std::to_string(names.size()) + "\n";
    for (const std::string& name : names) text += "  " + name + "\n";
    return text;
}

std::vector<Path> FilesIn(const Path& folder, const char* extension) {
    std::vector<Path> files;
    if (!fs::is_directory(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() == extension) files.push_back(entry.path());
    // Directories are listed in no particular order, so sorting makes runs repeatable.
    std::sort(files.begin(), files.end());
    return files;
}

// A file that cannot be read looks the same as an empty one.
std::string ReadFile(const Path& file) { return engine::ReadFile(file).value_or(""); }

ContentBuilder::ContentBuilder(Path source, Path out) : source(std::move(source)), out(std::move(out)) {}

std::vector<Path> ContentBuilder::Files(const Path& folder, const char* extension) const { return FilesIn(source / folder, extension); }

std::string ContentBuilder::Locate(const Path& file, int line) const {
    return file.lexically_relative(source).string() + ":" + std::to_string(line);
}

void ContentBuilder::KeepOutput(const Path& output) {
    std::lock_guard lock(mutex);
    outputs.insert(output);
}

void ContentBuilder::ReportPlaceholder(const std::string& name) {
    std::lock_guard lock(mutex);
    placeholders.insert(name);
}

void ContentBuilder::ReportUntranslated(const std::string& name) {
    std::lock_guard lock(mutex);
    untranslated.insert(name);
}

void ContentBuilder::RunJobs() {
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back([&] {
            // The shared counter gives each job to exactly one thread. Jobs must not call AddJob,
            // since the vector is read here without a lock.
            for (size_t index = next++; index < jobs.size(); index = next++) Try(jobs[index]);
        });
    threads.clear(); // This joins them.
    jobs.clear();
}

void ContentBuilder::MakeIfChanged(const Path& output, const std::string& input, const std::function<void()>& make) {
    Path stamp = "stamps" / output;
    std::string digest = engine::Md5(input);
    KeepOutput(output);
    KeepOutput(stamp);
    // Both must hold: the output exists and its stamp matches. The input must therefore contain
    // everything that affects the result.
    if (fs::exists(out / output) && ReadFile(out / stamp) == digest) return;
    fs::remove(out / stamp); // If this run is interrupted, no stamp may vouch for a half-made file.
    make();
    Write(stamp, digest);
    // Locked only now, because `make` and Write may take the same mutex, which is not recursive.
    std::lock_guard lock(mutex);
    // Write has just counted the stamp as made anew; the summary should count the output instead.
    rebuilt.erase(stamp);
    rebuilt.insert(output);
}

void ContentBuilder::Write(const Path& output, const std::string& bytes) {
    KeepOutput(output);
    // The temporary file lies beside its target, so that renaming stays within one folder. Two
    // jobs must not write the same output at once, as they would share this name.
    Path file = out / output, temporary = file.string() + ".new";
    // Comparing sizes first often spares reading the file. Equal content only gets a new time and
    // does not count as made anew.
    if (fs::exists(file) && fs::file_size(file) == bytes.size() && ReadFile(file) == bytes)
        return fs::last_write_time(file, fs::file_time_type::clock::now());
    fs::create_directories(file.parent_path());
    std::ofstream stream(temporary, std::ios::binary);
    // Flushing makes a failed write show up in the check below, before the rename replaces the
    // previous file.
    stream << bytes << std::flush;
    if (!stream) throw ContentError{temporary, 1, "expected to be able to write here"};
    fs::rename(temporary, file);
    std::lock_guard lock(mutex);
    rebuilt.insert(output);
}

void ContentBuilder::ReportError(const ContentError& problem) {
    std::lock_guard lock(mutex);
    std::cerr << problem.file.string() << ":" << problem.line << ": " << problem.text << "\n";
    ++errors;
}

void ContentBuilder::DeleteStaleFiles() const {
    // Collected first, so that nothing is removed while the iterator walks the folder.
    std::vector<Path> stale;
    for (const auto& entry : fs::recursive_directory_iterator(out))
        if (entry.is_regular_file() && !outputs.contains(fs::relative(entry.path(), out))) stale.push_back(entry.path());
    for (const Path& file : stale) fs::remove(file);
}

int ContentBuilder::Close() {
    std::string unfinished = ListText("placeholders for pictures and films", placeholders) + ListText("untranslated texts", untranslated);
    // This comes before the deletion, which then keeps the list. With nothing unfinished, a list
    // from an earlier run is stale and goes.
    if (!unfinished.empty()) Write("unfinished.txt", unfinished);
    // After an error some outputs may not have been noted, so their earlier files are kept.
    if (!errors) DeleteStaleFiles();
    std::cout << rebuilt.size() << " of " << outputs.size() << " files made anew\n" << unfinished;
    return errors;
}

} // namespace content
