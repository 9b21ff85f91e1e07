// What the server has to tell between two screens: each thing once, and when nobody minds.
#include "engine/device/scripted_services.h"
#include "game/app/system/defines.h"
#include "game/data/shared_parameter.h"
#include "game/data/tables/data_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/marketing_manager.h"
#include "game/settings/alram_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/game_screen.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// The configure table must be set before LoadConfigure reads it. Its highest plan level, 50, lies
// just below the level 51 that a test reaches.
struct Alarms : GameScreen {
    Host player;
    std::string log;

    Alarms() {
        SetTable(EDataDefine::DATA_TABLE_CONFIGURE, {"str_Type", "value_ID", "str_value"}, {{"Plan_MAX_LV", "50", ""}});
        CDefines::LoadConfigure();
        CAlramManager::Instance();
        Stage::Logged().Bind(&player, [this](const LogLine& line) { log += line.text + "\n"; });
    }

    // Tells whether the log has mentioned this since the last call.
    bool Heard(std::string_view what) {
        stage.Step();
        return std::exchange(log, "").find(what) != log.npos;
    }
};

TEST_F(Alarms, ALevelUpShowsOnceWhereItMay) {
    // The level is stored before the news is given, because the popup and the logged event take
    // the number from the player's state and not from the news.
    auto show = [](long level) {
        CPlayer::SetStatusValue(PLAYER_STATUS::LV, level);
        CAlramManager::SetAlram({.lvup = true});
    };
    auto popups = [] { return CPopupManager::GetPopupStack().size(); };
    // The Stage owns the object from the next line on. The plain pointer is kept only to read the
    // events and is good as long as the Stage holds the object.
    auto* marketing = new ScriptedAttribution;
    Stage::Use(std::unique_ptr<Attribution>(marketing));
    CCorvaneMarketingManager::Initialize(true);
    show(12);
    EXPECT_EQ(marketing->events, std::vector<std::string>{"level_achieved level 12"}) << "the level-up is logged";
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::LEVEL_UP));
    // Showing the popup takes the flag back, which is what keeps it from opening again.
    EXPECT_FALSE(CAlramManager::Instance().LevelUp);
    CPopupManager::RemoveAllPopup();
    CAlramManager::SetAlram({});
    show(51);
    EXPECT_TRUE(CPopupManager::FindShowPopup(POPUP_TYPE::LEVEL_UP)) << "the agency's last level does not limit the player's";
    CPopupManager::RemoveAllPopup();

    // On the map a level-up opens no popup but leaves the flag raised, for the map to use.
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MAINSTREAM_MAP;
    for (int twice : {20, 21}) show(twice);
    EXPECT_EQ(popups(), 0u);
    EXPECT_TRUE(CAlramManager::Instance().LevelUp) << "the map tells of the level-up";
    CSharedParameter::Instance().CurrentContents = CONTENTS_TYPE::MAIN_LOBBY;
    // Level 21 was already announced on the map, so returning to the lobby does not bring it up
    // again. Level 22 below is new and opens exactly one popup.
    show(21);
    EXPECT_EQ(popups(), 0u) << "the same level is no news";
    CAlramManager::SetAlram({});
    show(22);
    EXPECT_EQ(popups(), 1u);
}

TEST_F(Alarms, OffersComeOneAfterAnother) {
    // The shop value is left out here; the list opens something only together with shop = 1, as in
    // the next call.
    CAlramManager::SetAlram({.shop_list = {Json(1)}});
    EXPECT_FALSE(CAlramManager::IsHookShop()) << "a list of offers alone opens none";
    // Offers 1 and 2 are now waiting, so the news with offer 3 is dropped. Two rounds of
    // ShowHookShop use them up, and only then is offer 3 accepted.
    CAlramManager::SetAlram({.shop_list = {Json(1), Json(2)}, .shop = 1});
    CAlramManager::SetAlram({.shop_list = {Json(3)}, .shop = 1});
    for (int offer : {1, 2}) {
        EXPECT_TRUE(CAlramManager::IsHookShop()) << offer;
        player.RunWhileAlive(CAlramManager::ShowHookShop());
    }
    EXPECT_FALSE(CAlramManager::IsHookShop()) << "news that come while offers wait add none";
    CAlramManager::SetAlram({.shop_list = {Json(3)}, .shop = 1});
    EXPECT_TRUE(CAlramManager::IsHookShop());
}

TEST_F(Alarms, ABoughtOfferMayLeadToTheNext) {
    CAlramManager::SetAlram({.shop_list = {Json(1)}, .shop = 1});
    // The order matters: after package type 0 the waiting offer is still there for the second
    // round, and type 1 takes it away.
    for (int packageType : {0, 1}) {
        player.RunWhileAlive(CAlramManager::OfferBought(packageType));
        // The player opens the mailbox later.
        CPopupManager::FindShowPopup(POPUP_TYPE::BASE_POPUP)->OnBackKeyPress();
        // OfferBought goes on only after the popup is closed, so it needs some time before the
        // result can be checked.
        Play(0.5);
        EXPECT_EQ(CAlramManager::IsHookShop(), packageType == 0);
    }
}

} // namespace
