// Opens the native view that a location code names: a promotion, the review prompt, the terms or the age question.
#pragma once
#include <functional>

namespace CorvaneS {

enum class UIViewState { OPENED = 0, CLOSED = 1, FAILED = 2, REWARDED = 3 };

class UIView {
  public:
    using UIViewDelegate = std::function<void(UIViewState)>;
    // The delegate receives every state that the view reports.
    static void Show(int location, UIViewDelegate callback);
};

} // namespace CorvaneS
