// JSON: a free value, and records that are read and written by their field lists.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct TypeInfo;
struct JsonNode; // the inside of a value

class Json { // never throws on a missing member: it reads as none. Each part keeps the whole; copies share it
  public:
    enum class Kind : unsigned char { None, Null, Bool, Int, Number, Text, List, Object };
    Json() = default;
    Json(bool value);

    Json(int value) : Json(long(value)) {}

    Json(long value);
    Json(double value);
    Json(std::string_view text);

    Json(const char* text) : Json(std::string_view(text)) {}

    Json(const std::string& text) : Json(std::string_view(text)) {}

    static Json List(std::vector<Json> items = {});
    static Json Object(std::vector<std::pair<std::string, Json>> members = {});

    static Json Parse(std::string_view text, std::string* error = nullptr); // not JSON: none, and where it went wrong
    std::string Print(bool indented = false) const; // members keep their order

    Kind GetKind() const;

    explicit operator bool() const { return GetKind() > Kind::Null; } // there, and not null

    bool Has(std::string_view member) const; // there, even if null
    Json operator[](std::string_view member) const; // exactly so written, else without regard to case

    Json operator[](const char* member) const { return (*this)[std::string_view(member)]; }

    Json operator[](int index) const;
    int Size() const; // of a list or an object
    std::string_view Name(int index) const; // of an object's member

    long Int(long otherwise = -1) const; // numbers may come as texts, and the other way round
    double Number(double otherwise = 0) const;
    bool Bool(bool otherwise = false) const;
    std::string Text(std::string_view otherwise = "") const; // a list or object: as JSON

    void Set(std::string_view member, Json value); // replacing keeps the place; other copies stay as they are
    void Add(Json value);
    void Remove(std::string_view member);

    template <class T> T As() const {
        T record;
        Into(&record, T::Type());
        return record;
    }

    void Into(void* record, const TypeInfo& type) const; // what is missing, null or does not convert leaves its member alone

    explicit Json(std::shared_ptr<const JsonNode> node) : node(std::move(node)) {}

    const JsonNode* Inside() const { return node.get(); }

  private:
    struct JsonDocument& Own(Kind kind);
    std::shared_ptr<const JsonNode> node;
};

bool Parse(std::string_view text, Json& value); // so a record may have a free value among its members

inline std::string Print(const Json& value) { return value.Print(); }

struct JsonStyle { // how a record is written
    bool allTexts = false; // every value as a text; numbers always, empty texts left out
    bool withNulls = false; // what may be there and is not, as null; else left out
    bool indented = false;
};

std::string ToJson(const void* record, const TypeInfo& type, JsonStyle style = {});
Json ToValue(const void* record, const TypeInfo& type, JsonStyle style = {});

template <class T> std::string ToJson(const T& record, JsonStyle style = {}) { return ToJson(&record, T::Type(), style); }

template <class T> Json ToValue(const T& record, JsonStyle style = {}) { return ToValue(&record, T::Type(), style); }

} // namespace engine
