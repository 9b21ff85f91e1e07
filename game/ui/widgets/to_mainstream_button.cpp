#include "engine/ui/button.h"
#include "game/app/core/director.h"
#include "game/common/types/ids.h"

namespace game {

// Makes its button lead to the story map.
class ToMainstreamButton : public Component {
    COMPONENT(ToMainstreamButton)
  private:
    void OnWake() override;
};

DESCRIBE(ToMainstreamButton, Component);

void ToMainstreamButton::OnWake() {
    GetObject().Get<Button>()->Bind(this, [] { CDirector::ChangeScene(CSceneId::MAIN_STREAM_MAP_SCENE); });
}

} // namespace game
