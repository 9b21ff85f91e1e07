/*
 * Runs layout loads as loading steps. The lobby's step throws if no layout is there after the
 * load, so that loading fails here and not later in an empty lobby.
 */
#include "game/mainpage/contents_ui_transaction.h"
#include "engine/core/together.h"
#include "game/data/assets/resource_load_exception.h"
#include "game/mainpage/main_page_director.h"

namespace game {

Async<> CMainLobbyUITransaction::Excute_Transaction() {
    ThemedLayout& lobby = CMainPageDirector::Instance().lobby;
    co_await lobby.Load();
    if (!lobby.Get()) throw ResourceLoadException("the lobby has no layout");
}

Async<> CContentsUITransaction::Excute_Transaction() { return AllOf(header.Load(), home.Load(), messages.Load(), album.Load()); }

} // namespace game
