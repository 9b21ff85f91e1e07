/*
 * Starts the book's pages and switches between them. Initialize runs before a menu is opened: it
 * renews the marks and, the first time, sets up the pages. OpenMenu_MainSelect then shows the main
 * menu, whose buttons come back through OnClickMainMenu. Going back releases the selection and the
 * card page before the screen is left.
 */
#include "game/collections/pictorial/pictorial_book_ui.h"
#include "engine/core/describe.h"
#include "game/app/core/core_services.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/challenges/collections_canvas_manager.h"
#include "game/collections/pictorial/pictorial_book_character_card_ui.h"
#include "game/collections/pictorial/pictorial_book_main_menu_ui.h"
#include "game/collections/pictorial/pictorial_book_select_member_ui.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "game/data/assets/asset_service.h"

namespace game {

DESCRIBE(PictorialBookUI, Component, FIELD(mainMenu, "Menu_Main"), FIELD(memberSelection, "Menu_SelectMember"),
         FIELD(cardPage, "Menu_CharCard"), FIELD(stylingPage, "Menu_Cosmetic"));

// The book stays out of sight until its screen opens it.
void PictorialBookUI::OnStart() {
    // If Initialize has already run, the book is in use, and hiding it now would close what was
    // just opened.
    if (!bInitialize) SetActive(false);
}

void PictorialBookUI::Initialize() {
    PictorialBookManager::SetActiveCollectionList();
    // The exchange returns the old value, so the pages are set up once, while the marks above are
    // renewed at every call.
    if (std::exchange(bInitialize, true)) return;
    mainMenu->Initialize();
    memberSelection->Initialize();
    cardPage->Initialize(memberSelection);
}

void PictorialBookUI::OpenMenu_MainSelect() {
    // The back button is tied to this page whenever the main menu opens, so that it leads to
    // ActionBackEvent.
    CCollectionsCanvasManager::Instance()->_BackEvent = {this, &Self::ActionBackEvent};
    mainMenu->Open();
    memberSelection->Close();
    cardPage->Close();
}

void PictorialBookUI::OnClickMainMenu(COLLECTION_CATEGORY category) {
    // The tab gives way to the page. The main menu shows it again when it opens.
    CCollectionsCanvasManager::Instance()->ShowCategoryTab(false);
    if (category == COLLECTION_CATEGORY::COSMETIC) stylingPage->Open(MEMBER_TYPE::MEMBER_NONE, NoStylingFilter);
    if (category == COLLECTION_CATEGORY::CHARACTER_CARD) cardPage->Open();
}

void PictorialBookUI::Release() {
    memberSelection->Release();
    cardPage->Release();
}

void PictorialBookUI::ActionBackEvent() {
    Release();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    NavigationManager::BackEventFromContent();
}

} // namespace game
