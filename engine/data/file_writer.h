// Writes files on a thread of its own, in the order in which they were queued.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/worker.h"
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

class FileWriter : public Singleton<FileWriter> {
  public:
    // Waits until every queued file has been written.
    ~FileWriter() override;
    // Queues the file and returns at once. A failure is logged.
    static void Write(std::string path, std::string content);
    // Does the same with a content that the function makes on the writer's thread. What it reads must not change before Flush.
    static void Write(std::string path, std::function<std::string()> makeContent);
    // Queues the file and its copy, as engine::WriteWithBackup writes them.
    static void WriteWithBackup(std::string path, std::string content);
    // Blocks until every queued file has been written. Call it before reading or replacing such a file.
    static void Flush();

  private:
    struct Task {
        std::string path;
        std::function<std::string()> makeContent;
        void (*write)(std::string path, std::string content);
        UnderWay underWay;
    };

    static void Queue(Task task);

    // Runs on the writer's thread.
    void Work();
    // Guards all members below.
    std::mutex mutex;
    std::condition_variable wakeWriter, written;
    std::deque<Task> tasks;
    bool isEnding = false, isWriting = false;
    std::thread thread{[this] { Work(); }};
};

} // namespace engine
