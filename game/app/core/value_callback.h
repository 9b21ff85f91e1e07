// A callback with one argument, which ends with its owner: card->SetData(item, {this, &Self::OnClickCard});
#pragma once
#include "engine/core/value.h"

namespace game {
using namespace engine;

template <class T> class ValueCallback {
  public:
    ValueCallback() = default;

    template <class C, class F> ValueCallback(C* owner, F f) : handler(Handler::Of<T>(owner, f)) {}

    // Returns false when no callback is set or its owner has been destroyed.
    explicit operator bool() const { return bool(handler); }

    // The handler is copied first, because it may replace this callback while it runs.
    void operator()(T value) const {
        Handler called = handler;
        if (called) called.Run(&value);
    }

  private:
    Handler handler;
};

} // namespace game
