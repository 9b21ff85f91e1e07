/*
 * Moves pictures between SVG text, a plain vector of pixels and PNG bytes by means of librsvg and
 * cairo. Each operation wraps a bitmap's bytes in a short-lived cairo surface, draws or encodes
 * through it, and drops it again, so the vector stays the owner of the pixels. What librsvg
 * reports as an error leaves here as a ContentError.
 */
#include "tools/content/bitmap.h"
#include <cmath>
#include <librsvg/rsvg.h>
#include <memory>

namespace content {

namespace {

constexpr int BytesPerPixel = 4;

template <auto Free> struct Deleter {
    void operator()(auto* object) const { Free(object); }
};

using Surface = std::unique_ptr<cairo_surface_t, Deleter<cairo_surface_destroy>>;
using Context = std::unique_ptr<cairo_t, Deleter<cairo_destroy>>;

} // namespace

// Cairo asks for writable pixels even where it only reads them.
static Surface SurfaceOf(const Bitmap& bitmap) {
    // The surface borrows the vector's memory, so the bitmap must outlive it and its pixels must
    // not be resized meanwhile. Rows follow one another without padding.
    return Surface(cairo_image_surface_create_for_data(const_cast<unsigned char*>(bitmap.pixels.data()), CAIRO_FORMAT_ARGB32, bitmap.width,
                                                       bitmap.height, bitmap.width * BytesPerPixel));
}

[[noreturn]] static void Fail(const Path& file, GError* error) {
    std::string message = error ? error->message : "expected a drawing";
    // The message was copied above because this frees it; a null error is left alone.
    g_clear_error(&error);
    throw ContentError{file, 1, message};
}

Bitmap BlankBitmap(int width, int height) {
    // Zero bytes are transparent in premultiplied alpha. Widening before the product keeps large
    // sizes from overflowing int.
    return {width, height, std::vector<unsigned char>(size_t(width) * size_t(height) * BytesPerPixel)};
}

Bitmap RenderSvg(const std::string& svg, const Path& file, double scale) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, Deleter<g_object_unref>> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    if (!drawing) Fail(file, error);
    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height))
        throw ContentError{file, 1, "expected <svg> to have a width and a height"};

    // Rounding up keeps a partial last column or row: a width of 100.5 at scale 1 gives 101
    // pixels.
    Bitmap bitmap = BlankBitmap(int(std::ceil(width * scale)), int(std::ceil(height * scale)));
    Surface surface = SurfaceOf(bitmap);
    Context context(cairo_create(surface.get()));
    cairo_scale(context.get(), scale, scale);
    // This is in the drawing's own units, since the context already scales.
    RsvgRectangle whole{0, 0, width, height};
    if (!rsvg_handle_render_document(drawing.get(), context.get(), &whole, &error)) Fail(file, error);
    return bitmap;
}

void Paint(Bitmap& target, const Bitmap& source, Placement placement, double opacity) {
    Surface from = SurfaceOf(source), to = SurfaceOf(target);
    Context context(cairo_create(to.get()));
    // Cairo applies the later call first: with x = 10 and scale = 2, source column 5 lands at 20.
    cairo_translate(context.get(), placement.x, placement.y);
    cairo_scale(context.get(), placement.scale, placement.scale);
    cairo_set_source_surface(context.get(), from.get(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(context.get()), CAIRO_FILTER_BILINEAR);
    // Repeats the edge pixels outwards, so that filtering does not fade the borders into
    // transparency. They also cover any part of the target beyond the source.
    cairo_pattern_set_extend(cairo_get_source(context.get()), CAIRO_EXTEND_PAD);
    cairo_paint_with_alpha(context.get(), opacity);
}

std::string EncodePng(const Bitmap& bitmap) {
    std::string png;
    // Cairo hands over the PNG in pieces. Without captures the lambda converts to a C callback, so
    // the string travels through the void pointer.
    auto append = [](void* text, const unsigned char* bytes, unsigned count) {
        static_cast<std::string*>(text)->append(reinterpret_cast<const char*>(bytes), count);
        return CAIRO_STATUS_SUCCESS;
    };
    cairo_surface_write_to_png_stream(SurfaceOf(bitmap).get(), append, &png);
    return png;
}

} // namespace content
