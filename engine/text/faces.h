// Typefaces: which of them shows a character, how a run of text is shaped, and glyphs as small pictures.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include <unordered_map>

namespace engine {

// Rounded and Display put a rounded Latin face before the regular and the bold faces.
enum class Weight : unsigned char { Light, Regular, Bold, Rounded, Display };

// This is a shaped glyph, whose lengths are fractions of the font size.
struct Glyph {
    unsigned id;
    // This is the index of the first UTF-16 unit that it shows.
    int at;
    float advance, x, y;
};

struct GlyphLook {
    // This is the font size in pixels.
    float pixels;
    // This is the pen's offset, as a fraction of a pixel.
    float shift = 0;
    bool slanted = false;
    // This is the outline's width in pixels. With 0, the glyph itself is drawn.
    float outline = 0;
};

struct GlyphPicture {
    // This is null if the glyph is blank.
    Sprite sprite;
    // This is relative to the pen, in fractions of the font size.
    Rect place;
};

class Face;
// This is a fallback chain: the first face that has a character shows it.
using FaceOrder = std::vector<Face*>;

class Faces : public Singleton<Faces> {
  public:
    Faces();
    ~Faces() override;
    const FaceOrder& Order(Weight weight, std::string_view language);
    static Face& Pick(const FaceOrder& order, std::u16string_view character);
    // Returns the glyphs of a run of text in visual order, from left to right.
    std::vector<Glyph> Shape(const Face& face, std::u16string_view text, int begin, int end, bool leftward, std::string_view language);
    // Returns the rasterised glyph. The reference is valid until the next call.
    const GlyphPicture& Picture(Face& face, unsigned glyph, const GlyphLook& look);
    static bool IsColored(const Face& face);

  private:
    Face* Open(std::string_view file, int index, float stems);

    struct Tools;
    // Declared first, so that the library outlives its faces.
    std::unique_ptr<Tools> tools;
    std::vector<std::unique_ptr<Face>> faces;
    std::unordered_map<std::string, FaceOrder> orders;
    std::unordered_map<std::uint64_t, GlyphPicture> pictures;
};

} // namespace engine
