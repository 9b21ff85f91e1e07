// Typefaces: which of them shows a character, how a run of text is shaped, and glyphs as small pictures.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include <unordered_map>

namespace engine {

// Rounded and Display put a rounded Latin face before the regular and the bold faces.
enum class Weight : unsigned char { Light, Regular, Bold, Rounded, Display };

struct Glyph { // its lengths are parts of the font size
    unsigned id;
    int at; // the first UTF-16 unit that it shows
    float advance, x, y;
};

struct GlyphLook {
    float pixels; // the font size
    float shift = 0; // of the pen, as a part of a pixel
    bool slanted = false;
    float outline = 0; // its width in pixels; 0: the glyph itself
};

struct GlyphPicture {
    Sprite sprite; // none: there is nothing to see
    Rect place; // from the pen, as parts of the font size
};

class Face;
using FaceOrder = std::vector<Face*>; // the first that has a character shows it

class Faces : public Singleton<Faces> {
  public:
    Faces();
    ~Faces() override;
    const FaceOrder& Order(Weight weight, std::string_view language);
    static Face& Pick(const FaceOrder& order, std::u16string_view character);
    std::vector<Glyph> Shape(const Face& face, std::u16string_view text, int begin, int end, bool leftward,
                             std::string_view language); // from the left
    const GlyphPicture& Picture(Face& face, unsigned glyph, const GlyphLook& look); // until the next is asked for
    static bool IsColored(const Face& face);

  private:
    Face* Open(std::string_view file, int index, float stems);

    struct Tools;
    std::unique_ptr<Tools> tools; // outlives the faces
    std::vector<std::unique_ptr<Face>> faces;
    std::unordered_map<std::string, FaceOrder> orders;
    std::unordered_map<std::uint64_t, GlyphPicture> pictures;
};

} // namespace engine
