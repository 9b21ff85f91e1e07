/*
 * Runs the bar of menu buttons and the drawer behind its More button. The bar's content buttons
 * start locked, and OpenContent either unlocks one or passes the content to the drawer. Whether
 * the drawer is open is one shared value: taps and outside callers just write it, and
 * OnFoldingChanged answers with the effect and the music. Init has to run before OpenContent,
 * because it measures the slots for the drawer's buttons.
 */
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/common/singleton.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_manager.h"
#include "game/mainpage/menu/main_page_menu_hide.h"
#include "game/mainpage/menu/menu_button.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/feedback/fade_fx_animation_control.h"

namespace game {

DESCRIBE(MainPageMenuBottom, Component, FIELD(CardBtn, "ButtonsColumn1/Card"), FIELD(AgencyBtn, "ButtonsColumn2/Agency"),
         FIELD(GachaBtn, "ButtonsColumn5/Gacha"), FIELD(ShopBtn, "ButtonsColumn6/Shop"), FIELD(ArchiveBtn, "ButtonsColumn3/Archive"),
         FIELD(MoreBtn, "ButtonsColumn4/More"), FIELD(CosmeticBtn, "ButtonsColumn3/Styling"), FIELD(FriendsBtn, "ButtonsColumn7/Friends"),
         FIELD(HideMenu, "MoreMenu"));

namespace {
// The value belongs to no component and can outlast a menu, so OnWake and Release both set it back
// to false.
struct DrawerState : Singleton<DrawerState, Forgets::Nothing> {
    Value<bool> isOpen;
};
} // namespace

Value<bool>& MainPageMenuBottom::FoldingState() { return DrawerState::Instance().isOpen; }

Ref<AMenuButton> MainPageMenuBottom::ButtonOfContent(CHECK_TYPES type) const {
    switch (type) {
        using enum CHECK_TYPES;
        case MEMBER_CARD: return CardBtn;
        case AGENCY: return AgencyBtn;
        case GACHA: return GachaBtn;
        case SHOP: return ShopBtn;
        case ARCHIVE: return ArchiveBtn;
        case COSTUME: return CosmeticBtn;
        case FRIEND: return FriendsBtn;
        default: return {};
    }
}

void MainPageMenuBottom::OnWake() {
    FadeAnimationControl = CMainPageCanvasManager::FindStoryFade();
    // Reset before binding, so that a value left from an earlier menu does not run the closing
    // effect here.
    FoldingState() = false;
    FoldingState().BindChanges(this, &Self::OnFoldingChanged);
    for (const auto& [index, content] : TutorialManager::GetContentOpenDataList())
        if (Ref<AMenuButton> button = ButtonOfContent(content.ContentsNumber))
            button->SetButton(content.ContentsNumber, {}, GetString(content.ContentsTitle));
    // MoreBtn is not in this list: it stands for no single content and is not locked here.
    for (Ref<AMenuButton> button : {CardBtn, AgencyBtn, GachaBtn, ShopBtn, ArchiveBtn, CosmeticBtn, FriendsBtn}) {
        button->SetCallback(this, &Self::Btnclick);
        button->Lock();
    }
    FriendsBtn->SetActive(CPlayer::GetCoppaState() == COPPA_STATUS::ADULT);
    MoreBtn->SetCallback(this, &Self::OnMoreTapped);
    HideMenu->ClearColumns();
}

void MainPageMenuBottom::OnEnable() {
    if (FadeAnimationControl) FadeAnimationControl->SetDeactive();
}

void MainPageMenuBottom::OnFrame() {
    // The dot on More stands for the whole drawer, so it is asked for again at each frame instead
    // of being set from a badge record.
    if (MoreBtn) MoreBtn->SetBadge(HideMenu->HasNews());
}

void MainPageMenuBottom::Init() { HideMenu->Init(); }

void MainPageMenuBottom::Release() {
    // Written while the handler is still bound, so that an open drawer closes through HideMoreMenu
    // and gives up its hold on the music.
    FoldingState() = false;
    FoldingState().Unbind(this);
    for (Ref<AMenuButton> button : {CardBtn, AgencyBtn, GachaBtn, ShopBtn, ArchiveBtn, MoreBtn, CosmeticBtn, FriendsBtn})
        if (button) button->Release();
    HideMenu->Release();
    if (FadeAnimationControl) FadeAnimationControl->Release();
}

void MainPageMenuBottom::Btnclick(CHECK_TYPES type) { CMainPageManager::OpenWithTouchSound(type); }

void MainPageMenuBottom::OpenContent(CHECK_TYPES type, bool showEffect) {
    // The drawer comes first: a content with a picture there gets a drawer button, and a button it
    // may have on the bar is not unlocked.
    if (HideMenu->HasPicture(type)) {
        HideMenu->OpenContent(type);
        return;
    }
    bool playsEffect = showEffect && type == CHECK_TYPES::AGENCY;
    if (playsEffect) AgencyBtn->UnLockEffect();
    else if (Ref<AMenuButton> button = ButtonOfContent(type)) button->UnLock();
}

// The drawer.

void MainPageMenuBottom::OnMoreTapped() {
    CSoundManager::PlayTouchSound();
    FoldingState() = true;
}

void MainPageMenuBottom::OnFoldingChanged(bool isOpen) {
    if (isOpen) ShowMoreMenu();
    else HideMoreMenu();
}

void MainPageMenuBottom::ShowMoreMenu() {
    HideMenu->SetActive(true);
    HideMenu->OpenEffect();
    drawerMusic.emplace();
}

void MainPageMenuBottom::HideMoreMenu() {
    // CloseEffect switches the drawer off itself when enough buttons have flown back. Doing it
    // here would cut the animation short.
    HideMenu->CloseEffect();
    drawerMusic.reset();
}

// Badges.

void MainPageMenuBottom::SetBadgeInfo(const OptionalBadges& info) {
    // ArchiveBtn takes no badges, here or in the single switch below, and the dot of MoreBtn comes
    // from OnFrame.
    for (Ref<AMenuButton> button : {CardBtn, AgencyBtn, GachaBtn, ShopBtn, FriendsBtn, CosmeticBtn}) button->SetBadgeInfo(info);
    HideMenu->SetBadgeInfo(info);
}

void MainPageMenuBottom::SetBadgeInfo(CHECK_TYPES type, bool isOn) {
    Ref<AMenuButton> button = ButtonOfContent(type);
    if (button && type != CHECK_TYPES::ARCHIVE) button->SetBadge(isOn);
}

} // namespace game
