// Pixels: rendered from SVG, painted onto one another, and encoded as PNG.
#pragma once
#include "tools/content/content_builder.h"

namespace content {

// Four bytes a pixel, blue first, with premultiplied alpha.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<unsigned char> pixels;
};

// Says where a bitmap is painted: it is scaled, and then its top left corner is moved to (x, y).
struct Placement {
    double x = 0, y = 0, scale = 1;
};

// Returns a transparent bitmap.
Bitmap BlankBitmap(int width, int height);
// Renders a self-contained drawing at `scale` times its own size. Throws ContentError, which names `file`.
Bitmap RenderSvg(const std::string& svg, const Path& file, double scale = 1);
// Paints `source` over `target` with bilinear filtering.
void Paint(Bitmap& target, const Bitmap& source, Placement placement, double opacity = 1);
std::string EncodePng(const Bitmap& bitmap);

} // namespace content
