// The files that keep where the player has put each member's stickers. The server knows only their ids.
#include "engine/data/backup.h"
#include "engine/data/files.h"
#include "engine/data/json.h"
#include "engine/text/format.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "game/player/state/member_manager.h"

namespace game {

std::string CCosmeticManager::GetStickerPath() { return Stage::Settings().data + "/" + COSMETIC_FOLDER_NAME; }

static std::string StickerFile(MEMBER_TYPE member) {
    return CCosmeticManager::GetStickerPath() + "/" + Format("{0}_{1}", CCosmeticManager::COSMETIC_STICKER_FILE_NAME, int(member));
}

static std::string UnconfirmedFile(MEMBER_TYPE member) { return StickerFile(member) + "_unconfirmed"; }

static CCosmeticManager::StickerLayout ReadLayout(const std::string& file) {
    Json stored = Json::Parse(ReadWithBackup(file).value_or(""));
    CCosmeticManager::StickerLayout stickers;
    if (stored.GetKind() != Json::Kind::List) return stickers;
    for (int i = 0; i < stored.Size(); ++i) stickers.push_back(stored[i].As<CosmeticStickerData>());
    return stickers;
}

static void WriteLayout(const std::string& file, const CCosmeticManager::StickerLayout& stickers) {
    Json stored = Json::List();
    for (const CosmeticStickerData& sticker : stickers) stored.Add(ToValue(sticker));
    try {
        WriteWithBackup(file, stored.Print());
    } catch (const FileError& error) { // The stickers stay as they are until the game ends.
        Log(LogLevel::Error, error.what());
    }
}

static void DeleteLayout(const std::string& file) {
    try {
        DeleteWithBackup(file);
    } catch (const FileError& error) { // The server's list of stickers decides whether the file still counts.
        Log(LogLevel::Error, error.what());
    }
}

static std::vector<long> IdsOf(const CCosmeticManager::StickerLayout& stickers) {
    std::vector<long> ids;
    for (const CosmeticStickerData& sticker : stickers) ids.push_back(sticker.gdid);
    return ids;
}

CCosmeticManager::StickerLayout CCosmeticManager::LoadStickersData(MEMBER_TYPE member) { return ReadLayout(StickerFile(member)); }

void CCosmeticManager::SaveStickersDataToClient(MEMBER_TYPE member, std::optional<StickerLayout> stickers) {
    WriteLayout(StickerFile(member), stickers ? *stickers : Instance().change_sticker_Data.value_or(StickerLayout()));
}

// With the same ids as before, the stored layout fits the server's list whether or not the save arrives.
void CCosmeticManager::KeepUnconfirmedStickers(MEMBER_TYPE member) {
    const std::optional<StickerLayout>& working = Instance().change_sticker_Data;
    if (working && IdsOf(*working) != IdsOf(LoadStickersData(member))) WriteLayout(UnconfirmedFile(member), *working);
}

void CCosmeticManager::SettleUnconfirmedStickers(MEMBER_TYPE member, const std::vector<long>& savedIds) {
    StickerLayout sent = ReadLayout(UnconfirmedFile(member));
    if (!sent.empty() && IdsOf(sent) == savedIds && IdsOf(LoadStickersData(member)) != savedIds) SaveStickersDataToClient(member, sent);
    DeleteLayout(UnconfirmedFile(member));
}

void CCosmeticManager::RemoveStickerData(MEMBER_TYPE member) { DeleteLayout(StickerFile(member)); }

void CCosmeticManager::RemoveStickersData() {
    for (Ref<CMember> member : CMemberManager::GetMemberDataList()) RemoveStickerData(member->MemberType);
}

} // namespace game
