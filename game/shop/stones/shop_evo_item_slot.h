// A tile of the member-stone shop, with a count that is stepped or typed.
#pragma once
#include "engine/core/component.h"
#include "engine/ui/input_field.h"
#include "game/shop/shop_manager.h"
#include <exception>

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class PopupBuyEvolution;

// Stands for a count that cannot be chosen. The tiles correct such a count themselves, and do not throw this.
struct ShopEvoItemCountException : std::exception {
    explicit ShopEvoItemCountException(int /*state*/) {}
};

// The field in which a tile's count is typed.
class ShopCountInputField : public InputField {
    COMPONENT(ShopCountInputField)
};

class ShopEvoItemSlot : public Component {
    COMPONENT(ShopEvoItemSlot)
  public:
    // Wires the tile to its popup. Only the first call counts.
    void InitUI(Ref<PopupBuyEvolution> owner);
    // Shows the product with the count that has been chosen for it.
    void SetData(Product product, int count);
    // With false, the tile's buttons are off and its overlay shows.
    void SetEditingCount(bool isActive);

    bool EditingCount() const { return IsActivate; }

    // Returns whether the tile's input has the focus.
    bool IsTyping() const;

    // Takes a submitted text as the count.
    void GetInputItemCount(std::string text);
    // Sets the count if the hearts that the other tiles leave allow it. A typed count that is too high becomes the highest possible.
    void CheckDNAAmount(int count, bool isTyped);
    // Returns the count that is proposed for a text that is no number.
    int GetAvaliableBuyMaxCnt() const;

  private:
    void OnFrame() override;
    void BindStepButton(Ref<Button> button, int step);
    Async<> LockListWhileHeld(Ref<Button> button);
    Async<> OnFocusChanged(bool isFocused);
    void SetCount(int count);
    void ShowButtons();
    void SetHaveCount();
    void SetItemName();
    void SetItemImage();
    void SetExpireTime();
    void SetHot();
    void SetNew();
    void SetSale();
    void SetPrice();

    Ref<PopupBuyEvolution> popup;
    Product Data;
    int _BuyCnt = 0;
    bool IsActivate = true, wasFocused = false, mayRepeat = false;
    // Set if a value was submitted since the input last lost the focus.
    bool IsInputEdit = false;
    Routine hold;
    Ref<Text> _price, _itemName, _haveCount, _haveCountValue, _date;
    Ref<Button> _btnClick, _trsLeftAdd, _trsRightAdd;
    Ref<Image> _itemImage;
    Ref<Object> _goSale, _goHot, _goNew, _goBonus, pressOverlay;
    Ref<ShopCountInputField> _buyCntText;
};

} // namespace game
