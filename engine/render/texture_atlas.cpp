#include "engine/render/texture_atlas.h"
#include "engine/core/world.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {

constexpr int FirstLayers = 2;

constexpr int LayersOf(int array) { return FirstLayers << array; }

TextureAtlas::~TextureAtlas() { glDeleteTextures(GLsizei(arrays.size()), arrays.data()); }

void TextureAtlas::AddArray() {
    int layers = LayersOf(ArrayCount());
    glGenTextures(1, &arrays.emplace_back());
    glActiveTexture(GL_TEXTURE0 + ArrayCount() - 1);
    glBindTexture(GL_TEXTURE_2D_ARRAY, arrays.back());
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, Size, Size, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    while (layers--) pages.push_back(std::make_shared<ShelfPacker>(Size));
}

void TextureAtlas::Use() const {
    for (int i = 0; i < ArrayCount(); ++i) {
        glActiveTexture(GL_TEXTURE0 + i);
        glBindTexture(GL_TEXTURE_2D_ARRAY, arrays[i]);
    }
}

// With the alpha multiplied in, so that what cannot be seen gives no colour to the pixels beside it.
static void Multiply(Pixels& pixels) {
    for (size_t i = 0; i < pixels.rgba.size() && !pixels.isOpaque; i += 4)
        for (size_t c = i; c < i + 3; ++c) pixels.rgba[c] = static_cast<unsigned char>((pixels.rgba[c] * pixels.rgba[i + 3] + 127) / 255);
}

static Pixels Halved(const Pixels& from) {
    Pixels to{std::max(1, from.width / 2), std::max(1, from.height / 2), {}};
    to.rgba.resize(size_t(to.width) * to.height * 4);
    size_t right = from.width > 1 ? 4 : 0, below = from.height > 1 ? size_t(from.width) * 4 : 0;
    unsigned char* out = to.rgba.data();
    for (int y = 0; y < to.height; ++y) {
        const unsigned char* p = &from.rgba[size_t(2 * y) * from.width * 4];
        for (int x = 0; x < to.width; ++x, p += 8)
            for (int c = 0; c < 4; ++c)
                *out++ = static_cast<unsigned char>((p[c] + p[c + right] + p[c + below] + p[c + right + below] + 2) / 4);
    }
    return to;
}

// With a frame that repeats the outermost pixels, so that no neighbour on the page shows at the edges.
static std::vector<unsigned char> Framed(const Pixels& from) {
    size_t width = size_t(from.width) * 4, height = size_t(from.height); // in bytes, in rows
    std::vector<unsigned char> to((width + 8) * (height + 2));
    unsigned char* out = to.data() + 4;
    for (size_t y = 0; y < height + 2; ++y, out += width + 8) {
        std::memcpy(out, &from.rgba[std::clamp<size_t>(y, 1, height) * width - width], width);
        std::memcpy(out - 4, out, 4);
        std::memcpy(out + width, out + width - 4, 4);
    }
    return to;
}

PageCopy TextureAtlas::Place(const Pixels& pixels) {
    std::optional<AtlasRect> spot;
    size_t page = 0;
    while (!spot) {
        if (page == pages.size()) AddArray();
        spot = pages[page++]->Take(pixels.width + 2, pixels.height + 2);
    }
    PageCopy copy{pages[--page], {spot->x + 1, spot->y + 1, pixels.width, pixels.height}};
    for (copy.layer = int(page); copy.layer >= LayersOf(copy.array); ++copy.array) copy.layer -= LayersOf(copy.array);
    glActiveTexture(GL_TEXTURE0 + copy.array);
    glBindTexture(GL_TEXTURE_2D_ARRAY, arrays[copy.array]);
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, spot->x, spot->y, copy.layer, spot->width, spot->height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                    Framed(pixels).data());
    return copy;
}

// Smaller copies are for icons and portraits: a background is shown as it is, and a film has no time for them.
static bool HasSmaller(const Pixels& pixels) {
    constexpr int least = 48, most = 1024;
    return !pixels.isOpaque && std::min(pixels.width, pixels.height) >= least && std::max(pixels.width, pixels.height) <= most;
}

const PageCopy& TextureAtlas::Find(Region& region, float scale) {
    if (region.copies.empty()) {
        std::vector<bool> seen;
        for (int y = 0; y < region.height && !region.pixels.isOpaque; y += 4)
            for (int x = 0; x < region.width; x += 4)
                seen.push_back(region.Shows(std::min(x + 2, region.width - 1), std::min(y + 2, region.height - 1)));
        region.seen = std::move(seen);
        Pixels pixels = std::exchange(region.pixels, {});
        Multiply(pixels);
        while (pixels.width + 2 > Size || pixels.height + 2 > Size) pixels = Halved(pixels);
        region.copies.push_back(Place(pixels));
        while (HasSmaller(pixels)) region.copies.push_back(Place(pixels = Halved(pixels)));
        ++world->alive.pictures;
    }
    size_t copy = 0;
    for (; scale < 0.6f && copy + 1 < region.copies.size(); scale *= 2) ++copy;
    return region.copies[copy];
}

} // namespace engine
