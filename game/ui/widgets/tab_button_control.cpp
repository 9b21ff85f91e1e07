/*
 * Switches a tab between its looks and turns a press into an event. A press does not change the
 * look itself; that is left to whoever listens to SelectFunc and calls Select or Deselect. Whether
 * EnableImage is active serves as the record of the selection.
 */
#include "game/ui/widgets/tab_button_control.h"
#include "engine/ui/button.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"

namespace game {

DESCRIBE(TabButtonControl, Component, FIELD(TabButton, ".", Optional), FIELD(EnableImage, "On"), FIELD(DisableImage, "Off", Optional));
DESCRIBE(TabButtonControlBasedGameObject, TabButtonControl);
DESCRIBE(TabItemControl, TabButtonControl);

void TabButtonControl::OnStart() {
    if (TabButton) TabButton->Bind(this, &Self::Press);
}

void TabButtonControl::Press() {
    // A selected tab stays silent and raises nothing.
    if (EnableImage->GetObject().IsActive()) return;
    if (SoundId != SoundEffectType::NONE) CSoundManager::PlayEffect(SoundId);
    SelectFunc(this);
}

void TabButtonControl::Select() { Show(true); }

void TabButtonControl::Deselect() { Show(false); }

void TabButtonControl::Show(bool isSelected) {
    EnableImage->SetActive(isSelected);
    DisableImage->SetActive(!isSelected);
    if (TabButton) TabButton->target = isSelected ? EnableImage : DisableImage;
}

// Bypasses Show, which also needs DisableImage.
void TabItemControl::Select() { EnableImage->SetActive(true); }

void TabItemControl::Deselect() { EnableImage->SetActive(false); }

} // namespace game
