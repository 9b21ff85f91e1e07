// A picture file that is decoded later. A layout needs its size at once, but its pixels only when it is drawn. A worker decodes it in
// the meantime, so that a layout with many pictures opens without a long frame.
#pragma once
#include "engine/render/sprite.h"
#include <mutex>

namespace engine {

struct PictureSize {
    int width = 0, height = 0;
};

// Reads only the file's header. Throws PictureError.
PictureSize ReadPictureSize(const std::string& bytes);

class DeferredPixels {
  public:
    // Throws PictureError if the header is damaged.
    DeferredPixels(std::string name, std::string fileBytes);

    // Decodes the file if that has not been done. Any thread may call it; a second caller waits for the first.
    void Decode();
    // Decodes the file if that has not been done, and moves its pixels out, so it may be called once. A damaged file gives transparent
    // pixels and a warning.
    Pixels Take();

    const PictureSize size;

  private:
    std::string name, fileBytes, failure;
    std::once_flag decoding;
    Pixels pixels;
};

} // namespace engine
