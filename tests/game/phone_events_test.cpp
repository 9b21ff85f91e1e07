// An event of the phone rings when the player is free, once, and nothing that is shown once is ever covered or ended by it.
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/defines.h"
#include "game/common/types/member_type.h"
#include "game/data/shared_parameter.h"
#include "game/phone/mobile_manager.h"
#include "game/sdk/desktop/panel.h"
#include "game/settings/alram_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/openers/common_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

using enum MOBILE_TYPE;
using enum MEMBER_TYPE;

// Events reach these tests through the alarm manager instead of a scripted server answer, and Play
// moves the time on. A test reads the outcome through Ringing, where 0 means that nothing rings,
// so event ids start at 1.
struct PhoneEvents : ScriptedServer {
    // An event rings within this time once the player is free.
    static constexpr double Soon = 1.1;

    PhoneEvents() {
        // Each kind rings for five seconds. The waits below depend on it: 3 seconds leave a ring
        // unfinished, 5.2 outlast it.
        SetTable("Configure", {"str_Type", "value_ID"},
                 {{"MOBILE_SMS_DIALTIME", "5"}, {"MOBILE_CALL_DIALTIME", "5"}, {"MOBILE_SNS_DIALTIME", "5"}});
        CDefines::LoadConfigure();
        TutorialManager::Instance().CurrentStep = TutorialSteps::Finished;
    }

    // Voice and video calls share the call list; messages and posts have their own. Each call
    // passes an alarm that holds just this one event, and the tests count on events that arrived
    // earlier staying in the queue.
    static void Arrive(long id, MOBILE_TYPE type, MEMBER_TYPE member = MEMBER_BEXO) {
        MobileAlarm alarm;
        auto& list = type == MOBILE_TYPE::SMS ? alarm.sms : type == MOBILE_TYPE::SNS ? alarm.sns : alarm.call;
        list.push_back({.Type_ = type, .GroupID = id, .Member = member});
        CAlramManager::SetAlram({.mobile = alarm});
    }

    // Returns the event that is ringing, or 0.
    long Ringing() { return CPopupManager::HasMobileNoti() ? bodies[MOBILE_NOTIFICATION_CONFIRM]["gdid"].Int() : 0; }

    // Sets the phone's state directly without opening a screen. Arrive uses MEMBER_BEXO by
    // default, so a talk with MEMBER_PELUN is one with somebody else.
    static void TalkTo(MEMBER_TYPE member, MOBILE_UI_TYPE screen) {
        CMobileManager::Instance().CurrentUIType = screen;
        CMobileManager::Instance().CurMemberType = member;
    }

    // Optional, so that a test can start and end the hold at a chosen moment instead of at the end
    // of a scope.
    std::optional<AlarmsHeldBack> alarms;
};

// One fixture serves all rounds, so each end must undo its begin completely; otherwise the next
// occupation would be tested together with the previous one.
TEST_F(PhoneEvents, RingOnceWhenThePlayerIsFree) {
    struct {
        const char* name;
        void (*begin)(PhoneEvents&);
        void (*end)(PhoneEvents&);
    } occupations[] = {
        {"what is shown once", [](PhoneEvents& t) { t.alarms.emplace(); }, [](PhoneEvents& t) { t.alarms.reset(); }},
        {"a loading screen", [](PhoneEvents& t) { t.canvas->LoadingActivate(true); },
         [](PhoneEvents& t) { t.canvas->LoadingActivate(false); }},
        {"a change of content", [](PhoneEvents&) { NavigationManager::Instance().IsGotoContent = true; },
         [](PhoneEvents&) { NavigationManager::Instance().IsGotoContent = false; }},
        {"a restart", [](PhoneEvents&) { CSharedParameter::Instance().isRestartApplication = true; },
         [](PhoneEvents&) { CSharedParameter::Instance().isRestartApplication = false; }},
        {"an error message, which would cover it", [](PhoneEvents&) { CommonPopups::ShowExitPopup(); },
         [](PhoneEvents&) { CPopupManager::RemoveErrorPopup(); }},
        {"a page of the publisher, which would cover it", [](PhoneEvents&) { CorvaneS::Desktop::Panel::Open("SdkMessage"); },
         [](PhoneEvents&) { CorvaneS::Desktop::Panel::DismissAll(); }},
        {"a talk with somebody else", [](PhoneEvents&) { TalkTo(MEMBER_PELUN, MOBILE_UI_TYPE::SMS); },
         [](PhoneEvents&) { TalkTo(MEMBER_PELUN, MOBILE_UI_TYPE::MAIN); }},
    };

    // Every round takes a new id, because an answered event stays silent.
    long event = 0;
    for (const auto& occupation : occupations) {
        SCOPED_TRACE(occupation.name);
        ++event;
        occupation.begin(*this);
        Arrive(event, SMS);
        // Well beyond Soon, so a zero here means that the event is held back and not just late.
        Play(3);
        EXPECT_EQ(Ringing(), 0);
        occupation.end(*this);
        Play(Soon);
        EXPECT_EQ(Ringing(), event);

        occupation.begin(*this);
        // A single frame without further time: the notification must not linger until its next
        // regular check.
        stage.Step();
        EXPECT_EQ(Ringing(), 0) << "an open notification goes at once";
        occupation.end(*this);
        Play(Soon);
        EXPECT_EQ(Ringing(), event) << "and comes back, since nobody has answered it";

        CPopupManager::BackKeyEvent();
        Play(3);
        EXPECT_EQ(Ringing(), 0) << "an answered event does not ring again";
    }
}

// The ring starts within 1.1 seconds, so after 4.1 it has used at least three of its five and has
// at most two left. The ten seconds on hold must not count, or it would not return. If it started
// afresh instead, it would still ring after the final two seconds.
TEST_F(PhoneEvents, RingOnForTheTimeThatTheyHaveLeft) {
    Arrive(1, SMS);
    Play(Soon + 3);
    alarms.emplace();
    Play(10);
    alarms.reset();
    Play(Soon);
    EXPECT_EQ(Ringing(), 1);
    Play(2);
    EXPECT_EQ(Ringing(), 0) << "three of its five seconds had passed on the previous screen";
    Play(10);
    EXPECT_EQ(Ringing(), 0);
}

// The events arrive in the reverse of the expected order, so arrival cannot explain the result:
// message, then call, then post.
TEST_F(PhoneEvents, RingOneAfterAnotherMessagesFirst) {
    Arrive(3, SNS);
    Arrive(2, VIDEO_CALL);
    Arrive(1, SMS);
    Play(Soon);
    EXPECT_EQ(Ringing(), 1);
    CPopupManager::BackKeyEvent();
    Play(Soon);
    EXPECT_EQ(Ringing(), 2);
    // Nobody answers the call, so its five seconds must run out before the post gets its turn
    // within Soon.
    Play(5.2 + Soon);
    EXPECT_EQ(Ringing(), 3) << "the call has rung out";
}

// The phone's state alone tells that an event was found: a message by the open talk with its
// member, a call by CurrentCall, a post by its key in mListSNS.
TEST_F(PhoneEvents, DoNotRingOnceThePlayerHasFoundThem) {
    static constexpr long Found = 1, Other = 2;
    CMobileManager& phone = CMobileManager::Instance();

    struct {
        MOBILE_TYPE type;
        void (*open)(CMobileManager& phone);
    } events[] = {{SMS, [](CMobileManager&) { TalkTo(MEMBER_BEXO, MOBILE_UI_TYPE::SMS); }},
                  {VOICE_CALL,
                   [](CMobileManager& phone) {
                       phone.CurrentUIType = MOBILE_UI_TYPE::CALL;
                       phone.CurrentCall = Found;
                   }},
                  {SNS, [](CMobileManager& phone) {
                       phone.CurrentUIType = MOBILE_UI_TYPE::MAIN;
                       phone.IsSNS = true;
                       phone.mListSNS[Found];
                   }}};

    for (const auto& event : events) {
        SCOPED_TRACE(int(event.type));
        Arrive(Found, event.type);
        Play(Soon);
        EXPECT_EQ(Ringing(), Found);
        event.open(phone);
        Play(Soon);
        EXPECT_EQ(Ringing(), 0);
        // Arrives while the phone is still in use and has the same member as the found event, so
        // only its id tells them apart. After Clear the found event must not return in its place.
        Arrive(Other, VOICE_CALL);
        phone.Clear();
        Play(Soon);
        EXPECT_EQ(Ringing(), Other) << "another event of the same member";
        // Leaves nothing ringing for the next kind of event.
        CPopupManager::BackKeyEvent();
    }
}

TEST_F(PhoneEvents, AreForgottenByARestart) {
    Arrive(1, SMS);
    Play(Soon);
    // Removing the notification is not enough, since an unanswered event comes back, as the first
    // test shows. The waiting events have to be cleared as well.
    CAlramManager::ClearMobileEvent();
    CPopupManager::RemoveMobileNoti();
    Play(3);
    EXPECT_EQ(Ringing(), 0);
}

} // namespace
} // namespace game
