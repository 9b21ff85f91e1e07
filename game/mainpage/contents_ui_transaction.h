// The load steps of the layouts that a UI theme may replace.
#pragma once
#include "game/app/loading/transaction.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/shared_ui/loading/themed_layout.h"

namespace game {

// Loads the lobby's layout, which the main page's director keeps.
class CMainLobbyUITransaction : public CTransaction {
  public:
    Async<> Excute_Transaction() override;
};

// Loads the layouts of the phone and the photo album, and keeps them for as long as it lives. The program does not use it: both
// screens load their own.
class CContentsUITransaction : public CTransaction {
  public:
    Async<> Excute_Transaction() override;

  private:
    ThemedLayout header{&CAssetPathFinder::Get_MobileHUD_Prefab_Path}, home{&CAssetPathFinder::Get_MobileMain_Prefab_Path},
        messages{&CAssetPathFinder::Get_MobileSMS_Prefab_Path}, album{&CAssetPathFinder::GetPhotoalbum_Prefab_Path};
};

} // namespace game
