// A message in a popup, and one of the icons beside it, where it has some.
#pragma once
#include "engine/core/component.h"
#include <string>
#include <vector>

namespace engine {
class Text;
}

namespace game {
using namespace engine;

class PopupMsgLayOut : public Component {
    COMPONENT(PopupMsgLayOut)
  public:
    void SetMsg(const std::string& key); // a string key, or a text as it is
    void SetIcon(int type); // from 1

  private:
    Ref<Text> msg;
    std::vector<Ref<Object>> IconList;
};

} // namespace game
