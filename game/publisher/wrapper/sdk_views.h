// The SDK's views and error codes in the form in which the wrapper awaits them.
#pragma once
#include "engine/core/async.h"
#include "game/sdk/services/views/contents.h"
#include "game/sdk/services/views/ui_view.h"
#include "game/sdk/session/result.h"

namespace game {
using namespace engine;

enum class OnReward { StayOpen, End };

// These open a view and return the first state that ends it: CLOSED, FAILED or, if so asked, REWARDED.
Async<CorvaneS::UIViewState> ShowWebContents(CorvaneS::Contents contents, OnReward onReward = OnReward::StayOpen);
// The observer hears every state.
Async<CorvaneS::UIViewState> ShowNativeView(int location, CorvaneS::UIView::UIViewDelegate observer = {});

// Ends when the SDK has been silent for too long. It drops an answer that it cannot read, so every wait under the network
// indicator races this: co_await FirstOf(reply, SdkTimeout()). Time that the player spends in the SDK's views does not count.
Async<> SdkTimeout();
CorvaneS::Result TimedOut();

inline constexpr const char* NetworkErrorKey = "Error_Network_Access_Fail";
inline constexpr const char* AccountErrorKey = "Error_Account_Access_Fail";

// Shows the text of a key with the result's code in it, and ends when the player has closed the popup.
Async<> ShowCodePopup(std::string key, CorvaneS::Result result);
bool IsNetworkFailure(const CorvaneS::Result& result);

// Runs work that nobody awaits for as long as the wrapper lives.
void RunOnWrapper(Async<> work);

} // namespace game
