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
    // Shows the text of a string key. A text that is no key shows as it is.
    void SetMsg(const std::string& key);
    // Shows the icon with this number, counted from 1, and hides the others.
    void SetIcon(int type);

  private:
    Ref<Text> msg;
    std::vector<Ref<Object>> IconList;
};

} // namespace game
