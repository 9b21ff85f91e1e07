// A time span that the server has told, which goes on running out: whoever reads it later gets what is left by then.
#pragma once
#include "engine/core/time.h"
#include <algorithm>
#include <cmath>

namespace game {

class RemainingSeconds {
  public:
    // No time, or a negative one, means that nothing runs out.
    RemainingSeconds(long seconds = 0) : end(seconds > 0 ? engine::Time::Real() + double(seconds) : 0) {}

    operator long() const { return std::lround(std::ceil(std::max(end - engine::Time::Real(), 0.0))); }

    bool HasRunOut() const { return end > 0 && engine::Time::Real() >= end; }

  private:
    double end;
};

} // namespace game
