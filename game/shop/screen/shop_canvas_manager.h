// The root of the shop's content.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/shop/shop_manager.h"

namespace game {
using namespace engine;

class ClosedNotice;
class ShopUIManager;

class ShopCanvasManager : public ICanvasManager {
    COMPONENT(ShopCanvasManager)
  public:
    // Returns null unless the shop is loaded.
    static Ref<ShopCanvasManager> Instance();
    // Returns the tab on which the shop opens next. Callers set it before they navigate, and the shop takes it when it opens.
    static SUB_CATEGORY& TabKind();

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::SHOP; }

    void Initialize() override;
    void BackEventProcess() override;
    // Replaces the listed product that has the same id. Null changes nothing.
    void ShopDataListUpdate(Product product);
    // Shows the tabs that have something to sell. If the selected one has nothing, another is selected.
    void SetTabState(const ProductList& products);

    // Takes the back key instead of the usual way out, while it is set.
    Callback BackEvent;

  private:
    void OnDestroy() override;
    Async<> LoadAndShow();
    void ChannelConnectPopup();

    Ref<Object> bg, CategoryTab;
    Ref<ClosedNotice> closedNotice;
    Ref<ShopUIManager> shopUI;
    Routine loading;
};

} // namespace game
