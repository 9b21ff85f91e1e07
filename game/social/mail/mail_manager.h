// The mailbox's model. The server owns the mails: the list loses only what an answer says is gone.
#pragma once
#include "game/common/records/mail_db.h"
#include "game/common/records/reward_db.h"
#include "game/common/singleton.h"
#include "game/common/types/intimacy_reward.h"
#include "game/shared_ui/ads/ad_records.h"
#include "game/social/paged_list.h"
#include <map>

namespace game {

enum class MailTab { None = -1, SystemMail = 0, FriendMail = 1, Package = 2 };

enum class MAILDB_TYPE {
    NULL_ = -1,
    GM_NOTICE = 1,
    QUESTION = 2,
    EVENT = 3,
    ATTENDANCE_REWARD = 4,
    ERROR_REWARD = 5,
    ACHIEVEMENTS_REWARD = 6,
    COMEBACK = 7,
    PACKAGE = 16,
    GM_UNABLE_TO_DELETE = 21,
};

enum class MailRewardPage { Currency, Event_Currency, Level_Item, Evolution_Item, CardPiece_Item, Condition_Item, Etc_Item };

struct MailDBClient : MailDB {
    MAILDB_TYPE Tag() const { return MAILDB_TYPE(tag); }

    bool IsRead() const { return read == 1; }

    // The device's clock when the mail was listed, in milliseconds.
    std::int64_t curTime = 0;
};

class CMailManager : public Singleton<CMailManager, Forgets::AtAccountChange> {
  public:
    using Mail = std::shared_ptr<const MailDBClient>;
    using RewardPages = std::map<MailRewardPage, std::vector<CIntimacyReward>>;

    struct MailReceiveLimit {
        RECORD(MailReceiveLimit)
        // This is 1 if the last receive stopped at the limit.
        int receive_limit = 0;
        // Gives the seconds until the limit is reset.
        int remain_ts = 0;
    };

    struct MailReadBaseDB : MailReceiveLimit {
        RECORD(MailReadBaseDB)
        static constexpr const char* Place = "mail";
        int total_cnt = 0, total_page = 0;
    };

    struct MailReadDB : MailReadBaseDB {
        RECORD(MailReadDB)
        MailDB cur;
    };

    struct MailReadAllDB : MailReadBaseDB {
        RECORD(MailReadAllDB)
        int receive_cnt = 0;
        std::vector<MailDB> list;
    };

    struct Receipt {
        // A notice for the player. It is empty after a plain receive.
        std::string message;
        RewardDB reward;
        // The attachment was a draw, whose presentation has been started.
        bool isGacha = false;
    };

    // Forgets how full the mailbox was. The popup shows that until its first answer.
    void OnAccountChange() { SetTotals(0, 0); }

    // Requests apply their answer even if the caller has gone, and throw PacketException.
    // Page 0 replaces the list, and a later one is appended. Returns false if something later has overtaken this request.
    Async<bool> SendPacket_GetMailList(int page, MailTab tab);

    // Returns the page with the first mail that is not listed yet.
    int NextPage() const { return pages.PageToLoad(lastPage + 1); }

    // `gachaGdid` is the card that the player has chosen, if the attachment offers a choice.
    Async<Receipt> SendPacket_MailRead(MailTab tab, Mail mail, int gachaGdid);
    Async<RewardDB> SendPacket_MailReadAll(MailTab tab);

    // Tells the server that the mails have been seen, and then refreshes the lobby's badges.
    void SendPacket_MailClose() { RunWhileAlive(CloseMailbox()); }

    static const std::vector<std::shared_ptr<MailDBClient>>& GetMailDataList() { return Instance().mailDBs; }

    // Returns null outside the list.
    static Mail GetMailData(int position);
    // Returns whether the list had the mail.
    static bool DeleteMailData(long idx);
    static void SetMailTimeData(const MailDB& mail, long seconds);

    void ClearList() { mailDBs.clear(); }

    static const MailReceiveLimit& GetReciveLimit() { return Instance().ReciveLimit; }

    // Returns the pages of what the last receive-all has brought. No page is empty.
    static const RewardPages& GetRewards() { return Instance().listRewards; }

    void SortRewardList(const RewardDB& reward);

    // Says how full the mailbox is, in percent.
    Value<float> MailPer;
    int total_cnt = 0, total_page = 0, receive_cnt = 0;
    // The position of the reward page on screen.
    int CurrentRewardsPage = 0;
    std::optional<ADStateDataList> AdStateList;
    // The last list request asked for page 0, or a receive-all has replaced the list since.
    bool IsFirstPage = true;
    // Answers set this when the list holds fewer mails than the server has.
    bool IsEnbleGetMore = true;

  private:
    Async<> CloseMailbox();
    void SetTotals(int count, int pages);
    // Leaves out mails that have expired or are listed already.
    void AddPage(int page, const std::vector<MailDB>& mails);
    // Warns of an attachment that the tables lack. It returns true even then, since the server can still hand it out.
    static bool CheckInvaild(const MailDB& mail);
    void CheckGetMore();

    std::vector<std::shared_ptr<MailDBClient>> mailDBs;
    PagedList pages;
    int lastPage = 0;
    RewardPages listRewards;
    MailReceiveLimit ReciveLimit;
    // Counts the list requests and receive-alls, so that an overtaken page can be told from a current one.
    int listVersion = 0;
};

// Adds up the pieces that share a picture, and puts those of higher grades and later cards first.
std::vector<CIntimacyReward> MergeCardPieces(const std::vector<CIntimacyReward>& pieces);

} // namespace game
