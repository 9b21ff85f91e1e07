#include "game/sdk/session/bridge/utils.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include <algorithm>

namespace CorvaneS::Internal::Utils {

using namespace engine;

NativeValue ToJson(const Json& value) { return value ? NativeValue(value.Print()) : nullptr; }

std::string ToJsonOrNull(const Json& value) { return value ? value.Print() : "null"; }

Json Null() { return Json::Parse("null"); }

Json ListOf(const std::vector<std::string>& texts) { return Json::List({texts.begin(), texts.end()}); }

static bool IsSecret(std::string_view member) {
    static constexpr std::string_view endings[] = {"otp",        "token",    "secret",  "secretkey", "aesinitialvector",
                                                   "channelkey", "password", "userkey", "sessionid", "authdata"};
    if (member == "SessionId") return false; // In this spelling it only ties the game logs of one run together.
    std::string name = ToLower(member);
    return std::ranges::any_of(endings, [&](std::string_view ending) { return name.ends_with(ending); });
}

Json MaskSecrets(const Json& value) {
    if (value.GetKind() == Json::Kind::List) {
        Json list = Json::List();
        for (int i = 0; i < value.Size(); ++i) list.Add(MaskSecrets(value[i]));
        return list;
    }
    if (value.GetKind() != Json::Kind::Object) return value;
    Json object = Json::Object();
    for (int i = 0; i < value.Size(); ++i) object.Set(value.Name(i), IsSecret(value.Name(i)) ? Json(Mask) : MaskSecrets(value[i]));
    return object;
}

std::string MaskedEntries(const Json& object) {
    std::string entries;
    for (int i = 0; i < object.Size(); ++i) entries += Format("{0}:{1}, ", object.Name(i), Mask);
    return entries;
}

} // namespace CorvaneS::Internal::Utils
