// Two jobs may list the same file, such as a queued chapter and the download of everything. Only one of them may write it at a time.
#pragma once
#include <memory>
#include <string>

namespace game {

// Marks a path as being written for as long as it lives.
class DestinationClaim {
  public:
    explicit DestinationClaim(std::string path);
    DestinationClaim(const DestinationClaim&) = delete;

    static bool IsTaken(const std::string& path);

  private:
    std::shared_ptr<const std::string> claimedPath;
};

} // namespace game
