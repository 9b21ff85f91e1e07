/*
 * Draws the phone's header from the state that it is handed, and passes its button taps on. SetUI
 * keeps that state, because the past button reads its handler and member from it later. Back
 * handlers go to the canvas manager, and the back button asks that manager to go back.
 */
#include "game/phone/frame/mobile_hud.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/types/tutorial_step.h"
#include "game/media/sound_manager.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/player_popups.h"

namespace game {

DESCRIBE(MobileHUD, Component, FIELD(mObjBase, "base"), FIELD(mObjBg, "base/Bg"), FIELD(mTxtSubject, "base/title/txtSubject"),
         FIELD(mBtnBack, "base/btnBack"), FIELD(mBtnFriendly, "base/BtnFriendly"), FIELD(mBtnPastConversation, "base/BtnPastSMS"));

void MobileHUD::Init() {
    mBtnBack->Bind(this, &Self::OnBack);
    mBtnFriendly->Bind(this, &Self::OnFriendly);
    mBtnPastConversation->Bind(this, &Self::OnPast);
}

void MobileHUD::OnFinish() {
    HudParam = {};
    if (mTxtSubject) mTxtSubject->SetText("");
}

void MobileHUD::SetClickEvent(const Handler& back) { CMobileCanvasManager::Instance()->SetClickEvent(back); }

void MobileHUD::SetUI(const MobileHUDParam& state) {
    SetActive(true);
    EnableBackKey(true);
    HudParam = state;
    SetClickEvent(state.back);
    mTxtSubject->SetText(state.Title);
    // Other screen types leave the background, the friendship button and the past button as they
    // were.
    if (state.MobileUIType == MOBILE_UI_TYPE::SNS || state.MobileUIType == MOBILE_UI_TYPE::SMS) {
        // An SMS state with a member is an open conversation; one without is the tab, which shows
        // the friendship button and the background as the feed does.
        bool isConversation = state.MobileUIType == MOBILE_UI_TYPE::SMS && state.Member != MEMBER_TYPE::MEMBER_NONE;
        EnableFriendly(!isConversation);
        mObjBg->SetActive(!isConversation);
        mBtnPastConversation->SetActive(isConversation && state.IsPastSMS);
    }
    // This check comes last so that it overrides the buttons switched on above: before the phone's
    // tutorial step the player gets neither back nor friendships.
    if (TutorialManager::Instance().CurrentStep >= TutorialSteps::PhoneHome) return;
    EnableBackKey(false);
    EnableFriendly(false);
}

void MobileHUD::EnableBackKey(bool isShown) { mBtnBack->SetActive(isShown); }

void MobileHUD::EnableFriendly(bool isShown) { mBtnFriendly->SetActive(isShown); }

Ref<Object> MobileHUD::GetBackBtn() const { return mBtnBack->ObjectRef(); }

void MobileHUD::OnClickPastConversation() { CMobileCanvasManager::Instance()->ShowPreUI(); }

void MobileHUD::OnBack() {
    if (!CMobileCanvasManager::IsReady()) return;
    CSoundManager::PlayTouchSound();
    CMobileCanvasManager::Instance()->BackEventProcess();
}

void MobileHUD::OnFriendly() {
    if (!CMobileCanvasManager::IsReady()) return;
    CSoundManager::PlayTouchSound();
    PlayerPopups::ShowPopupIntimacyList();
}

// The handler receives a pointer into HudParam, so a later SetUI changes the member it sees.
Async<> MobileHUD::OnPast() { return HudParam.past ? HudParam.past(&HudParam.Member) : Async<>(); }

} // namespace game
