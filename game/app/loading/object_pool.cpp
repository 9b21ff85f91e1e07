/*
 * Hands out copies from the back of a list and takes them back there. An element on each copy
 * names its pool, which is how a returned copy is recognised. Initialize has to set the template
 * first, since an empty list makes a new copy from it.
 */
#include "game/app/loading/object_pool.h"
#include "engine/core/describe.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include <algorithm>

namespace game {

DESCRIBE(CObjectPool, Component);
DESCRIBE(CObjectPoolElement, Component);

// A later call only tops the list up to the size.
void CObjectPool::Initialize(Ref<Template> from, int size) {
    source = from;
    if (!source) return;
    while (int(_poolList.size()) < size) _poolList.push_back(CreateObject());
}

Ref<Object> CObjectPool::CreateObject() {
    Ref<Object> copy = source->Copy(ObjectRef());
    copy->Add<CObjectPoolElement>()->_objectPool = this;
    GameObjectHelperUtils::SetGameObjectLocalPositionToZero(copy);
    copy->SetActive(false);
    return copy;
}

Ref<Object> CObjectPool::GetObjectFromPool(Ref<Object> parent) {
    if (_poolList.empty()) _poolList.push_back(CreateObject());
    Ref<Object> copy = _poolList.back();
    _poolList.pop_back();
    // Without a parent the copy stays where it is.
    if (parent) copy->SetParent(parent);
    copy->SetActive(true);
    return copy;
}

void CObjectPool::ReturnObjectToPool(Ref<Object> copy) {
    Ref<CObjectPoolElement> element = copy->Get<CObjectPoolElement>();
    if (!element || element->_objectPool != this) return;
    // A copy listed twice would be handed to two users at once.
    if (std::ranges::count(_poolList, copy) > 0) return;
    copy->SetParent(ObjectRef());
    copy->SetActive(false);
    _poolList.push_back(copy);
}

} // namespace game
