/*
 * Gives scripts their library functions: dates, JSON, expression evaluation and bit operations for
 * the whole interpreter, and time, preferences and value factories for a module table. Native
 * functions receive their arguments as a vector, mostly read them through ArgumentAt, and report
 * bad input by throwing LuaError. Many of them hold a reference to the interpreter they are added
 * to, so they must not outlive it. Small helpers that need nothing from the engine are written in
 * Lua and compiled here.
 */
#include "game/scenario/narvo/script/lua_libraries.h"
#include "engine/data/preferences.h"
#include "game/common/time_units.h"
#include <ctime>

namespace game::Narvo {

using Arguments = std::vector<LuaValue>;

// The outermost value has depth 0, so a table may be nested 64 levels down. This also ends a table
// that contains itself.
constexpr int MostJsonDepth = 64;
// With 1048576 bytes at 100 for each value, at most 10485 values fit, and fewer once texts and
// keys are charged.
constexpr long MostJsonBytes = 1 << 20, BytesPerJsonValue = 100;
constexpr size_t MostPreferenceBytes = 1 << 20;
// The publisher's SDK keeps the sign-in under keys with this prefix. A guest's account would be lost with it.
constexpr const char* AccountPrefix = "corvane_";

// Lua's integers have 64 bits, so results are cut to 32 with the mask. Each fold starts from its
// neutral value: band() gives 0xFFFFFFFF and bor() gives 0. In arshift, the exclusive or and the
// subtraction extend the sign: 0x80000000 shifted by 4 becomes -2^31 // 16 = -2^27, which is
// masked to 0xF8000000. A right rotation works as a negative left one because Lua's % gives -4 %
// 32 = 28.
constexpr std::string_view PureLibraries = R"(
function os.difftime(later, earlier) return later - earlier end

local mask = 0xFFFFFFFF
local function fold(start, combine)
    return function(...)
        local result = start
        for _, operand in ipairs({...}) do result = combine(result, operand) end
        return result & mask
    end
end
bit32 = {
    band = fold(mask, function(a, b) return a & b end),
    bor = fold(0, function(a, b) return a | b end),
    bxor = fold(0, function(a, b) return a ~ b end),
    bnot = function(a) return ~a & mask end,
    lshift = function(a, by) return ((a & mask) << by) & mask end,
    rshift = function(a, by) return ((a & mask) >> by) & mask end,
}
function bit32.btest(...) return bit32.band(...) ~= 0 end
function bit32.arshift(a, by) return ((((a & mask) ~ 0x80000000) - 0x80000000) // (1 << math.min(by, 32))) & mask end
function bit32.lrotate(a, by) return bit32.lshift(a, by % 32) | bit32.rshift(a, 32 - by % 32) end
function bit32.rrotate(a, by) return bit32.lrotate(a, -by) end
function bit32.extract(a, field, width) return (a >> field) & ((1 << (width or 1)) - 1) end
function bit32.replace(a, value, field, width)
    local bits = ((1 << (width or 1)) - 1) << field
    return (a & ~bits | (value << field) & bits) & mask
end
)";

// The values are plain tables, as the bridge passes vectors and colours.
constexpr std::string_view PODTypeFactory = R"(
local factory = {}
function factory.color(r, g, b, a) return {r = r, g = g, b = b, a = a} end
function factory.vector2(x, y) return {x = x, y = y} end
function factory.vector3(x, y, z) return {x = x, y = y, z = z} end
function factory.vector4(x, y, z, w) return {x = x, y = y, z = z, w = w} end
function factory.rect(x, y, width, height) return {x = x, y = y, width = width, height = height} end
function factory.quaternion(x, y, z) -- turns about z, then x, then y
    local function half(degrees) return math.sin(math.rad(degrees) / 2), math.cos(math.rad(degrees) / 2) end
    local sx, cx = half(x)
    local sy, cy = half(y)
    local sz, cz = half(z)
    return {x = cy * sx * cz + sy * cx * sz, y = sy * cx * cz - cy * sx * sz, z = cy * cx * sz - sy * sx * cz, w = cy * cx * cz + sy * sx * sz}
end
return factory
)";

static LuaValue FromJson(Lua& lua, const Json& json) {
    using Kind = Json::Kind;
    if (json.GetKind() == Kind::Bool) return json.Bool();
    if (json.GetKind() == Kind::Int) return json.Int();
    if (json.GetKind() == Kind::Number) return json.Number();
    if (json.GetKind() == Kind::Text) return json.Text();
    // Null becomes nil, which a table cannot hold: [1, null, 3] fills keys 1 and 3 only.
    // Serialising that table again gives [1], since AsJson stops at the first gap.
    if (!json) return nullptr;
    LuaPart table = lua.NewTable();
    // Lua counts from 1, so the list item at 0 goes to key 1.
    for (int i = 0; i < json.Size(); ++i)
        lua.Set(table, json.GetKind() == Kind::List ? LuaValue(i + 1L) : std::string(json.Name(i)), FromJson(lua, json[i]));
    return table;
}

// `room` counts down the bytes that may still be written: a table that holds another table, or a long text, many times over would take for
// ever.
static void TakeRoom(long bytes, long& room) {
    room -= bytes;
    // Using up the room exactly is still allowed.
    if (room < 0) throw LuaError("the table is too large for JSON");
}

static std::string TextForJson(const LuaValue& value, long& room) {
    std::string text = Lua::ToText(value);
    TakeRoom(long(text.size()), room);
    return text;
}

static Json AsJson(const Lua& lua, const LuaValue& value, int depth, long& room) {
    if (depth > MostJsonDepth) throw LuaError("the table is too deep for JSON");
    // Charged for numbers and booleans too, so a huge table of small values is also stopped. A
    // table that is reached twice is written and charged twice.
    TakeRoom(BytesPerJsonValue, room);
    if (auto* flag = std::get_if<bool>(&value)) return *flag;
    if (auto* whole = std::get_if<long>(&value)) return *whole;
    if (auto* real = std::get_if<double>(&value)) return *real;
    auto* table = std::get_if<LuaPart>(&value);
    // Strings take this path, and so do functions, which are written as their text.
    if (!table || !table->IsTable()) return TextForJson(value, room);
    // A value at key 1 makes the table a list, and its other keys are then lost: {10, 20, n = 2}
    // becomes [10, 20]. An empty table becomes an object.
    bool isArray = lua.Get(*table, 1L) != LuaValue();
    Json json = isArray ? Json::List() : Json::Object();
    for (long i = 1; isArray && lua.Get(*table, i) != LuaValue(); ++i) json.Add(AsJson(lua, lua.Get(*table, i), depth + 1, room));
    if (isArray) return json;
    // JSON names are texts, so number keys are converted, and their length is charged like any
    // other text.
    for (const auto& [key, member] : lua.Entries(*table)) json.Set(TextForJson(key, room), AsJson(lua, member, depth + 1, room));
    return json;
}

// Returns an argument, or the default of its type if it is left out.
template <class T> static T ArgumentAt(const Lua& lua, const Arguments& arguments, size_t index) {
    T value{};
    // An explicit nil counts as left out, so a script can skip an argument in the middle.
    bool isLeftOut = index >= arguments.size() || arguments[index] == LuaValue();
    if (!isLeftOut && !lua.FromScript(arguments[index], &value, TypeShape<T>))
        throw LuaError(Format("argument {0} cannot be {1}", index + 1, Lua::ToText(arguments[index])));
    return value;
}

static void StorePreference(const std::string& key, const Json& value) {
    // JSON has no form for infinity or NaN, so such numbers are refused before they reach the
    // store.
    bool fits = value.GetKind() == Json::Kind::Text ? value.Text().size() <= MostPreferenceBytes : std::isfinite(value.Number());
    if (!fits || !Preferences::TrySet(key, value)) throw LuaError("Could not store preference value");
}

// With slots, every function takes a slot number before the key.
static LuaPart PreferencesTable(Lua& lua, bool hasSlots) {
    LuaPart table = lua.NewTable();
    // The unnamed parameter only tells the type of the third value: the default for a getter, the
    // new value for a setter.
    auto add = [&]<class T>(const char* name, T, auto work) {
        // The flag and the work are captured by value, because the function is called long after
        // this one has returned.
        lua.Set(table, name, lua.MakeFunction([&lua, hasSlots, work](Arguments given) -> LuaValue {
            std::string key = ArgumentAt<std::string>(lua, given, hasSlots ? 1 : 0);
            // From here on the key already includes the slot, so the work below is the same for
            // both tables.
            if (hasSlots) key = NarvoPrefs::GetSlotKey(ArgumentAt<int>(lua, given, 0), key);
            T value = ArgumentAt<T>(lua, given, hasSlots ? 2 : 1);
            // Setters return nothing, which the script sees as nil.
            if constexpr (std::is_void_v<decltype(work(key, value))>) work(key, value);
            else return work(key, value);
            return nullptr;
        }));
    };
    using Key = const std::string&;
    // A default that the script leaves out is 0, or an empty text for GetString. Results are
    // widened to the number types that a LuaValue holds.
    add("GetInt", int(), [](Key key, int otherwise) { return long(Preferences::Int(key, otherwise)); });
    add("GetFloat", float(), [](Key key, float otherwise) { return double(Preferences::Float(key, otherwise)); });
    add("GetString", std::string(), [](Key key, const std::string& otherwise) { return Preferences::Text(key, otherwise); });
    add("SetInt", int(), &StorePreference);
    add("SetFloat", float(), [](Key key, float value) { StorePreference(key, double(value)); });
    add("SetString", std::string(), &StorePreference);
    // The remaining functions need no value, so bool is a mere placeholder, and a script may leave
    // it out.
    add("HasKey", bool(), [](Key key, bool) { return Preferences::Has(key); });
    add("DeleteKey", bool(), [](Key key, bool) { Preferences::Delete(key); });
    add("DeleteAll", bool(), [](Key, bool) { Preferences::DeleteAll(AccountPrefix); });
    add("Save", bool(), [](Key, bool) { Preferences::Save(); });
    // The wrapper has already built the slot key, so handing it back is all that is left. Without
    // slots, the key returns unchanged.
    add("GetSlotKey", bool(), [](Key key, bool) { return key; });
    return table;
}

static LuaPart TimeTable(Lua& lua) {
    LuaPart table = lua.NewTable();
    // These are functions and not stored numbers, so each call reads the clock anew.
    lua.Set(table, "time", lua.MakeFunction([](Arguments) { return Time::Game(); }));
    lua.Set(table, "deltaTime", lua.MakeFunction([](Arguments) { return double(Time::Frame()); }));
    lua.Set(table, "realTime", lua.MakeFunction([](Arguments) { return Time::Real(); }));
    lua.Set(table, "frameCount", lua.MakeFunction([](Arguments) { return Time::FrameNumber(); }));
    return table;
}

static long NowInSeconds() { return long(Time::Utc() / MillisecondsPerSecond); }

// Positive for zones ahead of UTC: 120 minutes give 7200, which is added to UTC to get local time
// and subtracted to go back.
static long ZoneSeconds() { return Time::ZoneMinutes() * SecondsPerMinute; }

namespace {

// A field of a date table. A script's value is that of std::tm plus the base.
struct DateField {
    const char* name;
    int std::tm::* member;
    // For example, std::tm holds the year 2024 as 124 and January as 0, while scripts see 2024 and
    // 1.
    int base;
    // What os.time takes for a field that is left out. Without it, the field is required.
    std::optional<int> fallback;
};

} // namespace

// OsTime subtracts the bases and OsDate adds them, so both directions must share this table.
constexpr DateField DateFields[] = {{"year", &std::tm::tm_year, 1900, {}}, {"month", &std::tm::tm_mon, 1, {}},
                                    {"day", &std::tm::tm_mday, 0, {}},     {"hour", &std::tm::tm_hour, 0, 12},
                                    {"min", &std::tm::tm_min, 0, 0},       {"sec", &std::tm::tm_sec, 0, 0},
                                    {"wday", &std::tm::tm_wday, 1, 1},     {"yday", &std::tm::tm_yday, 1, 1}};

// os.time: the current time, or that of a date table in the player's time zone.
static long OsTime(const Lua& lua, const Arguments& given) {
    if (given.empty() || given[0] == LuaValue()) return NowInSeconds();
    auto* table = std::get_if<LuaPart>(&given[0]);
    if (!table) throw LuaError("a table is expected");
    std::tm date{};
    for (const DateField& field : DateFields) {
        LuaValue value = lua.Get(*table, field.name);
        // The fallback is in script terms, before the base is taken off. A date with just year,
        // month and day therefore means noon.
        int number = field.fallback.value_or(0);
        // A required field that is missing fails in the same way as one of the wrong kind.
        bool isValid = value == LuaValue() ? field.fallback.has_value() : lua.FromScript(value, &number, TypeShape<int>);
        if (!isValid) throw LuaError(Format("field '{0}' of the date is no integer", field.name));
        // The subtraction is done in long, since a year near the lowest int would overflow an int.
        date.*field.member = int(long(number) - field.base);
    }
    // timegm reads the fields as UTC and carries any excess over, so month 14 is February of the
    // next year. Taking off the zone then corrects the result: noon at two hours ahead is 10:00
    // UTC.
    return timegm(&date) - ZoneSeconds();
}

// Only the standard conversions reach strftime, one at a time: a width in the pattern could ask for any amount of text.
static std::string FormatDate(std::string_view pattern, const std::tm& date) {
    constexpr std::string_view Conversions = "aAbBcCdDeFgGhHIjmMnprRStTuUVwWxXyYzZ%";
    std::string text;
    for (size_t i = 0; i < pattern.size(); ++i) {
        if (pattern[i] != '%') {
            text += pattern[i];
            continue;
        }
        // Moves on to the letter after the percent sign. A lone "%" at the end is refused, and so
        // is "%5d", as 5 is not in the list.
        if (++i == pattern.size() || Conversions.find(pattern[i]) == Conversions.npos)
            throw LuaError("invalid conversion in a date pattern");
        char conversion[] = {'%', pattern[i], '\0'};
        char converted[64];
        // strftime returns 0 if the text is empty or does not fit, and nothing is appended then.
        text.append(converted, std::strftime(converted, sizeof converted, conversion, &date));
    }
    return text;
}

// os.date: a pattern that begins with "!" gives UTC, any other the player's time zone; "*t" gives a table.
static LuaValue OsDate(Lua& lua, const Arguments& given) {
    // Two characters yield at most 63, so even a pattern full of conversions stays near 32 KB.
    constexpr size_t MostPatternBytes = 1024;
    constexpr double MostSeconds = 1e15; // Its year still fits an int.
    auto isGiven = [&given](size_t index) { return index < given.size() && given[index] != LuaValue(); };
    std::string pattern = isGiven(0) ? ArgumentAt<std::string>(lua, given, 0) : "%c";
    long seconds = isGiven(1) ? ArgumentAt<long>(lua, given, 1) : NowInSeconds();
    if (pattern.size() > MostPatternBytes) throw LuaError("the date pattern is too long");
    // Converted to double first, because the absolute value of the lowest long does not fit a
    // long.
    if (std::abs(double(seconds)) > MostSeconds) throw LuaError("the time is out of range");
    bool isUtc = pattern.starts_with('!');
    // Removed before the pattern is compared below, so "!*t" gives a table in UTC.
    if (isUtc) pattern.erase(0, 1);

    long zone = isUtc ? 0 : ZoneSeconds();
    // gmtime_r knows no zone, so the time itself is moved. With a zone of 7200 seconds, time 0
    // reads as 02:00 on 1 January 1970.
    std::time_t shifted = seconds + zone;
    std::tm date{};
    gmtime_r(&shifted, &date);
    // This must follow gmtime_r, which fills in the values for UTC. It makes "%z" print the real
    // offset of the zone.
    date.tm_gmtoff = zone;
    if (zone != 0) date.tm_zone = "local";
    if (pattern != "*t") return FormatDate(pattern, date);
    LuaPart table = lua.NewTable();
    // With the base added, Sunday is weekday 1 and the first of January is day 1 of the year.
    for (const DateField& field : DateFields) lua.Set(table, field.name, long(date.*field.member) + field.base);
    lua.Set(table, "isdst", false);
    return table;
}

void AddCoreLibraries(Lua& lua) {
    lua.Provide("os.time", [&lua](Arguments given) { return OsTime(lua, given); });
    lua.Provide("os.date", [&lua](Arguments given) { return OsDate(lua, given); });
    lua.Provide("os.clock", [](Arguments) { return Time::Real(); });
    lua.Provide("json.parse", [&lua](Arguments given) { return FromJson(lua, Json::Parse(ArgumentAt<std::string>(lua, given, 0))); });
    lua.Provide("json.serialize", [&lua](Arguments given) {
        // Each call starts with the full allowance.
        long room = MostJsonBytes;
        return AsJson(lua, given.at(0), 0, room).Print();
    });
    // The text must be an expression, as "return " is put before it: "1 + 2" gives 3, while a
    // statement such as "x = 1" does not compile.
    lua.Provide("dynamic.eval",
                [&lua](Arguments given) { return lua.Call(lua.Load("return " + ArgumentAt<std::string>(lua, given, 0), "dynamic")); });
    // Runs after the functions above are provided, as it adds difftime to the same os table.
    lua.Call(lua.Load(PureLibraries, "libraries"));
}

void AddModuleLibraries(Lua& lua, const LuaPart& module) {
    lua.Set(module, "time", TimeTable(lua));
    // The two tables differ in their arguments: playerprefs.GetInt(key, default), but
    // prefs.GetInt(slot, key, default).
    lua.Set(module, "playerprefs", PreferencesTable(lua, false));
    lua.Set(module, "prefs", PreferencesTable(lua, true));
    // The chunk returns its table of constructors, which becomes the member. Its quaternion takes
    // degrees: (0, 90, 0) gives y and w of about 0.707, and x and z of 0.
    lua.Set(module, "factory", lua.Call(lua.Load(PODTypeFactory, "factory")));
}

} // namespace game::Narvo
