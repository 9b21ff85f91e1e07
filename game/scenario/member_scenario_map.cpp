// Components that only mark the parts of a member's story map in a layout. They have no behaviour.
#include "engine/core/component.h"
#include "engine/core/describe.h"

namespace game {
using namespace engine;

namespace {

class MemberScenarioMapControl : public Component {
    COMPONENT(MemberScenarioMapControl)
};

class MemberSCenarioMapObjectRowControl : public Component {
    COMPONENT(MemberSCenarioMapObjectRowControl)
};

DESCRIBE(MemberScenarioMapControl, Component);
DESCRIBE(MemberSCenarioMapObjectRowControl, Component);

} // namespace

} // namespace game
