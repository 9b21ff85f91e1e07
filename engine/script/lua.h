// Lua for stories. A script reaches what it is given, and of that the registered fields and methods alone. There are no files,
// no processes and no compiled code, and it has its share of memory and of each frame.
//     lua.Set("flowchart", flowchart);      co_await lua.Run(lua.Load("flowchart:ExecuteBlock('Start')", "story"));
#pragma once
#include "engine/core/object.h"
#include <functional>
#include <optional>
#include <stdexcept>
#include <variant>

namespace engine {

struct Shape;

// Its message names script and line: "story:3: ...".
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
    std::shared_ptr<const int> place;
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

    // Sets a global such as "prefs.volume", creating the tables on the way.
    void Set(std::string_view name, LuaValue value);
    void Provide(std::string_view name, Function function);
    LuaValue Get(std::string_view name) const;
    LuaPart MakeFunction(Function function);

    // Gives scripts `require`. The loader returns the text of a module, or nothing if there is no such module.
    void SetModuleLoader(std::function<std::optional<std::string>(const std::string& name)> loader);

    // Tables. These never run a metamethod, and they throw LuaError for what is no table.
    LuaPart Globals() const;
    LuaPart NewTable();
    void Set(const LuaPart& table, const LuaValue& key, const LuaValue& value);
    LuaValue Get(const LuaPart& table, const LuaValue& key) const;
    std::vector<std::pair<LuaValue, LuaValue>> Entries(const LuaPart& table) const;

    // Converts the value of a field. Vectors become {x, y, z}, colours {r, g, b, a} from 0 to 1, lists arrays and records tables.
    LuaValue ToScript(const void* value, const Shape& shape);
    // The reverse. It returns false if the script's value is of another kind. A number is truncated for an integer.
    bool FromScript(const LuaValue& given, void* value, const Shape& shape) const;
    // Returns the text that `print` shows, without running any script code.
    static std::string ToText(const LuaValue& value);

    // All throw LuaError.

    // Compiles the text into a function.
    LuaPart Load(std::string_view text, const std::string& name);
    LuaValue Call(LuaPart function, std::vector<LuaValue> arguments = {});
    // Runs the function. Wherever it yields, it goes on in the next frame.
    Async<LuaValue> Run(LuaPart function);

  private:
    struct State;
    bool ReadNumbers(const LuaValue& given, std::initializer_list<std::pair<const char*, float*>> parts) const;
    bool ReadParsed(const LuaValue& given, void* value, const Shape& shape) const;
    bool ReadList(const LuaValue& given, void* list, const Shape& shape) const;
    LuaPart NumbersTable(std::initializer_list<std::pair<const char*, float>> parts);
    LuaValue ParsedToScript(const void* value, const Shape& shape);

    // Shared, since values taken from a script may outlive this object.
    std::shared_ptr<State> state;
};

} // namespace engine
