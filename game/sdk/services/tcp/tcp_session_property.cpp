/*
 * Converts a session property to and from JSON and to log text, and builds properties of each
 * kind. The builders set PropertyType and ValueType together with the matching value field, so
 * that a reader knows which field counts. The remaining fields keep harmless defaults but are
 * still written out.
 */
#include "game/sdk/services/tcp/tcp_session_property.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;
using namespace DicExtension;
using Property = TCPSessionProperty;

// Copies whatever members are present and does not check that the value fits ValueType.
// ReadProperty in the session code is stricter: it reads only the matching value and drops unknown
// kinds.
Property Property::FromJson(const Json& object) {
    // The braces fill Key and StringValueProperty by position, so these two must stay the first
    // fields of the struct, in this order.
    Property property{ReadOptional(Find(object, "Key"), TextOf), ReadOptional(Find(object, "StringValue"), TextOf)};
    if (Find(object, "IntValue")) property.IntValueProperty = GetInt(object, "IntValue");
    if (Find(object, "LongValue")) property.LongValueProperty = GetLong(object, "LongValue");
    if (Find(object, "BooleanValue")) property.BoolValueProperty = GetBool(object, "BooleanValue");
    if (Find(object, "PropertyType")) property.PropertyType = GetInt(object, "PropertyType");
    if (Find(object, "ValueType")) property.ValueType = GetInt(object, "ValueType");
    return property;
}

// Leaves out only an unset Key or StringValue. The numbers and the switch are written even at
// their defaults: an int property with key "level" and value 7 gives IntValue 7, LongValue 0,
// BooleanValue false, PropertyType 1 and ValueType 1.
Json Property::toDictionary() const {
    Json members = Json::Object();
    if (Key) members.Set("Key", *Key);
    if (StringValueProperty) members.Set("StringValue", *StringValueProperty);
    members.Set("IntValue", IntValueProperty);
    members.Set("LongValue", LongValueProperty);
    members.Set("BooleanValue", BoolValueProperty);
    members.Set("PropertyType", PropertyType);
    members.Set("ValueType", ValueType);
    return members;
}

// An unset text prints like an empty one, so the log line cannot tell them apart.
std::string Property::ToString() const {
    return Format(
        "[TCPSessionProperty] Key({0}), StringValueProperty({1}), IntValueProperty({2}), LongValueProperty({3}), "
        "BoolValueProperty({4}), PropertyType({5}), ValueType({6})",
        Key.value_or(""), StringValueProperty.value_or(""), IntValueProperty, LongValueProperty, BoolValueProperty, PropertyType,
        ValueType);
}

// PropertyType and ValueType keep their defaults, KeyOnly and TextValue. The text is set rather
// than left unset, so toDictionary writes a StringValue here too.
Property TCPSessionKeyOnlyProperty(std::optional<std::string> key) { return {.Key = key, .StringValueProperty = ""}; }

// An unset value stays unset, and toDictionary then leaves StringValue out although PropertyType
// says WithValue.
Property TCPSessionStringProperty(std::optional<std::string> key, std::optional<std::string> value) {
    return {.Key = key, .StringValueProperty = value, .PropertyType = Property::WithValue, .ValueType = Property::TextValue};
}

Property TCPSessionIntProperty(std::optional<std::string> key, int value) {
    return {.Key = key,
            .StringValueProperty = "",
            .IntValueProperty = value,
            .PropertyType = Property::WithValue,
            .ValueType = Property::IntValue};
}

Property TCPSessionLongProperty(std::optional<std::string> key, long value) {
    return {.Key = key,
            .StringValueProperty = "",
            .LongValueProperty = value,
            .PropertyType = Property::WithValue,
            .ValueType = Property::LongValue};
}

Property TCPSessionBoolProperty(std::optional<std::string> key, bool value) {
    return {.Key = key,
            .StringValueProperty = "",
            .BoolValueProperty = value,
            .PropertyType = Property::WithValue,
            .ValueType = Property::BoolValue};
}

} // namespace CorvaneS
