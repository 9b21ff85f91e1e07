/*
 * Parses the text of an answer and converts its members to the types that handlers ask for. The
 * typed readers fetch a member through FindOrLog, and the numeric and boolean ones then convert
 * its text form, so a quoted value reads like a bare one. A missing value gets a default, while a
 * value that does not convert throws MalformedAnswer. CallbackMessage applies these readers to its
 * top-level object and adds checked access to nested lists and objects.
 */
#include "game/sdk/session/bridge/callback_message.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/sdk/session/bridge/utils.h"
#include "game/sdk/session/log.h"
#include <utility>

namespace CorvaneS::Internal {

using namespace engine;

std::string TextOf(const Json& value) {
    if (value.GetKind() == Json::Kind::Bool) return value.Bool() ? "True" : "False";
    return value.Text();
}

Json ParseObject(std::string_view text) {
    Json object = Json::Parse(text);
    if (object.GetKind() != Json::Kind::Object) throw MalformedAnswer("the text is not a JSON object");
    return object;
}

namespace DicExtension {

// Scans the members in order, so the first of two equal names wins. The empty value returned at
// the end has the kind None, which lets callers tell an absent member from a null one.
Json Find(const Json& dictionary, std::string_view key) {
    if (dictionary.GetKind() != Json::Kind::Object) throw MalformedAnswer(Format("an object with \"{0}\" was expected", key));
    for (int i = 0; i < dictionary.Size(); ++i)
        if (dictionary.Name(i) == key) return dictionary[i];
    return {};
}

// Only an absent member is logged; a null one passes silently.
static Json FindOrLog(const Json& dictionary, std::string_view key) {
    Json member = Find(dictionary, key);
    if (member.GetKind() == Json::Kind::None) engine::Log(LogLevel::Info, Format("key not found : {0}", key));
    return member;
}

std::string GetString(const Json& dictionary, std::string_view key) { return TextOf(FindOrLog(dictionary, key)); }

// Absent and null both read as 0, but text that is present and not an integer, such as "abc",
// throws.
long GetLong(const Json& dictionary, std::string_view key) {
    Json member = FindOrLog(dictionary, key);
    if (!member) return 0;
    std::optional<long> number = ToInteger(TextOf(member));
    if (!number) throw MalformedAnswer(Format("\"{0}\" is not an integer", key));
    return *number;
}

int GetInt(const Json& dictionary, std::string_view key) {
    long number = GetLong(dictionary, key);
    // The test comes before the cast, so 2147483648 is refused instead of turning into a negative
    // number.
    if (!std::in_range<int>(number)) throw MalformedAnswer(Format("\"{0}\" does not fit 32 bits", key));
    return int(number);
}

bool GetBool(const Json& dictionary, std::string_view key) {
    Json member = FindOrLog(dictionary, key);
    if (!member) return false;
    // TextOf spells booleans "True" and "False", so the word is normalised before it is compared.
    // A number such as 1 is not accepted as true.
    std::string word = ToKey(TextOf(member));
    if (word != "true" && word != "false") throw MalformedAnswer(Format("\"{0}\" is not a boolean", key));
    return word == "true";
}

std::optional<Result> GetResult(const Json& dictionary) {
    return ReadOptional(Find(dictionary, "result"), [](const Json& result) {
        // The code is looked up before it is read, because GetInt alone would turn a missing one
        // into 0 instead of UNKNOWN.
        int code = FindOrLog(result, "code") ? GetInt(result, "code") : Result::UNKNOWN;
        return Result(GetString(result, "domain"), code, GetInt(result, "detailCode"), GetString(result, "message"));
    });
}

} // namespace DicExtension

// There are three outcomes besides a match: an absent member is warned about and returned empty, a
// null one is returned without a warning, and one of another kind throws.
Json CallbackMessage::GetNested(std::string_view key, Json::Kind kind) const {
    Json member = DicExtension::Find(messageDic, key);
    if (member.GetKind() == Json::Kind::None) Log::Warning(Format("[CallbackMessage] Key not found : {0}", key));
    if (member && member.GetKind() != kind) throw MalformedAnswer(Format("\"{0}\" is of the wrong kind", key));
    return member;
}

std::string CallbackMessage::ToString() const {
    std::string masked = Utils::MaskSecrets(messageDic).Print();
    // Both sides of the comparison are printed the same way, so they differ only if something was
    // masked. If nothing was, the text is returned exactly as received, with its own spacing.
    return masked == messageDic.Print() ? message : masked;
}

} // namespace CorvaneS::Internal
