// Questions and notices about downloads. Refused questions throw UserCancelException.
// Defined in patch/screens/openers.cpp.
#pragma once
#include "engine/core/async.h"
#include <memory>
#include <string>
#include <vector>

namespace engine {
template <class T> class Ref;
}

namespace game {
using namespace engine;

class BasePopup;
class IDownloader;
class PopupDataDown;
class PopupDownloadCenter;
class PopupDownloadList;
struct DownloadData;

struct DownloadPopups {
    static Async<> ConfirmAutoDownloadAsObservable(); // over Wi-Fi alone, or mobile data too: stores the choice
    static Async<> AskUseLTE(); // stores a yes; ends either way
    static Async<> AskDownloadAsObservable(std::string message, std::string downloadSize);
    static Async<> AskMobileDownloadAsObservable(std::string message);
    static Async<> AskForegroundDownloadAsObservable(std::string downloadSize);
    static Async<> AskDeleteResourcesAsObservable();
    static Async<> RetryDownloadByErrorAsObservable();
    static Ref<PopupDataDown> ShowDataDown(std::string strMsg, std::string strTitle, std::string btn1Text, std::string btn2Text,
                                           std::string btn3Text);
    static Async<int> ConfirmDownData(std::string msg, std::string title, std::string btn1Text, std::string btn2Text,
                                      std::string btn3Text); // 0, 1 or 2
    static Ref<BasePopup> NotEnoughFreeSpace();
    static Async<> NotEnoughFreeSpaceAsObservable(); // until the player has read it
    static Ref<BasePopup> AlreadyExistInDownloadQueue();
    static Ref<BasePopup> CanNotDelete();
    static Ref<PopupDownloadCenter> OpenDownloadCenter();
    static Ref<PopupDownloadList> OpenDownloadListAsObservable();

    // These download behind a progress popup, which goes when they end. They throw ForegroundDownloadException, whose Downloader
    // may be passed back as "reused" to resume it, and FileDownloadCancelException when the player cancels.
    static Async<> ResourcesForegroundDownloadAsObservable(std::string title, std::string downloadTag, std::vector<DownloadData> list);
    static Async<> ResourcesForegroundCancelableDownloadAsObservable(std::string title, std::string downloadTag,
                                                                     std::vector<DownloadData> list,
                                                                     std::shared_ptr<IDownloader> reused = {});
};

} // namespace game
