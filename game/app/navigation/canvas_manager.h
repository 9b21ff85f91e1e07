// The root of every content screen.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class ICanvasManager : public Component {
    COMPONENT(ICanvasManager)
  public:
    // Sets the screen up each time the player enters it, and writes its type to CSharedParameter::CurrentContents.
    virtual void Initialize() = 0;
    // Answers the back key.
    virtual void BackEventProcess() = 0;
};

} // namespace game
