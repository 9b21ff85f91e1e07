#pragma once
#include "game/scenario/narvo/script/lua_environment.h"
#include "game/scenario/narvo/script/task.h"

namespace game::Narvo {

// A script's handle to a task: it has Start, Stop, Pause, Unpause, Running, Paused and OnFinished.
class LuaTask : public Component {
    COMPONENT(LuaTask)
  public:
    // Starts a task that resumes the function once a frame. It throws LuaError for what is no function, and if too many run.
    static Ref<LuaTask> Create(LuaEnvironment& environment, const LuaValue& routine);

  private:
    void StartTask();

    void Stop() { task->Stop(); }

    void Pause() { task->Pause(); }

    void Unpause() { task->Unpause(); }

    bool Running() const { return task->Running(); }

    bool Paused() const { return task->Paused(); }

    // Sets or replaces the handler that is called at the end, with true if the task was stopped.
    void OnFinished(LuaValue handler);
    void CallFinishedHandler(bool wasStopped);

    Ref<LuaEnvironment> environment;
    std::optional<Task> task;
    LuaEnvironment::Closure finishedHandler;
};

} // namespace game::Narvo
