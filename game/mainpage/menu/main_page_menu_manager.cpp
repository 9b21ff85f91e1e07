/*
 * Stands between the lobby and its top, middle and bottom menus, the banner and the hot time
 * button. Server data and unlocked contents come in here and are passed on to the menus concerned,
 * while taps from the top menu go back out to the lobby's manager. Init comes first, as it
 * switches the menus on and prepares them; Release undoes the bindings at the end.
 */
#include "game/mainpage/menu/main_page_menu_manager.h"
#include "engine/anim/animator.h"
#include "engine/ui/button.h"
#include "game/app/helpers/time_texts.h"
#include "game/mainpage/banner/main_page_menu_banner.h"
#include "game/mainpage/carousel/main_page_menu_mid_brand_new.h"
#include "game/mainpage/main_page_manager.h"
#include "game/mainpage/menu/main_page_menu_bottom.h"
#include "game/mainpage/menu/main_page_menu_top.h"
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/event_popups.h"
#include <algorithm>

namespace game {

DESCRIBE(MainPageMenuManager, Component, FIELD(TopMenu, "TopMenu"), FIELD(MidMenu, "MidMenu"), FIELD(BottomMenu, "BottomMenu"),
         FIELD(HotTimeMenu, "HotTime"), FIELD(BannerMenu, "Banner"));

void MainPageMenuManager::Init() {
    TopMenu->SetActive(true);
    MidMenu->SetActive(true);
    BottomMenu->SetActive(true);
    MidMenu->Init(GetObject().Get<Animator>());
    // This measures the drawer's button slots, so it must run before the first OpenContent.
    BottomMenu->Init();
    HotTimeMenu->Bind(this, &Self::ShowHotTime);
}

void MainPageMenuManager::MakeMidButton() { MidMenu->MakeButtonAndMakeTitleAndSetPosition(); }

void MainPageMenuManager::SetMidButtonLockState() { MidMenu->SetButtonLockState(); }

void MainPageMenuManager::Release() {
    TopMenu->Release();
    MidMenu->Release();
    BottomMenu->Release();
    BannerMenu->Release();
    // The click handler points at this object, so it is removed along with the menus.
    HotTimeMenu->onClick = {};
}

// What the server has told.

void MainPageMenuManager::SetBannerItems(const std::vector<ScrollBanner>& banners) { BannerMenu->Setitems(banners); }

void MainPageMenuManager::SetChallenge(const std::optional<Challenge>& challenge) {
    // A record with evt_idx 0 counts as no challenge, just like a missing record. Even a running
    // one stays closed until the tutorial has reached MemberStory.
    bool isRunning = challenge && challenge->evt_idx > 0 && TutorialManager::Instance().CurrentStep >= TutorialSteps::MemberStory;
    TopMenu->OpenChallenge(isRunning, Handler::Of<CHECK_TYPES>(CMainPageManager::GetInstance().Get(), &CMainPageManager::MenuBtnCallback));
}

void MainPageMenuManager::SetHotTimeMenu(const std::vector<HotTimeDB>& buffs) {
    auto isRunning = [](const HotTimeDB& buff) { return TimeTexts::GetRemainTime(buff.end_ts) > TimeSpan(); };
    // One buff with time left is enough to show the button. An empty list hides it.
    HotTimeMenu->SetActive(std::ranges::any_of(buffs, isRunning));
}

void MainPageMenuManager::ShowHotTime() { EventPopups::HotTimeInfo(); }

void MainPageMenuManager::SetBadgeInfo(const OptionalBadges& info) {
    TopMenu->SetBadgeInfo(info);
    MidMenu->SetBadgeInfo(info);
    BottomMenu->SetBadgeInfo(info);
}

void MainPageMenuManager::SetBadgeInfo(CHECK_TYPES type, bool isOn) {
    TopMenu->SetBadgeInfo(type, isOn);
    MidMenu->SetBadgeInfo(type, isOn);
    BottomMenu->SetBadgeInfo(type, isOn);
}

void MainPageMenuManager::SetMainQuestBadgeInfo(int state) { TopMenu->GetMainQuestBtnController()->SetInfoData(state); }

// Unlocking. Each menu ignores the contents that it has no button for.

void MainPageMenuManager::OpenContent(const ContentOpenData& content) {
    // The quiet way to unlock: no effect plays and the caller does not wait. The middle menu is
    // not told here; its locks are set through SetMidButtonLockState.
    BottomMenu->OpenContent(content.ContentsNumber, false);
    RunWhileAlive(TopMenuOpen(content.ContentsNumber, false));
}

Async<> MainPageMenuManager::ShowOpenContentEffect(CHECK_TYPES type) {
    // The bottom menu's effect plays on by itself, while the top and middle menus are awaited in
    // turn. The caller goes on when both have finished.
    BottomMenu->OpenContent(type, true);
    co_await TopMenuOpen(type, true);
    co_await MidMenuOpen(type, true);
}

Async<> MainPageMenuManager::TopMenuOpen(CHECK_TYPES type, bool showEffect) {
    return TopMenu->OpenContent(type, Handler::Of<CHECK_TYPES>(this, &Self::TopMenuBtnClick), showEffect);
}

Async<> MainPageMenuManager::MidMenuOpen(CHECK_TYPES type, bool showEffect) { return MidMenu->OpenContent(type, showEffect); }

void MainPageMenuManager::TopMenuBtnClick(CHECK_TYPES type) { CMainPageManager::OpenWithTouchSound(type); }

} // namespace game
