// The login server's rules.
#include "tests/server/account_fixture.h"

namespace server {
namespace {

struct Session : AccountFixture {
    Json SignIn(std::string nick) { return Send(PacketId::SIGNIN, Json::Object({{"nick", nick}})); }
};

TEST_F(Session, ASignUpWhoseSecondHalfWasLostCanBeRepeated) {
    // Only the ids remain, as for a player who has not signed up yet.
    call.player = Json::Object({{"uid", call.player["uid"]}, {"pid", "P1"}});
    // SIGNIN is the first half and GAME_SIGN the second. Until the second arrives, the name may be
    // sent again or changed, and the last one counts.
    SignIn("Comet");
    SignIn("Comet");
    SignIn("Nova");
    Send(PacketId::GAME_SIGN);
    EXPECT_EQ(Send(PacketId::CHECK)["chk"]["nick"].Text(), "Nova");
    EXPECT_EQ(RefusalOf([&] { SignIn("Third"); }), ALREADY_JOINED);
}

TEST_F(Session, ASignUpTakesNoNameThatARenameWouldRefuse) {
    call.player = Json::Object({{"uid", call.player["uid"]}, {"pid", "P1"}});
    // These are empty, too short, too long with nine letters, and a refused word. No refusal uses
    // up the sign-up, so Vega still succeeds.
    for (const char* nick : {"", "A", "Andromeda", "stupid"}) EXPECT_EQ(RefusalOf([&] { SignIn(nick); }), BAD_STRING_FORM) << nick;
    EXPECT_EQ(RefusalOf([&] { SignIn("Vega"); }), SUCCESS);
}

TEST_F(Session, AChildsAccountHasNoFriends) {
    constexpr long NotAsked = 1, ChildAllowed = 4;
    for (long answer : {NotAsked, ChildAllowed}) {
        // Each round starts from a bare account, so a friend from the first cannot be counted in
        // the second.
        call.player = Json::Object({{"uid", call.player["uid"]}, {"pid", "P1"}});
        Send(PacketId::SIGNIN, Json::Object({{"nick", "Comet"}, {"coppa_status", answer}}));
        EXPECT_EQ(IsAdult(call), answer != ChildAllowed);
        Send(PacketId::FRIEND_DEEP_LINK, Json::Object({{"t_pid", "demo-4"}, {"n", answer}}));
        // The comparison serves as the expected count: 1 friend, or 0 for a child.
        EXPECT_EQ(call.player["friends"].Items().size(), answer != ChildAllowed);
    }
}

TEST_F(Session, ABannedPlayerGetsNoSessionUntilTheBanEnds) {
    call.player["ban"] = Json::Object({{"until", Noon + 90}, {"code", 3}});
    EXPECT_EQ(Send(PacketId::LOGIN)["chk"].Print(), R"({"ban_ts":90,"ban_code":3})");
    EXPECT_FALSE(call.player["token"].Exists());
    // The answer gives the seconds left, 90 at noon. The ban is already over in the second that it
    // names.
    call.now += 90;
    EXPECT_FALSE(Send(PacketId::LOGIN)["chk"]);
    EXPECT_TRUE(call.player["token"].Exists());
}

TEST_F(Session, TheDayPasswordIsTheDate) {
    auto refusalOf = [&](const char* password) { return RefusalOf([&] { Send(PacketId::DAILYPWD, Json::Object({{"pwd", password}})); }); };
    EXPECT_EQ(refusalOf("2026-01-01"), SUCCESS);
    // Yesterday's date by the fixture's clock no longer opens anything.
    EXPECT_EQ(refusalOf("2025-12-31"), INVALID_ACCESS);
}

} // namespace
} // namespace server
