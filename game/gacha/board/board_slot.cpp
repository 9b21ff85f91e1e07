#include "game/gacha/board/board_slot.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/gacha/board/board_records.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/hud/hud_manager.h"

namespace game {

DESCRIBE(BoardSlot, Component, FIELD(bg, "."), FIELD(priceIcon, "PriceIcon"), FIELD(openText, "OpenText"), FIELD(priceValue, "Price"),
         FIELD(rwIcon, "Icon"), FIELD(rwCount, "Count"), FIELD(rwIconBig, "BigIcon"));

static constexpr const char *HiddenSprite = "22_EventGacha_ItemSlot", *SelectedSprite = "22_EventGacha_ItemSlot02",
                            *SettledSprite = "22_EventGacha_roundbox_r10";

static bool IsInHeader(REWARD_TYPE type) { return type >= REWARD_TYPE::AP && type <= REWARD_TYPE::GEM; }

long GetRewardRes(int rewardType, long id) {
    REWARD_TYPE type{rewardType};
    if (IsInHeader(type)) return CSysDefines::GetRewardTypeIconID(type);
    CItemManager::Attr thing = CItemManager::GetItemInfo(type, id);
    return thing ? thing->ThumbnailID : 0;
}

void UpdateHud(int rewardType) {
    Ref<HUDManager> hud = HUDManager::Instance();
    if (hud && IsInHeader(REWARD_TYPE(rewardType))) hud->ActionIconAni(REWARD_TYPE(rewardType));
}

// Every look begins with the bare background.
void BoardSlot::ShowBackground(const char* sprite) {
    for (Ref<Object> part : GetObject().Children()) part->SetActive(false);
    bg->SetSprite(SheetSprite(CUIPackerPath::GACHA_BOARD, sprite));
}

void BoardSlot::ShowHidden() {
    isOpen = false;
    ShowBackground(HiddenSprite);
}

void BoardSlot::ShowReady(const GachaBoardTable& board) {
    ShowBackground(SelectedSprite);
    openText->SetActive(true);
    priceValue->SetActive(true);
    priceValue->SetNumber(board.Price_Value);
    ShowRewardTypeIcon(priceIcon, REWARD_TYPE(board.Price_Type));
}

void BoardSlot::ShowRevealed(long icon, int count) {
    isOpen = true;
    ShowBackground(SelectedSprite);
    rwCount->SetActive(true);
    rwCount->SetNumber(count);
    ResourceLookups::GetSprite(icon, rwIcon, false);
}

void BoardSlot::ShowSettled(long icon) {
    isOpen = true;
    ShowBackground(SettledSprite);
    ResourceLookups::GetSprite(icon, rwIconBig, false);
}

} // namespace game
