// A key-value property of the TCP session.
#pragma once
#include "engine/data/json.h"
#include <optional>

namespace CorvaneS {

// PropertyType tells whether the property has a value, and ValueType which of the four value
// fields holds it. Nothing here enforces that they agree, so prefer the functions below to filling
// the fields by hand.
struct TCPSessionProperty {
    enum PropertyTypes { KeyOnly = 0, WithValue = 1 };

    // These numbers travel in the JSON as they are, so they must not be renumbered.
    enum ValueTypes { TextValue = 0, IntValue = 1, LongValue = 2, BoolValue = 3 };

    std::optional<std::string> Key, StringValueProperty;
    int IntValueProperty = 0;
    long LongValueProperty = 0;
    bool BoolValueProperty = false;
    // Both kinds are plain integers, so FromJson can keep a number that the enums do not list.
    int PropertyType = KeyOnly;
    int ValueType = TextValue;

    // Absent members keep their defaults.
    static TCPSessionProperty FromJson(const engine::Json& object);
    engine::Json toDictionary() const;
    std::string ToString() const;
    bool operator==(const TCPSessionProperty&) const = default;
};

// These make the five kinds of property.
TCPSessionProperty TCPSessionKeyOnlyProperty(std::optional<std::string> key);
TCPSessionProperty TCPSessionStringProperty(std::optional<std::string> key, std::optional<std::string> value);
TCPSessionProperty TCPSessionIntProperty(std::optional<std::string> key, int value);
TCPSessionProperty TCPSessionLongProperty(std::optional<std::string> key, long value);
TCPSessionProperty TCPSessionBoolProperty(std::optional<std::string> key, bool value);

} // namespace CorvaneS
