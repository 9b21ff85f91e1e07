#include "tools/content/pictures.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <iterator>
#include <memory>
#include <pugixml.hpp>
#include <sstream>

namespace content {

namespace {

template <auto Free> struct Freed {
    void operator()(auto* thing) const { Free(thing); }
};

int LineIn(const std::string& message) {
    size_t at = message.find("line ");
    return at == message.npos ? 1 : std::max(1, std::atoi(message.c_str() + at + 5));
}

std::string Inner(const std::string& svg) { // on one line, so that the lines around it keep their numbers
    size_t from = svg.find('>', svg.find("<svg")) + 1, to = svg.rfind("</svg>");
    std::string inner = to == svg.npos ? "" : svg.substr(from, to - from);
    std::replace(inner.begin(), inner.end(), '\n', ' ');
    return inner;
}

std::string BorderOf(const std::string& svg) { // "top right bottom left" or fewer, as layouts write edges; made: left right top bottom
    size_t at = svg.find(" border=\"");
    if (at == svg.npos) return "";
    std::istringstream text(svg.substr(at + 9, svg.find('"', at + 9) - at - 9));
    std::vector<int> n(std::istream_iterator<int>(text), {});
    if (n.size() == 1) n.push_back(n[0]);
    if (n.size() == 2) n.insert(n.end(), {n[0], n[1]});
    if (n.size() != 4) return "";
    return std::to_string(n[3]) + " " + std::to_string(n[1]) + " " + std::to_string(n[0]) + " " + std::to_string(n[2]);
}

struct Surface : std::unique_ptr<cairo_surface_t, Freed<cairo_surface_destroy>> {
    explicit Surface(Drawing& drawing)
        : unique_ptr(cairo_image_surface_create_for_data(drawing.pixels.data(), CAIRO_FORMAT_ARGB32, drawing.width, drawing.height,
                                                         drawing.width * 4)) {}
};

} // namespace

std::string ToPng(Drawing& drawing) {
    std::string png;
    auto add = [](void* png, const unsigned char* bytes, unsigned count) {
        static_cast<std::string*>(png)->append(reinterpret_cast<const char*>(bytes), count);
        return CAIRO_STATUS_SUCCESS;
    };
    cairo_surface_write_to_png_stream(Surface(drawing).get(), add, &png);
    return png;
}

Pictures::Pictures(ContentBuilder& builder) : builder(builder), shared{builder.Source / "art/parts.svg", builder.Out / "colors.css"} {
    pugi::xml_document style;
    style.load_file((builder.Source / "style.xml").c_str());
    for (pugi::xml_node color : style.child("Styles").children("Color")) {
        std::string name = color.attribute("name").value(), value = color.attribute("value").value();
        colors += "." + name + "{fill:" + value + "} .line-" + name + "{stroke:" + value + "}\n";
    }
    colors += ReadFile(builder.Source / "art/colors.css");
    builder.Keep("colors.css");
    if (ReadFile(shared[1]) != colors) builder.Write("colors.css", colors); // else a new style would draw every picture anew
    parts = "<defs>" + Inner(ReadFile(shared[0])) + "</defs>";
}

std::vector<Path> Pictures::Names() const {
    std::vector<Path> names;
    for (const Path& file : builder.Files("art", ".svg"))
        if (file != shared[0]) names.push_back(file.lexically_relative(builder.Source / "art").replace_extension());
    return names;
}

Path Pictures::File(const Path& name) const { return builder.Source / "art" / (name.string() + ".svg"); }

Drawing Pictures::Draw(const Path& name) const { return Draw(ReadFile(File(name)), File(name)); }

void Pictures::Make(const Path& name, const Path& made) const {
    std::vector<Path> from = shared;
    from.push_back(File(name));
    std::string border = BorderOf(ReadFile(File(name)));
    Path sheet = Path(made).replace_extension(".sheet");
    if (!border.empty()) builder.Keep(sheet);
    if (builder.IsFresh(made, from)) return;
    Drawing drawing = Draw(name);
    builder.Write(made, ToPng(drawing));
    if (!border.empty())
        builder.Write(sheet, ". 0 0 " + std::to_string(drawing.width) + " " + std::to_string(drawing.height) + " " + border + "\n");
}

void Pictures::Stand(const Path& name, const Path& made) const {
    builder.Lacks(name);
    if (builder.IsFresh(made, {})) return;
    Drawing card = Draw(
        "<svg xmlns='http://www.w3.org/2000/svg' width='256' height='256'><rect width='240' height='240' x='8' y='8' rx='40' "
        "fill='#F0E3DA' stroke='#857C93' stroke-width='4' stroke-dasharray='14 10'/><text x='128' y='138' "
        "font-family='Noto Sans' font-size='22' text-anchor='middle' fill='#857C93'>" +
            name.filename().string() + "</text></svg>",
        name);
    builder.Write(made, ToPng(card));
}

Drawing Pictures::Draw(std::string svg, const Path& file) const {
    size_t begin = svg.find("<svg"), end = svg.find('>', begin);
    if (begin == svg.npos || end == svg.npos) throw ContentError{file, 1, "expected <svg> ... </svg>"};
    svg.insert(end + 1, parts);

    GError* error = nullptr;
    auto fail = [&](const char* what) {
        std::string message = error ? error->message : what;
        g_clear_error(&error);
        throw ContentError{file, LineIn(message), message};
    };
    std::unique_ptr<RsvgHandle, Freed<g_object_unref>> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    if (!drawing) fail("expected a drawing");
    if (!rsvg_handle_set_stylesheet(drawing.get(), reinterpret_cast<const guint8*>(colors.data()), colors.size(), &error))
        fail("expected colours");
    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height)) fail("expected <svg> to have a width and a height");

    Drawing drawn{int(width), int(height), std::vector<unsigned char>(size_t(width) * size_t(height) * 4)};
    Surface surface(drawn);
    std::unique_ptr<cairo_t, Freed<cairo_destroy>> pen(cairo_create(surface.get()));
    RsvgRectangle whole{0, 0, width, height};
    if (!rsvg_handle_render_document(drawing.get(), pen.get(), &whole, &error)) fail("expected a drawing");
    return drawn;
}

} // namespace content
