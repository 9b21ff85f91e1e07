// Components without behaviour, by which a layout's author marks an object. Only layouts name them.
#include "engine/core/describe.h"
#include "engine/core/object.h"

namespace game {
using namespace engine;

// Carries an author's notes and sketched points.
class DemoBehaviour : public Component {
    COMPONENT(DemoBehaviour)
  private:
    std::vector<std::string> wishlist;
    std::vector<Vec2> points;
};

DESCRIBE(DemoBehaviour, Component, FIELD(wishlist), FIELD(points));

class ResourceChecker : public Component {
    COMPONENT(ResourceChecker)
};

DESCRIBE(ResourceChecker, Component);

class ResourceConvert : public Component {
    COMPONENT(ResourceConvert)
};

DESCRIBE(ResourceConvert, Component);

} // namespace game
