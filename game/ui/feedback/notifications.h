// Banners at the top of the screen, one after another.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/core/singleton_not_create.h"
#include <deque>
#include <optional>
#include <string>

namespace engine {
class Button;
class Group;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class Notifications : public SingletonNotCreate<Notifications> {
    COMPONENT(Notifications)
  public:
    // Queues a banner. A tap dismisses it and then runs OnClick.
    static void Show(std::string text, Callback OnClick = {});
    // Hides the current banner and empties the queue.
    static void ClearAll();
    static bool IsShow();
    // Returns whether a banner is shown or waits for its turn.
    static bool HasMessages();

  private:
    struct Message {
        std::string Value;
        Callback OnClick;
    };

    void OnWake() override;
    Async<> ShowAll();
    Async<> ShowNotification();
    Async<> Slide(bool in);
    void Place(double shown);
    void Tap();

    Ref<Object> Contents;
    Ref<Text> text;
    Ref<Group> group;
    Ref<Button> button;
    // The vertical positions of the shown and of the hidden banner.
    float topMargin = -20, originPosition = 0;
    std::deque<Message> messages;
    // Skips the rest of the current animation step.
    Event<int> goOn;
    Routine showing;
};

// Holds the queue while its object is shown.
class NotificationsWait : public Component {
    COMPONENT(NotificationsWait)
  private:
    void OnEnable() override;

    void OnDisable() override { waiting.reset(); }

    std::optional<Hold> waiting;
};

// Drops the banners that come up while its object is shown.
class NotificationsIgnore : public Component {
    COMPONENT(NotificationsIgnore)
  private:
    void OnEnable() override;

    void OnDisable() override { ignoring.reset(); }

    std::optional<Hold> ignoring;
};

} // namespace game
