#include "engine/data/file_writer.h"
#include "engine/data/backup.h"
#include "engine/data/files.h"

namespace engine {

FileWriter::~FileWriter() {
    {
        std::lock_guard lock(mutex);
        isEnding = true;
    }
    wakeWriter.notify_one();
    thread.join();
}

void FileWriter::Write(std::string path, std::string content) {
    Write(std::move(path), [content = std::move(content)]() mutable { return std::move(content); });
}

void FileWriter::Write(std::string path, std::function<std::string()> makeContent) {
    FileWriter& writer = Instance();
    std::lock_guard lock(writer.mutex);
    // The new content makes an older one that has not been written yet useless.
    std::erase_if(writer.tasks, [&path](const Task& task) { return task.path == path; });
    writer.tasks.push_back({std::move(path), std::move(makeContent), {}});
    writer.wakeWriter.notify_one();
}

void FileWriter::WriteWithBackup(const std::string& path, const std::string& content) {
    Write(BackupPath(path), BackupOf(content));
    Write(path, content);
}

void FileWriter::Flush() {
    FileWriter& writer = Instance();
    std::unique_lock lock(writer.mutex);
    writer.written.wait(lock, [&writer] { return writer.tasks.empty() && !writer.isWriting; });
}

void FileWriter::Work() {
    std::unique_lock lock(mutex);
    for (;;) {
        wakeWriter.wait(lock, [this] { return isEnding || !tasks.empty(); });
        if (tasks.empty()) return;
        Task task = std::move(tasks.front());
        tasks.pop_front();
        isWriting = true;
        lock.unlock();
        try {
            WriteFile(std::move(task.path), task.makeContent());
        } catch (const FileError& error) {
            Log(LogLevel::Error, error.what());
        }
        lock.lock();
        isWriting = false;
        written.notify_all();
    }
}

} // namespace engine
