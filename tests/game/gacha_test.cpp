/*
 * Checks the draws, product lists, result popups and pick boards of the gacha screens against a
 * scripted server. Most tests script or refuse an answer, press a button or send a packet through
 * the shared manager, play a second and then look at the open popups, the manager's state and the
 * requests sent. Refusals and incomplete answers get as much room as successes, because a screen
 * must neither stay locked nor keep a popup open after them. Prices and board positions are
 * checked without any playing.
 */
#include "engine/data/json.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/app/system/global_timer.h"
#include "game/common/records/reward_db.h"
#include "game/gacha/board/board_grid.h"
#include "game/gacha/board/event_gacha_manager.h"
#include "game/gacha/gacha_canvas_manager.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/gacha/purchase/popup_gacha.h"
#include "game/net/packet/packet_exception.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/scripted_server.h"
#include <gmock/gmock.h>

namespace game {

using testing::ElementsAre;

struct GachaTest : ScriptedServer {
    CGachaManager& gacha = CGachaManager::Instance();
};

// Turns a failed pick into a flag that the test can read. The pointer is taken by value, so the
// coroutine keeps the flag alive for as long as it runs. Only a `PacketException` counts as a
// failure here.
static Async<> SendPick(std::shared_ptr<bool> hasFailed) {
    try {
        co_await CEventGachaManager::Instance().SendBoardPickPacket(0, false);
    } catch (const PacketException&) {
        *hasFailed = true;
    }
}

// 21 percent off 300 is exactly 237, yet 238 is expected: the single precision result lies
// slightly above and is carried up to the next whole number. Calculating in doubles or integers
// could change the price. 10 percent off gives a plain 270.
TEST_F(GachaTest, SalesRoundInSinglePrecision) {
    EXPECT_EQ(CGachaManager::GachaPrice(21, 300), 238);
    EXPECT_EQ(CGachaManager::GachaPrice(10, 300), 270);
}

// Product 1 is the only one that lands on a page. Product 2 is paid with mileage and goes to its
// own list, 3 names no page, and 4 becomes the VIP product.
TEST_F(GachaTest, SortsProductsIntoPagesBoxesAndTheVipButton) {
    gacha.SetGachaList({{.gdid = 1, .today_free = 1, .z = {.Page_type = 3}},
                        {.gdid = 1, .z = {.Page_type = 3}},
                        {.gdid = 2, .z = {.price_type = CASH_TYPE::GACHA_MILEAGE, .Page_type = 3}},
                        {.gdid = 3},
                        {.gdid = 4, .z = {.index = 4, .gambling_type = GAMBLING_TYPE::VIP, .Page_type = 3}}});
    EXPECT_EQ(gacha.GetGachaListInfo(1)->today_free, 1) << "the first of two products with one id stays";
    for (long onNoPage : {2, 3, 4}) EXPECT_FALSE(gacha.GetGachaListInfo(onNoPage)) << onNoPage;
    EXPECT_TRUE(gacha.GachaMileageListDic.Has(2));
    gacha.SetGachaList({});
    EXPECT_TRUE(gacha.VipData) << "a list without one keeps the VIP product";
}

TEST_F(GachaTest, ADrawAnswerWithoutItsRecordClosesThePopupsAndShowsNothing) {
    Ref<PopupGacha> open = GachaPopups::ShowGachaPopup();
    gacha.GachaButtonClick({.gdid = 1, .today_free = 1});
    Play(1);
    EXPECT_FALSE(CPopupManager::IsOpen(open));
    EXPECT_FALSE(CPopupManager::FindShowPopup(PopupGachaResult::Kind));
}

// The answer names the product but no free draw, so the stored count must fall from 1 to 0 even
// though there is no reward to present.
TEST_F(GachaTest, ADrawWithoutARewardUpdatesItsProductAndPresentsNothing) {
    GachaData product{.gdid = 1, .today_free = 1, .z = {.gambling_type = GAMBLING_TYPE::ITEM, .Page_type = 1}};
    gacha.SetGachaList({product});
    Answer(GACHA_BUY, R"({"gacha": {"result": {"gdid": 1, "z": {"gambling_type": 5, "Page_type": 1}}}})");
    gacha.GachaButtonClick(product);
    Play(1);
    EXPECT_EQ(gacha.GetGachaListInfo(1)->today_free, 0);
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::REWARD_GACHA_ITEM));
}

// The list that is requested after the draw is refused. The result must appear all the same and
// the callback must run, or the tutorial would stop here.
TEST_F(GachaTest, TheTutorialDrawIsShownEvenIfTheListAfterItFails) {
    Answer(GACHA_TUTORIAL, R"({"gacha": {"result": {"gdid": 1}}})", R"({"rw": {"mcards": [{"gdid": 5, "cnt": 1}]}})");
    Refuse(GACHA_LIST, GACHA_TIME_OVER);
    bool hasGoneOn = false;
    gacha.RunWhileAlive(gacha.SendTutorialGachaPacket({}, {&gacha, [&] { hasGoneOn = true; }}));
    Play(1);
    EXPECT_TRUE(CPopupManager::FindShowPopup(PopupGachaResult::Kind));
    EXPECT_TRUE(hasGoneOn);
}

// The flag starts as false. Besides the exception, the test checks that the manager no longer
// waits, since a waiting state left behind would hold up later picks.
TEST_F(GachaTest, APickAnswerWithoutItsRecordIsAFailure) {
    CEventGachaManager& boards = CEventGachaManager::Instance();
    auto hasFailed = std::make_shared<bool>();
    boards.RunWhileAlive(SendPick(hasFailed));
    Play(1);
    EXPECT_TRUE(*hasFailed);
    EXPECT_FALSE(boards.IsWaitPacket());
}

// Three attempts come before any time is played: two presses and one direct call. Exactly one
// request may result, and the lock on the button must be gone when it is done.
TEST_F(GachaTest, TwoPressesSendOneDraw) {
    GachaData free{.gdid = 1, .today_free = 1};
    gacha.GachaButtonClick(free);
    gacha.GachaButtonClick(free);
    gacha.RunWhileAlive(gacha.SendGachaPacket(1, 1, 0, 0, ""));
    Play(1);
    EXPECT_THAT(sent, ElementsAre(GACHA_BUY));
    EXPECT_FALSE(gacha.IsWaitClickGacha());
}

// Unlike a second press, the draw for an advert is not dropped while another one is under way. It
// is sent after it, so two requests are expected.
TEST_F(GachaTest, AWatchedAdvertWaitsForTheDrawUnderWay) {
    gacha.GachaButtonClick({.gdid = 1, .today_free = 1});
    gacha.SendGachaPacketbyAD(8, "");
    Play(2);
    EXPECT_THAT(sent, ElementsAre(GACHA_BUY, GACHA_BUY));
    EXPECT_EQ(bodies[GACHA_BUY]["tid"].Text(), "0");
}

// The timer's name is built from `GachaData_id`, not from `gdid`: product 2 runs under `AD_20`.
// Only removing the timers ends the countdown early.
TEST_F(GachaTest, AnAdvertCooldownRunsUnderItsBoxUntilItIsRemoved) {
    gacha.SetADTimer({{.gdid = 1, .z = {.GachaData_id = 10}}, {.gdid = 2, .remain_time = 60, .z = {.GachaData_id = 20}}});
    EXPECT_FALSE(GlobalTimer::HasTimeStream("AD_10")) << "a product without a cooldown gets no timer";
    gacha.SetADTimer({{.gdid = 2, .z = {.GachaData_id = 20}}});
    EXPECT_TRUE(GlobalTimer::HasTimeStream("AD_20")) << "renewing with 0 lets the countdown run on";
    gacha.RemoveADTimerDic();
    EXPECT_FALSE(GlobalTimer::HasTimeStream("AD_20"));
}

// Card 5 has not been put into any table. The popup must still reach the state in which its button
// shows and the back key closes it.
TEST_F(GachaTest, AResultWhoseCardIsMissingCanBeClosed) {
    RewardDB reward;
    reward.mcards.push_back({.gdid = 5});
    Ref<PopupGachaResult> result = GachaPopups::ShowPopupGachaResult();
    result->SetData(reward, CASH_TYPE::GEM, false, {});
    Play(1.5);
    EXPECT_TRUE(result->TutorialOkButton()->IsActive());
    result->OnBackKeyPress();
    EXPECT_FALSE(CPopupManager::IsOpen(result));
}

// A dice value of 1239 stands for 12.39 percent and is cut to 12.3, where rounding would give
// 12.4. The grades 6 and 0 have no row and must do no harm to the one that has.
TEST_F(GachaTest, TheRatePopupCutsRatesOffAndSkipsUnknownGrades) {
    Ref<PopupGacha> popup = GachaPopups::ShowGachaPopup();
    popup->Init().SetGrade({{.r = 5, .dice = 1239, .cnt = 7}, {.r = 6}, {.r = 0}});
    EXPECT_EQ(popup->Find<Text>("Box/List/Grade5/TexBody/Per")->GetText(), "12.3<color=#000000FF>%</color>");
}

// The link arrives while the screen is already open on page 1, so it has to be followed without
// entering again. The stored target must then be back at 0, or it would be followed once more.
TEST_F(GachaTest, TheOpenScreenFollowsALinkToAProduct) {
    Answer(GACHA_LIST, R"({"gacha": {"list": [{"gdid": 1, "z": {"Page_type": 1}}, {"gdid": 2, "z": {"Page_type": 2}}]}})");
    Ref<Object> root = Template::Load("UI/scenes/GachaUI")->Copy({}, "GachaUI");
    root->Get<GachaCanvasManager>()->EnterContent();
    Play(1);
    EXPECT_EQ(gacha._currentPageIndex, 1);
    NavigationManager::GoNavi(CONTENTS_TYPE::GACHA, 2);
    Play(1);
    EXPECT_EQ(gacha._currentPageIndex, 2);
    EXPECT_EQ(gacha.NaviGachaPage, 0) << "the link has been followed";
}

TEST_F(GachaTest, ARefusedReloadClosesTheQuestionWithTheScreen) {
    Answer(GACHA_LIST, R"({"gacha": {"list": [{"gdid": 1, "z": {"Page_type": 1}}]}})");
    Ref<Object> root = Template::Load("UI/scenes/GachaUI")->Copy({}, "GachaUI");
    root->Get<GachaCanvasManager>()->EnterContent();
    Play(1);
    GachaPopups::ShowGachaItemBuyPopup({.gdid = 1}, false);
    // The refusal is set only after the screen has loaded and the question is open, so that it
    // hits the reload and not the first list.
    Refuse(GACHA_LIST, GACHA_TIME_OVER);
    root->Get<GachaCanvasManager>()->ReloadSoon();
    Play(1);
    EXPECT_FALSE(CPopupManager::FindShowPopup(POPUP_TYPE::GACHA_ITEMBUY_POPUP));
}

// A slot in the two outer rings is moved to the nearest slot inside them. On a board 5 wide, slot
// 0 moves from row 0, column 0 to row 2, column 2, which is 12. On one 7 wide, slot 42 moves from
// row 6, column 0 to row 4, column 2, which is 4 * 7 + 2 = 30.
TEST_F(GachaTest, TheBoardNeverCentresItsOuterRings) {
    EXPECT_EQ(BoardGrid::CentredSlot(0, 5), 12);
    EXPECT_EQ(BoardGrid::CentredSlot(42, 7), 30);
}

} // namespace game
