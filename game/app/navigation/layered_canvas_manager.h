// The root of a content screen on which layers open. Each layer adds a back event, which closes it again.
#pragma once
#include "game/app/core/callback.h"
#include "game/app/navigation/canvas_manager.h"

namespace game {

class LayeredCanvasManager : public ICanvasManager {
    COMPONENT(LayeredCanvasManager)
  public:
    void AddBackEvent(Callback closeLayer) { _BackEventStack.push_back(closeLayer); }

    // Removes the newest back event, if there is one, and runs it.
    void RemoveBackEvent();
    // Removes it without running it.
    void DirectPopBackEvent();

    void RemoveAllBackEvent() { _BackEventStack.clear(); }

  protected:
    bool HasBackEvent() const { return !_BackEventStack.empty(); }

  private:
    std::vector<Callback> _BackEventStack;
};

} // namespace game
