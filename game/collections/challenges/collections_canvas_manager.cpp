/*
 * Switches between the pages of the collections screen by one tab bar. OnWake collects the tabs,
 * Initialize opens the book and requests the achievement marks, and a tap goes through
 * OnClickCategoryTab to ChangeCategory. book_page_category_tab holds the open category: it is set
 * first, then DisabledCategoryObject repaints the tabs and hides the pages, and then the chosen
 * page is shown. The enum's numbers index the tabs and pageObjects alike, so their orders must
 * agree.
 */
#include "game/collections/challenges/collections_canvas_manager.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "game/app/core/core_services.h"
#include "game/app/core/director.h"
#include "game/collections/challenges/challenge_ui.h"
#include "game/collections/pictorial/pictorial_book_ui.h"
#include "game/data/assets/asset_service.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/net/packet/packet_exception.h"
#include "game/quests/screens/achievements.h"

namespace game {

DESCRIBE(CCollectionsCanvasManager, ICanvasManager, FIELD(_goCategoryTab, "CategoryTab"),
         FIELD(_goBackGroundDeco, "BackGround/BackGroundDeco"), FIELD(pageObjects), METHOD(ChangeCategory),
         METHOD(OnCompleteCollectionBook));

// Rewards of later categories, such as those of events, do not mark the tab.
constexpr int MarkedAchievementCategories = 5;

Ref<CCollectionsCanvasManager> CCollectionsCanvasManager::Instance() { return Stage::Find<CCollectionsCanvasManager>(true); }

Ref<PictorialBookUI> CCollectionsCanvasManager::Book() const { return pageObjects.at(Collections)->Get<PictorialBookUI>(); }

void CCollectionsCanvasManager::OnWake() {
    for (int category = 0; category < E_MAX; ++category) {
        Ref<Object> tab = _goCategoryTab->Find("tabs")->Child(category);
        // The reference is used only within this pass, since a later emplace_back may move the
        // vector's elements.
        const uiCategoryTab& parts = _uiCategoryTab.emplace_back(tab->Find("TabBG"), tab->Find("icon_New"));
        parts.goTabBG->SetActive(false);
        parts.goNewIcon->SetActive(false);
        tab->Get<Button>()->Bind(this, [this, category] { OnClickCategoryTab(category); });
    }
    ShowCategoryTab(true);
}

void CCollectionsCanvasManager::Initialize() {
    // A drawer left open behind this screen would take the first back key, and keep the music low.
    if (CDirector::GetCurrentSceneID() == CSceneId::MAIN_PAGE_SCENE) MainPageMenuBottom::FoldingState() = false;
    book_page_category_tab = Collections;
    ShowCategoryTab(true);
    DisabledCategoryObject();
    // Has to follow DisabledCategoryObject, which has just hidden all pages, this one included.
    Book()->SetActive(true);
    Book()->Initialize();
    Book()->OpenMenu_MainSelect();
    RunWhileAlive(RequestAchievementMarks());
    _BackEvent = {};
}

Async<> CCollectionsCanvasManager::RequestAchievementMarks() {
    try {
        if (co_await CAchievementManager::Instance().SendPacket_GetAchieveTop()) CheckAchieveNewIcon();
    } catch (const PacketException&) {
        // The player has been told, and the mark stays as it was.
    }
}

void CCollectionsCanvasManager::CheckAchieveNewIcon() {
    // A mark in category 5 lights the tab; one in category 6 or 0 does not.
    auto marksTab = [](const auto& mark) { return mark.second && mark.first >= 1 && mark.first <= MarkedAchievementCategories; };
    _uiCategoryTab[Achievements].goNewIcon->SetActive(std::ranges::any_of(CAchievementManager::Instance().NewMarkDic, marksTab));
}

// Categories.

void CCollectionsCanvasManager::ShowCategoryTab(bool isShown) {
    _goCategoryTab->SetActive(isShown);
    _goBackGroundDeco->SetActive(isShown);
}

void CCollectionsCanvasManager::OnClickCategoryTab(int category) {
    // A tap on the open category is dropped, so its page is not opened anew. Approach is refused
    // only here; ChangeCategory still opens it.
    if (category == Approach || category == book_page_category_tab) return;
    ChangeCategory(category);
    // Reads the marks already held, without a new request.
    CheckAchieveNewIcon();
}

void CCollectionsCanvasManager::ChangeCategory(int category) {
    // Values below 0, such as None, and from 3 upwards are ignored, so the index into pageObjects
    // stays within the enum.
    if (category < Collections || category >= E_MAX) return;
    book_page_category_tab = BOOK_PAGE_CATEGORY_TAB(category);
    DisabledCategoryObject();
    Object& page = *pageObjects.at(category);
    page.SetActive(true);
    if (category == Collections) Book()->OpenMenu_MainSelect();
    if (category == Achievements) page.InChildren<game::Achievements>()->SetAchievement();
    if (category == Approach) page.Get<ChallengeUI>()->Open();
}

// Needs book_page_category_tab to be set already, because SetTabUI lights the tab by it. It leaves
// all pages hidden, so the caller must show one.
void CCollectionsCanvasManager::DisabledCategoryObject() {
    SetTabUI();
    for (Ref<Object> page : pageObjects) page->SetActive(false);
}

void CCollectionsCanvasManager::SetTabUI() {
    for (int category = 0; category < E_MAX; ++category) _uiCategoryTab[category].goTabBG->SetActive(category == book_page_category_tab);
}

// Leaving.

void CCollectionsCanvasManager::OnCompleteCollectionBook() { CCoreServices::GetAssetService().RemoveAllDynamicResourcePool(); }

void CCollectionsCanvasManager::Release() { Book()->Release(); }

// The book releases its own things before the dynamic resource pool is emptied.
void CCollectionsCanvasManager::Remove() {
    Release();
    OnCompleteCollectionBook();
}

} // namespace game
