// Keeps the history of save points, which outlives scenes and managers, and brings a story back to one.
#pragma once
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/constants.h"
#include <optional>

namespace game::Narvo {

class SaveManagerSignals : public Singleton<SaveManagerSignals, Forgets::Nothing> {
  public:
    struct Added {
        std::string savePointKey, savePointDescription;
    };

    static void DoSavePointLoaded(std::string key) { Instance().OnSavePointLoaded(std::move(key)); }

    static void DoSavePointAdded(std::string key, std::string description) { Instance().OnSavePointAdded({key, description}); }

    static void DoSaveReset() { Instance().OnSaveReset(true); }

    Event<std::string> OnSavePointLoaded;
    Event<Added> OnSavePointAdded;
    Event<bool> OnSaveReset;
};

class SaveManager : public Component {
    COMPONENT(SaveManager)
  public:
    static std::string STORAGE_DIRECTORY();
    // Returns nothing for a key that is no plain file name. Every operation treats such a key as one that has no file.
    static std::optional<std::string> GetFullFilePath(const std::string& saveDataKey);

    // Drops the rewound points.
    void AddSavePoint(const std::string& savePointKey, const std::string& savePointDescription);
    // The only save point is restored again, not taken back.
    void Rewind();
    void FastForward();
    void ClearHistory();
    int NumSavePoints() const;
    int NumRewoundSavePoints() const;
    std::string GetDebugInfo() const;

    void Save(const std::string& saveDataKey) { WriteSaveHistory(saveDataKey); }

    // Restores the file's latest save point on the next frame. A missing or damaged file changes nothing.
    void Load(const std::string& saveDataKey);
    void Delete(const std::string& saveDataKey);
    bool SaveDataExists(const std::string& saveDataKey) const;

    // The scene that a restart loads.
    std::string StartScene;

  private:
    void OnEnable() override;
    void OnDisable() override;

    void OnStart() override { OnSceneLoaded(); }

    void OnFrame() override;
    void OnSceneLoaded();
    void OnSavePointLoaded(const std::string& savePointKey);
    bool ReadSaveHistory(const std::string& saveDataKey);
    bool WriteSaveHistory(const std::string& saveDataKey);
    void LoadSavedGame(const std::string& saveDataKey);

    std::function<void()> loadAction; // What waits for the next frame.
};

} // namespace game::Narvo
