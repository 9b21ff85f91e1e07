// A routine that can be paused and stopped from outside.
#pragma once
#include "engine/core/stage.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Runs the tasks of a scene, which end with it.
class TaskManager : public Component {
    COMPONENT(TaskManager)
  public:
    // Advances a routine by one frame, and tells whether it has more to do.
    using Advance = std::function<bool()>;

    struct TaskState {
        Advance routine;
        bool running = false, paused = false;
        // Counts the calls of Stop. A run that began before the latest one has been stopped.
        int stopCount = 0;
        Event<bool> finished;
    };

    // Returns the state of a new task, which has not started.
    static std::shared_ptr<TaskState> CreateTask(Advance routine);
    // Starts the task, unless it is running.
    static void StartTask(std::shared_ptr<TaskState> task);

    // Returns how many tasks have started and not yet reported their end.
    static int RunningCount() { return Instance()->runningCount; }

  private:
    class Execution;
    static Ref<TaskManager> Instance();
    Async<> CallWrapper(std::shared_ptr<TaskState> task);

    int runningCount = 0;
};

// A handle: copies share one state, and the routine runs on without them.
class Task {
  public:
    explicit Task(TaskManager::Advance routine, bool autoStart = true);

    // The routine first advances in the next frame.
    void Start() const { TaskManager::StartTask(task); }

    void Stop() const;

    void Pause() const { task->paused = true; }

    void Unpause() const { task->paused = false; }

    bool Running() const { return task->running; }

    bool Paused() const { return task->paused; }

    // Raised at the end of each run, with true if the run was stopped.
    const Event<bool>& Finished() const { return task->finished; }

  private:
    std::shared_ptr<TaskManager::TaskState> task;
};

} // namespace game::Narvo
