/*
 * Shows one product and lets the player set how many units to buy by stepping, holding or typing.
 * Steps and typed numbers meet in CheckDNAAmount, which weighs them against the hearts that the
 * other tiles leave, stores the result in the popup and redraws through SetCount. The tile holds
 * only a working copy of the count, because it can be given another product. OnFrame watches the
 * input's focus and has the popup switch the buttons of all tiles while someone types. InitUI must
 * run before input arrives, as the handlers use the popup.
 */
#include "game/shop/stones/shop_evo_item_slot.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/player/items/inventory_manager.h"
#include "game/shop/product_views.h"
#include "game/shop/stones/popup_buy_evolution.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/widgets/observable_long_pointer_down_trigger.h"
#include <charconv>

namespace game {

DESCRIBE(ShopCountInputField, InputField);
DESCRIBE(ShopEvoItemSlot, Component, FIELD(_price, "Currency/Purpleheart/Text"), FIELD(_btnClick, "Currency/Purpleheart"),
         FIELD(_itemImage, "Item/Image"), FIELD(_itemName, "Text/Text"), FIELD(_haveCount, "Count/Text"),
         FIELD(_haveCountValue, "Count/Text_Value"), FIELD(_goSale, "Icon_Sale"), FIELD(_goHot, "Icon_Hot"), FIELD(_goNew, "Icon_New"),
         FIELD(_trsLeftAdd, "ItemCount/minus"), FIELD(_trsRightAdd, "ItemCount/plus"), FIELD(_buyCntText, "ItemCount/Count_InputField"),
         FIELD(_goBonus, "Item/Icon_Bonus"), FIELD(_date, "Date/Text"), FIELD(pressOverlay, "Press"));

// The whole text must be a number that fits an int: "12" gives 12, while "12a", an empty text and
// "99999999999" give no value. A minus sign is accepted, so callers must deal with negative
// counts.
static std::optional<int> ParseCount(std::string_view text) {
    int count = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return count;
}

void ShopEvoItemSlot::InitUI(Ref<PopupBuyEvolution> owner) {
    if (popup) return;
    popup = owner;
    // Data and _BuyCnt are read at the tap, so the binding stays right after SetData has given the
    // tile another product.
    _btnClick->Bind(this, [this] { return popup->OnBtnBuyItem(Data, _BuyCnt); });
    BindStepButton(_trsLeftAdd, -1);
    BindStepButton(_trsRightAdd, 1);
    _buyCntText->submitted.Bind(this, &Self::GetInputItemCount);
}

void ShopEvoItemSlot::BindStepButton(Ref<Button> button, int step) {
    button->Bind(this, [this, step] { CheckDNAAmount(_BuyCnt + step, false); });
    auto trigger = button->GetObject().GetOrAdd<ObservableLongPointerDownTrigger>();
    // Decided once, when the long press begins: a press on minus at a count of 0 does not repeat.
    trigger->onLongPointerDown.Bind(this, [this, step] { mayRepeat = IsActivate && (step > 0 || _BuyCnt > 0); });
    trigger->onLongPointerDownUpdate.Bind(this, [this, step] {
        if (mayRepeat) CheckDNAAmount(_BuyCnt + step, false);
    });
    Ref<PointerEvents> pointer = button->GetObject().GetOrAdd<PointerEvents>();
    pointer->down.Bind(this, [this, button] { hold = LockListWhileHeld(button); });
    trigger->onLongPointerUp.Bind(this, [this, pointer] {
        mayRepeat = false;
        // Without the stop, a release during the wait would leave the routine running, and it
        // would set dragsAlone after the line below has cleared it.
        hold.Stop();
        pointer->dragsAlone = false;
    });
}

// A finger that rests on a button to count no longer scrolls the list.
Async<> ShopEvoItemSlot::LockListWhileHeld(Ref<Button> button) {
    constexpr double RestSeconds = 1;
    co_await RealSeconds(RestSeconds);
    button->GetObject().Get<PointerEvents>()->dragsAlone = true;
}

bool ShopEvoItemSlot::IsTyping() const { return _buyCntText->IsFocused(); }

void ShopEvoItemSlot::OnFrame() {
    bool isFocused = IsTyping();
    if (std::exchange(wasFocused, isFocused) != isFocused) RunWhileAlive(OnFocusChanged(isFocused));
}

// The delay lets the tap that ended the typing pass while the buttons are still off.
Async<> ShopEvoItemSlot::OnFocusChanged(bool isFocused) {
    constexpr int DelayFrames = 3;
    for (int frame = 0; frame < DelayFrames; ++frame) co_await NextFrame();
    popup->FollowTyping();
    // The focus is tested first, so gaining it does not use up the flag. The flag is read after
    // the delay, so a submission that arrives in those frames still counts.
    if (!isFocused && !std::exchange(IsInputEdit, false)) SetCount(0);
}

void ShopEvoItemSlot::SetData(Product product, int count) {
    Data = product;
    SetHaveCount();
    SetItemName();
    SetItemImage();
    SetExpireTime();
    SetHot();
    SetNew();
    SetSale();
    SetCount(count);
}

void ShopEvoItemSlot::SetItemName() { _itemName->SetText(GetString(Data->TableData->Name)); }

// Stones never leave the shop, so the tile shows no date.
void ShopEvoItemSlot::SetExpireTime() { _date->SetActive(false); }

void ShopEvoItemSlot::SetHot() { ShowTagMark(_goHot, TAG_TYPE::HOT, Data->TableData->Tag_Type); }

void ShopEvoItemSlot::SetNew() { ShowTagMark(_goNew, TAG_TYPE::NEW, Data->TableData->Tag_Type); }

void ShopEvoItemSlot::SetSale() { ShowTagMark(_goSale, TAG_TYPE::SALE, Data->TableData->Tag_Type); }

void ShopEvoItemSlot::SetHaveCount() {
    // A product without package contents has no item to look up, and the lookup may also give
    // null; both cases show 0.
    Ref<CItem> stones =
        Data->PackageData.empty() ? nullptr : CInventoryManager::GetItem(ITEM_TYPE::NORMAL_ITEM, Data->PackageData[0].Reward_Sub_Type);
    _haveCount->SetText(GetString("Common_Info_Already_Have"));
    _haveCountValue->SetText(std::to_string(stones ? stones->ItemCount : 0));
}

void ShopEvoItemSlot::SetItemImage() {
    if (Data->PackageData.empty()) _itemImage->SetActive(false);
    else ResourceLookups::GetSprite(Data->PackageData[0].Resource_ID, _itemImage, false);
}

void ShopEvoItemSlot::SetPrice() { _price->SetNumber(Data ? long(Data->TableData->Price_Value) * _BuyCnt : 0); }

void ShopEvoItemSlot::SetCount(int count) {
    _BuyCnt = count;
    _buyCntText->SetText(std::to_string(count));
    SetPrice();
    ShowButtons();
}

void ShopEvoItemSlot::SetEditingCount(bool isActive) {
    IsActivate = isActive;
    pressOverlay->SetActive(!isActive);
    ShowButtons();
}

void ShopEvoItemSlot::ShowButtons() {
    for (Ref<Button> button : {_trsLeftAdd, _trsRightAdd, _btnClick}) {
        // The step buttons depend on IsActivate alone, so a count of 0 can be raised again. The
        // buy button also needs a count above 0.
        bool isOn = IsActivate && (button != _btnClick || _BuyCnt > 0);
        button->SetInteractable(isOn);
        button->SetOn(isOn);
    }
}

int ShopEvoItemSlot::GetAvaliableBuyMaxCnt() const { return PopupBuyEvolution::HeartsOwned() - 1; }

void ShopEvoItemSlot::GetInputItemCount(std::string text) {
    IsInputEdit = true;
    if (text.empty()) return SetCount(0);
    popup->SetSelectItemCnt(Data->gdid, 0);
    std::optional<int> count = ParseCount(text);
    if (!count) PopupBuyEvolution::ShowShortageNotice();
    // The proposed count passes the same check as a typed number, so the choices on other tiles
    // can still lower it. With no hearts owned the proposal is -1, which ends as 0.
    CheckDNAAmount(count.value_or(GetAvaliableBuyMaxCnt()), true);
}

// With 10 hearts and 7 chosen on other tiles, 3 are free. A typed 5 then becomes 3, and a step
// from 3 to 4 leaves the count at 3; both open the notice.
void ShopEvoItemSlot::CheckDNAAmount(int count, bool isTyped) {
    if (count < 0) return SetCount(0);
    int chosen = popup->GetSelectItemCnt(Data->gdid);
    long others = popup->TotalDNACnt() - chosen;
    // The lower bound matters after a purchase: with 2 hearts left and 7 chosen elsewhere the
    // difference is -5, and a typed count would become negative.
    int freeHearts = int(std::max(PopupBuyEvolution::HeartsOwned() - others, 0L));
    // A step down always counts: a purchase may have left fewer hearts than are chosen.
    bool isAllowed = count <= freeHearts || (!isTyped && count < _BuyCnt);
    if (isAllowed) chosen = count;
    else if (isTyped) chosen = freeHearts;
    popup->SetSelectItemCnt(Data->gdid, chosen);
    SetCount(chosen);
    if (!isAllowed) PopupBuyEvolution::ShowShortageNotice();
}

} // namespace game
