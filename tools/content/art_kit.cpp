/*
 * Expands SVG drawings that are put together from shared parts and described by words. The
 * constructor reads the parts and words, and Expand and Compose then make drawings through an
 * Expansion, which works on a document of their own. It turns words into settings, puts these in
 * place of {name} in attributes, and replaces each <use> by a copy of its part, which is expanded
 * in turn. Definitions can be added only after that, when all references are known.
 */
#include "tools/content/art_kit.h"
#include "tools/content/text_table.h"
#include <algorithm>
#include <list>
#include <pugixml.hpp>
#include <sstream>
#include <utility>

namespace content {

using Settings = std::map<std::string, std::string>;

// Parts or words that nest deeper than this are taken to contain themselves.
constexpr int MaxDepth = 40;

static void Parse(pugi::xml_document& document, const std::string& text, const Path& file) {
    pugi::xml_parse_result result = document.load_string(text.c_str());
    // The offset at which the parser stopped is turned into a line of the file.
    if (!result) throw ContentError{file, LineAt(text, result.offset), std::string("expected well-formed XML: ") + result.description()};
    if (!document.child("svg")) throw ContentError{file, 1, "expected <svg> ... </svg>"};
}

static std::string Print(const pugi::xml_document& document) {
    std::ostringstream text;
    // Raw format adds no line breaks or indentation to the drawing.
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration);
    return text.str();
}

// The nodes in byId are only handles into the documents in files, so these must live as long. A
// list leaves its documents in place when another is added.
struct ArtKit::Parts {
    std::list<pugi::xml_document> files;
    std::map<std::string, pugi::xml_node> byId;
};

// Copies the parts into one drawing. Errors point at the drawing or recipe that is being made.
class ArtKit::Expansion {
  public:
    Expansion(const ArtKit& kit, pugi::xml_node root, Path file, int line) : kit(kit), root(root), file(std::move(file)), line(line) {
        // The ids are gathered before anything is expanded, so those that come in with copied
        // parts are not among them.
        for (const pugi::xpath_node& id : root.select_nodes("//@id")) ownIds.insert(id.attribute().value());
    }

    void SetLine(int number) { line = number; }

    // Adds a part that exists for this drawing only.
    void AddPart(const std::string& id, pugi::xml_node part) { ownParts[id] = part; }

    // Reads a phrase from left to right, so later settings replace earlier ones and may use them.
    // If the word red means fill=#f00, then "red edge={fill}" sets both fill and edge to #f00. A
    // word without an equals sign is looked up after substitution, and its meaning is applied the
    // same way, one level deeper.
    void Apply(const std::string& phrase, Settings& settings, int depth = 0) const {
        if (depth > MaxDepth) Fail("expected words that do not contain themselves, found " + phrase);
        for (const std::string& word : SplitWords(phrase)) {
            size_t equals = word.find('=');
            if (equals != word.npos) settings[word.substr(0, equals)] = Substitute(word.substr(equals + 1), settings);
            else if (const std::string* meaning = kit.FindWord(Substitute(word, settings))) Apply(*meaning, settings, depth + 1);
            else Fail("expected a word of art/words, found " + word);
        }
    }

    void ExpandElement(pugi::xml_node element, const Settings& inherited, int depth = 0) {
        if (pugi::xml_attribute with = element.attribute("with")) {
            // The settings are copied, so they hold for this element and what is below it but not
            // for its siblings.
            Settings settings = inherited;
            Apply(with.value(), settings);
            // With the attribute gone, the next call goes past this branch and expands the element
            // itself.
            element.remove_attribute(with);
            return ExpandElement(element, settings, depth);
        }
        for (pugi::xml_attribute attribute : element.attributes()) ExpandAttribute(attribute, inherited);
        // The part is copied in before the children are visited, so the loop below expands the
        // copy with the same settings. Depth counts nested <use> elements, not all elements.
        if (std::string_view(element.name()) == "use") InlinePart(element, ++depth);
        for (pugi::xml_node child : element.children()) ExpandElement(child, inherited, depth);
    }

    // Adds the gradients, clip paths and filters that the drawing refers to by url(#id).
    void AddDefinitions() {
        // These copies keep their ids, which url(#id) needs. An id that no part has is passed over
        // without an error.
        pugi::xml_node definitions = root.append_child("defs");
        for (const std::string& id : referencedIds)
            if (pugi::xml_node part = FindPart(id); part && !ownIds.contains(id)) definitions.append_copy(part);
    }

  private:
    [[noreturn]] void Fail(const std::string& text) const { throw ContentError{file, line, text}; }

    std::string Substitute(std::string text, const Settings& settings) const {
        for (size_t open = text.find('{'); open != text.npos; open = text.find('{', open)) {
            size_t close = text.find('}', open);
            // If the closing brace is missing, close is npos and the name runs to the end of the
            // text. The check below then reports it.
            std::string name = text.substr(open + 1, close - open - 1);
            auto setting = settings.find(name);
            if (close == text.npos || setting == settings.end()) Fail("expected a word that sets " + name);
            text.replace(open, close - open + 1, setting->second);
            // The search goes on behind the inserted text, so braces in a value are not replaced
            // again. With x=12, "a{x}b" becomes "a12b" and the search resumes at b.
            open += setting->second.size();
        }
        return text;
    }

    void ExpandAttribute(pugi::xml_attribute attribute, const Settings& settings) {
        constexpr std::string_view Reference = "url(#";
        if (std::string_view(attribute.value()).find('{') != std::string_view::npos)
            attribute.set_value(Substitute(attribute.value(), settings).c_str());
        // The value is read again because set_value may have moved it.
        std::string_view value = attribute.value();
        // Only a value that begins with url(# counts. In "url(#glow)" the bracket is at 9, and 9 -
        // 5 leaves the 4 letters of glow.
        if (value.starts_with(Reference)) referencedIds.emplace(value.substr(Reference.size(), value.find(')') - Reference.size()));
    }

    pugi::xml_node FindPart(const std::string& id) const {
        // The drawing's own parts come first and hide parts of the kit with the same id. as_const
        // gives both pointers the same type, which the list needs.
        for (const auto* parts : {&ownParts, &std::as_const(kit.parts->byId)})
            if (auto found = parts->find(id); found != parts->end()) return found->second;
        return {};
    }

    // Turns a <use> into a group that holds a copy of the part. One that refers to the drawing's own element stays.
    void InlinePart(pugi::xml_node use, int depth) {
        std::string href = use.attribute("href").value();
        std::string id = href.substr(href.starts_with('#') ? 1 : 0);
        // Inside a copied part the depth is at least 2, so a reference there means a part even if
        // the drawing has an element of that id.
        if (depth == 1 && ownIds.contains(id)) return;
        pugi::xml_node part = FindPart(id);
        if (!part) Fail("expected a part of art/parts, found " + href);
        if (depth > MaxDepth) Fail("expected parts that do not contain themselves, found " + href);
        use.set_name("g");
        use.remove_attribute("href");
        // The copy is deep, so expanding it leaves the kit's part as it was. Its id is dropped
        // because the part may be used more than once.
        use.append_copy(part).remove_attribute("id");
        MovePositionIntoTransform(use);
    }

    // A group, unlike a <use>, ignores x and y.
    static void MovePositionIntoTransform(pugi::xml_node group) {
        if (!group.attribute("x") && !group.attribute("y")) return;
        // The shift goes last, as SVG defines it for <use>, so the existing transform applies to
        // it too: scale(2) with x=10 becomes scale(2) translate(10 0).
        std::string transform = std::string(group.attribute("transform").value()) + " translate(" + group.attribute("x").as_string("0") +
                                " " + group.attribute("y").as_string("0") + ")";
        group.remove_attribute("transform");
        group.append_attribute("transform") = transform.c_str();
    }

    const ArtKit& kit;
    pugi::xml_node root;
    Path file;
    int line;
    // These are handles too, so their document must outlive the expansion.
    std::map<std::string, pugi::xml_node> ownParts;
    std::set<std::string> ownIds; // The ids of the elements that the drawing itself holds.
    std::set<std::string> referencedIds; // The ids that stand in url(#id).
};

// Leaves out pieces that are empty or hold only spaces, but does not trim the others: "a, ,b, c"
// split at commas gives "a", "b" and " c".
std::vector<std::string> SplitNonBlank(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    std::istringstream in(text);
    for (std::string piece; std::getline(in, piece, separator);)
        if (piece.find_first_not_of(' ') != piece.npos) pieces.push_back(piece);
    return pieces;
}

ArtKit::ArtKit(ContentBuilder& builder) : parts(std::make_unique<Parts>()) {
    for (const Path& file : builder.Files("art/parts", ".svg")) builder.Try([&] { ReadParts(file); });
    for (const Path& file : builder.Files("art/words", ".txt")) builder.Try([&] { ReadWords(file); });
}

// Defined here because the unique_ptr can delete Parts only where that type is complete.
ArtKit::~ArtKit() = default;

void ArtKit::ReadParts(const Path& file) {
    std::string text = ReadFile(file);
    pugi::xml_document& document = parts->files.emplace_back();
    Parse(document, text, file);
    for (pugi::xml_node part : document.child("svg").children()) {
        std::string id = part.attribute("id").value();
        // emplace does not overwrite, so an id that is already taken, even by another file, keeps
        // its first part and raises the error.
        if (id.empty() || !parts->byId.emplace(id, part).second)
            throw ContentError{file, LineAt(text, part.offset_debug()),
                               "expected each part to have an id of its own, found \"" + id + "\""};
    }
}

void ArtKit::ReadWords(const Path& file) {
    TextTable table = ReadTable(file);
    for (const TextTable::Row& row : table.rows)
        if (!words.emplace(table.Text(row, "Word"), table.Text(row, "Means")).second)
            throw ContentError{file, row.line, "expected each word once, found " + table.Text(row, "Word") + " again"};
}

// The pointer leads into the map itself and is null for an unknown word.
const std::string* ArtKit::FindWord(const std::string& word) const {
    auto found = words.find(word);
    return found == words.end() ? nullptr : &found->second;
}

std::string ArtKit::Expand(const std::string& svg, const Path& file) const {
    pugi::xml_document document;
    Parse(document, svg, file);
    pugi::xml_node root = document.child("svg");
    Expansion expansion(*this, root, file, 1);
    for (pugi::xml_node element : root.children()) {
        // The line is worked out before the element is changed, since the offset refers to the
        // original text.
        expansion.SetLine(LineAt(svg, element.offset_debug()));
        expansion.ExpandElement(element, {});
    }
    expansion.AddDefinitions();
    return Print(document);
}

std::string ArtKit::Compose(const Recipe& recipe) const {
    // The group is registered as a part below, so this document is declared before the expansion
    // and outlives it.
    pugi::xml_document figures;
    pugi::xml_node group = figures.append_child("g");
    for (const std::string& figure : recipe.figures) {
        pugi::xml_node use = group.append_child("use");
        use.append_attribute("href") = "#figure";
        use.append_attribute("with") = figure.c_str();
    }

    pugi::xml_document document;
    // Width and height must be set by the scene's words, otherwise Substitute fails. The kit has
    // to supply the part named picture.
    document.load_string("<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='{height}'><use href='#picture'/></svg>");
    pugi::xml_node root = document.child("svg");
    Expansion expansion(*this, root, recipe.file, recipe.line);
    expansion.AddPart("figures", group);
    Settings settings;
    // The word scene is applied first, so the recipe's own words can replace what it sets.
    expansion.Apply("scene " + recipe.scene, settings);
    // Unlike in Expand, the root itself is expanded, because its width and height hold settings.
    expansion.ExpandElement(root, settings);
    expansion.AddDefinitions();
    return Print(document);
}

} // namespace content
