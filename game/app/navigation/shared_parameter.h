// What several rooms share and none of them owns.
#pragma once
#include "engine/core/stage.h"
#include "game/app/core/ids.h"
#include <string>

namespace game {

class CSharedParameter : public Singleton<CSharedParameter> {
  public:
    Value<CONTENTS_TYPE> CurrentContents = CONTENTS_TYPE::MAIN_LOBBY; // on the screen
    int CurrentScene = 0;
    std::string UITheme;               // "": none
    bool isRestartApplication = false; // until the first screen of the new start
};

} // namespace game
