/*
 * Connects the buttons of the save menu to the save manager. OnWake binds the buttons, OnStart may
 * queue a load, and OnFrame refreshes from the manager's state which of them can be used. Whether
 * the menu is open and whether the first load was tried is kept in MenuState, outside the
 * component, so it does not end with one menu. With autoSave on, each added save point is written
 * at once through OnSavePointAdded.
 */
#include "game/scenario/narvo/saves/save_menu.h"
#include "engine/media/audio_source.h"
#include "engine/scene/scenes.h"
#include "engine/ui/scroll_view.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/saves/save_manager.h"

namespace game::Narvo {

DESCRIBE(SaveMenu, Component, FIELD(saveDataKey), FIELD(loadOnStart), FIELD(autoSave), FIELD(restartDeletesSave),
         FIELD(saveMenuGroup, "Buttons"), FIELD(saveMenuButton, "MenuButton"), FIELD(saveButton, "Buttons/Save"),
         FIELD(loadButton, "Buttons/Load"), FIELD(rewindButton, "Buttons/Rewind"), FIELD(forwardButton, "Buttons/Forward"),
         FIELD(restartButton, "Buttons/Restart"), FIELD(debugView, "DebugView", Optional));

namespace {

constexpr float FadeSeconds = 0.2f;

struct MenuState : Singleton<MenuState, Forgets::Nothing> {
    Ref<SaveMenu> instance;
    bool saveMenuActive = false, hasLoadedOnStart = false;
};

} // namespace

static SaveManager& Saves() { return *NarvoManager::Instance()->GetSaveManager(); }

void SaveMenu::OnWake() {
    Ref<SaveMenu>& instance = MenuState::Instance().instance;
    // The first menu to wake stays; a later one goes before it binds a button.
    if (instance) {
        SetEnabled(false);
        return GetObject().Destroy();
    }
    instance = this;
    if (GetObject().IsRoot()) GetObject().KeepAlive();
    clickAudioSource = GetObject().Get<AudioSource>();
    saveMenuButton->Bind(this, &Self::ToggleSaveMenu);
    saveButton->Bind(this, &Self::Save);
    loadButton->Bind(this, &Self::Load);
    rewindButton->Bind(this, &Self::Rewind);
    forwardButton->Bind(this, &Self::FastForward);
    restartButton->Bind(this, &Self::Restart);
}

void SaveMenu::OnEnable() { SaveManagerSignals::Instance().OnSavePointAdded.Bind(this, &Self::OnSavePointAdded); }

void SaveMenu::OnDisable() { SaveManagerSignals::Instance().OnSavePointAdded.Unbind(this); }

void SaveMenu::OnStart() {
    MenuState& state = MenuState::Instance();
    if (!state.saveMenuActive) saveMenuGroup->SetAlpha(0);
    // Set only while empty, so that a later menu does not overwrite the scene to which Restart
    // returns.
    if (Saves().StartScene.empty()) Saves().StartScene = Scenes::ActiveName();
    // The exchange comes before the test for a file, so the one attempt is used up even if no save
    // exists. With loadOnStart off it is not reached, and a later menu may still load.
    if (loadOnStart && !std::exchange(state.hasLoadedOnStart, true) && Saves().SaveDataExists(saveDataKey)) Saves().Load(saveDataKey);
}

void SaveMenu::OnFrame() {
    if (!NarvoManager::Instance()) return;
    bool isActive = MenuState::Instance().saveMenuActive;
    saveMenuGroup->SetTouchable(isActive);
    saveButton->SetActive(!autoSave);
    loadButton->SetActive(!autoSave);
    if (!autoSave) {
        saveButton->SetInteractable(isActive && Saves().NumSavePoints() > 0);
        loadButton->SetInteractable(isActive && Saves().SaveDataExists(saveDataKey));
    }
    restartButton->SetInteractable(isActive);
    // One point is enough, because Rewind then restores that point again.
    rewindButton->SetInteractable(isActive && Saves().NumSavePoints() > 0);
    forwardButton->SetInteractable(isActive && Saves().NumRewoundSavePoints() > 0);
    Ref<Text> debugText = debugView && debugView->IsEnabled() ? debugView->GetObject().InChildren<Text>() : nullptr;
    if (debugText) debugText->SetPlayerText(Saves().GetDebugInfo());
}

void SaveMenu::OnSavePointAdded() {
    if (autoSave && Saves().NumSavePoints() > 0) Saves().Save(saveDataKey);
}

void SaveMenu::PlayClickSound() {
    if (clickAudioSource) clickAudioSource->Play();
}

void SaveMenu::ToggleSaveMenu() {
    // A reference, so the flip below changes the shared state. The fade reads the old value: a
    // closed menu fades to 1.
    bool& isActive = MenuState::Instance().saveMenuActive;
    saveMenuGroup->FadeTo(isActive ? 0 : 1, FadeSeconds, Ease::OutQuint);
    isActive = !isActive;
}

void SaveMenu::Save() {
    if (Saves().NumSavePoints() == 0) return;
    PlayClickSound();
    Saves().Save(saveDataKey);
}

void SaveMenu::Load() {
    if (!Saves().SaveDataExists(saveDataKey)) return;
    PlayClickSound();
    Saves().Load(saveDataKey);
}

void SaveMenu::Rewind() {
    PlayClickSound();
    Saves().Rewind();
}

void SaveMenu::FastForward() {
    PlayClickSound();
    Saves().FastForward();
}

void SaveMenu::Restart() {
    SaveManager& saves = Saves();
    if (saves.StartScene.empty()) return;
    PlayClickSound();
    // The history goes before the scene loads, so no old point remains to be rewound to.
    saves.ClearHistory();
    if (restartDeletesSave) saves.Delete(saveDataKey);
    SaveManagerSignals::DoSaveReset();
    saves.RunWhileAlive(Scenes::Load(saves.StartScene));
}

} // namespace game::Narvo
