// Tags inside a text: <color=#59B8EB>, <color='red'>, <size=36>, <b>, <i>, <link=name> and their ends, and <picture=path>.
// What is no tag stays as it stands.
#pragma once
#include "engine/render/sprite.h"

namespace engine {

// This is the style of a part of a text. It ends where the next span begins.
struct TextSpan {
    int begin = 0;
    float size = 0;
    bool bold = false, slanted = false, colored = false;
    Color color;
    // Names the link that a tap on the span follows.
    std::string link;
    // This is shown in place of the span's one character.
    Sprite picture;
};

struct MarkedText {
    std::u16string text;
    // The first span begins at 0.
    std::vector<TextSpan> spans;
};

MarkedText ReadMarkup(std::string_view text, float size);
MarkedText ReadPlain(std::string_view text, float size);

// What a player wrote, ready to stand inside a text with tags: it shows as it was written.
std::string Literal(std::string_view playerText);

} // namespace engine
