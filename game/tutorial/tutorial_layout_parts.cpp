/*
 * Describes two layout components to the engine. Init switches off every object listed in
 * tutorialObj.
 */
#include "game/tutorial/tutorial_layout_parts.h"

namespace game {

DESCRIBE(TutorialTouchEffectGo, Component);
DESCRIBE(TutorialStory, Component, FIELD(tutorialObj), FIELD(effectPosition), FIELD(effectPosition2), METHOD(Init));

void TutorialStory::Init() {
    for (Ref<Object> part : tutorialObj) part->SetActive(false);
}

} // namespace game
