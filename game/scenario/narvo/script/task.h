// A routine that can be paused and stopped from outside.
#pragma once
#include "engine/core/stage.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// A handle: copies share one state, and the routine runs on without them.
class Task {
  public:
    // Advances the routine by one frame, and tells whether it has more to do.
    using Advance = std::function<bool()>;

    explicit Task(Advance routine, bool autoStart = true);

    // The routine first advances in the next frame.
    void Start() const;
    void Stop() const;

    void Pause() const { task->paused = true; }

    void Unpause() const { task->paused = false; }

    bool Running() const { return task->running; }

    bool Paused() const { return task->paused; }

    // Raised at the end, with true if the task was stopped.
    const Event<bool>& Finished() const { return task->finished; }

  private:
    friend class TaskManager;

    struct State {
        Advance routine;
        bool running = false, paused = false, stopped = false;
        Event<bool> finished;
    };

    std::shared_ptr<State> task = std::make_shared<State>();
};

} // namespace game::Narvo
