// Shows a string key as soon as the texts are loaded: screens of the launcher are there before them. The program does not use it.
#pragma once
#include "engine/core/value.h"
#include <string>

namespace engine {
class Text;
}

namespace game {
using namespace engine;

class SetTextByStringId : public Component {
    COMPONENT(SetTextByStringId)
  public:
    void SetStringCode(std::string key);

  private:
    void OnWake() override;
    Async<> ShowWhenLoaded();
    // Waits for the launcher's built-in texts instead of the game's.
    bool isLauncherString = true;
    std::string stringCode;
    Ref<Text> text;
    bool isLoaded = false;
};

} // namespace game
