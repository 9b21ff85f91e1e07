// Makes the handlers that read a UI view's states. A null delegate gives a null handler.
#pragma once
#include "game/sdk/services/views/ui_view.h"
#include "game/sdk/session/bridge/callback_manager.h"

namespace CorvaneS::UIViewCallback {

Internal::CallbackManager::OnResponse SetUIViewCallback(UIView::UIViewDelegate callback);
// This form also drives the screen rotation of the location.
Internal::CallbackManager::OnResponse SetUIViewCallback(int location, UIView::UIViewDelegate callback);

} // namespace CorvaneS::UIViewCallback
