// Pictures: SVG drawings that share parts and colours, made into PNG.
#pragma once
#include "tools/content/content_builder.h"

namespace content {

struct Drawing { // four bytes a pixel, blue first
    int width = 0, height = 0;
    std::vector<unsigned char> pixels;
};

std::string ToPng(Drawing& drawing);

class Pictures {
  public:
    explicit Pictures(ContentBuilder& builder);
    std::vector<Path> Names() const; // "ui/panel"
    Path File(const Path& name) const; // where it is drawn

    bool Has(const Path& name) const { return exists(File(name)); }

    void Make(const Path& name, const Path& made) const;
    void Stand(const Path& name, const Path& made) const; // in for one that nobody has drawn yet: a card with its name

    Drawing Draw(const Path& name) const;
    Drawing Draw(std::string svg, const Path& file) const; // throws ContentError

  private:
    ContentBuilder& builder;
    std::vector<Path> shared; // what every picture is made of, besides its own file
    std::string parts, colors;
};

} // namespace content
