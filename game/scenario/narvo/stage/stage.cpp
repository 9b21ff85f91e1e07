/*
 * Keeps the list of enabled stages and looks up objects and named positions on them. Stages enter
 * the list when they are enabled and leave it when they are disabled, and the static lookups use
 * the first entry. The overlap fades the portrait layer out with a tween, whose end clears the
 * stage and makes the emptied layer opaque again.
 */
#include "game/scenario/narvo/stage/stage.h"
#include "engine/core/describe.h"
#include "engine/data/words.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/dialog/custom_say_dialog.h"

namespace game::Narvo {

DESCRIBE(Stage, PortraitController, FIELD(portraitCanvas), FIELD(ScreenCanvas), FIELD(dimPortraits), FIELD(dimColor), FIELD(fadeDuration),
         FIELD(moveDuration), FIELD(fadeEaseType), FIELD(shiftOffset), FIELD(defaultPosition), FIELD(positions), METHOD(GetPosition),
         METHOD(PlayOverLap));

namespace {
struct Stages : Singleton<Stages, Forgets::Nothing> {
    std::vector<Ref<Stage>> active;
};
} // namespace

const std::vector<Ref<Stage>>& Stage::ActiveStages() { return Stages::Instance().active; }

// Stages are appended as they are enabled, so the front is the one enabled longest. Enabling a
// second stage does not change the result until the first is disabled.
Ref<Stage> Stage::GetActiveStage() { return ActiveStages().empty() ? nullptr : ActiveStages().front(); }

Ref<Object> Stage::FindOnActiveStage(std::string_view path) {
    Ref<Stage> active = GetActiveStage();
    return active ? active->GetObject().Find(path) : nullptr;
}

void Stage::OnEnable() { Stages::Instance().active.push_back(this); }

void Stage::OnDisable() { std::erase(Stages::Instance().active, Ref(this)); }

void Stage::OnStart() {
    if (portraitCanvas) portraitCanvas->SetActive(true);
}

Ref<Object> Stage::GetPosition(std::string_view name) const {
    // Entries that are null are skipped, and an empty name matches nothing. If two names differ
    // just in case, the earlier entry wins.
    for (Ref<Object> position : positions)
        if (!name.empty() && position && EqualsIgnoreCase(position->GetName(), name)) return position;
    return nullptr;
}

Ref<Object> Stage::PortraitHolder() const { return portraitCanvas->GetObject().Find("SafeArea"); }

void Stage::PlayOverLap(float seconds) {
    // The canvases may be left unassigned, in which case they are found by name. ClearStage uses
    // portraitCanvas without a check, so it has to be set by the time the tween ends.
    if (!portraitCanvas) portraitCanvas = Find<Canvas>("Character");
    if (!ScreenCanvas) ScreenCanvas = Find<Canvas>("Screen");
    Ref<Group> portraits = portraitCanvas->GetObject().GetOrAdd<Group>();
    Tween::Of(portraits.Get(), 1, 0, seconds, &Group::SetAlpha, Ease::Linear).AtEnd(this, &Self::ClearStage);
    if (auto* dialog = dynamic_cast<CustomSayDialog*>(SayDialog::ActiveSayDialog().Get())) dialog->PlayOverLap(seconds);
}

void Stage::ClearStage() {
    // Both exchanges empty the stage's list and the character's state before the image is
    // destroyed, so neither still refers to a removed portrait.
    for (Ref<Character> character : std::exchange(charactersOnStage, {}))
        if (Ref<Image> image = character ? std::exchange(character->State.portraitImage, {}) : nullptr)
            image->GetObject().DetachAndDestroy();
    if (Ref<Object> holder = GetObject().Find(PopupHolderPath))
        for (Ref<Object> popup : holder->Children())
            if (popup->GetName() != "PopupBox") popup->DetachAndDestroy();
    // The fade left the whole layer at alpha 0, and portraits shown later on it would be invisible
    // without this.
    portraitCanvas->GetObject().Get<Group>()->SetAlpha(1);
}

} // namespace game::Narvo
