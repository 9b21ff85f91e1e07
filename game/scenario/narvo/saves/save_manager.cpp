/*
 * Keeps save points as JSON texts in one shared history, moves back and forth in it, and stores it
 * in files. A restore runs in stages: RestoreLatest parses the newest point and loads its scene,
 * OnSceneLoaded of History decodes the data and signals the key, and the manager then queues the
 * blocks of that key for its next frame. loadAction holds the one pending step, so a later request
 * replaces an earlier one, except that a start block gives way to whatever is waiting.
 */
#include "game/scenario/narvo/saves/save_manager.h"
#include "engine/data/backup.h"
#include "engine/scene/scenes.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/saves/save_data.h"
#include "game/scenario/narvo/saves/save_point.h"

namespace game::Narvo {

DESCRIBE(SaveManager, Component, METHOD(AddSavePoint), METHOD(Rewind), METHOD(FastForward), METHOD(ClearHistory), METHOD(Save),
         METHOD(Load), METHOD(Delete), METHOD(SaveDataExists));

namespace {

class History : public Singleton<History, Forgets::Nothing> {
  public:
    void RestoreLatest() {
        if (saveHistory.savePoints.empty()) return;
        restoring = Json::Parse(saveHistory.savePoints.back()).As<SavePointData>();
        // Bound before the load begins, so that the change of scene cannot be missed.
        Scenes::Instance().changed.Bind(this, &History::OnSceneLoaded);
        RunWhileAlive(Scenes::Load(restoring.sceneName));
    }

    SaveHistory saveHistory;

  private:
    void OnSceneLoaded(const std::string& sceneName) {
        // Another scene may change first; the binding stays until the wanted one arrives.
        if (sceneName != restoring.sceneName) return;
        Scenes::Instance().changed.Unbind(this);
        // The data goes in before the signal, because the signal leads to blocks that may read the
        // restored variables.
        if (Ref<SaveData> saveData = engine::Stage::Find<SaveData>()) saveData->Decode(restoring.saveDataItems);
        SaveManagerSignals::DoSavePointLoaded(restoring.savePointKey);
    }

    SavePointData restoring;
};

} // namespace

static SaveHistory& Points() { return History::Instance().saveHistory; }

static void MoveLast(std::vector<std::string>& from, std::vector<std::string>& to) {
    to.push_back(std::move(from.back()));
    from.pop_back();
}

static std::string DebugLines(const std::vector<std::string>& points) {
    std::string lines;
    for (const std::string& json : points) {
        // Keeps the text before the first comma, so {"a": 1, "b": 2} ends up as "a": 1. Without a
        // comma, find returns npos and the whole text stays.
        std::string line = json.substr(0, json.find(','));
        std::erase_if(line, [](char c) { return c == '\n' || c == '{' || c == '}'; });
        lines += line + "\n";
    }
    return lines;
}

std::string SaveManager::STORAGE_DIRECTORY() { return engine::Stage::Settings().data + "/NarvoSaves/"; }

std::optional<std::string> SaveManager::GetFullFilePath(const std::string& saveDataKey) {
    // The length of 3 is given because the null character would otherwise end the list. The key
    // "a/b" is refused, while "slot1" becomes "slot1.json" in the directory.
    bool isPlainName = saveDataKey.find_first_of(std::string_view("/\\\0", 3)) == saveDataKey.npos;
    if (!isPlainName || engine::Stage::Settings().data.empty()) return std::nullopt;
    return STORAGE_DIRECTORY() + saveDataKey + ".json";
}

void SaveManager::OnEnable() {
    SaveManagerSignals::Instance().OnSavePointLoaded.Bind(this, &Self::OnSavePointLoaded);
    Scenes::Instance().changed.Bind(this, &Self::OnSceneLoaded);
}

void SaveManager::OnDisable() {
    SaveManagerSignals::Instance().OnSavePointLoaded.Unbind(this);
    Scenes::Instance().changed.Unbind(this);
}

void SaveManager::OnFrame() {
    // Emptied before the call, so that an action which queues another does not lose it.
    if (loadAction) std::exchange(loadAction, nullptr)();
}

void SaveManager::OnSceneLoaded() {
    // The start block must not replace a save point or a load that waits. OnSavePointLoaded
    // replaces it in turn, so the result is the same whichever of the two runs first.
    if (!loadAction) loadAction = &SavePoint::ExecuteStartBlock;
}

void SaveManager::OnSavePointLoaded(const std::string& savePointKey) {
    loadAction = [savePointKey] { SavePoint::ExecuteBlocks(savePointKey); };
}

void SaveManager::AddSavePoint(const std::string& savePointKey, const std::string& savePointDescription) {
    Points().rewoundSavePoints.clear();
    SavePointData point{savePointKey, savePointDescription, Scenes::ActiveName()};
    if (Ref<SaveData> saveData = engine::Stage::Find<SaveData>()) saveData->Encode(point.saveDataItems);
    Points().savePoints.push_back(ToJson(point, {.indented = true}));
    // Sent last, because an automatic save on this signal has to include the new point.
    SaveManagerSignals::DoSavePointAdded(savePointKey, savePointDescription);
}

void SaveManager::Rewind() {
    // From A, B, C the C moves to the rewound list and B is restored. FastForward then moves C
    // back and restores it.
    if (NumSavePoints() > 1) MoveLast(Points().savePoints, Points().rewoundSavePoints);
    History::Instance().RestoreLatest();
}

void SaveManager::FastForward() {
    if (NumRewoundSavePoints() == 0) return;
    MoveLast(Points().rewoundSavePoints, Points().savePoints);
    History::Instance().RestoreLatest();
}

void SaveManager::ClearHistory() {
    Points().savePoints.clear();
    Points().rewoundSavePoints.clear();
}

int SaveManager::NumSavePoints() const { return int(Points().savePoints.size()); }

int SaveManager::NumRewoundSavePoints() const { return int(Points().rewoundSavePoints.size()); }

std::string SaveManager::GetDebugInfo() const {
    return "Save points:\n" + DebugLines(Points().savePoints) + "Rewound points:\n" + DebugLines(Points().rewoundSavePoints);
}

bool SaveManager::WriteSaveHistory(const std::string& saveDataKey) {
    std::optional<std::string> path = GetFullFilePath(saveDataKey);
    if (path) WriteWithBackup(*path, ToJson(Points(), {.indented = true}));
    return path.has_value();
}

bool SaveManager::ReadSaveHistory(const std::string& saveDataKey) {
    std::optional<std::string> path = GetFullFilePath(saveDataKey);
    Json json = path ? Json::Parse(ReadWithBackup(*path).value_or("")) : Json();
    // Checked before the history is replaced, so a failed read keeps the current one.
    if (json.GetKind() != Json::Kind::Object) return false;
    Points() = json.As<SaveHistory>();
    return true;
}

void SaveManager::Load(const std::string& saveDataKey) {
    loadAction = [this, saveDataKey] { LoadSavedGame(saveDataKey); };
}

void SaveManager::LoadSavedGame(const std::string& saveDataKey) {
    if (!ReadSaveHistory(saveDataKey)) return;
    Points().rewoundSavePoints.clear();
    History::Instance().RestoreLatest();
}

void SaveManager::Delete(const std::string& saveDataKey) {
    // SaveDataExists is true only for a key with a path, so the optional holds a value here.
    if (SaveDataExists(saveDataKey)) DeleteWithBackup(*GetFullFilePath(saveDataKey));
}

bool SaveManager::SaveDataExists(const std::string& saveDataKey) const {
    std::optional<std::string> path = GetFullFilePath(saveDataKey);
    return path && ExistsWithBackup(*path);
}

} // namespace game::Narvo
