#include "game/app/loading/object_pool_list.h"
#include "engine/core/describe.h"

namespace game {

FIELDS(CPoolingData, _poolingName, _src, _size);
DESCRIBE(CObjectPoolList, Component, FIELD(_poolingDataList));

void CObjectPoolList::Initialize() {
    for (const CPoolingData& data : _poolingDataList) {
        Ref<CObjectPool> pool = Object::Create(data._poolingName + "_Parent", &GetObject())->Add<CObjectPool>();
        pool->Initialize(Template::Load(data._src), data._size);
        _objectPoolTable[data._poolingName] = pool;
    }
}

Ref<Object> CObjectPoolList::GetPoolObject(const std::string& poolingName, Ref<Object> parent) {
    return _objectPoolTable[poolingName]->GetObjectFromPool(parent);
}

void CObjectPoolList::ReturnObject(const std::string& poolingName, Ref<Object> copy) {
    _objectPoolTable[poolingName]->ReturnObjectToPool(copy);
}

} // namespace game
