// Reads and writes records by the lists of their members. Programs that need plain values alone are built without it.
#include "engine/core/describe.h"
#include "engine/data/json_document.h"
#include "engine/data/words.h"
#include <cstring>
#include <map>
#include <unordered_map>

namespace engine {

// Returns the member's name in JSON.
static std::string_view NameOf(const Member& member) { return *member.path ? member.path : member.name; }

// Reads an integer or an enumeration's value of any size.
static long LoadInteger(const void* value, const Shape& shape) {
    // The argument only carries a type. The value is read as that type and widened to a long, so
    // the byte 0xFF gives -1 as an int8_t but 255 as a uint8_t.
    auto loadAs = [value]<class T>(T) { return long(*static_cast<const T*>(value)); };
    switch (shape.bytes) {
        case 1: return shape.isSigned ? loadAs(std::int8_t()) : loadAs(std::uint8_t());
        case 2: return shape.isSigned ? loadAs(std::int16_t()) : loadAs(std::uint16_t());
        case 4: return shape.isSigned ? loadAs(std::int32_t()) : loadAs(std::uint32_t());
        default: return loadAs(long());
    }
}

// Both functions return false, and leave the value alone, if there is no number or it does not fit.
static bool StoreInteger(std::optional<long> number, void* value, const Shape& shape) {
    if (!number) return false;
    long oldNumber = LoadInteger(value, shape);
    // Copies the number's lowest bytes, which come first on a little-endian machine, and reads
    // them back to see whether they suffice. Storing 300 in one unsigned byte leaves 44, which is
    // not 300, so the old number is put back. Likewise -1 comes back as 255 and is refused.
    std::memcpy(value, &*number, shape.bytes);
    if (LoadInteger(value, shape) == *number) return true;
    std::memcpy(value, &oldNumber, shape.bytes);
    return false;
}

template <class T, class V> static bool StoreNumber(const std::optional<V>& number, void* value) {
    // The check follows the conversion to T, so a double that is too large for a float, such as
    // 1e300, which becomes infinity, is refused as well.
    if (!number || !std::isfinite(double(T(*number)))) return false;
    *static_cast<T*>(value) = T(*number);
    return true;
}

namespace {

// A hash table of the members of a type and its bases. Names that differ only in case have the same hash, and the one that the
// type lists first is found first.
class MemberIndex {
  public:
    // A null member means that no name matched. If only the letter case differs, `isExact` stays
    // false.
    struct Match {
        const Member* member = nullptr;
        bool isExact = false;
    };

    // Builds the index of a type at its first use in each thread, so no lock is needed. The
    // reference stays valid while other types are added, because an unordered_map does not move
    // its elements when it grows.
    static const MemberIndex& Of(const TypeInfo& type) {
        thread_local std::unordered_map<const TypeInfo*, MemberIndex> indices; // Worker threads read records too.
        return indices.try_emplace(&type, type).first->second;
    }

    explicit MemberIndex(const TypeInfo& type) {
        std::vector<Slot> members;
        // Goes from the type to its bases, so a derived type's member is entered before a base's
        // member of the same name and is found in its place.
        for (const TypeInfo* level = &type; level; level = level->Base())
            for (const Member* member = level->members; member->name; ++member) members.push_back({NameOf(*member), member});
        // The number of slots is a power of two, as the masks in FirstSlot and NextSlot need, and
        // more than four times the number of members, so a search meets an empty slot and ends.
        // Five members give bit_ceil(21) = 32 slots, and no members give one empty slot.
        slots.resize(std::bit_ceil(4 * members.size() + 1));
        for (const Slot& member : members) {
            size_t at = FirstSlot(member.name);
            while (slots[at].member) at = NextSlot(at);
            slots[at] = member;
        }
    }

    // Follows the chain up to the first empty slot. An exact name wins even if it comes after a
    // similar one, so the first similar one is only remembered until the chain ends.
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
        // Setting this bit turns 'A' (0x41) into 'a' (0x61), which gives both the same hash. It
        // also merges other characters, such as '[' and '{', which costs only a longer search,
        // because Find compares the names themselves.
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

    // Returns null for a name without a member, and for a similar name if the object has the exact
    // one too. With an integer member "id", the object {"ID": 1, "id": 2} gives 2, in whichever
    // order the two stand.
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
            // Names and values alternate in an object's items, so the item before a value is the
            // name under which it was found.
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

    // Returns false only if the value is no object. Names without a member are passed over. The
    // values of a repeated name are read into the same field in turn, so a later number overwrites
    // an earlier one.
    bool ReadRecord(void* record, const TypeInfo& type, const JsonNode& from) const {
        if (from.kind != JsonKind::Object) return false;
        MemberFinder findMember(type, from);
        // An object's size counts its pairs, so a size of 3 means six items, with names at 0, 2
        // and 4.
        for (unsigned i = 0; i < 2 * from.size; i += 2) {
            const Member* member = findMember(from.items[i].Chars());
            if (member) ReadValue(static_cast<char*>(record) + member->offset, member->shape, from.items[i + 1]);
        }
        return true;
    }

  private:
    // Returns whether the value was converted, which matters to ReadOptional; ReadRecord and
    // ReadItems go on either way. Null is refused before the kind is looked at, so it empties
    // neither a list nor an optional.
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
            // The kind is checked before the call because ReadItems clears the container first. A
            // value of the wrong kind thus leaves the old items in place.
            case Kind::List: return from.kind == JsonKind::List && ReadItems(value, shape, from);
            case Kind::Map: return from.kind == JsonKind::Object && ReadItems(value, shape, from);
            case Kind::Maybe: return ReadOptional(value, shape, from);
            default: return false;
        }
    }

    // A vector may be given as an object or as a text. A Json value shares the document.
    bool ReadParsed(void* value, const Shape& shape, const JsonNode& from) const {
        if (shape.type && from.kind == JsonKind::Object) return ReadRecord(value, shape.type(), from);
        // A Json field is recognised by the address of its parsing functions. It gets a pointer to
        // this node that shares ownership of the whole document, so the document lives at least as
        // long as the field refers to it.
        if (shape.parsing != &ParsingOf<Json>::Functions) return shape.parsing->parse(TextOf(from), value);
        *static_cast<Json*>(value) = Json({document, &from});
        return true;
    }

    static std::optional<long> EnumOf(const JsonNode& from, const Shape& shape) {
        // A text that is none of the names is still offered to IntOf, like any other value.
        if (from.kind == JsonKind::Text && shape.names)
            for (const EnumName* name = shape.names(); name->name; ++name)
                if (from.Chars() == name->Text()) return name->value;
        return IntOf(from);
    }

    bool ReadOptional(void* value, const Shape& shape, const JsonNode& from) const {
        bool hadValue = shape.items->size(value) > 0;
        // Reading needs an item to write to, so an empty optional gets one for the time being, and
        // loses it again if the conversion fails. An item that was there is read into, so a record
        // in it keeps the fields that the object does not mention.
        void* item = hadValue ? shape.items->at(value, 0) : shape.items->add(value, "");
        if (ReadValue(item, *shape.item, from)) return true;
        if (!hadValue) shape.items->clear(value);
        return false;
    }

    bool ReadItems(void* value, const Shape& shape, const JsonNode& from) const {
        // The new items replace the old ones. An item that cannot be converted stays as it was
        // added, so the list [1, null, 3] still gives three items.
        shape.items->clear(value);
        std::string key;
        for (unsigned i = 0; i < from.size; ++i) {
            if (shape.kind == Kind::Map) key = from.items[2 * i].Chars();
            void* item = shape.items->add(value, key); // Null if the map's keys are numbers and this one is none.
            // Finds the value of item i in both layouts. For i = 1, a list with a width of 1 gives
            // index 1, and an object with a width of 2 gives index 3, just after its name at 2.
            if (item) ReadValue(item, *shape.item, from.items[(i + 1) * from.Width() - 1]);
        }
        return true;
    }

    // This refers to the caller's pointer, which must outlive the reader.
    const std::shared_ptr<const JsonNode>& document;
};

// Walks a record by its members and reports it to `Out` piece by piece. The same walk makes JSON
// text for ToJson and a document for ToValue and ToText.
template <class Out> class RecordWriter {
  public:
    RecordWriter(Out& out, JsonStyle style) : out(out), style(style) {}

    void WriteRecord(const void* record, const TypeInfo& type) {
        out.StartObject();
        WriteMembers(record, type);
        out.EndObject();
    }

    // Writes exactly one value on every path, because a key may have been written just before.
    // This is why an unknown kind and an empty optional give null.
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

    // Tests the shape in the same order as ReadParsed. A type with members is written as an
    // object, although ReadParsed accepts a text for it as well.
    void WriteParsed(const void* value, const Shape& shape) {
        if (shape.type) return WriteRecord(value, shape.type());
        if (shape.parsing != &ParsingOf<Json>::Functions) return WriteText(shape.parsing->print(value), out);
        const JsonNode* node = static_cast<const Json*>(value)->GetNode();
        if (node) WriteJson(*node, out);
        else out.Null();
    }

    // Leaves the brackets to the caller, so that an optional can write its one item bare. The cast
    // is there because `at` takes a mutable pointer; the item is only read.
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
        // Opens no object of its own, so the base's members join the same one. Their offsets are
        // added to the same address, so a base must lie at the very start of the record.
        if (type.base) WriteMembers(record, type.base());
    }

    void WriteMember(const void* value, const Member& member) {
        bool isEmpty = member.shape.items && member.shape.items->size(value) == 0;
        if (style.allTexts) {
            // An empty list, map or optional counts as an empty text without being converted.
            // Empty texts are left out in this style, whatever `withNulls` says.
            std::string text = isEmpty ? "" : ToText(value, member.shape);
            if (text.empty()) return;
            WriteKey(NameOf(member));
            WriteText(text, out);
            return;
        }
        // Only an empty optional is left out. Empty lists and maps are written as [] and {}, and
        // with `withNulls` the optional is written as null.
        bool isLeftOut = isEmpty && member.shape.kind == Kind::Maybe && !style.withNulls;
        if (isLeftOut) return;
        WriteKey(NameOf(member));
        WriteValue(value, member.shape);
    }

    // Builds a small document from the value and takes its text. The inner writer has the default
    // style instead of this one's.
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

// A Json without a node, or one that is no object, leaves the record unchanged, and the caller is
// not told.
void Json::Into(void* record, const TypeInfo& type) const {
    if (node) RecordReader(node).ReadRecord(record, type, *node);
}

std::string ToJson(const void* record, const TypeInfo& type, JsonStyle style) {
    return PrintWith(style.indented, [&](auto& out) { RecordWriter(out, style).WriteRecord(record, type); });
}

// The writer does not look at `style.indented`, so that setting has no effect here.
Json ToValue(const void* record, const TypeInfo& type, JsonStyle style) {
    return Json(MakeDocument(0, [&](JsonDocument& document) {
        DocumentBuilder builder(document);
        RecordWriter(builder, style).WriteRecord(record, type);
    }));
}

} // namespace engine
