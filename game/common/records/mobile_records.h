// The phone's records, as the server sends them.
#pragma once
#include "game/common/types/member_type.h"
#include "game/common/types/mobile_type.h"

namespace game {

// One line of a conversation, a call or a post.
struct MobileBaseDB {
    RECORD(MobileBaseDB)
    // The event that the line belongs to. Requests call it "gdid".
    long GroupID = 0;
    // The line's place in its event, counted from 1.
    int Seq = 0;
    int DialogueType = 0;
    MEMBER_TYPE Actor{};
    std::string StringKey;
    int AttachType = 0;
    // The attachment's resource id.
    long AttachFile = 0;
    int Read = 0;
    // The number of choice points in the event.
    int BranchCnt = 0;
};

// One event as an entry of a list.
struct MobileGroupDB {
    RECORD(MobileGroupDB)
    MOBILE_TYPE Type_{};
    long GroupID = 0;
    MEMBER_TYPE Member{};
    long Icon = 0, Card = 0;
    std::string Title;
    int Read = 0, ResetCnt = 0, Done = 0;
};

// The thread of a member's conversations, with its latest line.
struct MobileTopDB {
    RECORD(MobileTopDB)

    struct Message : MobileBaseDB {
        RECORD(Message)
        float DelayTime = 0;
    };

    // The member type. It identifies the thread in requests.
    long btid = 0;
    // The number of new events in the thread.
    int badge = 0;
    Message data;
};

// The choice that the player faces. Without options, there is none.
struct MobileBranchDB {
    RECORD(MobileBranchDB)

    struct BrancheInfo {
        RECORD(BrancheInfo)
        std::string Short, Preview;
        // How often the option was chosen in earlier plays.
        int Hit = 0;
    };

    long GroupID = 0;
    int seq = 0;
    // CMobileManager::LocalChoice marks a choice that only sends the player's own next line.
    int DialogueType = 0;
    std::vector<BrancheInfo> Branch;
};

// A text conversation.
struct MobileSMSDB {
    RECORD(MobileSMSDB)

    struct Message : MobileBaseDB {
        RECORD(Message)
        // The pause before the message, and how long its sender then types, in tenths of a second.
        float MemberDelayTime = 0, DelayTime = 0;
    };

    std::vector<Message> list;
    MobileBranchDB branches;
    // The background's resource id.
    long BG = 0;
    int Done = 0, ResetCnt = 0;
};

// A voice or video call.
struct MobileCallDB {
    RECORD(MobileCallDB)
    std::vector<MobileBaseDB> list;
    MobileBranchDB branches;
    int Done = 0, BranchCnt = 0, ResetCnt = 0;
};

// A post of the social feed, with its comments.
struct MobileSNSDB {
    RECORD(MobileSNSDB)

    struct MobileSNSArticleDB : MobileBaseDB {
        RECORD(MobileSNSArticleDB)
        int ResetCnt = 0;
    };

    int sel_grade = 0;
    MobileSNSArticleDB article;
    std::vector<MobileBaseDB> replies;
    std::optional<MobileBranchDB> branches;
};

// The events that wait to be announced.
struct MobileAlarm {
    RECORD(MobileAlarm)
    std::vector<MobileGroupDB> sms, call, sns;

    void Clear() { *this = {}; }

    // Returns the id of the first event, or -1.
    long GetEventId() const;
};

// The "new" marks of the phone's three tabs. Any value but 0 sets one.
struct MobileBadge {
    RECORD(MobileBadge)
    int sms = 0, sns = 0, call = 0;
};

} // namespace game
