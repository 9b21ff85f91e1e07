// What is to be called back, without an argument: request.OnFinish = {this, &Self::OnFilmEnd};
#pragma once
#include "engine/core/value.h"

namespace game {
using namespace engine;

class Callback {
  public:
    Callback() = default;

    template <class C, class F> Callback(C* owner, F f) : handler(Handler::Of<int>(owner, f)) {}

    // Returns false when no callback is set or its owner has been destroyed.
    explicit operator bool() const { return bool(handler); }

    // The handler is copied first, because it may replace this callback while it runs.
    void operator()() const {
        Handler called = handler;
        int nothing = 0;
        if (called) called.Run(&nothing);
    }

  private:
    Handler handler;
};

} // namespace game
