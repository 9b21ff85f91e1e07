// The textures of all pictures and glyphs. Small ones are packed on shared pages, so that one call draws many of them;
// a large picture gets a texture of its own size, whose memory returns when the picture goes.
#pragma once
#include "engine/render/picture.h"

namespace engine {

class TextureAtlas {
  public:
    // The side of a shared page, and the longest side of any texture, in pixels.
    static constexpr int Size = 2048;

    TextureAtlas() = default;
    TextureAtlas(const TextureAtlas&) = delete;
    ~TextureAtlas();

    // Returns the copy that suits a picture shown in this scale. The first call uploads the picture.
    const PageCopy& Find(Region& region, float scale = 1);
    // Deletes the textures that no picture is on. Regions cannot do that themselves: they may outlive the graphics context.
    void ReleaseUnusedPages();

  private:
    void TrimHeapAfterLargeRelease();
    void Upload(Region& region);
    PageCopy Place(const Pixels& pixels);
    PageCopy PlaceOnSharedPage(const Pixels& pixels);
    std::shared_ptr<AtlasPage> AddPage(int width, int height);

    std::vector<std::shared_ptr<AtlasPage>> pages;
    // The peak size of all pages since the heap was last trimmed.
    size_t peakBytes = 0;
};

} // namespace engine
