// One tuning value: a number, a text, or both.
#pragma once
#include <string>

namespace game {

struct ConfigureData {
    long ValueLong = 0;
    std::string ValueStr;
};

} // namespace game
