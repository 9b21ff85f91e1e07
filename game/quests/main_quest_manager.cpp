#include "game/quests/main_quest_manager.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/mainpage/menu/main_page_menu_top.h"
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

Async<> CMainQuestManager::CheckShowOpenMainQuest() {
    const OptionalBadges& badge = CMainPageDataManager::Instance().Badge;
    if (!badge || TutorialManager::Instance().CurrentStep < TutorialSteps::Gacha) co_return;
    Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance();
    Ref<MainPageMenuManager> menus = lobby ? lobby->GetMainPageMenuManager() : nullptr;
    Ref<MainQuestBtnController> button = menus ? menus->GetTopMenu()->GetMainQuestBtnController() : nullptr;
    if (!button) co_return;
    menus->SetMainQuestBadgeInfo(badge->mquest);
    co_await button->SetState();
}

} // namespace game
