// Several things awaited at once: coroutines, waits, events. If one fails, the others are ended.
#pragma once
#include "engine/core/async.h"
#include <vector>

namespace engine {

// Waits until all have ended.
Async<> AllOf(std::vector<Async<>> all);
// Waits until one has ended, cancels the others, and returns that one's index.
Async<int> FirstOf(std::vector<Async<>> all);

namespace detail {
template <class W> Async<> Await(W wait) { co_await wait; }

template <class W> Async<> One(W&& wait) {
    if constexpr (requires { wait.operator co_await(); }) return Await(wait.operator co_await()); // An event.
    else return Await(static_cast<W&&>(wait));
}

template <class... W> std::vector<Async<>> Each(W&&... waits) {
    std::vector<Async<>> all;
    (all.push_back(One(static_cast<W&&>(waits))), ...);
    return all;
}
} // namespace detail

template <class... W> Async<> AllOf(W&&... waits) { return AllOf(detail::Each(static_cast<W&&>(waits)...)); }

template <class... W> Async<int> FirstOf(W&&... waits) { return FirstOf(detail::Each(static_cast<W&&>(waits)...)); }

} // namespace engine
