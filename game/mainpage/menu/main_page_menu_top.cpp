/*
 * Prepares and hides the content buttons when the bar wakes, and shows each one again once its
 * content is opened with a type and a tap handler. That type also selects the count from which the
 * button's badge is read, so a content has to be opened before a full badge update can light its
 * dot. Changes to a single badge are routed by content type instead, and the main quest is left to
 * the controller on its button.
 */
#include "game/mainpage/menu/main_page_menu_top.h"
#include "engine/tween/tween.h"
#include "game/mainpage/menu/main_quest_btn_controller.h"
#include "game/mainpage/menu/menu_button.h"
#include "game/publisher/corvane_sdk.h"

namespace game {

DESCRIBE(MainPageMenuTop, Component, FIELD(Quest, "Buttons/Btn_Bottom/Quest"), FIELD(Mail, "Buttons/Btn_Bottom/Mail"),
         FIELD(QTXForum, "Buttons/Btn_Bottom/Forum"), FIELD(MainQuest, "Buttons/MainQuest"), FIELD(Bingo, "Buttons/Btn_Bottom/Bingo"),
         FIELD(TodayCondition, "Buttons/Btn_Bottom/TodayCondition"));

void MainPageMenuTop::OnWake() {
    for (Ref<AMenuButton> button : {Quest, Mail, MainQuest, Bingo, TodayCondition}) {
        // A button that woke later would wipe a badge that was set while it was hidden.
        button->Init();
        button->SetActive(false);
    }
    QTXForum->SetActive(true);
    QTXForum->SetCallback(this, &Self::ShowForum);
}

void MainPageMenuTop::Release() {
    // The forum button is included here although OnWake prepares it separately, and empty
    // references are skipped.
    for (Ref<AMenuButton> button : {Quest, Mail, QTXForum, MainQuest, Bingo, TodayCondition})
        if (button) button->Release();
}

void MainPageMenuTop::ShowForum() { CCorvaneSDK::Instance()->RunWhileAlive(CCorvaneSDK::ShowForumWebView()); }

// The empty result for other types is what makes OpenContent and the single badge switch ignore
// them. Bingo is absent because OpenChallenge shows and hides it.
Ref<AMenuButton> MainPageMenuTop::ButtonOfContent(CHECK_TYPES type) const {
    switch (type) {
        case CHECK_TYPES::MAIL: return Mail;
        case CHECK_TYPES::DAILY_WEEKLY_QUEST: return Quest;
        case CHECK_TYPES::TODAYCONDITION: return TodayCondition;
        default: return {};
    }
}

Async<> MainPageMenuTop::OpenContent(CHECK_TYPES type, Handler MenuBtnCallback, bool ShowOpenEffect) {
    constexpr float StartScale = 0.5f, PopSeconds = 0.4f;
    Ref<AMenuButton> button = ButtonOfContent(type);
    if (!button) co_return;
    button->SetType(type);
    button->BtnCallback = MenuBtnCallback;
    button->SetActive(true);
    if (!ShowOpenEffect) co_return;
    co_await Outlive();
    // The button jumps to half size and bounces to full size in 0.4 seconds. The badge dot is
    // popped only after that, so the two animations run one after the other.
    button->GetObject().SetScale(Vec3(1, 1, 1) * StartScale);
    co_await ScaleTo(button->GetObject(), {1, 1, 1}, PopSeconds, Ease::OutBounce);
    button->SetNewIcon();
}

void MainPageMenuTop::OpenChallenge(bool isActive, Handler MenuBtnCallback) {
    if (isActive) {
        Bingo->SetType(CHECK_TYPES::BINGO);
        Bingo->BtnCallback = MenuBtnCallback;
    }
    Bingo->SetActive(isActive);
}

void MainPageMenuTop::SetBadgeInfo(const OptionalBadges& info) {
    // The main-quest button is left out, as its look follows the quest's state and not a badge
    // count.
    for (Ref<AMenuButton> button : {Quest, Mail, Bingo, TodayCondition}) button->SetBadgeInfo(info);
    QTXForum->SetBadge(false);
}

void MainPageMenuTop::SetBadgeInfo(CHECK_TYPES type, bool isOn) {
    // Both kinds of achievement share the quest button: the plain kind switches its dot, the event
    // kind its event mark.
    if (type == CHECK_TYPES::ACHIEVEMENT) Quest->SetBadge(isOn);
    else if (type == CHECK_TYPES::EVENT_ACHIEVEMENT) Quest->SetEventIcon(isOn);
    else if (type == CHECK_TYPES::BINGO) Bingo->SetBadge(isOn);
    else if (Ref<AMenuButton> button = ButtonOfContent(type)) button->SetBadge(isOn);
    QTXForum->SetBadge(false);
}

Ref<MainQuestBtnController> MainPageMenuTop::GetMainQuestBtnController() const {
    return MainQuest ? MainQuest->GetObject().Get<MainQuestBtnController>() : nullptr;
}

void MainPageMenuTop::ShowMainQuest() {
    if (Ref<MainQuestBtnController> controller = GetMainQuestBtnController()) controller->SendQuestInfo();
}

} // namespace game
