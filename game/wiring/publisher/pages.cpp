// The publisher's pages, and the lobby's sequence of notices and offers.
#include "engine/core/together.h"
#include "game/data/shared_parameter.h"
#include "game/events/attendance_data_manager.h"
#include "game/net/cdn/cdn_config_manager.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/marketing_manager.h"
#include "game/publisher/play_game_center_manager.h"
#include "game/publisher/wrapper/sdk_views.h"
#include "game/quests/achievement_manager.h"
#include "game/quests/main_quest_manager.h"
#include "game/sdk/services/views/promotion.h"
#include "game/sdk/services/views/review.h"
#include "game/sdk/session/reply.h"
#include "game/settings/alram_manager.h"
#include "game/social/deep_link_manager.h"
#include "game/ui/canvas/network_loading.h"
#include "game/wiring/publisher/account_page.h"
#include <utility>

namespace game {
using CorvaneS::Contents;
using CorvaneS::UIViewState;

// The view stays open when its caller has gone, so the alarms must stay held back.
template <class T> static Async<> WithAlarmsHeldBack(Async<T> view) {
    co_await Outlive();
    // The guard lives in the coroutine's frame, so its hold lasts until the view has ended, and is
    // also released if the view throws.
    AlarmsHeldBack heldBack;
    co_await view;
}

Async<> CCorvaneSDK::ShowWebView(std::string address) { return WithAlarmsHeldBack(ShowWebContents(Contents::CommonWebView(address))); }

// A failed view leaves the account page as it was. Any other final state refreshes the page,
// because the link may have changed.
Async<> CCorvaneSDK::ShowChannerlConnectRewardLink() {
    co_await Outlive();
    {
        // The inner block ends the hold before the page is refreshed, and also on the early
        // return.
        AlarmsHeldBack heldBack;
        if (co_await ShowWebContents(Contents::ChannelConnect::Link()) == UIViewState::FAILED) co_return;
    }
    // The page is looked up only now, since the player may have left it while the view was open.
    if (Ref<OptionAccountUI> page = ShownAccountPage()) page->ReplaceChannerlConnectRewardLink();
}

Async<> CCorvaneSDK::ShowPromotion(int location) { return WithAlarmsHeldBack(ShowPromotionAsObservable(location)); }

Async<> CCorvaneSDK::ShowCustomerSupport(Contents::CustomerSupport page) { return WithAlarmsHeldBack(ShowWebContents(page)); }

Async<> CCorvaneSDK::ShowGameGuide(std::string menuId) { return WithAlarmsHeldBack(ShowWebContents(Contents::GameGuide(menuId))); }

Async<> CCorvaneSDK::ShowUIView() {
    // The marketing event is sent only for the state REWARDED; closing the view in another way
    // sends nothing.
    return WithAlarmsHeldBack(ShowNativeView(CorvaneS::Review::REVIEW(), [](UIViewState state) {
        if (state == UIViewState::REWARDED) CCorvaneMarketingManager::SendEvents(MARKETING_KEY::RATED);
    }));
}

Async<> CCorvaneSDK::ShowCoupon() { return WithAlarmsHeldBack(ShowWebContents(Contents::Coupon(), OnReward::End)); }

Async<> CCorvaneSDK::ShowForumWebView() { return WithAlarmsHeldBack(ShowWebContents(Contents::Forum::Official())); }

Async<> CCorvaneSDK::ShowNoticeIntro() { co_await ShowWebContents(Contents::Notice::Intro()); }

// Waits in two stages: first for any sign of life from the view, under the loading indicator, then
// for its end. It does not hold back the alarms itself; ShowPromotion wraps it for that.
Async<> CCorvaneSDK::ShowPromotionAsObservable(int location) {
    CorvaneS::Reply<UIViewState> firstState;
    Async<UIViewState> view = ShowNativeView(location, firstState);
    {
        NetworkLoading loading;
        // Starts the view without waiting for its end, so that its first state can arrive while
        // the indicator is up.
        view.Begin();
        co_await FirstOf(firstState, SdkTimeout());
    }
    // If the timeout came first there is no answer, and AnswerOr gives FAILED. Silence and failure
    // thus both end the call here, and a lobby sequence that waits for it can go on.
    if (firstState.AnswerOr(UIViewState::FAILED) != UIViewState::FAILED) co_await view;
}

Async<> CCorvaneSDK::AttendanceAsObservable() { return AttendanceDataManager::CheckAndShowAttendance(false); }

Async<> CCorvaneSDK::ShowOpenMainQuestAsObservable() { return CMainQuestManager::CheckShowOpenMainQuest(); }

// Each step is awaited before the next one starts, so the screens follow one another instead of
// overlapping. The tutorial check comes last, when all of them are done.
static Async<> LobbySequence(bool withNotices) {
    if (withNotices) {
        co_await CCorvaneSDK::ShowNoticeIntro();
        co_await CCorvaneSDK::ShowPromotionAsObservable(CorvaneS::Promotion::MAIN());
    }
    co_await CCorvaneSDK::AttendanceAsObservable();
    co_await CCorvaneSDK::ShowOpenMainQuestAsObservable();
    co_await CAlramManager::ShowHookShop();
    DeepLinkManager::TutorialCheck();
}

Async<> CCorvaneSDK::SetWebViewAndStuffSequence() {
    // This returns before the flag is touched, so the notices remain due for a later call.
    if (CDNConfigManager::Instance().isFakeAdIOS) return {};
    // Reads the old flag and sets it in one step. The first call finds false and shows the
    // notices; the next finds true and starts with attendance. The flag is set before the notices
    // appear, so a sequence that breaks off does not bring them back.
    bool hadNotices = std::exchange(CSharedParameter::Instance().CorvaneNoticeWebviewJustOnce, true);
    return LobbySequence(!hadNotices);
}

void Bramo_Assets::PlayGameCenterManager::UploadAchievements(int channelCode) {
    CAchievementManager::SetAchieveDataToLeaderBoard(channelCode);
}

} // namespace game
