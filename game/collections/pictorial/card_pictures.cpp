#include "game/collections/pictorial/card_pictures.h"
#include "engine/data/files.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/debug.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/data/resources/resource_manager.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/screens/downloaded_picture.h"
#include "game/patch/transfer/file_downloader.h"

namespace game {

// Returns null for a file that is missing or damaged, and deletes the latter.
static Async<Sprite> LoadPictureFile(std::string path) {
    try {
        co_return co_await ResourceLookups::LoadSpriteFromDisk(path);
    } catch (const FileError&) {
        co_return {};
    } catch (const PictureError&) {
        DeleteAll(path);
        co_return {};
    }
}

// Downloads the picture, and enters it in the book's list.
static Async<> DownloadPictorial(long resourceId, std::string address, std::string path) {
    co_await FileDownloader::Save(address, path);
    PictorialBookManager::AddDownLoadList(resourceId);
}

// Downloads the picture unless its file is on the device.
static Async<> DownloadPictorialImageAsync(std::string address, std::string path) {
    if (FileLength(path) < 0) co_await FileDownloader::Save(address, path);
}

// A picture that is a file of its own on the CDN is kept by the book. A missing or damaged file is fetched once more.
static Async<Sprite> FetchLoosePicture(long resourceId, std::string address, std::string path) {
    if (!PictorialBookManager::IsDownLoadList(resourceId)) co_await DownloadPictorial(resourceId, address, path);
    if (Sprite picture = co_await LoadPictureFile(path)) co_return picture;
    co_await DownloadPictorialImageAsync(address, path);
    co_return co_await LoadPictureFile(path);
}

static Async<> DownloadMissingPackages(std::string tag) {
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    if (updater.HasLocalResourceByTag(tag)) co_return;
    DownloadList files = updater.GetResourcesListByTag(tag);
    for (const DownloadData& file : files) {
        co_await FileDownloader::Save(file);
        updater.OnDownloaded(file.FileName);
    }
    updater.SaveLocalList();
}

// Any other picture is one of the patched resources, which the card screens share. A damaged one is fetched once more.
static Async<Sprite> FetchPatchedPicture(CResourceManager::Resource resource) {
    if (resource->From == ResourcesFrom::INTERNAL) co_return ResourceLookups::GetSprite(*resource);
    co_await DownloadMissingPackages(resource->ToDownlodTag());
    if (Sprite picture = ReadDownloadedPicture(*resource)) co_return picture;
    co_await DownloadMissingPackages(resource->ToDownlodTag());
    co_return ReadDownloadedPicture(*resource);
}

Async<Sprite> FetchCardPicture(long resourceId) {
    CResourceManager::Resource resource = CResourceManager::GetRourceData(resourceId);
    if (!resource) co_return {};
    try {
        if (!resource->Path.starts_with("Card")) co_return co_await FetchPatchedPicture(resource);
        std::optional<stDownloadPath> paths = PictorialBookManager::GetDownloadPath(resourceId);
        if (paths) co_return co_await FetchLoosePicture(resourceId, paths->UrlPath, paths->SavePath);
    } catch (const std::runtime_error& failure) {
        CDebug::LogWarning(CDebug::TAG::PICTORIAL, "The picture {0} could not be fetched: {1}", resourceId, failure.what());
    }
    co_return {};
}

} // namespace game
