// The phone's model: which screen is open, the lists that the server has sent, and one request for each packet.
#pragma once
#include "engine/core/describe.h"
#include "engine/core/ordered_map.h"
#include "engine/core/value.h"
#include "engine/data/json.h"
#include "game/common/records/log_info_db.h"
#include "game/common/records/mobile_records.h"
#include "game/common/records/reward_db.h"
#include "game/common/singleton.h"
#include "game/common/types/member_type.h"
#include "game/common/types/mobile_type.h"
#include "game/phone/mobile_param.h"
#include <optional>
#include <string>
#include <vector>

namespace game {
using namespace engine;

template <class A> class Answered;
struct SC_MOBILE_CALL_ENTER;
struct SC_MOBILE_CALL_LIST;
struct SC_MOBILE_RESET;
struct SC_MOBILE_SMS_GROUP_LIST;
struct SC_MOBILE_SMS_LIST;
struct SC_MOBILE_SMS_TOP;
struct SC_MOBILE_SNS_COMMENT;
struct SC_MOBILE_SNS_LIST;
struct SC_MOBILE_SNS_WIRTE;

enum class MOBILE_UI_TYPE { NULL_ = 0, SMS = 1, CALL = 2, SNS = 3, MAIN = 4, MOBILE_TYPE_MAX = 5 };
const EnumName* NamesOf(MOBILE_UI_TYPE);
enum class MOBILE_POPUP_UI { NONE = 0, SNS_WIRTE = 1, VIDEO = 2, SMS_PAST_CONVERSATION = 3, RESET_LOADING = 4, MAX = 5 };
const EnumName* NamesOf(MOBILE_POPUP_UI);

class CMobileManager : public Singleton<CMobileManager, Forgets::AtAccountChange> {
  public:
    using Message = MobileSMSDB::Message;

    // The DialogueType of a choice that only sends the player's own next line.
    static constexpr int LocalChoice = 99;
    // The branch numbers that report a position without choosing anything.
    static constexpr int NoSMSBranch = -1, NoCallBranch = 0;
    static constexpr const char* STR_HASH_COLOR = "<color=\"#3A71BCFF\">{0}</color>";
    // The member of a call action's answer that holds the call.
    static constexpr const char* CALLRESULT = "call_result";

    // Forgets the screens and the lists. The "new" marks, the choices and the flags of the feed stay.
    void Clear();
    void UpdateBadge(const MobileBadge& badge);
    // Forgets the "new" marks, too.
    void OnAccountChange();

    // Returns the text with its hashtags coloured.
    static std::string SetHashInfo(std::string_view text);
    // Returns the text without its colour tags.
    static std::string CheckTag(std::string text);
    // Returns the words that the feed shows as links.
    const std::vector<std::string>& GetTagList();

    static long MOBILE_SMS_EVENT_TUTORIAL_IDX();
    // Returns whether the event, or the conversation on screen, is the one of the running tutorial.
    static bool IsTutorial(long gdid);

    bool IsTutorial() const { return CurrentMobile != 0 && IsTutorial(CurrentMobile); }

    // Empties both line lists of the conversation and forgets its choices. Reads that are under way become stale.
    void InitSMSList();
    // Splits a conversation's lines into read and unread ones.
    void SetSMSSortDB(const std::vector<Message>& lines);
    // Merges the lines of a read answer into both lists.
    void ResetSMSSortDB(const std::vector<Message>& lines);
    // Returns the one-option choice that sends a line of the player, or nothing for anybody else's line.
    static std::optional<MobileBranchDB> SetMobileSMSLocalBranch(const Message& line);

    const std::optional<MobileBranchDB>& GetLocalSMSBranchInfo() const { return _LocalSMSBranchInfo; }

    // Marks a line as read without telling the server.
    void NotServerReqSMSRead(long gdid, int seq);
    // Splits a call's lines into heard and unheard ones.
    void SetCallSortdDB(const MobileCallDB& call);

    // A request's answer is applied even if nobody awaits it any longer. A refusal throws PacketException.
    Async<> ReqMobileSMSTop();
    // An event id of 0 asks for the member's latest conversation. A stale answer cancels the caller.
    Async<MobileAnswer> ReqMobileSMSList(MEMBER_TYPE btid, long gdid);
    // An answer without data cancels the caller.
    Async<> ReqSMSGroupList(MEMBER_TYPE member, int page);
    Async<MobileAnswer> ReqSMSRead(long gdid, int seq, int branch, long resetCount);
    // Shows the wait screen until the answer is there. It yields nothing for a post, and also for a refusal.
    Async<MobileAnswer> ReqMobileReset(long gdid, MEMBER_TYPE member);
    Async<MobileAnswer> ReqCallList(long page);

    Async<MobileAnswer> ReqMobileCallEnter(const MobileGroupDB& group) { return EnterCall(group); }

    Async<MobileAnswer> ReqMobileCallAction(const MobileGroupDB& group, long seq, long branch, long resetCount, bool showLoading) {
        return ActInCall(group, seq, branch, resetCount, showLoading);
    }

    Async<MobileAnswer> ReqMobileSNSList(long page);
    // Cancels the caller if this post is being published already.
    Async<> ReqMobileSNSWirte(long gdid);
    Async<MobileAnswer> ReqMobileSNSComment(long gdid, int seq, int branch, long resetCount);

    static void SetLogMobileGameStart(MOBILE_TYPE type, MEMBER_TYPE member, long gdid, long resetCount);
    static void SetLogMobileGameResult(MOBILE_TYPE type, MEMBER_TYPE member, long gdid, const RewardDB& reward, long resetCount);
    static void SetLogMobileGameReset(MOBILE_TYPE type, MEMBER_TYPE member, long gdid);
    // Adds the member's intimacy level and experience to a log record, under the key.
    static void SetLogCurrentIntimacy(const std::string& key, MEMBER_TYPE member, Json& log);
    // Fills the record with the member's current intimacy. An unknown member leaves it as it is.
    static void SetLogMemberIntimacy(MEMBER_TYPE member, LogInfoDB::IntimacyMember& record);

    // The phone's content manager writes these three.
    MOBILE_UI_TYPE CurrentUIType = MOBILE_UI_TYPE::NULL_, PreUIType = MOBILE_UI_TYPE::NULL_;
    MOBILE_POPUP_UI CurrentSubUIType = MOBILE_POPUP_UI::NONE;
    // Set this before going to the phone, to open it at an event.
    std::optional<MobileParam> DirectParam;
    // The conversation on screen, or 0.
    long CurrentMobile = 0;
    // The member of the open conversation. Further messages from this member are not announced.
    MEMBER_TYPE CurMemberType = MEMBER_TYPE::MEMBER_QUELT;
    // The call that was opened last.
    long CurrentCall = 0;

    std::vector<MobileTopDB> ListTopDB;
    std::vector<MobileGroupDB> ListSMSGroup;
    bool sms_groups_next = false;
    std::vector<Message> mListSMSRead, mListSMSUnRead;
    bool IsReadListChagned = false;

    // The call list is absent until it is first asked for in a visit to the phone.
    std::optional<OrderedMap<long, MobileGroupDB>> mListCall;
    std::vector<MobileBaseDB> mListCallRead, mListCallUnRead;

    OrderedMap<long, MobileSNSDB> mListSNS;
    // The posts that the player may still publish.
    OrderedMap<long, MobileBaseDB> mListSNSWirte;
    bool IsSNSFirstPage = true, IsWirteNew = false;
    // The post that is being published, or 0, and the post of the last comment answer.
    long CurSNSWirteID = 0, GetSNSResultIDX = 0;

    Value<bool> mIsNewSMS, mIsNewCall, mIsNewSNS;
    // The home screen shows its feed; its tutorial is running.
    bool IsSNS = false, IsMainTuto = false;

  private:
    // Coroutines take no records, so these two get theirs wrapped.
    Async<MobileAnswer> EnterCall(std::optional<MobileGroupDB> group);
    Async<MobileAnswer> ActInCall(std::optional<MobileGroupDB> group, long seq, long branch, long resetCount, bool showLoading);
    static bool IsPhoneOpen();

    bool IsScreenOpen(MOBILE_UI_TYPE screen) const { return IsPhoneOpen() && CurrentUIType == screen; }

    // Each of these applies the answer to one request. They run only while the phone is open.
    void RespMobileSMSTOP(const Answered<SC_MOBILE_SMS_TOP>& answer);
    MobileParam RespMobileSMSList(const Answered<SC_MOBILE_SMS_LIST>& answer, MEMBER_TYPE btid);
    void RespSMSGroupList(const Answered<SC_MOBILE_SMS_GROUP_LIST>& answer);
    MobileAnswer RespSMSRead(const Answered<SC_MOBILE_SMS_LIST>& answer);
    MobileAnswer RespMobileReset(const SC_MOBILE_RESET& reset, long gdid, MEMBER_TYPE member);
    MobileAnswer RespCallList(const Answered<SC_MOBILE_CALL_LIST>& answer);
    MobileAnswer RespMobileCallEnter(const Answered<SC_MOBILE_CALL_ENTER>& answer, const MobileGroupDB& group);
    MobileAnswer RespMobileCallAction(const Json& data, const RewardDB& reward, long gdid);
    MobileAnswer RespMobileSNSList(const Answered<SC_MOBILE_SNS_LIST>& answer, long page);
    void RespMobileSNSWirte(const SC_MOBILE_SNS_WIRTE& published);
    MobileAnswer RespMobileSNSComment(const Answered<SC_MOBILE_SNS_COMMENT>& answer);

    void InitTagList();
    void UpdateLocalChoice();
    MobileParam StartConversation(const MobileSMSDB& conversation);
    MobileParam RestartCall(const MobileCallDB& call);
    MobileParam TakeCall(const MobileCallDB& call, long gdid);
    void StoreArticles(const std::vector<MobileBaseDB>& articles);

    static constexpr long NoThread = -1;
    long Reqbtid = NoThread;
    // These change with the open conversation and the open call, so that a late answer is never merged into another one.
    int conversationNumber = 0, callNumber = 0;
    std::optional<MobileBranchDB> _ServerSMSBranchInfo, _LocalSMSBranchInfo;
    std::vector<std::string> mTagList;
};

} // namespace game
