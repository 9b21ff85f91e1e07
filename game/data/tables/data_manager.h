// The downloaded data tables, and the loaders that make the features' own records of them.
//
// A loader runs beside the game, on a worker: it reads with GetTable, builds its records aside and hands them over with
// Publish. It touches no manager before.
//   void HashTagDataManager::LoadHashtagData() {
//       auto table = CDataManager::GetTable(EDataDefine::DATA_HASHTAG);
//       if (!table) return;
//       Ordered<long, HashtagData> rows;
//       ...
//       CDataManager::Publish([rows = std::move(rows)]() mutable { Instance()._dicHashtagTable = std::move(rows); });
//   }
#pragma once
#include "engine/core/stage.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_table.h"
#include <map>
#include <memory>

namespace game {
using namespace engine;

class CDataManager : public Singleton<CDataManager> {
  public:
    using Table = std::shared_ptr<const DataTable>;
    using Tables = std::map<std::string, Table, std::less<>>; // by their names, letter by letter

    static Table GetTable(std::string_view tableName); // none: it was never read
    static void Publish(std::function<void()> records);
    static void SetTable(std::string tableName, DataTable table); // in place of one of that name

    // Reads every table and runs every loader, one after another. Throws CommonClientException; the tables before the one
    // that failed stay. One at a time: the next begins when the first has ended.
    static Async<> RxPrealoadByThread();
    static void PreloadOnEditor(); // the same at once, in this thread; throws what went wrong as it was

    static std::string GetLanguage();                     // the player's, as tables and columns are named; "": it is no code
    static std::string OfLanguage(const char* tableName); // of which there is one for each
    static bool IsLoadedStringTable();                    // the player's texts are there

  private:
    Async<> Preload();
    Tables _tableData;
    Value<int> preloads; // under way: one at most
};

} // namespace game
