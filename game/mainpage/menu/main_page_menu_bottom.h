// The lobby's bottom bar, and the switch of its drawer.
#pragma once
#include "engine/core/value.h"
#include "game/mainpage/main_page_records.h"
#include "game/media/music_guards.h"

namespace game {

class AMenuButton;
class FadeFXAnimationControl;
class MainPageMenuHide;

class MainPageMenuBottom : public Component {
    COMPONENT(MainPageMenuBottom)
  public:
    // True while the drawer is open. The back key and the tutorials open and close the drawer by writing it.
    static Value<bool>& FoldingState();

    void Init();
    void Release();

    // Unlocks the content's button, or makes it in the drawer. Only the agency has an unlock effect, and it plays on by itself.
    void OpenContent(CHECK_TYPES type, bool showEffect);
    void Btnclick(CHECK_TYPES type);
    void ShowMoreMenu();
    void HideMoreMenu();

    void SetBadgeInfo(const OptionalBadges& info);
    // Switches the dot of a button on the bar. The drawer's buttons are left alone.
    void SetBadgeInfo(CHECK_TYPES type, bool isOn);

    Ref<AMenuButton> TutorialGachaBtn() const { return GachaBtn; }

    Ref<AMenuButton> GetCardBtn() const { return CardBtn; }

  private:
    void OnWake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnMoreTapped();
    void OnFoldingChanged(bool isOpen);
    Ref<AMenuButton> ButtonOfContent(CHECK_TYPES type) const;

    Ref<AMenuButton> CardBtn, AgencyBtn, GachaBtn, ShopBtn, ArchiveBtn, MoreBtn, CosmeticBtn, FriendsBtn;
    Ref<FadeFXAnimationControl> FadeAnimationControl;
    Ref<MainPageMenuHide> HideMenu;
    std::optional<MusicLowered> drawerMusic; // while the drawer is open
};

} // namespace game
