#include "game/phone/items/mobile_media.h"
#include "engine/text/format.h"
#include "game/app/helpers/extensions.h"
#include "game/common/errors/download_exceptions.h"
#include "game/patch/lists/download_data.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/screens/foreground_download.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

constexpr const char* STR_MOBILE_TAG = "mobile_event/id/{0}";
constexpr double BytesPerMegabyte = 1024 * 1024;

std::string MobileDownloadTag(long gdid) { return Format(STR_MOBILE_TAG, gdid); }

// Unlike the other screens, the phone checks the free space before it asks, and names the size in megabytes.
static Async<> CheckAskAndDownload(std::string tag) {
    DownloadList files = co_await UpdaterFactory::GetResourceFileUpdater().GetResourcesListByTagAsObservable(tag);
    const BackgroundDownloadDataManager::Data* row = BackgroundDownloadDataManager::FindRow(tag);
    if (!row) throw BackgroundDownloadDataException(tag);
    const std::string title = row->SubCategoryString;
    const auto bytes = double(GetListSize(files));
    if (BackgroundDownloadManager::IsTagInQueue(tag)) BackgroundDownloadManager::Cancel(tag);
    co_await Utility::HasEnoughFreeSpaceAsObservable(bytes / BytesPerMegabyte);
    co_await CPopupManager::AskForegroundDownloadAsObservable(Extensions::ToFileSize(bytes, FileSizeUnit::MB, true));
    co_await DownloadInForeground(title, tag, files);
}

Async<bool> DownloadMobileMedia(long gdid) {
    try {
        co_await CheckAskAndDownload(MobileDownloadTag(gdid));
        co_return true;
    } catch (const NotEnoughFreeSpaceException&) {
        CPopupManager::NotEnoughFreeSpace();
    } catch (const FileDownloadException&) {
        CPopupManager::Alert("Error_Game_Disconnect_Try_Login");
    } catch (const NotFoundUpdateFileException&) {
    } catch (const BackgroundDownloadDataException&) {
    } catch (const UserCancelException&) {}
    co_return false;
}

} // namespace game
