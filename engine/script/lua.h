// Runs Lua scripts in a sandbox. A script reaches only the objects that it is given, and only their described fields and methods. It has no
// access to files, processes or compiled code, and its memory and its time in each frame are limited.
//     lua.Set("flowchart", flowchart);      co_await lua.Run(lua.Load("flowchart:ExecuteBlock('Start')", "story"));
#pragma once
#include "engine/core/object.h"
#include <functional>
#include <optional>
#include <stdexcept>
#include <variant>

namespace engine {

struct Shape;

// The message names the script and the line: "story:3: ...".
struct LuaError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Refers to a function, a table or any other Lua value that has no C++ form.
class LuaPart {
  public:
    bool operator==(const LuaPart&) const = default;

    bool IsTable() const { return isTable; }

  private:
    friend class Lua;
    std::shared_ptr<const int> registryKey; // Holding it keeps the value alive.
    bool isTable = false;
};

using LuaValue = std::variant<std::nullptr_t, bool, long, double, std::string, Ref<Object>, Ref<Component>, LuaPart>;

// Lets a described method take any value of a script, such as a table or a function. From a layout it is a text.
bool Parse(std::string_view text, LuaValue& value);

class Lua : public Host {
  public:
    // An exception that the function throws becomes an error of the script.
    using Function = std::function<LuaValue(std::vector<LuaValue> arguments)>;
    Lua();
    ~Lua() override;

    // Sets a global such as "prefs.volume". Tables that are missing on the way are created.
    void Set(std::string_view name, LuaValue value);
    // Sets a global function.
    void Provide(std::string_view name, Function function);
    // Returns a global such as "prefs.volume", or null.
    LuaValue Get(std::string_view name) const;
    LuaPart MakeFunction(Function function);

    // Gives scripts `require`. The loader returns the text of a module, or nothing if there is no such module.
    void SetModuleLoader(std::function<std::optional<std::string>(const std::string& name)> loader);

    // The functions for tables never run a metamethod. They throw LuaError if the value is no table.

    LuaPart Globals() const;
    LuaPart NewTable();
    void Set(const LuaPart& table, const LuaValue& key, const LuaValue& value);
    LuaValue Get(const LuaPart& table, const LuaValue& key) const;
    std::vector<std::pair<LuaValue, LuaValue>> Entries(const LuaPart& table) const;

    // Converts the value of a field. Vectors become {x, y, z}, colours {r, g, b, a} from 0 to 1, lists arrays and records tables.
    LuaValue ToScript(const void* field, const Shape& shape);
    // Converts a script's value and stores it in a field. Returns false if it is of another kind. A number is truncated for an integer.
    bool FromScript(const LuaValue& value, void* field, const Shape& shape) const;
    // Returns the text that `print` shows, without running any script code.
    static std::string ToText(const LuaValue& value);

    // The functions from here on throw LuaError if the script fails.

    // Compiles the text into a function.
    LuaPart Load(std::string_view text, const std::string& name);
    LuaValue Call(LuaPart function, std::vector<LuaValue> arguments = {});
    // Runs the function as a coroutine. Whenever it yields, it continues in the next frame.
    Async<LuaValue> Run(LuaPart function);

  private:
    struct State;
    bool ReadNumbers(const LuaValue& table, std::initializer_list<std::pair<const char*, float*>> numbers) const;
    bool ReadParsed(const LuaValue& value, void* field, const Shape& shape) const;
    bool ReadList(const LuaValue& table, void* list, const Shape& shape) const;
    LuaPart NumbersTable(std::initializer_list<std::pair<const char*, float>> numbers);
    LuaValue ParsedToScript(const void* field, const Shape& shape);
    LuaPart ListToScript(const void* list, const Shape& shape);
    LuaPart RecordToScript(const void* record, const Shape& shape);

    // The state is shared, since values taken from a script may outlive this object.
    std::shared_ptr<State> state;
};

} // namespace engine
