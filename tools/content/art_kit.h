// The art kit: shared SVG parts (art/parts) and the words that configure them (art/words).
//
// A part is a top-level element with an id. Its attributes may hold {settings}, and it may use other parts:
//
//     <use href="#figure" with="bexo happy wave x=200"/>
//
// `with` lists words and name=value settings for that part and all below it. A word stands for more of the same,
// and may itself be chosen by a setting: `{who}-gala`.
#pragma once
#include "tools/content/content_builder.h"
#include <map>
#include <memory>

namespace content {

// Says what a picture shows, in the kit's words.
struct Recipe {
    Path file;
    int line = 1;
    std::string scene;
    // The names of the figures, from back to front.
    std::vector<std::string> figures;
};

class ArtKit {
  public:
    // Reads all parts and words, and reports those that are malformed or defined twice.
    explicit ArtKit(ContentBuilder& builder);
    ~ArtKit();

    // Returns the drawing with the parts that it uses copied in, and no others. Throws ContentError.
    std::string Expand(const std::string& svg, const Path& file) const;
    // Returns a self-contained drawing of the recipe. Throws ContentError.
    std::string Compose(const Recipe& recipe) const;
    // Returns what a word stands for, or null if the kit has no such word.
    const std::string* FindWord(const std::string& word) const;

  private:
    struct Parts;
    class Expansion;
    void ReadParts(const Path& file);
    void ReadWords(const Path& file);

    std::unique_ptr<Parts> parts;
    std::map<std::string, std::string> words;
};

// Splits a text at a separator and drops the pieces that are blank.
std::vector<std::string> SplitNonBlank(const std::string& text, char separator);

} // namespace content
