#include "engine/render/texture_atlas.h"
#include "engine/core/world.h"
#include "engine/render/pixel_buffers.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstdint>
#include <cstring>
#include <malloc.h>
#include <utility>

namespace engine {

constexpr int MaxSharedPixels = 512 * 512;
constexpr int BorderWidth = 1;
// The heap is trimmed after so many bytes have been released. The frames of a film, which come and go all the time, are fewer.
constexpr size_t HeapTrimThreshold = 24 << 20;

TextureAtlas::TextureAtlas() {
    const auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    format = extensions && std::strstr(extensions, "GL_EXT_texture_format_BGRA8888") ? BgraFormat : GL_RGBA;
}

TextureAtlas::~TextureAtlas() {
    for (const auto& page : pages) glDeleteTextures(1, &page->texture);
}

std::shared_ptr<AtlasPage> TextureAtlas::AddPage(int width, int height) {
    auto page = std::make_shared<AtlasPage>(0, width, height);
    glGenTextures(1, &page->texture);
    glBindTexture(GL_TEXTURE_2D, page->texture);
    glTexImage2D(GL_TEXTURE_2D, 0, int(format), width, height, 0, format, GL_UNSIGNED_BYTE, nullptr);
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
    if (peakBytes - bytes < HeapTrimThreshold) return;
    peakBytes = bytes;
    malloc_trim(0);
}

// Pixels that are read as whole numbers can be handled several at a time.
static std::uint32_t LoadPixel(const unsigned char* from) {
    std::uint32_t pixel = 0;
    std::memcpy(&pixel, from, sizeof(pixel));
    return pixel;
}

static bool IsOpaque(const Pixels& pixels) {
    if (pixels.isOpaque) return true;
    constexpr std::uint32_t AlphaMask = 0xFF000000; // The first byte in memory is the lowest.
    // The inner loop has no way out, as it would then have to look at each pixel alone.
    size_t rowBytes = size_t(pixels.width) * 4;
    for (size_t row = 0; row < pixels.rgba.size(); row += rowBytes) {
        const unsigned char* first = &pixels.rgba[row];
        std::uint32_t common = AlphaMask;
        for (size_t i = 0; i < rowBytes; i += 4) common &= LoadPixel(first + i);
        if (common != AlphaMask) return false;
    }
    return true;
}

static bool HasClearEdges(const Pixels& pixels) {
    constexpr int MaxInvisibleAlpha = 4; // Painted glows seldom end in exactly 0.
    auto isClear = [&](int x, int y) { return pixels.rgba[(size_t(y) * pixels.width + x) * 4 + 3] <= MaxInvisibleAlpha; };
    for (int x = 0; x < pixels.width; ++x)
        if (!isClear(x, 0) || !isClear(x, pixels.height - 1)) return false;
    for (int y = 0; y < pixels.height; ++y)
        if (!isClear(0, y) || !isClear(pixels.width - 1, y)) return false;
    return true;
}

// Premultiplied alpha keeps transparent texels from tinting their neighbours under linear filtering.
static void PremultiplyAlpha(Pixels& pixels) {
    for (size_t i = 0; i < pixels.rgba.size(); i += 4) {
        unsigned char alpha = pixels.rgba[i + 3];
        if (alpha == 255) continue; // As most pixels are.
        for (size_t c = i; c < i + 3; ++c) pixels.rgba[c] = static_cast<unsigned char>((pixels.rgba[c] * alpha + 127) / 255);
    }
}

static void SwapRedAndBlue(Pixels& pixels) {
    constexpr std::uint32_t GreenAndAlpha = 0xFF00FF00, LowestByte = 0xFF;
    unsigned char* first = pixels.rgba.data();
    for (size_t i = 0, size = pixels.rgba.size(); i < size; i += 4) {
        std::uint32_t pixel = LoadPixel(first + i);
        std::uint32_t swapped = (pixel & GreenAndAlpha) | (pixel >> 16 & LowestByte) | (pixel & LowestByte) << 16;
        std::memcpy(first + i, &swapped, sizeof(swapped));
    }
}

// Returns the alpha of each block's middle pixel.
static std::vector<unsigned char> FindBlockAlphas(Region& region) {
    constexpr int BlockSize = Region::BlockSize, Middle = BlockSize / 2;
    std::vector<unsigned char> blockAlphas;
    for (int y = 0; y < region.height; y += BlockSize)
        for (int x = 0; x < region.width; x += BlockSize)
            blockAlphas.push_back(region.AlphaAt(std::min(x + Middle, region.width - 1), std::min(y + Middle, region.height - 1)));
    return blockAlphas;
}

static bool IsPartOpaque(const Pixels& pixels, const AtlasRect& part) {
    if (part.x < 0 || part.y < 0 || part.x + part.width > pixels.width || part.y + part.height > pixels.height) return false;
    for (int y = part.y; y < part.y + part.height; ++y)
        for (int x = part.x; x < part.x + part.width; ++x)
            if (pixels.rgba[(size_t(y) * pixels.width + x) * 4 + 3] != 255) return false;
    return true;
}

// Grows a rectangle from the middle in all directions for as long as its pixels are opaque.
static AtlasRect FindOpaqueCore(const Pixels& pixels) {
    AtlasRect core{pixels.width / 2, pixels.height / 2, 1, 1};
    if (!IsPartOpaque(pixels, core)) return {};
    for (bool hasGrown = true; hasGrown;) {
        bool left = IsPartOpaque(pixels, {core.x - 1, core.y, 1, core.height});
        bool right = IsPartOpaque(pixels, {core.x + core.width, core.y, 1, core.height});
        core = {core.x - left, core.y, core.width + left + right, core.height};
        bool above = IsPartOpaque(pixels, {core.x, core.y - 1, core.width, 1});
        bool below = IsPartOpaque(pixels, {core.x, core.y + core.height, core.width, 1});
        core = {core.x, core.y - above, core.width, core.height + above + below};
        hasGrown = left || right || above || below;
    }
    return core;
}

// Averages blocks of 2 x 2 pixels. The result replaces its source from the beginning on, where all has been read.
static void Halve(Pixels& pixels) {
    int width = std::max(1, pixels.width / 2), height = std::max(1, pixels.height / 2);
    size_t right = pixels.width > 1 ? 4 : 0, below = pixels.height > 1 ? size_t(pixels.width) * 4 : 0;
    unsigned char* target = pixels.rgba.data();
    for (int y = 0; y < height; ++y) {
        const unsigned char* p = &pixels.rgba[size_t(2 * y) * pixels.width * 4]; // The upper left pixel of a block.
        for (int x = 0; x < width; ++x, p += 8)
            for (int c = 0; c < 4; ++c)
                *target++ = static_cast<unsigned char>((p[c] + p[c + right] + p[c + below] + p[c + right + below] + 2) / 4);
    }
    pixels.width = width;
    pixels.height = height;
    pixels.rgba.resize(size_t(width) * height * 4);
}

// Copies the pixels and adds a border that repeats the outermost ones, so that linear filtering at the edges does not read a neighbour
// on the page. The buffer only grows, since clearing a new one would take longer than the copy.
static void CopyWithBorder(const Pixels& source, std::vector<unsigned char>& buffer) {
    constexpr size_t PixelBytes = 4;
    size_t rowBytes = size_t(source.width) * PixelBytes, borderedRowBytes = rowBytes + 2 * PixelBytes, rowCount = size_t(source.height);
    buffer.resize(std::max(buffer.size(), borderedRowBytes * (rowCount + 2)));
    unsigned char* row = buffer.data() + PixelBytes;
    for (size_t y = 0; y < rowCount + 2; ++y) {
        size_t sourceRow = std::clamp<size_t>(y, 1, rowCount) - 1;
        std::memcpy(row, &source.rgba[sourceRow * rowBytes], rowBytes);
        std::memcpy(row - PixelBytes, row, PixelBytes);
        std::memcpy(row + rowBytes, row + rowBytes - PixelBytes, PixelBytes);
        row += borderedRowBytes;
    }
}

void TextureAtlas::Write(const AtlasPage& page, const AtlasRect& rect, const std::vector<unsigned char>& pixels) const {
    glBindTexture(GL_TEXTURE_2D, page.texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, rect.x, rect.y, rect.width, rect.height, format, GL_UNSIGNED_BYTE, pixels.data());
}

MipLevel TextureAtlas::StoreOnSharedPage(const Pixels& pixels) {
    for (size_t i = 0;; ++i) {
        if (i == pages.size()) AddPage(Size, Size)->packer.emplace(Size);
        if (!pages[i]->packer) continue;
        std::optional<AtlasRect> bordered = pages[i]->packer->Allocate(pixels.width + 2 * BorderWidth, pixels.height + 2 * BorderWidth);
        if (!bordered) continue;
        CopyWithBorder(pixels, borderedPixels);
        Write(*pages[i], *bordered, borderedPixels);
        return {pages[i], {bordered->x + BorderWidth, bordered->y + BorderWidth, pixels.width, pixels.height}};
    }
}

MipLevel TextureAtlas::Store(const Pixels& pixels) {
    bool isSmall = pixels.width * pixels.height <= MaxSharedPixels && std::max(pixels.width, pixels.height) <= Size / 2;
    if (isSmall) return StoreOnSharedPage(pixels);
    MipLevel level{AddPage(pixels.width, pixels.height), {0, 0, pixels.width, pixels.height}};
    Write(*level.page, level.rect, pixels.rgba);
    return level;
}

// Icons and portraits are often shown smaller than they are. Backgrounds are not, and the frames of a film leave no time for mip levels.
static bool NeedsSmallerLevel(const Pixels& pixels) {
    constexpr int MinSide = 48, MaxSide = 1024;
    return !pixels.isOpaque && std::min(pixels.width, pixels.height) >= MinSide && std::max(pixels.width, pixels.height) <= MaxSide;
}

void TextureAtlas::Upload(Region& region) {
    region.TakeDeferredPixels();
    region.isOpaque = IsOpaque(region.pixels);
    if (!region.isOpaque) {
        region.blockAlphas = FindBlockAlphas(region);
        region.opaqueCore = FindOpaqueCore(region.pixels);
        region.hasClearEdges = HasClearEdges(region.pixels);
    }
    Pixels pixels = std::exchange(region.pixels, {});
    if (!region.isOpaque) PremultiplyAlpha(pixels);
    if (format == BgraFormat) SwapRedAndBlue(pixels);
    while (pixels.width > Size || pixels.height > Size) Halve(pixels);
    region.mipLevels.push_back(Store(pixels));
    while (NeedsSmallerLevel(pixels)) {
        Halve(pixels);
        region.mipLevels.push_back(Store(pixels));
    }
    if (pixels.isOpaque) PixelBuffers::Return(std::move(pixels.rgba));
    ++world->alive.pictures;
}

const MipLevel& TextureAtlas::Find(Region& region, float scale) {
    if (region.mipLevels.empty()) Upload(region);
    constexpr float MinScale = 0.6f; // Below this scale, the next smaller level looks better.
    size_t level = 0;
    while (scale < MinScale && level + 1 < region.mipLevels.size()) {
        scale *= 2;
        ++level;
    }
    return region.mipLevels[level];
}

} // namespace engine
