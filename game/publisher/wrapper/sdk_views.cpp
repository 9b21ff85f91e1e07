/*
 * Turns the SDK's callbacks into waits for coroutines, and adds a time limit, error popups and a
 * place to run work that nobody awaits. A view's delegate filters the states and passes an ending
 * one to a Reply, on which the opening function waits. Callers race their own replies against
 * SdkTimeout and use TimedOut for an answer that did not come. IsNetworkFailure counts that result
 * among the network errors.
 */
#include "game/publisher/wrapper/sdk_views.h"
#include "engine/text/format.h"
#include "game/data/resources/strings.h"
#include "game/publisher/corvane_sdk.h"
#include "game/sdk/desktop/panel.h"
#include "game/sdk/services/views/web_view.h"
#include "game/sdk/session/reply.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using CorvaneS::Reply;
using CorvaneS::Result;
using CorvaneS::UIView;
using CorvaneS::UIViewState;

static bool IsOver(UIViewState state) { return state == UIViewState::CLOSED || state == UIViewState::FAILED; }

Async<UIViewState> ShowWebContents(CorvaneS::Contents contents, OnReward onReward) {
    Reply<UIViewState> lastState;
    auto onState = [end = UIView::UIViewDelegate(lastState), onReward](UIViewState state, int, std::string, std::string) {
        // A reward ends the wait only if the caller asked for it; other states are passed over.
        if (IsOver(state) || (state == UIViewState::REWARDED && onReward == OnReward::End)) end(state);
    };
    CorvaneS::WebView::Contents(contents).Delegate(onState).Show();
    co_return co_await lastState;
}

Async<UIViewState> ShowNativeView(int location, UIView::UIViewDelegate observer) {
    Reply<UIViewState> lastState;
    UIView::Show(location, [end = UIView::UIViewDelegate(lastState), observer](UIViewState state) {
        if (observer) observer(state);
        if (IsOver(state)) end(state);
    });
    co_return co_await lastState;
}

Async<> SdkTimeout() {
    // This is longer than the native half's own HTTP timeout.
    constexpr double LimitSeconds = 20;
    constexpr double LongestFrame = 0.25; // A longer frame was spent in the background, behind a native view.
    for (double waited = 0; waited < LimitSeconds;) {
        co_await NextFrame();
        // Counts at most a quarter of a second per frame, so a return after 30 seconds in the
        // background adds 0.25 and the limit takes at least 80 counted frames. Nothing is added
        // while the SDK's panel is open.
        if (!CorvaneS::Desktop::Panel::IsOpen()) waited += std::min<double>(Time::RealFrame(), LongestFrame);
    }
}

Result TimedOut() { return Result::Failure(Result::TIMEOUT, "The SDK has given no readable answer."); }

Async<> ShowCodePopup(std::string key, Result result) {
    co_await CPopupManager::ShowOneButton(Format(GetString(key), result.Code), "Common_OK")->Answer();
}

bool IsNetworkFailure(const Result& result) { return result.Code == Result::NETWORK_UNAVAILABLE || result.Code == Result::TIMEOUT; }

void RunOnWrapper(Async<> work) {
    // Without a wrapper the work is dropped.
    if (Ref<CCorvaneSDK> wrapper = CCorvaneSDK::Instance()) wrapper->RunWhileAlive(std::move(work));
}

} // namespace game
