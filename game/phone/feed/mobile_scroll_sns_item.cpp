/*
 * Shows one post of the feed and takes the player through commenting on it. SetDB only stores the
 * post; SetItem then fills the row from it, and UpdateComments later refreshes just the comment
 * part from the model. Opening the box lists the options, a choice comes back through OnSelected,
 * and OnOk sends it and shows the result. After each change of height the list must measure the
 * row again before it is scrolled. Rows are reused for other posts, so work that outlasts an await
 * goes by the list and the index.
 */
#include "game/phone/feed/mobile_scroll_sns_item.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/scroll_view.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/phone/feed/mobile_article_view.h"
#include "game/phone/feed/mobile_comment_btn_ctrl.h"
#include "game/phone/feed/mobile_comment_list_ctrl.h"
#include "game/phone/feed/mobile_common_wirte.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/player/state/member_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/player/popup_mobile_result.h"
#include "game/ui/openers/phone_popups.h"
#include "game/ui/popup/popup_button_layout.h"
#include "game/ui/popup/popup_manager.h"
#include <algorithm>

namespace game {
using enum MobileCommentBtnCtrl::CommentBtnState;

constexpr double ResultDelaySeconds = 2;

DESCRIBE(MobileScrollSNSItem, MobileScrollItem, FIELD(mUserProfile, "Top/Avatar/Round/Player"), FIELD(article, "Article"),
         FIELD(mCommentBtnCtrl, "CommentBox"), FIELD(mCommentWirte, "CommentArea"), FIELD(mCommentList, "Replies"));

namespace {

// Keeps a list from being scrolled for as long as it lives.
struct ScrollLock {
    [[nodiscard]] explicit ScrollLock(Ref<ScrollView> view) : view(view) { view->scrollable = false; }

    // A copy would switch scrolling back on when it ended, while the first lock was still meant to
    // hold.
    ScrollLock(const ScrollLock&) = delete;

    ~ScrollLock() {
        // The list may be gone by the time the lock ends.
        if (view) view->scrollable = true;
    }

    Ref<ScrollView> view;
};

} // namespace

// Returns whether the phone takes taps now, and if so plays the tap's sound.
static bool TakeTap() {
    // A refused tap makes no sound, because this check comes first.
    if (!CMobileCanvasManager::IsReady()) return false;
    CSoundManager::PlayTouchSound();
    return true;
}

static void ShowNotice(const char* key) { CPopupManager::ShowTitleNotice("Mobile_SMS_UI_004", key, ButtonLayOutType::ONE, "Common_OK"); }

// Shows a post's comments as the model has them now, if the post is still in view.
static void UpdateCommentsOf(ListView& feed, int index) {
    // ShownRow gives null for a post without a row on screen. Nothing is lost then, since the
    // model holds the data.
    Ref<Object> row = feed.ShownRow(index);
    if (Ref<MobileScrollSNSItem> post = row ? row->Get<MobileScrollSNSItem>() : nullptr) post->UpdateComments();
}

void MobileScrollSNSItem::Init() {
    MobileScrollItem::Init();
    mCommentBtnCtrl->mOpen->Btn->Bind(this, &Self::OnOpenSmall);
    mCommentBtnCtrl->mOpenBig->Bind(this, &Self::OnOpen);
    mCommentBtnCtrl->mClose->Btn->Bind(this, &Self::OnClose);
    mCommentBtnCtrl->mOk->Btn->Bind(this, &Self::OnOk);
    // Every change of the chosen option, whether by a tap or by a reset to -1, reaches OnSelected
    // this way.
    mCommentWirte->mSelectBranchIdx.BindChanges(this, &Self::OnSelected);
}

void MobileScrollSNSItem::SetDB(int index, const MobileSNSDB& post, Callback onResized) {
    mItemIDX = index;
    mDB = post;
    resized = onResized;
}

void MobileScrollSNSItem::SetItem() {
    // The index is -1 until SetDB has been called, and there is nothing to show yet.
    if (mItemIDX < 0) return;
    GetObject().SetName(std::to_string(mDB.article.GroupID));
    mCommentWirte->IsShowSelect(false);
    SetItemUI();
}

// The article stays as it is: filling it would play its voice.
void MobileScrollSNSItem::UpdateComments() {
    const auto& posts = CMobileManager::Instance().mListSNS;
    // The model's list may have become shorter since this row got its index.
    if (mItemIDX >= posts.Size()) return;
    mDB = posts.begin()[mItemIDX].second;
    mCommentWirte->IsShowSelect(false);
    SetComment();
    // The order matters: AutoMoveScroll reads the row's height, which is out of date until the
    // list has measured it again.
    RefreshItem();
    AutoMoveScroll();
}

void MobileScrollSNSItem::SetItemUI() {
    SetProfileData(mDB.article.Actor);
    article->SetArticle(mDB.article, false, {this, &Self::RefreshItem});
    SetComment();
}

void MobileScrollSNSItem::SetProfileData(MEMBER_TYPE author) {
    bool isMe = author == MEMBER_TYPE::USER;
    SetName(MobileMemberName(author), isMe);
    // The player and the members have separate picture objects, and exactly one of them is
    // switched on.
    mUserProfile->SetActive(isMe);
    mProfile->SetActive(!isMe);
    if (isMe) ShowPlayerPicture(mUserProfile, mProfileBg);
    else SetProfile(author);
}

void MobileScrollSNSItem::SetComment() {
    bool isMine = mDB.article.Actor == MEMBER_TYPE::USER;
    // Open choices take precedence: replies show only when there is no option left to pick. A post
    // with both shows the box or, if it is the player's own, neither box nor replies.
    bool hasChoices = mDB.branches && !mDB.branches->Branch.empty();
    bool showsReplies = !hasChoices && !mDB.replies.empty();
    mCommentBtnCtrl->SetComment("");
    if (showsReplies) return ShowReplies();
    mCommentWirte->Hide();
    mCommentList->Hide();
    if (hasChoices && isMine) return mCommentBtnCtrl->SetState(HIDE);
    // Only the first option decides whether the box opens. An empty text or "0" there leaves it
    // locked, just as having no choices does.
    std::string firstOption = hasChoices ? mDB.branches->Branch.front().Short : "";
    mCommentBtnCtrl->SetState(firstOption.empty() || firstOption == "0" ? DONT_WIRTE : DO_WIRTE);
}

void MobileScrollSNSItem::ShowReplies() {
    mCommentWirte->Show(mDB.article.Actor, mDB.article.BranchCnt);
    // The callback holds the list and the index instead of this row, which may show another post
    // by the time the reset is done.
    mCommentWirte->SetNormalUI(mDB.article, {this, [feed = List(), index = mItemIDX] { UpdateCommentsOf(*feed, index); }});
    mCommentBtnCtrl->SetState(HIDE);
    mCommentList->SetUI(mDB.replies);
}

// The list's lower padding is the room that the write button covers.
void MobileScrollSNSItem::AutoMoveScroll() {
    Ref<ListView> feed = List();
    float uncoveredHeight = feed->GetObject().GetSize().y - feed->padding.bottom;
    // With a list 1000 high and a lower padding of 200, 800 are uncovered. A post of 600 gives an
    // offset of 0 and starts at the top; one of 1100 gives -300, which moves it up until its end
    // is in view.
    feed->MoveTo(mItemIDX, std::min(0.f, uncoveredHeight - GetObject().GetSize().y));
}

// Choosing a comment.

void MobileScrollSNSItem::OnOpenSmall() {
    if (TakeTap()) ShowNotice("Mobile_SMS_UI_005");
}

void MobileScrollSNSItem::OnOpen() {
    // The choices are checked first, so a post without any neither reacts nor plays the tap's
    // sound.
    if (!mDB.branches || !TakeTap()) return;
    mCommentWirte->SetBranchOpenUI(*mDB.branches);
    mCommentWirte->IsShowSelect(true);
    // Called directly so that the box enters its open state even if the index was -1 before and
    // did not change.
    OnSelected(-1);
    RefreshItem();
    AutoMoveScroll();
}

void MobileScrollSNSItem::OnSelected(int index) {
    // Having no choice keeps the confirm button inactive; any option from 0 up activates it.
    mCommentBtnCtrl->SetState(index < 0 ? DOING_WIRTE : SELECT);
    mCommentBtnCtrl->SetComment(index < 0 ? "" : mCommentWirte->GetSelectstring);
}

void MobileScrollSNSItem::OnClose() {
    if (!TakeTap()) return;
    mCommentBtnCtrl->SetComment("");
    mCommentWirte->IsShowSelect(false);
    // Returns the box to the state it had before it was opened, so the same choices can be opened
    // again.
    mCommentBtnCtrl->SetState(mDB.branches ? DO_WIRTE : DONT_WIRTE);
    RefreshItem();
    AutoMoveScroll();
}

// The row may show another post after the await, so the rest works with the list and the post's index.
Async<> MobileScrollSNSItem::OnOk() {
    if (!CMobileCanvasManager::IsReady()) co_return;
    mCommentBtnCtrl->StopTypingEffect();
    CSoundManager::PlayTouchSound();
    int option = mCommentWirte->mSelectBranchIdx;
    // Without a chosen option the player gets a notice and nothing is sent.
    if (option < 0) {
        ShowNotice("Mobile_SNS_UI_004");
        co_return;
    }
    MobileSNSDB post = mDB;
    int index = mItemIDX;
    Ref<ListView> feed = List();
    // The box and the options are closed before the request goes out, so the same choice can't be
    // confirmed again while the answer is pending.
    mCommentBtnCtrl->SetState(HIDE);
    mCommentWirte->IsShowSelect(false);
    RefreshItem();
    MobileAnswer answer;
    try {
        // Options are counted from 0 here but from 1 in the request, so the first one is sent as
        // 1.
        answer = co_await CMobileManager::Instance().ReqMobileSNSComment(post.branches->GroupID, post.branches->seq, option + 1,
                                                                         post.article.ResetCnt);
    } catch (const PacketException&) {}
    // Runs after a failed request as well. The comments are then rebuilt from the model, which
    // brings back the box that was hidden above.
    UpdateCommentsOf(*feed, index);
    // A caught PacketException leaves the answer empty, and no result is shown.
    if (answer) co_await ShowCommentResult(feed, post.article.Actor, answer);
}

// The guards let go however this ends.
Async<> MobileScrollSNSItem::ShowCommentResult(Ref<ListView> feed, MEMBER_TYPE author, MobileAnswer answer) {
    ScrollLock still(feed);
    AlarmsHeldBack quiet;
    MobileBusy busy;
    CMobileCanvasManager::Instance()->ShowIntimacyAni(answer->Get_Intimacy);
    // The popup follows the intimacy animation after two seconds, with scrolling still locked.
    co_await Seconds(ResultDelaySeconds);
    // The state may have changed during the wait, so it is checked again before the popup opens.
    if (!CMobileManager::Instance().IsSNS) co_return;
    // Waiting for the popup's answer keeps the guards alive until the player has closed it.
    co_await PhonePopups::ShowPopupMobileResult(author, CMemberManager::GetMemberData(author), "", IntimacyGainOf(answer->rewardDB))
        ->Answer();
}

} // namespace game
