/*
 * Turns request records into JSON bodies and finds the part of an answer that a record is read
 * from. Send passes a record with its type to BodyOf, and Answered later hands the record's Place
 * to DataAt.
 */
#include "game/net/packet/request.h"
#include "engine/text/utf.h"
#include "game/data/resources/languages.h"
#include "game/data/shared_parameter.h"

namespace game {

FIELDS(CS_BaseSendData2, uid, n, token);

int Sender::Counter() { return CSharedParameter::Instance().ResponseN; }

std::string Sender::Language() { return Languages::CurrentCode(); }

bool Parse(std::string_view text, ImpressionId& value) {
    value.id = text;
    return true;
}

std::string Print(const ImpressionId& value) { return value.id.empty() ? "0" : value.id; }

std::string BodyOf(const void* request, const TypeInfo& type) { return ToJson(request, type, {.allTexts = true}); }

// Some servers nest a level as a text that holds JSON.
static Json Unwrapped(const Json& value) {
    // A value that is not a text, or whose text yields no JSON, is returned as it came.
    Json inner = value.GetKind() == Json::Kind::Text ? Json::Parse(value.Text()) : Json();
    return inner ? inner : value;
}

// For "mcard/check" it takes "mcard", unwraps it, and takes "check" from the result. An empty
// place returns the data itself.
Json DataAt(const Json& data, std::string_view place) {
    Json at = data;
    if (!place.empty())
        for (const std::string& member : Split(place, "/")) at = Unwrapped(at[member]);
    return at;
}

std::string JoinIds(const std::vector<long>& ids) {
    std::string text;
    for (long id : ids) text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}

} // namespace game
