// The phone's records, as the server sends them.
#pragma once
#include "game/common/types/member_type.h"
#include "game/common/types/mobile_type.h"

namespace game {

struct MobileBaseDB { // one line of a talk, a call or a post
    RECORD(MobileBaseDB)
    long GroupID = 0; // the event; requests call it gdid
    int Seq = 0; // from 1
    int DialogueType = 0;
    MEMBER_TYPE Actor{};
    std::string StringKey;
    int AttachType = 0;
    long AttachFile = 0; // a resource
    int Read = 0, BranchCnt = 0;
};

struct MobileGroupDB { // one event in a list
    RECORD(MobileGroupDB)
    MOBILE_TYPE Type_{};
    long GroupID = 0;
    MEMBER_TYPE Member{};
    long Icon = 0, Card = 0;
    std::string Title;
    int Read = 0, ResetCnt = 0, Done = 0;
};

struct MobileTopDB { // a conversation thread, with its latest line
    RECORD(MobileTopDB)

    struct Message : MobileBaseDB {
        RECORD(Message)
        float DelayTime = 0;
    };

    long btid = 0; // its member
    int badge = 0;
    Message data;
};

struct MobileBranchDB { // the choice that the player faces
    RECORD(MobileBranchDB)

    struct BrancheInfo {
        RECORD(BrancheInfo)
        std::string Short, Preview;
        int Hit = 0; // above 0: chosen in an earlier play
    };

    long GroupID = 0;
    int seq = 0;
    int DialogueType = 0; // 99: the player's own next line
    std::vector<BrancheInfo> Branch;
};

struct MobileSMSDB {
    RECORD(MobileSMSDB)

    struct Message : MobileBaseDB { // times in tenths of a second
        RECORD(Message)
        float MemberDelayTime = 0; // before it shows
        float DelayTime = 0; // while its bubble shows dots
    };

    std::vector<Message> list;
    MobileBranchDB branches;
    long BG = 0;
    int Done = 0, ResetCnt = 0;
};

struct MobileCallDB {
    RECORD(MobileCallDB)
    std::vector<MobileBaseDB> list;
    MobileBranchDB branches;
    int Done = 0, BranchCnt = 0, ResetCnt = 0;
};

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

struct MobileAlarm { // events that wait to be announced
    RECORD(MobileAlarm)
    std::vector<MobileGroupDB> sms, call, sns;

    void Clear() { *this = {}; }

    long GetEventId() const; // of the first one; none: -1
};

struct MobileBadge { // not 0: something new waits there
    RECORD(MobileBadge)
    int sms = 0, sns = 0, call = 0;
};

} // namespace game
