// Short lines that come and go, one after another.
#pragma once
#include "engine/core/component.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

enum class MSG_TYPE { None, Notice };

class Toast : public Component {
    COMPONENT(Toast)
  public:
    static void MakeTextForContent(std::string text, MSG_TYPE type = MSG_TYPE::Notice, float seconds = 0.5f);
    static void SetHideToast(); // the present one, at once; those that wait stay
};

} // namespace game
