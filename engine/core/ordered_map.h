// A hash map that iterates in insertion order. Replacing a value keeps its position.
#pragma once
#include "engine/core/describe.h"
#include <bit>
#include <functional>

namespace engine {

template <class K, class V> class OrderedMap {
  public:
    // Lets a map with string keys be searched without making a string.
    using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

    // Returns the key's value. A missing key is added at the end.
    V& operator[](Key key) {
        if (V* found = Find(key)) return *found;
        items.emplace_back(K(key), V());
        if (slots.size() < 2 * items.size()) RebuildSlots();
        else InsertSlot(int(items.size()) - 1);
        return items.back().second;
    }

    // Returns the key's value, or null.
    V* Find(Key key) {
        int index = IndexOf(key);
        return index < 0 ? nullptr : &items[index].second;
    }

    const V* Find(Key key) const { return const_cast<OrderedMap*>(this)->Find(key); }

    bool Has(Key key) const { return IndexOf(key) >= 0; }

    void Remove(Key key) {
        int index = IndexOf(key);
        if (index < 0) return;
        items.erase(items.begin() + index);
        RebuildSlots();
    }

    void Clear() {
        items.clear();
        slots.clear();
    }

    int Size() const { return int(items.size()); }

    bool operator==(const OrderedMap& other) const { return items == other.items; }

    // Iterates in insertion order: `for (auto& [key, value] : map)`. The keys must not be changed.
    auto begin() { return items.begin(); }

    auto end() { return items.end(); }

    auto begin() const { return items.begin(); }

    auto end() const { return items.end(); }

  private:
    // Up to this many items, a linear search is faster than hashing.
    static constexpr unsigned MaxUnhashed = 8;

    // Returns the item's index, or -1.
    int IndexOf(Key key) const {
        if (items.size() <= MaxUnhashed) {
            for (unsigned i = 0; i < items.size(); ++i)
                if (items[i].first == key) return int(i);
            return -1;
        }
        size_t slot = FirstSlot(key);
        while (slots[slot] && items[slots[slot] - 1].first != key) slot = NextSlot(slot);
        return slots[slot] - 1;
    }

    // Fibonacci hashing spreads keys that lie close together, such as consecutive ids.
    size_t FirstSlot(Key key) const { return (std::hash<Key>()(key) * 0x9E3779B97F4A7C15u >> 32) & (slots.size() - 1); }

    size_t NextSlot(size_t slot) const { return (slot + 1) & (slots.size() - 1); }

    void InsertSlot(int index) {
        if (items.size() <= MaxUnhashed) return;
        size_t slot = FirstSlot(items[index].first);
        while (slots[slot]) slot = NextSlot(slot);
        slots[slot] = index + 1;
    }

    void RebuildSlots() {
        slots.assign(items.size() <= MaxUnhashed ? 0 : std::bit_ceil(4 * items.size()), 0);
        for (int i = 0; i < Size(); ++i) InsertSlot(i);
    }

    std::vector<std::pair<K, V>> items;
    // The open-addressed hash table: an item's index plus 1, or 0 in a free slot.
    std::vector<int> slots;
};

template <class K, class V> struct ItemsOf<OrderedMap<K, V>> {
    using Map = OrderedMap<K, V>;

    // Returns null if the text is not a valid key.
    static void* Add(void* map, const std::string& text) {
        K key{};
        return ParseInto(&key, TypeShape<K>, text) ? &(*static_cast<Map*>(map))[key] : nullptr;
    }

    static std::string KeyAt(const void* map, int index) {
        const K& key = static_cast<const Map*>(map)->begin()[index].first;
        if constexpr (std::is_same_v<K, std::string>) return key;
        else return std::to_string(long(key));
    }

    static constexpr Items Functions{[](const void* map) { return static_cast<const Map*>(map)->Size(); },
                                     [](void* map, int index) -> void* { return &static_cast<Map*>(map)->begin()[index].second; }, &Add,
                                     [](void* map) { static_cast<Map*>(map)->Clear(); }, &KeyAt};
};
template <class K, class V> constexpr Shape TypeShape<OrderedMap<K, V>> = {
    .kind = Kind::Map, .item = &TypeShape<V>, .items = &ItemsOf<OrderedMap<K, V>>::Functions, .copy = &CopyValue<OrderedMap<K, V>>};

} // namespace engine
