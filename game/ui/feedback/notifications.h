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
    static void Show(std::string text, Callback OnClick = {}); // a tap sends the banner away, and then calls this
    static void ClearAll(); // the present one, too
    static bool IsShow();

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
    float topMargin = -20, originPosition = 0; // where it stands, and where it cannot be seen
    std::deque<Message> messages;
    Event<int> goOn; // to its next step, at once
    Routine showing;
};

// On a screen, while it is shown: banners wait until it has gone, or are lost.
class NotificationsWait : public Component {
    COMPONENT(NotificationsWait)
  private:
    void OnEnable() override;

    void OnDisable() override { waiting.reset(); }

    std::optional<Hold> waiting;
};

class NotificationsIgnore : public Component {
    COMPONENT(NotificationsIgnore)
  private:
    void OnEnable() override;

    void OnDisable() override { ignoring.reset(); }

    std::optional<Hold> ignoring;
};

} // namespace game
