// An asset of any kind, as the loaders return it and the pools keep it.
#pragma once
#include "engine/media/sound.h"
#include "engine/render/sprite.h"
#include "engine/scene/template.h"
#include <memory>
#include <variant>

namespace game {
using namespace engine;

// Holds nothing, a picture, a template, a sound or bytes. The asset stays usable while this value lives, whatever is unloaded.
class LoadedAsset : public std::variant<std::monostate, Sprite, Ref<Template>, Sound, std::string> {
  public:
    using variant::variant;

    LoadedAsset(Ref<Template> layout) : variant(layout), retention(layout->Retain()) {}

    // Reads and decodes the asset at a path. Throws if it is missing or damaged.
    static LoadedAsset Open(const std::string& path, AssetKind kind, AssetOrigin origin);

    bool IsEmpty() const { return std::holds_alternative<std::monostate>(*this); }

    // Returns the asset, or a null T if it is of another kind.
    template <class T> T As() const {
        const T* wanted = std::get_if<T>(this);
        return wanted ? *wanted : T();
    }

  private:
    std::shared_ptr<const void> retention;
};

} // namespace game
