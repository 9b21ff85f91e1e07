// Pictures. A sprite is a whole picture or a part of a sheet; whoever shows it keeps it, whatever pool lets go of it.
#pragma once
#include "engine/core/geometry.h"
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace engine {

struct Pixels { // four bytes a pixel, red first, from the top row down; not premultiplied
    int width = 0, height = 0;
    std::vector<unsigned char> rgba;
    bool isOpaque = false; // known to be, as a film's are: they are drawn without a look at each pixel
};

struct PictureError : std::runtime_error { // what is wrong with a picture
    using std::runtime_error::runtime_error;
};

// PNG and JPG. Plain functions, so a worker can do it: co_await OnWorker(ReadPicture, bytes). They throw PictureError.
Pixels ReadPicture(std::string bytes);
Pixels LoadPicture(std::string file);
std::string ToPng(const Pixels& pixels);
bool WritePng(const std::string& file, const Pixels& pixels);

class Sprite {
  public:
    Sprite() = default;
    static Sprite Of(Pixels pixels, std::string name = "", Edges border = {}); // an image made or loaded at run time
    Sprite Part(std::string name, Rect part, Edges border = {}) const; // of a sheet, in pixels from its lower left corner

    explicit operator bool() const { return bool(picture); }

    bool operator==(const Sprite&) const = default;
    const std::string& Name() const;
    Vec2 Size() const; // in pixels, which are canvas units
    Edges Border() const; // what keeps its size when the sprite is stretched
    bool Shows(Vec2 part) const; // can it be seen there? (0, 0) is its lower left corner, (1, 1) its upper right

  private:
    friend class Painter;
    friend class Pictures;
    friend class Quads;
    std::shared_ptr<const struct Picture> picture;
};

bool Parse(std::string_view path, Sprite& sprite); // a built-in one, or one of a loaded package
std::string Print(const Sprite& sprite);

} // namespace engine
