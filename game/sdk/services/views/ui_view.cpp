/*
 * Shows a view by its location code and passes its states to the caller, switching the screen
 * rotation along the way.
 */
#include "game/sdk/services/views/ui_view.h"
#include "game/sdk/services/views/ui_view_callback.h"
#include "game/sdk/services/views/ui_view_rotation.h"
#include "game/sdk/session/bridge/feature.h"

namespace CorvaneS {

using namespace Internal;

static constexpr Feature feature{.Name = "UIView"};
static constexpr const char* AnswerLine = "[UIViewCallback] UIViewCallback: ";

// This form has no location, so it only reports states and leaves the rotation alone.
OnResponse UIViewCallback::SetUIViewCallback(UIView::UIViewDelegate callback) {
    return Respond(AnswerLine, callback, IntMember<UIViewState>("uiviewState"));
}

OnResponse UIViewCallback::SetUIViewCallback(int location, UIView::UIViewDelegate callback) {
    // Without a delegate there is no response handler at all, so the rotation is not switched
    // either.
    if (!callback) return nullptr;
    // Captures by copy, because it runs after Show's arguments are gone. The rotation is switched
    // before the delegate hears of the state.
    std::function rotateAndTell = [=](UIViewState state, int handlerNum) {
        if (state == UIViewState::CLOSED) UIViewRotation::Instance().SetGameRotation(location, handlerNum);
        if (state == UIViewState::OPENED) UIViewRotation::Instance().SetAutoRotation(location, handlerNum);
        callback(state);
    };
    // The members are listed in the order of the lambda's parameters.
    return Respond(AnswerLine, rotateAndTell, IntMember<UIViewState>("uiviewState"), IntMember("handlerNum"));
}

void UIView::Show(int location, UIViewDelegate callback) {
    feature.Trace(Format("Show: {0}", location));
    feature.Ask("qtx_uiview_show", {location}, UIViewCallback::SetUIViewCallback(location, callback));
}

} // namespace CorvaneS
