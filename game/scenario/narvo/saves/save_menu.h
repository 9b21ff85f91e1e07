// The buttons with which a player saves, loads, rewinds and restarts a story.
#pragma once
#include "engine/core/object.h"
#include "engine/tween/tween.h"
#include "game/scenario/narvo/core/constants.h"

namespace engine {
class AudioSource;
class Button;
class Group;
class ScrollView;
} // namespace engine

namespace game::Narvo {

class SaveMenu : public Component {
    COMPONENT(SaveMenu)
  public:
    void ToggleSaveMenu();
    void Save();
    void Load();
    void Rewind();
    void FastForward();
    void Restart();

    const std::string& SaveDataKey() const { return saveDataKey; }

  private:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnStart() override;
    void OnFrame() override;
    void OnSavePointAdded();
    void PlayClickSound();

    std::string saveDataKey = NarvoConstants::DefaultSaveDataKey;
    // loadOnStart works once in a run of the program, not once a scene. autoSave also hides the
    // Save and Load buttons. restartDeletesSave makes Restart remove the file under saveDataKey.
    bool loadOnStart = true, autoSave = false, restartDeletesSave = false;
    Ref<Group> saveMenuGroup;
    Ref<Button> saveMenuButton, saveButton, loadButton, rewindButton, forwardButton, restartButton;
    // May be missing. While it is enabled, it shows the manager's list of points.
    Ref<ScrollView> debugView;
    // Taken from this object in OnWake; without one, clicks are silent.
    Ref<AudioSource> clickAudioSource;
};

} // namespace game::Narvo
