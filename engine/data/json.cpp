#include "engine/data/json.h"
#include "engine/core/describe.h"
#include "engine/data/json_reader.h"
#include "engine/data/utf8.h"
#include "engine/data/words.h"
#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <cstring>
#include <map>
#include <memory_resource>
#include <unordered_map>

// The library's stacks add to a null pointer before they grow. That is harmless, but the sanitizer would stop there.
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#include <rapidjson/prettywriter.h>
#pragma clang attribute pop

namespace engine {

using JsonKind = Json::Kind;

struct JsonNode {
    union {
        bool boolean;
        long integer;
        double number;
        const char* text; // A number keeps its original digits here, which are printed unchanged.
        JsonNode* items; // An object's items alternate between names and values.
    };

    // The length of the text, or the number of items or members. A number with size 0 has its value in `number`.
    unsigned size = 0;
    JsonKind kind = JsonKind::None;
    bool isTight = true; // There is no spare room after the items.
    bool isRoot = false; // The node is a JsonDocument.

    JsonNode() : items(nullptr) {}

    explicit JsonNode(JsonKind kind) : items(nullptr), kind(kind) {}

    JsonNode(JsonKind kind, std::string_view chars) : text(chars.data()), size(unsigned(chars.size())), kind(kind) {}

    std::string_view Chars() const { return {text, size}; }

    // Returns how many nodes each item takes.
    unsigned Width() const {
        if (kind == JsonKind::Object) return 2;
        return kind == JsonKind::List ? 1 : 0;
    }
};

static_assert(sizeof(JsonNode) == 16);

// The root of a value, with the memory of all its nodes. That memory only grows, so Json::MakeWritable replaces a document that has
// been changed a lot by a copy.
struct JsonDocument : JsonNode {
    explicit JsonDocument(size_t expectedBytes) : memory(expectedBytes + 64) {}

    void SetRoot(const JsonNode& node) {
        JsonNode::operator=(node);
        isRoot = true;
    }

    template <class T> T* Allocate(size_t count) {
        allocated += count * sizeof(T);
        return static_cast<T*>(memory.allocate(count * sizeof(T), alignof(T)));
    }

    // Copies the text into the document, with a zero byte after it.
    std::string_view CopyText(std::string_view text) {
        char* copy = Allocate<char>(text.size() + 1);
        std::copy(text.begin(), text.end(), copy);
        copy[text.size()] = 0;
        return {copy, text.size()};
    }

    // Copies the node with all its items into the document.
    JsonNode CopyNode(const JsonNode& from) {
        JsonNode copy = from;
        copy.isRoot = false;
        copy.isTight = true;
        if (copy.kind == JsonKind::None) copy.kind = JsonKind::Null;
        bool hasText = copy.kind == JsonKind::Text || (copy.kind == JsonKind::Number && copy.size > 0);
        if (hasText) copy.text = CopyText(from.Chars()).data();
        unsigned count = copy.size * copy.Width();
        if (count > 0) copy.items = Allocate<JsonNode>(count);
        for (unsigned i = 0; i < count; ++i) copy.items[i] = CopyNode(from.items[i]);
        return copy;
    }

    // Makes room for one more item of the root, and returns it. The room is a power of two, so it is full at each of those.
    JsonNode* AddItem() {
        unsigned width = Width(), used = size * width;
        bool isFull = size == 0 || std::has_single_bit(size);
        if (isTight || isFull) {
            JsonNode* grown = Allocate<JsonNode>(std::bit_ceil(size + 1) * width);
            std::copy(items, items + used, grown);
            items = grown;
            isTight = false;
        }
        ++size;
        return items + used;
    }

    std::pmr::monotonic_buffer_resource memory;
    size_t allocated = 0, allocatedAtFirst = 0;
};

namespace {

template <class F> std::shared_ptr<JsonDocument> MakeDocument(size_t expectedBytes, F fill) {
    auto document = std::make_shared<JsonDocument>(expectedBytes);
    fill(*document);
    document->allocatedAtFirst = document->allocated;
    return document;
}

// Builds a document from the calls that would write the same value as text. It has the functions of the library's writers.
class DocumentBuilder {
  public:
    explicit DocumentBuilder(JsonDocument& document) : document(document) {}

    void Null() { Add(JsonNode(JsonKind::Null)); }

    void Bool(bool boolean) {
        JsonNode node(JsonKind::Bool);
        node.boolean = boolean;
        Add(node);
    }

    void Int64(long value) {
        JsonNode node(JsonKind::Int);
        node.integer = value;
        Add(node);
    }

    void RawValue(const char* digits, size_t size, rapidjson::Type) {
        long integer;
        auto [end, error] = std::from_chars(digits, digits + size, integer);
        if (error == std::errc() && end == digits + size) Int64(integer);
        else Add({JsonKind::Number, document.CopyText({digits, size})});
    }

    void String(const char* text, unsigned size) { Add({JsonKind::Text, document.CopyText({text, size})}); }

    void Key(const char* text, unsigned size) { String(text, size); }

    void StartObject() { starts.push_back(openItems.size()); }

    void StartArray() { starts.push_back(openItems.size()); }

    void EndObject() { Close(JsonKind::Object); }

    void EndArray() { Close(JsonKind::List); }

  protected:
    void Add(const JsonNode& node) {
        if (starts.empty()) document.SetRoot(node);
        else openItems.push_back(node);
    }

  private:
    void Close(JsonKind kind) {
        size_t start = starts.back(), count = openItems.size() - start;
        JsonNode node(kind);
        node.size = unsigned(kind == JsonKind::Object ? count / 2 : count);
        if (count > 0) {
            node.items = document.Allocate<JsonNode>(count);
            std::copy(openItems.begin() + start, openItems.end(), node.items);
        }
        openItems.resize(start);
        starts.pop_back();
        Add(node);
    }

    JsonDocument& document;
    // The items of all lists and objects that have not ended yet, and where those of each begin.
    std::vector<JsonNode> openItems;
    std::vector<size_t> starts;
};

// Builds a document from a text that the document owns already, so texts and digits need no copy.
struct InPlaceBuilder : DocumentBuilder {
    using DocumentBuilder::DocumentBuilder;

    void String(std::string_view text) { Add({JsonKind::Text, text}); }

    void Key(std::string_view text) { Add({JsonKind::Text, text}); }

    void Digits(std::string_view digits) { Add({JsonKind::Number, digits}); }
};

// `Out` is a writer of the library or a DocumentBuilder.
template <class Out> void WriteText(std::string_view text, Out& out) { out.String(text.data() ? text.data() : "", unsigned(text.size())); }

template <class Out> void WriteDigits(std::string_view digits, Out& out) {
    out.RawValue(digits.data(), digits.size(), rapidjson::kNumberType);
}

// Writes the shortest digits that read back as the same number.
template <class Out, class T> void WriteNumber(T number, Out& out) {
    char digits[32];
    if (std::isfinite(number)) WriteDigits({digits, std::to_chars(digits, std::end(digits), number).ptr}, out);
    else out.Null();
}

template <class Out> void WriteJson(const JsonNode& node, Out& out) {
    switch (node.kind) {
        case JsonKind::None:
        case JsonKind::Null: out.Null(); break;
        case JsonKind::Bool: out.Bool(node.boolean); break;
        case JsonKind::Int: out.Int64(node.integer); break;
        case JsonKind::Number:
            if (node.size > 0) WriteDigits(node.Chars(), out);
            else WriteNumber(node.number, out);
            break;
        case JsonKind::Text: WriteText(node.Chars(), out); break;
        case JsonKind::List:
            out.StartArray();
            for (unsigned i = 0; i < node.size; ++i) WriteJson(node.items[i], out);
            out.EndArray();
            break;
        case JsonKind::Object:
            out.StartObject();
            for (unsigned i = 0; i < 2 * node.size; i += 2) {
                out.Key(node.items[i].text, node.items[i].size);
                WriteJson(node.items[i + 1], out);
            }
            out.EndObject();
    }
}

template <class F> std::string PrintWith(bool indented, F write) {
    rapidjson::StringBuffer buffer;
    if (indented) {
        rapidjson::PrettyWriter<rapidjson::StringBuffer> out(buffer);
        write(out);
    } else {
        rapidjson::Writer<rapidjson::StringBuffer> out(buffer);
        write(out);
    }
    return MendUtf8({buffer.GetString(), buffer.GetSize()});
}

// Conversions. Each returns null if the value cannot be converted.

// The number must be the whole text.
template <class T> std::optional<T> ParseNumber(std::string_view text) {
    T number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

std::optional<double> NumberOf(const JsonNode& node) {
    if (node.kind == JsonKind::Int) return double(node.integer);
    if (node.kind == JsonKind::Bool) return node.boolean;
    if (node.kind == JsonKind::Number && !node.size) return node.number;
    if (node.kind != JsonKind::Number && node.kind != JsonKind::Text) return {};
    auto number = ParseNumber<double>(node.Chars());
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<long> IntOf(const JsonNode& node) {
    if (node.kind == JsonKind::Int) return node.integer;
    if (node.kind == JsonKind::Text)
        if (auto integer = ParseNumber<long>(node.Chars())) return integer;
    auto number = NumberOf(node);
    bool fitsLong = number && std::abs(*number) < 0x1p63;
    if (!fitsLong) return {};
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

// Returns the member's value, or null. A name in another letter case counts only if the exact one is absent.
const JsonNode* Find(const JsonNode* object, std::string_view name) {
    if (!object || object->kind != JsonKind::Object) return nullptr;
    const JsonNode *items = object->items, *end = items + 2 * object->size;
    for (const JsonNode* item = items; item != end; item += 2)
        if (item->Chars() == name) return item + 1;
    for (const JsonNode* item = items; item != end; item += 2)
        if (EqualsIgnoreCase(item->Chars(), name)) return item + 1;
    return nullptr;
}

} // namespace

// Json.
Json::Json(bool value) {
    node = MakeDocument(0, [value](JsonDocument& document) { DocumentBuilder(document).Bool(value); });
}

Json::Json(long value) {
    node = MakeDocument(0, [value](JsonDocument& document) { DocumentBuilder(document).Int64(value); });
}

Json::Json(double value) {
    node = MakeDocument(0, [value](JsonDocument& document) {
        document.SetRoot(JsonNode(JsonKind::Number));
        document.number = value;
    });
}

Json::Json(std::string_view text) {
    node = MakeDocument(text.size(), [text](JsonDocument& document) { document.SetRoot({JsonKind::Text, document.CopyText(text)}); });
}

Json Json::List(std::vector<Json> items) {
    Json list;
    list.MakeWritable(Kind::List);
    for (const Json& item : items) list.Add(item);
    return list;
}

Json Json::Object(std::vector<std::pair<std::string, Json>> members) {
    Json object;
    object.MakeWritable(Kind::Object);
    for (const auto& [name, value] : members) object.Set(name, value);
    return object;
}

Json Json::Parse(std::string_view text, std::string* error) {
    if (!IsUtf8(text)) return Parse(MendUtf8(std::string(text)), error);
    constexpr size_t BytesPerCharacter = 3; // The document takes about this much memory, nodes included.
    try {
        return Json(MakeDocument(BytesPerCharacter * text.size(), [text](JsonDocument& document) {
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
    return found ? Json({node, found}) : Json();
}

Json Json::operator[](int index) const {
    if (index < 0 || index >= Size()) return {};
    return Json({node, node->items + (index + 1) * node->Width() - 1});
}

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
    bool isOwn = node && node->isRoot && node.use_count() == 1 && node->kind == kind;
    auto* current = isOwn ? static_cast<JsonDocument*>(const_cast<JsonNode*>(GetNode())) : nullptr;
    // A copy frees what replaced members take. The room for more items doubles, so a lower limit would copy a growing list again and again.
    constexpr size_t MaxGrowth = 4, SmallDocument = 1024;
    bool isWasteful = current && current->allocated > MaxGrowth * current->allocatedAtFirst + SmallDocument;
    if (current && !isWasteful) return *current;
    auto copy = MakeDocument(0, [&](JsonDocument& document) {
        document.SetRoot(GetKind() == kind ? document.CopyNode(*node) : JsonNode(kind)); // A value of another kind is dropped.
    });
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
    name[1] = document.CopyNode(value.node ? *value.node : JsonNode());
}

void Json::Add(Json value) {
    JsonDocument& document = MakeWritable(Kind::List);
    JsonNode copy = document.CopyNode(value.node ? *value.node : JsonNode());
    *document.AddItem() = copy;
}

void Json::Remove(std::string_view member) {
    if (!Has(member)) return;
    JsonDocument& document = MakeWritable(Kind::Object);
    JsonNode* name = const_cast<JsonNode*>(Find(&document, member)) - 1;
    std::copy(name + 2, document.items + 2 * document.size, name);
    --document.size;
}

// Records.
namespace {

// Returns the member's name in JSON.
std::string_view NameOf(const Member& member) { return *member.path ? member.path : member.name; }

// Reads an integer or an enumeration's value of any size.
long LoadInteger(const void* value, const Shape& shape) {
    auto loadAs = [value]<class T>(T) { return long(*static_cast<const T*>(value)); };
    switch (shape.bytes) {
        case 1: return shape.isSigned ? loadAs(std::int8_t()) : loadAs(std::uint8_t());
        case 2: return shape.isSigned ? loadAs(std::int16_t()) : loadAs(std::uint16_t());
        case 4: return shape.isSigned ? loadAs(std::int32_t()) : loadAs(std::uint32_t());
        default: return loadAs(long());
    }
}

// Both functions return false, and leave the value alone, if there is no number or it does not fit.
bool StoreInteger(std::optional<long> number, void* value, const Shape& shape) {
    if (!number) return false;
    long oldNumber = LoadInteger(value, shape);
    std::memcpy(value, &*number, shape.bytes);
    if (LoadInteger(value, shape) == *number) return true;
    std::memcpy(value, &oldNumber, shape.bytes);
    return false;
}

template <class T, class V> bool StoreNumber(const std::optional<V>& number, void* value) {
    if (!number || !std::isfinite(double(T(*number)))) return false;
    *static_cast<T*>(value) = T(*number);
    return true;
}

// A hash table of the members of a type and its bases. Names that differ only in case have the same hash, and the one that the
// type lists first is found first.
class MemberIndex {
  public:
    struct Match {
        const Member* member = nullptr;
        bool isExact = false;
    };

    static const MemberIndex& Of(const TypeInfo& type) {
        thread_local std::unordered_map<const TypeInfo*, MemberIndex> indices; // Worker threads read records too.
        return indices.try_emplace(&type, type).first->second;
    }

    explicit MemberIndex(const TypeInfo& type) {
        std::vector<Slot> members;
        for (const TypeInfo* level = &type; level; level = level->Base())
            for (const Member* member = level->members; member->name; ++member) members.push_back({NameOf(*member), member});
        slots.resize(std::bit_ceil(4 * members.size() + 1));
        for (const Slot& member : members) {
            size_t at = FirstSlot(member.name);
            while (slots[at].member) at = NextSlot(at);
            slots[at] = member;
        }
    }

    Match Find(std::string_view name) const {
        const Member* similar = nullptr;
        for (size_t at = FirstSlot(name); slots[at].member; at = NextSlot(at)) {
            if (slots[at].name == name) return {slots[at].member, true};
            if (!similar && EqualsIgnoreCase(slots[at].name, name)) similar = slots[at].member;
        }
        return {similar};
    }

  private:
    struct Slot {
        std::string_view name;
        const Member* member = nullptr;
    };

    size_t FirstSlot(std::string_view name) const {
        constexpr char LowerCaseBit = 0x20;
        size_t hash = 0;
        for (char c : name) hash = hash * 31 + size_t(c | LowerCaseBit);
        return hash & (slots.size() - 1);
    }

    size_t NextSlot(size_t at) const { return (at + 1) & (slots.size() - 1); }

    std::vector<Slot> slots;
};

// Finds the members that the names of one object stand for. A name in another letter case counts only if the exact one is absent.
class MemberFinder {
  public:
    MemberFinder(const TypeInfo& type, const JsonNode& object) : index(MemberIndex::Of(type)), object(object) {}

    const Member* operator()(std::string_view name) {
        auto [member, isExact] = index.Find(name);
        if (!member || isExact) return member;
        return HasExactName(*member) ? nullptr : member;
    }

  private:
    // The answer is cached, or an object that repeats a name would be searched once for each repetition.
    bool HasExactName(const Member& member) {
        auto [cached, isNew] = hasExactName.try_emplace(&member);
        if (isNew) {
            const JsonNode* value = Find(&object, NameOf(member));
            const JsonNode& name = value[-1];
            cached->second = name.Chars() == NameOf(member);
        }
        return cached->second;
    }

    const MemberIndex& index;
    const JsonNode& object;
    std::map<const Member*, bool> hasExactName;
};

// Fills records from a value. What cannot be converted leaves its field as it is.
class RecordReader {
  public:
    explicit RecordReader(const std::shared_ptr<const JsonNode>& document) : document(document) {}

    bool ReadRecord(void* record, const TypeInfo& type, const JsonNode& from) const {
        if (from.kind != JsonKind::Object) return false;
        MemberFinder findMember(type, from);
        for (unsigned i = 0; i < 2 * from.size; i += 2) {
            const Member* member = findMember(from.items[i].Chars());
            if (member) ReadValue(static_cast<char*>(record) + member->offset, member->shape, from.items[i + 1]);
        }
        return true;
    }

  private:
    bool ReadValue(void* value, const Shape& shape, const JsonNode& from) const {
        if (from.kind == JsonKind::Null) return false;
        switch (shape.kind) {
            case Kind::Bool: return StoreNumber<bool>(BoolOf(from), value);
            case Kind::Int: return StoreInteger(IntOf(from), value, shape);
            case Kind::Enum: return StoreInteger(EnumOf(from, shape), value, shape);
            case Kind::Float: return StoreNumber<float>(NumberOf(from), value);
            case Kind::Double: return StoreNumber<double>(NumberOf(from), value);
            case Kind::Text: *static_cast<std::string*>(value) = TextOf(from); return true;
            case Kind::Parsed: return ReadParsed(value, shape, from);
            case Kind::Record: return ReadRecord(value, shape.type(), from);
            case Kind::List: return from.kind == JsonKind::List && ReadItems(value, shape, from);
            case Kind::Map: return from.kind == JsonKind::Object && ReadItems(value, shape, from);
            case Kind::Maybe: return ReadOptional(value, shape, from);
            default: return false;
        }
    }

    // A vector may be given as an object or as a text. A Json value shares the document.
    bool ReadParsed(void* value, const Shape& shape, const JsonNode& from) const {
        if (shape.type && from.kind == JsonKind::Object) return ReadRecord(value, shape.type(), from);
        if (shape.parsing != &ParsingOf<Json>::parsing) return shape.parsing->parse(TextOf(from), value);
        *static_cast<Json*>(value) = Json({document, &from});
        return true;
    }

    static std::optional<long> EnumOf(const JsonNode& from, const Shape& shape) {
        if (from.kind == JsonKind::Text && shape.names)
            for (const EnumName* name = shape.names(); name->name; ++name)
                if (from.Chars() == name->Text()) return name->value;
        return IntOf(from);
    }

    bool ReadOptional(void* value, const Shape& shape, const JsonNode& from) const {
        bool hadValue = shape.items->size(value) > 0;
        void* item = hadValue ? shape.items->at(value, 0) : shape.items->add(value, "");
        if (ReadValue(item, *shape.item, from)) return true;
        if (!hadValue) shape.items->clear(value);
        return false;
    }

    bool ReadItems(void* value, const Shape& shape, const JsonNode& from) const {
        shape.items->clear(value);
        std::string key;
        for (unsigned i = 0; i < from.size; ++i) {
            if (shape.kind == Kind::Map) key = from.items[2 * i].Chars();
            void* item = shape.items->add(value, key); // This is null if the map's keys are numbers and this one is none.
            if (item) ReadValue(item, *shape.item, from.items[(i + 1) * from.Width() - 1]);
        }
        return true;
    }

    const std::shared_ptr<const JsonNode>& document;
};

template <class Out> class RecordWriter {
  public:
    RecordWriter(Out& out, JsonStyle style) : out(out), style(style) {}

    void WriteRecord(const void* record, const TypeInfo& type) {
        out.StartObject();
        WriteMembers(record, type);
        out.EndObject();
    }

    void WriteValue(const void* value, const Shape& shape) {
        switch (shape.kind) {
            case Kind::Bool: out.Bool(*static_cast<const bool*>(value)); break;
            case Kind::Int:
            case Kind::Enum: out.Int64(LoadInteger(value, shape)); break;
            case Kind::Float: WriteNumber(*static_cast<const float*>(value), out); break;
            case Kind::Double: WriteNumber(*static_cast<const double*>(value), out); break;
            case Kind::Text: WriteText(*static_cast<const std::string*>(value), out); break;
            case Kind::Parsed: WriteParsed(value, shape); break;
            case Kind::Record: WriteRecord(value, shape.type()); break;
            case Kind::List:
                out.StartArray();
                WriteItems(value, shape);
                out.EndArray();
                break;
            case Kind::Map:
                out.StartObject();
                WriteItems(value, shape);
                out.EndObject();
                break;
            case Kind::Maybe:
                if (shape.items->size(value)) WriteItems(value, shape);
                else out.Null();
                break;
            default: out.Null();
        }
    }

  private:
    void WriteKey(std::string_view name) { out.Key(name.data(), unsigned(name.size())); }

    void WriteParsed(const void* value, const Shape& shape) {
        if (shape.type) return WriteRecord(value, shape.type());
        if (shape.parsing != &ParsingOf<Json>::parsing) return WriteText(shape.parsing->print(value), out);
        const JsonNode* node = static_cast<const Json*>(value)->GetNode();
        if (node) WriteJson(*node, out);
        else out.Null();
    }

    void WriteItems(const void* value, const Shape& shape) {
        for (int i = 0, size = shape.items->size(value); i < size; ++i) {
            if (shape.kind == Kind::Map) WriteKey(shape.items->key(value, i));
            WriteValue(shape.items->at(const_cast<void*>(value), i), *shape.item);
        }
    }

    // The members of the base class go last.
    void WriteMembers(const void* record, const TypeInfo& type) {
        for (const Member* member = type.members; member->name; ++member)
            if (member->shape.kind != Kind::Method) WriteMember(static_cast<const char*>(record) + member->offset, *member);
        if (type.base) WriteMembers(record, type.base());
    }

    void WriteMember(const void* value, const Member& member) {
        bool isEmpty = member.shape.items && member.shape.items->size(value) == 0;
        if (style.allTexts) {
            std::string text = isEmpty ? "" : ToText(value, member.shape);
            if (text.empty()) return;
            WriteKey(NameOf(member));
            WriteText(text, out);
            return;
        }
        bool isLeftOut = isEmpty && member.shape.kind == Kind::Maybe && !style.withNulls;
        if (isLeftOut) return;
        WriteKey(NameOf(member));
        WriteValue(value, member.shape);
    }

    static std::string ToText(const void* value, const Shape& shape) {
        Json json(MakeDocument(0, [&](JsonDocument& document) {
            DocumentBuilder builder(document);
            RecordWriter<DocumentBuilder>(builder, {}).WriteValue(value, shape);
        }));
        return json.Text();
    }

    Out& out;
    JsonStyle style;
};

} // namespace

void Json::Into(void* record, const TypeInfo& type) const {
    if (node) RecordReader(node).ReadRecord(record, type, *node);
}

std::string ToJson(const void* record, const TypeInfo& type, JsonStyle style) {
    return PrintWith(style.indented, [&](auto& out) { RecordWriter(out, style).WriteRecord(record, type); });
}

Json ToValue(const void* record, const TypeInfo& type, JsonStyle style) {
    return Json(MakeDocument(0, [&](JsonDocument& document) {
        DocumentBuilder builder(document);
        RecordWriter(builder, style).WriteRecord(record, type);
    }));
}

} // namespace engine
