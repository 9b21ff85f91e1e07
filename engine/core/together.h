// Awaits several coroutines, waits or events at once. If one fails, the others are cancelled.
#pragma once
#include "engine/core/async.h"
#include <vector>

namespace engine {

// Waits until all have ended.
Async<> AllOf(std::vector<Async<>> tasks);
// Waits until one has ended, cancels the others, and returns that one's index.
Async<int> FirstOf(std::vector<Async<>> tasks);

namespace detail {
template <class W> Async<> Await(W wait) { co_await wait; }

// An event is no awaiter itself, but makes one.
template <class W> Async<> ToTask(W&& wait) {
    if constexpr (requires { wait.operator co_await(); }) return Await(wait.operator co_await());
    else return Await(static_cast<W&&>(wait));
}

template <class... W> std::vector<Async<>> ToTasks(W&&... waits) {
    std::vector<Async<>> tasks;
    (tasks.push_back(ToTask(static_cast<W&&>(waits))), ...);
    return tasks;
}
} // namespace detail

template <class... W> Async<> AllOf(W&&... waits) { return AllOf(detail::ToTasks(static_cast<W&&>(waits)...)); }

template <class... W> Async<int> FirstOf(W&&... waits) { return FirstOf(detail::ToTasks(static_cast<W&&>(waits)...)); }

} // namespace engine
