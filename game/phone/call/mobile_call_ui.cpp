/*
 * Runs one call from opening to return. Show finds the group, keeps a copy and picks the call
 * type, and SetData starts the matching view. A voice call is left to its own view, which comes
 * back through OnClickBackCall or ReShow, while a video view is copied from a template, played,
 * reported through CMobileManager and destroyed here. The ends of a call meet in OnClickBackCall,
 * which lets the music guard go and opens the main screen.
 */
#include "game/phone/call/mobile_call_ui.h"
#include "engine/core/describe.h"
#include "engine/media/media_player.h"
#include "engine/ui/text.h"
#include "game/common/types/mobile_type.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/video_player_common.h"
#include "game/net/packet/is_granted.h"
#include "game/phone/call/mobile_video_call_ui.h"
#include "game/phone/call/mobile_voice_call_ui.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/popups/popup_mobile_notifications.h"
#include "game/shared_ui/hud/hud_manager.h"
#include <utility>

namespace game {

DESCRIBE(MobileCallUI, MobileUI, FIELD(UIObj, "UI"), FIELD(Name, "UI/Name"), FIELD(VoiceCallObj, "VoiceCall"),
         FIELD(VideoCallObj, "VideoCall"), FIELD(VideoCallTrs, "VideoCallTrs"));

void MobileCallUI::Show(const MobileAnswer& param) {
    Ref<CMobileCanvasManager> phone = CMobileCanvasManager::Instance();
    if (Ref<HUDManager> currencies = HUDManager::Instance(); currencies && currencies->IsHudActive()) currencies->Hide();
    phone->HideHUD();
    silence.emplace();
    MobileUI::Show(param);
    // Clears the state of the call before, including the flag that would make OnClickBackCall
    // below do nothing.
    Initialized();
    mParamInit = param.value_or(MobileParam());
    phone->isCompleteLoad = true;

    const MobileGroupDB* group = FindGroup();
    // FindGroup points into the parameter or the manager's list, so the screen works on a copy of
    // its own.
    if (group) mobileGroupDB = *group;
    if (!group || !mParamInit.callDB) return OnClickBackCall();
    CMobileManager::Instance().CurrentCall = group->GroupID;
    if (group->Type_ == MOBILE_TYPE::VOICE_CALL) curMobileCallType = MOBILECALLTYPE::VOICECALL;
    if (group->Type_ == MOBILE_TYPE::VIDEO_CALL) curMobileCallType = MOBILECALLTYPE::VIDEOCALL;
    SetData();
}

void MobileCallUI::Initialized() {
    CloseVideo();
    isBackButtonClick = false;
    curMobileCallType = MOBILECALLTYPE::NONE;
    mobileGroupDB = {};
}

void MobileCallUI::SetData() {
    Name->SetText(MobileMemberName(mobileGroupDB.Member));
    bool isVoice = curMobileCallType == MOBILECALLTYPE::VOICECALL;
    UIObj->SetActive(isVoice);
    VoiceCallObj->SetActive(isVoice);
    VideoCallTrs->SetActive(!isVoice);
    if (isVoice) StartVoiceCall();
    else StartVideoCall();
}

const MobileGroupDB* MobileCallUI::FindGroup() const {
    if (mParamInit.GroupDB) return &*mParamInit.GroupDB;
    const auto& calls = CMobileManager::Instance().mListCall;
    return calls ? calls->Find(mParamInit.gdid) : nullptr;
}

// The answer to a reset names no group, and a call that came from a notification is in no list.
void MobileCallUI::ReShow(MobileAnswer param) {
    if (!param) param = mParamInit;
    param->GroupDB = mobileGroupDB;
    // A count in the answer wins: with 1 held and 2 answered, the call restarts with 2, and
    // without one it stays at 1.
    param->GroupDB->ResetCnt = param->ResetCnt.value_or(mobileGroupDB.ResetCnt);
    Show(param);
}

void MobileCallUI::StartVoiceCall() { VoiceCallObj->SetData(mobileGroupDB, *mParamInit.callDB); }

void MobileCallUI::StartVideoCall() {
    const std::vector<MobileBaseDB>& lines = mParamInit.callDB->list;
    CResourceManager::Resource film = lines.empty() ? nullptr : CResourceManager::GetRourceData(lines.front().AttachFile);
    // Covers both a call without lines and a film that cannot be found; ReportVideoEnd may
    // therefore take the first line unchecked.
    if (!film) return OnClickBackCall();
    CMobileCanvasManager::Instance()->SetHUDCallEvent(this, &Self::OnClickBackCall);
    VideoPlayer_Common::Data request{.VideoPath = film->GetMoviePath(), .IsAutoPlay = true, .FileLocation = MediaPlace::Data};
    request.OnBack = {this, &Self::VideoPlayerEnd};
    // Backing out ends the call without a report, but a film that finishes is reported first, and
    // the screen closes after the reply.
    request.OnFinish = {this, [this] { reporting = UnlessRefused(*this, ReportVideoEnd()); }};
    Ref<Object> view = VideoCallObj->Copy(VideoCallTrs, VideoCallObj->GetName());
    view->SetActive(true);
    mobileVideoCallUI = view->Get<MobileVideoCallUI>();
    mobileVideoCallUI->Play(request);
}

Async<> MobileCallUI::ReportVideoEnd() {
    int seq = mParamInit.callDB->list.front().Seq;
    co_await CMobileManager::Instance().ReqMobileCallAction(mobileGroupDB, seq, CMobileManager::NoCallBranch, mobileGroupDB.ResetCnt, true);
    VideoPlayerEnd();
}

void MobileCallUI::CloseVideo() {
    reporting.Stop();
    // The reference is emptied before the view is torn down, so a nested call finds nothing to
    // close.
    Ref<MobileVideoCallUI> view = std::exchange(mobileVideoCallUI, {});
    if (!view) return;
    view->SetActive(false);
    view->GetObject().Destroy();
}

void MobileCallUI::VideoPlayerEnd() {
    CloseVideo();
    OnClickBackCall();
}

void MobileCallUI::OnClickBackCall() {
    // Several paths may end the same call, so the first one sets the flag and the rest return
    // here.
    if (std::exchange(isBackButtonClick, true)) return;
    CloseVideo();
    silence.reset();
    AskForStoreReviewAfter(mobileGroupDB.GroupID);
    CMobileCanvasManager::Instance()->Show(MOBILE_UI_TYPE::MAIN);
}

void MobileCallUI::EndCallInit() {
    // Also reached after OnClickBackCall has done this work; then both steps find nothing to do.
    silence.reset();
    if (Ref<MobileVideoCallUI> view = std::exchange(mobileVideoCallUI, {})) view->GetObject().Destroy();
}

void MobileCallUI::SetPaused(bool paused) {
    if (mobileVideoCallUI) mobileVideoCallUI->Control()->SetPaused(paused);
    else if (curMobileCallType == MOBILECALLTYPE::VOICECALL) VoiceCallObj->SetPaused(paused);
}

} // namespace game
