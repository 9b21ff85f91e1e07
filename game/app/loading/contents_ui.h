// The record of a loaded screen: its name and its root object, which is destroyed with the record.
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

    // Returns false if the object is null or a live one is bound already.
    bool SetRootGameObject(Ref<Object> object);

    // Unbinds the root object, so that it outlives the record.
    void ReleaseRootGameObject() { ui_root_object = {}; }

    void Enable();
    void Disable();

  private:
    std::string uiName;
    Ref<Object> ui_root_object;
};

} // namespace game
