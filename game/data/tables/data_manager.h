// The downloaded data tables, and the loaders that make the features' own records of them.
//
// A loader runs beside the game, on a worker: it reads a table, builds its records aside and hands them over with Publish. It touches no
// manager before. ReadRowsByKey and ReadRows (read_rows.h) make the records by their field lists; GetTable gives the bare cells.
//   void HashTagDataManager::LoadHashtagData() {
//       if (!CDataManager::GetTable(EDataDefine::DATA_HASHTAG)) return;
//       auto tags = ReadRowsByKey<decltype(_dicHashtagTable)>(EDataDefine::DATA_HASHTAG, "Index");
//       CDataManager::Publish([tags] { Instance()._dicHashtagTable = tags; });
//   }
#pragma once
#include "game/common/singleton.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_table.h"
#include <map>
#include <memory>

namespace game {
using namespace engine;

class CDataManager : public Singleton<CDataManager, Forgets::Nothing> {
  public:
    using Table = std::shared_ptr<const DataTable>;
    // Table names are case-sensitive.
    using Tables = std::map<std::string, Table, std::less<>>;

    // Returns null if the table has not been loaded.
    static Table GetTable(std::string_view tableName);
    // Runs the function on the main thread, where a loader may hand its records to its manager.
    static void Publish(std::function<void()> records);
    // Stores a table, replacing one of the same name.
    static void SetTable(std::string tableName, DataTable table);

    // A source of table files. If it returns nothing, the table is skipped and its loader finds none.
    using AddBytes = std::function<std::optional<std::string>(std::string tableName)>;
    // Reads a downloaded table file. Throws DataTableError if it is missing.
    static std::string LoadTableRawData(std::string tableName);

    // Reads every table and runs every loader, one after another. Throws CommonClientException; the tables before the one
    // that failed stay. One at a time: the next begins when the first has ended.
    // For an editor tool, the tables read before stay, and the phone's and the downloads' tables are left out.
    static Async<> RxPrealoadByThread(AddBytes addBytes = LoadTableRawData, bool isRunOnEditorTool = false);
    // Both preload on the main thread: a table a frame, or all at once. They pass a failure on unchanged.
    static Async<> RxPreload(AddBytes addBytes = LoadTableRawData, bool isRunOnEditorTool = false);
    static void PreloadOnEditor(AddBytes addBytes = LoadTableRawData, bool isRunOnEditorTool = false);

    // Returns the code of the player's language, or an empty text if it is malformed.
    static std::string GetLanguage();
    // Appends the player's language to a table name.
    static std::string OfLanguage(const char* tableName);
    // Returns whether the string table of the player's language has been loaded.
    static bool IsLoadedStringTable();

  private:
    Async<> PrealoadByThread(AddBytes addBytes, bool isRunOnEditorTool);
    Async<> PreloadByCoroutine(AddBytes addBytes, bool isRunOnEditorTool);
    // Defined in wiring/preload_list.cpp.
    std::vector<struct Preloaded> _SetPreData(bool isRunOnEditorTool);
    void _LoadTable(const struct Preloaded& next, const AddBytes& addBytes);
    Tables _tableData;
    // Counts the preloads under way: one at most.
    Value<int> preloads;
};

} // namespace game
