#pragma once
#include "engine/core/component.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Gives the dialogs of a story their input. While no event system is enabled, neither taps nor keys advance a line.
class EventSystem : public Component {
    COMPONENT(EventSystem)
  public:
    // Returns the event system that was enabled last, or null if that one is disabled or gone.
    static Ref<EventSystem> Current();
    // Creates an event system from the built-in template, unless the loaded scenes have one.
    static void CheckEventSystem();

    // Tells whether the submit key went down in this frame.
    bool IsSubmitPressed() const;
    bool IsCancelHeld() const;

  private:
    void OnEnable() override;
    void OnDisable() override;

    std::string cancelButton = "escape"; // A key's name, as the keyboard knows it.
};

} // namespace game::Narvo
