// Runs a plain function on another thread. Its parameters and its result are values, so the threads share nothing.
#pragma once
#include "engine/core/time.h"
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>

namespace engine {

// Marks work as under way, for Stage::IsBusy. While any such guard lives, a clock that runs as fast as possible stands still.
class UnderWay {
  public:
    UnderWay();

  private:
    std::shared_ptr<const int> counted;
};

// One piece of work on a worker thread. Its waiter may be cancelled at any time.
class Job {
  public:
    explicit Job(std::function<void()> work) : work(static_cast<std::function<void()>&&>(work)) {}

    bool await_ready() const { return false; }

    void await_suspend(std::coroutine_handle<> awaiting);

    void await_resume() const {
        if (failure) std::rethrow_exception(failure);
    }

    ~Job() {
        if (liveJob) *liveJob = nullptr;
    }

  private:
    std::function<void()> work;
    std::exception_ptr failure;
    // Shared with the worker thread's answer. It points to null once this job has been destroyed.
    std::shared_ptr<Job*> liveJob;
};

namespace detail {
Async<> RunJob(std::function<void()> work);

template <class R> Async<R> RunJob(std::function<R()> work) {
    auto result = std::make_shared<std::optional<R>>();
    co_await Job([=] { *result = work(); });
    co_return static_cast<R&&>(**result);
}
template <class T> constexpr bool SharesMemory = std::is_reference_v<T> || std::is_pointer_v<T> || std::is_base_of_v<Handle, T> || View<T>;
} // namespace detail

// Runs the function on a worker thread and returns its result. An exception reaches whoever awaits it.
template <class R, class... P> Async<R> OnWorker(R (*work)(P...), std::type_identity_t<P>... data) {
    static_assert(!(detail::SharesMemory<P> || ... || detail::SharesMemory<R>),
                  "a worker takes and gives values: no reference, pointer, view or handle");
    return detail::RunJob(std::function<R()>([=] { return work(data...); }));
}

template <class... P> Async<> OnWorker(void (*work)(P...), std::type_identity_t<P>... data) {
    static_assert(!(detail::SharesMemory<P> || ...), "a worker takes values: no reference, pointer, view or handle");
    return detail::RunJob(std::function<void()>([=] { work(data...); }));
}

} // namespace engine
