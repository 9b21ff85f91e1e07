// A sprite is a whole picture, or a part of a sheet. Copies share their pixels, which live as long as the last copy.
#pragma once
#include "engine/core/geometry.h"
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace engine {

// RGBA pixels, four bytes each, from the top row down. Alpha is not premultiplied.
struct Pixels {
    int width = 0, height = 0;
    std::vector<unsigned char> rgba;
    // If it is set, all pixels are opaque, as a video's are, and need not be examined.
    bool isOpaque = false;
};

// The reason why a picture cannot be read.
struct PictureError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// These read PNG and JPG, and throw PictureError. A worker can run them: co_await OnWorker(ReadPicture, bytes).
Pixels ReadPicture(std::string bytes);
Pixels LoadPicture(std::string file);
// Throws PictureError.
std::string ToPng(const Pixels& pixels);
// Returns whether the file has been written.
bool WritePng(const std::string& file, const Pixels& pixels);

class Sprite {
  public:
    Sprite() = default;
    // Makes a sprite of an image that was made or loaded at run time.
    static Sprite Of(Pixels pixels, std::string name = "", Edges border = {});
    // Returns a part of a sheet, given in pixels from its lower left corner.
    Sprite Part(std::string name, Rect part, Edges border = {}) const;

    explicit operator bool() const { return bool(picture); }

    bool operator==(const Sprite&) const = default;
    const std::string& Name() const;
    // Returns the size in pixels, which are canvas units.
    Vec2 Size() const;
    // Returns the nine-slice border, which keeps its size when the sprite is stretched.
    Edges Border() const;

  private:
    friend class Painter;
    friend class Pictures;
    friend class Quads;
    std::shared_ptr<const struct Picture> picture;
};

// Finds a built-in sprite, or one of a loaded package.
bool Parse(std::string_view path, Sprite& sprite);
std::string Print(const Sprite& sprite);

} // namespace engine
