/*
 * Builds a pool for each entry of its data and passes requests on by pool name; Initialize must
 * run before any request.
 */
#include "game/app/loading/object_pool_list.h"
#include "engine/core/describe.h"

namespace game {

FIELDS(CPoolingData, _poolingName, _src, _size);
DESCRIBE(CObjectPoolList, Component, FIELD(_poolingDataList));

void CObjectPoolList::Initialize() {
    // An existing instance is not replaced by a later list.
    if (!Instance()) First::Instance().list = this;
    for (const CPoolingData& data : _poolingDataList) {
        // "UI/Coin" gives "Coin"; without a slash, rfind's npos plus 1 wraps to 0 and keeps the
        // whole name.
        std::string templateName = data._src.substr(data._src.rfind('/') + 1);
        Ref<CObjectPool> pool = Object::Create(templateName + "_Parent", ObjectRef())->Add<CObjectPool>();
        // An empty path passes a null template, which leaves the pool without copies.
        pool->Initialize(data._src.empty() ? Ref<Template>() : Template::Load(data._src), data._size);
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
