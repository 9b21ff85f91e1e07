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

// Its stacks add to a null pointer before they grow: no harm, but the address build would stop there.
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#include <rapidjson/prettywriter.h>
#pragma clang attribute pop

namespace engine {

using Is = Json::Kind;

struct JsonNode {
    union {
        bool yes;
        long whole;
        double number;
        const char* text; // For a number, these are its original digits, which are printed unchanged.
        JsonNode* items; // Those of an object alternate between names and values.
    };

    unsigned size = 0;
    Is kind = Is::None;
    bool isTight = true; // There is no spare room behind the items.
    bool isRoot = false;

    JsonNode() : items(nullptr) {}

    explicit JsonNode(Is kind) : items(nullptr), kind(kind) {}

    JsonNode(Is kind, std::string_view chars) : text(chars.data()), size(unsigned(chars.size())), kind(kind) {}

    std::string_view Chars() const { return {text, size}; }

    unsigned Width() const { return kind == Is::Object ? 2 : kind == Is::List ? 1 : 0; }
};

static_assert(sizeof(JsonNode) == 16);

// A whole value and the memory of all its parts, which only grows: who writes a lot moves on to a copy now and then.
struct JsonDocument : JsonNode {
    explicit JsonDocument(size_t expected) : memory(expected + 64) {}

    void Be(const JsonNode& node) {
        JsonNode::operator=(node);
        isRoot = true;
    }

    template <class T> T* Take(size_t count) {
        taken += count * sizeof(T);
        return static_cast<T*>(memory.allocate(count * sizeof(T), alignof(T)));
    }

    std::string_view Keep(std::string_view text) {
        char* copy = Take<char>(text.size() + 1);
        *std::copy(text.begin(), text.end(), copy) = 0;
        return {copy, text.size()};
    }

    JsonNode Keep(const JsonNode& from) {
        JsonNode copy = from;
        copy.isRoot = false;
        copy.isTight = true;
        if (copy.kind == Is::None) copy.kind = Is::Null;
        if (copy.kind == Is::Text || (copy.kind == Is::Number && copy.size)) copy.text = Keep(from.Chars()).data();
        if (unsigned count = copy.size * copy.Width()) {
            copy.items = Take<JsonNode>(count);
            for (unsigned i = 0; i < count; ++i) copy.items[i] = Keep(from.items[i]);
        }
        return copy;
    }

    // Makes room for one more item, and returns it.
    JsonNode* Add() {
        unsigned width = Width(), used = size * width;
        if (isTight || !(size & (size - 1))) {
            JsonNode* grown = Take<JsonNode>(std::bit_ceil(size + 1) * width);
            std::copy(items, items + used, grown);
            items = grown;
            isTight = false;
        }
        ++size;
        return items + used;
    }

    std::pmr::monotonic_buffer_resource memory;
    size_t taken = 0, takenAtFirst = 0;
};

namespace {

template <class F> std::shared_ptr<JsonDocument> Make(size_t expected, F fill) {
    auto document = std::make_shared<JsonDocument>(expected);
    fill(*document);
    document->takenAtFirst = document->taken;
    return document;
}

// Takes what a record tells, and builds the value from it.
class Builder {
  public:
    explicit Builder(JsonDocument& document) : document(document) {}

    void Null() { Add(JsonNode(Is::Null)); }

    void Bool(bool yes) {
        JsonNode node(Is::Bool);
        node.yes = yes;
        Add(node);
    }

    void Int64(long value) {
        JsonNode node(Is::Int);
        node.whole = value;
        Add(node);
    }

    void RawValue(const char* digits, size_t size, rapidjson::Type) {
        long whole;
        auto [end, error] = std::from_chars(digits, digits + size, whole);
        if (error == std::errc() && end == digits + size) Int64(whole);
        else Add({Is::Number, document.Keep({digits, size})});
    }

    void String(const char* text, unsigned size) { Add({Is::Text, document.Keep({text, size})}); }

    void Key(const char* text, unsigned size) { String(text, size); }

    void StartObject() { starts.push_back(open.size()); }

    void StartArray() { starts.push_back(open.size()); }

    void EndObject() { Close(Is::Object); }

    void EndArray() { Close(Is::List); }

  protected:
    void Add(const JsonNode& node) {
        if (starts.empty()) document.Be(node);
        else open.push_back(node);
    }

  private:
    void Close(Is kind) {
        size_t start = starts.back(), count = open.size() - start;
        JsonNode node(kind);
        node.size = unsigned(kind == Is::Object ? count / 2 : count);
        if (count) std::copy(open.begin() + start, open.end(), node.items = document.Take<JsonNode>(count));
        open.resize(start);
        starts.pop_back();
        Add(node);
    }

    JsonDocument& document;
    std::vector<JsonNode> open; // These are the items of all lists and objects that have not ended yet.
    std::vector<size_t> starts;
};

// Builds from a text that the document owns already.
struct InPlace : Builder {
    using Builder::Builder;

    void String(std::string_view text) { Add({Is::Text, text}); }

    void Key(std::string_view text) { Add({Is::Text, text}); }

    void Digits(std::string_view digits) { Add({Is::Number, digits}); }
};

// Tells a value to a writer.
template <class Out> void WriteJson(std::string_view text, Out& out) { out.String(text.data() ? text.data() : "", unsigned(text.size())); }

template <class Out> void TellDigits(std::string_view digits, Out& out) {
    out.RawValue(digits.data(), digits.size(), rapidjson::kNumberType);
}

// Writes the shortest digits that read back as the same number.
template <class Out, class T> void TellNumber(T number, Out& out) {
    char digits[32];
    if (std::isfinite(number)) TellDigits({digits, std::to_chars(digits, std::end(digits), number).ptr}, out);
    else out.Null();
}

template <class Out> void WriteJson(const JsonNode& node, Out& out) {
    switch (node.kind) {
        case Is::None:
        case Is::Null: out.Null(); break;
        case Is::Bool: out.Bool(node.yes); break;
        case Is::Int: out.Int64(node.whole); break;
        case Is::Number: node.size ? TellDigits(node.Chars(), out) : TellNumber(node.number, out); break;
        case Is::Text: WriteJson(node.Chars(), out); break;
        case Is::List:
            out.StartArray();
            for (unsigned i = 0; i < node.size; ++i) WriteJson(node.items[i], out);
            out.EndArray();
            break;
        case Is::Object:
            out.StartObject();
            for (unsigned i = 0; i < 2 * node.size; i += 2) {
                out.Key(node.items[i].text, node.items[i].size);
                WriteJson(node.items[i + 1], out);
            }
            out.EndObject();
    }
}

template <class F> std::string Written(bool indented, F tell) {
    rapidjson::StringBuffer buffer;
    if (indented) {
        rapidjson::PrettyWriter<rapidjson::StringBuffer> out(buffer);
        tell(out);
    } else {
        rapidjson::Writer<rapidjson::StringBuffer> out(buffer);
        tell(out);
    }
    return MendUtf8({buffer.GetString(), buffer.GetSize()});
}

// What a part is worth as something else.
template <class T> std::optional<T> Digits(std::string_view text) {
    T value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

std::optional<double> NumberOf(const JsonNode& node) {
    if (node.kind == Is::Int) return double(node.whole);
    if (node.kind == Is::Bool) return node.yes;
    if (node.kind == Is::Number && !node.size) return node.number;
    if (node.kind != Is::Number && node.kind != Is::Text) return {};
    auto number = Digits<double>(node.Chars());
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<long> IntOf(const JsonNode& node) {
    if (node.kind == Is::Int) return node.whole;
    if (node.kind == Is::Text)
        if (auto whole = Digits<long>(node.Chars())) return whole;
    auto number = NumberOf(node);
    if (!number || !(std::abs(*number) < 0x1p63)) return {};
    return std::lrint(*number);
}

std::optional<bool> BoolOf(const JsonNode& node) {
    if (node.kind == Is::Text && EqualsIgnoreCase(node.Chars(), "true")) return true;
    if (node.kind == Is::Text && EqualsIgnoreCase(node.Chars(), "false")) return false;
    auto number = NumberOf(node);
    if (!number) return {};
    return *number != 0;
}

std::string TextOf(const JsonNode& node) {
    if (node.kind == Is::Text) return std::string(node.Chars());
    return Written(false, [&node](auto& out) { WriteJson(node, out); });
}

const JsonNode* Find(const JsonNode* object, std::string_view name) {
    if (!object || object->kind != Is::Object) return nullptr;
    const JsonNode *items = object->items, *end = items + 2 * object->size;
    for (const JsonNode* item = items; item != end; item += 2)
        if (item->Chars() == name) return item + 1;
    for (const JsonNode* item = items; item != end; item += 2)
        if (EqualsIgnoreCase(item->Chars(), name)) return item + 1;
    return nullptr;
}

} // namespace

// A free value.
Json::Json(bool value) {
    node = Make(0, [value](JsonDocument& d) { Builder(d).Bool(value); });
}

Json::Json(long value) {
    node = Make(0, [value](JsonDocument& d) { Builder(d).Int64(value); });
}

Json::Json(double value) {
    node = Make(0, [value](JsonDocument& d) {
        d.Be(JsonNode(Is::Number));
        d.number = value;
    });
}

Json::Json(std::string_view text) {
    node = Make(text.size(), [text](JsonDocument& d) { d.Be({Is::Text, d.Keep(text)}); });
}

Json Json::List(std::vector<Json> items) {
    Json list;
    list.Own(Kind::List);
    for (const Json& item : items) list.Add(item);
    return list;
}

Json Json::Object(std::vector<std::pair<std::string, Json>> members) {
    Json object;
    object.Own(Kind::Object);
    for (const auto& [name, value] : members) object.Set(name, value);
    return object;
}

Json Json::Parse(std::string_view text, std::string* error) {
    if (!IsUtf8(text)) return Parse(MendUtf8(std::string(text)), error);
    try {
        return Json(Make(3 * text.size(), [text](JsonDocument& d) {
            InPlace parts(d);
            JsonReader(const_cast<char*>(d.Keep(text).data()), text.size(), parts).Read();
        }));
    } catch (const JsonError& wrong) {
        if (error) *error = wrong.what();
        return {};
    }
}

bool Parse(std::string_view text, Json& value) {
    value = Json::Parse(text);
    return value.GetKind() != Is::None;
}

std::string Json::Print(bool indented) const {
    if (!node) return "";
    return Written(indented, [this](auto& out) { WriteJson(*node, out); });
}

Json::Kind Json::GetKind() const { return node ? node->kind : Kind::None; }

bool Json::Has(std::string_view member) const { return Find(Inside(), member); }

Json Json::operator[](std::string_view member) const {
    const JsonNode* found = Find(Inside(), member);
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

// This value, ready to be written to: it is nobody else's, and of this kind.
JsonDocument& Json::Own(Kind kind) {
    bool isOwn = node && node->isRoot && node.use_count() == 1 && node->kind == kind;
    auto* own = isOwn ? static_cast<JsonDocument*>(const_cast<JsonNode*>(Inside())) : nullptr;
    if (own && own->taken <= 2 * own->takenAtFirst + 1024) return *own;
    auto copy = Make(0, [&](JsonDocument& d) { d.Be(GetKind() == kind ? d.Keep(*node) : JsonNode(kind)); });
    node = copy;
    return *copy;
}

void Json::Set(std::string_view member, Json value) {
    JsonDocument& own = Own(Kind::Object);
    JsonNode* place = nullptr;
    for (unsigned i = 0; i < 2 * own.size; i += 2)
        if (own.items[i].Chars() == member) place = own.items + i;
    if (!place) *(place = own.Add()) = {Kind::Text, own.Keep(member)};
    place[1] = own.Keep(value.node ? *value.node : JsonNode());
}

void Json::Add(Json value) {
    JsonDocument& own = Own(Kind::List);
    *own.Add() = own.Keep(value.node ? *value.node : JsonNode());
}

void Json::Remove(std::string_view member) {
    if (!Has(member)) return;
    JsonDocument& own = Own(Kind::Object);
    JsonNode* place = const_cast<JsonNode*>(Find(&own, member)) - 1;
    std::copy(place + 2, own.items + 2 * own.size, place);
    --own.size;
}

// Records.
namespace {

std::string_view NameOf(const Member& member) { return *member.path ? member.path : member.name; }

long Load(const void* value, const Shape& shape) {
    auto as = [value]<class T>(T) { return long(*static_cast<const T*>(value)); };
    switch (shape.bytes) {
        case 1: return shape.isSigned ? as(std::int8_t()) : as(std::uint8_t());
        case 2: return shape.isSigned ? as(std::int16_t()) : as(std::uint16_t());
        case 4: return shape.isSigned ? as(std::int32_t()) : as(std::uint32_t());
        default: return as(long());
    }
}

bool Store(std::optional<long> number, void* value, const Shape& shape) {
    if (!number) return false;
    long before = Load(value, shape);
    std::memcpy(value, &*number, shape.bytes);
    if (Load(value, shape) == *number) return true;
    std::memcpy(value, &before, shape.bytes); // The number does not fit, so the old value is restored.
    return false;
}

template <class T, class V> bool Store(const std::optional<V>& found, void* value) {
    if (!found || !std::isfinite(double(T(*found)))) return false; // The number is too large for a float.
    *static_cast<T*>(value) = T(*found);
    return true;
}

// The members of a type and its bases in a hash table. Names that differ only in case share a chain, in the order of the type.
class MemberIndex {
  public:
    struct Match {
        const Member* member = nullptr;
        bool isExact = false;
    };

    static const MemberIndex& Of(const TypeInfo& type) {
        thread_local std::unordered_map<const TypeInfo*, MemberIndex> all; // Workers read records too.
        return all.try_emplace(&type, type).first->second;
    }

    explicit MemberIndex(const TypeInfo& type) {
        std::vector<Slot> members;
        for (const TypeInfo* t = &type; t; t = t->Base())
            for (const Member* m = t->members; m->name; ++m) members.push_back({NameOf(*m), m});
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
        size_t hash = 0;
        for (char c : name) hash = hash * 31 + size_t(c | 0x20);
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
        return !member || isExact || !HasExactName(*member) ? member : nullptr;
    }

  private:
    // The answer is kept, or an object that repeats a name would be searched once for each repetition.
    bool HasExactName(const Member& member) {
        auto [known, isNew] = hasExactName.try_emplace(&member);
        if (isNew) known->second = Find(&object, NameOf(member))[-1].Chars() == NameOf(member);
        return known->second;
    }

    const MemberIndex& index;
    const JsonNode& object;
    std::map<const Member*, bool> hasExactName;
};

// Fills records from a value. What does not convert leaves its place alone.
class Reading {
  public:
    explicit Reading(const std::shared_ptr<const JsonNode>& whole) : whole(whole) {}

    bool Record(void* record, const TypeInfo& type, const JsonNode& from) const {
        if (from.kind != Is::Object) return false;
        MemberFinder findMember(type, from);
        for (unsigned i = 0; i < 2 * from.size; i += 2)
            if (const Member* member = findMember(from.items[i].Chars()))
                Value(static_cast<char*>(record) + member->offset, member->shape, from.items[i + 1]);
        return true;
    }

  private:
    bool Value(void* value, const Shape& shape, const JsonNode& from) const {
        if (from.kind == Is::Null) return false;
        switch (shape.kind) {
            case Kind::Bool: return Store<bool>(BoolOf(from), value);
            case Kind::Int: return Store(IntOf(from), value, shape);
            case Kind::Enum: return Store(EnumOf(from, shape), value, shape);
            case Kind::Float: return Store<float>(NumberOf(from), value);
            case Kind::Double: return Store<double>(NumberOf(from), value);
            case Kind::Text: *static_cast<std::string*>(value) = TextOf(from); return true;
            case Kind::Parsed:
                if (shape.type && from.kind == Is::Object) return Record(value, shape.type(), from);
                if (shape.parsing != &ParsingOf<Json>::parsing) return shape.parsing->parse(TextOf(from), value);
                *static_cast<Json*>(value) = Json({whole, &from});
                return true;
            case Kind::Record: return Record(value, shape.type(), from);
            case Kind::List: return from.kind == Is::List && Items(value, shape, from);
            case Kind::Map: return from.kind == Is::Object && Items(value, shape, from);
            case Kind::Maybe: return Maybe(value, shape, from);
            default: return false;
        }
    }

    static std::optional<long> EnumOf(const JsonNode& from, const Shape& shape) {
        if (from.kind == Is::Text && shape.names)
            for (const EnumName* name = shape.names(); name->name; ++name)
                if (from.Chars() == name->Text()) return name->value;
        return IntOf(from);
    }

    bool Maybe(void* value, const Shape& shape, const JsonNode& from) const {
        bool isThere = shape.items->size(value);
        if (Value(isThere ? shape.items->at(value, 0) : shape.items->add(value, ""), *shape.item, from)) return true;
        if (!isThere) shape.items->clear(value);
        return false;
    }

    bool Items(void* value, const Shape& shape, const JsonNode& from) const {
        shape.items->clear(value);
        std::string key;
        for (unsigned i = 0; i < from.size; ++i) {
            if (shape.kind == Kind::Map) key = from.items[2 * i].Chars();
            void* place = shape.items->add(value, key);
            if (place) Value(place, *shape.item, from.items[(i + 1) * from.Width() - 1]);
        }
        return true;
    }

    const std::shared_ptr<const JsonNode>& whole;
};

template <class Out> class Writing {
  public:
    Writing(Out& out, JsonStyle style) : out(out), style(style) {}

    void Record(const void* record, const TypeInfo& type) {
        out.StartObject();
        Members(record, type);
        out.EndObject();
    }

    void Value(const void* value, const Shape& shape) {
        switch (shape.kind) {
            case Kind::Bool: out.Bool(*static_cast<const bool*>(value)); break;
            case Kind::Int:
            case Kind::Enum: out.Int64(Load(value, shape)); break;
            case Kind::Float: TellNumber(*static_cast<const float*>(value), out); break;
            case Kind::Double: TellNumber(*static_cast<const double*>(value), out); break;
            case Kind::Text: WriteJson(std::string_view(*static_cast<const std::string*>(value)), out); break;
            case Kind::Parsed:
                if (shape.type) Record(value, shape.type());
                else if (shape.parsing != &ParsingOf<Json>::parsing) WriteJson(std::string_view(shape.parsing->print(value)), out);
                else if (const JsonNode* inside = static_cast<const Json*>(value)->Inside()) WriteJson(*inside, out);
                else out.Null();
                break;
            case Kind::Record: Record(value, shape.type()); break;
            case Kind::List:
                out.StartArray();
                Items(value, shape);
                out.EndArray();
                break;
            case Kind::Map:
                out.StartObject();
                Items(value, shape);
                out.EndObject();
                break;
            case Kind::Maybe:
                if (shape.items->size(value)) Items(value, shape);
                else out.Null();
                break;
            default: out.Null();
        }
    }

  private:
    void Key(std::string_view name) { out.Key(name.data(), unsigned(name.size())); }

    void Items(const void* value, const Shape& shape) {
        for (int i = 0, size = shape.items->size(value); i < size; ++i) {
            if (shape.kind == Kind::Map) Key(shape.items->key(value, i));
            Value(shape.items->at(const_cast<void*>(value), i), *shape.item);
        }
    }

    // The members of the base class go last.
    void Members(const void* record, const TypeInfo& type) {
        for (const Member* m = type.members; m->name; ++m)
            if (m->shape.kind != Kind::Method) Value(static_cast<const char*>(record) + m->offset, *m);
        if (type.base) Members(record, type.base());
    }

    void Value(const void* value, const Member& member) {
        bool isNone = member.shape.items && !member.shape.items->size(value);
        if (style.allTexts) {
            std::string text = isNone ? "" : PlainText(value, member.shape);
            if (text.empty()) return;
            Key(NameOf(member));
            WriteJson(std::string_view(text), out);
        } else if (!isNone || member.shape.kind != Kind::Maybe || style.withNulls) {
            Key(NameOf(member));
            Value(value, member.shape);
        }
    }

    static std::string PlainText(const void* value, const Shape& shape) {
        return Json(Make(0,
                         [&](JsonDocument& d) {
                             Builder plain(d);
                             Writing<Builder>(plain, {}).Value(value, shape);
                         }))
            .Text();
    }

    Out& out;
    JsonStyle style;
};

} // namespace

void Json::Into(void* record, const TypeInfo& type) const {
    if (node) Reading(node).Record(record, type, *node);
}

std::string ToJson(const void* record, const TypeInfo& type, JsonStyle style) {
    return Written(style.indented, [&](auto& out) { Writing(out, style).Record(record, type); });
}

Json ToValue(const void* record, const TypeInfo& type, JsonStyle style) {
    return Json(Make(0, [&](JsonDocument& d) {
        Builder out(d);
        Writing(out, style).Record(record, type);
    }));
}

} // namespace engine
