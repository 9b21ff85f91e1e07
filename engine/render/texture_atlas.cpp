#include "engine/render/texture_atlas.h"
#include "engine/core/world.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstring>
#include <malloc.h>
#include <utility>

namespace engine {

constexpr int MostSharedPixels = 512 * 512;
constexpr int FrameWidth = 1;
constexpr size_t LargeRelease = 24 << 20; // More than the frames of a film, which come and go all the time.

TextureAtlas::~TextureAtlas() {
    for (const auto& page : pages) glDeleteTextures(1, &page->texture);
}

std::shared_ptr<AtlasPage> TextureAtlas::AddPage(int width, int height) {
    auto page = std::make_shared<AtlasPage>(0, width, height);
    glGenTextures(1, &page->texture);
    glBindTexture(GL_TEXTURE_2D, page->texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return pages.emplace_back(std::move(page));
}

void TextureAtlas::ReleaseUnusedPages() {
    std::erase_if(pages, [](const std::shared_ptr<AtlasPage>& page) {
        if (page.use_count() > 1) return false;
        glDeleteTextures(1, &page->texture);
        return true;
    });
    TrimHeapAfterLargeRelease();
}

// A software driver keeps textures on the C library's heap, which holds on to freed memory unless it is told otherwise.
void TextureAtlas::TrimHeapAfterLargeRelease() {
    size_t bytes = 0;
    for (const auto& page : pages) bytes += size_t(page->width) * page->height * 4;
    peakBytes = std::max(peakBytes, bytes);
    if (peakBytes - bytes < LargeRelease) return;
    peakBytes = bytes;
    malloc_trim(0);
}

static bool IsOpaque(const Pixels& pixels) {
    if (pixels.isOpaque) return true;
    for (size_t alpha = 3; alpha < pixels.rgba.size(); alpha += 4)
        if (pixels.rgba[alpha] != 255) return false;
    return true;
}

// Premultiplied alpha keeps transparent texels from tinting their neighbours under linear filtering.
static void PremultiplyAlpha(Pixels& pixels) {
    for (size_t i = 0; i < pixels.rgba.size(); i += 4)
        for (size_t c = i; c < i + 3; ++c) pixels.rgba[c] = static_cast<unsigned char>((pixels.rgba[c] * pixels.rgba[i + 3] + 127) / 255);
}

// Returns for each block of 4 x 4 pixels whether its middle can be seen.
static std::vector<bool> VisibleBlocks(Region& region) {
    std::vector<bool> seen;
    for (int y = 0; y < region.height; y += 4)
        for (int x = 0; x < region.width; x += 4)
            seen.push_back(region.Shows(std::min(x + 2, region.width - 1), std::min(y + 2, region.height - 1)));
    return seen;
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
    size_t width = size_t(from.width) * 4, height = size_t(from.height); // The width is in bytes, and the height in rows.
    std::vector<unsigned char> to((width + 8) * (height + 2));
    unsigned char* out = to.data() + 4;
    for (size_t y = 0; y < height + 2; ++y, out += width + 8) {
        std::memcpy(out, &from.rgba[std::clamp<size_t>(y, 1, height) * width - width], width);
        std::memcpy(out - 4, out, 4);
        std::memcpy(out + width, out + width - 4, 4);
    }
    return to;
}

static void Write(const AtlasPage& page, const AtlasRect& spot, const std::vector<unsigned char>& rgba) {
    glBindTexture(GL_TEXTURE_2D, page.texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, spot.x, spot.y, spot.width, spot.height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
}

PageCopy TextureAtlas::PlaceOnSharedPage(const Pixels& pixels) {
    for (size_t i = 0;; ++i) {
        if (i == pages.size()) AddPage(Size, Size)->packer.emplace(Size);
        if (!pages[i]->packer) continue;
        std::optional<AtlasRect> framed = pages[i]->packer->Take(pixels.width + 2 * FrameWidth, pixels.height + 2 * FrameWidth);
        if (!framed) continue;
        Write(*pages[i], *framed, Framed(pixels));
        return {pages[i], {framed->x + FrameWidth, framed->y + FrameWidth, pixels.width, pixels.height}};
    }
}

PageCopy TextureAtlas::Place(const Pixels& pixels) {
    bool isSmall = pixels.width * pixels.height <= MostSharedPixels && std::max(pixels.width, pixels.height) <= Size / 2;
    if (isSmall) return PlaceOnSharedPage(pixels);
    PageCopy copy{AddPage(pixels.width, pixels.height), {0, 0, pixels.width, pixels.height}};
    Write(*copy.page, copy.spot, pixels.rgba);
    return copy;
}

// Smaller copies are for icons and portraits: a background is shown as it is, and a film has no time for them.
static bool HasSmaller(const Pixels& pixels) {
    constexpr int least = 48, most = 1024;
    return !pixels.isOpaque && std::min(pixels.width, pixels.height) >= least && std::max(pixels.width, pixels.height) <= most;
}

void TextureAtlas::Upload(Region& region) {
    region.TakeDeferredPixels();
    region.isOpaque = IsOpaque(region.pixels);
    if (!region.isOpaque) region.seen = VisibleBlocks(region);
    Pixels pixels = std::exchange(region.pixels, {});
    if (!region.isOpaque) PremultiplyAlpha(pixels);
    while (pixels.width > Size || pixels.height > Size) pixels = Halved(pixels);
    region.copies.push_back(Place(pixels));
    while (HasSmaller(pixels)) {
        pixels = Halved(pixels);
        region.copies.push_back(Place(pixels));
    }
    ++world->alive.pictures;
}

const PageCopy& TextureAtlas::Find(Region& region, float scale) {
    if (region.copies.empty()) Upload(region);
    size_t copy = 0;
    for (; scale < 0.6f && copy + 1 < region.copies.size(); scale *= 2) ++copy;
    return region.copies[copy];
}

} // namespace engine
