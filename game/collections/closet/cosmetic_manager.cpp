#include "game/collections/closet/cosmetic_manager.h"
#include "engine/data/files.h"
#include "engine/data/json.h"

namespace game {

static std::string StickerFile(MEMBER_TYPE member) {
    return Stage::Settings().data + "/cosmetic/Cosmetic_StickersInfo_" + std::to_string(int(member));
}

std::vector<CosmeticStickerData> CCosmeticManager::LoadStickersData(MEMBER_TYPE member) {
    Json stored = Json::Parse(ReadFile(StickerFile(member)).value_or(""));
    std::vector<CosmeticStickerData> stickers;
    if (stored.GetKind() != Json::Kind::List) return stickers;
    for (int i = 0; i < stored.Size(); ++i) stickers.push_back(stored[i].As<CosmeticStickerData>());
    return stickers;
}

void CCosmeticManager::SaveStickersDataToClient(MEMBER_TYPE member, std::vector<CosmeticStickerData> stickers) {
    Json stored = Json::List();
    for (const CosmeticStickerData& sticker : stickers) stored.Add(ToValue(sticker));
    try {
        WriteFile(StickerFile(member), stored.Print());
    } catch (const FileError& error) { // the stickers stay as they are until the game ends
        Log(LogLevel::Error, error.what());
    }
}

void CCosmeticManager::RemoveStickerData(MEMBER_TYPE member) { DeleteAll(StickerFile(member)); }

} // namespace game
