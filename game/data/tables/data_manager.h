// The downloaded data tables, and the loaders that make the features' own records of them.
//
// A loader runs beside the game, on a worker: it reads with GetTable, builds its records aside and hands them over with
// Publish. It touches no manager before.
//   void HashTagDataManager::LoadHashtagData() {
//       auto table = CDataManager::GetTable(EDataDefine::DATA_HASHTAG);
//       if (!table) return;
//       OrderedMap<long, HashtagData> tags;
//       for (DataRow row : *table) tags[row.Long("Index")] = {.HashTagTitle = row.Text("HashTagTitle"), ...};
//       CDataManager::Publish([tags] { Instance()._dicHashtagTable = tags; });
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

    // Where the bytes of a table come from. None: it is left out, and its loader finds no table.
    using AddBytes = std::function<std::optional<std::string>(std::string tableName)>;
    static std::string LoadTableRawData(std::string tableName); // out of the downloaded ones; throws DataTableError if it is not there

    // Reads every table and runs every loader, one after another. Throws CommonClientException; the tables before the one
    // that failed stay. One at a time: the next begins when the first has ended.
    // For an editor tool, the tables read before stay, and the phone's and the downloads' tables are left out.
    static Async<> RxPrealoadByThread(AddBytes addBytes = LoadTableRawData, bool isRunOnEditorTool = false);
    // The same without a worker, a table a frame, and all at once. Both throw what went wrong as it was.
    static Async<> RxPreload(AddBytes addBytes = LoadTableRawData, bool isRunOnEditorTool = false);
    static void PreloadOnEditor(AddBytes addBytes = LoadTableRawData, bool isRunOnEditorTool = false);

    static std::string GetLanguage(); // the player's, as tables and columns are named; "": it is no code
    static std::string OfLanguage(const char* tableName); // of which there is one for each
    static bool IsLoadedStringTable(); // the player's texts are there

  private:
    Async<> PrealoadByThread(AddBytes addBytes, bool isRunOnEditorTool);
    Async<> PreloadByCoroutine(AddBytes addBytes, bool isRunOnEditorTool);
    // Defined in wiring/preload_list.cpp.
    std::vector<struct Preloaded> BeginPreload(bool isRunOnEditorTool);
    void LoadTable(const struct Preloaded& next, const AddBytes& addBytes);
    Tables _tableData;
    Value<int> preloads; // under way: one at most
};

} // namespace game
