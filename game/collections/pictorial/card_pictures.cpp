#include "game/collections/pictorial/card_pictures.h"
#include "engine/data/files.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/debug.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/data/assets/asset_bundle_manager.h"
#include "game/data/resources/resource_manager.h"
#include "game/patch/lists/updater_factory.h"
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

// Downloads the packages that are missing or damaged.
static Async<> DownloadPackages(DownloadList files) {
    for (const DownloadData& file : files) {
        co_await FileDownloader::Save(file);
        AssetBundleManager::Unload(file.FileName); // What is loaded may be the damaged file.
        UpdaterFactory::GetResourceFileUpdater().OnDownloaded(file.FileName);
    }
    UpdaterFactory::GetResourceFileUpdater().SaveLocalList();
}

// Any other picture is one of the patched resources, which the card screens share. If it cannot be loaded, its package is damaged.
static Async<Sprite> FetchPatchedPicture(CResourceManager::Resource resource) {
    if (resource->From == ResourcesFrom::INTERNAL) co_return ResourceLookups::GetSprite(*resource);
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    std::string tag = resource->ToDownlodTag();
    if (!updater.HasLocalResourceByTag(tag)) co_await DownloadPackages(updater.GetResourcesListByTag(tag));
    if (Sprite picture = ResourceLookups::GetSprite(*resource)) co_return picture;
    co_await DownloadPackages(updater.LastUpdateData()->ToDownloadList(updater.GetResourcesListInLocalByTag(tag)));
    co_return ResourceLookups::GetSprite(*resource);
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
