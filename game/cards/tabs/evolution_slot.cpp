/*
 * Shows one material of a recipe and leads the player to its details or to a place that sells it.
 * SetUI stores the material first, because the picture, the count, the popup and the plus button
 * all read it from there. After a purchase SetItemCount can be called alone, since it reads the
 * inventory again for the same material.
 */
#include "game/cards/tabs/evolution_slot.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/sys_defines.h"
#include "game/cards/tabs/card_tab_view.h"
#include "game/common/types/ids.h"
#include "game/player/items/item_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/shop_popups.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game {

DESCRIBE(EvolutionSlot, Component, FIELD(_goSelectItem, "Select"), FIELD(plusButton, "plus"), FIELD(_imgItem, "IconArea/Image"),
         FIELD(_itemSlider, "Slider"), FIELD(_itemCount, "Slider/Text"));

void EvolutionSlot::Initilize(Callback actShop) {
    // Kept for OnBtnPlus, which hands it to the evolution stone shop.
    _ActShop = actShop;
    _goSelectItem->Bind(this, &Self::ShowPopupItemDetailInfo);
    plusButton->Bind(this, &Self::OnBtnPlus);
}

void EvolutionSlot::SetUI(const CheckItemsMCARD& data, bool sliderLongType) {
    _itemData = data;
    SetItemImage();
    SetSliderSize(sliderLongType);
    SetItemCount();
}

void EvolutionSlot::SetItemImage() {
    if (auto attr = CItemManager::GetNormalItemData(_itemData.gdid)) ResourceLookups::GetSprite(attr->ResourceID, _imgItem, false);
}

void EvolutionSlot::SetSliderSize(bool sliderLongType) {
    GetObject().GetOrAdd<LayoutElement>()->SetPreferred(sliderLongType ? _fOneWidth : _fTwoWidth);
}

void EvolutionSlot::SetItemCount() {
    bool isEnough = ShowMaterialCount(_itemData, *_itemCount, *_itemSlider);
    ChangeImageAlpha(isEnough);
    // The button stays active even when the material is short, so its details can still be opened.
    // Only its child objects tell whether there is enough.
    _goSelectItem->SetActive(true);
    for (Ref<Object> mark : _goSelectItem->GetObject().Children()) mark->SetActive(isEnough);
}

void EvolutionSlot::ChangeImageAlpha(bool isFull) { _imgItem->SetAlpha(isFull ? 1 : DimmedAlpha); }

void EvolutionSlot::ShowPopupItemDetailInfo() { ShowItemDetail(_itemData.gdid, *_imgItem); }

void EvolutionSlot::OnBtnPlus() {
    // Evolution stones have their own purchase popup. Other materials lead to the magic shop, but
    // only once the side tutorial is completed; until then a notice appears instead.
    if (std::ranges::count(CSysDefines::CARD_EVOLUTION_STONE, _itemData.gdid) > 0) ShopPopups::BuyEvolution(_ActShop);
    else if (TutorialManager::IsCompletedRandomTutorial(SideTutorials::SecondSeasonMission))
        NavigationManager::GotoContent(CUIId::SHOP_MAGIC);
    else CPopupManager::ShowOneButton("Info_Tuto_Anotherstorys2_Magicshop", "Common_OK");
}

} // namespace game
