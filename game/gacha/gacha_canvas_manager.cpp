/*
 * Runs the gacha screen, a list of banner pages with a panel for the products of the page at rest.
 * SetData fetches the products, drops refused adverts, hands the rest to CGachaManager and builds
 * the sorted _gachaPageTypeList, which ties list rows to page types. A drag clears shownPage and
 * hides the bottom of the panel, and coming to rest fills it again. Reloads go through the same
 * SetData, so its steps must also work on a screen that is already open.
 */
#include "game/gacha/gacha_canvas_manager.h"
#include "engine/ui/list_view.h"
#include "game/app/system/defines.h"
#include "game/common/types/tutorial_step.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/screen/gacha_slot.h"
#include "game/gacha/screen/gacha_ui.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

DESCRIBE(GachaCanvasManager, BannerScreen, FIELD(_goGachaUIObject, "GachaUIObject"), FIELD(_loopListView, "GachaUIObject/Scroll"),
         FIELD(_uiGacha, "GachaUIObject/SafeArea/UI"));

void GachaCanvasManager::Initialize() {
    Enter("Common_LuckyBox");
    // The index lives in the manager, which outlasts this screen, so a row from an earlier visit
    // could still be in it.
    CGachaManager::Instance()._currentPageIndex = 0;
    _uiGacha->Init();
    // Hidden until the products have arrived; OpenUI shows it.
    _uiGacha->SetActive(false);
    CPlayer::Instance().GameMoney.BindChanges(this, &Self::RefreshData);

    _loopListView->Bind(this, &Self::OnGetItemByIndex);
    _loopListView->dragBegan.Bind(this, &Self::OnBeginDragAction);
    _loopListView->nearest.BindChanges(this, &Self::OnSnapNearestChanged);
    _loopListView->rested.Bind(this, &Self::OnSnapFinished);
    // Started once the handlers are bound, because its result sets the row count and may move the
    // list.
    RunWhileAlive(SetData());
}

// Each advert that may not be shown takes the first product of its index with it.
static void CheckandRemoveADgacha(std::vector<GachaData>& products) {
    // Refused indexes are collected first, as erasing inside the loop would invalidate its
    // iterators. Two advert products that share a refused index enter it twice, so that two
    // products are removed.
    std::vector<long> refused;
    for (const GachaData& product : products)
        for (const CInappAdsManager::Row& advert : CInappAdsManager::GetInappAdDataList(CHECK_TYPES::GACHA)) {
            bool isItsAdvert = product.z.IsPaidByAdvert() && advert->Contents_ID == product.z.index;
            if (isItsAdvert && !CInappAdsManager::CheckAndShowAdbyGachaIdx(advert->Contents_ID)) refused.push_back(advert->Contents_ID);
        }
    for (long index : refused) {
        auto found = std::ranges::find(products, index, [](const GachaData& product) { return product.z.index; });
        if (found != products.end()) products.erase(found);
    }
}

// Works on a copy taken by value, so the caller's list keeps the products that are not paid by
// advert.
static std::vector<GachaData> ExtractADGachaList(std::vector<GachaData> products) {
    std::erase_if(products, [](const GachaData& product) { return !product.z.IsPaidByAdvert(); });
    return products;
}

// A draw's result may stay over the next screen. A question about a product may not.
static void CloseQuestions() {
    for (POPUP_TYPE question : {POPUP_TYPE::GACHA_ITEMBUY_POPUP, POPUP_TYPE::GACHA_PREMIUM_POPUP, POPUP_TYPE::GACHA_LUCKYBOX_POPUP})
        CPopupManager::RemovePopupType(question);
}

Async<> GachaCanvasManager::SetData() {
    CGachaManager& gacha = CGachaManager::Instance();
    std::vector<GachaData> products = co_await gacha.GetGachaList();
    // Without products there is nothing to show, so the screen is left. Open questions are closed
    // first because their products are no longer offered.
    if (products.empty()) {
        CloseQuestions();
        co_return BackEventProcess();
    }

    // Has to come before SetGachaList: the pages are read from the manager afterwards, and a page
    // with nothing but refused adverts should not get a row.
    CheckandRemoveADgacha(products);
    gacha.SetGachaList(products);
    gacha.SetADTimer(ExtractADGachaList(products));
    _gachaPageTypeList.clear();
    for (const auto& [pageType, page] : gacha.GachaListDic) _gachaPageTypeList.push_back(pageType);
    // The position in this list decides a page's row. GotoPage and PageOfRow both rely on it.
    std::ranges::sort(_gachaPageTypeList);
    OpenUI();
    // Comes after OpenUI, which sets the row count that a jump to a page needs.
    MoveToPage();
}

void GachaCanvasManager::ReloadSoon() {
    // Requests made while a reload is waiting are covered by that one.
    if (!reloading.IsRunning()) reloading = Reload();
}

// A list that still has an expired time asks for the next reload while it is being shown, so that part runs on its own.
Async<> GachaCanvasManager::Reload() {
    constexpr double LeastSecondsBetween = 5;
    // Spaces reloads out: one asked for 2 seconds after the last waits the other 3. The first
    // assignment below then moves the limit on before the fetch begins.
    co_await RealSeconds(nextReloadTime - Time::Real());
    nextReloadTime = Time::Real() + LeastSecondsBetween;
    RunWhileAlive(SetData());
}

void GachaCanvasManager::OpenUI() {
    _uiGacha->SetActive(true);
    _uiGacha->CreateDotObj(int(_gachaPageTypeList.size()));
    SetListItemTotalCount();
}

// The list keeps its page unless the number of pages has changed.
void GachaCanvasManager::SetListItemTotalCount() {
    int rowCount = int(_gachaPageTypeList.size()) + SpacerCount;
    // Compared before SetCount overwrites the old count. If it is the same the list does not move,
    // so the panel is filled directly instead of waiting for a snap to finish.
    bool keepsPage = rowCount == _loopListView->GetCount();
    _loopListView->SetCount(rowCount);
    if (keepsPage) SetGachaData();
    else _loopListView->SnapTo(FirstBannerRow, true);
}

void GachaCanvasManager::MoveToPage() {
    CGachaManager& gacha = CGachaManager::Instance();
    const TutorialManager& tutorial = TutorialManager::Instance();
    // Despite its name this holds a product's id; the page type is looked up from it below. Zero
    // or less means that no page was asked for.
    long productId = gacha.NaviGachaPage;
    // At this tutorial step the configured product replaces the requested one. The popup is looked
    // for first, because each reload comes through here again.
    if (tutorial.IsTutorial && tutorial.CurrentStep == TutorialSteps::Lobby) {
        if (!CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA)) TutorialPopups::ShowGachaTutorial(true);
        productId = CDefines::GetConfigureValue(CONFIGURE_TYPE::Tutorial_Gacha_Page);
    } else if (productId <= 0) return;
    if (const GachaData* product = gacha.GetGachaListInfo(productId)) GotoPage(product->z.Page_type);
}

void GachaCanvasManager::GotoPage(int pageType) {
    auto found = std::ranges::find(_gachaPageTypeList, pageType);
    if (found == _gachaPageTypeList.end()) return;
    // With page types 1, 3 and 7, type 3 is at position 1 and its row is FirstBannerRow + 1.
    _loopListView->SnapTo(FirstBannerRow + int(found - _gachaPageTypeList.begin()), true);
    // The request is cleared only once its page was found, so one that could not be met is tried
    // again after the next reload.
    CGachaManager::Instance().NaviGachaPage = 0;
}

int GachaCanvasManager::PageOfRow(int row) const {
    // The reverse of GotoPage. Spacer rows fall outside the range and give 0, which stands for no
    // page.
    int position = row - FirstBannerRow;
    return position >= 0 && position < int(_gachaPageTypeList.size()) ? _gachaPageTypeList[position] : 0;
}

static std::vector<GachaData> ProductsOf(const CGachaManager::Products& page) {
    std::vector<GachaData> products;
    for (const auto& [gdid, product] : page) products.push_back(product);
    return products;
}

Component* GachaCanvasManager::OnGetItemByIndex(int index) {
    auto* slot = _loopListView->Take<GachaSlot>("GachaPage_Y");
    // A row for which the manager has no page, such as a spacer, is drawn as an empty slot.
    if (const CGachaManager::Products* page = CGachaManager::Instance().GetGachaPackageListInfo(PageOfRow(index)))
        slot->SetData(ProductsOf(*page));
    else slot->SetEmpty();
    return slot;
}

void GachaCanvasManager::OnBeginDragAction() {
    // With no page shown, a change of money during the drag makes RefreshData ask for page 0
    // instead of filling the panel with the page being left.
    shownPage = 0;
    _uiGacha->HideBottomUI();
    CSoundManager::PlayEffect(UI_Gacha_Swipe);
}

void GachaCanvasManager::OnSnapNearestChanged(int row) {
    // This is a row number with the spacers counted in, not a page type. The dots follow it during
    // a drag, while the products wait for OnSnapFinished.
    CGachaManager::Instance()._currentPageIndex = row;
    _uiGacha->SetDotColor();
}

void GachaCanvasManager::OnSnapFinished() { SetGachaData(); }

void GachaCanvasManager::SetGachaData(int pageType) {
    const CGachaManager::Products* page = CGachaManager::Instance().GetGachaPackageListInfo(pageType);
    // An unknown page type leaves both the panel and shownPage as they are.
    if (!page) return;
    shownPage = pageType;
    _uiGacha->SetData(ProductsOf(*page));
}

void GachaCanvasManager::SetGachaData() { SetGachaData(PageOfRow(CGachaManager::Instance()._currentPageIndex)); }

// Uses shownPage and not _currentPageIndex, which already changes while the list is still moving.
void GachaCanvasManager::RefreshData() { SetGachaData(shownPage); }

void GachaCanvasManager::SetVipGachaData() { _uiGacha->SetVipBtn(); }

void GachaCanvasManager::SetPremiumGachaData() { _uiGacha->SetPremiumBtn(); }

void GachaCanvasManager::RefreshAllItem() {
    // A refresh can be asked for before Initialize has set the list up, and is then ignored.
    if (_loopListView->IsSetUp()) _loopListView->Refresh();
}

void GachaCanvasManager::BackEventProcess() {
    // SetData also leaves through here when there are no products, so the block holds for that
    // case too.
    if (!_bBlockBackBtn) GoBack();
}

void GachaCanvasManager::Release() {
    // Stopped before the rest is cleared, so that a waiting reload does not start and fill the
    // screen again.
    reloading.Stop();
    _gachaPageTypeList.clear();
    shownPage = 0;
    CGachaManager::Instance().RemoveADTimerDic();
    if (_uiGacha) _uiGacha->Release();
}

} // namespace game
