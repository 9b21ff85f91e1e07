// XML documents, to be read, made and written. Each part keeps the whole; one that is not there reads as none.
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

class Xml {
  public:
    // Makes a null node.
    Xml() = default;
    // Returns an empty document with its declaration.
    static Xml Document();
    // Throws XmlError.
    static Xml Parse(std::string_view text);
    // Returns the XML text, indented by a tab a level.
    std::string Print() const;

    explicit operator bool() const { return bool(document); }

    std::string Name() const;
    // Returns the text of this node and all below it, or the words of a comment.
    std::string Text() const;
    bool IsComment() const;
    std::vector<Xml> Children() const;
    // Returns the first node that this XPath expression selects.
    Xml Find(std::string_view expression) const;
    Xml Add(std::string_view name, std::string_view text = "");
    Xml AddComment(std::string_view words);

    std::optional<std::string> Attribute(std::string_view name) const;
    // Sets an attribute.
    void Set(std::string_view name, std::string_view text);

  private:
    struct Part;

    Xml(std::shared_ptr<void> document, void* node) : document(std::move(document)), node(node) {}

    std::shared_ptr<void> document;
    void* node = nullptr;
};

} // namespace engine
