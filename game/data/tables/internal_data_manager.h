// The launcher's texts. They are built in, so that it can speak before anything is downloaded.
#pragma once
#include "game/data/tables/data_manager.h"

namespace game {

class CInternalDataManager : public Singleton<CInternalDataManager> {
  public:
    static void RxPreload(); // those of the current language; throws DataTableError. None are built in: the last ones stay in use
    static CDataManager::Table GetTable(std::string_view tableName); // none: it is not loaded
    static bool IsLoadedTable(); // that of the current language

  private:
    CDataManager::Tables _tableData; // one at most
};

} // namespace game
