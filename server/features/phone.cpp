// The phone: how its events arrive and are announced, and the packets of messages, calls and the feed.
// A player's "phone" holds the list "events", oldest first; PhoneEvent keeps the state of each.
#include "server/events.h"
#include "server/feature.h"
#include "server/goods.h"
#include "server/page.h"
#include "server/phone_event.h"
#include <algorithm>
#include <limits>
#include <map>

namespace server {

using enum PhoneEventType;
using Events = std::vector<PhoneEvent>;

constexpr long PageSize = 10;
// The tutorial step that follows its conversation.
constexpr long PhoneTalkStep = 700;

static Node& EventList(const Call& call) { return call.player["phone"]["events"]; }

// Returns the player's events that pass the test, newest first.
template <class Test> static Events Select(const Call& call, Test test) {
    Events events;
    for (Node& state : EventList(call).Items())
        if (PhoneEvent event(call, state); test(event)) events.push_back(event);
    std::ranges::reverse(events);
    return events;
}

static Events Conversations(const Call& call, long member) {
    return Select(call, [member](const PhoneEvent& event) { return event.Type() == Sms && event.Member() == member; });
}

static PhoneEvent RequestedEvent(const Call& call, std::initializer_list<PhoneEventType> types) {
    Node* state = EventList(call).Find("gdid", call.request["gdid"].Int());
    if (!state) throw Refused{INVALID_ARGUMENT};
    PhoneEvent event(call, *state);
    if (std::ranges::count(types, event.Type()) == 0) throw Refused{INVALID_ARGUMENT};
    return event;
}

// Writes the requested page of records into a list of the answer, and into "<list>_next" whether another one follows.
static void AnswerPage(Call& call, const std::string& list, const Events& events, Json (PhoneEvent::*record)() const) {
    Page page(call.request["last"].Int(), PageSize, std::ssize(events));
    Node& answer = call.data["mobile"];
    answer[list] = Json::List();
    for (long i = page.first; i < page.end; ++i) answer[list].Append((events[i].*record)());
    answer[list + "_next"] = page.hasNext;
}

// Returns the name of the phone's tab that shows an event.
static const char* TabOf(const PhoneEvent& event) {
    if (event.Type() == Sms) return "sms";
    return event.IsCall() ? "call" : "sns";
}

static Json TabBadges(const Call& call) {
    std::map<std::string, int> counts{{"sms", 0}, {"call", 0}, {"sns", 0}};
    for (const PhoneEvent& event : Select(call, [](const PhoneEvent& each) { return each.IsNew(); })) ++counts[TabOf(event)];
    return Json::Object({{"sms", counts["sms"]}, {"call", counts["call"]}, {"sns", counts["sns"]}});
}

// Arrival.

static void Announce(Call& call, const PhoneEvent& event) {
    Node& list = call.common["alarm"]["mobile"][TabOf(event)];
    if (!list.Find("GroupID", event.Id())) list.Append(event.GroupRecord());
}

static void Receive(Call& call, long id, bool isAnnounced) {
    if (EventList(call).Find("gdid", id)) return;
    call.Table("Mobile").At(id); // An unknown event refuses the packet.
    PhoneEvent event(call, EventList(call).FindOrAdd("gdid", id));
    if (isAnnounced) Announce(call, event);
    else event.MarkAnnounced();
}

static void OnGiven(Call& call, const Goods& goods) {
    if (goods.type == GoodsType::MOBILE_EVENT) Receive(call, goods.id, true);
}

static void OnDeed(Call& call, const Deed& deed) {
    if (deed.name != "mission_first_cleared") return;
    for (const Row* event : call.Table("Mobile").Where("Mission", deed.subject)) Receive(call, event->Id(), true);
}

// The days count from the lobby's opening, and only those on which the player visits it, so that a break brings no flood of calls.
static void ReceiveDailyEvents(Call& call) {
    Node& phone = call.player["phone"];
    if (call.TutorialStep() < TutorialStepAfterDraw || phone["last_day"].Int() == call.Day()) return;
    phone["last_day"] = call.Day();
    phone["days"] += 1;
    for (const Row* event : call.Table("Mobile").Where("Day", phone["days"].Int())) Receive(call, event->Id(), phone["quiet"].Int() == 0);
}

// An event is announced again until the player has seen its notification or opened it.
static void OnTop(Call& call) {
    ReceiveDailyEvents(call);
    for (const PhoneEvent& event : Select(call, [](const PhoneEvent& each) { return !each.IsAnnounced() && !each.IsOpened(); }))
        Announce(call, event);
}

// The tutorial goes on only through its notification, so every answer for the story map brings that until the step is saved.
static void RemindOfTutorialTalk(Call& call) {
    if (call.TutorialStep() >= PhoneTalkStep || !call.data["ms"].Exists()) return;
    if (Node* talk = EventList(call).Find("gdid", call.SettingValue("MOBILE_TUTORIAL_EVENT"))) Announce(call, {call, *talk});
}

static void CountBadges(Call& call, Node& badge) {
    RemindOfTutorialTalk(call);
    badge["mobile"] = long(Select(call, [](const PhoneEvent& event) { return event.IsNew(); }).size());
}

// A saved player gets the daily events without notifications, which would stand in a tour's way.
static void OnSavedPlayer(Call& call, const Json& file) {
    const Node phone = file["phone"];
    call.player["phone"]["quiet"] = 1;
    for (const Node& id : phone["events"].Items()) Receive(call, id.Int(), false);
    if (!file["everything"] && !file["phone"]["all"]) return;
    for (const Row& event : call.Table("Mobile").Rows()) Receive(call, event.Id(), false);
}

static void ConfirmNotification(Call& call) { RequestedEvent(call, {Sms, VoiceCall, VideoCall, Post}).MarkAnnounced(); }

// Messages. A thread stands at the oldest conversation that is still open, or else at the latest.
static const PhoneEvent& CurrentOf(const Events& conversations) {
    auto open = std::find_if(conversations.rbegin(), conversations.rend(), [](const PhoneEvent& each) { return !each.IsDone(); });
    return open != conversations.rend() ? *open : conversations.front();
}

static void ListThreads(Call& call) {
    Node& threads = call.data["mobile"]["sms_top"] = Json::List();
    for (const PhoneEvent& latest : Select(call, [](const PhoneEvent& event) { return event.Type() == Sms; })) {
        if (threads.Find("btid", latest.Member())) continue;
        Events all = Conversations(call, latest.Member());
        long newCount = std::ranges::count_if(all, &PhoneEvent::IsNew);
        threads.Append(Json::Object({{"btid", latest.Member()}, {"badge", newCount}, {"data", CurrentOf(all).ThreadRecord()}}));
    }
    call.data["mobile"]["badge"] = TabBadges(call);
}

static void ListConversations(Call& call) {
    AnswerPage(call, "sms_groups", Conversations(call, call.request["btid"].Int()), &PhoneEvent::GroupRecord);
}

static void OpenConversation(Call& call) {
    Events all = Conversations(call, call.request["btid"].Int());
    if (all.empty()) throw Refused{INVALID_ARGUMENT};
    PhoneEvent conversation = call.request["gdid"].Int() == 0 ? CurrentOf(all) : RequestedEvent(call, {Sms});
    conversation.MarkOpened();
    call.data["mobile"]["sms_result"] = conversation.TalkRecord();
    call.data["mobile"]["sms_prev"]["count"] = long(all.size());
}

// Applies the request's choice, or else its reading position. Returns the chosen option, or null.
static const Row* Advance(Call& call, PhoneEvent& event) {
    long seq = call.request["seq"].Int(), branch = call.request["branch"].Int();
    if (branch < 1) {
        event.ReadUpTo(seq);
        event.CompleteIfRead(call);
        return nullptr;
    }
    const Row& option = event.Choose(seq, branch);
    call.data["mobile"]["sel_grade"] = option.Int("Hearts");
    return &option;
}

// The client adds the answer's lines to those that it holds, so it gets only the new ones.
static void ReadConversation(Call& call) {
    PhoneEvent conversation = RequestedEvent(call, {Sms});
    const Row* option = Advance(call, conversation);
    call.data["mobile"]["sms_result"] = conversation.TalkRecord(option ? option->Int("Seq") : std::numeric_limits<long>::max());
}

// Calls.

static void ListCalls(Call& call) {
    AnswerPage(call, "call_groups", Select(call, [](const PhoneEvent& event) { return event.IsCall(); }), &PhoneEvent::GroupRecord);
    call.data["mobile"]["badge"] = TabBadges(call);
}

static void EnterCall(Call& call) {
    PhoneEvent event = RequestedEvent(call, {VoiceCall, VideoCall});
    event.MarkOpened();
    call.data["mobile"]["call_result"] = event.TalkRecord();
}

static void ActInCall(Call& call) {
    PhoneEvent event = RequestedEvent(call, {VoiceCall, VideoCall});
    Advance(call, event);
    call.data["mobile"]["call_result"] = event.TalkRecord();
}

// The feed.

static void AddDraftsAndBadges(Call& call) {
    Node& drafts = call.data["mobile"]["sns_articles"] = Json::List();
    for (const PhoneEvent& draft : Select(call, [](const PhoneEvent& event) { return event.IsDraft(); }))
        drafts.Append(draft.ArticleRecord());
    call.data["mobile"]["badge"] = TabBadges(call);
}

// A post is complete once it is in the feed with no choice left.
static void ShowInFeed(Call& call, PhoneEvent& post) {
    post.MarkOpened();
    post.ReadAll();
    post.CompleteIfRead(call);
}

static void ListPosts(Call& call) {
    Events posts = Select(call, [](const PhoneEvent& event) { return event.Type() == Post && !event.IsDraft(); });
    for (PhoneEvent& post : posts) ShowInFeed(call, post);
    AnswerPage(call, "sns_list", posts, &PhoneEvent::PostRecord);
    AddDraftsAndBadges(call);
}

static void PublishPost(Call& call) {
    PhoneEvent post = RequestedEvent(call, {Post});
    if (post.Member() != PhoneEvent::Player) throw Refused{INVALID_ACTION};
    ShowInFeed(call, post);
    call.data["mobile"]["sns_result"] = post.PostRecord();
    std::list<Node>& events = EventList(call).Items();
    events.splice(events.end(), events, std::ranges::find(events, post.Id(), [](const Node& state) { return state["gdid"].Int(); }));
    AddDraftsAndBadges(call);
}

static void CommentOnPost(Call& call) {
    PhoneEvent post = RequestedEvent(call, {Post});
    if (!Advance(call, post)) throw Refused{INVALID_ARGUMENT};
    ShowInFeed(call, post);
    call.data["mobile"]["sns_result"] = post.PostRecord();
    AddDraftsAndBadges(call);
}

// An event that is not complete is answered as it stands, so a reset that is sent twice is paid once.
static void ResetEvent(Call& call) {
    PhoneEvent event = RequestedEvent(call, {Sms, VoiceCall, VideoCall, Post});
    if (event.IsDone()) {
        Pay(call, {GoodsType::GEM, 0, call.SettingValue("MOBILE_RESET_VALUE")});
        event.Reset();
    }
    if (event.Type() == Post) call.data["mobile"]["sns_result"] = event.PostRecord();
    else call.data["mobile"][event.IsCall() ? "call_result" : "sms_result"] = event.TalkRecord();
}

static const RegisteredFeature phone({.packets = {{PacketId::MOBILE_SMS_TOP, ListThreads},
                                                  {PacketId::MOBILE_NOTIFICATION_CONFIRM, ConfirmNotification},
                                                  {PacketId::MOBILE_RESET, ResetEvent},
                                                  {PacketId::MOBILE_SMS_PAST_LIST, ListConversations},
                                                  {PacketId::MOBILE_SMS_LAST, OpenConversation},
                                                  {PacketId::MOBILE_SMS_READ, ReadConversation},
                                                  {PacketId::MOBILE_SNS_LIST, ListPosts},
                                                  {PacketId::MOBILE_SNS_WIRTE, PublishPost},
                                                  {PacketId::MOBILE_SNS_COMMENT, CommentOnPost},
                                                  {PacketId::MOBILE_CALL_LIST, ListCalls},
                                                  {PacketId::MOBILE_CALL_ENTER, EnterCall},
                                                  {PacketId::MOBILE_CALL_ACTION, ActInCall}},
                                      .onSavedPlayer = OnSavedPlayer,
                                      .onTop = OnTop,
                                      .countBadges = CountBadges,
                                      .onDeed = OnDeed,
                                      .onGiven = OnGiven});

} // namespace server
