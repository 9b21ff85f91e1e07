// The root of every content screen.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class ICanvasManager : public Component {
    COMPONENT(ICanvasManager)
  public:
    virtual void Initialize() = 0; // each time the player enters; says in CSharedParameter::CurrentContents where that is
    virtual void BackEventProcess() = 0; // the screen's own answer to the back key
};

} // namespace game
