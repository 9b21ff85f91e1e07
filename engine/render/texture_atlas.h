// The pages in the graphics card on which all pictures and glyphs stand: layers of a few texture arrays, so that one call
// can draw them all in any order.
#pragma once
#include "engine/render/picture.h"

namespace engine {

class TextureAtlas {
  public:
    static constexpr int Size = 2048;
    TextureAtlas() = default;
    TextureAtlas(const TextureAtlas&) = delete;
    ~TextureAtlas();
    const PageCopy& Find(Region& region, float scale = 1); // the copy for a picture that is shown in this scale; made when first asked for

    int ArrayCount() const { return int(arrays.size()); }

    void Use() const; // array n on texture unit n

  private:
    void AddArray();
    PageCopy Place(const Pixels& pixels);
    std::vector<unsigned> arrays; // each with twice the layers of the one before: a full one never has to move
    std::vector<std::shared_ptr<ShelfPacker>> pages; // of all arrays, in order
};

} // namespace engine
