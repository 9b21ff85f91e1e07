#include "engine/core/describe.h"
#include "engine/core/log.h"
#include <algorithm>
#include <cstring>

namespace engine {

using TypeOf = const TypeInfo& (*)();
static std::vector<TypeOf>& Types() { // filled before main, constant from then on
    static std::vector<TypeOf> types;
    return types;
}
Listed::Listed(TypeOf type) { Types().push_back(type); }

const TypeInfo& Component::Type() {
    static constexpr Member none[] = {{}};
    static constexpr TypeInfo type{"Component", nullptr, none, nullptr, &typeid(Component)};
    return type;
}
const TypeInfo& Record::Type() {
    static constexpr Member none[] = {{}};
    static constexpr TypeInfo type{"Record", nullptr, none, nullptr, &typeid(Record)};
    return type;
}

bool TypeInfo::Is(const TypeInfo& other) const {
    for (const TypeInfo* type = this; type; type = type->base ? &type->base() : nullptr)
        if (type == &other) return true;
    return false;
}
const Member* TypeInfo::FindMember(std::string_view member) const {
    for (const TypeInfo* type = this; type; type = type->base ? &type->base() : nullptr)
        for (const Member* m = type->members; m->name; ++m)
            if (member == m->name) return m;
    return nullptr;
}

const TypeInfo* FindType(std::string_view name) {
    // Sorted once: the table of types is constant.
    static const std::vector<std::pair<std::string_view, const TypeInfo*>> sorted = [] {
        std::vector<std::pair<std::string_view, const TypeInfo*>> all;
        for (TypeOf type : Types()) all.push_back({type().name, &type()});
        std::sort(all.begin(), all.end());
        return all;
    }();
    size_t colon = name.rfind(':');
    std::string_view last = colon == name.npos ? name : name.substr(colon + 1);
    auto at = std::lower_bound(sorted.begin(), sorted.end(), last, [](auto& entry, std::string_view n) { return entry.first < n; });
    const TypeInfo* found = nullptr;
    for (; at != sorted.end() && at->first == last; ++at) {
        if (colon != name.npos && !at->second->FullName().ends_with(name)) continue;
        if (found) return nullptr; // two rooms have one: the full name tells them apart
        found = at->second;
    }
    return found;
}

std::vector<const TypeInfo*> AllTypes() {
    std::vector<const TypeInfo*> all;
    for (TypeOf type : Types()) all.push_back(&type());
    return all;
}

const char* NameOf(const EnumName* names, long value) {
    for (; names && names->name; ++names)
        if (names->value == value) return names->Text();
    return "";
}

bool CallMethod(Component& component, std::string_view method, const std::string& argument) {
    const Member* member = component.GetType().FindMember(method);
    if (member && member->call) return member->call(component, argument), true;
    Log(LogLevel::Warning, std::string(component.GetType().name) + " has no method " + std::string(method));
    return false;
}

} // namespace engine
