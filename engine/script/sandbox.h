// The script that every Lua state runs first. It replaces what could run for ever where no limit applies.
#pragma once
#include <string_view>

namespace engine {

// Lua runs finalisers, message handlers and the closing of a failed coroutine with its hooks off, where nothing could end a loop.
// So scripts get no finalisers, and this code runs the other two after a pcall has unwound the failure.
//
// Nor does a hook run inside a function of Lua's own library. So what loops there over as many items as a script says is written in Lua
// here, and a pattern is refused that would try too many ways to match its text.
constexpr std::string_view SandboxScript = R"(
local set, get, kind, pcall, error, tostring, wrap, log = setmetatable, rawget, type, pcall, error, tostring, coroutine.wrap, print
function setmetatable(of, meta)
    if kind(meta) == 'table' and get(meta, '__gc') ~= nil then error('__gc is not to be had', 2) end
    return set(of, meta)
end
local function rethrow(ok, ...)
    if ok then return ... end
    error((...), 0)
end
function coroutine.wrap(body)
    return wrap(function(...) return rethrow(pcall(body, ...)) end)
end
local function handle(handler, ok, ...)
    if ok then return true, ... end
    local _, result = pcall(handler, (...))
    return false, result
end
function xpcall(body, handler, ...)
    return handle(handler, pcall(body, ...))
end
local pack, concat = table.pack, table.concat
function print(...)
    local texts = pack(...)
    for i = 1, texts.n do texts[i] = tostring(texts[i]) end
    log(concat(texts, '\t'))
end
local select, rawequal = select, rawequal
function table.insert(list, ...)
    if select('#', ...) == 1 then
        list[#list + 1] = (...)
        return
    end
    local place, value = ...
    local last = #list + 1
    if place < 1 or place > last then error('position out of bounds', 2) end
    for i = last, place + 1, -1 do list[i] = list[i - 1] end
    list[place] = value
end
function table.remove(list, place)
    local last = #list
    place = place or last
    if place ~= last and (place < 1 or place > last + 1) then error('position out of bounds', 2) end
    local removed = list[place]
    while place < last do
        list[place] = list[place + 1]
        place = place + 1
    end
    list[place] = nil
    return removed
end
function table.move(from, first, last, place, to)
    to = to or from
    local overlapsBehind = rawequal(to, from) and place > first and place <= last
    if overlapsBehind then
        for i = last - first, 0, -1 do to[place + i] = from[first + i] end
    else
        for i = 0, last - first do to[place + i] = from[first + i] end
    end
    return to
end
local MaxItems = 1e6
function table.concat(list, between, first, last)
    first, last = first or 1, last or #list
    if last - first >= MaxItems then error('too many items', 2) end
    return concat(list, between, first, last)
end
local sort = table.sort
function table.sort(list, isBefore)
    isBefore = isBefore or function(a, b) return a < b end
    sort(list, function(a, b) return isBefore(a, b) end)
end

local rep, sub, find, match, gmatch, max = string.rep, string.sub, string.find, string.match, string.gmatch, math.max
function string.rep(text, count, between)
    if text == '' and (between or '') == '' then return '' end
    return rep(text, count, between)
end
-- Returns where the item of a pattern ends that begins here, and whether it is one that can be repeated: a set, a class or a character.
local function endOfItem(pattern, at)
    local first, second = sub(pattern, at, at), sub(pattern, at + 1, at + 1)
    if first == '(' or first == ')' then return at, false end
    if first == '%' and second == 'b' then return at + 3, false end
    if first == '%' and second == 'f' then return (endOfItem(pattern, at + 2)), false end
    if first == '%' then return at + 1, not match(second, '%d') end
    if first ~= '[' then return at, true end
    at = at + 1
    if sub(pattern, at, at) == '^' then at = at + 1 end
    repeat
        at = at + (sub(pattern, at, at) == '%' and 2 or 1)
    until at > #pattern or sub(pattern, at, at) == ']'
    return at, true
end
local function longestRun(text, item)
    local longest = 0
    for run in gmatch(text, item .. '+') do longest = max(longest, #run) end
    return longest
end
local function countOf(text, character)
    local count, at = 0, find(text, character, 1, true)
    while at do count, at = count + 1, find(text, character, at + 1, true) end
    return count
end
-- Each repeated item can match as many lengths as its longest run in the text has, and a search may try all of their combinations.
-- From each opening bracket, a search for balanced ones may read the rest of the text.
local MaxTries = 3e7
local function check(text, pattern, isPlain)
    text, pattern = tostring(text), tostring(pattern)
    local tries, at = (#text + 1.0) * #pattern, 1
    while at <= #pattern and tries <= MaxTries and not isPlain do
        local last, isRepeatable = endOfItem(pattern, at)
        local item, repeats = sub(pattern, at, last), isRepeatable and match(pattern, '^[*+?-]', last + 1)
        if repeats == '?' then tries = tries * 2
        elseif repeats then tries = tries * (longestRun(text, item) + 1)
        elseif sub(item, 1, 2) == '%b' then tries = tries * (countOf(text, sub(item, 3, 3)) + 1) end
        at = last + (repeats and 2 or 1)
    end
    if tries > MaxTries then error('this pattern takes too long on this text', 3) end
end
for _, name in ipairs {'find', 'match', 'gmatch', 'gsub'} do
    local search = string[name]
    string[name] = function(text, pattern, ...)
        check(text, pattern, name == 'find' and select(2, ...))
        return search(text, pattern, ...)
    end
end
dofile, loadfile, load, collectgarbage, string.dump, coroutine.close = nil
)";

} // namespace engine
