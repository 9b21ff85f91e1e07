// Scripts: what they are given works, and nothing else is to be had.
#include "engine/script/lua.h"
#include "engine/core/thread_clock.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

// The component that the scripts handle. Its methods write into "ran", which lets a test check
// from outside which calls arrived, and in which order.
struct Block : Component {
    COMPONENT(Block)
  public:
    int count = -3;
    std::string label = "first";
    Ref<Object> next;
    std::vector<int> steps{1, 2};
    std::string ran;

    LuaValue Echo(LuaValue value) const { return value; }

    void Execute(std::string name) { ran += name + ";"; }

    Vec2 Scaled(Vec2 way, float by) const { return way * by; }

    void Link(Ref<Object> object) { next = object; }

    void Stop(int code) {
        if (code < 0) throw std::runtime_error("below 0");
        ran += std::to_string(code);
    }
};

// Scripts reach members by the names listed here. "ran" is left out, so only the C++ side reads
// it.
DESCRIBE(Block, Component, FIELD(count), FIELD(label), FIELD(next), FIELD(steps), METHOD(Echo), METHOD(Execute), METHOD(Stop),
         METHOD(Scaled), METHOD(Link));

// The stage is declared first because the block and the Lua host both need it, and it is destroyed
// last.
struct Scripts : testing::Test {
    Stage stage;
    Ref<Block> block = Object::Create("block")->Add<Block>();
    Lua& lua = Stage::Get<Lua>();

    Scripts() {
        lua.Set("story.block", Ref<Component>(block));
        lua.Set("object", block->ObjectRef());
    }

    // The second argument of Load names the chunk, and error messages begin with it, as in
    // "story:1:".
    LuaValue Do(const char* text) { return lua.Call(lua.Load(text, "story")); }

    // An empty text means that the script ended without an error. Only LuaError is caught; an
    // exception of another type would fail the test.
    std::string ErrorOf(const char* text) {
        try {
            Do(text);
        } catch (const LuaError& error) {
            return error.what();
        }
        return "";
    }
};

TEST_F(Scripts, ReachRegisteredMembersOfWhatTheyAreGiven) {
    // Stop is called on the object, not on the block, and still reaches the component's method.
    // The label "first" and the count -3 join to "first-3".
    EXPECT_EQ(Do("local b = story.block  b:Execute('Start')  object:Stop(7)  return b.label .. b.count"), LuaValue(std::string("first-3")));
    EXPECT_EQ(block->ran, "Start;7");
    EXPECT_EQ(Do("return story.block.next == nil and object ~= story.block"), LuaValue(true));
    EXPECT_EQ(ErrorOf("\nstory.block:Destroy()"), "story:2: nothing here has a \"Destroy\"");
    EXPECT_EQ(ErrorOf("story.block:Stop(-1)"), "story:1: below 0");
    EXPECT_EQ(ErrorOf("story.block.count = {}"), "story:1: \"count\" cannot take table");

    lua.Provide("story.sum", [](std::vector<LuaValue> n) { return std::get<long>(n.at(0)) + std::get<long>(n.at(1)); });
    EXPECT_EQ(Do("return story.sum(2, 3)"), LuaValue(5L));
    // One argument is missing, so n.at(1) throws in C++, and the script's pcall must see that as
    // an ordinary failure. The outer brackets keep only the first of pcall's results.
    EXPECT_EQ(Do("return (pcall(story.sum, 2))"), LuaValue(false));
    LuaValue table = Do("return {5}");
    lua.Set("kept", table);
    EXPECT_EQ(Do("return kept[1]"), LuaValue(5L)) << "a table passes through the program unchanged";

    // Destroy takes effect when the frame ends, hence the step. The script still holds its
    // reference and must get an error instead of a call into a dead component.
    block->GetObject().Destroy();
    stage.Step();
    EXPECT_NE(ErrorOf("story.block:Execute('late')"), "");
}

TEST_F(Scripts, AValueThatDoesNotFitChangesNothing) {
    // The 7 would fit and 'eight' does not. The field must keep 1, 2, so the list has to be
    // converted completely before it is assigned.
    EXPECT_NE(ErrorOf("story.block.steps = {7, 'eight'}"), "");
    EXPECT_EQ(block->steps, (std::vector{1, 2}));
    // A 1 is not taken for true: the parameter wants a boolean, and the object stays active.
    EXPECT_NE(ErrorOf("object:SetActive(1)"), "");
    EXPECT_TRUE(block->GetObject().IsActive());
}

TEST_F(Scripts, PassSeveralArgumentsAndGetAResult) {
    // A table with x and y becomes a Vec2, and the result can be read the same way: 2 * 1.5 = 3.0.
    EXPECT_EQ(Do("return story.block:Scaled({x = 1, y = 2}, 1.5).y"), LuaValue(3.0));
    EXPECT_EQ(Do("return story.block:Echo({4})[1]"), LuaValue(4L));
    Do("story.block:Link(object)");
    EXPECT_EQ(block->next, block->ObjectRef());
    // The object before the colon does not count as an argument, so two are counted here and the
    // first has number 1.
    EXPECT_EQ(ErrorOf("story.block:Execute('a', 'b')"), "story:1: Execute takes 1 argument(s), not 2");
    EXPECT_EQ(ErrorOf("story.block:Stop('a')"), "story:1: argument 1 of Stop cannot be a");
}

TEST_F(Scripts, SetFieldsAndHandleObjects) {
    Ref<Object> child = Object::Create("child", block->ObjectRef());
    // The 5.9 loses its fraction on the way into the int field. The last statement goes from the
    // component to its object, then by name to the child.
    Do("story.block.count = 5.9  story.block.label = object.name  story.block.gameObject:Find('child'):SetActive(false)");
    EXPECT_EQ(block->count, 5);
    EXPECT_EQ(block->label, "block");
    EXPECT_FALSE(child->IsActive());
}

TEST_F(Scripts, RequireAModuleOnce) {
    lua.SetModuleLoader([](const std::string& name) -> std::optional<std::string> {
        if (name != "counter") return std::nullopt;
        return "loads = (loads or 0) + 1  return {}";
    });
    // Two tables are equal in Lua only if they are the same one, and "loads" counts how often the
    // module's text ran. Together they prove that the second require got the stored result.
    EXPECT_EQ(Do("return require('counter') == require('counter') and loads"), LuaValue(1L));
    EXPECT_NE(ErrorOf("require('io')"), "");
}

TEST_F(Scripts, GoOnInTheNextFrameWhereverTheyYield) {
    LuaPart story = lua.Load("for i = 1, 3 do object:Stop(i) coroutine.yield() end error('end')", "story");

    struct Reader : Host {
        std::string failure;

        // The error arises frames after the call that started the script, so it has to be caught
        // inside the coroutine, around the co_await.
        Async<> Read(Ref<Lua> lua, LuaPart story) {
            try {
                co_await lua->Run(story);
            } catch (const LuaError& error) {
                failure = error.what();
            }
        }
    };

    Reader& reader = Stage::Get<Reader>();
    // The script runs at once up to its first yield, which gives "1". The first two steps add 2
    // and 3; the third leaves the loop and reaches error('end').
    reader.RunWhileAlive(reader.Read(&lua, story));
    EXPECT_EQ(block->ran, "1");
    for (int i = 0; i < 3; ++i) stage.Step();
    EXPECT_EQ(block->ran, "123");
    EXPECT_EQ(reader.failure, "story:1: end");
}

TEST_F(Scripts, HaveTheirLimits) {
    // No module loader has been set in this test, so "require" is missing as well.
    for (const char* name : {"io", "os", "debug", "package", "require", "load", "loadfile", "dofile", "string.dump"})
        EXPECT_EQ(lua.Get(name), LuaValue()) << name;
    // A text that begins with these four characters would be taken for precompiled Lua, which must
    // be refused. A syntax error, too, shows at Load and not at the first call.
    EXPECT_THROW(lua.Load("\x1bLua", "compiled"), LuaError);
    EXPECT_THROW(lua.Load("if", "half"), LuaError);
    // The limits must hold in awkward places too: in loops behind pcall or a coroutine, in __gc
    // and __close, within one long library call, in patterns that try countless combinations, and
    // where a metamethod claims a huge length. Each text must end in an error.
    const char* const endless[] = {
        "while true do end",
        "while true do pcall(function() while true do end end) end",
        "while true do pcall(coroutine.wrap(function() while true do end end)) end",
        "setmetatable({}, {__gc = function() while true do end end})",
        "local s = 'x' while true do s = s .. s end",
        "local t = {} for i = 1, 1e9 do t[i] = {i} end",
        "local function f() return 1 + f() end f()",
        "string.rep('x', 1 << 40)",
        "xpcall(function() while true do end end, function() while true do end end) return 1",
        "function spin() while 1 do end end coroutine.wrap(function() local x <close> = setmetatable({}, {__close = spin}) spin() end)()",
        "local s = ('x'):rep(2e7) while true do s:upper() end",
        "local s = ('x'):rep(1e6) while true do s:find('.y') end",
        "error(setmetatable({}, {__tostring = error}))",
        "pcall(print, setmetatable({}, {__tostring = error})) local s = ('x'):rep(1e8)",
        "print(setmetatable({}, {__tostring = function() return ('x'):rep(1e8):sub(1, 1) end}))",
        "local s = ('x'):rep(2e7) take(s, s, s, s)",
        "function again() recurse() end again()",
        "while true do pcall(work) end",
        "table.move({}, 1, 1 << 60, 2)",
        "table.insert(setmetatable({}, {__len = function() return 1 << 60 end}), 1, 0)",
        "table.remove(setmetatable({}, {__len = function() return 1 << 60 end}), 1)",
        "table.sort(setmetatable({}, {__len = function() return (1 << 31) - 2 end}), rawequal)",
        "table.concat(setmetatable({}, {__index = getmetatable, __metatable = ''}), '', 1, 1 << 60)",
        "('a'):rep(40):find(('a*'):rep(40) .. 'b')",
        "('b'):rep(40):find(('b*'):rep(40) .. 'c')",
        "('*'):rep(40):find('(x?)' .. ('%1**'):rep(40) .. 'y')",
        "('('):rep(1e6):find('%b()')",
        "('a'):rep(1e7):find(('a'):rep(1e6) .. 'b', 1, true)",
    };
    // The function ignores what it gets. The script passes the same 20 million characters four
    // times, so the failure has to come from handing over 80 million.
    lua.Provide("take", [](std::vector<LuaValue>) { return nullptr; });
    // Half a second passes in C++ at each call, where no Lua instruction is executed, so a limit
    // that counted only instructions would hardly notice it.
    lua.Provide("work", [](std::vector<LuaValue>) {
        for (double end = ThreadSeconds() + 0.5; ThreadSeconds() < end;) {}
        return nullptr;
    });
    // Each round goes from Lua through C++ into a new Do, so the nesting must be limited across
    // those calls before the native stack is used up.
    lua.Provide("recurse", [this](std::vector<LuaValue>) { return Do("again()"); });
    for (const char* text : endless) EXPECT_NE(ErrorOf(text), "") << text;
    EXPECT_EQ(Do("return 1"), LuaValue(1L)) << "the next script has its full share again";
}

TEST_F(Scripts, HaveTheUsualFunctionsForListsAndPatterns) {
    EXPECT_EQ(Do("local t = {3, 1, 2} table.sort(t) table.insert(t, 4) table.insert(t, 1, 0) return table.concat(t)"), LuaValue("01234"));
    // The removals give 1 and 3 and leave one entry: 1 + 3 + 1 = 5.
    EXPECT_EQ(Do("local t = {1, 2, 3} return table.remove(t, 1) + table.remove(t) + #t"), LuaValue(5L));
    // Moving one place up must copy from the end. From the front, the first 1 would overwrite each
    // next entry and give "1111".
    EXPECT_EQ(Do("return table.concat(table.move({1, 2, 3}, 1, 3, 2))"), LuaValue("1123")) << "the places overlap";
    // Honest patterns on long texts must still pass the limits that stop the endless ones above.
    EXPECT_EQ(Do("return ('name = \"a b\"; '):rep(200):match('(%w+)%s*=%s*\"[^\"]*\"')"), LuaValue("name"));
    // gsub also returns the number of replacements; Do hands back the first result only.
    EXPECT_EQ(Do("return ('f(x) [y]'):gsub('[%[%]()]+', '')"), LuaValue("fx y"));
    EXPECT_EQ(Do("return ('f(a(b)c) ' .. ('word '):rep(1000)):match('%b()')"), LuaValue("(a(b)c)"));
    // The count is huge but the result is empty, so the limit must go by the size of the result.
    EXPECT_EQ(Do("return (''):rep(1 << 60)"), LuaValue(""));
}

} // namespace
