// The phone: messages, calls and the social feed.
#pragma once
#include "game/common/records/mobile_records.h"
#include "game/net/packet/request.h"

namespace game {

// A thread with its read mark. No packet carries it.
struct MobileReadDB : MobileTopDB {
    RECORD(MobileReadDB)
    bool read = false;
};

// "sel_grade" is the grade of the member's reaction, "last" a page counted from 0, and "branch" an option counted from 1.
struct SC_MOBILE_SMS_TOP {
    ANSWER(SC_MOBILE_SMS_TOP, STR_RESP_MOBILE)
    std::vector<MobileTopDB> sms_top;
    MobileBadge badge;
};

// The answer holds one of the three results.
struct SC_MOBILE_RESET {
    ANSWER(SC_MOBILE_RESET, STR_RESP_MOBILE)
    std::optional<MobileSNSDB> sns_result;
    std::optional<MobileSMSDB> sms_result;
    std::optional<MobileCallDB> call_result;
};

struct SC_MOBILE_SMS_GROUP_LIST {
    ANSWER(SC_MOBILE_SMS_GROUP_LIST, STR_RESP_MOBILE)
    std::vector<MobileGroupDB> sms_groups;
    bool sms_groups_next = false;
};

struct SC_MOBILE_SMS_LIST {
    ANSWER(SC_MOBILE_SMS_LIST, STR_RESP_MOBILE)

    struct MobileSMSPrevDB {
        RECORD(MobileSMSPrevDB)
        int count = 0; // The number of conversations with the member.
    };

    int sel_grade = 0;
    MobileSMSDB sms_result;
    MobileSMSPrevDB sms_prev;
};

// Nothing reads this record: a read is answered with an SC_MOBILE_SMS_LIST.
struct SC_MOBILE_SMS_READ {
    RECORD(SC_MOBILE_SMS_READ)
};

struct SC_MOBILE_SNS_LIST {
    ANSWER(SC_MOBILE_SNS_LIST, STR_RESP_MOBILE)
    std::vector<MobileSNSDB> sns_list;
    std::vector<MobileBaseDB> sns_articles;
    bool sns_list_next = false;
    MobileBadge badge;
};

struct SC_MOBILE_SNS_WIRTE {
    ANSWER(SC_MOBILE_SNS_WIRTE, STR_RESP_MOBILE)
    MobileSNSDB sns_result;
    std::vector<MobileBaseDB> sns_articles;
    MobileBadge badge;
};

struct SC_MOBILE_SNS_COMMENT {
    ANSWER(SC_MOBILE_SNS_COMMENT, STR_RESP_MOBILE)
    int sel_grade = 0;
    MobileSNSDB sns_result;
    std::vector<MobileBaseDB> sns_articles;
    MobileBadge badge;
};

struct SC_MOBILE_CALL_LIST {
    ANSWER(SC_MOBILE_CALL_LIST, STR_RESP_MOBILE)
    std::vector<MobileGroupDB> call_groups;
    bool call_groups_next = false;
    MobileBadge badge;
};

struct SC_MOBILE_CALL_ENTER {
    ANSWER(SC_MOBILE_CALL_ENTER, STR_RESP_MOBILE)
    int sel_grade = 0;
    MobileCallDB call_result;
};

struct SC_MOBILE_CALL_ACTION {
    ANSWER(SC_MOBILE_CALL_ACTION, STR_RESP_MOBILE)
    int sel_grade = 0;
    MobileCallDB call_result;
};

struct CS_MOBILE_SMS_TOP : CS_BaseSendData2 {
    PACKET(CS_MOBILE_SMS_TOP, MOBILE_SMS_TOP, SC_MOBILE_SMS_TOP)
    long btid = -1; // -1 asks for all members.
};

struct CS_MOBILE_CONFIRM_NOTIFICATION : CS_BaseSendData2 {
    PACKET(CS_MOBILE_CONFIRM_NOTIFICATION, MOBILE_NOTIFICATION_CONFIRM)
    long gdid = 0;
};

struct CS_MOBILE_RESET : CS_BaseSendData2 {
    PACKET(CS_MOBILE_RESET, MOBILE_RESET, SC_MOBILE_RESET)
    long gdid = 0;
};

struct CS_MOBILE_SMS_GROUP_LIST : CS_BaseSendData2 {
    PACKET(CS_MOBILE_SMS_GROUP_LIST, MOBILE_SMS_PAST_LIST, SC_MOBILE_SMS_GROUP_LIST)
    int btid = 0, last = 0;
};

struct CS_MOBILE_SMS_LAST : CS_BaseSendData2 {
    PACKET(CS_MOBILE_SMS_LAST, MOBILE_SMS_LAST, SC_MOBILE_SMS_LIST)
    long btid = 0;
    long gdid = 0; // 0 asks for the member's latest conversation.
};

struct CS_MOBILE_SMS_READ : CS_BaseSendData2 {
    PACKET(CS_MOBILE_SMS_READ, MOBILE_SMS_READ, SC_MOBILE_SMS_LIST)
    long gdid = 0;
    int seq = 0, branch = 0;
};

struct CS_MOBILE_SNS_LIST : CS_BaseSendData2 {
    PACKET(CS_MOBILE_SNS_LIST, MOBILE_SNS_LIST, SC_MOBILE_SNS_LIST)
    long last = 0;
};

struct CS_MOBILE_SNS_WIRTE : CS_BaseSendData2 {
    PACKET(CS_MOBILE_SNS_WIRTE, MOBILE_SNS_WIRTE, SC_MOBILE_SNS_WIRTE)
    long gdid = 0;
};

struct CS_MOBILE_SNS_COMMENT : CS_BaseSendData2 {
    PACKET(CS_MOBILE_SNS_COMMENT, MOBILE_SNS_COMMENT, SC_MOBILE_SNS_COMMENT)
    long gdid = 0;
    int seq = 0, branch = 0;
};

struct CS_MOBILE_CALL_LIST : CS_BaseSendData2 {
    PACKET(CS_MOBILE_CALL_LIST, MOBILE_CALL_LIST, SC_MOBILE_CALL_LIST)
    long last = 0;
};

struct CS_MOBILE_CALL_ENTER : CS_BaseSendData2 {
    PACKET(CS_MOBILE_CALL_ENTER, MOBILE_CALL_ENTER, SC_MOBILE_CALL_ENTER)
    long gdid = 0;
};

struct CS_MOBILE_CALL_ACTION : CS_BaseSendData2 {
    PACKET(CS_MOBILE_CALL_ACTION, MOBILE_CALL_ACTION, SC_MOBILE_CALL_ACTION)
    long gdid = 0, seq = 0;
    long branch = 0; // 0 reports a position without choosing.
};

} // namespace game
