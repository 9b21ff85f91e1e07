/*
 * Loads the main-quest table and connects it with the lobby's main-quest button. Rows are read
 * into a local map that replaces the shared one when published, and lookups point straight into
 * that shared map. Refreshing the button passes the badge's quest state to the menu first and then
 * waits for the button to set its state.
 */
#include "game/quests/main_quest_manager.h"
#include "engine/core/describe.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/read_rows.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "game/mainpage/menu/main_page_menu_top.h"
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "game/quests/quest_tables.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {

DESCRIBE(MainQuestData, Record, FIELD(Index, "ID"), FIELD(Title, "TitleStringKey"), FIELD(Desc, "DescStringKey"),
         FIELD(Desc_Val1, "IntVariable1"), FIELD(Desc_Val2, "IntVariable2"), FIELD(IconID), FIELD(ShortCutID));

static MainQuestData ReadMainQuest(DataRow row) {
    auto quest = row.As<MainQuestData>();
    // The rewards sit in numbered columns, so they are read apart from the described fields and
    // converted to the quest's own reward type.
    for (const QuestRewardData& reward : ReadQuestRewards(row, "RewardType{0}", "RewardID{0}", "RewardValue{0}"))
        quest.RewardList.push_back({int(reward.Reward_Type), reward.Reward_ID, reward.Reward_Value});
    return quest;
}

void CMainQuestManager::LoadMainQuestTable() {
    auto rows = ReadRowsByKey<decltype(MainQuestDataDic)>(EDataDefine::DATA_MAIN_QUEST, "ID", ReadMainQuest, "ID");
    CDataManager::Publish([rows] { Instance().MainQuestDataDic = rows; });
}

const MainQuestData* CMainQuestManager::GetMainQuestData(long index) {
    auto found = Instance().MainQuestDataDic.find(index);
    return found == Instance().MainQuestDataDic.end() ? nullptr : &found->second;
}

// Goes from the lobby canvas through its menus to the button, and a missing canvas or menu manager
// ends the search with null.
Ref<MainQuestBtnController> CMainQuestManager::FindLobbyButton() {
    Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance();
    Ref<MainPageMenuManager> menus = lobby ? lobby->GetMainPageMenuManager() : nullptr;
    return menus ? menus->GetTopMenu()->GetMainQuestBtnController() : nullptr;
}

Async<> CMainQuestManager::CheckShowOpenMainQuest() {
    const OptionalBadges& badge = CMainPageDataManager::Instance().Badge;
    // Does nothing without badge data, or while the tutorial has not reached the Gacha step.
    if (!badge || TutorialManager::Instance().CurrentStep < TutorialSteps::Gacha) co_return;
    Ref<MainQuestBtnController> button = FindLobbyButton();
    if (!button) co_return;
    // The canvas and menu manager need no check here, because FindLobbyButton could not have
    // returned a button without them.
    CMainPageCanvasManager::Instance()->GetMainPageMenuManager()->SetMainQuestBadgeInfo(badge->mquest);
    co_await button->SetState();
}

} // namespace game
