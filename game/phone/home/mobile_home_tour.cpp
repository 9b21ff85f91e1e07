/*
 * Leads the player through the home screen as one coroutine. OnThreadsLoaded starts it once the
 * threads have come, and each Tapped event, raised by the overlay popup, lets Play go on to its
 * next step. A step sets the overlay's tip and may highlight copies of a tab or a row there. The
 * last step binds the copied back button, which ends the tutorial.
 */
#include "game/phone/home/mobile_home_tour.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "game/common/types/member_type.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/phone/frame/mobile_hud.h"
#include "game/phone/home/mobile_main_ui.h"
#include "game/phone/home/mobile_scroll_sms_item.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/settings/mobile_notifications_wait.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {
using Edge = PopupMobileTutorial::EdgeType;

DESCRIBE(MobileHomeTour, Component, FIELD(home, "."));

// The PhoneHome step itself already counts as done.
static bool IsDue() { return TutorialManager::Instance().CurrentStep < TutorialSteps::PhoneHome; }

static std::string TipWithName(const char* key) { return Format(GetString(key), MobileMemberName(MEMBER_TYPE::USER)); }

void MobileHomeTour::InitTutorial() { CMobileManager::Instance().IsMainTuto = IsDue(); }

void MobileHomeTour::Restart() {
    // The coroutine stops first, so that no step runs on with highlights that are then destroyed.
    playing.Stop();
    _tutoState = MobileTutorial::NONE;
    ClearHighlights();
}

void MobileHomeTour::OnThreadsLoaded() {
    // Threads may be loaded again during a tour, and the state keeps that from starting a second
    // one.
    if (IsDue() && _tutoState == MobileTutorial::NONE) playing = Play();
}

Async<> MobileHomeTour::Play() {
    _tutoState = MobileTutorial::SMS;
    SetTutorial(TipWithName("Tuto_Mobile_String_002"));
    mTutoPop->SetEdge(Edge::NONE);
    co_await Tapped;
    ShowThreads();
    co_await Tapped;
    ShowTab(MobileTutorial::CALL, "Tuto_Mobile_String_004", Edge::CENTER);
    co_await Tapped;
    ShowTab(MobileTutorial::SNS, "Tuto_Mobile_String_005", Edge::RIGHT);
    co_await Tapped;
    // The next tip belongs to no tab, so the last tab's copy has to go.
    ClearHighlights();
    SetTutorial(GetString("Tuto_Mobile_String_007"));
    co_await Tapped;
    ShowBackButton();
}

void MobileHomeTour::SetTutorial(const std::string& tip) {
    Ref<MobileHUD> hud = CMobileCanvasManager::Instance()->mMobileHUD();
    hud->EnableBackKey(false);
    hud->EnableFriendly(false);
    // An overlay that is still open is reused; otherwise its popup type is cleared before a new
    // one opens.
    if (!CPopupManager::IsOpen(mTutoPop)) {
        CPopupManager::RemovePopupType(POPUP_TYPE::MOBILE_TUTORIAL_POPUP);
        mTutoPop = PhonePopups::ShowPopupMobileTuto({this, [] { CMobileCanvasManager::Instance()->EndTutorial800(true, true); }});
        mTutoPop->GetObject().GetOrAdd<MobileNotificationsWait>();
    }
    mTutoPop->SetSkipType(PopupMobileTutorial::mobileSkipType::WHITE);
    mTutoPop->UseDimm(true);
    mTutoPop->SetTip(tip);
    mTutoPop->SetTipType(PopupMobileTutorial::MobileTutoTipType::BLACK);
    mTutoPop->SetTabAct({this, [this] { Tapped(true); }});
}

void MobileHomeTour::ShowThreads() {
    SetTutorial(TipWithName("Tuto_Mobile_String_003"));
    mTutoPop->SetEdge(Edge::LEFT);
    // The list may be empty, and then only the tab is highlighted.
    if (Ref<Object> first = home->FirstShownRow()) {
        ObjTutoSMS = mTutoPop->Highlight(first);
        Ref<MobileScrollSMSItem> copy = ObjTutoSMS->Get<MobileScrollSMSItem>();
        // The copy is filled from the front thread, which matches the first shown row because
        // SetSMS moved the list to its top.
        copy->SetDB(CMobileManager::Instance().ListTopDB.front());
        copy->SetItem();
        copy->EnableBG(true);
    }
    ObjTutoButton = mTutoPop->Highlight(home->TabOf(MOBILE_UI_TYPE::SMS));
}

void MobileHomeTour::ShowTab(MobileTutorial state, const char* tipKey, Edge edge) {
    _tutoState = state;
    MOBILE_UI_TYPE tab = state == MobileTutorial::CALL ? MOBILE_UI_TYPE::CALL : MOBILE_UI_TYPE::SNS;
    ClearHighlights();
    home->SetTab(tab);
    // SetTutorial follows SetTab so that the header buttons end up hidden even if the change of
    // tab showed them.
    SetTutorial(TipWithName(tipKey));
    mTutoPop->SetEdge(edge);
    ObjTutoButton = mTutoPop->Highlight(home->TabOf(tab));
}

void MobileHomeTour::ShowBackButton() {
    SetTutorial(GetString("Tuto_Mobile_String_008"));
    Ref<MobileHUD> hud = CMobileCanvasManager::Instance()->mMobileHUD();
    // SetTutorial has just hidden the back button, so it must be shown again before it is copied.
    hud->EnableBackKey(true);
    ObjTutoButton = mTutoPop->Highlight(hud->GetBackBtn());
    ObjTutoButton->Get<Group>()->SetTouchable(true);
    ObjTutoButton->Find("icon")->SetActive(false);
    mTutoPop->SetBackEffect(ObjTutoButton);
    mTutoPop->SetTargetEffect(ObjTutoButton);
    ObjTutoButton->Get<Button>()->Bind(this, [this] {
        mTutoPop->HideBackEffect();
        ObjTutoButton->Find("icon")->SetActive(true); // It stays on screen if the save is refused.
        CMobileCanvasManager::Instance()->EndTutorial800(false, true);
    });
}

void MobileHomeTour::ClearHighlights() {
    for (Ref<Object> copy : {ObjTutoButton, ObjTutoSMS})
        if (copy) copy->Destroy();
}

} // namespace game
