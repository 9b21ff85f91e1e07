/*
 * Turns the name of a picture into a PNG file. The constructor reads the colours and all recipe
 * tables; after that, Make looks for the name among the kit names, the recipes and the drawings,
 * in this order. A recipe is composed by the kit and a drawing is expanded by it, and both then
 * get their colours as CSS. Everything ends in Render, which also writes a sheet beside the
 * picture if the game has to know a border or a density.
 */
#include "tools/content/pictures.h"
#include "engine/text/utf.h"
#include "tools/content/bitmap.h"
#include "tools/content/living_figures.h"
#include <algorithm>
#include <array>
#include <iterator>
#include <pugixml.hpp>
#include <sstream>

namespace content {

constexpr int PlaceholderSize = 256;

// Returns the numbers of an attribute that only this compiler reads.
static std::vector<int> NumbersOf(const std::string& svg, const std::string& attribute) {
    // The space in front keeps "border" from matching the end of a longer name, such as
    // "data-border". The first match anywhere in the text counts, and only double quotes are
    // recognised.
    std::string start = " " + attribute + "=\"";
    size_t at = svg.find(start);
    if (at == svg.npos) return {};
    at += start.size();
    std::istringstream text(svg.substr(at, svg.find('"', at) - at));
    // Reading stops at the first thing that is no integer, so "8 4px 2" gives 8 and 4.
    return {std::istream_iterator<int>(text), {}};
}

// Returns how many pixels wide a unit of the drawing becomes.
static int DensityOf(const std::string& svg) {
    std::vector<int> numbers = NumbersOf(svg, "density");
    // Anything but a single number counts as 1, and 0 or less is raised to 1, so the density can
    // always be used as a factor.
    return numbers.size() == 1 ? std::max(numbers[0], 1) : 1;
}

// Returns a drawing's nine-slice border as left, right, top and bottom, in pixels. It is written as layouts write edges: top, right,
// bottom, left, or fewer.
static std::array<int, 4> BorderOf(const std::string& svg) {
    std::vector<int> edges = NumbersOf(svg, "border");
    // One number is doubled here and doubled again below. "4 8" becomes 4 8 4 8, that is 8 on the
    // left and right and 4 at the top and bottom; with a density of 2 the result is 16, 16, 8, 8.
    // Three numbers, or none, give no border.
    if (edges.size() == 1) edges.push_back(edges[0]);
    if (edges.size() == 2) edges.insert(edges.end(), {edges[0], edges[1]});
    if (edges.size() != 4) return {};
    int density = DensityOf(svg);
    return {edges[3] * density, edges[1] * density, edges[0] * density, edges[2] * density};
}

// Returns the text that describes the picture to the game, in the format of engine/render/pictures.h.
static std::string SheetOf(const std::string& svg, const Bitmap& bitmap) {
    auto [left, right, top, bottom] = BorderOf(svg);
    std::ostringstream sheet;
    // A picture of 128 by 64 pixels with a border of 8 gives ". 0 0 128 64 8 8 8 8". The density
    // follows only if it is not 1.
    sheet << ". 0 0 " << bitmap.width << " " << bitmap.height << " " << left << " " << right << " " << top << " " << bottom;
    if (DensityOf(svg) != 1) sheet << " " << DensityOf(svg);
    sheet << "\n";
    return sheet.str();
}

static void RemoveComments(std::string& css) {
    // The search goes on at the same place, since the rest of the text has moved there. A comment
    // that is never closed reaches to the end.
    for (size_t open = css.find("/*"); open != css.npos; open = css.find("/*", open)) {
        size_t close = css.find("*/", open);
        css.erase(open, close == css.npos ? close : close + 2 - open);
    }
}

// "kit/waist+office/bexo+happy" is the scene "waist office" with the one figure "bexo happy".
static Recipe RecipeFromName(const std::string& name, const Path& file, int line) {
    std::vector<std::string> phrases = SplitNonBlank(engine::Replaced(name.substr(Pictures::KitPrefix.size()), "+", " "), '/');
    // Without a phrase there would be no scene for front() to return.
    if (phrases.empty()) throw ContentError{file, line, "expected the words of a scene"};
    return {.file = file, .line = line, .scene = phrases.front(), .figures = {phrases.begin() + 1, phrases.end()}};
}

// The thumbnail of "cards/bexo/normal/bexo_day" is "cards/bexo/thumbnail/bexo_day_s".
static std::string ThumbnailName(const Path& name) {
    return (name.parent_path().parent_path() / "thumbnail" / name.filename()).string() + "_s";
}

// Returns one of the copies of a row that has a cell in For: $ becomes the item, and # in an id its number.
static TextTable::Row RowFor(const TextTable& table, TextTable::Row row, const std::string& item, int number) {
    // The row is a copy, so the original keeps its $ and # for the next item. For the second item,
    // an id "63#" becomes "632"; a # in any column but the two below stays as it is.
    for (std::string& cell : row.cells) cell = engine::Replaced(cell, "$", item);
    for (int column : {table.Find("ID"), table.Find("Thumbnail")})
        if (column >= 0) row.cells[column] = engine::Replaced(row.cells[column], "#", std::to_string(number));
    return row;
}

Recipe ReadRecipe(const TextTable& table, const TextTable::Row& row) {
    return {table.file, row.line, table.Text(row, "Scene"), SplitNonBlank(table.Text(row, "Figures"), '+')};
}

std::string OptionalCell(const TextTable& table, const TextTable::Row& row, const std::string& column, const std::string& fallback) {
    int at = table.Find(column);
    return at < 0 || row.cells[at].empty() ? fallback : row.cells[at];
}

std::string PlaceholderSvg(const std::string& name, int width, int height) {
    // The & must go first, or the one in "&lt;" would be escaped again.
    std::string label = engine::Replaced(engine::Replaced(Path(name).filename(), "&", "&amp;"), "<", "&lt;");
    return "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 256 256' width='" + std::to_string(width) + "' height='" +
           std::to_string(height) +
           "'><rect width='240' height='240' x='8' y='8' rx='40' fill='#F0E3DA' stroke='#857C93' stroke-width='4' "
           "stroke-dasharray='14 10'/><text x='128' y='138' font-family='Noto Sans' font-size='22' text-anchor='middle' fill='#857C93'>" +
           label + "</text></svg>";
}

// The kit must be ready before the recipes are read, because they look up the words under For in
// it.
Pictures::Pictures(ContentBuilder& builder) : builder(builder), kit(builder) {
    ReadColors();
    for (const Path& file : builder.Files("art/recipes", ".txt")) builder.Try([&] { ReadRecipes(file); });
}

void Pictures::ReadColors() {
    pugi::xml_document style;
    style.load_file((builder.source / "style.xml").c_str());
    for (pugi::xml_node color : style.child("Styles").children("Color")) {
        std::string name = color.attribute("name").value(), value = color.attribute("value").value();
        // One rule serves both fills and strokes: a colour "ink" gives the classes "ink" and
        // "line-ink". It is filed under "ink", which AddColors also finds inside "line-ink".
        colorRules.emplace_back(name, "." + name + "{fill:" + value + "} .line-" + name + "{stroke:" + value + "}");
    }
    std::string css = ReadFile(builder.source / "art/colors.css");
    // Comments go first, since a dot or a brace in them would be taken for part of a rule.
    RemoveComments(css);
    // Splitting removes the closing brace, so it is added again below. From ".skin {fill:red" the
    // name is "skin", the text between the dot and the next space or brace. These rules come after
    // those of style.xml, so they win where both set the same class.
    for (const std::string& rule : SplitNonBlank(css, '}')) {
        size_t dot = rule.find('.');
        if (dot == rule.npos) continue;
        colorRules.emplace_back(rule.substr(dot + 1, rule.find_first_of(" {", dot) - dot - 1), rule.substr(dot) + "}");
    }
}

void Pictures::ReadRecipes(const Path& file) {
    TextTable table = ReadTable(file);
    // AddPicture appends to the last of these tables, so this one must exist before the first
    // recipe is added.
    resourceRows.push_back(
        {.name = "ResourceData",
         .file = file,
         .columns = {"ID", "str_Resource_Path", "str_Resource_Name", "str_Resource_Extension", "str_Sprite_Name", "From"}});
    for (const TextTable::Row& row : table.rows) {
        std::string list = OptionalCell(table, row, "For");
        if (list.empty()) {
            AddRecipe(table, row);
            continue;
        }
        const std::string* items = kit.FindWord(list);
        // An unknown word gives a null pointer, which must not reach the loop below.
        if (!items) throw ContentError{file, row.line, "expected a word of art/words under For, found " + list};
        int number = 0;
        for (const std::string& item : SplitWords(*items)) AddRecipe(table, RowFor(table, row, item, ++number));
    }
}

void Pictures::AddRecipe(const TextTable& table, const TextTable::Row& row) {
    std::string name = table.Text(row, "Picture"), from = OptionalCell(table, row, "From", ResourceOrigin::BuiltIn);
    Recipe recipe = ReadRecipe(table, row);
    AddPicture(name, recipe, OptionalCell(table, row, "ID"), from);

    std::string thumbnailId = OptionalCell(table, row, "Thumbnail");
    if (thumbnailId.empty()) return;
    // The thumbnail is the same recipe with one more word in its scene. The picture itself is
    // stored by now, so changing this copy does not touch it.
    recipe.scene += " thumbnail";
    AddPicture(ThumbnailName(name), recipe, thumbnailId, from);
}

void Pictures::AddPicture(const std::string& name, const Recipe& recipe, const std::string& id, const std::string& from) {
    // Has also finds drawings and kit names, so a recipe can neither repeat another nor hide a
    // drawing.
    if (Has(name)) throw ContentError{recipe.file, recipe.line, "expected each picture once, found " + name + " again"};
    recipes[name] = recipe;
    // A picture without an id can be made, but gets no row. The cells follow the columns set in
    // ReadRecipes.
    if (!id.empty())
        resourceRows.back().rows.push_back(
            {recipe.file, recipe.line, {id, Path(name).parent_path(), Path(name).filename(), "png", "0", from}});
}

std::vector<std::string> Pictures::Names() const {
    std::vector<std::string> names;
    for (const Path& file : builder.Files("art", ".svg")) {
        Path name = file.lexically_relative(builder.source / "art").replace_extension();
        // Drawings below art/parts are left out of the list. Names that start with kit/ are
        // missing too, as they are stored nowhere.
        if (*name.begin() != "parts") names.push_back(name);
    }
    for (const auto& [name, recipe] : recipes) names.push_back(name);
    return names;
}

Path Pictures::DrawingFile(const std::string& name) const { return builder.source / "art" / (name + ".svg"); }

bool Pictures::Has(const std::string& name) const {
    // A kit name counts as present whatever its words are; a mistake in them shows only when it is
    // made.
    return name.starts_with(KitPrefix) || recipes.contains(name) || exists(DrawingFile(name));
}

// Only the rules that the drawing mentions go in, so that a changed colour leaves all other pictures as they are.
std::string Pictures::AddColors(std::string svg) const {
    std::string classes;
    constexpr std::string_view Attribute = " class=\"";
    for (size_t at = svg.find(Attribute); at != svg.npos; at = svg.find(Attribute, at)) {
        at += Attribute.size();
        classes += svg.substr(at, svg.find('"', at) - at) + " ";
    }
    std::string style;
    // A name matches anywhere in the collected classes, so "ink" is also found in "inkwell". This
    // can add an idle rule, but never leaves out a needed one. The rules keep their order, on
    // which the precedence of CSS depends.
    for (const auto& [name, rule] : colorRules)
        if (classes.find(name) != classes.npos) style += rule;
    // The last closing tag is that of the outermost element. A drawing without one makes insert
    // throw.
    return svg.insert(svg.rfind("</svg>"), "<style>" + style + "</style>");
}

std::string Pictures::Compose(const Recipe& recipe) const { return AddColors(kit.Compose(recipe)); }

void Pictures::NoteUse(const std::string& name, const Path& file, int line) { uses.try_emplace(name, file, line); }

void Pictures::Make(const std::string& name, const Path& output) const {
    if (name.starts_with(KitPrefix)) {
        // If no use was noted, a mistake is reported with the name itself as the file.
        auto [file, line] = uses.contains(name) ? uses.at(name) : std::pair{Path(name), 1};
        return MakeFromRecipe(RecipeFromName(name, file, line), output);
    }
    if (auto recipe = recipes.find(name); recipe != recipes.end()) return MakeFromRecipe(recipe->second, output);
    Path file = DrawingFile(name);
    Render(AddColors(kit.Expand(ReadFile(file), file)), file, output);
}

void Pictures::MakeFromRecipe(const Recipe& recipe, const Path& output) const {
    bool isLivingScene = IsLivingScene(recipe);
    // In a living scene the picture itself shows just the place, and the figures are made
    // separately below. A living face is checked on its own, so a recipe can have both.
    Render(Compose(isLivingScene ? PlaceOf(recipe) : recipe), recipe.file, output);
    if (isLivingScene) MakeFigures(builder, *this, recipe, output);
    if (HasLivingFace(recipe)) MakeFace(builder, *this, recipe, output);
}

void Pictures::MakePlaceholder(const std::string& name, const Path& output) const {
    builder.ReportPlaceholder(name);
    Render(PlaceholderSvg(name, PlaceholderSize, PlaceholderSize), name, output);
}

void Pictures::Render(const std::string& svg, const Path& source, const Path& output) const {
    bool needsSheet = BorderOf(svg) != std::array<int, 4>() || DensityOf(svg) != 1;
    Path sheet = Path(output).replace_extension(".sheet");
    // This stands outside the callback, which does not run for an unchanged picture, so the sheet
    // is kept in that case too.
    if (needsSheet) builder.KeepOutput(sheet);
    // The drawing's text decides whether anything has changed. Border and density are attributes
    // in it, so a change to them renews the sheet as well.
    builder.MakeIfChanged(output, svg, [&] {
        Bitmap bitmap = RenderSvg(svg, source, DensityOf(svg));
        builder.Write(output, EncodePng(bitmap));
        if (needsSheet) builder.Write(sheet, SheetOf(svg, bitmap));
    });
}

} // namespace content
