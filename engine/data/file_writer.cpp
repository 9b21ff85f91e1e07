/*
 * Keeps a queue of files that one background thread writes, oldest first. The public calls wrap
 * their content in a function and pass it to Queue; Work makes and writes the content with the
 * lock released, so callers can go on queueing meanwhile. Flush waits for the signal that Work
 * gives after each task.
 */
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

// The function moves its content out, so it can be called only once, as Work does.
static std::function<std::string()> Holding(std::string content) {
    return [content = std::move(content)]() mutable { return std::move(content); };
}

void FileWriter::Write(std::string path, std::string content) { Write(std::move(path), Holding(std::move(content))); }

void FileWriter::Write(std::string path, std::function<std::string()> makeContent) {
    Queue({std::move(path), std::move(makeContent), &WriteFile, {}});
}

void FileWriter::WriteWithBackup(std::string path, std::string content) {
    Queue({std::move(path), Holding(std::move(content)), &engine::WriteWithBackup, {}});
}

void FileWriter::Queue(Task task) {
    FileWriter& writer = Instance();
    std::lock_guard lock(writer.mutex);
    // The new content makes an older one that has not been written yet useless.
    std::erase_if(writer.tasks, [&task](const Task& older) { return older.path == task.path; });
    // New content goes to the back: if a and b wait, writing a again leaves b, then a.
    writer.tasks.push_back(std::move(task));
    writer.wakeWriter.notify_one();
}

void FileWriter::Flush() {
    FileWriter& writer = Instance();
    std::unique_lock lock(writer.mutex);
    // An empty queue is not enough, because Work takes a task out before writing it.
    writer.written.wait(lock, [&writer] { return writer.tasks.empty() && !writer.isWriting; });
}

void FileWriter::Work() {
    std::unique_lock lock(mutex);
    for (;;) {
        wakeWriter.wait(lock, [this] { return isEnding || !tasks.empty(); });
        // Ending alone does not stop the thread; it first writes what is still queued.
        if (tasks.empty()) return;
        Task task = std::move(tasks.front());
        tasks.pop_front();
        isWriting = true;
        lock.unlock();
        try {
            task.write(std::move(task.path), task.makeContent());
        } catch (const FileError& error) {
            Log(LogLevel::Error, error.what());
        }
        lock.lock();
        isWriting = false;
        written.notify_all();
    }
}

} // namespace engine
