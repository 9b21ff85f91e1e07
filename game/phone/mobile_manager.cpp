/*
 * Holds the phone's shared state and the rules for changing it. Lines of a conversation or call
 * are sorted into read and unread lists, and the next answer offered to the player is worked out
 * from the unread ones. InitSMSList must run before the lines of another conversation are added,
 * since SetSMSSortDB only appends. The rest prepares feed texts, checks for the tutorial event and
 * passes game logs on.
 */
#include "game/phone/mobile_manager.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/app/system/defines.h"
#include "game/common/types/ids.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/member.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/tutorial/tutorial_manager.h"
#include <algorithm>

namespace game {

NAMES(MOBILE_UI_TYPE, (NULL_, "NULL"), SMS, CALL, SNS, MAIN, MOBILE_TYPE_MAX);
NAMES(MOBILE_POPUP_UI, NONE, SNS_WIRTE, VIDEO, SMS_PAST_CONVERSATION, RESET_LOADING, MAX);

// The mIsNew flags are left alone, because the lobby badge needs them after the phone has closed.
// OnAccountChange resets them separately.
void CMobileManager::Clear() {
    CurrentMobile = 0;
    DirectParam.reset();
    CurMemberType = MEMBER_TYPE::MEMBER_NONE;
    ListTopDB.clear();
    ListSMSGroup.clear();
    mListCall.reset();
    mListSNS.Clear();
    mListSNSWirte.Clear();
    mListSMSRead.clear();
    mListSMSUnRead.clear();
    mListCallRead.clear();
    mListCallUnRead.clear();
    IsReadListChagned = IsSNS = false;
    CurrentUIType = PreUIType = MOBILE_UI_TYPE::NULL_;
    CurrentSubUIType = MOBILE_POPUP_UI::NONE;
}

void CMobileManager::OnAccountChange() {
    Clear();
    UpdateBadge({});
}

void CMobileManager::UpdateBadge(const MobileBadge& badge) {
    mIsNewSMS = badge.sms != 0;
    mIsNewCall = badge.call != 0;
    mIsNewSNS = badge.sns != 0;
}

bool CMobileManager::IsPhoneOpen() { return CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MOBILE; }

// Texts.

static std::string MapWords(std::string_view text, std::string (*change)(std::string word)) {
    std::string changed;
    for (size_t at = 0; at < text.size();) {
        // A word ends at a space or a line break, and that character is copied unchanged, so the
        // spacing survives. Two spaces in a row give an empty word, which the change function has
        // to accept.
        size_t end = std::min(text.find_first_of(" \n", at), text.size());
        changed += change(std::string(text.substr(at, end - at)));
        if (end < text.size()) changed += text[end];
        at = end + 1;
    }
    return changed;
}

static std::string WithoutTags(std::string word) {
    word = Replaced(std::move(word), "</color>", "");
    size_t opens = word.find('<'), closes = word.find('>');
    // One opening tag is cut from each word, and only if the word has an equals sign:
    // "<color=red>Hi</color>" becomes "Hi". If '<' is missing, its position is the largest value
    // and the comparison fails.
    if (opens < closes && closes != std::string::npos && word.find('=') != std::string::npos) word.erase(opens, closes - opens + 1);
    return word;
}

std::string CMobileManager::CheckTag(std::string text) { return MapWords(text, WithoutTags); }

std::string CMobileManager::SetHashInfo(std::string_view text) {
    // Only a '#' at the start counts, and the whole word up to the next space or line break is
    // colored. In "a#b" nothing changes.
    return MapWords(text, [](std::string word) { return word.starts_with('#') ? Format(STR_HASH_COLOR, word) : word; });
}

void CMobileManager::InitTagList() { mTagList = Split(Trimmed(CDefines::GetConfigureString(CONFIGURE_TYPE::MOBILE_SNS_TAG)), ","); }

const std::vector<std::string>& CMobileManager::GetTagList() {
    // The configured tags are read on first use and then kept, also across Clear.
    if (mTagList.empty()) InitTagList();
    return mTagList;
}

// The tutorial.

long CMobileManager::MOBILE_SMS_EVENT_TUTORIAL_IDX() { return CDefines::GetConfigureValue(CONFIGURE_TYPE::MOBILE_TUTORIAL_EVENT); }

bool CMobileManager::IsTutorial(long gdid) {
    // Once PhoneTalk is saved, the same event counts as an ordinary conversation.
    return TutorialManager::Instance().CurrentStep < TutorialSteps::PhoneTalk && gdid == MOBILE_SMS_EVENT_TUTORIAL_IDX();
}

// The lines of the open conversation.

void CMobileManager::InitSMSList() {
    mListSMSRead.clear();
    mListSMSUnRead.clear();
    _ServerSMSBranchInfo.reset();
    _LocalSMSBranchInfo.reset();
    // The number changes with every reset, so one remembered from an earlier conversation no
    // longer matches.
    ++conversationNumber;
}

void CMobileManager::SetSMSSortDB(const std::vector<Message>& lines) {
    for (const Message& line : lines) (line.Read == 1 ? mListSMSRead : mListSMSUnRead).push_back(line);
}

void CMobileManager::ResetSMSSortDB(const std::vector<Message>& lines) {
    for (const Message& line : lines) {
        if (line.Read == 1) {
            // A read line is taken only from the front of the unread list, so lines must arrive in
            // the order in which they are held. With 5, 6 and 7 unread, a reply of 5 as read and 6
            // as unread moves 5 over, refreshes 6 and keeps 7.
            if (!mListSMSUnRead.empty() && mListSMSUnRead.front().Seq == line.Seq) mListSMSUnRead.erase(mListSMSUnRead.begin());
            mListSMSRead.push_back(line);
            IsReadListChagned = true;
            continue;
        }
        auto held = std::ranges::find(mListSMSUnRead, line.Seq, &Message::Seq);
        if (held != mListSMSUnRead.end()) {
            *held = line;
            return; // The lines behind it are held already.
        }
        mListSMSUnRead.push_back(line);
    }
}

std::optional<MobileBranchDB> CMobileManager::SetMobileSMSLocalBranch(const Message& line) {
    // Only a line spoken by the player becomes a choice. It has a single option, with the line's
    // own text as both label and preview.
    if (line.Actor != MEMBER_TYPE::USER) return {};
    return MobileBranchDB{line.GroupID, line.Seq, LocalChoice, {{.Short = line.StringKey, .Preview = line.StringKey}}};
}

// The server's choice is offered only when every line before it has been shown.
void CMobileManager::UpdateLocalChoice() {
    // While lines are unread, the first one decides: a member's line clears the choice. With none
    // left, a choice already on offer is kept.
    if (!mListSMSUnRead.empty()) _LocalSMSBranchInfo = SetMobileSMSLocalBranch(mListSMSUnRead.front());
    else if (!_LocalSMSBranchInfo) _LocalSMSBranchInfo = _ServerSMSBranchInfo;
}

void CMobileManager::NotServerReqSMSRead(long gdid, int seq) {
    auto line = std::ranges::find_if(mListSMSUnRead, [=](const Message& each) { return each.GroupID == gdid && each.Seq == seq; });
    if (line != mListSMSUnRead.end()) {
        IsReadListChagned = true;
        line->Read = 1;
        // The line is copied before it is erased, because erasing makes the iterator invalid.
        mListSMSRead.push_back(*line);
        mListSMSUnRead.erase(line);
    }
    // Without this reset, reading the last unread line would keep its old choice, since
    // UpdateLocalChoice does not replace one when the list is empty.
    _LocalSMSBranchInfo.reset();
    UpdateLocalChoice();
}

// The lines of the open call.

void CMobileManager::SetCallSortdDB(const MobileCallDB& call) {
    // Unread lines are replaced by each reply, while read ones build up. With 1 and 2 read, a
    // reply of 2 as read and 3 as unread updates 2 in place and leaves only 3 unread, so no read
    // line appears twice.
    mListCallUnRead.clear();
    for (const MobileBaseDB& line : call.list) {
        auto earlier = std::ranges::find(mListCallRead, line.Seq, &MobileBaseDB::Seq);
        if (line.Read != 1) mListCallUnRead.push_back(line);
        else if (earlier != mListCallRead.end()) *earlier = line;
        else mListCallRead.push_back(line);
    }
}

// Game logs.

void CMobileManager::SetLogMobileGameStart(MOBILE_TYPE type, MEMBER_TYPE member, long gdid, long resetCount) {
    CorvaneLog::SendCorvaneLog_MobileGameStart(type, member, gdid, resetCount);
}

void CMobileManager::SetLogMobileGameResult(MOBILE_TYPE type, MEMBER_TYPE member, long gdid, const RewardDB& reward, long resetCount) {
    CorvaneLog::SendCorvaneLog_MobileGameResult(type, member, gdid, IntimacyGainOf(reward), resetCount);
}

void CMobileManager::SetLogMobileGameReset(MOBILE_TYPE type, MEMBER_TYPE member, long gdid) {
    CorvaneLog::SendCorvaneLog_MobileGameReset(type, member, gdid);
}

void CMobileManager::SetLogCurrentIntimacy(const std::string& key, MEMBER_TYPE member, Json& log) {
    LogInfoDB::IntimacyMember record;
    SetLogMemberIntimacy(member, record);
    // The record is written as text and parsed again, so that it enters the log as a nested object
    // and not as a string.
    log.Set(key, Json::Parse(ToJson(record)));
}

void CMobileManager::SetLogMemberIntimacy(MEMBER_TYPE type, LogInfoDB::IntimacyMember& record) {
    Ref<CMember> member = CMemberManager::GetMemberData(type);
    // For an unknown member the record keeps the values it came with, and SetLogCurrentIntimacy
    // still writes it.
    if (!member) return;
    record.level = member->IntimacyLevel;
    record.exp = member->Intimacy;
}

} // namespace game
