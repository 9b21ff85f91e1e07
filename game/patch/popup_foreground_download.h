// Downloads while the player waits and watches.
#pragma once
#include "engine/core/component.h"
#include "game/patch/download_data.h"
#include <vector>

namespace game {
using namespace engine;

class PopupForegroundDownload : public Component {
    COMPONENT(PopupForegroundDownload)
  public:
    void SetData(std::string title, long bytes, bool cancelable);
    Async<> Download(std::string tag, std::vector<DownloadData> files); // throws a FileDownloadException
};

} // namespace game
