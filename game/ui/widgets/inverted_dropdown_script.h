// A list that a button opens and closes. The program does not use it.
#pragma once
#include "engine/core/component.h"
#include <string_view>

namespace engine {
class Button;
}

namespace game {
using namespace engine;

class SimpleScrollScript;

class InvertedDropdownScript : public Component {
    COMPONENT(InvertedDropdownScript)
  public:
    void SetListButton(std::string_view text);
    void HideList();

    Ref<SimpleScrollScript> GetScrollScript() const { return ScrollScript; }

  private:
    void OnStart() override;
    Ref<SimpleScrollScript> ScrollScript;
    Ref<Button> ListButton;
};

} // namespace game
