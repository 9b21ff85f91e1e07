// From a resource's number, record or name to the loaded picture or template. What has been loaded stays in the asset
// service's pool until that lets go of it.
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
    static Ref<Template> LoadPrefab(const CResourceData& data); // none, here and below: there is no such thing

    static Sprite GetSprite(const CResourceData& data);
    static Sprite GetSprite(long resourceId);
    static Sprite GetSprite(std::string_view spriteName);
    static Sprite GetMaskSprite(long resourceId);

    static Sprite GetTexture(const CResourceData& data) { return GetSprite(data); }

    static Async<Sprite> GetSpriteAsObservable(const CResourceData& data) { return GetSprite(data); }

    // Onto an image, which is hidden while it has none.
    static bool GetSprite(long resourceId, Ref<Image> image, bool isSetNativeSize = true);
    static bool GetSprite(std::string_view spriteName, Ref<Image> image, bool isSetNativeSize = true);
    static bool GetMaskSprite(long resourceId, Ref<Image> image, bool isSetNativeSize = true);
    static void ResizeRatioWidthImg(Ref<Image> image, float fMaxWidth = 0, bool useMaxScale = true); // false: never larger
    static void ReleaseChildImg(Ref<Object> object); // all images in it let go of their sprites

    static Async<Sprite> LoadSpriteFromDisk(std::string path); // throws FileMissing, or PictureError: it is damaged
    static Sprite GetSpriteByBytes(std::string bytes);
};

} // namespace game
