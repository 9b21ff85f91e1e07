// The textures of all pictures and glyphs. Small ones are packed onto shared pages, so that one draw call can show many of them.
// A large picture gets a texture of its own, which is deleted with the picture.
#pragma once
#include "engine/render/picture.h"

namespace engine {

// GL_BGRA_EXT, which nearly all drivers have. Most windows have this order of channels, so showing a frame needs no conversion.
constexpr unsigned BgraFormat = 0x80E1;

class TextureAtlas {
  public:
    // The side of a shared page, and the longest side of any texture, in pixels. With a power of two, the rows of a small picture would
    // share the same few cache lines where the processor draws.
    static constexpr int Size = 2032;

    TextureAtlas();
    TextureAtlas(const TextureAtlas&) = delete;
    ~TextureAtlas();

    // Returns the mip level for a picture that is shown at this scale. The first call uploads the picture.
    const MipLevel& Find(Region& region, float scale = 1);
    // Deletes the textures that hold no picture any more. Regions cannot do that themselves: they may outlive the graphics context.
    void ReleaseUnusedPages();

  private:
    void TrimHeapAfterLargeRelease();
    void Upload(Region& region);
    MipLevel Store(const Pixels& pixels);
    MipLevel StoreOnSharedPage(const Pixels& pixels);
    void Write(const AtlasPage& page, const AtlasRect& rect, const std::vector<unsigned char>& pixels) const;
    std::shared_ptr<AtlasPage> AddPage(int width, int height);

    std::vector<std::shared_ptr<AtlasPage>> pages;
    // BgraFormat, or GL_RGBA if the driver does not have it.
    unsigned format;
    // Holds a picture and its border on their way to a shared page.
    std::vector<unsigned char> borderedPixels;
    // The peak size of all pages since the heap was last trimmed.
    size_t peakBytes = 0;
};

} // namespace engine
