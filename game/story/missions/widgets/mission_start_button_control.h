// The start or sweep button of an entry page: an enabled look over a disabled one, each with a label and a cost.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Button;
class PointerEvents;
} // namespace engine

namespace game {
using namespace engine;

class FadeFXAnimationControl;

class MissionStartButtonControl : public Component {
    COMPONENT(MissionStartButtonControl)
  public:
    static constexpr int FEATHER = 0, REMAINCOUNT = 1;

    // Returns the button inside the enabled look.
    Ref<Button> GetButton() const;
    // Returns the touches on the disabled look, which can lead to what a play still needs.
    Ref<PointerEvents> GetDisabledTouches() const;
    void SetAble(bool enabled);
    void SetLabel(const std::string& key);
    void SetLabel(const std::string& formatKey, int count);
    void SetFeather(int count, bool shown = true);
    // A negative id keeps the icon.
    void SetUseMoneyIcon(long resourceId);
    // Only hides the cost.
    void SetRemainCount(int count, int limit);
    // Lets the cost rise from the button, and ends when most of that has played.
    Async<> PlayConsumption(int cost);

  private:
    // Returns the object of this name in each look.
    std::array<Ref<Object>, 2> InBothLooks(std::string_view name) const;
    void ShowLabel(const std::string& text);

    Ref<Object> EnableObject, DisableObject;
    Ref<FadeFXAnimationControl> consumption;
};

} // namespace game
