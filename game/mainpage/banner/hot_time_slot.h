// One row of the hot-time popup: a running buff, with a countdown to its end.
#pragma once
#include "engine/core/component.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class HotTimeSlot : public Component {
    COMPONENT(HotTimeSlot)
  public:
    void Init();
    // The times are in the server's Unix seconds.
    void SetData(std::string_view spriteName, std::string_view text, long start, long end);
    // Starts the countdown anew. The row hides itself when the time is up.
    void SetTimer(long start, long end);

  private:
    Async<> TimeInvoke();

    Ref<Image> _img;
    Ref<Text> _title, _time, timeCaption;
    long _startTime = 0, _endTime = 0;
    Routine countdown;
};

} // namespace game
