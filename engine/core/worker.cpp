#include "engine/core/worker.h"
#include "engine/core/slow_work.h"
#include "engine/core/world.h"
#include <condition_variable>
#include <deque>
#include <thread>

namespace engine {

namespace {

// Four threads share all jobs, and end with the stage.
class Workers : public Singleton<Workers> {
  public:
    Workers() {
        for (std::thread& thread : threads) thread = std::thread([this] { Work(); });
    }

    ~Workers() override {
        {
            std::lock_guard lock(mutex);
            ending = true;
        }
        waiting.notify_all();
        for (std::thread& thread : threads) thread.join();
    }

    void Add(std::function<void()> job) {
        {
            std::lock_guard lock(mutex);
            jobs.push_back(std::move(job));
        }
        waiting.notify_one();
    }

  private:
    void Work() {
        for (std::unique_lock lock(mutex);;) {
            waiting.wait(lock, [this] { return ending || !jobs.empty(); });
            if (ending) return;
            auto job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            job();
            job = nullptr; // The job's captures are destroyed here, outside the lock.
            lock.lock();
        }
    }

    std::mutex mutex;
    std::condition_variable waiting;
    std::deque<std::function<void()>> jobs;
    bool ending = false;
    std::thread threads[4];
};

Async<> CallAfter(double seconds, std::function<void()> work) {
    co_await RealSeconds(seconds);
    work();
}

} // namespace

UnderWay::UnderWay() : share(world->underWay) {}

void Job::await_suspend(std::coroutine_handle<> h) {
    here = std::make_shared<Job*>(this);
    UnderWay busy;
    Workers::Instance().Add([busy, here = here, work = std::move(work), h] {
        std::exception_ptr failure;
        try {
            work();
        } catch (...) {
            failure = std::current_exception();
        }
        auto resume = [here, failure, h] {
            if (!*here) return; // Nobody waits any longer.
            (*here)->failure = failure;
            h.resume();
        };
        Stage::Post([busy, resume] { SlowWork::Instance().Run(CallAfter(SlowWork::Instance().Seconds, resume)); });
    });
}

Async<> detail::Elsewhere(std::function<void()> work) { co_await Job(std::move(work)); }

} // namespace engine
