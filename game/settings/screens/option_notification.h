// The notification switches, over the page of the game. They show what the option store has; a tap changes it there.
#pragma once
#include "engine/core/component.h"
#include <vector>

namespace engine {
class Button;
class Toggle;
} // namespace engine

namespace game {
using namespace engine;

enum class eOptionToggle;

class OptionNotification : public Component {
    COMPONENT(OptionNotification)
  public:
    void Open();
    void Close();

    bool IsOpen() const { return GetObject().IsActive(); }

  private:
    void OnWake() override;

    void OnEnable() override { SetToggleValue(); }

    void SetToggleValue();
    void CheckOtherNoti();
    void Switch(eOptionToggle toggle, bool on);
    // The switches in the order of eOptionToggle. The one for all of them is the last.
    std::vector<Ref<Toggle>> _toggleList;
    Ref<Button> ok;
};

} // namespace game
