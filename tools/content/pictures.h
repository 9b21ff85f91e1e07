// Pictures: SVG drawings that share parts and colours, made into PNG.
#pragma once
#include "tools/content/workshop.h"

namespace content {

class Pictures {
  public:
    explicit Pictures(Workshop& workshop);
    bool Has(const Path& name) const; // "ui/panel": is it drawn?
    void Make(const Path& name, const Path& made);
    void Stand(const Path& name, const Path& made); // in for one that nobody has drawn yet: a card with its name
    std::vector<Path> Names() const;

    std::string Draw(const std::string& svg, const Path& file) const; // throws Mistake

  private:
    Workshop& workshop;
    std::vector<Path> shared; // what every picture is made of, besides its own file
    std::string parts, colors;
};

} // namespace content
