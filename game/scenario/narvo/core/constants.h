// The constants that the whole flowchart package shares.
#pragma once
#include "engine/core/geometry.h"

namespace game {
using namespace engine;
}

namespace game::Narvo {

struct NarvoConstants {
    static constexpr float ExecutingIconFadeTime = 0.5f;
    static constexpr int CurrentVersion = 1;
    static constexpr const char* DefaultBlockName = "New Block";
    static constexpr const char* DefaultSaveDataKey = "save_data";

    // The colours of blocks and commands in authoring.
    static constexpr Color DefaultChoiceBlockTint{0xFFA000}, DefaultEventBlockTint{0x73C9E5}, DefaultProcessBlockTint{0xFFFFB4};
    static constexpr Color ConditionColor{253, 253, 150, 255}, FlowColor{235, 191, 217, 255};
    static constexpr Color DialogColor{184, 210, 235, 255}, Magenta{0xFF00FF};
};

} // namespace game::Narvo
