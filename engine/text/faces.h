// Font faces: chooses the face for each character, shapes runs of text into glyphs, and rasterises glyphs.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include <unordered_map>

namespace engine {

// Rounded and Display put a rounded Latin face before the regular and the bold faces.
enum class Weight : unsigned char { Light, Regular, Bold, Rounded, Display };

// Holds a glyph as it comes from shaping. Its lengths are fractions of the font size.
struct Glyph {
    unsigned id;
    // Holds the index of the first UTF-16 unit that the glyph shows.
    int firstUnit;
    float advance, x, y;
};

// Says how a glyph is rasterised. All lengths are in pixels.
struct GlyphLook {
    float fontSize;
    // Says how far the pen stands to the right of a whole pixel.
    float subpixelOffset = 0;
    bool slanted = false;
    // With a width above 0, the glyph is widened by it on all sides, to stand behind the glyph itself.
    float outlineWidth = 0;
};

struct GlyphPicture {
    // The sprite is null if the glyph is blank.
    Sprite sprite;
    // The bounds are relative to the pen, in fractions of the font size.
    Rect bounds;
};

class Face;
// Lists faces as a fallback chain: the first one that has a character shows it.
using FaceOrder = std::vector<Face*>;

class Faces : public Singleton<Faces> {
  public:
    Faces();
    ~Faces() override;
    // Returns the fallback chain for texts of this language.
    const FaceOrder& Order(Weight weight, std::string_view language);
    // Returns the face that shows the character, which is a grapheme cluster.
    static Face& Pick(const FaceOrder& order, std::u16string_view character);
    // Returns the glyphs of a run of text in visual order, from left to right.
    std::vector<Glyph> Shape(const Face& face, std::u16string_view text, int begin, int end, bool leftward, std::string_view language);
    // Returns the rasterised glyph. The reference is valid until the next call.
    const GlyphPicture& Picture(Face& face, unsigned glyph, const GlyphLook& look);
    static bool IsColored(const Face& face);

  private:
    Face* Open(std::string_view file, int indexInFile, float emboldening, bool isForLettersOnly = false);

    struct Libraries;
    // This member comes first, so that the libraries outlive the faces.
    std::unique_ptr<Libraries> libraries;
    std::vector<std::unique_ptr<Face>> faces;
    std::unordered_map<std::string, FaceOrder> orders;
    std::unordered_map<std::uint64_t, GlyphPicture> pictures;
};

} // namespace engine
