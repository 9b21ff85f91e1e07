/*
 * Runs the title's notice, buttons and login touch. Initialize binds the handlers and starts a
 * watcher that looks at the first download in each frame and switches the notice while
 * touch-to-start is off. EnablePressTouchObject then takes over: it sets isEnablePressAnyKey,
 * which silences the watcher and lets OnTouchToStart connect. The pictures are left to the
 * MemberPanelRoller, and FinishCanvas stops both it and the watcher.
 */
#include "game/launcher/title/auth_canvas_manager.h"
#include "engine/input/pointer.h"
#include "engine/text/utf.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/app/helpers/sarvi_version_def.h"
#include "game/data/resources/strings.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/launcher/launcher_canvas_manager.h"
#include "game/launcher/launcher_manager.h"
#include "game/launcher/login/auth_manager.h"
#include "game/launcher/title/download_commands.h"
#include "game/launcher/title/member_panel_roller.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/patch/launcher/first_patch_download_progress.h"
#include "game/patch/queue/download_texts.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_sdk.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/ui/openers/common_popups.h"

namespace game {

DESCRIBE(CAuthCanvasManager, Component, FIELD(memberPanels, "Auth/Panels"), FIELD(pressTouchObject, "Auth/Touch"),
         FIELD(AlertObject, "Auth/Safe/Notice"), FIELD(AlertTextTextObject, "Auth/Safe/Notice/Text"),
         FIELD(companyTextObject, "Auth/Safe/Company"), FIELD(TextServer, "Auth/Safe/SystemText"),
         FIELD(btnLinkObject, "Auth/Safe/Menu/Link"), FIELD(deleteDownloadDataButton, "Auth/Safe/Menu/Delete"),
         FIELD(resourcesValidationButton, "Auth/Safe/Menu/Check", Optional), FIELD(BtnReplayIntro, "Auth/Safe/Replay"),
         FIELD(replayReason, "Auth/Safe/Replay/Reason"), FIELD(loading_tip_object, "Auth/Safe/Tip"),
         FIELD(holletPasswordObj, "Auth/Password"), FIELD(holletPasswordInput, "Auth/Password/Box/Input"),
         FIELD(SendPasswordButton, "Auth/Password/Box/Buttons/Send"));

static constexpr float FadeInSeconds = 2;

// Both lines start blank and hidden. InitBottomText shows the company's, while Initialize only
// fills in the version and EnablePressTouchObject reveals it.
void CAuthCanvasManager::OnWake() {
    for (Ref<Text> text : {companyTextObject, TextServer}) {
        text->SetText("");
        text->SetActive(false);
    }
    SendPasswordButton->Bind(this, &Self::SendPacket_HolletDayOnePassword);
}

void CAuthCanvasManager::Initialize() {
    DisablePressTouchObject();
    TextServer->SetText(SarviVersionDEF::GetAppVersion());

    BtnReplayIntro->SetActive(false);
    BtnReplayIntro->Bind(this, &Self::ReplayIntro);
    firstPatchWatcher = WatchFirstPatch();

    pressTouchObject->down.Bind(this, &Self::OnTouchToStart);
    btnLinkObject->down.Bind(this, &Self::OnAccountLink);
    deleteDownloadDataButton->Bind(this, [] { return DeleteDownloadData(); });
    // The layout may lack this button, since its field is Optional, so each use tests it for null.
    if (resourcesValidationButton) resourcesValidationButton->Bind(this, [] { return ValidateResources(); });

    CCorvaneSDK::ShowTermsOfServiceCOPPA();
}

void CAuthCanvasManager::FinishCanvas() {
    memberPanels->Release();
    firstPatchWatcher.Stop();
    isEnablePressAnyKey = false;
    TextServer->SetActive(false);
}

void CAuthCanvasManager::StartRollingMemberPanel() { memberPanels->StartRolling(); }

void CAuthCanvasManager::MemberPanelOperationStatus(bool advance) {
    if (advance) memberPanels->ChangeMemberPanelStatus();
    else memberPanels->StopCrossFade();
}

void CAuthCanvasManager::InitBottomText() {
    companyTextObject->SetText(GetString("Landing_UI_002"));
    companyTextObject->SetActive(true);
}

void CAuthCanvasManager::ShowAlertObject(bool shown) {
    // A repeated call changes nothing, so a fade that is under way does not start again.
    if (AlertObject->IsActiveSelf() == shown) return;
    AlertObject->SetActive(shown);
    if (shown) {
        AlertTextTextObject->FadeTo(1, FadeInSeconds, Ease::Linear);
    } else {
        // The fade has to stop first, or its next step would raise the alpha again. From 0, the
        // next showing fades in from nothing.
        Tween::StopAll(AlertTextTextObject->ObjectRef());
        AlertTextTextObject->SetAlpha(0);
    }
}

void CAuthCanvasManager::SetLoadingTipStatus(bool shown) { loading_tip_object->SetActive(shown); }

// Returns what appears with touch-to-start. Each has a Group, so that a button's icon and caption fade with it.
std::vector<Ref<Object>> CAuthCanvasManager::FadingElements() const {
    std::vector<Ref<Object>> elements{pressTouchObject->ObjectRef(), btnLinkObject->ObjectRef(), deleteDownloadDataButton->ObjectRef()};
    if (resourcesValidationButton) elements.push_back(resourcesValidationButton->ObjectRef());
    return elements;
}

void CAuthCanvasManager::DisablePressTouchObject() {
    for (Ref<Object> element : FadingElements()) {
        // As with the notice, a fade still running would undo the alpha of 0.
        Tween::StopAll(element);
        element->Get<Group>()->SetAlpha(0);
        element->SetActive(false);
    }
    ShowAlertObject(false);
}

void CAuthCanvasManager::EnablePressTouchObject() {
    CompleteCoverAnimation();
    TextServer->SetActive(true);
}

void CAuthCanvasManager::CompleteCoverAnimation() {
    ShowAlertObject(true);
    // From here the watcher leaves the notice alone, so it stays up even if the download ends.
    // Touches count at once, not after the two seconds of fading.
    isEnablePressAnyKey = true;
    for (Ref<Object> element : FadingElements()) {
        element->SetActive(true);
        element->Get<Group>()->FadeTo(1, FadeInSeconds, Ease::Linear);
    }
}

// While the first download runs behind the title, the notice shows, and a new player may replay the prologue.
Async<> CAuthCanvasManager::WatchFirstPatch() {
    // Empty equals neither true nor false, so the first known progress counts as a change.
    std::optional<bool> wasDownloading;
    for (;; co_await NextFrame()) {
        // The continue still waits for the next frame, because the wait is the loop's step.
        if (isEnablePressAnyKey || CLauncherManager::GetLauncherState() == LAUNCHER_MGR_STATE::LANDING_INTRO) continue;
        float progress = FirstPatchDownloadProgress::Progress();
        bool isDownloading = progress < 1;
        replayReason->SetText(GetString("Download_UI_014") + " " + DownloadPercentText(progress));
        // A progress of 0 or less switches nothing. With 0, 0.4, 0.5 and 1 in turn, the notice
        // appears at 0.4, only the percentage changes at 0.5, and the notice goes at 1.
        if (progress <= 0 || wasDownloading == isDownloading) continue;
        wasDownloading = isDownloading;
        ShowAlertObject(isDownloading);
        if (!CPlayer::Instance().isFirstPlayUser) continue;
        BtnReplayIntro->SetActive(isDownloading);
        // For a first-time player the watcher ends with the download; for others it goes on until
        // FinishCanvas stops it.
        if (!isDownloading) co_return;
    }
}

Async<> CAuthCanvasManager::OnTouchToStart() {
    // The flag is tested first, so an early touch does not connect. If Connect returns false,
    // nothing more happens and the flag stays set for another touch.
    if (!isEnablePressAnyKey || !co_await CAuthManager::Instance()->Connect()) co_return;
    if (CPlayer::GetCoppaState() == COPPA_STATUS::ADULT) CInappAdsManager::InitilizeAds();
}

void CAuthCanvasManager::OnAccountLink() {
    CSoundManager::PlayTouchSound();
    if (!CAuthManager::IsConnecting()) CommonPopups::ShowPopupAccountLink();
}

void CAuthCanvasManager::ReplayIntro() {
    Ref<CLauncherCanvasManager> canvas = GetObject().InParents<CLauncherCanvasManager>();
    Ref<CLauncherLandingIntro> intro = canvas->GetLandingIntro();
    // Set-up is skipped if the landing intro has already been through it.
    if (!intro->IsInit) intro->Initialized();
    intro->SetActive(true);
    // The flag goes in before the step, so that SetStateValue already finds it set.
    intro->IsReplayIntroMovie = true;
    intro->SetStateValue(LANDING_INTRO_STEP::OPENNING);
    canvas->SetAuthObject(false);
}

// The button is dead until this ends, and can be pressed again after a refusal.
Async<> CAuthCanvasManager::SendPacket_HolletDayOnePassword() {
    CS_DAILYPWD request{.pwd = std::string(Trimmed(holletPasswordInput->GetText()))};
    // Only a granted password closes the box and enables touch-to-start.
    if (!co_await IsGranted(Send(request))) co_return;
    holletPasswordObj->SetActive(false);
    EnablePressTouchObject();
}

} // namespace game
