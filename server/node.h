// A JSON value that is changed in place, for saved state and for answers:
//     Node& card = player["mcards"].FindOrAdd("gdid", id);
//     card["lv"] += 1;
//     call.data["mcard"]["cur"] = card;
#pragma once
#include "engine/data/json.h"
#include <list>

namespace server {

using engine::Json;

// A reference to a member or an item stays valid until that one is removed, or its parent is assigned to.
class Node {
  public:
    Node() = default;
    Node(const Json& value);
    operator Json() const;

    template <std::convertible_to<Json> T> Node& operator=(const T& value) { return *this = Node(Json(value)); }

    // Adds to a number; a missing one counts as 0.
    Node& operator+=(long amount) { return *this = Int() + amount; }

    // Returns the member, which is made if it is missing. A member that is never assigned to stays out of the JSON.
    Node& operator[](std::string_view member);
    // Returns the member, or an empty node.
    const Node& operator[](std::string_view member) const;
    // Lays another value over this one: objects member by member, anything else as a whole.
    void Merge(const Json& value);

    bool Exists() const;

    long Int(long otherwise = 0) const { return scalar.Int(otherwise); }

    std::string Text() const { return scalar.Text(); }

    // Returns the items of a list. Asking makes a missing node an empty list.
    std::list<Node>& Items();

    const std::list<Node>& Items() const { return items; }

    Node& Append(const Json& item) { return Items().emplace_back(item); }

    // Returns the first item whose member `key` is this number, or null.
    Node* Find(std::string_view key, long value);
    const Node* Find(std::string_view key, long value) const;
    // Appends an item with that member if there is none.
    Node& FindOrAdd(std::string_view key, long value);
    void RemoveAll(std::string_view key, long value);

  private:
    Json::Kind kind = Json::Kind::None;
    Json scalar;
    std::list<Node> items;
    std::list<std::pair<std::string, Node>> members;
};

} // namespace server
