// Copies of one template that are kept asleep until somebody needs one.
#pragma once
#include "engine/core/object.h"
#include "engine/scene/template.h"

namespace game {
using namespace engine;

class CObjectPool : public Component {
    COMPONENT(CObjectPool)
  public:
    void Initialize(Ref<Template> source, int size);
    Ref<Object> GetObjectFromPool(Ref<Object> parent); // awake; a new copy when none is left
    void ReturnObjectToPool(Ref<Object> copy); // of another pool: stays where it is

  private:
    Ref<Object> CreateObject();
    Ref<Template> source;
    std::vector<Ref<Object>> _poolList;
};

class CObjectPoolElement : public Component { // on each copy
    COMPONENT(CObjectPoolElement)
  public:
    Ref<CObjectPool> _objectPool;
};

} // namespace game
