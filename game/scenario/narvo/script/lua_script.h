#pragma once
#include "game/scenario/narvo/core/text_asset.h"
#include "game/scenario/narvo/script/lua_environment.h"

namespace game::Narvo {

// One script of a scene. The first one below the flowchart's object starts the story.
class LuaScript : public Component {
    COMPONENT(LuaScript)
  public:
    void OnExecute();
    void InitLuaScript();

    std::string GetLuaString() const { return luaFile.text + luaScript; }

    Ref<LuaEnvironment> luaEnvironment;
    TextAsset luaFile;
    std::string luaScript;
    bool runAsCoroutine = true;

  private:
    Async<> Execute();

    std::string friendlyName;
    bool initialised = false;
    LuaEnvironment::Closure luaFunction;
};

} // namespace game::Narvo
