// Dresses the event's screens as the server describes them. An absent or unreadable value leaves the layout's look.
#pragma once
#include "game/story/event/event_stage_mission_manager.h"

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

void ApplyEventSprite(Ref<Image> image, EVENT_STAGE_DATA_KEY key);
std::optional<Color> EventColor(EVENT_STAGE_DATA_KEY key);
// Copies the effect that the key names under the parent. Returns null if it names none of the content packages.
Ref<Object> AddEventEffect(Ref<Object> parent, EVENT_STAGE_DATA_KEY key);
// Returns whether a name that the server has sent stays inside the content packages.
bool IsContentName(std::string_view name);
// Gives the HUD's title its usual colour again.
void RestoreHudTitleColor();

// The handlers of the shop and help buttons, on the front page and on the map.
void OpenEventShop();
void OpenEventRules();

} // namespace game
