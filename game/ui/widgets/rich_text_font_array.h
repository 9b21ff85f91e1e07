// Fonts to choose from, as a layout lists them.
#pragma once
#include "engine/core/component.h"
#include <string>

namespace game {
using namespace engine;

class RichTextFontArray : public Component {
    COMPONENT(RichTextFontArray)
  public:
    const std::string& GetFont(int index) const { return Font_array.at(index); }

  private:
    std::vector<std::string> Font_array;
};

} // namespace game
