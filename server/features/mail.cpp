// The mailbox: the player's list "mail", which SendMail fills. A mail's "tab" is 0 unless its sender sets another.
#include "server/adverts.h"
#include "server/feature.h"
#include "server/gacha.h"
#include "server/goods.h"
#include "server/page.h"
#include <algorithm>

namespace server {

namespace {

// Lists mail, hands out attachments and deletes what was received. MailsOf selects the mails of
// the requested tab that have not expired, and RecordOf builds what the client sees of one.
// Receive is the single path by which an attachment leaves the mailbox; ReadMail takes it for one
// mail and ReadAllMail for a whole tab. TellPage marks the mails it shows as "listed",
// CloseMailbox turns that mark into status 1, and CountWaiting uses the status to stop counting
// notices. A new day drops expired mails and then sends the letters that are due.
enum Tab { SystemTab, FriendTab, PackageTab };

} // namespace

constexpr long PageSize = 50, KeptDays = 30, EndlessDays = 3651;
constexpr long PackageTag = 16, NoticeTag = 21;

static long SecondsLeft(const Call& call, const Node& mail) {
    // A package has a constant time left whatever its "sent" says, so it never expires. Another
    // mail sent 10 days ago has 20 days left; zero or less means expired.
    if (mail["tab"].Int() == PackageTab) return EndlessDays * SecondsPerDay;
    return mail["sent"].Int() + KeptDays * SecondsPerDay - call.now;
}

static Json RecordOf(const Call& call, const Node& mail) {
    Node record = mail;
    record["expired_in_secs"] = SecondsLeft(call, mail);
    // The tag follows from the tab here, so a package shows PackageTag whatever tag its mail
    // holds.
    if (mail["tab"].Int() == PackageTab) record["tag"] = PackageTag;
    return record;
}

// Returns the tab's mails that have not expired, the newest first.
static std::vector<Node*> MailsOf(Call& call) {
    std::vector<Node*> mails;
    // A request without a tab means tab 0. The result points into the player's list, so a pointer
    // is dead once its mail is removed.
    for (Node& mail : call.player["mail"].Items())
        if (mail["tab"].Int() == call.request["tab"].Int(0) && SecondsLeft(call, mail) > 0) mails.push_back(&mail);
    // New mails are added at the end of the list, so reversing puts the newest first.
    std::ranges::reverse(mails);
    return mails;
}

static void TellTotals(Call& call, const std::vector<Node*>& mails) {
    call.data["mail"]["total_cnt"] = long(mails.size());
    // Rounds up: 100 mails make 2 pages, 101 make 3, and none make 0.
    call.data["mail"]["total_page"] = (long(mails.size()) + PageSize - 1) / PageSize;
}

static void TellPage(Call& call, long number) {
    std::vector<Node*> mails = MailsOf(call);
    TellTotals(call, mails);
    Node& list = call.data["mail"]["list"] = Json::List();
    Page page(number, PageSize, std::ssize(mails));
    for (long i = page.first; i < page.end; ++i) {
        // Sending a mail to the client is what marks it as listed; mails on other pages stay
        // unmarked.
        list.Append(RecordOf(call, *mails[i]));
        (*mails[i])["listed"] = 1;
    }
}

static void ListMail(Call& call) {
    TellPage(call, call.request["page"].Int(0));
    AnswerAdvertStates(call, AdvertSpot::Mailbox);
}

// Receiving.

static Goods AttachmentOf(const Node& mail) { return {GoodsType(mail["att_type"].Int()), mail["att_id"].Int(), mail["att_cnt"].Int()}; }

static void GiveAttachment(Call& call, const Goods& goods) {
    if (IsTicket(call, goods)) OpenTicket(call, goods.id, goods.count, call.request["gacha_gdid"].Int(0));
    else if (goods.type != GoodsType::NONE) Give(call, {goods});
}

// The demo has no store, so the game logs know a package by the id of its shop product.
// "UserPayment" tells a package that the player paid for from a gift.
static void LogReceipt(Call& call, const Node& mail) {
    LogMail(call, mail);
    call.LogContext()["MailType"].Append(RecordOf(call, mail)["tag"].Int());
    const Row* product = call.Table("ShopProducts").Find(mail["product"].Int());
    // Written before the return below, so a package without a known product is still logged, as
    // not paid for.
    if (mail["tab"].Int() == PackageTab) call.LogContext()["UserPayment"] = int(product && product->Int("Price_Value") > 0);
    if (!product) return;
    call.LogContext()["IAPItemID"] = std::to_string(product->Id());
    call.LogContext()["IAPItemType"] = product->Int("Product_Type");
}

// Hands out the attachment and deletes the mail. Returns false if the day's limit of friends' gifts has been reached.
static bool Receive(Call& call, Node& mail) {
    if (mail["tab"].Int() == FriendTab) {
        Node& received = call.player["gifts_received"];
        // With a limit of 20, the twenty-first gift of a day is refused and its mail stays.
        // BeginDay sets the count back to 0.
        if (received.Int() >= call.SettingValue("FEATHER_RECEIVE_LIMIT")) {
            call.data["mail"]["receive_limit"] = 1;
            call.data["mail"]["remain_ts"] = call.SecondsToNextDay();
            return false;
        }
        received += 1;
    }
    LogReceipt(call, mail);
    // The log and the attachment are taken from the mail first, because the reference is dead
    // after the removal.
    Goods attachment = AttachmentOf(mail);
    call.player["mail"].RemoveAll("idx", mail["idx"].Int());
    GiveAttachment(call, attachment);
    return true;
}

static void ReadMail(Call& call) {
    long idx = call.request["idx"].Int();
    Node* mail = call.player["mail"].Find("idx", idx);
    // An unknown idx gets a record with 0 seconds left.
    Node& current = call.data["mail"]["cur"] = mail ? RecordOf(call, *mail) : Json::Object({{"idx", idx}, {"expired_in_secs", 0}});
    if (current["tag"].Int() == NoticeTag) throw Refused{INVALID_ACTION};
    if (current["expired_in_secs"].Int() > 0) current["read"] = int(Receive(call, *mail));
    TellTotals(call, MailsOf(call));
}

// Notices stay, and draws are opened one by one.
static void ReadAllMail(Call& call) {
    if (call.request["tab"].Int(0) == PackageTab) throw Refused{INVALID_ARGUMENT};
    long received = 0;
    // The pointers were gathered before the loop, so the list must leave its other mails in place
    // when Receive removes one.
    for (Node* mail : MailsOf(call)) {
        if ((*mail)["tag"].Int() == NoticeTag || IsTicket(call, AttachmentOf(*mail))) continue;
        // The mails share one tab, so once the day's limit stops one gift, the rest would fail
        // too.
        if (!Receive(call, *mail)) break;
        ++received;
    }
    call.data["mail"]["receive_cnt"] = received;
    TellPage(call, 0);
}

static void CloseMailbox(Call& call) {
    for (Node& mail : call.player["mail"].Items())
        if (mail["listed"].Int() == 1) mail["status"] = 1;
}

static void CountWaiting(Call& call, Node& badge) {
    long waiting = 0;
    for (const Node& mail : call.player["mail"].Items()) {
        // A notice stops counting once it has been seen, while other mails count until they are
        // received or expire.
        bool isReadNotice = mail["tag"].Int() == NoticeTag && mail["status"].Int() != 0;
        if (SecondsLeft(call, mail) > 0 && !isReadNotice) ++waiting;
    }
    badge["mail"] = waiting;
}

// The demo's own mail.

static void SendLetters(Call& call) {
    Node& lastSent = call.player["letters_until_day"];
    for (const Row& letter : call.Table("Letters").Rows()) {
        // Days missed are caught up: if day 3 was the last and today is 5, the letters of 4 and 5
        // go out. The default of -1 lets a new player have those of day 0.
        if (letter.Int("Day") <= lastSent.Int(-1) || letter.Int("Day") > call.AccountDay()) continue;
        bool isNotice = !letter.Text("Notice").empty();
        std::vector<Json> arguments;
        if (isNotice) arguments = {letter.Text("Subject"), letter.Text("Notice")};
        SendMail(call, call.player, letter.Text("Subject"), GoodsOf(letter, "Type", "Item", "Count"), arguments);
        // SendMail has just added the letter at the end of the list, where it now gets its tag.
        if (isNotice) call.player["mail"].Items().back()["tag"] = NoticeTag;
    }
    // Moved on after the loop, since the loop compares with it through the reference.
    lastSent = call.AccountDay();
}

static void BeginDay(Call& call) {
    call.player["gifts_received"] = 0;
    call.player["mail"].Items().remove_if([&call](const Node& mail) { return SecondsLeft(call, mail) <= 0; });
    SendLetters(call);
}

static void ReadSavedMail(Call& call, const Json& file) {
    const Node saved = file["mailbox"];
    for (const Node& mail : saved.Items()) {
        for (long copy = 0; copy < mail["copies"].Int(1); ++copy) {
            // SendMail first makes a complete mail, and the saved fields are then merged into it.
            // A "copies" of 3 makes three mails, and 0 makes none.
            SendMail(call, call.player, "", {});
            call.player["mail"].Items().back().Merge(mail);
        }
    }
}

static const RegisteredFeature mailbox({.packets = {{PacketId::MAIL_LIST, ListMail},
                                                    {PacketId::MAIL_READ, ReadMail},
                                                    {PacketId::MAIL_READ_ALL, ReadAllMail},
                                                    {PacketId::MAIL_CLOSE, CloseMailbox}},
                                        .onSavedPlayer = ReadSavedMail,
                                        .onNewDay = BeginDay,
                                        .countBadges = CountWaiting});

} // namespace server
