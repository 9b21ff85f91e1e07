#include "game/net/packet/request.h"
#include "engine/text/utf.h"
#include "game/app/navigation/shared_parameter.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/option_parameter.h"

namespace game {

CS_BaseSendData2::CS_BaseSendData2()
    : uid(CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID)),
      n(Sender::Counter()),
      token(CPlayer::GetStatusLoginValue(PLAYER_STATUS::ACCOUNT_TOKEN)) {}
FIELDS(CS_BaseSendData2, uid, n, token);

int Sender::Counter() { return CSharedParameter::Instance().ResponseN; }
std::string Sender::Language() { return COptionParameter::GetCurrentLanguage(); }
std::string Sender::Region() { return CCorvaneSDK::GetRegion(); }
std::string Sender::JoinedCountry() {
    std::string country = CCorvaneSDK::GetJoinedCountryCode();
    return country.empty() ? "null" : country;
}
int Sender::CoppaStatus() { return CCorvaneSDK::Instance()->CoppaStatus; }

bool Parse(std::string_view text, ImpressionId& value) {
    value.id = text;
    return true;
}
std::string Print(const ImpressionId& value) { return value.id.empty() ? "0" : value.id; }

std::string BodyOf(const void* request, const TypeInfo& type) { return ToJson(request, type, {.allTexts = true}); }

Json DataAt(const Json& data, std::string_view place) {
    Json at = data;
    if (!place.empty())
        for (const std::string& member : Split(place, "/")) at = at[member];
    return at;
}

std::string JoinIds(const std::vector<long>& ids) {
    std::string text;
    for (long id : ids) text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}

} // namespace game
