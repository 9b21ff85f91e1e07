// An aid for layout authors: it plays a clip of its object whenever it is enabled.
#pragma once
#include "engine/core/component.h"
#include <string>

namespace game {
using namespace engine;

class animationtestscript : public Component {
    COMPONENT(animationtestscript)
  public:
    std::string aniname;

  private:
    void OnEnable() override;
};

} // namespace game
