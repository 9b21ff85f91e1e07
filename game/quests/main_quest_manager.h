// The main quest: a sequence of goals, of which one is current.
#pragma once
#include "game/common/singleton.h"
#include "game/mainpage/main_page_records.h"
#include <map>

namespace game {

class MainQuestBtnController;

class CMainQuestManager : public Singleton<CMainQuestManager, Forgets::Nothing> {
  public:
    static void LoadMainQuestTable();
    // Returns null if the table has no such row. A row lives until the table is loaded again.
    static const MainQuestData* GetMainQuestData(long index);
    // Draws the lobby's main-quest button, and waits for its unlock animation if that is pending.
    static Async<> CheckShowOpenMainQuest();
    // Returns null outside the lobby's scene.
    static Ref<MainQuestBtnController> FindLobbyButton();

  private:
    std::map<long, MainQuestData> MainQuestDataDic;
};

} // namespace game
