// A loaded screen: its name, and the object at the top of its scene. The object goes with it.
#pragma once
#include "engine/core/object.h"
#include <string>

namespace game {
using namespace engine;

class CContentsUI : public Host {
  public:
    explicit CContentsUI(std::string name) : uiName(std::move(name)) {}

    ~CContentsUI() override;

    const std::string& GetName() const { return uiName; }

    Ref<Object> GetRootGameObject() const { return ui_root_object; }

    bool SetRootGameObject(Ref<Object> object); // false: it has one
    void Enable();
    void Disable();

  private:
    std::string uiName;
    Ref<Object> ui_root_object;
};

} // namespace game
