#include "game/sdk/session/profile.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "Profile", .Version = Profile::VERSION};

static OnResponse OnTagSet(Profile::SetTagDelegate callback) { return Respond("[ProfileCallback] SetTagCalblack: ", callback, ReadResult); }

static OnResponse OnTags(Profile::RequestMyTagDelegate callback) {
    return Respond("[ProfileCallback] RequestMyTagCallback: ", callback, ReadResult, ListMember("tagList", TextOf));
}

void Profile::SetCharacterID(std::string characterId) {
    feature.Trace("SetCharacterID");
    feature.Call("qtx_profile_setCharacterID", {characterId});
}

void Profile::SetTag(std::string tag, SetTagDelegate callback) {
    feature.Trace("SetTag");
    feature.Ask("qtx_profile_setPlayerIDTag", {tag}, OnTagSet(callback));
}

void Profile::SetTag(std::string tag, std::string characterId, SetTagDelegate callback) {
    feature.Trace("SetTag");
    feature.Ask("qtx_profile_setCharacterIDTag", {tag, characterId}, OnTagSet(callback));
}

void Profile::RequestMyTag(RequestMyTagDelegate callback) {
    feature.Trace("RequestMyTag");
    feature.Ask("qtx_profile_requestMyPlayerIDTag", {}, OnTags(callback));
}

void Profile::RequestMyTag(std::string characterId, RequestMyTagDelegate callback) {
    feature.Trace("RequestMyTag");
    feature.Ask("qtx_profile_requestMyCharacterIDTag", {characterId}, OnTags(callback));
}

} // namespace CorvaneS
