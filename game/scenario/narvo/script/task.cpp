/*
 * Advances routines once a frame on one shared manager component. Task is a handle to a shared
 * state, StartTask passes that state to the manager, and CallWrapper steps it until the routine
 * ends or Stop is called. Execution ties the running flag and the manager's count to the length of
 * a run.
 */
#include "game/scenario/narvo/script/task.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/core/step_budget.h"

namespace game::Narvo {

DESCRIBE(TaskManager, Component);

namespace {
struct CurrentManager : Singleton<CurrentManager, Forgets::Nothing> {
    Ref<TaskManager> singleton;
};
} // namespace

// Marks a task as running for one run. A stopped run leaves the flag alone, since the task may have been started again by then.
class TaskManager::Execution {
  public:
    Execution(TaskManager& manager, TaskState& task) : manager(manager), task(task), stopsBefore(task.stopCount) {
        task.running = true;
        ++manager.runningCount;
    }

    ~Execution() {
        if (!IsStopped()) task.running = false;
        --manager.runningCount;
    }

    bool IsStopped() const { return task.stopCount != stopsBefore; }

  private:
    TaskManager& manager;
    TaskState& task;
    int stopsBefore;
};

Ref<TaskManager> TaskManager::Instance() {
    Ref<TaskManager>& manager = CurrentManager::Instance().singleton;
    if (!manager) manager = Object::Create("TaskManager")->Add<TaskManager>();
    return manager;
}

std::shared_ptr<TaskManager::TaskState> TaskManager::CreateTask(Advance routine) {
    auto task = std::make_shared<TaskState>();
    task->routine = std::move(routine);
    return task;
}

void TaskManager::StartTask(std::shared_ptr<TaskState> task) {
    Ref<TaskManager> manager = Instance();
    if (!task->running) manager->RunWhileShown(manager->CallWrapper(task));
}

Async<> TaskManager::CallWrapper(std::shared_ptr<TaskState> task) {
    bool stopped = false;
    {
        Execution execution(*this, *task);
        for (bool hasMore = true; hasMore && !execution.IsStopped();) {
            co_await NextFrame();
            // A paused task, or one for which the budget is used up, skips this frame and tries
            // again in the next. The pause is tested first, so a paused task spends nothing.
            if (!execution.IsStopped() && !task->paused && StepBudget::Instance().Spend()) hasMore = task->routine();
        }
        stopped = execution.IsStopped();
    }
    // The block above has ended, so the count is already lowered and a handler can start the task
    // again.
    task->finished(stopped);
}

Task::Task(TaskManager::Advance routine, bool autoStart) : task(TaskManager::CreateTask(std::move(routine))) {
    if (autoStart) Start();
}

void Task::Stop() const {
    // If a run began at count 0, this makes it 1 and the run ends. A restart right afterwards
    // begins at 1 and goes on.
    ++task->stopCount;
    task->running = false;
}

} // namespace game::Narvo
