/*
 * Reads the launcher's text table for the current language from the built-in assets and hands it
 * out by name. The name is worked out anew on each call, so after a change of language
 * IsLoadedTable returns false until RxPreload has run again.
 */
#include "game/data/tables/internal_data_manager.h"
#include "engine/data/packages.h"
#include "engine/text/utf.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/data/resources/resource_manager.h"

namespace game {

static std::string Name() { return CDataManager::OfLanguage(EDataDefine::DATA_STRING_LAUNCHER); }

void CInternalDataManager::RxPreload() {
    CDataManager::Tables& tables = Instance()._tableData;
    tables.clear();
    std::string path = CAssetPathFinder::Get_Game_Data_Table() + ToKey(Name());
    std::optional<std::string> bytes = ReadAsset(AssetKind::Bytes, path, AssetOrigin::BuiltIn);
    if (!bytes) return;
    // Parse runs before the entry is made, so if it throws, the map stays empty and holds no null
    // table.
    tables[Name()] = std::make_shared<DataTable>(DataTable::Parse(std::move(*bytes)));
    CResourceManager::LoadInternalStringData();
}

CDataManager::Table CInternalDataManager::GetTable(std::string_view tableName) {
    auto found = Instance()._tableData.find(tableName);
    return found == Instance()._tableData.end() ? nullptr : found->second;
}

bool CInternalDataManager::IsLoadedTable() { return bool(GetTable(Name())); }

} // namespace game
