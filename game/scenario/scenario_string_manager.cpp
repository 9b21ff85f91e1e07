/*
 * Turns a scene name and the current language into a table name, loads that table and splits its
 * rows into keyed lines and film subtitles. Every load empties both stores first, so story lines
 * and reward subtitles replace each other. Lookups read whatever was loaded last.
 */
#include "game/scenario/scenario_string_manager.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/data/tables/data_manager.h"
#include "game/scenario/narvo/core/csv_support.h"

namespace game {

void CScenarioStringManager::LoadStringData(const std::string& sceneName) {
    std::vector<std::string> parts = Split(sceneName, "_");
    // Names that start with "event" or "another" keep their second part: "event_12_3" gives
    // "event_12", while "main_3" gives "main". A bare "event" has one part and is used as it is.
    bool hasLongPrefix = parts.size() > 1 && (parts[0] == "event" || parts[0] == "another");
    std::string prefix = hasLongPrefix ? parts[0] + "_" + parts[1] : parts[0];
    _LoadTable(Format("mtf_string_{0}_scenario_{1}", prefix, ToLower(CDataManager::GetLanguage())));
}

void CScenarioStringManager::LoadRewardVideoData() {
    // The flag is set before the load, so a table that failed is not tried again. It also stays
    // set when a story table replaces the subtitles; call InitLoadRewardVideo before loading them
    // again.
    if (std::exchange(Instance()._bIsLoadRewardData, true)) return;
    _LoadTable(Format("mtf_string_reward_video_{0}", ToLower(CDataManager::GetLanguage())));
}

void CScenarioStringManager::_LoadTable(const std::string& tableName) {
    // Releasing before the attempt means that a table that fails to load leaves nothing of the
    // previous one behind.
    ReleaseStringData();
    try {
        LoadString(DataTable::Parse(CDataManager::LoadTableRawData(tableName)));
    } catch (const DataTableError& error) {
        Log(LogLevel::Warning, tableName + ": " + error.what());
    }
}

void CScenarioStringManager::LoadString(const DataTable& table) {
    ReleaseStringData();
    CScenarioStringManager& strings = Instance();
    std::string language = CDataManager::GetLanguage();
    for (DataRow row : table) {
        // A subtitle row never becomes a line. Among the other rows, those without a key are
        // skipped, and the first row of a repeated key wins.
        if (SrtLists::IsSubtitleRow(row)) strings.SrtStringDic.Add(row, language);
        else if (std::string key = row.Text("STR_KEY"); !key.empty() && !strings.ScenarioStringDic.Has(key))
            strings.ScenarioStringDic[key] = Narvo::CSVSupport::Unescape_Simple(row.Text(language));
    }
}

void CScenarioStringManager::ReleaseStringData() {
    Instance().ScenarioStringDic.Clear();
    Instance().SrtStringDic = {};
}

std::string CScenarioStringManager::GetString(const std::string& key) {
    const std::string* text = Instance().ScenarioStringDic.Find(key);
    return text ? *text : key;
}

std::string CScenarioStringManager::GetKeyByString(const std::string& text, int) {
    if (text == "Narrator" || text == "Player") return "";
    // This searches by value through the whole map; if several keys share the text, the first in
    // the map's order is returned.
    for (const auto& [key, known] : Instance().ScenarioStringDic)
        if (known == text) return key;
    return "";
}

SrtLists::Lines CScenarioStringManager::GetSrtData(std::string key) { return Instance().SrtStringDic.Find(key); }

} // namespace game
