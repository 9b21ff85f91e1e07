#include "engine/data/json.h"
#include "engine/ui/text.h"
#include "game/common/records/reward_db.h"
#include "game/gacha/board/board_grid.h"
#include "game/gacha/gacha_manager.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/gacha/purchase/popup_gacha.h"
#include "game/ui/popup/popup_manager.h"
#include "tests/game/scripted_server.h"

namespace game {

struct GachaTest : ScriptedServer {
    CGachaManager& gacha = CGachaManager::Instance();
};

TEST_F(GachaTest, SalesRoundInSinglePrecision) {
    EXPECT_EQ(CGachaManager::GachaPrice(21, 300), 238);
    EXPECT_EQ(CGachaManager::GachaPrice(10, 300), 270);
}

TEST_F(GachaTest, TwoPressesSendOneDraw) {
    GachaData free{.gdid = 1, .today_free = 1};
    gacha.GachaButtonClick(free);
    gacha.GachaButtonClick(free);
    gacha.Run(gacha.SendGachaPacket(1, 1, 0, 0, ""));
    Play(1);
    EXPECT_EQ(sent, std::vector{701});
    EXPECT_FALSE(gacha.IsWaitClickGacha());
}

TEST_F(GachaTest, AWatchedAdvertWaitsForTheDrawUnderWay) {
    gacha.GachaButtonClick({.gdid = 1, .today_free = 1});
    gacha.SendGachaPacketbyAD(8, "");
    Play(2);
    EXPECT_EQ(sent, (std::vector{701, 701}));
    EXPECT_EQ(bodies[701]["tid"].Text(), "0");
}

TEST_F(GachaTest, AResultWhoseCardIsMissingCanBeClosed) {
    RewardDB reward;
    reward.mcards.push_back({.gdid = 5});
    Ref<PopupGachaResult> result = CPopupManager::ShowPopupGachaResult();
    result->SetData(reward, CASH_TYPE::GEM, false, {});
    Play(1.5);
    EXPECT_TRUE(result->TutorialOkButton()->IsActive());
    result->OnBackKeyPress();
    EXPECT_FALSE(CPopupManager::IsOpen(result));
}

TEST_F(GachaTest, TheRatePopupCutsRatesOffAndSkipsUnknownGrades) {
    Ref<PopupGacha> popup = CPopupManager::ShowGachaPopup();
    popup->Init().SetGrade({{.r = 5, .dice = 1239, .cnt = 7}, {.r = 6}, {.r = 0}});
    EXPECT_EQ(popup->Find<Text>("Box/List/Grade5/TexBody/Per")->GetText(), "12.3<color=#000000FF>%</color>");
}

TEST_F(GachaTest, TheBoardNeverCentresItsOuterRings) {
    EXPECT_EQ(BoardGrid::CentredSlot(0, 5), 12);
    EXPECT_EQ(BoardGrid::CentredSlot(42, 7), 30);
}

} // namespace game
