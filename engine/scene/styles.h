// The style sheet: named colours, and named sets of attributes.
#pragma once
#include "engine/core/geometry.h"
#include "engine/core/ordered_map.h"
#include "engine/core/stage.h"
#include <map>
#include <string>

namespace engine {

// Holds an element's attributes by name.
using Attributes = OrderedMap<std::string, std::string>;

class Styles : public Singleton<Styles> {
  public:
    // Reads "style.xml". Throws LayoutError.
    Styles();
    const Attributes* Find(std::string_view style) const;
    // Returns the value of a named colour. Any other text is returned as it is.
    std::string_view Color(std::string_view name) const;

  private:
    std::map<std::string, Attributes, std::less<>> styles;
    std::map<std::string, std::string, std::less<>> colors;
};

// Returns the colour that the style sheet has under this name. An unknown name is logged as an error and gives magenta.
Color StyleColor(std::string_view name);

} // namespace engine
