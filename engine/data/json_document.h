// The memory of JSON values, and the functions that build and write them. It is for json.cpp and json_records.cpp alone.
#pragma once
#include "engine/data/json.h"
#include "engine/data/utf8.h"
#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <memory>
#include <memory_resource>
#include <optional>
#include <vector>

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
std::optional<double> NumberOf(const JsonNode& node);
std::optional<long> IntOf(const JsonNode& node);
std::optional<bool> BoolOf(const JsonNode& node);
std::string TextOf(const JsonNode& node);

// Returns the member's value, or null. A name in another letter case counts only if the exact one is absent.
const JsonNode* Find(const JsonNode* object, std::string_view name);

} // namespace engine
