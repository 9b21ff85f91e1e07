// The members of an enumeration by their names. The program calls few of its functions.
#pragma once
#include "engine/core/describe.h"
#include "engine/text/utf.h"
#include <algorithm>

namespace game::QoTools {
using namespace engine;

struct QoEnum {
    // Returns the members ordered by their values as unsigned numbers, so negative ones come last.
    template <class T> static std::vector<engine::EnumName> Members() {
        std::vector<engine::EnumName> all;
        for (const engine::EnumName* name = NamesOf(T()); name->name; ++name) all.push_back(*name);
        std::stable_sort(all.begin(), all.end(),
                         [](auto& a, auto& b) { return static_cast<unsigned long>(a.value) < static_cast<unsigned long>(b.value); });
        return all;
    }

    // Returns an empty text if no member has this value.
    template <class T> static std::string EnumName(int index) { return NameOf(NamesOf(T()), index); }

    template <class T> static std::vector<std::string> EnumNames() {
        std::vector<std::string> names;
        for (const engine::EnumName& member : Members<T>()) names.push_back(member.Text());
        return names;
    }

    template <class T> static std::vector<T> EnumArray() {
        std::vector<T> values;
        for (const engine::EnumName& member : Members<T>()) values.push_back(T(member.value));
        return values;
    }

    template <class T> static int EnumCount() { return int(Members<T>().size()); }

    template <class T> static T FindEnumValue2(std::string_view valueName, T defaultValue, bool bIgnoreCase = false) {
        for (const engine::EnumName& member : Members<T>())
            if (valueName == member.Text() || (bIgnoreCase && ToKey(valueName) == ToKey(member.Text()))) return T(member.value);
        return defaultValue;
    }

    template <class T> static T FindEnumValue_LowerCase(std::string_view valueName, T defaultValue) {
        return FindEnumValue2(valueName, defaultValue, true);
    }
};

} // namespace game::QoTools
