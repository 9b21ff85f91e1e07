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
    // Asks whether automatic downloads may use mobile data or only Wi-Fi, and stores the choice.
    static Async<> ConfirmAutoDownloadAsObservable();
    // Stores the consent to mobile data if the player gives it. A refusal does not throw.
    static Async<> AskUseLTE();
    static Async<> AskDownloadAsObservable(std::string message, std::string downloadSize);
    static Async<> AskMobileDownloadAsObservable(std::string message);
    static Async<> AskForegroundDownloadAsObservable(std::string downloadSize);
    static Async<> AskDeleteResourcesAsObservable();
    static Async<> RetryDownloadByErrorAsObservable();
    static Ref<PopupDataDown> ShowDataDown(std::string strMsg, std::string strTitle, std::string btn1Text, std::string btn2Text,
                                           std::string btn3Text);
    // Returns 0, 1 or 2 for the button that was pressed.
    static Async<int> ConfirmDownData(std::string msg, std::string title, std::string btn1Text, std::string btn2Text, std::string btn3Text);
    static Ref<BasePopup> NotEnoughFreeSpace();
    // Waits until the player has closed the notice.
    static Async<> NotEnoughFreeSpaceAsObservable();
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
