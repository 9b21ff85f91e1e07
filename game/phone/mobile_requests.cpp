/*
 * Sends the phone's requests and merges their answers into the lists that the screens show. A
 * request coroutine awaits Outlive, fills its packet and awaits Send. The player may have moved on
 * during that wait, so it then checks the phone, or the exact screen, before a Resp method changes
 * any list. Where such a method turns an Answered packet into a MobileAnswer, missing Data yields
 * nothing, an answer that tests false yields a default parameter, and a full one yields a filled
 * parameter. The conversation and call numbers, copied before the wait, reveal answers that belong
 * to an earlier conversation or call.
 */
#include "engine/core/async.h"
#include "game/app/helpers/extensions.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/packets.h"
#include "game/player/state/member_manager.h"
#include <algorithm>
#include <utility>

namespace game {

// Returns the event id of a conversation or call.
template <class Talk> static long EventIdOf(const Talk& talk) {
    // A conversation without lines can still have a pending choice, so the id then comes from its
    // branches.
    return talk.list.empty() ? talk.branches.GroupID : talk.list.front().GroupID;
}

// Text messages.

Async<> CMobileManager::ReqMobileSMSTop() {
    co_await Outlive();
    CS_MOBILE_SMS_TOP request;
    auto answer = co_await Send(request);
    if (IsPhoneOpen()) RespMobileSMSTOP(answer);
}

// Missing Data keeps the old threads, while an answer that has Data but tests false leaves the
// list empty.
void CMobileManager::RespMobileSMSTOP(const Answered<SC_MOBILE_SMS_TOP>& answer) {
    if (!answer.Data) return;
    ListTopDB.clear();
    if (!answer) return;
    UpdateBadge(answer->badge);
    for (const MobileTopDB& thread : answer->sms_top) {
        // Keeps one entry for each member: a repeated btid overwrites the earlier entry in its
        // place. Threads for members 3, 5 and 3 again give two entries, with the last record of 3
        // in front.
        auto held = std::ranges::find(ListTopDB, thread.btid, &MobileTopDB::btid);
        if (held != ListTopDB.end()) *held = thread;
        else ListTopDB.push_back(thread);
    }
}

// Replaces the open conversation as a whole. InitSMSList comes first because it empties the lists
// and forgets the choices that the next steps fill, and UpdateLocalChoice comes last because it
// needs the new lines and branches in place.
MobileParam CMobileManager::StartConversation(const MobileSMSDB& conversation) {
    InitSMSList();
    SetSMSSortDB(conversation.list);
    _ServerSMSBranchInfo = conversation.branches;
    UpdateLocalChoice();
    return {.gdid = EventIdOf(conversation),
            .Complete = conversation.Done == 1,
            .ResetCnt = conversation.ResetCnt,
            .BackGroundID = conversation.BG};
}

Async<MobileAnswer> CMobileManager::ReqMobileSMSList(MEMBER_TYPE btid, long gdid) {
    co_await Outlive();
    // Remembers the member who was asked for last. A later request overwrites it, which is how an
    // earlier one finds out that it has been overtaken.
    Reqbtid = long(btid);
    if (CurrentMobile == 0) InitSMSList(); // A conversation on screen keeps its lines in case the request fails.
    CMemberManager::IntimacyData();
    CS_MOBILE_SMS_LAST request;
    request.btid = long(btid);
    request.gdid = gdid;
    auto answer = co_await Send(request);
    if (!IsPhoneOpen() || !answer.Data) co_return {};
    // Drops the answer only if another conversation is on screen and the last request was for
    // another member, or has been settled already. If member 3 is asked for and then member 5,
    // Reqbtid holds 5, so the answer for 3 ends here once a different event is open.
    if (CurrentMobile != 0 && CurrentMobile != gdid && long(btid) != Reqbtid) co_await End();
    co_return RespMobileSMSList(answer, btid);
}

MobileParam CMobileManager::RespMobileSMSList(const Answered<SC_MOBILE_SMS_LIST>& answer, MEMBER_TYPE btid) {
    Reqbtid = NoThread;
    if (!answer) return MobileParam{.btid = btid};

    MobileParam param = StartConversation(answer->sms_result);
    param.btid = btid;
    param.sms_prev_cnt = answer->sms_prev.count;
    // A negative grade counts as no reaction: -1 becomes 0, while 2 stays 2.
    param.Get_Intimacy = std::max(0, answer->sel_grade);
    SetLogMobileGameStart(MOBILE_TYPE::SMS, btid, param.gdid, answer->sms_result.ResetCnt);
    return param;
}

Async<> CMobileManager::ReqSMSGroupList(MEMBER_TYPE member, int page) {
    co_await Outlive();
    // Page 0 starts the list anew, and other pages are appended to what is there.
    if (page == 0) ListSMSGroup.clear();
    CS_MOBILE_SMS_GROUP_LIST request;
    request.btid = int(member);
    request.last = page;
    auto answer = co_await Send(request);
    if (!IsScreenOpen(MOBILE_UI_TYPE::SMS)) co_return;
    RespSMSGroupList(answer);
    // The caller is cancelled only after RespSMSGroupList has run, so sms_groups_next is already
    // false by then.
    if (!answer) co_await End();
}

void CMobileManager::RespSMSGroupList(const Answered<SC_MOBILE_SMS_GROUP_LIST>& answer) {
    sms_groups_next = answer && answer->sms_groups_next;
    if (answer) ListSMSGroup.insert(ListSMSGroup.end(), answer->sms_groups.begin(), answer->sms_groups.end());
}

Async<MobileAnswer> CMobileManager::ReqSMSRead(long gdid, int seq, int branch, long resetCount) {
    co_await Outlive();
    // Taken before the wait, to be compared with the number at the time of the answer.
    int askedIn = conversationNumber;
    CS_MOBILE_SMS_READ request;
    request.gdid = gdid;
    request.seq = seq;
    request.branch = branch;
    auto answer = co_await Send(request, Indicator::Hidden);
    // The number catches a conversation that was restarted under the same event id, which
    // comparing ids alone would miss. A CurrentMobile of 0 does not count as another conversation.
    bool isAnotherConversation = askedIn != conversationNumber || (CurrentMobile != 0 && CurrentMobile != gdid);
    if (!IsScreenOpen(MOBILE_UI_TYPE::SMS) || isAnotherConversation) co_return {};
    MobileAnswer param = RespSMSRead(answer);
    SetLogMobileGameResult(MOBILE_TYPE::SMS, CurMemberType, gdid, answer.Reward, resetCount);
    co_return param;
}

MobileAnswer CMobileManager::RespSMSRead(const Answered<SC_MOBILE_SMS_LIST>& answer) {
    if (!answer.Data) return {};
    if (!answer) return MobileParam();

    const MobileSMSDB& conversation = answer->sms_result;
    ResetSMSSortDB(conversation.list);
    // The lines begin with the player's reply, so its choice is settled, even if no other line follows. So it is by another choice.
    if (!conversation.list.empty() || !conversation.branches.Branch.empty()) _LocalSMSBranchInfo.reset();
    // The server's branches must be stored before UpdateLocalChoice runs, so that it works from
    // this answer and not from the previous one.
    _ServerSMSBranchInfo = conversation.branches;
    UpdateLocalChoice();
    return MobileParam{.gdid = EventIdOf(conversation),
                       .Complete = conversation.Done == 1,
                       .Get_Intimacy = std::max(0, answer->sel_grade),
                       .rewardDB = answer.Reward};
}

// The paid reset.

namespace {

// Shows the reset's wait screen, which blocks the back key, until the guard goes.
struct ResetWaitScreen {
    // Takes effect only if a canvas manager exists. The reference is taken once, so showing and
    // hiding go to the same object.
    [[nodiscard]] ResetWaitScreen() {
        if (phone) phone->Show(MOBILE_POPUP_UI::RESET_LOADING);
    }

    ResetWaitScreen(const ResetWaitScreen&) = delete;

    ~ResetWaitScreen() {
        if (phone && !Stage::IsQuitting()) phone->HideMobilePopupUI();
    }

    Ref<CMobileCanvasManager> phone = CMobileCanvasManager::Instance();
};

} // namespace

// Turns a refusal into an empty result, so the caller needs no handler of its own. The guard is a
// local of this coroutine, so the wait screen is hidden before the caller goes on with the answer,
// and also when Send throws.
static Async<std::optional<SC_MOBILE_RESET>> SendReset(long gdid) {
    ResetWaitScreen waitScreen;
    CS_MOBILE_RESET request;
    request.gdid = gdid;
    try {
        auto answer = co_await Send(request, Indicator::Hidden);
        if (answer) co_return *answer;
    } catch (const PacketException&) {} // The player has been told.
    co_return {};
}

// Empties both line lists itself, because TakeCall leaves them alone when the call has no lines.
// The raised number makes answers to actions from before the restart stale.
MobileParam CMobileManager::RestartCall(const MobileCallDB& call) {
    mListCallRead.clear();
    mListCallUnRead.clear();
    ++callNumber;
    MobileParam param = TakeCall(call, EventIdOf(call));
    // TakeCall sets callDB only for a call with lines, but a restarted call is handed over even
    // when it is empty.
    param.callDB = call;
    if (MobileGroupDB* listed = mListCall ? mListCall->Find(param.gdid) : nullptr) listed->ResetCnt = call.ResetCnt;
    return param;
}

Async<MobileAnswer> CMobileManager::ReqMobileReset(long gdid, MEMBER_TYPE member) {
    co_await Outlive();
    CMemberManager::IntimacyData();
    std::optional<SC_MOBILE_RESET> reset = co_await SendReset(gdid);
    if (!reset || !IsPhoneOpen()) co_return {};
    co_return RespMobileReset(*reset, gdid, member);
}

// Applies the first result present, in the order conversation, call, post. The reset is logged
// before the check for another open conversation, so it is recorded even when its lines are not
// shown.
MobileAnswer CMobileManager::RespMobileReset(const SC_MOBILE_RESET& reset, long gdid, MEMBER_TYPE member) {
    if (reset.sms_result) {
        SetLogMobileGameReset(MOBILE_TYPE::SMS, member, EventIdOf(*reset.sms_result));
        if (CurrentMobile != 0 && CurrentMobile != gdid) return {}; // A notification has opened another conversation.
        return StartConversation(*reset.sms_result);
    }
    if (reset.call_result) {
        SetLogMobileGameReset(MOBILE_TYPE::VOICE_CALL, member, EventIdOf(*reset.call_result));
        return RestartCall(*reset.call_result);
    }
    if (reset.sns_result) {
        long post = reset.sns_result->article.GroupID;
        if (MobileSNSDB* listed = mListSNS.Find(post)) *listed = *reset.sns_result;
        SetLogMobileGameReset(MOBILE_TYPE::SNS, member, post);
    }
    return {};
}

// Calls.

Async<MobileAnswer> CMobileManager::ReqCallList(long page) {
    co_await Outlive();
    // A negative page restarts the list, and so does the first request of a visit. Page 0 keeps
    // the calls that are already held.
    if (!mListCall || page < 0) mListCall.emplace();
    CS_MOBILE_CALL_LIST request;
    request.last = page;
    auto answer = co_await Send(request);
    if (!IsPhoneOpen()) co_return {};
    co_return RespCallList(answer);
}

MobileAnswer CMobileManager::RespCallList(const Answered<SC_MOBILE_CALL_LIST>& answer) {
    if (!answer.Data || !mListCall) return {};
    if (!answer) return MobileParam();
    UpdateBadge(answer->badge);
    // Calls are stored by id, so one that comes again replaces its older record. Entries with id 0
    // are not stored.
    for (const MobileGroupDB& call : answer->call_groups)
        if (call.GroupID != 0) (*mListCall)[call.GroupID] = call;
    return MobileParam{.addList = answer->call_groups, .call_groups_next = answer->call_groups_next};
}

// Builds the parameter for entering, restarting and acting in a call. Without lines it returns
// early: callDB stays unset and the line lists are untouched, but the pending choice and the
// completion are still passed on.
MobileParam CMobileManager::TakeCall(const MobileCallDB& call, long gdid) {
    MobileParam param{
        .gdid = gdid, .Complete = call.Done == 1, .ResetCnt = call.ResetCnt, .ans = call.branches, .isInitializable = call.BranchCnt > 0};
    if (call.list.empty()) return param;
    param.callDB = call;
    SetCallSortdDB(call);
    return param;
}

Async<MobileAnswer> CMobileManager::EnterCall(std::optional<MobileGroupDB> group) {
    co_await Outlive();
    CMemberManager::IntimacyData();
    CS_MOBILE_CALL_ENTER request;
    request.gdid = group->GroupID;
    auto answer = co_await Send(request);
    if (!IsPhoneOpen()) co_return {};
    co_return RespMobileCallEnter(answer, *group);
}

MobileAnswer CMobileManager::RespMobileCallEnter(const Answered<SC_MOBILE_CALL_ENTER>& answer, const MobileGroupDB& group) {
    if (!answer.Data) return {};
    // Emptied before the answer is tested, so an answer with Data that tests false also closes the
    // previous call and makes its pending actions stale.
    mListCallRead.clear();
    mListCallUnRead.clear();
    ++callNumber;
    if (!answer) return MobileParam();
    SetLogMobileGameStart(group.Type_, group.Member, group.GroupID, group.ResetCnt);
    MobileParam param = TakeCall(answer->call_result, group.GroupID);
    param.GroupDB = group;
    return param;
}

Async<MobileAnswer> CMobileManager::ActInCall(std::optional<MobileGroupDB> group, long seq, long branch, long resetCount,
                                              bool showLoading) {
    co_await Outlive();
    int askedIn = callNumber;
    CS_MOBILE_CALL_ACTION request;
    request.gdid = group->GroupID;
    request.seq = seq;
    request.branch = branch;
    auto answer = co_await Send(request, showLoading ? Indicator::Shown : Indicator::Hidden);
    // Entering or restarting a call raises callNumber, so an action sent in call 4 is dropped,
    // along with its log record, once the number is 5.
    if (!IsScreenOpen(MOBILE_UI_TYPE::CALL) || askedIn != callNumber) co_return {};
    MobileAnswer param = RespMobileCallAction(answer.Data, answer.Reward, group->GroupID);
    SetLogMobileGameResult(group->Type_, group->Member, group->GroupID, answer.Reward, resetCount);
    co_return param;
}

// The answer is read member by member, since a grade that is no number counts as 0.
MobileAnswer CMobileManager::RespMobileCallAction(const Json& data, const RewardDB& reward, long gdid) {
    if (!data) return {};
    MobileParam param;
    Json record = data[AnswerKeys::STR_RESP_MOBILE];
    if (Json call = record[CALLRESULT]) {
        param = TakeCall(call.As<MobileCallDB>(), gdid);
        param.rewardDB = reward;
    }
    // Must follow TakeCall, whose result replaces the whole parameter and would wipe out the
    // grade.
    param.Get_Intimacy = std::max(0, Extensions::ToInt32(record["sel_grade"].Text()));
    return param;
}

// The feed.

void CMobileManager::StoreArticles(const std::vector<MobileBaseDB>& articles) {
    for (const MobileBaseDB& article : articles)
        if (article.GroupID != 0) mListSNSWirte[article.GroupID] = article;
}

Async<MobileAnswer> CMobileManager::ReqMobileSNSList(long page) {
    co_await Outlive();
    // Both 0 and negative pages mean the first page, on which the posts held so far are discarded.
    IsSNSFirstPage = page <= 0;
    CS_MOBILE_SNS_LIST request;
    request.last = page;
    auto answer = co_await Send(request);
    if (!IsPhoneOpen()) co_return {};
    co_return RespMobileSNSList(answer, page);
}

MobileAnswer CMobileManager::RespMobileSNSList(const Answered<SC_MOBILE_SNS_LIST>& answer, long page) {
    if (!answer.Data) return {};
    // The publishable posts are refilled from every page's answer, whereas the feed itself grows
    // from page to page.
    mListSNSWirte.Clear();
    if (IsSNSFirstPage) mListSNS.Clear();
    if (!answer) return MobileParam();

    UpdateBadge(answer->badge);
    // Only a first page with posts is logged as a start, under the actor and id of its first post.
    if (page <= 0 && !answer->sns_list.empty()) {
        const MobileBaseDB& newest = answer->sns_list.front().article;
        SetLogMobileGameStart(MOBILE_TYPE::SNS, newest.Actor, newest.GroupID, 0);
    }
    for (const MobileSNSDB& post : answer->sns_list) mListSNS[post.article.GroupID] = post;
    StoreArticles(answer->sns_articles);
    return MobileParam{.addList = answer->sns_list, .sns_list_next = answer->sns_list_next};
}

Async<> CMobileManager::ReqMobileSNSWirte(long gdid) {
    // Stands before Outlive, so a repeated tap ends without sending anything. An id of 0 also ends
    // here while nothing is being published, since 0 is the idle value.
    if (gdid == CurSNSWirteID) co_await End();
    co_await Outlive();
    // Holds the id only while this scope lives, then returns to 0, so a refusal that throws does
    // not block another try.
    ScopedValue publishing(CurSNSWirteID, gdid, 0L);
    CS_MOBILE_SNS_WIRTE request;
    request.gdid = gdid;
    auto answer = co_await Send(request);
    if (!IsPhoneOpen()) co_return;
    IsWirteNew = true;
    if (answer) RespMobileSNSWirte(*answer);
}

void CMobileManager::RespMobileSNSWirte(const SC_MOBILE_SNS_WIRTE& published) {
    // Rebuilds the feed to put the new post first: posts 5 and 4 with a new 6 become 6, 5, 4.
    OrderedMap<long, MobileSNSDB> older = std::exchange(mListSNS, {});
    mListSNS[published.sns_result.article.GroupID] = published.sns_result;
    for (const auto& [id, post] : older) mListSNS[id] = post;
    // Whatever the feed shows is no longer publishable. This runs before the answer's articles are
    // added.
    for (const auto& [id, post] : mListSNS) mListSNSWirte.Remove(id);
    StoreArticles(published.sns_articles);
}

Async<MobileAnswer> CMobileManager::ReqMobileSNSComment(long gdid, int seq, int branch, long resetCount) {
    co_await Outlive();
    CMemberManager::IntimacyData();
    CS_MOBILE_SNS_COMMENT request;
    request.gdid = gdid;
    request.seq = seq;
    request.branch = branch;
    auto answer = co_await Send(request);
    if (!IsPhoneOpen()) co_return {};
    MobileAnswer param = RespMobileSNSComment(answer);
    // Looked up after the answer has been merged, so a post that came only with this answer is
    // found too. Otherwise the log gets the default member.
    const MobileSNSDB* post = mListSNS.Find(gdid);
    SetLogMobileGameResult(MOBILE_TYPE::SNS, post ? post->article.Actor : MEMBER_TYPE::MEMBER_QUELT, gdid, answer.Reward, resetCount);
    co_return param;
}

MobileAnswer CMobileManager::RespMobileSNSComment(const Answered<SC_MOBILE_SNS_COMMENT>& answer) {
    if (!answer.Data) return {};
    if (!answer) return MobileParam();
    GetSNSResultIDX = answer->sns_result.article.GroupID;
    mListSNS[GetSNSResultIDX] = answer->sns_result;
    StoreArticles(answer->sns_articles);
    return MobileParam{.Get_Intimacy = std::max(0, answer->sel_grade), .rewardDB = answer.Reward};
}

} // namespace game
