// JSON values of any shape, and the conversion of records by their field lists.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct TypeInfo;
struct JsonNode;

// A JSON value of any kind. A missing member reads as Kind::None and never throws. Copies and members share the whole document.
class Json {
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

    // Returns Kind::None for a text that is not JSON, and says in `error` where it went wrong.
    static Json Parse(std::string_view text, std::string* error = nullptr);
    // Returns the JSON text. Members keep their order.
    std::string Print(bool indented = false) const;

    Kind GetKind() const;

    // Returns whether the value is present and not null.
    explicit operator bool() const { return GetKind() > Kind::Null; }

    // Returns whether the member is present, even as null.
    bool Has(std::string_view member) const;
    // Returns the member of exactly this name, else one that differs only in case.
    Json operator[](std::string_view member) const;

    Json operator[](const char* member) const { return (*this)[std::string_view(member)]; }

    Json operator[](int index) const;
    // Returns the number of a list's items or an object's members.
    int Size() const;
    // Returns the name of an object's member.
    std::string_view Name(int index) const;

    // Converts the value. A number may be given as a text, and a text as a number.
    long Int(long otherwise = -1) const;
    double Number(double otherwise = 0) const;
    bool Bool(bool otherwise = false) const;
    // Converts the value. A list or an object is returned as JSON.
    std::string Text(std::string_view otherwise = "") const;

    // Sets a member. A replaced member keeps its position, and other copies of the value are not affected.
    void Set(std::string_view member, Json value);
    void Add(Json value);
    void Remove(std::string_view member);

    template <class T> T As() const {
        T record;
        Into(&record, T::Type());
        return record;
    }

    // Fills a record. A member that is missing, null or not convertible leaves its field alone.
    void Into(void* record, const TypeInfo& type) const;

    explicit Json(std::shared_ptr<const JsonNode> node) : node(std::move(node)) {}

    const JsonNode* GetNode() const { return node.get(); }

  private:
    // Returns a document of this kind that no other value shares, so that it can be changed.
    struct JsonDocument& MakeWritable(Kind kind);
    std::shared_ptr<const JsonNode> node;
};

// With these two functions, a record can have a JSON value of any kind among its fields.
bool Parse(std::string_view text, Json& value);

inline std::string Print(const Json& value) { return value.Print(); }

// Says how a record is written.
struct JsonStyle {
    // Writes every value as a text. Numbers are always written; empty texts are left out.
    bool allTexts = false;
    // Writes an empty optional as null instead of leaving it out.
    bool withNulls = false;
    bool indented = false;
};

std::string ToJson(const void* record, const TypeInfo& type, JsonStyle style = {});
Json ToValue(const void* record, const TypeInfo& type, JsonStyle style = {});

template <class T> std::string ToJson(const T& record, JsonStyle style = {}) { return ToJson(&record, T::Type(), style); }

template <class T> Json ToValue(const T& record, JsonStyle style = {}) { return ToValue(&record, T::Type(), style); }

} // namespace engine
