/*
 * Looks up event settings by key and turns their text into a sprite, a colour or an effect, and
 * opens the event's shop and rules. A setting that fails its test ends the call before the layout
 * is touched. The title colour belongs to the HUD, which other screens share, so a page that
 * changes it has to call RestoreHudTitleColor.
 */
#include "game/story/event/event_look.h"
#include "engine/core/object.h"
#include "engine/core/stage.h"
#include "engine/data/files.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "game/app/helpers/add_template.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/common/types/shop_data.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shop/screen/shop_canvas_manager.h"

namespace game {

void ApplyEventSprite(Ref<Image> image, EVENT_STAGE_DATA_KEY key) {
    if (std::optional<long> id = ToInteger(EventStageMissionManager::GetDefine(key))) ResourceLookups::GetSprite(*id, image, false);
}

std::optional<Color> EventColor(EVENT_STAGE_DATA_KEY key) {
    std::string text = EventStageMissionManager::GetDefine(key);
    if (text.empty()) return {};
    return ObjectHelpers::HexToColor(text);
}

Ref<Object> AddEventEffect(Ref<Object> parent, EVENT_STAGE_DATA_KEY key) {
    std::string path = EventStageMissionManager::GetDefine(key);
    return IsContentName(path) ? AddTemplate(parent, path) : nullptr;
}

// Only the success of the join counts; the joined path is dropped.
bool IsContentName(std::string_view name) { return JoinSafely("", name).has_value(); }

void RestoreHudTitleColor() {
    if (Stage::IsQuitting()) return;
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(StyleColor("card-title"));
}

// The shop takes event money. The map learns the rest with its list of missions, so it asks for that again.
void OpenEventShop() {
    EventStageMissionManager::ForgetChapterList(EventStageMissionManager::Instance().ChapterListRevision);
    // Set before the move, so that the shop finds its tab chosen when it opens.
    ShopCanvasManager::TabKind() = SUB_CATEGORY::EVENT;
    NavigationManager::GotoContent(CUIId::SHOP);
}

void OpenEventRules() {
    constexpr int RulesLocation = 18;
    // The SDK object runs this task, so it is not tied to the page whose button was tapped.
    CCorvaneSDK::Instance()->RunWhileAlive(CCorvaneSDK::ShowPromotion(RulesLocation));
}

} // namespace game
