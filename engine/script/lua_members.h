// Gives scripts access to an object or a component: to its described fields and methods, and to a few operations that every object has.
#pragma once
#include "engine/script/lua.h"

namespace engine {

struct Member;

// Every operation throws LuaError if there is no member of the name, or if a value does not suit it.
class LuaMembers {
  public:
    LuaMembers(Lua& lua, const LuaValue& target);

    bool IsMethod(const std::string& name) const;
    // Reads the field "value" by the described method GetValue if there is one, since the field may not hold the current value.
    LuaValue Get(const std::string& name) const;
    // Sets the field "value" by the described method SetValue if there is one, so that the widget shows the new value.
    void Set(const std::string& name, const LuaValue& value) const;
    LuaValue Call(const std::string& name, const std::vector<LuaValue>& arguments) const;

  private:
    std::pair<Component*, const Member*> FindMember(std::string_view name) const;
    LuaValue CallObjectMethod(const std::string& name, const LuaValue& argument) const;
    bool SetObjectProperty(const std::string& name, const LuaValue& value) const;

    Lua& lua;
    Ref<Object> object;
    std::vector<Ref<Component>> components; // Holds all of an object's components, or the one that the script holds.
};

} // namespace engine
