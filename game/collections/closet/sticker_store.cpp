// The files that keep where the player has put each member's stickers. The server knows only their ids.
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

CCosmeticManager::StickerLayout CCosmeticManager::LoadStickersData(MEMBER_TYPE member) {
    Json stored = Json::Parse(ReadFile(StickerFile(member)).value_or(""));
    StickerLayout stickers;
    if (stored.GetKind() != Json::Kind::List) return stickers;
    for (int i = 0; i < stored.Size(); ++i) stickers.push_back(stored[i].As<CosmeticStickerData>());
    return stickers;
}

void CCosmeticManager::SaveStickersDataToClient(MEMBER_TYPE member, std::optional<StickerLayout> stickers) {
    if (!stickers) stickers = Instance().change_sticker_Data.value_or(StickerLayout());
    Json stored = Json::List();
    for (const CosmeticStickerData& sticker : *stickers) stored.Add(ToValue(sticker));
    try {
        WriteFile(StickerFile(member), stored.Print());
    } catch (const FileError& error) { // The stickers stay as they are until the game ends.
        Log(LogLevel::Error, error.what());
    }
}

void CCosmeticManager::RemoveStickerData(MEMBER_TYPE member) { DeleteAll(StickerFile(member)); }

void CCosmeticManager::RemoveStickersData() {
    for (Ref<CMember> member : CMemberManager::GetMemberDataList()) RemoveStickerData(member->MemberType);
}

} // namespace game
