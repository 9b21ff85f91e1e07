// What each player has agreed to and been shown, under "<player id>_<key>" in the preferences.
#include "engine/data/preferences.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/settings/option_parameter.h"
#include <algorithm>

namespace game {

// Saves at once, so that a choice is not lost if the app is ended soon after.
static void Store(const std::string& key, Json value) {
    Preferences::Set(key, std::move(value));
    Preferences::Save();
}

// For player "77" the result is "77_" followed by the key. It depends on the current playerId, so
// the id must be set before any value of that player is read or written.
std::string COptionParameter::KeyOf(const char* key) const { return playerId + "_" + key; }

// Earlier versions kept the values under the id of the game server's user. Such a value is taken out and returned.
Json COptionParameter::TakeLegacy(const char* key) const {
    std::string legacyKey = CPlayer::GetStatusLoginValue(PLAYER_STATUS::USER_ID) + "_" + key;
    // If both ids are the same, the old key is the current one, and taking it out would delete the
    // player's own value.
    if (legacyKey == KeyOf(key) || !Preferences::Has(legacyKey)) return {};
    Json value = Preferences::Text(legacyKey);
    // The deletion makes the move happen once. A caller has to store the returned value under the
    // new key, or it is lost.
    Preferences::Delete(legacyKey);
    return value;
}

// A key that was never stored gives an empty Json, so the caller's own default applies.
Json COptionParameter::Kept(const char* key) const { return Preferences::Has(KeyOf(key)) ? Json(Preferences::Text(KeyOf(key))) : Json(); }

// The setter passed as write stores a legacy value under the current key first, so the read in the
// next step already finds it. A flag that was never stored is false.
bool COptionParameter::Flag(const char* key, void (*write)(bool)) const {
    // The default of -1 stands for no legacy value, so an old 0 is still carried over as false.
    if (long legacy = TakeLegacy(key).Int(-1); legacy >= 0) write(legacy == 1);
    return Kept(key).Int(0) == 1;
}

void COptionParameter::LastPlayedId(std::string playerId) {
    Instance().playerId = playerId;
    // This key has no player prefix, because it names the player.
    Store(OPTION_LAST_PLAYED_ID, playerId);
}

// Sets the value and notifies its listeners even if it is the same, because it may be another player's.
static void Announce(Value<bool>& value, bool now) {
    if (value == now) value.Notify();
    else value = now;
}

void COptionParameter::InitializeSettingsUsedPlayerId() {
    std::string id = CCorvaneSDK::GetPlayerID();
    // For an unchanged player nothing is stored and no listener is called.
    if (id == Instance().playerId) return;
    // The id changes before the flags are read, because KeyOf builds their keys from it. In the
    // other order the new player would get the previous player's choices.
    LastPlayedId(id);
    SetCanUse();
    Announce(Instance().CanAutoDownload, AgreeAutoDownload());
}

// Reading UseLte may move a legacy value and set CanUseLte on the way. Announce then finds the
// value equal and notifies once more.
void COptionParameter::SetCanUse() { Announce(Instance().CanUseLte, UseLte()); }

bool COptionParameter::UseLte() { return Instance().Flag(OPTION_USE_LTE, UseLte); }

void COptionParameter::UseLte(bool use) {
    Store(Instance().KeyOf(OPTION_USE_LTE), int(use));
    // The preference is written before the value changes, so a listener that reads UseLte sees the
    // new choice.
    Instance().CanUseLte = use;
}

bool COptionParameter::AgreeAutoDownload() { return Instance().Flag(OPTION_AGREE_AUTO_DOWNLOAD, AgreeAutoDownload); }

void COptionParameter::AgreeAutoDownload(bool agree) {
    Store(Instance().KeyOf(OPTION_AGREE_AUTO_DOWNLOAD), int(agree));
    Instance().CanAutoDownload = agree;
}

bool COptionParameter::IsUploadedAchievements() { return Instance().Flag(KEY_FOR_ACHIEVEMENT_UPLOAD, IsUploadedAchievements); }

void COptionParameter::IsUploadedAchievements(bool uploaded) { Store(Instance().KeyOf(KEY_FOR_ACHIEVEMENT_UPLOAD), int(uploaded)); }

int COptionParameter::GetAutoDownloadChapter() {
    // Chapter 0 is a valid legacy value. A result of -1 means that no chapter was stored.
    if (long legacy = Instance().TakeLegacy(OPTION_AUTO_DOWNLOAD_CHAPTER).Int(-1); legacy >= 0) SetAutoDownloadChapter(int(legacy));
    return int(Instance().Kept(OPTION_AUTO_DOWNLOAD_CHAPTER).Int(-1));
}

void COptionParameter::SetAutoDownloadChapter(int chapter) { Store(Instance().KeyOf(OPTION_AUTO_DOWNLOAD_CHAPTER), chapter); }

std::string COptionParameter::GetShowedChapters() {
    std::string legacy = Instance().TakeLegacy(KEY_SHOW_CONFRIM_AUTO_DOWNLOADED_CHAPTER).Text();
    // The old list replaces the one under the current key and is not merged with it.
    if (!legacy.empty()) SetShowedChapters(legacy);
    return Instance().Kept(KEY_SHOW_CONFRIM_AUTO_DOWNLOADED_CHAPTER).Text();
}

void COptionParameter::SetShowedChapters(std::string chapters) {
    Store(Instance().KeyOf(KEY_SHOW_CONFRIM_AUTO_DOWNLOADED_CHAPTER), chapters);
}

bool COptionParameter::IsShowedChapter(int chapter) {
    // The commas on both sides make whole numbers match: in ",3,12," a search for ",2," finds
    // nothing, although 12 contains a 2.
    return ("," + GetShowedChapters() + ",").find("," + std::to_string(chapter) + ",") != std::string::npos;
}

void COptionParameter::AddShowedChapter(int chapter) {
    if (IsShowedChapter(chapter)) return;
    std::string all = GetShowedChapters();
    // The first chapter is stored without a comma, as "5", and the next one makes it "5,7".
    SetShowedChapters((all.empty() ? "" : all + ",") + std::to_string(chapter));
}

// The chapters are stored under the members' names: {"MEMBER_BEXO": 4}.
COptionParameter::Chapters COptionParameter::GetClearedChapters() {
    Chapters cleared;
    // A damaged text parses as no object and gives no chapters.
    Json stored = Json::Parse(Preferences::Text(Instance().KeyOf(CLEARED_CHAPTERS)));
    // The table of names ends at an entry whose name is null. A stored name that is not in the
    // table is ignored, and a member without an entry is left out of the result.
    for (const EnumName* member = NamesOf(MEMBER_TYPE()); member->name; ++member)
        if (Json chapter = stored[member->name]) cleared[MEMBER_TYPE(member->value)] = int(chapter.Int(0));
    return cleared;
}

void COptionParameter::SetClearedChapters(const Chapters& cleared) {
    Json all = Json::Object();
    // Writes names instead of numbers, so the stored text does not depend on the numeric values of
    // MEMBER_TYPE.
    for (auto& [member, chapter] : cleared) all.Set(NameOf(NamesOf(member), long(member)), chapter);
    Store(Instance().KeyOf(CLEARED_CHAPTERS), all.Print());
}

void COptionParameter::ClearChapter(MEMBER_TYPE member, int chapter) {
    Chapters cleared = GetClearedChapters();
    // A member below MEMBER_QUELT is counted as MEMBER_QUELT. The reference adds an entry of 0 for
    // a new member and points into cleared, so changing it below changes what is saved.
    int& highest = cleared[std::max(member, MEMBER_TYPE::MEMBER_QUELT)];
    // Progress only rises: with 4 stored, clearing chapter 2 writes nothing.
    if (highest >= chapter) return;
    highest = chapter;
    SetClearedChapters(cleared);
}

bool COptionParameter::IsClearedChapter(MEMBER_TYPE member, int chapter) {
    Chapters cleared = GetClearedChapters();
    const int* highest = cleared.Find(member);
    // The highest chapter covers all before it, so a stored 4 makes 1 to 4 count as cleared. A
    // member without an entry has cleared none.
    return highest && *highest >= chapter;
}

bool COptionParameter::UseVib() {
    // FIRST_CHECK_VIB records that the default was written once, so a later choice of off is not
    // turned on again. Both keys lack the player's id and hold for every player on the device.
    if (!Preferences::Int(FIRST_CHECK_VIB)) { // Vibration is on until the player turns it off.
        Preferences::Set(FIRST_CHECK_VIB, 1);
        Store(OPTION_USE_VIB, 1);
    }
    return Preferences::Int(OPTION_USE_VIB) == 1;
}

void COptionParameter::UseVib(bool use) { Store(OPTION_USE_VIB, int(use)); }

} // namespace game
