/*
 * Checks whether a story's files are on the device, offers to download them if not, and clears the
 * screen for the title card. A marker builds its tags with SceneTags, passes them to
 * HasFilesOrDownload, and may go on only if that returns true.
 */
#include "game/story/map/wheel/marker_helpers.h"
#include "engine/text/utf.h"
#include "game/common/errors/download_exceptions.h"
#include "game/net/packet/packet_exception.h"
#include "game/patch/lists/download_data.h"
#include "game/patch/lists/resource_updater.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/screens/foreground_download.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

std::vector<std::string> SceneTags(std::string chapterTag, const std::string& scene) {
    std::vector<std::string> tags{std::move(chapterTag)};
    if (!Trimmed(scene).empty() && scene != "0") tags.push_back(scene);
    return tags;
}

std::string GetDownloadTitle(const std::vector<std::string>& tags) {
    std::string title;
    // The search does not stop at the first match, so a later row replaces the title of an earlier
    // one.
    for (const BackgroundDownloadDataManager::Data& row : BackgroundDownloadDataManager::Instance()->Table)
        if (std::ranges::count(tags, row.GroupID)) title = row.SubCategoryString;
    return title;
}

// Returns the files of the tags that the device lacks, which may be none.
static DownloadList MissingFiles(const std::vector<std::string>& tags) {
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    // Tags for which the updater finds no files count as complete, so the player is let into the
    // story instead of being held up.
    try {
        return updater.HasLocalResourceByTag(tags) ? DownloadList() : updater.GetResourcesListByTag(tags);
    } catch (const NotFoundUpdateFileException&) {
        return {};
    }
}

Async<bool> HasFilesOrDownload(std::vector<std::string> tags) {
    DownloadList files = MissingFiles(tags);
    if (files.empty()) co_return true;
    // Tags that wait in the background queue are taken out first, since the download below fetches
    // the same files in the foreground.
    for (const std::string& tag : tags)
        if (BackgroundDownloadManager::IsTagInQueue(tag)) BackgroundDownloadManager::Cancel(tag);
    try {
        // The first tag stands for the whole download, so the list must not be empty. SceneTags
        // puts the chapter's tag there.
        co_await AskAndDownload(GetDownloadTitle(tags), tags.front(), files);
    } catch (const NotEnoughFreeSpaceException&) {
        DownloadPopups::NotEnoughFreeSpace();
    } catch (const ForegroundDownloadException&) {
        CPopupManager::Alert("Download_UI_015");
    } catch (const FileDownloadCancelException&) {
    } catch (const UserCancelException&) {
    } catch (const PacketException&) {}
    // A finished download ends here as well, so the caller does not start the story by itself.
    co_return false;
}

void MakeRoomForTitleCard(MAIN_STREAM_TYPE story) {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    CMainStreamManager::HideMapUI(false, story);
}

} // namespace game
