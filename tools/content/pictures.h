// Makes PNG files. A picture is one of three things:
//
//   - a drawing, art/<name>.svg;
//   - a line in a table of art/recipes, which can also give it a thumbnail and resource ids;
//   - a name that is its own recipe, kit/<scene>/<figure>/..., with + between the words.
#pragma once
#include "tools/content/art_kit.h"
#include "tools/content/text_table.h"

namespace content {

// The values of the column From in ResourceData: where the game finds the file.
namespace ResourceOrigin {
constexpr const char *BuiltIn = "1", *InPackage = "2", *OwnFile = "4";
}

class Pictures {
  public:
    // A picture whose name begins like this is its own recipe.
    static constexpr std::string_view KitPrefix = "kit/";

    explicit Pictures(ContentBuilder& builder);

    // Returns the names of all drawings and recipe lines, such as "ui/panel".
    std::vector<std::string> Names() const;
    bool Has(const std::string& name) const;

    const ArtKit& Kit() const { return kit; }

    // Returns the ResourceData rows of the recipes that have ids, as one table for each recipe file.
    const std::vector<TextTable>& ResourceRows() const { return resourceRows; }

    // Notes where a picture is named by its recipe, so that a mistake in that is reported there. The first place counts.
    void NoteUse(const std::string& name, const Path& file, int line);
    // Renders a picture, unless nothing that it is made of has changed. Throws ContentError.
    void Make(const std::string& name, const Path& output) const;
    // Renders a card with the name of a picture that nobody has drawn yet.
    void MakePlaceholder(const std::string& name, const Path& output) const;
    // Returns a recipe as a self-contained drawing, colours included. Throws ContentError.
    std::string Compose(const Recipe& recipe) const;

  private:
    void ReadColors();
    void ReadRecipes(const Path& file);
    void AddRecipe(const TextTable& table, const TextTable::Row& row);
    void AddPicture(const std::string& name, const Recipe& recipe, const std::string& id, const std::string& from);
    Path DrawingFile(const std::string& name) const;
    std::string AddColors(std::string svg) const;
    void MakeFromRecipe(const Recipe& recipe, const Path& output) const;
    void Render(const std::string& svg, const Path& source, const Path& output) const;

    ContentBuilder& builder;
    ArtKit kit;
    // Pairs of a class name and its CSS rule.
    std::vector<std::pair<std::string, std::string>> colorRules;
    std::map<std::string, Recipe> recipes;
    // Maps a name to the file and line that first use it.
    std::map<std::string, std::pair<Path, int>> uses;
    std::vector<TextTable> resourceRows;
};

// Reads the columns Scene and Figures of a row. A + separates the figures. Throws ContentError.
Recipe ReadRecipe(const TextTable& table, const TextTable::Row& row);
// Returns a cell of a column that the table need not have, or the fallback if it is missing or empty.
std::string OptionalCell(const TextTable& table, const TextTable::Row& row, const std::string& column, const std::string& fallback = "");
// Returns the drawing of a placeholder: a dashed card with the last segment of `name`.
std::string PlaceholderSvg(const std::string& name, int width, int height);

} // namespace content
