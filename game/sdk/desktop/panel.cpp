/*
 * Shows panels as a stack above the game. Open loads a layout, places it over the topmost panel
 * and pushes it. Whoever opened it awaits Choice, which resumes when a button, the back key or
 * DismissAll calls Choose.
 */
#include "game/sdk/desktop/panel.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include <utility>

namespace CorvaneS::Desktop {

using namespace engine;

DESCRIBE(Panel, Component, FIELD(dismissible), METHOD(Choose));

namespace {

constexpr int OrderAboveGame = 10000;

struct OpenPanels : Singleton<OpenPanels> {
    // A closed panel counts until it is destroyed at the end of the frame, so one press of the back key closes one thing.
    Ref<Panel> Top() {
        // Choose does not touch the stack; references to destroyed panels are removed here,
        // whenever the top is asked for.
        std::erase_if(Stack, [](const Ref<Panel>& panel) { return !panel; });
        return Stack.empty() ? nullptr : Stack.back();
    }

    std::vector<Ref<Panel>> Stack;
};

} // namespace

Ref<Panel> Panel::Open(const std::string& name) {
    Ref<Object> root = Template::Load("UI/Sdk/" + name)->Copy({}, name);
    root->KeepAlive();
    // The top has to be read before the new panel is pushed. The first panel gets order 10000, one
    // above it 10001.
    Ref<Panel> below = OpenPanels::Instance().Top();
    root->GetOrAdd<Canvas>()->SetOrder(below ? below->GetObject().Get<Canvas>()->order + 1 : OrderAboveGame);
    return OpenPanels::Instance().Stack.emplace_back(root->Get<Panel>());
}

Async<> Panel::ShowMessage(std::string title, std::string text) {
    Ref<Panel> panel = Open("SdkMessage");
    panel->SetText("Box/Title/Text", title);
    panel->SetText("Box/Body/Text", text);
    co_await panel->Choice();
}

bool Panel::IsOpen() { return bool(OpenPanels::Instance().Top()); }

void Panel::DismissAll() {
    // Works on a copy, because Choose resumes waiting code, which may open panels and so change
    // the stack during the loop.
    std::vector<Ref<Panel>> open = OpenPanels::Instance().Stack;
    for (const Ref<Panel>& panel : open)
        if (panel && panel->dismissible) panel->Choose("");
}

void Panel::SetText(const char* path, std::string_view text) const {
    Ref<Text> label = Find<Text>(path);
    label->key.clear();
    label->SetText(text);
}

Async<std::string> Panel::Choice() { co_return co_await chosen; }

void Panel::Choose(std::string choice) {
    // Only the first choice counts. Another press before the object is destroyed at the end of the
    // frame does nothing.
    if (std::exchange(isClosed, true)) return;
    GetObject().Destroy();
    // The panel still exists until the end of the frame, so its event can be raised after Destroy.
    chosen(choice);
}

void Panel::OnFrame() {
    bool isNew = std::exchange(isFirstFrame, false); // The press that opened the panel must not close it.
    // Only the topmost panel reacts, so with two open panels one press closes the upper one alone.
    if (dismissible && !isNew && Input::IsPressed(Key::Back) && OpenPanels::Instance().Top().Get() == this) Choose("");
}

} // namespace CorvaneS::Desktop
