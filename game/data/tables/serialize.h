// A map that a layout fills as a list of pairs.
#pragma once
#include <map>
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

    const std::map<K, V>& GetTable() { // as the list was when it was first asked for; throws where a key stands there twice
        if (table.empty()) table = ConvertListToDictionary(list);
        return table;
    }

    static std::map<K, V> ConvertListToDictionary(const std::vector<Pair>& list) {
        std::map<K, V> table;
        for (const Pair& pair : list)
            if (!table.emplace(pair.Key, pair.Value).second) throw std::invalid_argument("a key stands twice in a list of pairs");
        return table;
    }

    std::vector<Pair> list;

  private:
    std::map<K, V> table;
};

} // namespace game::Serialize
