#include "game/scenario/narvo/core/step_budget.h"
#include "engine/core/thread_clock.h"

namespace game::Narvo {

constexpr int StepsPerFrame = 5000;
// This ends a loop of slow steps, such as scripts that each run until they are cut off.
constexpr double SecondsPerFrame = 0.25;

bool StepBudget::Spend() {
    if (std::exchange(frame, Time::FrameNumber()) != Time::FrameNumber()) {
        spent = 0;
        deadline = ThreadSeconds() + SecondsPerFrame;
    }
    return ++spent < StepsPerFrame && ThreadSeconds() < deadline;
}

} // namespace game::Narvo
