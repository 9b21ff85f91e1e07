// The queue of downloads that run while the game is played.
#pragma once
#include "engine/core/value.h"
#include "game/app/core/singleton_mono.h"

namespace game {

class BackgroundDownloadManager : public SingletonMono<BackgroundDownloadManager> {
    COMPONENT(BackgroundDownloadManager)
  public:
    static void ForceClearQueue();
    Event<std::string> onDownloaded; // a download's tag
};

} // namespace game
