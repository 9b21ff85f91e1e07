// From a resource's id, record or name to the loaded picture or template. What has been loaded stays in the asset
// service's pool until the pool is emptied.
#pragma once
#include "engine/core/object.h"
#include "engine/render/sprite.h"

namespace engine {
class Image;
class Template;
} // namespace engine

namespace game {
using namespace engine;

class CResourceData;

struct ResourceLookups {
    // These return null for an unknown resource, and for one that cannot be loaded.
    static Ref<Template> LoadPrefab(const CResourceData& data);

    static Sprite GetSprite(const CResourceData& data);
    static Sprite GetSprite(long resourceId);
    static Sprite GetSprite(std::string_view spriteName);
    static Sprite GetMaskSprite(long resourceId);

    static Sprite GetTexture(const CResourceData& data) { return GetSprite(data); }

    static Async<Sprite> GetSpriteAsObservable(const CResourceData& data) { return GetSprite(data); }

    // These put the sprite on an image, hide the image if there is none, and return whether there is one.
    static bool GetSprite(long resourceId, Ref<Image> image, bool isSetNativeSize = true);
    static bool GetSprite(std::string_view spriteName, Ref<Image> image, bool isSetNativeSize = true);
    static bool GetMaskSprite(long resourceId, Ref<Image> image, bool isSetNativeSize = true);
    // Resizes the image to this width, keeping its ratio. Without useMaxScale it only shrinks.
    static void ResizeRatioWidthImg(Ref<Image> image, float fMaxWidth = 0, bool useMaxScale = true);
    // Clears the sprites of all images of the object and its descendants.
    static void ReleaseChildImg(Ref<Object> object);

    // Throws FileMissing, or PictureError for a damaged file.
    static Async<Sprite> LoadSpriteFromDisk(std::string path);
    static Sprite GetSpriteByBytes(std::string bytes);
};

} // namespace game
