// A button that shows either "more" or "close". The program does not use it.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class FoldingButton : public Component {
    COMPONENT(FoldingButton)
  public:
    void ShowMore();
    void ShowClose();
    Ref<Button> Btn;

  private:
    void OnStart() override { ShowMore(); }

    Ref<Object> More, Close;
};

} // namespace game
