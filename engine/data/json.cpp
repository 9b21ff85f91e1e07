/*
 * Parses, reads, converts, changes and prints JSON values. Parsing copies the text into a
 * document, where JsonReader decodes it and InPlaceBuilder makes nodes that point into that copy.
 * Reading looks members up with Find and hands out handles that keep the whole document alive.
 * Every change first calls MakeWritable, which decides whether the document can be changed in
 * place or must be copied, and then allocates what it adds from that document.
 */
#include "engine/data/json_document.h"
#include "engine/data/json_reader.h"
#include "engine/data/words.h"

namespace engine {

namespace {

// Builds a document from a text that the document owns already, so texts and digits need no copy.
struct InPlaceBuilder : DocumentBuilder {
    using DocumentBuilder::DocumentBuilder;

    void String(std::string_view text) { Add({JsonKind::Text, text}); }

    void Key(std::string_view text) { Add({JsonKind::Text, text}); }

    void Digits(std::string_view digits) { Add({JsonKind::Number, digits}); }
};

} // namespace

// The number must be the whole text.
template <class T> static std::optional<T> ParseNumber(std::string_view text) {
    T number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Text left over fails too: "12 " stops before the blank and gives null.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

// Conversions.
std::optional<double> NumberOf(const JsonNode& node) {
    if (node.kind == JsonKind::Int) return double(node.integer);
    if (node.kind == JsonKind::Bool) return node.boolean;
    // Without a size there are no digits to parse: the union holds the double itself, so this must
    // come before Chars().
    if (node.kind == JsonKind::Number && !node.size) return node.number;
    if (node.kind != JsonKind::Number && node.kind != JsonKind::Text) return {};
    auto number = ParseNumber<double>(node.Chars());
    // from_chars also accepts "inf" and "nan", which JSON cannot express.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<long> IntOf(const JsonNode& node) {
    if (node.kind == JsonKind::Int) return node.integer;
    // Going through double would round integers beyond 2^53, so "9007199254740993" is parsed as a
    // long first.
    if (node.kind == JsonKind::Text)
        if (auto integer = ParseNumber<long>(node.Chars())) return integer;
    auto number = NumberOf(node);
    bool fitsLong = number && std::abs(*number) < 0x1p63;
    if (!fitsLong) return {};
    // Halves round to the even neighbour in the default rounding mode: "2.5" gives 2, "3.5" gives
    // 4. The range check above also stops infinity and NaN.
    return std::lrint(*number);
}

std::optional<bool> BoolOf(const JsonNode& node) {
    if (node.kind == JsonKind::Text && EqualsIgnoreCase(node.Chars(), "true")) return true;
    if (node.kind == JsonKind::Text && EqualsIgnoreCase(node.Chars(), "false")) return false;
    auto number = NumberOf(node);
    if (!number) return {};
    return *number != 0;
}

std::string TextOf(const JsonNode& node) {
    if (node.kind == JsonKind::Text) return std::string(node.Chars());
    return PrintWith(false, [&node](auto& out) { WriteJson(node, out); });
}

// Two passes let an exact name win over an earlier one in another case: in {"ID":1,"id":2}, "id"
// finds 2 and "Id" finds 1.
const JsonNode* Find(const JsonNode* object, std::string_view name) {
    if (!object || object->kind != JsonKind::Object) return nullptr;
    const JsonNode *items = object->items, *end = items + 2 * object->size;
    for (const JsonNode* item = items; item != end; item += 2)
        if (item->Chars() == name) return item + 1;
    for (const JsonNode* item = items; item != end; item += 2)
        if (EqualsIgnoreCase(item->Chars(), name)) return item + 1;
    return nullptr;
}

// Json.
Json::Json(bool value) {
    node = MakeDocument(0, [value](JsonDocument& document) { DocumentBuilder(document).Bool(value); });
}

Json::Json(long value) {
    node = MakeDocument(0, [value](JsonDocument& document) { DocumentBuilder(document).Int64(value); });
}

Json::Json(double value) {
    node = MakeDocument(0, [value](JsonDocument& document) {
        // SetRoot overwrites the whole node, union included, so the number must be stored after
        // it.
        document.SetRoot(JsonNode(JsonKind::Number));
        document.number = value;
    });
}

Json::Json(std::string_view text) {
    node = MakeDocument(text.size(), [text](JsonDocument& document) { document.SetRoot({JsonKind::Text, document.CopyText(text)}); });
}

Json Json::List(std::vector<Json> items) {
    Json list;
    // Without this, an empty vector would give Kind::None instead of an empty list.
    list.MakeWritable(Kind::List);
    for (const Json& item : items) list.Add(item);
    return list;
}

// If a name is repeated, the first position and the last value remain.
Json Json::Object(std::vector<std::pair<std::string, Json>> members) {
    Json object;
    object.MakeWritable(Kind::Object);
    for (const auto& [name, value] : members) object.Set(name, value);
    return object;
}

Json Json::Parse(std::string_view text, std::string* error) {
    // The mended text must pass IsUtf8, or this would recurse forever. Positions in `error` then
    // count its bytes.
    if (!IsUtf8(text)) return Parse(MendUtf8(std::string(text)), error);
    constexpr size_t BytesPerCharacter = 3; // The document takes about this much memory, nodes included.
    try {
        return Json(MakeDocument(BytesPerCharacter * text.size(), [text](JsonDocument& document) {
            // The reader overwrites escapes in place and stops at the zero byte that CopyText
            // adds, so it needs this copy, which lives as long as the nodes.
            std::string_view copy = document.CopyText(text);
            InPlaceBuilder builder(document);
            JsonReader(const_cast<char*>(copy.data()), copy.size(), builder).Read();
        }));
    } catch (const JsonError& problem) {
        if (error) *error = problem.what();
        return {};
    }
}

bool Parse(std::string_view text, Json& value) {
    value = Json::Parse(text);
    // The text "null" is a success, because its kind is Null, not None.
    return value.GetKind() != JsonKind::None;
}

std::string Json::Print(bool indented) const {
    if (!node) return "";
    return PrintWith(indented, [this](auto& out) { WriteJson(*node, out); });
}

Json::Kind Json::GetKind() const { return node ? node->kind : Kind::None; }

bool Json::Has(std::string_view member) const { return Find(GetNode(), member); }

Json Json::operator[](std::string_view member) const {
    const JsonNode* found = Find(GetNode(), member);
    // The handle points to the member but shares ownership of the document. It therefore outlives
    // its parent, and while it exists, a change to the parent makes a copy.
    return found ? Json({node, found}) : Json();
}

Json Json::operator[](int index) const {
    if (index < 0 || index >= Size()) return {};
    // Picks the value, not the name: index 1 is node 1 in a list and node 3 in an object.
    return Json({node, node->items + (index + 1) * node->Width() - 1});
}

// A text's node also has a size, its length, so the width is checked first.
int Json::Size() const { return node && node->Width() ? int(node->size) : 0; }

std::string_view Json::Name(int index) const {
    return GetKind() == Kind::Object && index >= 0 && index < Size() ? node->items[2 * index].Chars() : "";
}

long Json::Int(long otherwise) const { return node ? IntOf(*node).value_or(otherwise) : otherwise; }

double Json::Number(double otherwise) const { return node ? NumberOf(*node).value_or(otherwise) : otherwise; }

bool Json::Bool(bool otherwise) const { return node ? BoolOf(*node).value_or(otherwise) : otherwise; }

std::string Json::Text(std::string_view otherwise) const { return *this ? TextOf(*node) : std::string(otherwise); }

// This is where a shared value is copied before it is changed.
JsonDocument& Json::MakeWritable(Kind kind) {
    // A member's node is not a JsonDocument, so the cast below is valid only for a root.
    bool isOwn = node && node->isRoot && node.use_count() == 1 && node->kind == kind;
    auto* current = isOwn ? static_cast<JsonDocument*>(const_cast<JsonNode*>(GetNode())) : nullptr;
    // A copy frees what replaced members take. The room for more items doubles, so a lower limit would copy a growing list again and again.
    constexpr size_t MaxGrowth = 4, SmallDocument = 1024;
    // A document that began with 1000 bytes is copied once it has allocated more than 5024.
    // MakeDocument then measures the copy anew, so the limit follows the value's real size.
    bool isWasteful = current && current->allocated > MaxGrowth * current->allocatedAtFirst + SmallDocument;
    if (current && !isWasteful) return *current;
    auto copy = MakeDocument(0, [&](JsonDocument& document) {
        document.SetRoot(GetKind() == kind ? document.CopyNode(*node) : JsonNode(kind)); // A value of another kind is dropped.
    });
    // The old document is released only here, after CopyNode has read it.
    node = copy;
    return *copy;
}

void Json::Set(std::string_view member, Json value) {
    JsonDocument& document = MakeWritable(Kind::Object);
    JsonNode* name = nullptr;
    for (unsigned i = 0; i < 2 * document.size; i += 2)
        if (document.items[i].Chars() == member) name = document.items + i;
    if (!name) {
        std::string_view copy = document.CopyText(member);
        name = document.AddItem();
        *name = {Kind::Text, copy};
    }
    // An absent value is stored as null. `name` is still valid, since allocating never moves
    // existing nodes.
    name[1] = document.CopyNode(value.node ? *value.node : JsonNode());
}

void Json::Add(Json value) {
    JsonDocument& document = MakeWritable(Kind::List);
    JsonNode copy = document.CopyNode(value.node ? *value.node : JsonNode());
    *document.AddItem() = copy;
}

void Json::Remove(std::string_view member) {
    // This also keeps MakeWritable from turning a value that is not an object into an empty one.
    if (!Has(member)) return;
    JsonDocument& document = MakeWritable(Kind::Object);
    // The search is repeated because MakeWritable may have moved the members to a new document.
    // Find returns the value, and the name lies just before it.
    JsonNode* name = const_cast<JsonNode*>(Find(&document, member)) - 1;
    // Closes the gap: removing the second of three members moves nodes 4 and 5 to 2 and 3.
    std::copy(name + 2, document.items + 2 * document.size, name);
    --document.size;
}

} // namespace engine
