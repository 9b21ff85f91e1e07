// What each player has agreed to and been shown, under "<player id>_<key>" in the preferences.
#include "engine/data/preferences.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/option_parameter.h"
#include <algorithm>

namespace game {

static void Store(const std::string& key, Json value) {
    Preferences::Set(key, std::move(value));
    Preferences::Save();
}
std::string COptionParameter::KeyOf(const char* key) const { return playerId + "_" + key; }

// Earlier versions kept them under the id of the game server's user.
Json COptionParameter::Kept(const char* key) const {
    std::string old = CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID) + "_" + key, now = KeyOf(key);
    if (old != now && Preferences::Has(old)) {
        Json value = Preferences::Text(old);
        Preferences::Delete(old);
        if (value.Int(0) >= 0) Store(now, value);
    }
    return Preferences::Has(now) ? Json(Preferences::Text(now)) : Json();
}
bool COptionParameter::Flag(const char* key) const { return Kept(key).Int(0) == 1; }

void COptionParameter::LastPlayedId(std::string playerId) {
    Instance().playerId = playerId;
    Store("last_played_id", playerId);
}
static void Announce(Value<bool>& value, bool now) { // of another player, perhaps: also when it is the same
    if (value == now) value.Tell();
    else value = now;
}
void COptionParameter::InitializeSettingsUsedPlayerId() {
    std::string id = CCorvaneSDK::GetPlayerID();
    if (id == Instance().playerId) return;
    LastPlayedId(id);
    SetCanUse();
    Announce(Instance().CanAutoDownload, AgreeAutoDownload());
}
void COptionParameter::SetCanUse() { Announce(Instance().CanUseLte, UseLte()); }

bool COptionParameter::UseLte() { return Instance().Flag("use_lte"); }
void COptionParameter::UseLte(bool use) {
    Instance().CanUseLte = use;
    Store(Instance().KeyOf("use_lte"), int(use));
}
bool COptionParameter::AgreeAutoDownload() { return Instance().Flag("agree_with_auto_download"); }
void COptionParameter::AgreeAutoDownload(bool agree) {
    Instance().CanAutoDownload = agree;
    Store(Instance().KeyOf("agree_with_auto_download"), int(agree));
}
bool COptionParameter::IsUploadedAchievements() { return Instance().Flag("uploaded_achievements"); }
void COptionParameter::IsUploadedAchievements(bool uploaded) { Store(Instance().KeyOf("uploaded_achievements"), int(uploaded)); }

int COptionParameter::GetAutoDownloadChapter() { return int(Instance().Kept("auto_download_chapter").Int(-1)); }
void COptionParameter::SetAutoDownloadChapter(int chapter) { Store(Instance().KeyOf("auto_download_chapter"), chapter); }

// The chapters whose question has been shown: "3,12".
bool COptionParameter::IsShowedChapter(int chapter) {
    std::string all = "," + Instance().Kept("showed_chapters").Text() + ",";
    return all.find("," + std::to_string(chapter) + ",") != all.npos;
}
void COptionParameter::AddShowedChapter(int chapter) {
    if (IsShowedChapter(chapter)) return;
    std::string all = Instance().Kept("showed_chapters").Text();
    Store(Instance().KeyOf("showed_chapters"), (all.empty() ? "" : all + ",") + std::to_string(chapter));
}

// The highest chapter that each member has cleared: {"MEMBER_BEXO": 4}.
static const char* NameOf(MEMBER_TYPE member) { return engine::NameOf(NamesOf(member), long(std::max(member, MEMBER_TYPE::MEMBER_QUELT))); }
Json COptionParameter::ClearedChapters() { // damaged ones: none
    Json cleared = Json::Parse(Preferences::Text(Instance().KeyOf("cleared_chapters")));
    return cleared.GetKind() == Json::Kind::Object ? cleared : Json::Object();
}

void COptionParameter::ClearChapter(MEMBER_TYPE member, int chapter) {
    Json cleared = ClearedChapters();
    if (cleared[NameOf(member)].Int(0) >= chapter) return;
    cleared.Set(NameOf(member), chapter);
    Store(Instance().KeyOf("cleared_chapters"), cleared.Print());
}
bool COptionParameter::IsClearedChapter(MEMBER_TYPE member, int chapter) { return ClearedChapters()[NameOf(member)].Int(-1) >= chapter; }

bool COptionParameter::UseVib() {
    if (!Preferences::Int("check_vib")) { // on, until the player turns it off
        Preferences::Set("check_vib", 1);
        Store("use_vib", 1);
    }
    return Preferences::Int("use_vib") == 1;
}
void COptionParameter::UseVib(bool use) { Store("use_vib", int(use)); }

} // namespace game
