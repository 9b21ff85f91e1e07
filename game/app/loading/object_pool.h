// Copies of one template that are kept inactive until somebody needs one.
#pragma once
#include "engine/core/object.h"
#include "engine/scene/template.h"

namespace game {
using namespace engine;

class CObjectPool : public Component {
    COMPONENT(CObjectPool)
  public:
    // Makes the first copies. A null template makes none.
    void Initialize(Ref<Template> source, int size);
    // Returns an active copy, which is a new one if none is left.
    Ref<Object> GetObjectFromPool(Ref<Object> parent);
    // Takes a copy back. One of another pool stays where it is.
    void ReturnObjectToPool(Ref<Object> copy);

  private:
    Ref<Object> CreateObject();
    Ref<Template> source;
    std::vector<Ref<Object>> _poolList;
};

// Marks each copy with the pool that made it.
class CObjectPoolElement : public Component {
    COMPONENT(CObjectPoolElement)
  public:
    Ref<CObjectPool> _objectPool;
};

} // namespace game
