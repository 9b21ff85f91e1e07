// The shared helpers that read the player's items.
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/loading/resource_load_helper.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/resources/resource_manager.h"
#include "game/player/items/item.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"

namespace game {

static void ShowThumbnail(Ref<Image> image, const CNormalItem& item) {
    // An item without attributes leaves the image as it was.
    if (auto attr = item.GetNormalItemAttr()) ResourceLookups::GetSprite(attr->ThumbnailID, image, false);
}

void GameObjectHelperUtils::SetItemSlot(Ref<Image> image, Ref<Text> count, const CNormalItem& item) {
    ShowThumbnail(image, item);
    count->SetNumber(item.ItemCount);
}

// Here the count is an object that is merely shown or hidden: it appears from 1 item on and no
// number is written.
void GameObjectHelperUtils::SetItemSlot(Ref<Image> image, Ref<Object> count, const CNormalItem& item) {
    ShowThumbnail(image, item);
    count->SetActive(item.ItemCount > 0);
}

// Unloads the thumbnails of every member in the table except the one on the player's profile,
// whose picture may still be needed.
void ResourceLoadHelper::UnloadCardThumbNailAssetBundles() {
    using P = CAssetBundlePath;
    // The order matters: an entry's position plus 1 must equal the number of its MemberType.
    constexpr const char* thumbnails[] = {P::THUMBNAIL_BEXO, P::THUMBNAIL_PELUN, P::THUMBNAIL_DRAVO, P::THUMBNAIL_TOVIK,
                                          P::THUMBNAIL_ELVO, P::THUMBNAIL_FENRO, P::THUMBNAIL_GAVRO};
    auto card = CItemManager::GetMemberCardData(CPlayer::Instance().ProfileImage);
    for (int member = 1; member <= std::ssize(thumbnails); ++member) {
        // If the profile card has MemberType 3, the third entry, THUMBNAIL_DRAVO, stays loaded.
        // Without a card, all are unloaded.
        bool isOnProfile = card && int(card->MemberType) == member;
        if (!isOnProfile) UnloadAssetBundle(thumbnails[member - 1]);
    }
}

// Goes from the item to its resource and on to the path of its picture. If the item or the
// resource is not found, the result is an empty sprite.
Sprite CAssetService::ResourceSettingsforDataTables(long itemID) {
    auto item = CItemManager::GetCosmeticData(itemID);
    CResourceManager::Resource data = item ? CResourceManager::GetRourceData(item->ResourceID) : nullptr;
    return data ? CreateTexture2DFromObject(data->ResourceFullPath()) : Sprite();
}

} // namespace game
