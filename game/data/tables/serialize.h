// A map that a layout fills as a list of pairs.
#pragma once
#include <map>
#include <optional>
#include <stdexcept>
#include <vector>

namespace game::Serialize {

template <class K, class V> struct KeyAndValue {
    K Key{};
    V Value{};
};

template <class K, class V, class Pair = KeyAndValue<K, V>> class TableBase {
  public:
    const std::vector<Pair>& GetList() const { return list; }

    // Builds the map on first use, and keeps it. Throws if the list holds a key twice.
    const std::map<K, V>& GetTable() {
        if (!table) table = ConvertListToDictionary(list);
        return *table;
    }

    static std::map<K, V> ConvertListToDictionary(const std::vector<Pair>& list) {
        std::map<K, V> table;
        for (const Pair& pair : list)
            if (!table.emplace(pair.Key, pair.Value).second) throw std::invalid_argument("a key stands twice in a list of pairs");
        return table;
    }

    std::vector<Pair> list;

  private:
    std::optional<std::map<K, V>> table;
};

} // namespace game::Serialize
