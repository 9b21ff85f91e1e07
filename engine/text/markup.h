// Reads the tags in a text: <color=#59B8EB>, <color='red'>, <size=36>, <b>, <i>, <link=name> and their ends, and <picture=path>.
// Anything else in angle brackets is shown as it is written.
#pragma once
#include "engine/render/sprite.h"

namespace engine {

// Holds the style of a part of a text. The part ends where the next span begins.
struct TextSpan {
    int begin = 0;
    float size = 0;
    bool bold = false, slanted = false, colored = false;
    Color color;
    // Names the link that a tap on the span follows.
    std::string link;
    // The picture is shown in place of the span's only character.
    Sprite picture;
};

struct MarkedText {
    std::u16string text;
    // The first span begins at 0.
    std::vector<TextSpan> spans;
};

MarkedText ReadMarkup(std::string_view text, float size);
MarkedText ReadPlain(std::string_view text, float size);

// Returns a text that a player wrote in a form that can be put into a text with tags. It is shown as the player wrote it.
std::string Literal(std::string_view playerText);

} // namespace engine
