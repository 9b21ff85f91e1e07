/*
 * Loads the data tables in list order and runs a loader after each, either on a worker or on the
 * main thread. On a worker, the loader sees a snapshot of the tables and the language through a
 * thread-local pointer, and Publish posts its results to the main thread. Without a snapshot, the
 * same calls use the manager directly and Publish runs at once, so one loader serves both ways.
 */
#include "game/data/tables/data_manager.h"
#include "engine/core/worker.h"
#include "engine/data/files.h"
#include "engine/text/utf.h"
#include "game/common/base_path.h"
#include "game/common/errors/common_client_exception.h"
#include "game/common/errors/error_code.h"
#include "game/data/resources/languages.h"
#include "game/data/tables/preload_list.h"
#include <algorithm>

namespace game {

namespace {
// A worker may touch no manager, and a loader takes no argument, so the loader on this thread reads from this snapshot.
struct Reading {
    // Copying this map copies shared pointers, not the tables themselves.
    CDataManager::Tables tables;
    std::string language;
};

// Null except while ReadAndLoad runs a loader on this thread.
thread_local const Reading* reading = nullptr;
} // namespace

// The shared pointer keeps a table alive for its reader even if SetTable replaces the entry
// meanwhile.
CDataManager::Table CDataManager::GetTable(std::string_view tableName) {
    const Tables& tables = reading ? reading->tables : Instance()._tableData;
    auto found = tables.find(tableName);
    return found == tables.end() ? nullptr : found->second;
}

void CDataManager::SetTable(std::string tableName, DataTable table) {
    Instance()._tableData.insert_or_assign(std::move(tableName), std::make_shared<DataTable>(std::move(table)));
}

// On a worker the function may run after the loader has returned, so it must own its data and not
// refer to the loader's locals.
void CDataManager::Publish(std::function<void()> records) { reading ? Stage::Post(std::move(records)) : records(); }

std::string CDataManager::GetLanguage() {
    if (reading) return reading->language;
    std::string code = Languages::CurrentCode(); // It comes from a server and becomes part of file names.
    // Takes unsigned char because std::isalpha is undefined for negative values. "pt-BR" passes,
    // while "../en" yields an empty text because of its dots and slash.
    auto isPart = [](unsigned char c) { return std::isalpha(c) || c == '-'; };
    return code.size() >= 2 && code.size() <= 8 && std::all_of(code.begin(), code.end(), isPart) ? code : "";
}

std::string CDataManager::OfLanguage(const char* tableName) { return std::string(tableName) + "_" + GetLanguage(); }

bool CDataManager::IsLoadedStringTable() { return bool(GetTable(OfLanguage(EDataDefine::DATA_STRING))); }

// As a source this never returns nothing, so a missing file ends the preload instead of skipping
// the table.
std::string CDataManager::LoadTableRawData(std::string tableName) {
    std::optional<std::string> file = ReadFile(BasePath::TablesPath() + "/" + ToKey(tableName));
    return file ? *std::move(file) : throw DataTableError("there is no such table");
}

// Without a file, a table that was stored before stays.
static void _LoadTableWithoutAction(CDataManager::Tables& tables, const std::string& tableName, const CDataManager::AddBytes& addBytes) {
    std::optional<std::string> file = addBytes(tableName);
    // The right side is evaluated first, so if Parse throws, the former entry stays and no empty
    // one is added.
    if (file) tables[tableName] = std::make_shared<DataTable>(DataTable::Parse(*std::move(file)));
}

// Runs on a worker: parses the table, runs its loader and returns the table.
static CDataManager::Table ReadAndLoad(std::string tableName, CDataManager::AddBytes addBytes, std::function<void()> load, Reading known) {
    // The table enters the snapshot before the loader runs, or GetTable could not find it there.
    _LoadTableWithoutAction(known.tables, tableName, addBytes);
    ScopedValue<const Reading*> snapshot(reading, &known, nullptr);
    load();
    // If there is neither a file nor an earlier table, this yields null, which GetTable reports
    // like a missing entry.
    return known.tables[tableName];
}

static std::string NameOf(const Preloaded& next) { return next.hasLanguage ? CDataManager::OfLanguage(next.table) : next.table; }

Async<> CDataManager::RxPrealoadByThread(AddBytes addBytes, bool isRunOnEditorTool) {
    return Instance().PrealoadByThread(std::move(addBytes), isRunOnEditorTool);
}

Async<> CDataManager::PrealoadByThread(AddBytes addBytes, bool isRunOnEditorTool) {
    co_await Outlive();
    while (preloads) co_await preloads;
    Hold underWay(preloads);
    // Declared outside the try block so that the handler can name the table that failed.
    std::string tableName;
    try {
        for (const Preloaded& next : _SetPreData(isRunOnEditorTool)) {
            co_await FixedStep();
            tableName = NameOf(next);
            // The snapshot is taken anew for each table, so a loader also sees the tables read
            // before its own. The worker changes only its copy; the result is stored here after
            // the wait.
            _tableData[tableName] = co_await OnWorker(ReadAndLoad, tableName, addBytes, next.load, Reading{_tableData, GetLanguage()});
        }
    } catch (const std::exception& error) {
        Log(LogLevel::Error, "the table " + tableName + ": " + error.what());
        throw CommonClientException(ERROR_CODE::GAME_DATA_LOAD_ERROR);
    }
}

// No snapshot is set here, so the loader reads _tableData and publishes immediately.
void CDataManager::_LoadTable(const Preloaded& next, const AddBytes& addBytes) {
    _LoadTableWithoutAction(_tableData, NameOf(next), addBytes);
    next.load();
}

Async<> CDataManager::RxPreload(AddBytes addBytes, bool isRunOnEditorTool) {
    return Instance().PreloadByCoroutine(std::move(addBytes), isRunOnEditorTool);
}

Async<> CDataManager::PreloadByCoroutine(AddBytes addBytes, bool isRunOnEditorTool) {
    while (preloads) co_await preloads;
    Hold underWay(preloads);
    for (const Preloaded& next : _SetPreData(isRunOnEditorTool)) {
        _LoadTable(next, addBytes);
        co_await NextFrame();
    }
}

// Unlike the other two, this does not wait for a preload under way and returns only after the
// whole list.
void CDataManager::PreloadOnEditor(AddBytes addBytes, bool isRunOnEditorTool) {
    for (const Preloaded& next : Instance()._SetPreData(isRunOnEditorTool)) Instance()._LoadTable(next, addBytes);
}

} // namespace game
