// The magic shop's doors. A tap opens a closed one, and offers the good behind an open one.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/magic_shop_records.h"
#include "game/shop/magic_shop_data_manager.h"

namespace engine {
class Animator;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class CMemberCardItem;
class MagicShopUI;
struct RewardDB;

class MagicShopDoorUI : public Component {
    COMPONENT(MagicShopDoorUI)
  public:
    void Init(Ref<MagicShopUI> owner);
    // Fills the door. A second later it opens by itself if the player had opened it before.
    void SetUI(const MagicShopData& slot, const MagicShopServerData& stock);
    // Takes the stock after a purchase. Only the sold-out overlay changes.
    void SetRefreshData(const MagicShopServerData& stock);
    // Opens the door, and remembers that on the device.
    void OpenUI();
    // These two are events of the opening animation.
    void PlayTouchSound();
    void PlayOpenSaleIcon();

  private:
    const MagicShopGachaItem* FindGood() const;
    Async<> RestoreOpenState();
    void PlayIdleAnim();
    void OnTapped();
    void OfferGood();
    Async<> CheckAndBuyMagicShop(int count);
    Async<> BuyMagicShopItem(int count);

    Ref<MagicShopUI> screen;
    std::optional<MagicShopData> clientData;
    MagicShopServerData servData;
    // The owned cards that need the good to evolve.
    std::vector<Ref<CMemberCardItem>> CardList;
    bool isOpen = false, isBuying = false;
    // True until a door that was opened by a tap has played its sound.
    bool IsButtonClick = false;
    Ref<Animator> Anim;
    Ref<Image> imgDoor, imgItem;
    Ref<Text> txtSaleRate, txtName;
    Ref<Object> objCloud, objItemSlot, objSale, objSoldOut, objNeed, fxOpenEffect;
};

// The row of doors. Its object's children are their positions, in screen order.
class MagicShopDoorCtrl : public Component {
    COMPONENT(MagicShopDoorCtrl)
  public:
    // Makes all doors anew. A member without a stock entry gets a sold-out door.
    void Init(Ref<Object> doorTemplate, const std::vector<MagicShopServerData>& stock, Ref<MagicShopUI> screen);
    // Hands each door its stock after a purchase.
    void RefreshUI(const std::vector<MagicShopServerData>& stock);
    void SetOpenAll();

  private:
    std::vector<Ref<MagicShopDoorUI>> arrDoorList;
};

} // namespace game
