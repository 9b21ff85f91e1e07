// Makes a button react only to the opaque pixels of its image. Layouts name it; no code needs it.
#include "engine/core/describe.h"
#include "engine/ui/alpha_hit_test.h"

namespace game {
using namespace engine;

class CCosmeticAlphaButton : public AlphaHitTest {
    COMPONENT(CCosmeticAlphaButton)
};

DESCRIBE(CCosmeticAlphaButton, AlphaHitTest);

} // namespace game
