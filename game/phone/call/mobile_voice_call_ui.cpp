/*
 * Plays a voice call line by line and lets the player answer. CheckCallList is the hub: it plays
 * the lines already read, then moves unread ones over one at a time, then opens the choices, and
 * with none left reports the end or shows the result. A tap or an accepted choice leads back to
 * it. playCallList holds the lines played since SetData, so its size is the index of the next line
 * in the manager's mListCallRead. A refused report is remembered, so that the next exit leaves
 * without sending another.
 */
#include "game/phone/call/mobile_voice_call_ui.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/core/time.h"
#include "engine/scene/styles.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/media/voice_player.h"
#include "game/net/packet/packet_exception.h"
#include "game/phone/call/dressed_member.h"
#include "game/phone/call/mobile_call_ui.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/items/mobile_selected_item.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/mobile_param.h"
#include "game/phone/mobile_string_manager.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "game/shared_ui/player/popup_mobile_result.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

// How long a line without a voice stays before a tap may skip it.
constexpr double TouchDelaySeconds = 0.3;
// A longer subtitle scrolls.
constexpr int MaxSubtitleLines = 3;

#define SUBTITLE "UI/SubtitleObj/Scroll View/Viewport/Content/Subtitle"
DESCRIBE(MobileVoiceCallUI, Component, FIELD(objLoading, "", Optional), FIELD(TouchArea, "UI/TouchArea"), FIELD(ResetButton, "UI/BtnReset"),
         FIELD(EndCallButton, "UI/EndButton"), FIELD(CosmeticBGParent, "SafeArea/CosmeticTrs"), FIELD(CosmeticBGObj, "MemberPage"),
         FIELD(SubtitleObj, "UI/SubtitleObj"), FIELD(SubtitleBg, "UI/SubtitleObj/BG"), FIELD(SubtitleScroll, "UI/SubtitleObj/Scroll View"),
         FIELD(Subtitle, SUBTITLE), FIELD(subtitleButton, SUBTITLE), FIELD(TouchAlert, "UI/SubtitleObj/TouchAlert"),
         FIELD(TouchImg, "UI/SubtitleObj/TouchAlert/Icon"), FIELD(SelectUI, "UI/SelectUI"), FIELD(Selects, "UI/SelectUI/SafeArea/Selected"),
         FIELD(SelectedChildObj, "UI/SelectUI/Button"), FIELD(MemSubtitleBGColor), FIELD(userSubtitleBGColor));

static CMobileManager& Model() { return CMobileManager::Instance(); }

Ref<MobileCallUI> MobileVoiceCallUI::CallScreen() const { return GetObject().Parent().Get<MobileCallUI>(); }

void MobileVoiceCallUI::OnWake() {
    // The loading object belongs to the call screen, outside this component's own tree, so it is
    // looked up from the parent.
    objLoading = GetObject().Parent().Find("UI/Loading_Area");
    EndCallButton->Bind(this, &Self::OnEndTap, MediumRest);
    ResetButton->Bind(this, &Self::OnResetTap, MediumRest);
    TouchArea->Bind(this, &Self::SoundStopByTouch);
    subtitleButton->Bind(this, &Self::SoundStopByTouch);
}

void MobileVoiceCallUI::EndVoiceCallInit() {
    playCallList.clear();
    if (!Stage::IsQuitting()) CSoundManager::StopSound(SoundCategory::Voice);
}

void MobileVoiceCallUI::Init() {
    // Stops a request left from the earlier start, whose answer would otherwise change the new
    // call.
    request.Stop();
    curCallDB = {.Actor = MEMBER_TYPE::MEMBER_NONE};
    playCallList.clear();
    AddIntimacy = 0;
    _voicePlayer = {};
    wasReportRefused = false;
    SubtitleObj->SetActive(false);
    SetSelectData(false);
}

void MobileVoiceCallUI::SetBackGround(MEMBER_TYPE caller) { PlaceDressedMember(caller, CosmeticBGObj, CosmeticBGParent); }

void MobileVoiceCallUI::SetData(const MobileGroupDB& group, const MobileCallDB& call) {
    // Init comes first: it empties playCallList, so CheckCallList starts from the first read line.
    Init();
    groupDB = group;
    callDB = call;
    branchDB = call.branches;
    IsCompleted = call.Done == 1;
    CMobileCanvasManager::Instance()->SetHUDCallEvent(this, &Self::ExitVoiceCall);
    SetBackGround(group.Member);
    // Needs a call with choices that was reset before or is done. With BranchCnt 2, ResetCnt 0 and
    // Done 0 the button is hidden; Done 1 shows it.
    ResetButton->SetActive(call.BranchCnt >= 1 && (call.ResetCnt >= 1 || call.Done == 1));
    CheckCallList();
}

// Lines.

void MobileVoiceCallUI::CheckCallList() {
    isEnableTouch = false;
    layingOut.Stop();
    // With 2 read lines and 1 unread, the first two passes replay the read ones. The third finds 2
    // of 2 played and moves the unread line over, so the sizes compared again below are 2 and 3,
    // and it plays. The fourth goes on to the choices or the end.
    bool isReplaying = playCallList.size() < Model().mListCallRead.size();
    if (!isReplaying && !Model().mListCallUnRead.empty()) PlayUnReadList();
    if (playCallList.size() < Model().mListCallRead.size()) CheckSoundPlay();
    else if (branchDB && !branchDB->Branch.empty()) SetSelectData(true);
    else request = IsCompleted ? ShowResult() : SendEndPacket();
}

// Moves the first unread line to the heard ones, from where it is played.
void MobileVoiceCallUI::PlayUnReadList() {
    int seq = Model().mListCallUnRead.front().Seq;
    for (MobileBaseDB& line : callDB.list)
        if (line.Seq == seq) line.Read = 1;
    Model().SetCallSortdDB(callDB);
}

// Plays the next of the heard lines.
void MobileVoiceCallUI::CheckSoundPlay() {
    curCallDB = Model().mListCallRead[playCallList.size()];
    playCallList.push_back(curCallDB);
    ShowTouchAlert(false);
    ShowData();
}

// A voice that cannot be played is shown as a text line.
void MobileVoiceCallUI::ShowData() {
    bool hasVoice = curCallDB.AttachFile != 0 && CResourceManager::GetRourceData(curCallDB.AttachFile);
    _voicePlayer = hasVoice ? CSoundManager::PlayMobileSound(curCallDB.AttachFile, {this, &Self::EndSound}) : nullptr;
    isVoiceType = bool(_voicePlayer);
    // With a voice, the text waits for the voice player's caption callback; without one it shows
    // at once.
    if (isVoiceType) _voicePlayer->ShowCaption({this, &Self::ShowText});
    else ShowText();
}

void MobileVoiceCallUI::ShowText() {
    // A key of "0" means no text, just as an empty one does.
    bool hasText = !curCallDB.StringKey.empty() && curCallDB.StringKey != "0";
    SubtitleObj->SetActive(hasText);
    std::string text = hasText ? CMobileStringManager::GetString(curCallDB.StringKey) : "";
    Subtitle->SetText(Replaced(text, "{user}", MobileMemberName(MEMBER_TYPE::USER)));
    if (hasText) SetScriptUI(curCallDB.Actor);
    layingOut = AdjustTextScroll();
}

void MobileVoiceCallUI::SetScriptUI(MEMBER_TYPE speaker) {
    bool isPlayer = speaker == MEMBER_TYPE::USER;
    // Other speakers keep the colors of the line before.
    if (!isPlayer && !IsMember(speaker) && speaker != MEMBER_TYPE::MEMBER_QUELT) return;
    // The player's own line prompts for a tap at once; a member's voiced line does so from
    // EndSound.
    ShowTouchAlert(isPlayer);
    SubtitleBg->SetColor(isPlayer ? userSubtitleBGColor : MemSubtitleBGColor);
    Subtitle->SetColor(StyleColor(isPlayer ? "paper" : "phone-caption"));
    TouchImg->SetColor(StyleColor(isPlayer ? "paper" : "phone-text"));
}

Async<> MobileVoiceCallUI::AdjustTextScroll() {
    // The text gets a step to be laid out before its lines are counted. Three lines stay fixed,
    // four scroll.
    co_await FixedStep();
    bool isLong = Subtitle->LineCount() > MaxSubtitleLines;
    Subtitle->SetTouchable(isLong);
    SubtitleScroll->SetEnabled(isLong); // It would take the taps on a short text.
    SubtitleScroll->SetOffset({});
    co_await TouchDelay();
}

Async<> MobileVoiceCallUI::TouchDelay() {
    // A voiced line can be tapped away as soon as it is laid out.
    if (!isVoiceType) co_await Seconds(TouchDelaySeconds);
    isEnableTouch = true;
}

// The prompt's animation plays whenever it is shown.
void MobileVoiceCallUI::ShowTouchAlert(bool isShown) { TouchAlert->SetActive(isShown); }

void MobileVoiceCallUI::EndSound() {
    if (!_voicePlayer) return; // The player has gone on already.
    isEnableTouch = true;
    ShowTouchAlert(true);
}

void MobileVoiceCallUI::SoundStopByTouch() {
    if (!isEnableTouch) return;
    CSoundManager::PlayTouchSound();
    // Emptied before Close, so an EndSound that Close may set off returns without showing the
    // prompt.
    if (Ref<VoicePlayer> voice = std::exchange(_voicePlayer, {}); voice && voice->IsPlaying()) {
        CSoundManager::StopSound(SoundCategory::Effect);
        voice->Close();
    }
    CheckCallList();
}

void MobileVoiceCallUI::SetPaused(bool paused) {
    if (_voicePlayer && !paused) _voicePlayer->PlayPause(false);
}

// Choices.

void MobileVoiceCallUI::SetSelectData(bool isOpen) {
    ShowTouchAlert(!isOpen);
    EndCallButton->SetActive(!isOpen);
    Utility::DestroyAllChild(Selects);
    SelectUI->SetActive(isOpen);
    if (!isOpen) return;
    for (int i = 0; i < int(branchDB->Branch.size()); ++i) {
        Ref<MobileSelectedItem> row = MobileSelectedItem::Create(SelectedChildObj, Selects, i);
        row->BrancheInfo = branchDB->Branch[i];
        row->SetUI();
        row->GetObject().Get<Button>()->Bind(this, [this, i] { OnChoiceTap(i); }, LongRest);
    }
}

void MobileVoiceCallUI::OnChoiceTap(int index) {
    // A second tap while the answer is on its way would send another choice.
    if (request.IsRunning()) return;
    CSoundManager::PlayTouchSound();
    request = ClickSelected(index);
}

Async<MobileAnswer> MobileVoiceCallUI::SendAction(long seq, long branch, bool showLoading) {
    return Model().ReqMobileCallAction(groupDB, seq, branch, groupDB.ResetCnt, showLoading);
}

Async<> MobileVoiceCallUI::ClickSelected(int index) {
    for (Ref<MobileSelectedItem> row : Selects->AllInChildren<MobileSelectedItem>()) row->IsSelected(row->itemIndex == index);
    MobileParam answer;
    try {
        // Branches are numbered from 1 in the request, so the first row sends 1. An empty answer
        // leaves the defaults of MobileParam.
        answer = (co_await SendAction(branchDB->seq, index + 1, true)).value_or(answer);
    } catch (const PacketException&) {
        co_return; // The panel stays for another try.
    }
    // The next set of choices, or none, in which case CheckCallList moves on to the end once the
    // lines run out.
    branchDB = answer.ans;
    CMobileCanvasManager::Instance()->ShowIntimacyAni(answer.Get_Intimacy);
    IsCompleted = answer.Complete.value_or(IsCompleted);
    if (answer.callDB) callDB = *answer.callDB;
    SetSelectData(false);
    CheckCallList();
}

// The end.

Async<> MobileVoiceCallUI::SendEndPacket() {
    // The report carries the Seq of the last read line; with none read, the Seq of curCallDB
    // stands.
    if (!Model().mListCallRead.empty()) curCallDB = Model().mListCallRead.back();
    MobileAnswer answer;
    try {
        // Both guards end with the block, also when the request throws.
        MobileBusy busy;
        Shown loading(objLoading);
        // Asks for the common loading display only if the call screen has none of its own.
        answer = co_await SendAction(curCallDB.Seq, CMobileManager::NoCallBranch, !objLoading);
    } catch (const PacketException&) {
        wasReportRefused = true;
    }
    // Nothing came back, or the report was refused: the screen stays until the player ends the
    // call.
    if (!answer) co_return;
    IsCompleted = answer->Complete.value_or(IsCompleted);
    AddIntimacy = IntimacyGainOf(answer->rewardDB);
    if (IsCompleted) co_await ShowResult();
}

Async<> MobileVoiceCallUI::ShowResult() {
    co_await PhonePopups::ShowPopupMobileResult(groupDB.Member, CMemberManager::GetMemberData(groupDB.Member), "", AddIntimacy)->Answer();
    CallScreen()->OnClickBackCall();
}

void MobileVoiceCallUI::OnEndTap() {
    CSoundManager::PlayEffect(SE_BTN_Call_End);
    CSoundManager::StopSound(SoundCategory::Voice);
    ExitVoiceCall();
}

void MobileVoiceCallUI::ExitVoiceCall() {
    if (wasReportRefused) CallScreen()->OnClickBackCall();
    else request = SendExit();
}

Async<> MobileVoiceCallUI::SendExit() {
    try {
        MobileBusy busy;
        co_await SendAction(curCallDB.Seq, CMobileManager::NoCallBranch, true);
    } catch (const PacketException&) {
        wasReportRefused = true;
        // The call stays open after a refusal, and the next exit, from the HUD or the end button,
        // leaves at once.
        CMobileCanvasManager::Instance()->SetHUDCallEvent(this, &Self::ExitVoiceCall);
        co_return;
    }
    CallScreen()->OnClickBackCall();
}

// The paid reset.

void MobileVoiceCallUI::OnResetTap() {
    // The button also shows for a call that was reset and is not done yet; that one gets a notice
    // instead.
    if (callDB.Done == 1) resetting = Reset();
    else CPopupManager::ShowOneButton("Mobile_Request_Reset_Alert", "Common_OK");
}

// Runs in resetting, not in request: ReShow leads to Init, which stops request and would stop this
// routine midway.
Async<> MobileVoiceCallUI::Reset() {
    if (!co_await AskForReset()) co_return;
    MobileBusy busy;
    MobileAnswer restarted = co_await Model().ReqMobileReset(groupDB.GroupID, curCallDB.Actor);
    if (_voicePlayer) _voicePlayer->Close();
    CallScreen()->ReShow(restarted);
}

} // namespace game
