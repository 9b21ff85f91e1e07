// The wait until an advert may be watched again.
#pragma once
#include "engine/core/ref.h"
#include "game/app/core/callback.h"
#include <string>

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

struct TimeStreamData;

class AdCooldown : public Host {
  public:
    // The name is that of its countdown on the global timer.
    explicit AdCooldown(std::string timerName) : timerName(std::move(timerName)) {}

    // Counts the seconds down in the text, and runs the callback at their end. Without any, it stops and shows a time of zero.
    void Start(long seconds, Ref<Text> text, Callback onOver);
    void Stop();

    bool IsRunning() const { return isRunning; }

  private:
    void OnCooldownTick(const TimeStreamData& tick);

    std::string timerName;
    Ref<Text> label;
    Callback over;
    bool isRunning = false;
};

} // namespace game
