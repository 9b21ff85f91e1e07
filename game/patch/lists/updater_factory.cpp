/*
 * Sets up the game data and resource updaters with the stored and the offered versions, and checks
 * both against the game server and the files on disk. InitializeUpdater has to run first.
 * SaveVersions moves the stored versions on, so it belongs after the files of a patch are in
 * place; otherwise the next start would take an unfinished patch for a finished one.
 * GetInvalidateFiles works on the list files, not on the lists that the updaters hold in memory.
 */
#include "game/patch/lists/updater_factory.h"
#include "engine/data/file_writer.h"
#include "engine/data/files.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/app/system/debug.h"
#include "game/common/errors/error_code.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/popup/restart_alert.h"
#include <set>

namespace game {
using enum UpdaterFactory::Versions;

// Returns the name of a version in the versions file.
static const char* KeyOf(UpdaterFactory::Versions kind) { return kind == RESOURCES ? "RESOURCES" : "GAME_DATA"; }

static void LogVersion(const char* name, const FileUpdater& updater) {
    constexpr CDebug::TAG Tag = CDebug::TAG::FILE_DOWNLOAD;
    if (updater.IsVersionUpdated())
        CDebug::Log(Tag, "{0} version updated! {1} -> {2}", name, updater.PreviousVersion, updater.CurrentVersion);
    else CDebug::Log(Tag, "{0} version: {1}", name, updater.CurrentVersion);
}

// Reading an empty optional is undefined behaviour, so a call that comes too early is turned into
// an exception here.
template <class Updater> static Updater& Initialized(std::optional<Updater>& updater) {
    if (!updater) throw std::logic_error("UpdaterFactory initialize first!");
    return *updater;
}

// There are three outcomes. Agreement runs the callback, a failed request does neither, and a
// false answer leads to the alert and the restart. False also covers a reply without versions, for
// which CheckResourceDataVersion has shown an error of its own.
static Async<> RestartUnlessVersionsAgree(Callback onAgreed) {
    try {
        if (co_await UpdaterFactory::CheckResourceDataVersion()) co_return onAgreed();
    } catch (const PacketException&) {
        co_return; // The player has been told.
    }
    constexpr bool isOnScreenTop = true;
    co_await RestartAfter(CPopupManager::Alert("Error_Need_Game_Restart", "Common_OK", "", POPUP_TYPE::BASE_POPUP, isOnScreenTop));
}

// Removes the entries whose file is missing or damaged, and returns their paths.
static std::vector<std::string> RemoveInvalidEntries(ResourceList& list, const std::string& folder, bool isGameData) {
    if (list.empty()) return FilesBelow(folder);
    std::vector<std::string> paths;
    // The names are copied, because the erasing below may destroy the entries they come from.
    std::set<std::string> names;
    for (const auto& entry : list) {
        std::string path = entry->LocalFilePath(folder);
        if (entry->SetUpdateByFile(path, true, isGameData).Update == ResourceInfoData::State::NOT_UPDATED) continue;
        paths.push_back(path);
        names.insert(entry->Filename);
    }
    // Removal goes by name, so a second entry for the same file goes as well. The callers compare
    // sizes: if 10 entries shrink to 8, the list file has to be written again.
    std::erase_if(list, [&names](const auto& entry) { return names.contains(entry->Filename); });
    return paths;
}

// The tables are turned into resource entries so that both kinds of file share
// RemoveInvalidEntries. The intact ones are turned back for the list file.
static std::vector<std::string> VerifyTables(std::string folder, std::string listFile) {
    ResourceList list;
    for (const GameDataUpdater::Data& table : GameDataUpdater::GetGameDataListFileFromLocal(listFile))
        list.push_back(std::make_shared<ResourceInfoData>(table.ToResourceInfoData()));
    size_t listed = list.size();
    std::vector<std::string> invalid = RemoveInvalidEntries(list, folder, true);
    // An unchanged size means that no entry was removed, so the file is left alone. This holds for
    // an empty list too, although invalid may then name the files of the whole folder.
    if (list.size() == listed) return invalid;

    GameDataUpdater::TableList intact;
    for (const auto& entry : list) intact.push_back(ToGameData(*entry));
    WriteFile(listFile, GameDataUpdater::PrintList(intact));
    return invalid;
}

static std::vector<std::string> VerifyResources(std::string folder, std::string listFile) {
    ResourceList list = GetListFromLocalFile(listFile);
    size_t listed = list.size();
    std::vector<std::string> invalid = RemoveInvalidEntries(list, folder, false);
    if (list.size() != listed) WriteFile(listFile, PrintResourceList(list));
    return invalid;
}

std::string UpdaterFactory::versionsFilePath() { return BasePath::baseSavePath() + "/" + VERSION_FILENAME; }

void UpdaterFactory::LoadVersions() {
    // SaveVersions leaves its write to the FileWriter, which may not have finished when the
    // versions are read again.
    FileWriter::Flush();
    Json stored = Json::Parse(ReadFile(versionsFilePath()).value_or(""));
    for (Versions kind : {RESOURCES, GAME_DATA}) {
        std::string version = stored[KeyOf(kind)].Text();
        versions[kind] = version.empty() ? "0" : version;
    }
}

void UpdaterFactory::InitializeUpdater(const std::string& gameDataVersion, const std::string& resourceVersion) {
    UpdaterFactory& factory = Instance();
    factory.LoadVersions();
    // A later call keeps the existing updaters and only initializes them again, so references
    // handed out by the getters stay valid.
    if (!factory.gameDataFileUpdater) factory.gameDataFileUpdater.emplace();
    if (!factory.resourceFileUpdater) factory.resourceFileUpdater.emplace();
    factory.gameDataFileUpdater->Initialize(factory.versions[GAME_DATA], gameDataVersion);
    factory.resourceFileUpdater->Initialize(factory.versions[RESOURCES], resourceVersion);
    LogVersion("Game data", *factory.gameDataFileUpdater);
    LogVersion("Resources", *factory.resourceFileUpdater);
}

GameDataUpdater& UpdaterFactory::GetGameDataFileUpdater() { return Initialized(Instance().gameDataFileUpdater); }

ResourceUpdater& UpdaterFactory::GetResourceFileUpdater() { return Initialized(Instance().resourceFileUpdater); }

void UpdaterFactory::SaveVersions() {
    // The table list is saved before the versions are touched. If this throws, the versions file
    // still holds the old versions, and the patch does not count as done.
    GetGameDataFileUpdater().SaveToLocal();
    std::map<Versions, std::string>& versions = Instance().versions;
    versions[RESOURCES] = GetResourceFileUpdater().CurrentVersion;
    versions[GAME_DATA] = GetGameDataFileUpdater().CurrentVersion;
    Json stored = Json::Object();
    for (const auto& [kind, version] : versions) stored.Set(KeyOf(kind), version);
    FileWriter::Write(versionsFilePath(), stored.Print());
}

Async<bool> UpdaterFactory::CheckResourceDataVersion() {
    CS_RESOURCE_DATA_VERSION request;
    request.ver = SarviVersionDEF::GetAppVersion();
    auto expected = co_await Send(request);
    if (!expected || expected->gd.empty() || expected->res.empty()) {
        // The error popup is started but not awaited, so the caller gets its answer without
        // waiting for the player.
        Instance().RunWhileAlive(CPopupManager::ShowClientErrorByCode(int(ERROR_CODE::RESOURCE_DATA_VERSION_NULL)));
        co_return false;
    }
    // Both strings must be equal. A server that expects data 12 and resources 30 does not agree
    // with a device on 12 and 29.
    co_return expected->gd == GetGameDataFileUpdater().CurrentVersion && expected->res == GetResourceFileUpdater().CurrentVersion;
}

void UpdaterFactory::CheckServerResourceDataVersion(Callback onAgreed) { Instance().RunWhileAlive(RestartUnlessVersionsAgree(onAgreed)); }

Async<std::vector<std::string>> UpdaterFactory::GetInvalidateFiles() {
    // The workers read and rewrite the list files, so earlier writes must have landed. A late one
    // could bring back the entries removed here.
    FileWriter::Flush();
    std::vector<std::string> invalid =
        co_await OnWorker(VerifyTables, GameDataUpdater::SavePath(), GetGameDataFileUpdater().ListFilePath());
    // The second check starts when the first has finished, and its paths follow those of the
    // tables.
    std::vector<std::string> resources =
        co_await OnWorker(VerifyResources, ResourceUpdater::SavePath(), GetResourceFileUpdater().ListFilePath());
    invalid.insert(invalid.end(), resources.begin(), resources.end());
    co_return invalid;
}

} // namespace game
