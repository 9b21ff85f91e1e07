// Writes files beside the game, one after another: of several contents for one file the newest is the last.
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
    // Waits until everything has been written.
    ~FileWriter() override;
    // Queues the file and returns at once. A failure is logged.
    static void Write(std::string path, std::string content);
    // Does the same with a content that the writer's thread makes. What the function reads must not change before Flush.
    static void Write(std::string path, std::function<std::string()> makeContent);
    // Blocks until all that was handed over so far has been written. Call it before reading or replacing such a file.
    static void Flush();

  private:
    struct Task {
        std::string path;
        std::function<std::string()> makeContent;
        UnderWay busy;
    };

    void Work();
    std::mutex mutex;
    std::condition_variable changed, written;
    std::deque<Task> tasks;
    bool isEnding = false, isWriting = false;
    std::thread thread{[this] { Work(); }};
};

} // namespace engine
