// A tile of the member-stone shop, with a count that is stepped or typed.
#pragma once
#include "engine/core/component.h"
#include "engine/ui/input_field.h"
#include "game/shop/shop_manager.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PopupBuyEvolution;

class ShopCountInputField : public InputField {
    COMPONENT(ShopCountInputField)
};

class ShopEvoItemSlot : public Component {
    COMPONENT(ShopEvoItemSlot)
  public:
    // Wires the tile to its popup. Only the first call counts.
    void InitUI(Ref<PopupBuyEvolution> owner);
    void SetData(Product product, int count);
    // With false, the tile's buttons are off and its overlay shows.
    void SetEditingCount(bool isActive);
    // Takes a submitted text as the count.
    void GetInputItemCount(std::string text);
    // Sets the count if the hearts that the other tiles leave allow it. A typed count that is too high becomes the highest possible.
    void CheckDNAAmount(int count, bool isTyped);

  private:
    void OnFrame() override;
    void BindStepButton(Ref<Button> button, int step);
    Async<> LockListWhileHeld(Ref<Button> button);
    Async<> OnFocusChanged(bool isFocused);
    int GetAvaliableBuyMaxCnt() const;
    void SetCount(int count);
    void ShowButtons();
    void SetHaveCount();
    void SetItemImage();
    void SetPrice();

    Ref<PopupBuyEvolution> popup;
    Product Data;
    int _BuyCnt = 0;
    bool IsActivate = true, wasFocused = false, mayRepeat = false;
    // This is set if a value was submitted since the input last lost the focus.
    bool IsInputEdit = false;
    Routine hold;
    Ref<Text> _price, _itemName, _haveCount, _haveCountValue;
    Ref<Button> _btnClick, _trsLeftAdd, _trsRightAdd;
    Ref<Image> _itemImage;
    Ref<Object> _goSale, _goHot, _goNew, pressOverlay;
    Ref<ShopCountInputField> _buyCntText;
};

} // namespace game
