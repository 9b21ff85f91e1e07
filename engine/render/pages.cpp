/*
 * Gives each picture a spot on a page, and uploads its pixels there with a frame one pixel wide.
 * Pages are numbered through all the arrays, and Place turns such a number into an array and a
 * layer; this works only as long as AddArray appends one packer for each layer, in order. Once a
 * picture is placed, its pixels in memory are gone, and only a coarse grid of what can be seen
 * remains.
 */
#include "engine/render/pages.h"
#include "engine/core/log.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstring>

namespace engine {

constexpr int FirstLayers = 2;
// Gives 2, 4, 8 and so on.
constexpr int LayersOf(int array) { return FirstLayers << array; }

Pages::~Pages() { glDeleteTextures(GLsizei(arrays.size()), arrays.data()); }

void Pages::AddArray() {
    // Has to be read before the new array is appended, since ArrayCount() then counts it. Further
    // down, ArrayCount() - 1 is the new array's own index.
    int layers = LayersOf(ArrayCount());
    glGenTextures(1, &arrays.emplace_back());
    glActiveTexture(GL_TEXTURE0 + ArrayCount() - 1);
    glBindTexture(GL_TEXTURE_2D_ARRAY, arrays.back());
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, Size, Size, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    while (layers--) pages.push_back(std::make_shared<Shelves>(Size));
}
// Place and AddArray bind an array to the same unit as this does, so they leave these bindings
// intact.
void Pages::Use() const {
    for (int i = 0; i < ArrayCount(); ++i) {
        glActiveTexture(GL_TEXTURE0 + i);
        glBindTexture(GL_TEXTURE_2D_ARRAY, arrays[i]);
    }
}

// Half as large each way.
static Pixels Halved(const Pixels& from) {
    // An odd last column or row is dropped: 5 pixels become 2.
    Pixels to{from.width / 2, from.height / 2, {}};
    to.rgba.resize(size_t(to.width) * to.height * 4);
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x)
            for (int c = 0; c < 4; ++c) {
                const unsigned char* p = &from.rgba[(size_t(2 * y) * from.width + 2 * x) * 4 + c];
                // Averages two neighbours in this row and the two below them. The 2 rounds to the
                // nearest value.
                to.rgba[(size_t(y) * to.width + x) * 4 + c] = (p[0] + p[4] + p[from.width * 4] + p[from.width * 4 + 4] + 2) / 4;
            }
    return to;
}

// With the alpha multiplied in, so that what cannot be seen gives no colour to the pixels beside it; and with a frame that
// repeats the outermost pixels, so that no neighbour on the page shows at the edges.
static std::vector<unsigned char> Framed(const Pixels& from) {
    size_t width = size_t(from.width) * 4, height = size_t(from.height); // in bytes, in rows
    std::vector<unsigned char> to((width + 8) * (height + 2));
    unsigned char* out = to.data() + 4;
    for (size_t y = 0; y < height + 2; ++y, out += width + 8) {
        // The clamp repeats the first and the last row: y = 0 and y = 1 both give row 0, and y =
        // height + 1 gives row height - 1.
        const unsigned char* row = &from.rgba[std::clamp<size_t>(y, 1, height) * width - width];
        if (from.isOpaque) std::memcpy(out, row, width);
        else
            for (size_t x = 0; x < width; x += 4) {
                for (size_t c = 0; c < 3; ++c) out[x + c] = (row[x + c] * row[x + 3] + 127) / 255;
                out[x + 3] = row[x + 3];
            }
        // Copies the outermost pixels sideways. In the repeated rows this fills the corners of the
        // frame too.
        std::memcpy(out - 4, out, 4);
        std::memcpy(out + width, out + width - 4, 4);
    }
    return to;
}

void Pages::Place(Region& region) {
    if (region.page) return;
    // One sample near the middle of each block of 4 x 4 pixels, held within the picture: a width
    // of 10 is sampled at 2, 6 and 9. An opaque picture leaves the list empty. This has to come
    // before the pixels are moved away.
    std::vector<bool> seen;
    for (int y = 0; y < region.height && !region.pixels.isOpaque; y += 4)
        for (int x = 0; x < region.width; x += 4)
            seen.push_back(region.Shows(std::min(x + 2, region.width - 1), std::min(y + 2, region.height - 1)));
    region.seen = std::move(seen);
    // The region keeps its full width and height even if the pixels are halved below: 3000 x 1000
    // is stored as 1500 x 500.
    Pixels pixels = std::move(region.pixels);
    region.pixels = {};
    while (pixels.width + 2 > Size || pixels.height + 2 > Size) pixels = Halved(pixels);

    std::optional<Spot> spot;
    // Each search begins at the first page, so space left on older pages is used before an array
    // is added.
    size_t page = 0;
    while (!spot) {
        if (page == pages.size()) AddArray();
        spot = pages[page++]->Take(pixels.width + 2, pixels.height + 2);
    }
    region.page = pages[--page];
    region.spot = {spot->x + 1, spot->y + 1, pixels.width, pixels.height};
    // Page 7, for example, is past the 2 layers of array 0 (5 remain) and the 4 of array 1 (1
    // remains), so it is layer 1 of array 2. The count relies on region.array being 0 at the
    // start.
    for (region.layer = int(page); region.layer >= LayersOf(region.array); ++region.array) region.layer -= LayersOf(region.array);
    glActiveTexture(GL_TEXTURE0 + region.array);
    glBindTexture(GL_TEXTURE_2D_ARRAY, arrays[region.array]);
    // Uploads to the whole spot, frame included, whereas region.spot leaves the frame out.
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, spot->x, spot->y, region.layer, spot->width, spot->height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                    Framed(pixels).data());
}

} // namespace engine
