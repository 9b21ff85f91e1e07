// What a script can reach of an object or a component: the described fields and methods, and a few operations of every object.
#pragma once
#include "engine/script/lua.h"

namespace engine {

struct Member;

// Every operation throws LuaError for a name that is not there and for a value that does not fit.
class LuaMembers {
  public:
    LuaMembers(Lua& lua, const LuaValue& target);

    bool IsMethod(const std::string& name) const;
    // Goes through the described method GetName where there is one: the field may not hold the current value.
    LuaValue Get(const std::string& name) const;
    // Goes through the described method SetName where there is one, so that what shows the field follows.
    void Set(const std::string& name, const LuaValue& value) const;
    LuaValue Call(const std::string& name, const std::vector<LuaValue>& arguments) const;

  private:
    std::pair<Component*, const Member*> FindMember(std::string_view name) const;
    LuaValue CallObjectMethod(const std::string& name, const LuaValue& argument) const;
    bool SetObjectProperty(const std::string& name, const LuaValue& value) const;

    Lua& lua;
    Ref<Object> object;
    std::vector<Ref<Component>> components; // All of an object's, or the one that the script holds.
};

} // namespace engine
