// Saves the device's resource list off the main thread, and thins out the saves during a download.
#pragma once
#include "game/common/singleton.h"
#include "game/patch/lists/resource_info_data.h"

namespace game {

class ResourcesListWriter : public Singleton<ResourcesListWriter, Forgets::Nothing> {
  public:
    static constexpr int WRITE_CHUNK_COUNT = 30;

    // A counted save writes every thirtieth time. A forced save writes whatever the counted ones have left unwritten.
    static void Write(const ResourceList& list, const std::string& path, bool isForceWrite);
    // Starts a write and returns at once. Writes are atomic and keep their order.
    static void Write(const ResourceList& list, const std::string& path);

  private:
    int downloadedCount = 0;
};

} // namespace game
