// The time that is left of an event. It counts down during the last day, and stands still before that.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/time_stream.h"

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class RemainTimeText : public Component {
    COMPONENT(RemainTimeText)
  public:
    void Show(long seconds);
    // Ends the countdown and frees its name.
    void Remove();

  private:
    void OnDestroy() override;
    void OnTick(TimeStreamData time);
    void Write(double seconds);

    Ref<Text> label;
    // The countdown's name on the global timer, and the key of a caption before the time, which may be empty.
    std::string streamName, captionKey;
    Ref<TimeStream> OnTimeStream;
};

} // namespace game
