// Components that publish objects to scripts.
#pragma once
#include "game/scenario/narvo/script/lua_environment.h"

namespace game::Narvo {

struct BoundObject {
    RECORD(BoundObject)
    std::string key;
    Ref<Object> obj;
    Ref<Component> component; // If it is set, the script gets this instead of the whole object.
};

class LuaBindingsBase : public Component {
    COMPONENT(LuaBindingsBase)
  public:
    virtual void AddBindings(LuaEnvironment& environment) = 0;

    virtual std::vector<BoundObject> BoundObjects() const { return {}; }
};

class LuaBindings : public LuaBindingsBase {
    COMPONENT(LuaBindings)
  public:
    // A key that the table already holds keeps its value.
    void AddBindings(LuaEnvironment& environment) override;

    std::vector<BoundObject> BoundObjects() const override { return boundObjects; }

    bool allEnvironments = true;
    Ref<LuaEnvironment> luaEnvironment;
    std::string tableName; // If it is empty, the objects become globals.
    bool registerTypes = true;
    std::vector<std::string> boundTypes;
    std::vector<BoundObject> boundObjects;
    bool showInherited = false;

  private:
    void OnFrame() override;
};

// Publishes narvo.store, a table that survives scene changes. Each environment has its own interpreter, so only plain values
// and tables of them are carried from one to the next.
class LuaStore : public LuaBindingsBase {
    COMPONENT(LuaStore)
  public:
    void AddBindings(LuaEnvironment& environment) override;

  private:
    void OnStart() override { Init(); }

    // Returns the one store that stays; any other destroys its object.
    LuaStore& Init();

    std::shared_ptr<Lua> interpreter; // Of the environment that was bound last.
    LuaPart primeTable;
};

} // namespace game::Narvo
