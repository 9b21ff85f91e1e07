// Reads, builds and writes XML documents.
#pragma once
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct XmlError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A node of a document, or null. It keeps the whole document in memory.
class Xml {
  public:
    Xml() = default;
    // Returns an empty document with its declaration.
    static Xml Document();
    // Throws XmlError if the text is not well-formed.
    static Xml Parse(std::string_view text);
    // Returns the XML text, indented by a tab a level.
    std::string Print() const;

    explicit operator bool() const { return bool(document); }

    std::string Name() const;
    // Returns the text of this node and all below it, or the words of a comment.
    std::string Text() const;
    bool IsComment() const;
    std::vector<Xml> Children() const;
    // Returns the first node that this XPath expression selects, or null. Throws XmlError if the expression is wrong.
    Xml Find(std::string_view expression) const;
    // Appends an element, and returns it.
    Xml Add(std::string_view name, std::string_view text = "");
    // Appends a comment, and returns it.
    Xml AddComment(std::string_view text);

    // Returns the attribute's value, or null if the node has no such attribute.
    std::optional<std::string> Attribute(std::string_view name) const;
    // Sets an attribute.
    void Set(std::string_view name, std::string_view text);

  private:
    struct Node;

    Xml(std::shared_ptr<void> document, void* node) : document(std::move(document)), node(node) {}

    std::shared_ptr<void> document;
    void* node = nullptr;
};

} // namespace engine
