// What is to be called back, without an argument: request.OnFinish = {this, &Self::OnFilmEnd};
#pragma once
#include "engine/core/value.h"

namespace game {
using namespace engine;

class Callback {
  public:
    Callback() = default;

    template <class C, class F> Callback(C* owner, F f) : handler(Handler::Of<int>(owner, f)) {}

    explicit operator bool() const { return bool(handler); } // false once its owner has gone

    void operator()() const {
        Handler called = handler; // which may itself replace what holds this
        int nothing = 0;
        if (called) called.Run(&nothing);
    }

  private:
    Handler handler;
};

} // namespace game
