// Short lines that come and go, one after another.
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

enum class MSG_TYPE { None, Notice }; // at the bottom of the screen, or in its middle

struct Msg {
    std::string message;
    MSG_TYPE msgType;
    float time; // in seconds, between its coming and its going
};

class Toast : public SingletonNotCreate<Toast> {
    COMPONENT(Toast)
  public:
    static void MakeTextForContent(std::string text, MSG_TYPE type = MSG_TYPE::Notice, float seconds = 0.5f);
    static void MakeText(std::string text, MSG_TYPE type, float seconds); // for whoever looks for a fault
    static void SetHideToast(); // the present one, at once; those that wait stay

  private:
    Async<> ShowAll();
    Ref<Object> center, bottom, objToast;
    Ref<Text> textToastText;
    Ref<Group> group;
    std::deque<Msg> messages;
    Routine showing;
};

} // namespace game
