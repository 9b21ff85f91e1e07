#include "game/scenario/narvo/script/task.h"

namespace game::Narvo {

// Runs the tasks of a scene, which end with it.
class TaskManager : public Component {
    COMPONENT(TaskManager)
  public:
    static Ref<TaskManager> Instance() {
        Ref<TaskManager> found = engine::Stage::Find<TaskManager>();
        return found ? found : Object::Create("TaskManager")->Add<TaskManager>();
    }

    Async<> CallWrapper(std::shared_ptr<Task::State> task) {
        {
            ScopedValue running(task->running, true, false);
            do co_await NextFrame();
            while (task->running && (task->paused || task->routine()));
        }
        task->finished(task->stopped);
    }
};

DESCRIBE(TaskManager, Component);

Task::Task(Advance routine, bool autoStart) {
    task->routine = std::move(routine);
    if (autoStart) Start();
}

void Task::Start() const {
    Ref<TaskManager> manager = TaskManager::Instance();
    if (!task->running) manager->Start(manager->CallWrapper(task));
}

void Task::Stop() const {
    task->stopped = true;
    task->running = false;
}

} // namespace game::Narvo
