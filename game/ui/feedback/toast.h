#pragma once
#include <string>
namespace game {
enum class MSG_TYPE { Normal, Notice };
struct Toast {
    static void MakeTextForContent(std::string, MSG_TYPE, float) {}
    static void SetHideToast() {}
};
} // namespace game
