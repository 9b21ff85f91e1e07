/*
 * Decodes a picture at most once, whether a worker or Take gets there first.
 */
#include "engine/render/deferred_pixels.h"
#include "engine/core/log.h"

namespace engine {

constexpr size_t BytesPerPixel = 4;

// The member size is declared first, so the header is read before the bytes are moved away.
DeferredPixels::DeferredPixels(std::string name, std::string fileBytes)
    : size(ReadPictureSize(fileBytes)), name(std::move(name)), fileBytes(std::move(fileBytes)) {}

void DeferredPixels::Decode() {
    std::call_once(decoding, [this] {
        try {
            pixels = ReadPicture(std::move(fileBytes));
        } catch (const PictureError& error) {
            // An exception that left call_once would let a later call decode again, with the bytes
            // already moved away.
            failure = error.what();
            pixels = {size.width, size.height, std::vector<unsigned char>(BytesPerPixel * size.width * size.height)};
        }
    });
}

Pixels DeferredPixels::Take() {
    Decode();
    if (!failure.empty()) Log(LogLevel::Warning, "a placeholder for \"" + name + "\": " + failure);
    return std::move(pixels);
}

} // namespace engine
