// A desk for developers on the title: each button does what a feature does in a line or two, and the outcome is written below.
// What comes of it, popups, indicators and restarts, is the game's own and lies above.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace host {

class Desk : public engine::Component {
    COMPONENT(Desk)
  public:
    static engine::Async<> Keep(); // there is one whenever the title shows
    engine::Async<> Try(std::string feature);

  private:
    engine::Ref<engine::Text> Outcome;
};

} // namespace host
