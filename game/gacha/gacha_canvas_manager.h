// The gacha screen: one banner for each page of products, and below them the panel of the centred page.
#pragma once
#include "engine/core/stage.h"
#include "game/gacha/banner_screen.h"

namespace engine {
class ListView;
}

namespace game {

class GachaUI;

class GachaCanvasManager : public BannerScreen {
    COMPONENT(GachaCanvasManager)
  public:
    // Returns the open screen, or null.
    static Ref<GachaCanvasManager> Instance() { return Stage::Find<GachaCanvasManager>(); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::GACHA; }

    void Initialize() override;
    void BackEventProcess() override;
    // Loads the products and shows them. Without any, the screen is left.
    Async<> SetData();
    // Loads the products again because a countdown has ended. Such loads are kept a few seconds apart.
    void ReloadSoon();
    // Centres the page of the product that the tutorial or a link names. Without such a product, the list stays where it is.
    void MoveToPage();

    // Shows the products of this page in the panel. An unknown page changes nothing.
    void SetGachaData(int pageType);
    // Shows the products of the centred banner.
    void SetGachaData();
    void SetVipGachaData();
    void SetPremiumGachaData();
    // Shows the panel's page again.
    void RefreshData();
    // Refills the banners.
    void RefreshAllItem();

    // Makes the screen ignore the back key, or heed it again.
    void BlockBackBtn(bool isBlocked) { _bBlockBackBtn = isBlocked; }

    // Returns the main view, which is hidden behind a draw's result.
    Ref<Object> GachaUIObject() const { return _goGachaUIObject; }

  private:
    void Release() override;
    Async<> Reload();
    void OpenUI();
    void SetListItemTotalCount();
    void GotoPage(int pageType);
    Component* OnGetItemByIndex(int index);
    void OnBeginDragAction();
    void OnSnapNearestChanged(int row);
    void OnSnapFinished();
    // Returns the page that a row of the list shows, or 0 for a spacer.
    int PageOfRow(int row) const;

    Ref<Object> _goGachaUIObject;
    Ref<ListView> _loopListView;
    Ref<GachaUI> _uiGacha;
    std::vector<int> _gachaPageTypeList;
    int shownPage = 0;
    Routine reloading;
    double nextReloadTime = 0;
};

} // namespace game
