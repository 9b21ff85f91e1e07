// Lets a record's field list name numbered columns: FIELD(PhotoID, "PhotoID{0}") fills a std::array from "PhotoID1", "PhotoID2" and so on.
#pragma once
#include "engine/core/describe.h"
#include <array>
#include <stdexcept>

namespace engine {

template <class T, size_t N> struct ItemsOf<std::array<T, N>> {
    using Array = std::array<T, N>;

    static void* Grow(void*, const std::string&) { throw std::logic_error("an array has a fixed length"); }

    static constexpr Items Functions{[](const void*) { return int(N); },
                                     [](void* array, int index) -> void* { return &(*static_cast<Array*>(array))[size_t(index)]; }, &Grow,
                                     [](void* array) { static_cast<Array*>(array)->fill({}); }, nullptr};
};

template <class T, size_t N> constexpr Shape TypeShape<std::array<T, N>> = {
    .kind = Kind::List, .item = &TypeShape<T>, .items = &ItemsOf<std::array<T, N>>::Functions, .copy = &CopyValue<std::array<T, N>>};

} // namespace engine
