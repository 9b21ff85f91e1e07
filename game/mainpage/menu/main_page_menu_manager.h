// The root of the lobby's menus: the top bar, the carousel, the bottom bar, the banner strip and the hot-time button.
#pragma once
#include "engine/core/value.h"
#include "game/app/navigation/content_open_data.h"
#include "game/mainpage/main_page_records.h"

namespace engine {
class Button;
}

namespace game {

class MainPageMenuBanner;
class MainPageMenuBottom;
class MainPageMenuMidBrandNew;
class MainPageMenuTop;

class MainPageMenuManager : public Component {
    COMPONENT(MainPageMenuManager)
  public:
    Ref<MainPageMenuTop> GetTopMenu() const { return TopMenu; }

    Ref<MainPageMenuMidBrandNew> GetMidMenu() const { return MidMenu; }

    Ref<MainPageMenuBottom> GetBottomMenu() const { return BottomMenu; }

    void Init();
    void MakeMidButton();
    void SetMidButtonLockState();
    void Release();

    void SetBannerItems(const std::vector<ScrollBanner>& banners);
    void SetChallenge(const std::optional<Challenge>& challenge);
    // Shows the hot-time button if one of the buffs is still running.
    void SetHotTimeMenu(const std::vector<HotTimeDB>& buffs);
    void SetBadgeInfo(const OptionalBadges& info);
    void SetBadgeInfo(CHECK_TYPES type, bool isOn);
    void SetMainQuestBadgeInfo(int state);

    // Frees the button of a content that is already open. The carousel reads the open contents itself.
    void OpenContent(const ContentOpenData& content);
    // Unlocks a content that has just opened, and ends when its button is free. It always ends, also where there is no effect.
    Async<> ShowOpenContentEffect(CHECK_TYPES type);
    Async<> TopMenuOpen(CHECK_TYPES type, bool showEffect);
    Async<> MidMenuOpen(CHECK_TYPES type, bool showEffect);
    void TopMenuBtnClick(CHECK_TYPES type);

  private:
    void ShowHotTime();

    Ref<MainPageMenuTop> TopMenu;
    Ref<MainPageMenuMidBrandNew> MidMenu;
    Ref<MainPageMenuBottom> BottomMenu;
    Ref<Button> HotTimeMenu;
    Ref<MainPageMenuBanner> BannerMenu;
};

} // namespace game
