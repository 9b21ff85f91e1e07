// The way to the factory of the screens.
#pragma once
#include "engine/core/stage.h"
#include <memory>

namespace game {
using namespace engine;

class CUIFactory;

class CCoreFactories : public Singleton<CCoreFactories> {
  public:
    CCoreFactories();
    ~CCoreFactories() override;
    static Ref<CUIFactory> GetUIFactory(); // none before the game has booted
    static void SetUIFactory(std::unique_ptr<CUIFactory> factory);

  private:
    std::unique_ptr<CUIFactory> uiFactory;
};

} // namespace game
