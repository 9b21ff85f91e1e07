// Makes a button react only to the visible pixels of its image. Layouts name it; no code needs it.
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/image.h"

namespace game {
using namespace engine;

class CCosmeticAlphaButton : public Component {
    COMPONENT(CCosmeticAlphaButton)

    void OnStart() override { GetObject().Get<Image>()->hitsPicture = true; }
};

DESCRIBE(CCosmeticAlphaButton, Component);

} // namespace game
