/*
 * Sizes the rows of a banner list and holds the steps its screens share on entering, going back
 * and being destroyed. GoBack and OnDestroy both call the derived class's Release, so one screen
 * may be released twice. Release therefore has to bear a second call.
 */
#include "game/gacha/banner_screen.h"
#include "engine/scene/styles.h"
#include "engine/ui/screen.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/sys_defines.h"
#include "game/data/assets/asset_service.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(BannerScreen, LayeredCanvasManager);

void SetBannerRowWidth(Object& row, bool isSpacer) {
    constexpr float UsualWidth = 630, Gap = 130;
    Rect screen = Screen::Space();
    float bannerWidth = UsualWidth * std::max(1.f, screen.width / screen.height / CSysDefines::ResolutionRatio);
    // The spacer brings the first banner to the middle of the screen. At a width of 1080 with
    // banners of 630 it is 540 - (315 + 130) = 95, and 95 + 130 + 315 is 540 again, provided the
    // list leaves that gap between rows.
    GameObjectHelperUtils::SetGameObjectSizeWidth(&row, isSpacer ? screen.width / 2 - (bannerWidth / 2 + Gap) : bannerWidth);
}

void BannerScreen::Enter(std::string_view titleKey) {
    CPopupManager::RemoveAllPopup();
    RemoveAllBackEvent();
    CSoundManager::PlayBGMSound(SoundLocationType::OST_018);
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        hud->ShowContentTitle(titleKey);
        hud->ChangeTitleColor(StyleColor("gacha-title-light"));
    }
}

void BannerScreen::GoBack() {
    if (HasBackEvent()) return RemoveBackEvent();
    Release();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    NavigationManager::BackEventFromContent();
}

void BannerScreen::OnDestroy() {
    if (Stage::IsQuitting()) return;
    Release();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(StyleColor("gacha-title"));
}

} // namespace game
