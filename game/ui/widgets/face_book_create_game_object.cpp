#include "engine/core/component.h"
#include "engine/core/describe.h"
#include "game/sdk/session/channels.h"

namespace game {
using namespace engine;

// Lets the sign-in channel create the object that receives its messages.
class FaceBookCreateGameObject : public Component {
    COMPONENT(FaceBookCreateGameObject)
  private:
    void OnStart() override { CorvaneS::Facebook::CreateGameObject(); }
};

DESCRIBE(FaceBookCreateGameObject, Component);

} // namespace game
