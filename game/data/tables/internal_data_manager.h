// The launcher's texts. They are built in, so that it can speak before anything is downloaded.
#pragma once
#include "game/common/singleton.h"
#include "game/data/tables/data_manager.h"

namespace game {

class CInternalDataManager : public Singleton<CInternalDataManager, Forgets::Nothing> {
  public:
    // Loads the table of the current language. If none is built in, the texts loaded before stay in use. Throws DataTableError.
    static void RxPreload();
    // Returns null if the table is not loaded.
    static CDataManager::Table GetTable(std::string_view tableName);
    // Returns whether the table of the current language is loaded.
    static bool IsLoadedTable();

  private:
    // It holds one table at most.
    CDataManager::Tables _tableData;
};

} // namespace game
