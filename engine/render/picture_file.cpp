/*
 * Converts between picture files in memory and rows of RGBA bytes. The first bytes of a file
 * choose the decoder, and the size in its header is checked before the pixels are allocated. The
 * state of both C libraries sits in structs whose destructors release it, so a failure can be
 * thrown as a PictureError from any step after they are set up.
 */
#include "engine/data/files.h"
#include "engine/render/deferred_pixels.h"
#include <csetjmp>
#include <cstdio>
#include <png.h>
// After <cstdio>: it needs FILE.
#include <jpeglib.h>

namespace engine {

// The limit is on the product, 64 MiB of RGBA, so a long narrow picture of 16384 x 1024 is still
// taken.
constexpr long MaxPixels = 4096 * 4096; // A larger picture is refused before memory is allocated for it.

static void ThrowUnless(bool condition, const char* problem) {
    if (!condition) throw PictureError(problem);
}

static PictureSize CheckedSize(long width, long height) {
    // Dividing avoids a product that could overflow, and height > 0 is tested first, so the
    // divisor is never 0. A width of 5000 passes with a height of 3355 but not with 3356.
    ThrowUnless(width > 0 && height > 0 && width <= MaxPixels / height, "a picture of this size is not taken");
    return {int(width), int(height)};
}

static Pixels AllocatePixels(long width, long height) {
    CheckedSize(width, height);
    return {int(width), int(height), std::vector<unsigned char>(size_t(width) * height * 4)};
}

namespace {
struct PngImage : png_image {
    // All other fields have to be zero, and the library refuses an image whose version is not set.
    PngImage() : png_image{} { version = PNG_IMAGE_VERSION; }

    ~PngImage() { png_image_free(this); }
};

struct JpegReader : jpeg_decompress_struct {
    jpeg_error_mgr errors;
    std::jmp_buf failed;

    JpegReader() {
        // Has to be in place before jpeg_create_decompress, which may already report an error.
        err = jpeg_std_error(&errors);
        // The library's own handler ends the process, and a replacement must not return. The cast
        // works because the library's struct is the base at the start of this one.
        errors.error_exit = [](j_common_ptr reader) { std::longjmp(reinterpret_cast<JpegReader*>(reader)->failed, 1); };
        errors.output_message = [](j_common_ptr) {};
        // A negative level is a warning about damaged data.
        errors.emit_message = [](j_common_ptr reader, int level) {
            // Without this jump the library would go on and fill in what is missing, and a
            // truncated file would pass as a picture.
            if (level < 0) std::longjmp(reinterpret_cast<JpegReader*>(reader)->failed, 1);
        };
    }

    ~JpegReader() { jpeg_destroy_decompress(this); }

    // The library reports an error by a long jump, so these two functions must hold no object with a destructor.
    bool Open(const std::string& bytes) {
        // Each function sets its own target, because a jump into one that has already returned is
        // undefined.
        if (setjmp(failed)) return false;
        jpeg_create_decompress(this);
        // The bytes are not copied, so the string has to outlive the reader.
        jpeg_mem_src(this, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
        return jpeg_read_header(this, TRUE) == JPEG_HEADER_OK;
    }

    bool Read(unsigned char* rgba) {
        if (setjmp(failed)) return false;
        // Has to stand between reading the header, which sets a default, and starting to
        // decompress. This format also fills the alpha with 255.
        out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(this);
        while (output_scanline < output_height) {
            unsigned char* row = rgba + size_t(output_scanline) * output_width * 4;
            // Advances output_scanline, which ends the loop.
            jpeg_read_scanlines(this, &row, 1);
        }
        return true;
    }
};
} // namespace

static Pixels DecodePng(const std::string& bytes) {
    PngImage image;
    ThrowUnless(png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()), image.message);
    // Whatever the file holds, grey, palette or 16 bits, is converted to four bytes for each
    // pixel.
    image.format = PNG_FORMAT_RGBA;
    Pixels pixels = AllocatePixels(image.width, image.height);
    // A stride of 0 means that the rows follow each other without gaps, as they were allocated.
    ThrowUnless(png_image_finish_read(&image, nullptr, pixels.rgba.data(), 0, nullptr), image.message);
    return pixels;
}

static Pixels DecodeJpeg(const std::string& bytes) {
    JpegReader reader;
    ThrowUnless(reader.Open(bytes), "a damaged JPG picture");
    // No scaling is requested, so the size in the header is also the output size by which Read
    // steps through the rows.
    Pixels pixels = AllocatePixels(reader.image_width, reader.image_height);
    ThrowUnless(reader.Read(pixels.rgba.data()), "a damaged JPG picture");
    return pixels;
}

// Returns false for a JPG file, and throws for any other.
static bool IsPng(const std::string& bytes) {
    if (bytes.starts_with("\x89PNG")) return true;
    // Bytes too short for either signature, even none at all, end up here and throw.
    ThrowUnless(bytes.starts_with("\xFF\xD8"), "neither a PNG nor a JPG picture");
    return false;
}

Pixels ReadPicture(std::string bytes) { return IsPng(bytes) ? DecodePng(bytes) : DecodeJpeg(bytes); }

// Reads just the header, so it is much cheaper than decoding the picture.
PictureSize ReadPictureSize(const std::string& bytes) {
    if (IsPng(bytes)) {
        PngImage image;
        ThrowUnless(png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()), image.message);
        return CheckedSize(image.width, image.height);
    }
    JpegReader reader;
    ThrowUnless(reader.Open(bytes), "a damaged JPG picture");
    return CheckedSize(reader.image_width, reader.image_height);
}

Pixels LoadPicture(std::string file) {
    std::optional<std::string> bytes = ReadFile(file);
    // A missing file throws the same type as a damaged one, so callers can catch both together.
    if (!bytes) throw PictureError("no picture " + file);
    return ReadPicture(*bytes);
}

std::string ToPng(const Pixels& pixels) {
    std::vector<unsigned char> rgb; // An opaque picture needs no alpha channel.
    if (pixels.isOpaque)
        for (size_t i = 0; i < pixels.rgba.size(); i += 4) rgb.insert(rgb.end(), &pixels.rgba[i], &pixels.rgba[i] + 3);
    PngImage image;
    image.width = pixels.width;
    image.height = pixels.height;
    image.format = pixels.isOpaque ? PNG_FORMAT_RGB : PNG_FORMAT_RGBA;
    const void* rows = pixels.isOpaque ? rgb.data() : pixels.rgba.data();
    // An upper bound computed from the size and format, which therefore have to be set first.
    // Writing replaces it by the true size, to which the string is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, 0);
    ThrowUnless(png_image_write_to_memory(&image, bytes.data(), &size, 0, rows, 0, nullptr), image.message);
    bytes.resize(size);
    return bytes;
}

// Only a FileError turns into false; any other exception goes on to the caller.
bool WritePng(const std::string& file, const Pixels& pixels) try {
    WriteFile(file, ToPng(pixels));
    return true;
} catch (const FileError&) {
    return false;
}

} // namespace engine
