// Short messages that fade in and out, one after another.
#pragma once
#include "game/app/core/singleton_not_create.h"
#include <deque>
#include <string>

namespace engine {
class Group;
class Text;
} // namespace engine

namespace game {
using namespace engine;

// None shows at the bottom of the screen, and Notice in its centre.
enum class MSG_TYPE { None, Notice };

struct Msg {
    std::string message;
    MSG_TYPE msgType;
    // The toast is fully visible for this many seconds.
    float time;
};

class Toast : public SingletonNotCreate<Toast> {
    COMPONENT(Toast)
  public:
    static void MakeTextForContent(std::string text, MSG_TYPE type = MSG_TYPE::Notice, float seconds = 0.5f);
    // Queues a toast with the prefix "[Debug]".
    static void MakeText(std::string text, MSG_TYPE type, float seconds);
    // Hides the current toast at once and keeps the queue.
    static void SetHideToast();

  private:
    Async<> ShowAll();
    Ref<Object> center, bottom, objToast;
    Ref<Text> textToastText;
    Ref<Group> group;
    std::deque<Msg> messages;
    Routine showing;
};

} // namespace game
