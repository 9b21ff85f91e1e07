/*
 * Compares the CDN's table list with the tables on the device, and yields those to fetch.
 * CheckUpdate filters the fetched list by language, lets a worker check the local files against
 * the device's own list, merges both into one list with a state for each table, and deletes what
 * the CDN lacks. What remains is kept in updatedList until SaveToLocal writes it as the device's
 * new list. Initialize must come first, since it sets the paths, and SaveToLocal last, after the
 * transfer.
 */
#include "game/patch/lists/game_data_updater.h"
#include "engine/data/file_writer.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/data/words.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/file_helpers.h"
#include "game/common/base_path.h"
#include "game/common/errors/download_exceptions.h"
#include "game/common/errors/error_code.h"
#include "game/settings/option_parameter.h"
#include <unordered_map>
#include <unordered_set>

namespace game {
using Data = GameDataUpdater::Data;
using TableList = GameDataUpdater::TableList;
using enum Data::State;

// Of several entries with one name, the first counts.
static TableList ParseTableList(std::string_view text) {
    Json items = ParseListFile(text);
    TableList list;
    std::unordered_set<std::string> names;
    for (int i = 0; i < items.Size(); ++i) {
        Data table{.CRC = items[i]["CRC"].Int(0), .Filename = items[i]["Filename"].Text(), .Size = items[i]["Size"].Int(0)};
        // The safety check runs first, so a refused entry does not use up its name: after one with
        // size -1, a second with the same name and size 10 is still taken.
        if (IsSafeListEntry(table.Filename, table.Size) && names.insert(table.Filename).second) list.push_back(std::move(table));
    }
    return list;
}

// Keeps all other tables first, then the string tables of this language. The launcher's are built into the application.
static TableList FilterByLanguage(const TableList& all, const std::string& language) {
    TableList tables, strings;
    // With the language "en", "mtf_string_en" goes to the strings, while "mtf_string_de" and
    // "mtf_string_launcher_en" are dropped.
    for (const Data& table : all) {
        if (!table.Filename.starts_with("mtf_string")) tables.push_back(table);
        else if (table.Filename.ends_with(language) && table.Filename.find("_launcher") == std::string::npos) strings.push_back(table);
    }
    tables.insert(tables.end(), strings.begin(), strings.end());
    return tables;
}

// Returns the entries of the device's list whose file exists. One that is damaged, even if it can still be parsed, needs an update.
// It reads all tables, so call it on a worker.
static TableList ReadLocalTables(std::string localPath, std::string listFilePath) {
    TableList present;
    for (Data& table : GameDataUpdater::GetGameDataListFileFromLocal(listFilePath)) {
        std::string path = localPath + "/" + table.Filename;
        long length = FileLength(path);
        // A listed table without a file is left out, so that the comparison with the CDN finds no
        // local entry and marks it NEW.
        if (length < 0) continue;
        bool isIntact = length == table.Size && Crc32OfFile(path) == std::to_string(table.CRC);
        table.UpdateState = isIntact ? NOT_UPDATED : UPDATED;
        present.push_back(std::move(table));
    }
    return present;
}

static Data::State StateAgainst(const Data& cdn, const Data& local) {
    // A local table marked UPDATED is damaged on disk, so it is fetched again even when its listed
    // CRC and size equal the CDN's.
    return local.UpdateState == NOT_UPDATED && local.CRC == cdn.CRC && local.Size == cdn.Size ? NOT_UPDATED : UPDATED;
}

// Returns the CDN's entries with their states, followed by the local ones that it lacks.
static TableList UpdateStateWithCdnList(const TableList& localList, const TableList& cdnList) {
    std::unordered_map<std::string_view, const Data*> localByName;
    for (const Data& table : localList) localByName.try_emplace(table.Filename, &table);

    TableList result;
    std::unordered_set<std::string_view> cdnNames;
    for (const Data& table : cdnList) {
        cdnNames.insert(table.Filename);
        auto local = localByName.find(table.Filename);
        // The copy carries the CDN's CRC and size, which is what SaveToLocal later records.
        result.push_back(table);
        result.back().UpdateState = local == localByName.end() ? NEW : StateAgainst(table, *local->second);
    }
    for (const Data& table : localList) {
        // Tables of another language were filtered out of cdnList, so after a change of language
        // the old string tables end up here as DELETED.
        if (cdnNames.contains(table.Filename)) continue;
        result.push_back(table);
        result.back().UpdateState = DELETED;
    }
    return result;
}

static void DeleteUnusedFiles(const std::string& localPath, const TableList& list) {
    for (const Data& table : list)
        if (table.UpdateState == DELETED) DeleteAll(localPath + "/" + table.Filename);
}

DownloadData Data::ToDownloadData(const std::string& source, const std::string& destination) const {
    // Only the address gets ".bytes"; IsTable looks for that ending and then picks the CRC instead
    // of the MD5.
    return {.Source = source + "/" + Filename + ".bytes",
            .Destination = destination + "/" + Filename,
            .FileName = Filename,
            .Size = Size,
            .Hash = std::to_string(CRC)};
}

ResourceInfoData Data::ToResourceInfoData() const { return {.Hash = std::to_string(CRC), .Filename = Filename, .Size = Size}; }

Data ToGameData(const ResourceInfoData& entry) {
    return {.CRC = Extensions::ToLong(entry.Hash), .Filename = entry.Filename, .Size = entry.Size};
}

std::string GameDataUpdater::SavePath() { return BasePath::TablesPath(); }

void GameDataUpdater::Initialize(const std::string& previousVersion, const std::string& currentVersion) {
    // The versions come first because the CDN folder contains CurrentVersion.
    SetVersions(previousVersion, currentVersion);
    SetFolders(BasePath::Instance().baseURL + FOLDER_NAME + "/" + CurrentVersion, SavePath(), "table_list.cn");
}

Async<DownloadList> GameDataUpdater::CheckUpdate() {
    std::string language = ToLower(COptionParameter::GetCurrentLanguage());
    std::string text =
        co_await GetListFromCdn(ERROR_CODE::TABLE_LIST_DOWNLOAD_REQUEST_ERROR, ERROR_CODE::TABLE_LIST_DOWNLOAD_HTTP_STATUS_ERROR);
    TableList cdnList = FilterByLanguage(ParseTableList(text), language);

    FileHelpers::CreatePathIfEmpty(localPath);
    // Flushed before the worker reads localFile, which SaveToLocal writes through the same
    // FileWriter.
    FileWriter::Flush();
    TableList tables = UpdateStateWithCdnList(co_await OnWorker(ReadLocalTables, localPath, localFile), cdnList);
    // Deleting precedes the exception below, so outdated tables go even when nothing is to be
    // fetched.
    DeleteUnusedFiles(localPath, tables);
    std::erase_if(tables, [](const Data& table) { return table.UpdateState == DELETED; });
    // Set before the exception too, so that SaveToLocal can drop deleted tables from the device's
    // list without any transfer.
    updatedList = tables;

    DownloadList downloads;
    for (const Data& table : tables)
        if (table.UpdateState != NOT_UPDATED) downloads.push_back(table.ToDownloadData(cdnPath, localPath));
    if (downloads.empty()) throw NotFoundUpdateFileException("GameDataUpdater");
    co_return downloads;
}

void GameDataUpdater::SaveToLocal() {
    if (updatedList) FileWriter::Write(localFile, PrintList(*updatedList));
    // A second call without a new check writes nothing.
    updatedList.reset();
}

TableList GameDataUpdater::GetGameDataListFileFromLocal(const std::string& path) {
    try {
        return ParseTableList(ReadFile(path).value_or(""));
    } catch (const ListFormatError&) {
        return {};
    }
}

std::string GameDataUpdater::PrintList(const TableList& list) {
    std::vector<Json> items;
    for (const Data& table : list) items.push_back(Json::Object({{"CRC", table.CRC}, {"Filename", table.Filename}, {"Size", table.Size}}));
    return Json::List(std::move(items)).Print();
}

} // namespace game
