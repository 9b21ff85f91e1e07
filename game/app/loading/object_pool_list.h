// The pools of a screen, by their names. The program does not use it.
#pragma once
#include "game/app/loading/object_pool.h"
#include "game/common/singleton.h"
#include <map>
#include <string>

namespace game {

struct CPoolingData {
    RECORD(CPoolingData)
    // The source is the path of a layout.
    std::string _poolingName, _src;
    // This many copies are made in advance.
    int _size = 0;
};

class CObjectPoolList : public Component {
    COMPONENT(CObjectPoolList)
  public:
    // Returns the first list that was initialised, or null.
    static Ref<CObjectPoolList> Instance() { return First::Instance().list; }

    void Initialize();
    Ref<Object> GetPoolObject(const std::string& poolingName, Ref<Object> parent = {});
    void ReturnObject(const std::string& poolingName, Ref<Object> copy);

    std::vector<CPoolingData> _poolingDataList;

  private:
    struct First : Singleton<First, Forgets::Nothing> {
        Ref<CObjectPoolList> list;
    };

    std::map<std::string, Ref<CObjectPool>> _objectPoolTable;
};

} // namespace game
