// The program as a process of the machine.
#pragma once
#include "host/options.h"

namespace host {

// Creates the folder for this user alone: whoever can read the player's id can sign in with it. Throws std::runtime_error.
void MakePrivateFolder(const std::string& folder);

// Keeps a second game from using the same data folder, for as long as this lives.
class DataFolderLock {
  public:
    // Throws std::runtime_error if another game has the folder.
    explicit DataFolderLock(const std::string& folder);
    DataFolderLock(const DataFolderLock&) = delete;
    ~DataFolderLock();

  private:
    int file;
};

// Replaces this process by a new start of the program, whose tour goes on from that point. No destructor runs.
[[noreturn]] void StartProgramAnew(const Options& options, ResumePoint from);

} // namespace host
