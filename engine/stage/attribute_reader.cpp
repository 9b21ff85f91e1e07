/*
 * Takes attributes out of an element and parses their text into fields of objects. Fill finds the
 * field by its offset, resolves colour names where the field may hold colours, and leaves the rest
 * to ParseInto. Text that this refuses goes to Fail, which hands it to the layout file.
 */
#include "engine/stage/attribute_reader.h"
#include "engine/anim/property.h"
#include "engine/text/utf.h"

namespace engine {

std::string AttributeReader::TakeText(Attributes& all, std::string_view name) {
    const std::string* found = all.Find(name);
    // Copied before the removal, which may end the life of the string that `found` points to.
    std::string value = found ? *found : "";
    all.Remove(name);
    return value;
}

// Turns "night", or "night/60" for an opacity of 60 percent, into its value. Any other text is returned as it is.
static std::string ResolveColor(std::string_view text) {
    size_t slash = text.find('/');
    std::string_view value = Styles::Instance().Color(text.substr(0, slash));
    if (slash == text.npos) return std::string(value);
    Color color;
    float percent = 0;
    if (!Parse(value, color) || !ParseInto(&percent, TypeShape<float>, text.substr(slash + 1))) return std::string(text);
    // For "night/60" the alpha becomes 60 / 100 = 0.6.
    return Print(color.WithAlpha(percent / 100));
}

// Replaces the names of colours by their values.
static std::string ResolveColors(const std::string& names) {
    std::string colors;
    for (const std::string& name : Split(names, "|")) colors.append(colors.empty() ? "" : "|").append(ResolveColor(name));
    return colors;
}

void AttributeReader::Fill(void* owner, const Member& member, std::string_view name, const std::string& value) const {
    void* field = static_cast<char*>(owner) + member.offset;
    const Shape& shape = member.shape;
    // A shape with an item is judged by the item's parsing, so a field made of several colours
    // takes names too.
    const auto* parsing = (shape.item ? shape.item : &shape)->parsing;
    bool mayBeColor = parsing == &ParsingOf<Color>::Functions || parsing == &ParsingOf<Numbers>::Functions;
    if (!ParseInto(field, shape, mayBeColor ? ResolveColors(value) : value)) Fail(name, value);
}

void AttributeReader::Fail(std::string_view name, const std::string& value) const {
    file.Fail(element, std::string(name) + "=\"" + value + "\" cannot be read");
}

} // namespace engine
