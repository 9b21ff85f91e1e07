#include "game/data/tables/data_manager.h"
#include "engine/core/worker.h"
#include "engine/data/files.h"
#include "engine/text/utf.h"
#include "game/data/tables/preload_list.h"
#include "game/net/packet/error_code.h"
#include "game/patch/common_client_exception.h"
#include "game/patch/game_data_updater.h"
#include "game/player/items/item_manager.h"
#include "game/settings/option_parameter.h"
#include <algorithm>

namespace game {

namespace {
// A worker may touch no manager, and a loader takes no argument: what the one in this thread may read.
struct Reading {
    CDataManager::Tables tables;
    std::string language;
};
thread_local const Reading* reading = nullptr;
} // namespace

CDataManager::Table CDataManager::GetTable(std::string_view tableName) {
    const Tables& tables = reading ? reading->tables : Instance()._tableData;
    auto found = tables.find(tableName);
    return found == tables.end() ? nullptr : found->second;
}
void CDataManager::SetTable(std::string tableName, DataTable table) {
    Instance()._tableData.insert_or_assign(std::move(tableName), std::make_shared<DataTable>(std::move(table)));
}
void CDataManager::Publish(std::function<void()> records) { reading ? Stage::Post(std::move(records)) : records(); }

std::string CDataManager::GetLanguage() {
    if (reading) return reading->language;
    std::string code = COptionParameter::GetCurrentLanguage(); // a server names them, and files are found by them
    auto isPart = [](unsigned char c) { return std::isalpha(c) || c == '-'; };
    return code.size() >= 2 && code.size() <= 8 && std::all_of(code.begin(), code.end(), isPart) ? code : "";
}
std::string CDataManager::OfLanguage(const char* tableName) { return std::string(tableName) + "_" + GetLanguage(); }
bool CDataManager::IsLoadedStringTable() { return bool(GetTable(OfLanguage(EDataDefine::DATA_STRING))); }

static CDataManager::Table Read(const std::string& tableName) {
    std::optional<std::string> file = ReadFile(GameDataUpdater::SavePath() + "/" + ToKey(tableName));
    if (!file) throw DataTableError("there is no such table");
    return std::make_shared<DataTable>(DataTable::Parse(std::move(*file)));
}

// On a worker: the table, when its loader has made records of it.
static CDataManager::Table ReadAndLoad(std::string tableName, std::function<void()> load, Reading known) {
    CDataManager::Table table = known.tables[tableName] = Read(tableName);
    Set<const Reading*> now(reading, &known, nullptr);
    load();
    return table;
}

Async<> CDataManager::RxPrealoadByThread() { return Instance().Preload(); }

Async<> CDataManager::Preload() {
    co_await Outlive();
    while (preloads) co_await preloads;
    Hold one(preloads);
    _tableData.clear();
    CItemManager::ItemDataDicClear();
    std::string tableName;
    try {
        for (const Preloaded& next : PreloadList()) {
            co_await FixedStep();
            tableName = next.hasLanguage ? OfLanguage(next.table) : next.table;
            _tableData[tableName] = co_await OnWorker(ReadAndLoad, tableName, next.load, Reading{_tableData, GetLanguage()});
        }
    } catch (const std::exception& error) {
        Log(LogLevel::Error, "the table " + tableName + ": " + error.what());
        throw CommonClientException(ERROR_CODE::GAME_DATA_LOAD_ERROR);
    }
}

void CDataManager::PreloadOnEditor() {
    Instance()._tableData.clear();
    CItemManager::ItemDataDicClear();
    for (const Preloaded& next : PreloadList()) {
        std::string tableName = next.hasLanguage ? OfLanguage(next.table) : next.table;
        Instance()._tableData[tableName] = Read(tableName);
        next.load();
    }
}

} // namespace game
