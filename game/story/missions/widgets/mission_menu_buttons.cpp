/*
 * Decides whether a menu button shows its "NewIcon" child, and lines up a label with the object
 * beside it. The badge is worked out from the current badge data when the component is enabled, so
 * news that arrives later shows after another enable or a direct call to EnableNewIcon.
 */
#include "game/story/missions/widgets/mission_menu_buttons.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/cards/card_management_manager.h"
#include "game/common/types/ids.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_records.h"

namespace game {

DESCRIBE(MissionMenuBadgeControl, Component, FIELD(ContentsType));
DESCRIBE(MissionEnterPageButtonAlign, Component, FIELD(ObservingObject), FIELD(AlignTarget));

static bool HasNews(CONTENTS_TYPE contents) {
    MainPageBadgeInfo badges = CMainPageDataManager::CurrentBadges();
    switch (contents) {
        case CONTENTS_TYPE::AGENCY: return badges.agent > 0;
        case CONTENTS_TYPE::COSMETIC: return badges.costume > 0;
        case CONTENTS_TYPE::GACHA: return badges.gacha > 0;
        // Here the count must be exactly 1, not just above 0. Otherwise the card list decides.
        case CONTENTS_TYPE::CARD_MANAGERMENT: return badges.memcard == 1 || CardManagementManager::IsBadgeByCardList();
        case CONTENTS_TYPE::SHOP: return badges.shop > 0;
        default: return false;
    }
}

void MissionMenuBadgeControl::OnEnable() { EnableNewIcon(HasNews(ContentsType)); }

void MissionMenuBadgeControl::EnableNewIcon(bool on) {
    Ref<Object> lock = GetObject().Find("IconLock");
    // An active lock blocks both switching on and switching off. A button without an "IconLock"
    // child counts as unlocked.
    if (!lock || !lock->IsActive()) GameObjectHelperUtils::SetGameObjectActive(GetObject().Find("NewIcon"), on);
}

void MissionEnterPageButtonAlign::OnFrame() {
    if (!ObservingObject) return;
    bool isAlone = !ObservingObject->IsActiveSelf();
    Vec3 position = GetObject().GetPlacement().position;
    position.x = isAlone ? AlignTarget->GetPlacement().position.x : InitX;
    GetObject().SetPosition(position);
    GetObject().Get<Text>()->SetAlign(isAlone ? Anchor::Center : Anchor::Left);
}

} // namespace game
