/*
 * Turns records, ids and sprite names into sprites and templates, and puts sprites on images. Ids
 * and names are resolved to a record first; the record is then added to the asset service's pool
 * and read back from it, in that order. Pictures from disk or from bytes bypass the pool and are
 * decoded directly.
 */
#include "game/app/helpers/resource_lookups.h"
#include "engine/core/worker.h"
#include "engine/ui/image.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/file_helpers.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/resource_manager.h"

namespace game {

Ref<Template> ResourceLookups::LoadPrefab(const CResourceData& data) {
    CAssetService& assets = CCoreServices::GetAssetService();
    assets.AddDynamicObjectToResourcePool(data);
    return assets.GetDynamicResourcePoolToGameObject(data);
}

Sprite ResourceLookups::GetSprite(const CResourceData& data) {
    CAssetService& assets = CCoreServices::GetAssetService();
    assets.AddDynamicObjectToResourcePool(data);
    return assets.GetDynamicResourcePoolToSprite(data);
}

// Ids of 0 or below count as no resource and skip the lookup.
static CResourceManager::Resource Find(long resourceId) { return resourceId > 0 ? CResourceManager::GetRourceData(resourceId) : nullptr; }

Sprite ResourceLookups::GetSprite(long resourceId) {
    CResourceManager::Resource data = Find(resourceId);
    return data ? GetSprite(*data) : Sprite();
}

Sprite ResourceLookups::GetSprite(std::string_view spriteName) {
    CResourceManager::Resource data = spriteName.empty() ? nullptr : CResourceManager::GetRourceDataBySpriteName(spriteName);
    return data ? GetSprite(*data) : Sprite();
}

Sprite ResourceLookups::GetMaskSprite(long resourceId) {
    CResourceManager::Resource data = Find(resourceId);
    // The mask has a record of its own, derived from the picture's, and takes the same way through
    // the pool.
    return data ? GetSprite(data->ToMaskImage()) : Sprite();
}

// A missing sprite also clears the image's previous one, and the native size is set only when
// there is a sprite to take it from.
static bool Show(Ref<Image> image, const Sprite& sprite, bool isSetNativeSize) {
    image->SetActive(bool(sprite));
    image->SetSprite(sprite);
    if (sprite && isSetNativeSize) image->SetNativeSize();
    return bool(sprite);
}

bool ResourceLookups::GetSprite(long resourceId, Ref<Image> image, bool isSetNativeSize) {
    // A null image returns false before anything is loaded.
    return image && Show(image, GetSprite(resourceId), isSetNativeSize);
}

bool ResourceLookups::GetSprite(std::string_view spriteName, Ref<Image> image, bool isSetNativeSize) {
    return image && Show(image, GetSprite(spriteName), isSetNativeSize);
}

bool ResourceLookups::GetMaskSprite(long resourceId, Ref<Image> image, bool isSetNativeSize) {
    return image && Show(image, GetMaskSprite(resourceId), isSetNativeSize);
}

void ResourceLookups::ResizeRatioWidthImg(Ref<Image> image, float fMaxWidth, bool useMaxScale) {
    if (!image->GetSprite()) return;
    Vec2 size = image->GetSprite().Size();
    // The size comes from the sprite, not from the object's present size. With a width of 100, a
    // 400 by 200 sprite gives 100 by 50; a 50 by 25 one gives the same with useMaxScale and is
    // left alone without it.
    if (size.x > fMaxWidth || (size.x < fMaxWidth && useMaxScale)) image->GetObject().SetSize(size * (fMaxWidth / size.x));
}

void ResourceLookups::ReleaseChildImg(Ref<Object> object) {
    if (!object) return;
    for (Ref<Image> image : object->AllInChildren<Image>(true)) image->SetSprite({});
}

static Pixels PictureAt(std::string path) {
    std::optional<std::string> bytes = ReadFile(path);
    if (!bytes) throw FileMissing(path + " not exist!");
    try {
        return ReadPicture(*bytes);
    } catch (const PictureError&) {
        // The error is thrown anew so that its message names the file.
        throw PictureError(path + " load fail!");
    }
}

// Reading and decoding run on the worker; the sprite is made after the await.
Async<Sprite> ResourceLookups::LoadSpriteFromDisk(std::string path) { co_return Sprite::Of(co_await OnWorker(PictureAt, path)); }

// Damaged bytes give an empty sprite here, where the disk variant throws.
Sprite ResourceLookups::GetSpriteByBytes(std::string bytes) {
    try {
        return Sprite::Of(ReadPicture(std::move(bytes)));
    } catch (const PictureError&) {
        return {};
    }
}

} // namespace game
