// Appends the fragments of a download to a file on a worker, so that a slow disk does not hold up the frame.
#pragma once
#include "engine/core/async.h"
#include <memory>
#include <string>

namespace game {
using namespace engine;

class FragmentWriter {
  public:
    // Opens the file, and creates it and its folder if they are missing. Throws FileError.
    explicit FragmentWriter(std::string path);
    FragmentWriter(const FragmentWriter&) = delete;
    // Waits for a write in progress and drops one that has not begun. Afterwards the file may be resumed or deleted safely.
    ~FragmentWriter();

    // Returns the file's new length. Throws FileError.
    Async<long> Append(std::string fragment);
    // Waits until the disk has the file, whose pages the system would otherwise write at its leisure. Throws FileError.
    Async<> Sync();

  private:
    struct Shared;
    static void SyncFile(std::shared_ptr<Shared> shared);
    static long Write(std::shared_ptr<Shared> shared, std::shared_ptr<const std::string> fragment);

    std::shared_ptr<Shared> shared;
};

} // namespace game
