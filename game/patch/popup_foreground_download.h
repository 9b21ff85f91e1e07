// Downloads while the player waits and watches.
#pragma once
#include "game/patch/download_data.h"
#include "game/ui/popup/popup.h"
#include <vector>

namespace game {
using namespace engine;

class PopupForegroundDownload : public Popup {
    POPUP(PopupForegroundDownload, FOREGROUND_DOWNLOAD_PROGRESS)
  public:
    void SetData(std::string title, long bytes, bool cancelable);
    Async<> Download(std::string tag, std::vector<DownloadData> files); // throws a FileDownloadException
};

} // namespace game
