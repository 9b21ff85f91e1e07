// Small components that the tutorials' layouts may carry. The program does not use them.
#pragma once
#include "engine/core/object.h"

namespace game {
using namespace engine;

// Marks an object of a tutorial layout.
class TutorialTouchEffectGo : public Component {
    COMPONENT(TutorialTouchEffectGo)
};

enum class eTutorialStory { DIMM = 0, MIMAGE1 = 1, MIMAGE2 = 2, MIMAGE3 = 3, MIMAGE4 = 4, TBOX = 5, MAX = 5 };

// The parts of a story tutorial's layout, and two anchors for its effects.
class TutorialStory : public Component {
    COMPONENT(TutorialStory)
  public:
    // Hides every part.
    void Init();

    Ref<Object> GetTutorialObj(eTutorialStory part) const { return tutorialObj.at(size_t(part)); }

    Ref<Object> EffectPosition() const { return effectPosition; }

    Ref<Object> EffectPosition2() const { return effectPosition2; }

  private:
    std::vector<Ref<Object>> tutorialObj;
    Ref<Object> effectPosition, effectPosition2;
};

} // namespace game
