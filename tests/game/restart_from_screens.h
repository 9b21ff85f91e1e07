// Restarts the game while the screens of a test are open.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/director.h"
#include "game/app/core/restart.h"
#include "game/common/types/ids.h"
#include "tests/game/empty_scene.h"

namespace game {

inline void RestartFromScreens() {
    engine::Object::Create("Director")->Add<CDirector>();
    CDirector::RegisterScene(CSceneId::LOGO_SCENE, std::make_unique<EmptyScene>());
    RestartGame();
}

} // namespace game
