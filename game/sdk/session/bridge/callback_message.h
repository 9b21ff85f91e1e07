// Reads the native half's answers. Member names are matched exactly, and a null member reads as empty, 0 or false.
#pragma once
#include "engine/data/json.h"
#include "game/sdk/session/result.h"
#include <optional>
#include <stdexcept>

namespace CorvaneS::Internal {

// Thrown when a member does not convert to the type asked for. The answer is then dropped.
struct MalformedAnswer : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Returns a value's text form, in which booleans are "True" and "False".
std::string TextOf(const engine::Json& value);
// Parses a JSON object, and throws MalformedAnswer for any other text.
engine::Json ParseObject(std::string_view text);

// Readers for any JSON object. The typed ones log an absent member, whatever the use-log switch says.
namespace DicExtension {

// Returns the member, or no value. Throws MalformedAnswer if the dictionary is not an object.
engine::Json Find(const engine::Json& dictionary, std::string_view key);
std::string GetString(const engine::Json& dictionary, std::string_view key);
int GetInt(const engine::Json& dictionary, std::string_view key);
long GetLong(const engine::Json& dictionary, std::string_view key);
bool GetBool(const engine::Json& dictionary, std::string_view key);
// Reads the member "result". A result without a code is the failure UNKNOWN, never a success.
std::optional<Result> GetResult(const engine::Json& dictionary);

} // namespace DicExtension

// Reads each element of a list, in order. An absent list gives no list rather than an empty one.
template <class Reader> auto ReadEach(const engine::Json& list, Reader read) -> std::optional<std::vector<decltype(read(list))>> {
    if (!list) return std::nullopt;
    if (list.GetKind() != engine::Json::Kind::List) throw MalformedAnswer("a list was expected");
    std::vector<decltype(read(list))> items;
    for (int i = 0; i < list.Size(); ++i) items.push_back(read(list[i]));
    return items;
}

// Reads a member that may be absent.
template <class Reader> auto ReadOptional(const engine::Json& value, Reader read) -> std::optional<decltype(read(value))> {
    if (!value) return std::nullopt;
    return read(value);
}

class CallbackMessage {
  public:
    // Throws MalformedAnswer if the text is not a JSON object.
    explicit CallbackMessage(std::string text) : message(std::move(text)), messageDic(ParseObject(message)) {}

    int GetHandlerNum() const { return GetInt("handlerNum"); }

    std::optional<Result> GetResult() const { return DicExtension::GetResult(messageDic); }

    std::string GetString(std::string_view key) const { return DicExtension::GetString(messageDic, key); }

    int GetInt(std::string_view key) const { return DicExtension::GetInt(messageDic, key); }

    bool GetBool(std::string_view key) const { return DicExtension::GetBool(messageDic, key); }

    // These two warn of an absent member, and return no value for it.
    engine::Json GetList(std::string_view key) const { return GetNested(key, engine::Json::Kind::List); }

    engine::Json GetDictionary(std::string_view key) const { return GetNested(key, engine::Json::Kind::Object); }

    template <class T> std::optional<T> GetObject(std::string_view key) const {
        return ReadOptional(DicExtension::Find(messageDic, key), [](const engine::Json& member) { return member.As<T>(); });
    }

    // Returns the received text with its secrets masked.
    std::string ToString() const;

  private:
    engine::Json GetNested(std::string_view key, engine::Json::Kind kind) const;
    std::string message;
    engine::Json messageDic;
};

} // namespace CorvaneS::Internal
