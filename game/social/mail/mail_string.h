// The string keys and formats of the mailbox.
#pragma once

namespace game {

// Holds the constant strings that the mailbox hands to its texts and popups. STR_COUNT is itself a
// format, while the others are keys of the string table. Some keys go through GetString or
// GetStringFormat first and others reach a popup as they are, so a new use has to follow what the
// receiving call is given elsewhere.
struct MailString {
    // Takes the number of mails and the capacity, as in 12/100. A refused list puts a dash in the
    // first place.
    static constexpr const char* STR_COUNT = "{0}/{1}";
    static constexpr const char* STR_MAIL = "Common_Mail";
    static constexpr const char* STR_GET_ALL = "Mailbox_title02";
    static constexpr const char* STR_TIME_DAY = "Mailbox_title03";
    static constexpr const char* STR_GET_MAIL = "Mailbox_title04";
    static constexpr const char* STR_GET_MAIL_QUESTION = "Mailbox_title05";
    static constexpr const char* STR_OK = "Common_OK";
    static constexpr const char* STR_CANCEL = "Common_Cancel";
    // Takes one argument, the manager's receive_cnt.
    static constexpr const char* STR_GOT_MAIL_REWARD = "Mailbox_title08";
    static constexpr const char* STR_GOT_AREADY = "Mailbox_title09";
    static constexpr const char* STR_OLD_MAIL = "Mailbox_title10";
    static constexpr const char* STR_GETTING_MAIL = "Mailbox_title11";
    static constexpr const char* STR_NOTHING_MAIL = "Mailbox_title12";
    static constexpr const char* STR_GET_ALL_MSG = "Mailbox_title13";
    static constexpr const char* STR_GET_ALL_MSG_FRIEND = "MailBox_Get_All_Friend";
    static constexpr const char* STR_GETTING_ALL = "Mailbox_title14";
    static constexpr const char* STR_GOT_MAIL = "Mailbox_title15";
    static constexpr const char* STR_DELETE_MAIL = "Mailbox_title16";
    static constexpr const char* STR_NOT_MAIL_ALL = "Mailbox_title17";
    static constexpr const char* STR_INFO_FULL = "Mailbox_title18";
    static constexpr const char* STR_INFO_LIST_FULL = "Mailbox_title19";
    // Takes two arguments, the hours and the minutes left, each already padded to two digits.
    static constexpr const char* STR_LIMIT_WING = "MailBox_Wings_Limit";
    static constexpr const char* STR_PACKAGE_TITLE = "MailBox_Package_Pop_Title";
    static constexpr const char* STR_PACKAGE_DESC = "MailBox_Package_Pop_Desc_1";
    static constexpr const char* STR_PACKAGE_DESC2 = "MailBox_Package_Pop_Desc_2";
    static constexpr const char* STR_PACKAGE_RESULT_TITLE = "MailBox_Package_Give_Item";
    static constexpr const char* STR_PACKAGE_RESULT_DESC = "MailBox_Package_Give_Item_Desc";
};

} // namespace game
