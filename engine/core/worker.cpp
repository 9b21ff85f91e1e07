/*
 * Carries a job's work from the waiting coroutine's thread to a pool thread and brings its outcome
 * back. Awaiting a Job queues a lambda that runs the work, keeps an exception if one is thrown,
 * and posts an answer to the stage. The posted answer goes through SlowWork and a delay before it
 * resumes the waiter, so the coroutine does not continue on the pool thread. The shared liveJob
 * pointer tells the answer whether its Job still exists.
 */
#include "engine/core/worker.h"
#include "engine/core/slow_work.h"
#include "engine/core/world.h"
#include <condition_variable>
#include <deque>
#include <thread>

namespace engine {

namespace {

// A pool of four threads, which end with the stage.
class Workers : public Singleton<Workers> {
  public:
    Workers() {
        for (std::thread& thread : threads) thread = std::thread([this] { Work(); });
    }

    ~Workers() override {
        {
            // Without the lock, a worker that has just found nothing to do could miss the wake-up
            // and sleep on, and join would never return.
            std::lock_guard lock(mutex);
            ending = true;
        }
        wakeWorkers.notify_all();
        for (std::thread& thread : threads) thread.join();
    }

    void Add(std::function<void()> job) {
        {
            std::lock_guard lock(mutex);
            jobs.push_back(std::move(job));
        }
        wakeWorkers.notify_one();
    }

  private:
    void Work() {
        std::unique_lock lock(mutex);
        for (;;) {
            wakeWorkers.wait(lock, [this] { return ending || !jobs.empty(); });
            // Ending wins over queued jobs: those not yet begun are dropped, while a running one
            // finishes before its thread is joined.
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
    std::condition_variable wakeWorkers;
    std::deque<std::function<void()>> jobs;
    bool ending = false;
    std::thread threads[4];
};

} // namespace

static Async<> CallAfter(double seconds, std::function<void()> work) {
    co_await RealSeconds(seconds);
    work();
}

UnderWay::UnderWay() : counted(world->underWay) {}

void Job::await_suspend(std::coroutine_handle<> awaiting) {
    liveJob = std::make_shared<Job*>(this);
    UnderWay underWay;
    // The Job may be destroyed while its work runs, so the lambda owns the work and never captures
    // `this`.
    Workers::Instance().Add([underWay, liveJob = liveJob, work = std::move(work), awaiting] {
        std::exception_ptr failure;
        try {
            work();
        } catch (...) {
            failure = std::current_exception();
        }
        auto resume = [liveJob, failure, awaiting] {
            if (!*liveJob) return; // The waiter has been cancelled.
            (*liveJob)->failure = failure;
            awaiting.resume();
        };
        // The guard travels with the answer, so the work still counts as under way between its end
        // and the resumption.
        Stage::Post([underWay, resume] { SlowWork::Instance().RunWhileAlive(CallAfter(SlowWork::Instance().seconds, resume)); });
    });
}

Async<> detail::RunJob(std::function<void()> work) { co_await Job(std::move(work)); }

} // namespace engine
