/*
 * Turns JSON into a tree that can be changed through references, and back again. A scalar, a
 * list's items and an object's members are held apart, and the kind comes from the value that a
 * node was made from. Writing through a missing name adds an empty node, which the way back to
 * JSON drops unless something was put into it.
 */
#include "server/node.h"
#include <algorithm>
#include <utility>

namespace server {

using Kind = Json::Kind;

Node::Node(const Json& value) : kind(value.GetKind()) {
    if (kind != Kind::List && kind != Kind::Object) {
        scalar = value;
        return;
    }
    for (int i = 0; i < value.Size(); ++i) {
        if (kind == Kind::List) items.emplace_back(value[i]);
        else members.emplace_back(value.Name(i), value[i]);
    }
}

Node::operator Json() const {
    if (kind == Kind::List) return Json::List({items.begin(), items.end()});
    std::vector<std::pair<std::string, Json>> existing;
    for (const auto& [name, member] : members)
        if (member.Exists()) existing.emplace_back(name, member);
    // A node that got its members through operator[] alone still has the kind None, so its
    // existing members are what make it an object.
    return kind == Kind::Object || !existing.empty() ? Json::Object(std::move(existing)) : scalar;
}

bool Node::Exists() const {
    return kind != Kind::None || std::ranges::any_of(members, [](const auto& member) { return member.second.Exists(); });
}

Node& Node::operator[](std::string_view member) {
    for (auto& [name, node] : members)
        if (name == member) return node;
    return members.emplace_back(member, Node()).second;
}

const Node& Node::operator[](std::string_view member) const {
    // One shared node, so that the returned reference outlives the call.
    static const Node missing;
    for (const auto& [name, node] : members)
        if (name == member) return node;
    return missing;
}

void Node::Merge(const Json& value) {
    if (value.GetKind() != Kind::Object) {
        if (value) *this = value;
        return;
    }
    for (int i = 0; i < value.Size(); ++i) (*this)[value.Name(i)].Merge(value[i]);
}

std::list<Node>& Node::Items() {
    kind = Kind::List;
    return items;
}

const Node* Node::Find(std::string_view key, long value) const {
    // A missing member reads as 0, so without the test for existence a search for 0 would find
    // items that lack the key.
    auto found = std::ranges::find_if(items, [&](const Node& item) { return item[key].Exists() && item[key].Int() == value; });
    return found == items.end() ? nullptr : &*found;
}

// Without as_const this would call itself forever.
Node* Node::Find(std::string_view key, long value) { return const_cast<Node*>(std::as_const(*this).Find(key, value)); }

Node& Node::FindOrAdd(std::string_view key, long value) {
    if (Node* found = Find(key, value)) return *found;
    return Append(Json::Object({{std::string(key), value}}));
}

void Node::RemoveAll(std::string_view key, long value) {
    items.remove_if([&](const Node& item) { return item[key].Int() == value; });
}

} // namespace server
