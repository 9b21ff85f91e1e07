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
    Xml() = default; // none
    static Xml Document(); // an empty one with its declaration
    static Xml Parse(std::string_view text); // throws XmlError
    std::string Print() const; // a tab a level

    explicit operator bool() const { return bool(document); }

    std::string Name() const;
    std::string Text() const; // of all below, too; of a comment its words
    bool IsComment() const;
    std::vector<Xml> Children() const;
    Xml Find(std::string_view expression) const; // the first that this XPath expression selects
    Xml Add(std::string_view name, std::string_view text = "");
    Xml AddComment(std::string_view words);

    std::optional<std::string> Attribute(std::string_view name) const;
    void Set(std::string_view name, std::string_view text); // an attribute

  private:
    struct Part;

    Xml(std::shared_ptr<void> document, void* node) : document(std::move(document)), node(node) {}

    std::shared_ptr<void> document;
    void* node = nullptr;
};

} // namespace engine
