/*
 * Wraps the pugixml library behind small Xml values. Each one pairs shared ownership of the whole
 * document with a raw pointer to one node in it, and the methods rebuild the library's handle from
 * that pair for a single call. Nodes that are found or added come back through Wrap, which shares
 * the same document.
 */
#include "engine/data/xml.h"
#include <pugixml.hpp>
#include <sstream>

namespace engine {

// The library's handle to a node.
struct Xml::Node : pugi::xml_node {
    explicit Node(const Xml& xml) : xml_node(static_cast<pugi::xml_node_struct*>(xml.node)), xml(xml) {}

    // Wraps another node of the same document.
    Xml Wrap(xml_node node) const { return node ? Xml(xml.document, node.internal_object()) : Xml(); }

    // This refers to the Xml that made the handle, so a Node must not outlive it.
    const Xml& xml;
};

Xml Xml::Document() {
    auto document = std::make_shared<pugi::xml_document>();
    pugi::xml_node declaration = document->append_child(pugi::node_declaration);
    declaration.append_attribute("version") = "1.0";
    declaration.append_attribute("encoding") = "UTF-8";
    declaration.append_attribute("standalone") = "yes";
    // This is the document node, not an element, so the first Add appends the root element after
    // the declaration.
    return Xml(document, document->internal_object());
}

Xml Xml::Parse(std::string_view text) {
    auto document = std::make_shared<pugi::xml_document>();
    // The flags keep comments and the declaration but drop a document type. The library parses its
    // own copy, so the text need not outlive the call.
    pugi::xml_parse_result result = document->load_buffer(text.data(), text.size(), pugi::parse_full & ~pugi::parse_doctype);
    if (!result) throw XmlError(std::string(result.description()) + " at " + std::to_string(result.offset));
    return Xml(document, document->internal_object());
}

std::string Xml::Print() const {
    std::ostringstream text;
    Node(*this).print(text, "\t");
    return text.str();
}

std::string Xml::Name() const { return Node(*this).name(); }

bool Xml::IsComment() const { return Node(*this).type() == pugi::node_comment; }

// The library walks without recursion, so no depth of a document from outside exhausts the stack.
std::string Xml::Text() const {
    struct Collector : pugi::xml_tree_walker {
        bool for_each(pugi::xml_node& node) override {
            if (node.type() != pugi::node_comment) text += node.value();
            return true;
        }

        std::string text;
    };

    Node current(*this);
    Collector collector;
    // The walk visits only the nodes below, so this node's own value, such as a comment's words,
    // is taken first. An element with the text x, a child with the text y and a comment z gives
    // "xy".
    collector.text = current.value();
    current.traverse(collector);
    return collector.text;
}

std::vector<Xml> Xml::Children() const {
    Node current(*this);
    std::vector<Xml> children;
    for (pugi::xml_node child : current.children()) children.push_back(current.Wrap(child));
    return children;
}

Xml Xml::Find(std::string_view expression) const {
    Node current(*this);
    try {
        // An expression that selects an attribute gives null, because node() is empty for it.
        return current.Wrap(current.select_node(std::string(expression).c_str()).node());
    } catch (const pugi::xpath_exception& error) {
        throw XmlError(std::string(expression) + ": " + error.what());
    }
}

Xml Xml::Add(std::string_view name, std::string_view text) {
    Node current(*this);
    // A text or a comment takes no children, so adding to one gives null.
    pugi::xml_node element = current.append_child(std::string(name).c_str());
    if (!text.empty()) element.text().set(std::string(text).c_str());
    return current.Wrap(element);
}

Xml Xml::AddComment(std::string_view text) {
    Node current(*this);
    pugi::xml_node comment = current.append_child(pugi::node_comment);
    comment.set_value(std::string(text).c_str());
    return current.Wrap(comment);
}

std::optional<std::string> Xml::Attribute(std::string_view name) const {
    pugi::xml_attribute attribute = Node(*this).attribute(std::string(name).c_str());
    return attribute ? std::optional<std::string>(attribute.value()) : std::nullopt;
}

void Xml::Set(std::string_view name, std::string_view text) {
    Node current(*this);
    std::string key(name);
    pugi::xml_attribute attribute = current.attribute(key.c_str());
    // Appending without the lookup would give the element two attributes of one name, which is not
    // well-formed.
    if (!attribute) attribute = current.append_attribute(key.c_str());
    attribute.set_value(std::string(text).c_str());
}

} // namespace engine
