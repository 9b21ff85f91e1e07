/*
 * Looks up the lobby's bars and carousel through the canvas manager at each call and keeps no
 * reference between calls, and provides the tutorials' way back into the lobby.
 */
#include "game/mainpage/tutorial/lobby_parts.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/menu/main_page_menu_manager.h"

namespace game {

static Ref<MainPageMenuManager> Menus() { return CMainPageCanvasManager::Instance()->GetMainPageMenuManager(); }

Ref<MainPageMenuTop> LobbyTopMenu() { return Menus()->GetTopMenu(); }

Ref<MainPageMenuMidBrandNew> LobbyCarousel() { return Menus()->GetMidMenu(); }

Ref<MainPageMenuBottom> LobbyBottomMenu() { return Menus()->GetBottomMenu(); }

void GoToLobbyAfresh() {
    // This is cleared before the navigation starts, so the lobby that comes up already finds the
    // new value.
    CSharedParameter::Instance().ContentUnlockCheckAtFirst_MainLobby = false;
    NavigationManager::GotoContent(CUIId::MAIN_PAGE_UI);
}

} // namespace game
