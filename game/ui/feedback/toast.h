// Short messages that go by themselves.
#pragma once

namespace game {

struct Toast {
    static void SetHideToast(); // at once; those that wait stay
};

} // namespace game
