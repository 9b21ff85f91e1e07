/*
 * Runs one conversation from its opening to its result popup. Show ends the previous visit, takes
 * over the new parameters, lists the messages already read, and lets SetData choose between
 * offering replies, playing unread messages and ending the tutorial. Playing is a chain of
 * coroutines held in `playing`: ReSetSMSList marks a message as read in the manager,
 * SetRespReadSMS waits and shows it, and this repeats until a choice waits or nothing is unread.
 * The manager's read and unread lists are the shared state, and the rows are drawn straight from
 * the read list.
 */
#include "game/phone/sms/mobile_sms_ui.h"
#include "engine/core/describe.h"
#include "engine/core/stage.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "game/app/system/defines.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/media/voice_player.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/phone/frame/mobile_hud.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/popups/popup_mobile_tutorial.h"
#include "game/phone/sms/mobile_reply_panel.h"
#include "game/phone/sms/mobile_sms_item.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/shared_ui/player/popup_mobile_reset.h"
#include "game/shared_ui/player/popup_mobile_result.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include <utility>

namespace game {

// A message's times are given in tenths of a second.
constexpr double SecondsPerDelay = 0.1;
constexpr double ResultDelaySeconds = 2, RetrySeconds = 1;
constexpr const char *MemberMsgPrefab = "Item_SMS_Mebmer", *UserMsgPrefab = "Item_SMS_User";
// One spacer above the messages and one below, so 3 messages make 5 rows.
constexpr int SpacerCount = 2;
constexpr int TutorialChoiceSeq = 2;
constexpr float TutorialTipY = 760;

DESCRIBE(MobileSMSUI, MobileUI, FIELD(BgImg, "BG/BG"), FIELD(mLoopListView, "Messages"), FIELD(objLoading, "Loading"),
         FIELD(replies, "Reply"), FIELD(ResetButton, "Reset"));

static CMobileManager& Model() { return CMobileManager::Instance(); }

void MobileSMSUI::OnWake() {
    // Kept before FitList first moves the list, since later placements are worked out from this
    // one.
    _ScrollRectOrigin = mLoopListView->GetObject().GetPlacement();
    mLoopListView->Bind(this, &Self::RowAt);
    ResetButton->Bind(this, &Self::OnReset, LongRest);
    replies->SendTapped.Bind(this, &Self::OnSend);
    replies->Opened.Bind(this, &Self::OnPanelOpened);
    replies->isShowSelectedUI.BindChanges(this, &Self::OnPanelChanged);
    replies->Picked.Bind(this, [this] {
        // The tip goes away once a reply is picked, but only in a first play, where the
        // conversation is neither complete nor reset.
        if (overlay && !IsNotFirstEvent()) overlay->EnableTip(false);
    });
    BackgroundDownloadProgress::State().Bind(this, &Self::OnDownloadBarState);
    TutorialManager::Instance().SaveRefused.Bind(this, &Self::OnSaveRefused);
}

// A visit.

void MobileSMSUI::Show(const MobileAnswer& answer) {
    MobileUI::Show(answer);
    CMobileCanvasManager::Instance()->isCompleteLoad = true;
    music.emplace();
    // This has to come before the parameters are stored, because it clears mPrmInit and the
    // manager's current conversation.
    Initialized();
    mPrmInit = answer.value_or(MobileParam());
    Model().CurMemberType = mPrmInit.btid;
    Model().CurrentMobile = mPrmInit.gdid;
    // With `sub` set the messages are listed and nothing more: no header is set and nothing starts
    // to play.
    if (mPrmInit.sub == true) return ResetScroll();

    // An answer that lacks these values leaves the earlier ones standing.
    iComplete = mPrmInit.Complete.value_or(iComplete);
    iResetCnt = mPrmInit.ResetCnt.value_or(iResetCnt);
    // The count has to exceed 1: at 1 the button for past conversations is hidden, at 2 it is
    // shown. The next line hides it again during a first play outside the tutorial.
    if (mPrmInit.sms_prev_cnt) isShowPast = *mPrmInit.sms_prev_cnt > 1;
    if (!Model().IsTutorial() && !IsNotFirstEvent()) isShowPast = false;
    CMobileCanvasManager::Instance()->ShowIntimacyAni(mPrmInit.Get_Intimacy);
    SetHUD(mPrmInit);
    ResetButton->SetActive(IsNotFirstEvent());
    if (Sprite background = Utility::GetSprite(mPrmInit.BackGroundID)) BgImg->SetSprite(background);
    if (Model().IsTutorial()) TutorialManager::Instance().IsCanNotSkipTutorial = true;
    ResetScroll();
    SetData();
}

void MobileSMSUI::SetHUD(const MobileParam& param) {
    Ref<CMobileCanvasManager> phone = CMobileCanvasManager::Instance();
    Handler back = Handler::Of<int>(this, &Self::OnClickBackSMS);
    Handler past =
        Handler::Of<MEMBER_TYPE>(this, [this](MEMBER_TYPE member) { return UnlessRefused(*this, OnClickPastConversation(member)); });
    // A past conversation carries its own title, and its header offers the past list whatever
    // isShowPast says.
    if (param.PastTitle) phone->SetHUD(*param.PastTitle, MOBILE_UI_TYPE::SMS, param.btid, true, back, past);
    else phone->SetHUD(MOBILE_UI_TYPE::SMS, param.btid, isShowPast, back, past);
    if (Ref<MobileHUD> hud = phone->mMobileHUD()) hud->EnableBackKey(!Model().IsTutorial());
}

void MobileSMSUI::Initialized() {
    EndVisit();
    mPrmInit = {};
    Model().CurrentMobile = 0;
}

void MobileSMSUI::EndVisit() {
    // Only `playing` is stopped. Reset runs in `resetting` and comes through here when it calls
    // Show, so stopping that one would cut off the routine making the call.
    playing.Stop();
    if (CurVoiceObject) OnStopSound();
    if (overlay) DisableTutorial();
    replies->Withdraw();
    objLoading->SetActive(false);
    mLoopListView->SetCount(0);
    // `playing` may have been stopped in the middle of a typing wait, before SetRespReadSMS could
    // clear this itself.
    typingSeq = NoMessage;
    IsComplete = false;
    _rewardDB.reset();
}

void MobileSMSUI::Hide() {
    // The rows are drawn from the manager's lists, so the list view is emptied before those lists
    // are.
    Initialized();
    Model().InitSMSList();
    MobileUI::Hide();
}

void MobileSMSUI::OnDisable() {
    if (Stage::IsQuitting()) return;
    // OnStopSound is not used here, as it would also start the phone's background music while the
    // screen is going away.
    if (std::exchange(CurVoiceObject, {})) CSoundManager::StopSound(SoundCategory::Voice);
    music.reset();
}

// Nobody waits for the report: the screen has gone when its answer comes.
static Async<> ReportPosition(long gdid, int seq, int resetCount) {
    co_await IsGranted(Model().ReqSMSRead(gdid, seq, CMobileManager::NoSMSBranch, resetCount));
}

void MobileSMSUI::OnClickBackSMS() {
    // The position is reported only if the conversation has not ended in this visit. The manager
    // runs the report because this screen is about to be left.
    if (!IsComplete && !Model().mListSMSRead.empty())
        Model().RunWhileAlive(ReportPosition(mPrmInit.gdid, Model().mListSMSRead.back().Seq, iResetCnt));
    CMobileCanvasManager::Instance()->Show(MOBILE_UI_TYPE::MAIN);
}

// The list.

Component* MobileSMSUI::RowAt(int row) {
    const auto& messages = Model().mListSMSRead;
    // Row 1 holds message 0. If 2 messages are listed there are 4 rows; when a third is read but
    // not yet shown, row 3 would match index 2, yet as the last row it stays a spacer.
    int index = row - 1;
    // The last row is a spacer even while a message that has been read is waiting for its turn.
    if (index < 0 || index >= int(messages.size()) || row == mLoopListView->GetCount() - 1) {
        Component* spacer = mLoopListView->Take("SMSEmptydummy");
        spacer->GetObject().SetName(index < 0 ? "EmptyDummy TOP" : "EmptyDummy END");
        return spacer;
    }
    const MobileBaseDB& message = messages[index];
    auto* bubble = mLoopListView->Take<MobileSMSItem>(message.Actor == MEMBER_TYPE::USER ? UserMsgPrefab : MemberMsgPrefab);
    bubble->GetObject().SetName(Format("{0}_{1}_{2}", message.GroupID, message.Seq, int(message.Actor)));
    // The dots appear for the message whose number is in typingSeq, so changing that and calling
    // ResetScroll switches a bubble between dots and content.
    bubble->SetData(this, index, message.Seq == typingSeq);
    return bubble;
}

void MobileSMSUI::ResetScroll() {
    int messageCount = int(Model().mListSMSRead.size());
    // An empty conversation gets no rows at all, not even the spacers.
    mLoopListView->SetCount(messageCount == 0 ? 0 : messageCount + SpacerCount);
    ScrollToEnd();
}

void MobileSMSUI::ScrollToEnd() { mLoopListView->MoveTo(mLoopListView->GetCount() - 1); }

void MobileSMSUI::ResetScrollRefreshNot(int row) {
    mLoopListView->Resized(row);
    if (row >= mLoopListView->GetCount()) ScrollToEnd();
}

// Raises the list's bottom edge from where the layout has it.
void MobileSMSUI::FitList(float coveredHeight) {
    // Starting from the original placement keeps repeated calls from adding up.
    Placement place = _ScrollRectOrigin;
    place.size.y -= coveredHeight;
    // Moves the pivot so that the top edge stays put. With a height of 1000, a pivot of 0.5 and
    // 200 covered, the height becomes 800 and the position rises by 100: the top is where it was
    // and the bottom is 200 higher.
    place.position.y += coveredHeight * (1 - place.pivot.y);
    // An unchanged placement returns early, which leaves the player's scroll position alone.
    if (place == mLoopListView->GetObject().GetPlacement()) return;
    mLoopListView->GetObject().Place(place);
    ScrollToEnd();
}

void MobileSMSUI::OnDownloadBarState(BackgroundDownloadProgress::ProgressState state) {
    using enum BackgroundDownloadProgress::ProgressState;
    if (state != SHOW && state != HIDE) return;
    ProgressHeight = state == SHOW ? float(BackgroundDownloadProgress::MoveDelta()) : 0;
    // While the reply panel is open the height is only remembered. OnPanelOpened adds it to the
    // panel's own, and closing the panel applies it by itself.
    if (!replies->isShowSelectedUI) FitList(ProgressHeight);
}

// Playing.

void MobileSMSUI::SetData() {
    // A waiting choice comes before unread messages. With neither, an ordinary conversation just
    // stays on display, while the tutorial goes on to its result.
    if (SetBranch()) return;
    if (!Model().mListSMSUnRead.empty()) playing = UnlessRefused(*this, ReSetSMSList(NoMessage));
    else if (Model().IsTutorial()) playing = EndGame();
}

bool MobileSMSUI::SetBranch() {
    // A choice without branches counts as none, so playing goes on past it.
    const std::optional<MobileBranchDB>& choice = Model().GetLocalSMSBranchInfo();
    if (!choice || choice->Branch.empty()) return false;
    replies->SetSelectData(*choice, IsTutorialChoice());
    return true;
}

void MobileSMSUI::OnSend() {
    // The panel counts from 0 and the read request from 1: the first reply is sent as branch 1.
    int branch = replies->SelectedIndex + 1;
    if (IsTutorialChoice()) DisableTutorial();
    replies->Withdraw();
    playing = UnlessRefused(*this, SendReply(branch));
}

Async<> MobileSMSUI::SendReply(int branch) {
    // A copy, since the manager's choice may change while the request is under way. OnSend gets
    // here only from a panel that SetBranch has filled, so there is a choice to read.
    MobileBranchDB choice = *Model().GetLocalSMSBranchInfo();
    int grade = 0;
    // A local choice is settled in the manager without asking the server, so its grade stays 0.
    if (choice.DialogueType == CMobileManager::LocalChoice) {
        Model().NotServerReqSMSRead(choice.GroupID, choice.seq);
    } else {
        MobileAnswer answer;
        try {
            answer = co_await ReadOnServer(choice.GroupID, choice.seq, branch);
        } catch (const PacketException&) {
            SetBranch(); // The player may try again; the tutorial has no other way on.
            co_return;
        }
        if (!answer) co_return;
        grade = answer->Get_Intimacy;
    }
    // SetRespReadSMS finishes first, and the number it returns tells ReSetSMSList which message
    // was shown last.
    if (!Model().mListSMSRead.empty()) co_await ReSetSMSList(co_await SetRespReadSMS(grade));
}

Async<MobileAnswer> MobileSMSUI::ReadOnServer(long gdid, int seq, int branch) {
    Shown loading(objLoading);
    MobileAnswer answer = co_await Model().ReqSMSRead(gdid, seq, branch, iResetCnt);
    // EndGame takes the reward from here. A later answer replaces an earlier one, and an empty
    // answer changes nothing.
    if (answer) _rewardDB = answer->rewardDB;
    co_return answer;
}

// A message that is on screen already is not typed again.
Async<int> MobileSMSUI::SetRespReadSMS(int grade) {
    MobileSMSDB::Message message = Model().mListSMSRead.back();
    bool isPlayer = message.Actor == MEMBER_TYPE::USER;
    double globalDelay = isPlayer ? 0 : double(CDefines::GetConfigureValue(CONFIGURE_TYPE::MOBILE_SMS_GLOBAL_DELAYTIME));
    // The general pause applies to members but not to the player. A general 5 and the message's
    // own 10 make 15 tenths, a wait of 1.5 seconds.
    co_await Seconds((globalDelay + message.MemberDelayTime) * SecondsPerDelay);

    CMobileCanvasManager::Instance()->ShowIntimacyAni(grade);
    // The list is up to date when it has a row for every read message plus the two spacers.
    bool isListed = mLoopListView->GetCount() == std::ssize(Model().mListSMSRead) + SpacerCount;
    // The flag is taken first, so it is cleared whether or not the message is listed already.
    if (!std::exchange(Model().IsReadListChagned, false) && isListed) co_return message.Seq;
    if (!isPlayer && message.DelayTime > 0) {
        // Set before ResetScroll so that the new row is built with dots. After the wait it is
        // cleared, and the ResetScroll at the end builds the row again with the message itself.
        typingSeq = message.Seq;
        ResetScroll();
        co_await Seconds(message.DelayTime * SecondsPerDelay);
        typingSeq = NoMessage;
        CSoundManager::PlayEffect(UI_Common_Button_S);
    }
    ResetScroll();
    co_return message.Seq;
}

Async<> MobileSMSUI::ReSetSMSList(int shownSeq) {
    while (!SetBranch()) {
        if (Model().mListSMSUnRead.empty()) {
            // If this run has shown no message there is nothing to close, so a finished
            // conversation that is opened again sends no closing read.
            if (shownSeq != NoMessage) co_await CloseConversation(shownSeq);
            co_return;
        }
        MobileBaseDB next = Model().mListSMSUnRead.front();
        // If the message just shown is still at the front of the unread list, going on would play
        // it over and over.
        if (next.Seq == shownSeq) co_return;
        // SetRespReadSMS shows the last message of the read list, so this one has to be marked as
        // read first.
        Model().NotServerReqSMSRead(next.GroupID, next.Seq);
        shownSeq = co_await SetRespReadSMS(0);
    }
}

Async<> MobileSMSUI::CloseConversation(int lastSeq) {
    MobileAnswer closing = co_await SendClosingRead(lastSeq);
    if (!closing) co_return;
    CMobileCanvasManager::Instance()->ShowIntimacyAni(closing->Get_Intimacy);
    co_await EndGame();
}

// The tutorial's conversation has no back button, so there a refused read is sent again once the player has closed its message.
Async<MobileAnswer> MobileSMSUI::SendClosingRead(int lastSeq) {
    for (;;) {
        try {
            co_return co_await ReadOnServer(mPrmInit.gdid, lastSeq, CMobileManager::NoSMSBranch);
        } catch (const PacketException&) {
            if (!Model().IsTutorial()) throw;
        }
        // C++ allows no co_await inside a catch handler, so the wait before the next attempt
        // stands after it.
        co_await Seconds(RetrySeconds);
        co_await Until([] { return !CPopupManager::HasErrorPopup() && !CPopupManager::HasSomePopup(); });
    }
}

Async<> MobileSMSUI::EndGame() {
    // From here on the back button sends no position report, and a refused save can bring the
    // result popup back.
    IsComplete = true;
    // iComplete still holds its value from the start of the visit, so a conversation finished for
    // the first time keeps both buttons hidden.
    isShowPast = isShowPast && IsNotFirstEvent();
    ResetButton->SetActive(IsNotFirstEvent());
    co_await Seconds(ResultDelaySeconds);
    co_await Until([this] { return !resetting.IsRunning(); }); // The player may be about to start the conversation over.
    MEMBER_TYPE member = mPrmInit.btid;
    co_await PhonePopups::ShowPopupMobileResult(member, CMemberManager::GetMemberData(member), "", IntimacyGainOf(_rewardDB))->Answer();
    Ref<CMobileCanvasManager> phone = CMobileCanvasManager::Instance();
    // A true result ends the routine here, and the ordinary way back below is skipped.
    if (phone->EndTutorial700(false, true)) co_return;
    CPopupManager::RemoveAllPopup();
    phone->ShowPreUI(); // A video or the past list would take the step back for itself.
    phone->BackEventProcess();
}

// The reply panel, and the tutorial that points at it.
bool MobileSMSUI::IsTutorialChoice() const {
    const std::optional<MobileBranchDB>& choice = Model().GetLocalSMSBranchInfo();
    return Model().IsTutorial() && choice && choice->seq == TutorialChoiceSeq;
}

void MobileSMSUI::OnPanelChanged(bool isOpen) {
    if (!isOpen) return FitList(ProgressHeight);
    // The overlay is made once: opening the panel again finds it and leaves it as it is.
    if (!IsTutorialChoice() || overlay) return;
    TutorialManager::Instance().IsCanNotSkipTutorial = false;
    overlay = PhonePopups::ShowPopupMobileTuto({this, [] { CMobileCanvasManager::Instance()->EndTutorial700(true, true); }});
    overlay->UseDimm(true);
    overlay->KeepUncovered(replies->Sheet());
}

void MobileSMSUI::OnPanelOpened() {
    // The list has to clear both the download bar and the replies: 60 and 300 raise its bottom
    // edge by 360.
    FitList(ProgressHeight + replies->Sheet()->Find("Replies")->GetSize().y);
    if (!overlay) return;
    overlay->SetTipType(PopupMobileTutorial::MobileTutoTipType::WHITE);
    overlay->SetTip(GetString("Tuto_Mobile_String_001"), TutorialTipY, PopupMobileTutorial::EdgeType::CENTER);
}

void MobileSMSUI::DisableTutorial() {
    TutorialManager::Instance().IsCanNotSkipTutorial = false;
    CPopupManager::RemovePopup(std::exchange(overlay, {}));
}

// The result popup's button is the only way to save the step, so it comes again.
void MobileSMSUI::OnSaveRefused() {
    if (IsComplete && Model().IsTutorial()) playing = EndGame();
}

// Voices.

Async<> MobileSMSUI::ToggleVoice(long resourceId) {
    auto isPlaying = [this] { return CurVoiceObject && CurVoiceObject->IsPlaying(); };
    // Tapping B while A plays stops A here, and after the next frame nothing is playing, so B
    // starts. Tapping A while A plays passes this by and stops at the second check.
    if (CMobileCanvasManager::IsReady() && isPlaying() && CurVoiceObject->CurrentResourceId() != resourceId)
        CSoundManager::VoicePlayerStop();
    co_await NextFrame();
    // The screen may have been hidden during that frame, and a voice must not start on it then.
    if (!GetObject().IsActive()) co_return;
    if (isPlaying()) {
        OnStopSound();
        co_return;
    }
    if (!CResourceManager::GetRourceData(resourceId)) co_return;
    CurVoiceObject = CSoundManager::PlayMobileSound(resourceId, {this, &Self::OnStopSound});
}

void MobileSMSUI::OnStopSound() {
    // The reference is emptied before the stop, so a call that comes back here in the meantime
    // does not stop the voice again.
    if (std::exchange(CurVoiceObject, {})) CSoundManager::StopSound(SoundCategory::Voice);
    CSoundManager::PlayBGMSound(SoundLocationType::MOBILE);
}

void MobileSMSUI::SetPaused(bool paused) {
    // Only the return from a pause reaches the voice; going into one does nothing here.
    if (CurVoiceObject && !paused) CurVoiceObject->PlayPause(false);
}

// The paid reset.

void MobileSMSUI::OnReset() {
    const std::optional<MobileBranchDB>& choice = Model().GetLocalSMSBranchInfo();
    // A conversation with unread messages or an open choice is still in progress, and the tap
    // brings up a notice instead of a reset.
    bool isRunning = !Model().mListSMSUnRead.empty() || (choice && !choice->Branch.empty());
    if (isRunning) CPopupManager::ShowOneButton("Mobile_Request_Reset_Alert", "Common_OK");
    else resetting = Reset();
}

Async<> MobileSMSUI::Reset() {
    MobileParam shown = mPrmInit;
    // Asks once more when an earlier restart has not been played to its end, for example with
    // ResetCnt at 2 and Complete false.
    if (!shown.Complete.value_or(false) && shown.ResetCnt.value_or(0) > 0) {
        if (!co_await CPopupManager::ShowTwoButton("Mobile_Selection_Reset_Check_Message", "Common_Cancel", "Common_OK")->Confirmed())
            co_return;
    }
    if (!co_await AskForReset()) co_return;
    MobileAnswer restarted = co_await Model().ReqMobileReset(shown.gdid, shown.btid);
    if (!restarted) co_return;
    // The member, conversation, background and title are carried over from the visit on screen, so
    // that Show opens the same conversation again.
    restarted->btid = shown.btid;
    restarted->gdid = shown.gdid;
    restarted->BackGroundID = shown.BackGroundID;
    restarted->PastTitle = shown.PastTitle;
    Show(restarted);
}

// Past conversations.

Async<> MobileSMSUI::OnClickPastConversation(MEMBER_TYPE member) {
    // The panel expects the manager to hold page 0 when it opens, so this request has to finish
    // first.
    co_await Model().ReqSMSGroupList(member, 0);
    if (!GetObject().IsActive()) co_return;
    CMobileCanvasManager::Instance()->Show(MOBILE_POPUP_UI::SMS_PAST_CONVERSATION,
                                           MobileParam{.btid = member, .CurGroupID = mPrmInit.gdid});
}

void MobileSMSUI::ShowPastConversation(const MobileGroupDB& group, MobileParam pastData) {
    pastData.btid = group.Member;
    pastData.gdid = group.GroupID;
    // This title is what makes SetHUD choose the header for a past conversation.
    pastData.PastTitle = GetString(group.Title);
    Show(pastData);
}

} // namespace game
