// Tags inside a text: <color=#59B8EB>, <color='red'>, <size=36>, <b>, <i>, <link=name> and their ends, and <picture=path>.
// What is no tag stays as it stands.
#pragma once
#include "engine/render/sprite.h"

namespace engine {

struct TextSpan { // how a part of a text looks; it ends where the next begins
    int begin = 0;
    float size = 0;
    bool bold = false, slanted = false, colored = false;
    Color color;
    std::string link; // what a tap on it means
    Sprite picture; // stands for its one character
};

struct MarkedText {
    std::u16string text;
    std::vector<TextSpan> spans; // the first begins at 0
};

MarkedText ReadMarkup(std::string_view text, float size);
MarkedText ReadPlain(std::string_view text, float size);

// What a player wrote, ready to stand inside a text with tags: it shows as it was written.
std::string Literal(std::string_view playerText);

} // namespace engine
