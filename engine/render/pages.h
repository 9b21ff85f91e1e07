// The pages in the graphics card on which all pictures and glyphs stand: layers of a few texture arrays, so that one call
// can draw them all in any order.
#pragma once
#include "engine/render/picture.h"

namespace engine {

class Pages {
  public:
    static constexpr int Size = 2048, MostArrays = 8;
    Pages() = default;
    Pages(const Pages&) = delete;
    ~Pages();
    void Place(Region& region); // if it has no place yet
    int ArrayCount() const { return int(arrays.size()); }
    void Use() const; // array n on texture unit n

  private:
    void AddArray();
    std::vector<unsigned> arrays;                // each with twice the layers of the one before: a full one never has to move
    std::vector<std::shared_ptr<Shelves>> pages; // of all arrays, in order
};

} // namespace engine
