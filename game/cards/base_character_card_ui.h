// A member card's thumbnail.
#pragma once
#include "engine/core/component.h"

namespace game {
using namespace engine;

class CMemberCardItem;

class BaseCharacterCardUI : public Component {
    COMPONENT(BaseCharacterCardUI)
  public:
    Ref<CMemberCardItem> GetData() const; // the card that it shows, or none
};

class CharacterCardThumItemUI : public BaseCharacterCardUI {
    COMPONENT(CharacterCardThumItemUI)
};

} // namespace game
