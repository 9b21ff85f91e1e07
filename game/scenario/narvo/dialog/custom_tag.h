#pragma once
#include "engine/core/component.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// A replacement that a scene defines for the lines of its say commands.
class CustomTag : public Component {
    COMPONENT(CustomTag)
  public:
    // Applies all tags that are enabled, in the order in which they were enabled.
    static void ApplyAll(std::string& text);

    std::string tagStartSymbol, tagEndSymbol, replaceTagStartWith, replaceTagEndWith;

  private:
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace game::Narvo
