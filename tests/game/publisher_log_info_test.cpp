/*
 * Checks how a log record takes over a new answer through Copy: the progress marker survives when
 * the new answer has no value for it, while the other values checked are replaced or cleared.
 * Init(true) clears the marker too.
 */
#include "engine/data/json.h"
#include "game/common/records/log_info_db.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

TEST(LogInfo, KeepsOnlyTheProgressMarkersFromOneAnswerToTheNext) {
    LogInfoDB context;
    context.Copy(Json::Parse(R"({"Topclear3": 7, "GetFreeCrystal": 0, "SotangMode": "auto", "intimacy": {"level": 2},
                                 "GetMailbox": [{"idx": 1}, {"idx": 2}, {"idx": 3}],
                                 "SelectCardResult1": {"idx": 5, "lv": 2}, "SelectCardResult2": {"lv": 9, "score": 80}})")
                     .As<LogInfoDB>());
    EXPECT_EQ(context.Topclear3, 7);
    EXPECT_EQ(context.GetFreeCrystal, 0);
    EXPECT_EQ(context.SotangMode, "auto");
    EXPECT_EQ(context.intimacy->level, 2);
    EXPECT_EQ(context.GetMailbox.size(), 3u);
    EXPECT_EQ(context.SelectCardResult1.lv, 2);
    EXPECT_FALSE(context.SelectCardResult2.lv) << "a card without its id is none";

    // Topclear3 arrives as null and keeps its 7. The mailbox list is replaced and not joined, so
    // its size falls from 3 to 1.
    context.Copy(Json::Parse(R"({"Topclear3": null, "GetMailbox": [{"idx": 4}]})").As<LogInfoDB>());
    EXPECT_EQ(context.Topclear3, 7);
    EXPECT_FALSE(context.GetFreeCrystal);
    EXPECT_FALSE(context.intimacy);
    EXPECT_FALSE(context.SelectCardResult1.idx);
    EXPECT_TRUE(context.SotangMode.empty());
    EXPECT_EQ(context.GetMailbox.size(), 1u);

    context.Init(true);
    EXPECT_FALSE(context.Topclear3);
}

} // namespace
