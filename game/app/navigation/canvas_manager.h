// The root of every content screen.
#pragma once
#include "engine/core/component.h"
#include "game/app/core/callback.h"
#include "game/common/types/ids.h"

namespace game {
using namespace engine;

class ICanvasManager : public Component {
    COMPONENT(ICanvasManager)
  public:
    // Makes this the current content, and sets the screen up. The navigation calls it each time the player enters the screen.
    void EnterContent();

    // Returns the content that this screen is, as logs, alarms, pauses and the back key know it. A screen that returns NONE is part of
    // another content, or makes itself the current one when it has loaded.
    virtual CONTENTS_TYPE GetContents() const { return CONTENTS_TYPE::NONE; }

    // Answers the back key: the player leaves the screen, unless _BackEvent is set.
    virtual void BackEventProcess();

    // Lets go of what the screen holds. The back key calls it before the player leaves.
    virtual void Remove() {}

    // Sets the screen up. Call EnterContent instead.
    virtual void Initialize() = 0;

    // While this is set, the back key runs it, and the screen stays open. The pages inside a screen use it.
    Callback _BackEvent;
};

} // namespace game
