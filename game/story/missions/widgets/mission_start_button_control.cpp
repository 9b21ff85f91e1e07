/*
 * Runs a button that exists twice, as an enabled and a disabled look. Labels, costs and icons are
 * written to both, so SetAble can swap the looks at any time without refreshing their content.
 * PlayConsumption is apart from this and animates the cost that has been paid.
 */
#include "game/story/missions/widgets/mission_start_button_control.h"
#include "engine/core/async.h"
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/ui/feedback/fade_fx_animation_control.h"

namespace game {

DESCRIBE(MissionStartButtonControl, Component, FIELD(EnableObject, "Enable"), FIELD(DisableObject, "Disable"),
         FIELD(consumption, "Fx_Feather_Consumption01", Optional));

std::array<Ref<Object>, 2> MissionStartButtonControl::InBothLooks(std::string_view name) const {
    // Callers use both results without a check, so each look must contain a child of every name
    // that is asked for.
    return {EnableObject->FindDeep(name), DisableObject->FindDeep(name)};
}

Ref<Button> MissionStartButtonControl::GetButton() const { return EnableObject->InChildren<Button>(true); }

// GetOrAdd returns the same component on later calls, so handlers gather in one place.
Ref<PointerEvents> MissionStartButtonControl::GetDisabledTouches() const { return DisableObject->GetOrAdd<PointerEvents>(); }

// The disabled look lies in front for touches, though the enabled one stays in place.
void MissionStartButtonControl::SetAble(bool enabled) {
    DisableObject->SetActive(!enabled);
    EnableObject->SetActive(true);
    // The enabled look is hidden by its alpha, not by deactivating it. Its ray cast must be
    // switched off as well, or the invisible look would still take the touches.
    GameObjectHelperUtils::SetCanvasGroupAlpha(EnableObject, enabled ? 1 : 0);
    GameObjectHelperUtils::Set_RayCast(EnableObject, enabled);
    // A change of state also clears a cost animation that is still on the screen.
    if (consumption) consumption->SetDeactive();
}

void MissionStartButtonControl::ShowLabel(const std::string& text) {
    for (Ref<Object> label : InBothLooks("ButtonLabel")) label->Get<Text>()->SetText(text);
}

void MissionStartButtonControl::SetLabel(const std::string& key) { ShowLabel(GetString(key)); }

void MissionStartButtonControl::SetLabel(const std::string& formatKey, int count) { ShowLabel(GetStringFormat(formatKey, count)); }

void MissionStartButtonControl::SetFeather(int count, bool shown) {
    for (const char* name : {"Feather", "FeatherText", "Icon_Feather"})
        for (Ref<Object> part : InBothLooks(name)) part->SetActive(shown);
    // The number is written even when the cost is hidden, so it is up to date once shown.
    for (Ref<Object> text : InBothLooks("FeatherText")) text->Get<Text>()->SetText(std::to_string(count));
}

void MissionStartButtonControl::SetUseMoneyIcon(long resourceId) {
    if (resourceId < 0) return;
    for (Ref<Object> icon : InBothLooks("Icon_Feather")) ResourceLookups::GetSprite(resourceId, icon->Get<Image>(), false);
}

void MissionStartButtonControl::SetRemainCount(int, int) {
    // Neither number is used. A later SetFeather with `shown` brings the cost back.
    for (Ref<Object> cost : InBothLooks("Feather")) cost->SetActive(false);
}

Async<> MissionStartButtonControl::PlayConsumption(int cost) {
    constexpr float PlayedPart = 0.8f;
    // A button without the effect finishes at once, so a caller can await this in either case.
    if (!consumption) co_return;
    consumption->SetDeactive();
    // The cost appears as a loss: 10 is written as "-10".
    consumption->GetObject().InChildren<Text>(true)->SetText(std::to_string(-cost));
    co_await consumption->Play(PlayedPart);
    // Play returns after 0.8 of the animation, and the rest is cut off here so that the caller
    // need not wait for it.
    consumption->SetDeactive();
}

} // namespace game
