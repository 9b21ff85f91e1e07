// The saved tutorial step and its gifts.
#include "tests/server/account_fixture.h"

namespace server {
namespace {

struct TutorialRules : AccountFixture {
    void Save(long tutorial, PacketId id = PacketId::TUTORIAL_STEP_SAVE) { Send(id, Json::Object({{"tutorial", tutorial}})); }
};

TEST_F(TutorialRules, AStepGivesItsGiftOnceAndNeverGoesBack) {
    constexpr long FirstCard = 304100004;
    long before = Owned(call, GoodsType::MEMBER_CARD, FirstCard);
    // The first 300 gives the card. The second gives nothing, 200 does not lower the saved step,
    // and so the last 300 is no new step either.
    for (long step : {300, 300, 200, 300}) Save(step);
    EXPECT_EQ(call.Info()["tutorial"].Int(), 300);
    EXPECT_EQ(Owned(call, GoodsType::MEMBER_CARD, FirstCard), before + 1);
    EXPECT_EQ(call.common["rw"]["mcards"].Items().front()["inven"]["gdid"].Int(), FirstCard);
    // A number that is no step of the tutorial is refused.
    EXPECT_EQ(RefusalOf([this] { Save(2200); }), INVALID_ARGUMENT);
}

TEST_F(TutorialRules, ASideTutorialIsListedOnce) {
    // The second 40 adds no entry, and side tutorials leave the main step at 0.
    for (long tutorial : {40, 50, 40}) Save(tutorial, PacketId::TUTORIAL_RANDOM_SAVE);
    EXPECT_EQ(Json(call.Info()["tutorial_random"]).Print(), "[40,50]");
    EXPECT_EQ(call.Info()["tutorial"].Int(), 0);
}

} // namespace
} // namespace server
