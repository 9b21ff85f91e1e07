// A map whose items keep the order in which they came. Replacing a value leaves it in its place.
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
        if (slots.size() < 2 * items.size()) Index();
        else Place(int(items.size()) - 1);
        return items.back().second;
    }

    // Returns the key's value, or null.
    V* Find(Key key) {
        int index = At(key);
        return index < 0 ? nullptr : &items[index].second;
    }

    const V* Find(Key key) const { return const_cast<OrderedMap*>(this)->Find(key); }

    bool Has(Key key) const { return At(key) >= 0; }

    void Remove(Key key) {
        if (int index = At(key); index >= 0) {
            items.erase(items.begin() + index);
            Index();
        }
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
    static constexpr unsigned few = 8;

    int At(Key key) const {
        if (items.size() <= few) {
            for (unsigned i = 0; i < items.size(); ++i)
                if (items[i].first == key) return int(i);
            return -1;
        }
        size_t slot = Slot(key);
        while (slots[slot] && items[slots[slot] - 1].first != key) slot = Next(slot);
        return slots[slot] - 1;
    }

    size_t Slot(Key key) const { return (std::hash<Key>()(key) * 0x9E3779B97F4A7C15u >> 32) & (slots.size() - 1); }

    size_t Next(size_t slot) const { return (slot + 1) & (slots.size() - 1); }

    void Place(int index) {
        if (items.size() <= few) return;
        size_t slot = Slot(items[index].first);
        while (slots[slot]) slot = Next(slot);
        slots[slot] = index + 1;
    }

    void Index() {
        slots.assign(items.size() <= few ? 0 : std::bit_ceil(4 * items.size()), 0);
        for (int i = 0; i < Size(); ++i) Place(i);
    }

    std::vector<std::pair<K, V>> items;
    // The open-addressed hash table: an item's index plus 1, or 0 in a free slot.
    std::vector<int> slots;
};

template <class K, class V> struct ItemsOf<OrderedMap<K, V>> {
    using L = OrderedMap<K, V>;

    // Returns null if the text is not a valid key.
    static void* Add(void* map, const std::string& text) {
        K key{};
        return ParseInto(&key, shape<K>, text) ? &(*static_cast<L*>(map))[key] : nullptr;
    }

    static std::string KeyAt(const void* map, int index) {
        const K& key = static_cast<const L*>(map)->begin()[index].first;
        if constexpr (std::is_same_v<K, std::string>) return key;
        else return std::to_string(long(key));
    }

    static constexpr Items items{[](const void* map) { return static_cast<const L*>(map)->Size(); },
                                 [](void* map, int index) -> void* { return &static_cast<L*>(map)->begin()[index].second; }, &Add,
                                 [](void* map) { static_cast<L*>(map)->Clear(); }, &KeyAt};
};
template <class K, class V> constexpr Shape shape<OrderedMap<K, V>> = {
    .kind = Kind::Map, .item = &shape<V>, .items = &ItemsOf<OrderedMap<K, V>>::items, .copy = &CopyValue<OrderedMap<K, V>>};

} // namespace engine
