#include "game/story/missions/mission_reward_item_control.h"
#include "engine/anim/animator.h"
#include "engine/core/time.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/system/sys_defines.h"
#include "game/data/tables/drop_table.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/popup_item_detail_info.h"
#include "game/shared_ui/tips/event_tool_tip.h"
#include "game/story/current_play.h"
#include "game/ui/openers/player_popups.h"

namespace game {

DESCRIBE(MissionRewardItemControl, Component, FIELD(ItemNameText), FIELD(Effect_Reward), FIELD(Effect_RewardImage), FIELD(Effect_Text),
         FIELD(ImagePath), FIELD(CountTextPath), METHOD(ShowInfo));

template <class T> static Ref<T> PartAt(const Object& slot, std::string_view path) {
    Ref<Object> part = slot.Find(path);
    return part ? part->Get<T>() : nullptr;
}

void MissionRewardItemControl::InitObject() {
    if (std::exchange(hasParts, true)) return;
    Object& slot = GetObject();
    tooltip = slot.Get<EventToolTip>();
    goCardBgArea = slot.Find("CardBgArea");
    Bonus = slot.Find("Bonus");
    AnotherTwoBonus = slot.Find("Bonus2");
    bool hasOwnPaths = !ImagePath.empty() || !CountTextPath.empty();
    ItemImage = PartAt<Image>(slot, hasOwnPaths ? ImagePath : "Box/ItemImg");
    ItemCountNumberText = PartAt<Text>(slot, hasOwnPaths ? CountTextPath : "Count/Text");
    GameObjectHelperUtils::SetGameObjectActive(goCardBgArea, false);
    if (!hasOwnPaths) return;
    GameObjectHelperUtils::SetGameObjectActive(Bonus, false);
    GameObjectHelperUtils::SetGameObjectActive(AnotherTwoBonus, false);
}

// Pictures.

void MissionRewardItemControl::UsePieceArea(bool isPiece) {
    GameObjectHelperUtils::SetGameObjectActive(goCardBgArea, isPiece);
    ItemImage->SetActive(!isPiece);
}

void MissionRewardItemControl::ShowThumbnail(long resourceId) {
    UsePieceArea(false);
    GameObjectHelperUtils::SetItemImage(ItemImage, resourceId, false);
}

void MissionRewardItemControl::ShowItemPicture() {
    auto item = CItemManager::GetNormalItemData(itemCode);
    if (item && item->LinkCard > 0 && goCardBgArea) {
        UsePieceArea(true);
        CardImages::SetCardPieceSpriteFromItemIndex(itemCode, goCardBgArea->FindDeep("CardImg")->Get<Image>());
    } else if (auto attr = CItemManager::GetItemInfoAll(itemCode)) {
        ShowThumbnail(attr->ThumbnailID);
    }
}

void MissionRewardItemControl::ShowCurrencyIcon(REWARD_TYPE type) {
    ShowThumbnail(CSysDefines::GetRewardTypeIconID(type));
    ShowCount(true);
    if (tooltip) tooltip->SetItemInfo(type);
}

// Filling.

void MissionRewardItemControl::ShowItemAndCount(long item, int count) {
    InitObject();
    SetActive(true);
    itemCode = item;
    quantity = count;
    if (ItemNameText) ItemNameText->SetText("");
}

MissionRewardItemControl& MissionRewardItemControl::SetData(std::shared_ptr<const DropTable> box, bool showCount) {
    InitObject();
    if (!box) {
        SetActive(false);
        return *this;
    }
    dropTableData = box;
    if (Effect_Reward) RewardAniEnble(false);
    if (box->LinkCard_ID > 0 && goCardBgArea) {
        UsePieceArea(true);
        CardImages::SetCardPieceSpriteFromCardIndex(box->LinkCard_ID, goCardBgArea->FindDeep("CardImg")->Get<Image>(),
                                                    goCardBgArea->FindDeep("CardBg")->Get<Image>());
    } else {
        ShowThumbnail(box->Thumbnail_ID);
    }
    if (showCount) ShowCount(true);
    if (tooltip) tooltip->SetItemInfo(box);
    return *this;
}

MissionRewardItemControl& MissionRewardItemControl::SetData(const MissionRewardItem& reward) {
    InitObject();
    bool isCurrency = reward.Item_Index == 0;
    if (reward.Reward_Type == REWARD_TYPE::NONE || (isCurrency && reward.Item_Quantity < 1)) {
        SetActive(false);
        return *this;
    }
    rewardData = reward;
    itemCode = reward.Item_Index;
    quantity = reward.Item_Quantity;
    if (Effect_Reward) RewardAniEnble(false);
    if (isCurrency) {
        SetActive(true);
        ShowCurrencyIcon(reward.Reward_Type);
    } else {
        ShowItemPicture();
        ShowCount(true);
        if (tooltip) tooltip->SetItemInfo(itemCode, ITEM_TYPE::NORMAL_ITEM);
    }
    intimacyReward = {reward.Reward_Type, reward.Item_Index, reward.Item_Quantity};
    return *this;
}

void MissionRewardItemControl::SetItem(ITEM_TYPE type, long item, long count) {
    auto attr = CItemManager::GetItemInfo(type, item);
    if (item == 0 || !attr) return SetActive(false);
    ShowItemAndCount(item, int(count));
    if (type == ITEM_TYPE::NORMAL_ITEM) ShowItemPicture();
    else ShowThumbnail(attr->ThumbnailID);
    ShowCount(true);
}

void MissionRewardItemControl::SetItem(long normalItem, int count, bool isBonus) {
    if (normalItem == 0) return SetActive(false);
    ShowItemAndCount(normalItem, count);
    ShowItemPicture();
    ShowCount(true);
    SetBonusIcon(isBonus);
    if (tooltip) tooltip->SetItemInfo(normalItem, ITEM_TYPE::NORMAL_ITEM);
}

void MissionRewardItemControl::SetCurrency(REWARD_TYPE type, int amount) {
    ShowItemAndCount(0, amount);
    ShowCurrencyIcon(type);
}

void MissionRewardItemControl::ShowCount(bool show) {
    InitObject();
    if (!ItemCountNumberText) return;
    bool isShown = show && quantity != 0;
    ItemCountNumberText->GetObject().Parent().SetActive(isShown);
    if (!isShown) return;
    ItemCountNumberText->SetNumber(quantity);
    if (Effect_Text) Effect_Text->SetNumber(quantity);
}

void MissionRewardItemControl::SetBonusIcon(bool on) {
    InitObject();
    GameObjectHelperUtils::SetGameObjectActive(IsSecondSeason() ? AnotherTwoBonus : Bonus, on);
}

void MissionRewardItemControl::ShowInfo() {
    auto attr = CItemManager::GetItemInfoAll(itemCode);
    if (!bShowItemInfo || !attr || !ItemImage->GetSprite()) return;
    Ref<PopupItemDetailInfo> popup = PlayerPopups::ShowPopupItemDetailInfo();
    constexpr auto Clear = PopupItemDetailInfo::Shade::Clear;
    const auto* item = attr->Casting<CNormalItemAttr>();
    if (item && item->LinkCard > 0) popup->SetPieceDetailInfo(itemCode, item->Name_ID, item->GetItemScript(), Clear);
    else popup->SetItemDetailInfo(ItemImage->GetSprite(), attr->Name_ID, attr->GetItemScript(), Clear);
}

// Effects.

void MissionRewardItemControl::RewardAniEnble(bool on) {
    Ref<Animator> animator = Effect_Reward ? Effect_Reward : GetObject().Get<Animator>();
    if (animator) animator->SetEnabled(on);
}

void MissionRewardItemControl::EffectStart(float delay) { RunWhileAlive(RevealAfter(delay)); }

Async<> MissionRewardItemControl::RevealAfter(float delay) {
    co_await Seconds(delay);
    EffectOn();
}

void MissionRewardItemControl::EffectOn() {
    RewardAniEnble(true);
    if (Effect_RewardImage) Effect_RewardImage->SetSprite(ItemImage->GetSprite());
    if (Effect_Reward) Effect_Reward->Play("Fx_Play01");
}

void MissionRewardItemControl::RewardReveived() {
    RewardAniEnble(true);
    if (Effect_Reward) Effect_Reward->Play("Fx_Play03");
}

void MissionRewardItemControl::FadeInReady() { GameObjectHelperUtils::SetCanvasGroupAlpha(ObjectRef(), 0); }

void MissionRewardItemControl::FadeIn(float duration) { GetObject().GetOrAdd<Group>()->FadeTo(1, duration); }

} // namespace game
