// Lua for stories. A script reaches what it is given, and of that the registered fields and methods alone. There are no files,
// no processes and no compiled code, and it has its share of memory and of each frame.
//     lua.Set("flowchart", flowchart);      co_await lua.Run(lua.Load("flowchart:ExecuteBlock('Start')", "story"));
#pragma once
#include "engine/core/object.h"
#include <functional>
#include <stdexcept>
#include <variant>

namespace engine {

struct LuaError : std::runtime_error { // "story:3: ..."
    using std::runtime_error::runtime_error;
};

class LuaPart { // a function, a table or whatever else has no form outside
  public:
    bool operator==(const LuaPart&) const = default;

  private:
    friend class Lua;
    std::shared_ptr<const int> place;
};

using LuaValue = std::variant<std::nullptr_t, bool, long, double, std::string, Ref<Object>, Ref<Component>, LuaPart>;

class Lua : public Host {
  public:
    using Function = std::function<LuaValue(std::vector<LuaValue> arguments)>; // what it throws is an error of the script
    Lua();
    ~Lua() override;

    void Set(std::string_view name, LuaValue value); // "prefs.volume": tables on the way are made
    void Provide(std::string_view name, Function function);
    LuaValue Get(std::string_view name) const;

    // All throw LuaError.
    LuaPart Load(std::string_view text, const std::string& name); // a function
    LuaValue Call(LuaPart function, std::vector<LuaValue> arguments = {});
    Async<LuaValue> Run(LuaPart function); // wherever it yields, it goes on in the next frame

  private:
    struct State;
    std::shared_ptr<State> state; // its parts may outlive this
};

} // namespace engine
