// Remembers the queued downloads from one start to the next.
#pragma once

namespace game {

class BackgroundDownloadQueueDataManager {
  public:
    static void Clear();
};

} // namespace game
