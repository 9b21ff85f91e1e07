/*
 * Draws one slot of the board in one of four looks and finds the icon for a reward. Each look
 * first hides all the parts and then turns on its own, so looks may follow one another in any
 * order. Beside the picture the slot keeps one fact, whether it is open, which the grid reads to
 * tell hidden slots from found ones.
 */
#include "game/gacha/board/board_slot.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/system/sys_defines.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/gacha/board/board_records.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/shared_ui/hud/hud_manager.h"

namespace game {

DESCRIBE(stUISlot, Component, FIELD(bg, "."), FIELD(priceIcon, "PriceIcon"), FIELD(openText, "OpenText"), FIELD(priceValue, "Price"),
         FIELD(rwIcon, "Icon"), FIELD(rwCount, "Count"), FIELD(rwIconBig, "BigIcon"));

// This is a range test, so it depends on the order of the enum: whatever stands between AP and GEM
// counts as shown in the header.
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

// The four looks.

void stUISlot::SetDefaultBG() {
    isOpen = false;
    DeActive();
    SetBG(Hidden);
}

// This leaves isOpen alone: a slot that is only selected still counts as hidden until a reward is
// shown on it.
void stUISlot::ShowReady(const GachaBoardTable& board) {
    DeActive();
    SetBG(Selected);
    SetOpenText();
    SetPriceIcon(int(board.Price_Type));
    SetPriceValue(board.Price_Value);
}

void stUISlot::ShowRevealed(long icon, int count) {
    isOpen = true;
    DeActive();
    SetBG(Selected);
    SetRewardIcon(icon);
    SetRewardCount(count);
}

void stUISlot::ShowSettled(long icon) {
    isOpen = true;
    DeActive();
    SetBG(Settled);
    SetRewardIconBig(icon);
}

// Their parts.

void stUISlot::DeActive() {
    // The background lies on the slot's own object and not on a child, so it stays visible here.
    for (Ref<Object> part : GetObject().Children()) part->SetActive(false);
}

void stUISlot::SetBG(Background state) {
    // The order has to match the enum Background, whose value is the index.
    constexpr const char* Sprites[] = {"22_EventGacha_ItemSlot", "22_EventGacha_ItemSlot02", "22_EventGacha_roundbox_r10"};
    bg->SetSprite(SheetSprite(CUIPackerPath::GACHA_BOARD, Sprites[state]));
}

void stUISlot::SetOpenText() { openText->SetActive(true); }

void stUISlot::SetPriceIcon(int priceType) { ShowRewardTypeIcon(priceIcon, REWARD_TYPE(priceType)); }

void stUISlot::SetPriceValue(int price) {
    // DeActive has hidden this part, so setting the number alone would show nothing.
    priceValue->SetActive(true);
    priceValue->SetNumber(price);
}

void stUISlot::SetRewardIcon(long icon) { ResourceLookups::GetSprite(icon, rwIcon, false); }

void stUISlot::SetRewardIconBig(long icon) { ResourceLookups::GetSprite(icon, rwIconBig, false); }

void stUISlot::SetRewardCount(int count) {
    rwCount->SetActive(true);
    rwCount->SetNumber(count);
}

} // namespace game
