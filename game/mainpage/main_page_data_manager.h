// What the server has told of the lobby.
#pragma once
#include "engine/core/stage.h"
#include "game/mainpage/main_page_records.h"

namespace game {

class CMainPageDataManager : public Singleton<CMainPageDataManager> {
  public:
    static void LoadMainlobbyTableData();
    static void SetBadgeInfo(MainPageBadgeInfo badge);

    std::optional<MainPageDB> MainTopDB; // none before the first answer, here and below
    std::optional<MainPageBadgeInfo> Badge;
    long auth_login_uid = 0; // the user, as the login answer named him
};

} // namespace game
