// The way to the factory of the screens.
#pragma once

namespace game {

class CUIFactory;

struct CCoreFactories {
    static CUIFactory& GetUIFactory();
};

} // namespace game
