/*
 * Exercises rewarded adverts against a scripted advert service instead of a real one. The fixture
 * installs that service and the advert table, then loads the table and sets up an adult player.
 * Tests start an attempt through Watch, which turns its result or exception into a text in
 * outcomes, and call Play so that pending events can arrive. They then compare these texts with
 * the service's record of calls.
 */
#include "engine/device/scripted_services.h"
#include "game/player/state/player.h"
#include "game/shared_ui/ads/inapp_ads_manager.h"
#include "game/ui/canvas/network_loading.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"

namespace game {
namespace {

using Ads = CInappAdsManager;

struct AdvertService : ScriptedServer, Host {
    AdvertService() {
        Stage::Use<Adverts>(std::make_unique<ScriptedAdverts>());
        // ID 1 has two rows, and the calls expected below name the unit mail, not repeat, so its
        // first row supplies the unit. Row 2 is off; row 3 is on with the value 2.
        SetTable("InAppReward", {"ID", "Advert_OnOff", "Contents_Type", "Contents_ID", "Android_Live_UNIT_ID", "Android_Dev_UNIT_ID"},
                 {{"1", "1", "112", "0", "live", "mail"},
                  {"1", "1", "190", "0", "live", "repeat"},
                  {"2", "0", "112", "0", "live", "off"},
                  {"3", "2", "190", "77", "live", "box"}});
        Ads::LoadInappADTableData();
        CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS::ADULT);
        CPlayer::SetStatusValue(PLAYER_STATUS::USER_ID, "P1");
    }

    static ScriptedAdverts& Service() { return static_cast<ScriptedAdverts&>(Adverts::Instance()); }

    Async<> Watch(long gdid) {
        try {
            bool isRewarded = co_await Ads::RequestAndShowRewardVideoObservable(gdid);
            outcomes.push_back(isRewarded ? "rewarded" : "no reward");
        } catch (const AdException& failure) {
            outcomes.push_back(failure.what());
        }
    }

    std::vector<std::string> outcomes;
};

using Texts = std::vector<std::string>;

TEST_F(AdvertService, OffersOnlySwitchedOnRowsToAdults) {
    EXPECT_TRUE(Ads::CheckAndShowAd(1));
    EXPECT_FALSE(Ads::CheckAndShowAd(CHECK_TYPES::MAIL)) << "the last row of the spot is off";
    EXPECT_TRUE(Ads::CheckAndShowAdbyGachaIdx(77));
    EXPECT_FALSE(Ads::CheckAndShowAd(9));

    // With this status even row 1, offered above, is withheld, and the start makes no call to the
    // service.
    CPlayer::SetStatusValue(PLAYER_STATUS::COPPA, COPPA_STATUS(1));
    Ads::InitilizeAds();
    EXPECT_FALSE(Ads::CheckAndShowAd(1));
    EXPECT_TRUE(Service().calls.empty());
}

TEST_F(AdvertService, StartsOnceAndShowsAPrefetchedVideoWithThePlayersData) {
    Ads::InitilizeAds();
    Ads::InitilizeAds();
    Play(0.2);
    Host::RunWhileAlive(Watch(3));
    Play(0.2);
    EXPECT_EQ(Service().calls, (Texts{"start mail", "load mail", "load box", "show box eyJ1aWQiOiJQMSJ9"}));
    EXPECT_EQ(outcomes, Texts{"rewarded"});
    EXPECT_EQ(Ads::GetTransactionId(), "film-1");
    EXPECT_EQ(Ads::GetAdPlaceName(), "ad_item_box");
}

TEST_F(AdvertService, TheLoadStepAloneFillsThePoolAndShowsNothing) {
    Ads::InitilizeAds();
    Play(0.2);
    // Row 2 is off, so the start did not load it; an explicit request still does.
    Ads::Row notPrefetched = Ads::GetInappAdData(2);
    EXPECT_THROW(Ads::CheckHasAdinAdPool(notPrefetched), AdOFFException);
    Async<bool> loading = Ads::RequestRewardVideo(2);
    loading.Begin();
    Play(0.2);
    EXPECT_NO_THROW(Ads::CheckHasAdinAdPool(notPrefetched));
    EXPECT_EQ(Service().calls.back(), "load off");
}

TEST_F(AdvertService, EveryEndOfAnAttemptTakesTheIndicatorAway) {
    // No row has ID 9, and ID 1 is asked for before the start, so both attempts end in an
    // exception.
    Host::RunWhileAlive(Watch(9));
    Host::RunWhileAlive(Watch(1));
    Ads::InitilizeAds();
    Play(0.2);
    Service().closesEarly = true;
    Host::RunWhileAlive(Watch(1));
    EXPECT_EQ(NetworkLoadings::Instance().running, 1);
    Play(0.2);
    Service().failure = "empty";
    Host::RunWhileAlive(Watch(1));
    Play(0.2);
    EXPECT_EQ(outcomes, (Texts{"RequestRewardVideo   adunit  null.  ad_gdid  9 !!!", "The advert SDK has not been initialised.",
                               "no reward", "AD NO FILL   aduinitID : mail  error : empty!!!"}));
    EXPECT_EQ(NetworkLoadings::Instance().running, 0);
}

TEST_F(AdvertService, AnAttemptIgnoresOtherUnitsAndEndsTheOneBeforeIt) {
    Ads::InitilizeAds();
    Host::RunWhileAlive(Watch(3));
    // The failure names box, the unit of attempt 3, not mail. Attempt 3 ends without a reward
    // because attempt 1 replaces it, and attempt 1 must not take the failure as its own.
    Service().RaiseEvent({AdvertNews::LoadFailed, "box", "empty"});
    Host::RunWhileAlive(Watch(1));
    Play(0.2);
    EXPECT_EQ(outcomes, (Texts{"no reward", "rewarded"}));
}

} // namespace
} // namespace game
