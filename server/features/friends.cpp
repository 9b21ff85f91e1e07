// Friends: the player's lists "friends" and "friend_requests", whose items name the other player by "uid".
// Demo players accept every request at once, and send their friends a gift every day.
#include "engine/text/utf.h"
#include "server/account.h"
#include "server/feature.h"
#include "server/goods.h"
#include "server/page.h"
#include <algorithm>

namespace server {

constexpr long PageSize = 30, SuggestedPlayers = 6, FirstRequests = 3;
// ReceivedRequests is the value of the request's "type" that selects the received requests, and
// FriendMailTab marks a mail as coming from a friend.
constexpr long ReceivedRequests = 2, FriendMailTab = 1;
// The members are type, id and count, so these are 2 AP and 50 gems.
constexpr Goods FeatherGift{GoodsType::AP, 0, 2}, InvitationGift{GoodsType::GEM, 0, 50};

static long UidOf(const Node& player) { return player["uid"].Int(); }

// The member's presence alone decides, whatever its value.
static bool IsDemo(const Node& player) { return player["demo"].Exists(); }

// Only the first player's list is looked at. This is enough as long as friendships are made and
// ended on both sides together, as Befriend and Delete do.
static bool AreFriends(const Node& player, const Node& other) { return player["friends"].Find("uid", UidOf(other)); }

// A player who has exactly the allowed number is already full.
static bool IsFull(const Call& call, const Node& player) {
    return long(player["friends"].Items().size()) >= call.SettingValue("FRIEND_MAX_FRIEND");
}

// One gift a day goes to each friend. The entry keeps the day of the last gift, so it lapses by
// itself when the day changes and needs no reset.
static bool CanSendGift(const Call& call, const Node& other) {
    const Node& player = call.player;
    const Node* lastGift = player["gifts_sent"].Find("uid", UidOf(other));
    return AreFriends(player, other) && !(lastGift && (*lastGift)["day"].Int() == call.Day());
}

// A picture of 0 or less means that none was chosen.
static long PictureOf(const Call& call, const Node& player) {
    long chosen = player["uinfo"]["pic"].Int();
    return chosen > 0 ? chosen : call.SettingValue("DEFAULT_PROFILE_IMAGE");
}

// The record is made for the sender: "send" says whether the sender can give this player a gift
// now. "t_access_datetime" is the seconds since the last access, 0 if none is saved, while a demo
// player shows the fixed "away" of its table row.
static Json RecordOf(const Call& call, const Node& other) {
    const Node& info = other["uinfo"];
    return Json::Object({{"t_uid", other["uid"].Text()},
                         {"t_sovel", info["sovel"].Text()},
                         {"t_nick", info["nick"].Text()},
                         {"t_agent", other["agency_name"].Text()},
                         {"t_comment", info["comment"].Text()},
                         {"t_access_datetime", IsDemo(other) ? other["away"].Int() : call.now - other["last_access"].Int(call.now)},
                         {"t_lv", info["lv"].Int()},
                         {"t_pic", PictureOf(call, other)},
                         {"send", CanSendGift(call, other)}});
}

static void TellBadge(Call& call) { call.data["friends"]["badge"] = long(call.player["friend_requests"].Items().size()); }

// Lists.

// Returns the players whom the sender's list names, without those whose saved state can no longer be read.
static std::vector<const Node*> PlayersOn(const Call& call, std::string_view listName) {
    // The pointers lead into the collection of all accounts, so they are for use within the
    // request and must not be kept.
    std::vector<const Node*> listed;
    for (const Node& entry : call.player[listName].Items())
        if (auto other = call.all.All().find(UidOf(entry)); other != call.all.All().end()) listed.push_back(&other->second);
    return listed;
}

static void ListFriends(Call& call) {
    // Without a "type" the friends are listed.
    std::vector<const Node*> listed = PlayersOn(call, call.request["type"].Int(0) == ReceivedRequests ? "friend_requests" : "friends");
    Page page(call.request["page"].Int(0), PageSize, std::ssize(listed));
    Node& list = call.data["friends"]["list"] = Json::List();
    for (long i = page.first; i < page.end; ++i) list.Append(RecordOf(call, *listed[i]));
    call.data["friends"]["next"] = int(page.hasNext);
    TellBadge(call);
}

// Returns the players whom the sender could ask.
static std::vector<const Node*> Strangers(const Call& call) {
    std::vector<const Node*> strangers;
    const Node& player = call.player;
    for (const auto& [uid, other] : call.all.All()) {
        // A request in either direction counts: one the player has sent waits in the other's list,
        // one received in the player's own.
        bool isPending = other["friend_requests"].Find("uid", UidOf(player)) || player["friend_requests"].Find("uid", uid);
        // Accounts without "uinfo" are left out, as there is no profile to show for them.
        if (other["uinfo"].Exists() && uid != UidOf(player) && !AreFriends(player, other) && !isPending) strangers.push_back(&other);
    }
    return strangers;
}

static void Suggest(Call& call) {
    // Random strangers are dropped until 6 remain, so 20 of them lose 14. The rest keep their
    // order, and 6 or fewer are all shown.
    std::vector<const Node*> strangers = Strangers(call);
    while (long(strangers.size()) > SuggestedPlayers) strangers.erase(strangers.begin() + call.Random(long(strangers.size())));
    Node& found = call.data["friends"]["search"] = Json::List();
    for (const Node* other : strangers) found.Append(RecordOf(call, *other));
}

// Each word is a nickname or a profile code.
static void Search(Call& call) {
    std::vector<std::string> words = engine::Split(engine::ToKey(call.request["nick"].Text()), ",");
    // Both sides go through ToKey, so they are compared in the same form. The whole word has to
    // match, not a part of it.
    auto isWanted = [&words](const Node& text) { return std::ranges::count(words, engine::ToKey(text.Text())) > 0; };
    Node& found = call.data["friends"]["search"] = Json::List();
    for (const auto& [uid, other] : call.all.All()) {
        const Node& info = other["uinfo"];
        // Only the player is left out of the results. Friends and players with a pending request
        // can be found as well.
        if (info.Exists() && uid != UidOf(call.player) && (isWanted(info["nick"]) || isWanted(info["sovel"])))
            found.Append(RecordOf(call, other));
    }
}

static void ShowProfile(Call& call) {
    // The search runs over the friends only, so the profile of anyone else is refused as if the
    // player did not exist.
    std::vector<const Node*> friends = PlayersOn(call, "friends");
    auto found = std::ranges::find(friends, call.request["who"].Int(), [](const Node* other) { return UidOf(*other); });
    if (found == friends.end()) throw Refused{FRIEND_NOT_EXIST};
    const Node& other = **found;
    Node& detail = call.data["friends"]["detail"];
    for (const char* member : {"uid", "sovel", "nick", "comment", "lv", "exp", "exp_max", "intimacy"})
        detail[member] = other["uinfo"][member];
    // The picture is set apart from the copied members, so that a player without one gets the
    // default.
    detail["pic"] = PictureOf(call, other);
}

namespace {

// What the game log says has become of a friendship.
enum class FriendState { Asked = 1, Accepted, Denied, Removed };

} // namespace

// The actions call this before their checks, so the context already names the state when a request
// is refused.
static void LogState(Call& call, FriendState state) {
    constexpr int InsideTheGame = 1;
    call.LogContext()["RequestChannel"] = InsideTheGame;
    call.LogContext()["FriendState"] = int(state);
}

// Actions. Those that a request applies to named players return whether they have changed anything.
static void Befriend(Call& call, Node& other) {
    // All four checks come before the first change, so a refusal leaves both players as they were.
    if (UidOf(other) == UidOf(call.player)) throw Refused{FRIEND_NO_BY_SELF};
    if (AreFriends(call.player, other)) throw Refused{FRIEND_ALREADY_FRIEND};
    if (IsFull(call, call.player)) throw Refused{FRIEND_MAX_COUNT};
    if (IsFull(call, other)) throw Refused{FRIEND_MAX_COUNT_TARGET};
    // The body runs once for each side with the roles exchanged. Requests between the two are
    // removed in both directions, so neither list keeps one from a friend.
    for (auto [player, partner] : {std::pair(&call.player, &other), std::pair(&other, &call.player)}) {
        (*player)["friend_requests"].RemoveAll("uid", UidOf(*partner));
        (*player)["friends"].FindOrAdd("uid", UidOf(*partner));
        // A deed counts for the player of its Call, so the other player needs a Call of their own.
        // The sender's deed goes through the original one.
        Call playersCall{call.request, *player, call.all, call.gameTables, call.content, call.now, call.seed};
        (player == &call.player ? call : playersCall).Did({"friend_made"});
    }
}

static bool Ask(Call& call, Node& other) {
    LogState(call, FriendState::Asked);
    if (UidOf(other) == UidOf(call.player)) throw Refused{FRIEND_NO_BY_SELF};
    if (AreFriends(call.player, other)) throw Refused{FRIEND_ALREADY_FRIEND};
    // If the other player has already asked, both want the friendship and it begins at once.
    // Otherwise the request waits in the other's list. Whether the lists are full is checked only
    // when the friendship is made.
    if (IsDemo(other) || call.player["friend_requests"].Find("uid", UidOf(other))) Befriend(call, other);
    else other["friend_requests"].FindOrAdd("uid", UidOf(call.player));
    return true;
}

static bool Accept(Call& call, Node& other) {
    LogState(call, FriendState::Accepted);
    // Without this check a player could become anyone's friend without having been asked.
    if (!call.player["friend_requests"].Find("uid", UidOf(other))) throw Refused{FRIEND_NOT_EXIST};
    Befriend(call, other);
    return true;
}

// Denying a player who has not asked changes nothing and still returns true, so that player is
// listed too.
static bool Deny(Call& call, Node& other) {
    LogState(call, FriendState::Denied);
    call.player["friend_requests"].RemoveAll("uid", UidOf(other));
    return true;
}

// Both lists lose their entry, or the friendship would live on for one side. "gifts_sent" stays,
// so making friends again on the same day allows no second gift.
static bool Delete(Call& call, Node& other) {
    LogState(call, FriendState::Removed);
    call.player["friends"].RemoveAll("uid", UidOf(other));
    other["friends"].RemoveAll("uid", UidOf(call.player));
    return true;
}

static void MailGift(Call& call, const Node& sender, Node& recipient) {
    SendMail(call, recipient, "Mail_Friend_Feathers", FeatherGift, {sender["uinfo"]["nick"]});
    // This relies on SendMail having put the new mail at the end of the list.
    recipient["mail"].Items().back()["tab"] = FriendMailTab;
}

static bool SendGift(Call& call, Node& other) {
    // A gift that is not possible is passed over rather than refused, so the other players named
    // in the request still get theirs.
    if (!CanSendGift(call, other)) return false;
    call.player["gifts_sent"].FindOrAdd("uid", UidOf(other))["day"] = call.Day();
    // A demo player gets no mail, but the gift still counts for the day and as a deed.
    if (!IsDemo(other)) MailGift(call, call.player, other);
    call.Did({"feathers_sent"});
    return true;
}

// Applies the action to each player of the request's "who", and lists those for whom it has done something.
template <bool (*action)(Call&, Node&)> static void ForEachNamed(Call& call) {
    Node& list = call.data["friends"]["list"] = Json::List();
    for (const std::string& id : engine::Split(call.request["who"].Text(), ",")) {
        Node* other = call.all.Edit(Json(id).Int());
        // One id without an account or a profile refuses the request, whereas an action that
        // returns false only leaves its player out of the list.
        if (!other || !(*other)["uinfo"].Exists()) throw Refused{FRIEND_NOT_EXIST};
        if (action(call, *other)) list.Append(RecordOf(call, *other));
    }
    TellBadge(call);
}

// Only the first invitation that a player follows brings a gift. A child's account has no friends, so it follows none.
static void FollowInvitation(Call& call) {
    if (!IsAdult(call)) return;
    for (const auto& [uid, other] : call.all.All()) {
        if (other["pid"].Text() != call.request["t_pid"].Text() || !other["uinfo"].Exists()) continue;
        Node& inviter = *call.all.Edit(uid);
        // This refuses the player's own invitation, one from a friend and one where a list is
        // full, and the gifts below are then not sent.
        Befriend(call, inviter);
        // A later invitation still makes the two friends, but brings neither of them a gift.
        if (call.player["invited_by"].Exists()) return;
        call.player["invited_by"] = uid;
        SendMail(call, call.player, "Mail_Friend_Invited", InvitationGift, {inviter["uinfo"]["nick"]});
        SendMail(call, inviter, "Mail_Friend_Invited", InvitationGift, {call.Info()["nick"]});
        return;
    }
    throw Refused{FRIEND_NOT_EXIST};
}

// The demo players' own doings.

static void BeginDay(Call& call) {
    for (const Node* other : PlayersOn(call, "friends"))
        if (IsDemo(*other)) MailGift(call, *other, call.player);

    // The demo players ask once per account. A child's account is not marked, so the question
    // comes up again on later days.
    if (call.player["was_asked"].Exists() || !IsAdult(call)) return;
    call.player["was_asked"] = 1;
    Node& requests = call.player["friend_requests"];
    // The limit counts requests from real players too: with 1 already waiting, at most 2 are
    // added.
    for (const Node* other : Strangers(call))
        if (IsDemo(*other) && long(requests.Items().size()) < FirstRequests) requests.FindOrAdd("uid", UidOf(*other));
}

static void NoteAccessAndCountRequests(Call& call, Node& badge) {
    // This is the time from which RecordOf reckons how long a player has been away.
    call.player["last_access"] = call.now;
    badge["friendship"] = long(call.player["friend_requests"].Items().size());
}

static const RegisteredFeature friends({.packets = {{PacketId::FRIEND_LIST, ListFriends},
                                                    {PacketId::FRIEND_SUGGEST, Suggest},
                                                    {PacketId::FRIEND_SEARCH, Search},
                                                    {PacketId::FRIEND_INTIMACY, ShowProfile},
                                                    {PacketId::FRIEND_REQUEST, ForEachNamed<Ask>},
                                                    {PacketId::FRIEND_ACCEPT, ForEachNamed<Accept>},
                                                    {PacketId::FRIEND_DENY, ForEachNamed<Deny>},
                                                    {PacketId::FRIEND_DEL, ForEachNamed<Delete>},
                                                    {PacketId::FRIEND_AP, ForEachNamed<SendGift>},
                                                    {PacketId::FRIEND_DEEP_LINK, FollowInvitation}},
                                        .onNewDay = BeginDay,
                                        .countBadges = NoteAccessAndCountRequests});

} // namespace server
