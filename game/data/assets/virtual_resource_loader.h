// Loads assets and scenes, wherever they are: built in, in a content package or in a loose file.
#pragma once
#include "engine/core/host.h"
#include "engine/media/sound.h"
#include "engine/render/sprite.h"
#include "engine/scene/template.h"
#include "game/data/resources/resource_loader_data.h"
#include <memory>
#include <variant>

namespace game {

// Nothing, a picture, a template, a sound or bytes. It stays usable while this value lives, whatever is unloaded.
class LoadedAsset : public std::variant<std::monostate, Sprite, Ref<Template>, Sound, std::string> {
  public:
    using variant::variant;

    LoadedAsset(Ref<Template> layout) : variant(layout), retention(layout->Retain()) {}

  private:
    std::shared_ptr<const void> retention;
};

class ResourceLoadException : public std::exception { // every failed load ends with one, and only one
  public:
    explicit ResourceLoadException(std::string text) : text(std::move(text)) {}

    const char* what() const noexcept override { return text.c_str(); }

  private:
    std::string text;
};

class IVirtualResourceLoader : public Host {
  public:
    static std::unique_ptr<IVirtualResourceLoader> Create(); // the usual one

    virtual Async<LoadedAsset> LoadAsync(ResourceLoaderData data) = 0; // a frame later at the earliest; throws what is missing
    virtual LoadedAsset LoadSync(const ResourceLoaderData& data) = 0; // the only one for loose files
    // Both load all assets at a path: the sprites of a sheet, or what a folder has of the kind. Without a kind, sprites.
    virtual Async<std::vector<LoadedAsset>> LoadAllAsync(ResourceLoaderData data) = 0;
    virtual std::vector<LoadedAsset> LoadAllSync(const ResourceLoaderData& data) = 0;
    virtual Async<> LoadAssetBundleFileAsync(std::string bundleName) = 0; // the whole package, to be read from later
    // In place of all scenes; a UI above 10000, as a story's is, on top of them.
    virtual Async<> LoadSceneAsync(ResourceLoaderData data, int uiId, bool bUseAssetbundle) = 0;
};

} // namespace game
