/*
 * Brings the wanted content to the front, then finds its root object and takes the canvas manager
 * from it. The story map is the exception: its root serves several stories, so the stage and the
 * season decide which manager is taken. Ids outside the list below fall back to the root of the
 * main page.
 */
#include "game/wiring/navigation/content_factory.h"
#include "game/app/core/core_services.h"
#include "game/app/loading/ui_service.h"
#include "game/common/types/ids.h"
#include "game/common/types/main_stream_type.h"
#include "game/story/event/map/event_map_canvas_manager.h"
#include "game/story/map/main_stream_map_canvas_manager.h"
#include "game/story/season/map/another_two_map_canvas_manager.h"
#include <algorithm>

namespace game {

// One screen serves three kinds of stories.
static Ref<ICanvasManager> StoryMapOn(Object& root) {
    if (IsEventStage()) return root.Get<ESMainStreamMapCanvasManager>();
    // An event stage has been ruled out by now, so it wins over the season. This manager is added
    // to the root on first use, while the other two are only looked up.
    if (IsSecondSeason()) return root.GetOrAdd<AnotherTwoMainStreamMapCanvasManager>();
    return root.Get<CMainStreamMapCanvasManager>();
}

static bool HasCanvasManager(int uiId) {
    constexpr int Contents[] = {CUIId::MAIN_PAGE_UI,
                                CUIId::MAIN_STREAM_MAP,
                                CUIId::MAIN_STREAM_MISSON,
                                CUIId::GACHA_UI,
                                CUIId::COLLECTIONS,
                                CUIId::FRIEND,
                                CUIId::AGENCY,
                                CUIId::CARD_MANAGERMENT,
                                CUIId::MOBILE,
                                CUIId::COSMETIC,
                                CUIId::SHOP,
                                CUIId::RESOURCE_DOWNLOAD,
                                CUIId::PHOTO_ALBUM,
                                CUIId::EVENT_STAGE,
                                CUIId::GACHA_BOARD,
                                CUIId::AGENCY_ROOMS,
                                CUIId::SHOP_MAGIC,
                                CUIId::ARCHIVE};
    return std::ranges::count(Contents, uiId) > 0;
}

Ref<ICanvasManager> ContentFactory::GetContentCanvasManager(int uiId) {
    CUIService& screens = CCoreServices::GetUIService();
    screens.RenewalContentsUI(uiId);
    // Only the lookup falls back, while RenewalContentsUI above gets the id as it came. FRIEND is
    // listed and looks up its own root; MAIN_STREAM_SCENARIO is not, and looks up that of
    // MAIN_PAGE_UI.
    Ref<Object> root = screens.GetContentsRootObject(HasCanvasManager(uiId) ? uiId : CUIId::MAIN_PAGE_UI);
    if (!root) return {};
    return uiId == CUIId::MAIN_STREAM_MAP ? StoryMapOn(*root) : root->Get<ICanvasManager>();
}

} // namespace game
