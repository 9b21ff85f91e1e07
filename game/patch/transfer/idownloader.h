// The interface of a download job. Jobs are held by shared_ptr, since a failure hands its job to whoever may retry it.
#pragma once
#include "engine/core/value.h"
#include <exception>
#include <functional>
#include <memory>

namespace game {
using namespace engine;

// Receives the progress of a download. An empty one receives nothing.
template <class T> using Reporter = std::function<void(T)>;

class IDownloader : public Host {
  public:
    // The order matters: a job is active while its state is below COMPLETED.
    enum class State { NONE, READY, DOWNLOADING, PAUSE, COMPLETED, CANCEL, ERROR };

    // Returns the failure that stopped the job, or null.
    virtual std::exception_ptr Error() const = 0;
    virtual void SetError(std::exception_ptr error) = 0;
    virtual const Value<float>& Progress() const = 0;
    virtual const Value<int>& TotalDownloadedCount() const = 0;
    // Reports every change of state in order, at the start of the next frame.
    virtual const Value<State>& Status() const = 0;

    virtual bool CanExecute() const = 0;
    // Starts the transfer, or continues it from the bytes on disk. Without enough free storage the job fails instead.
    virtual void Execute() = 0;
    // These stop the transfer. Cancel also deletes the unfinished files.
    virtual void ForceError() = 0;
    virtual void Cancel() = 0;
    virtual void Pause() = 0;
    // Resets the job and executes it.
    virtual void Resume() = 0;
    // Clears the error and makes the job READY.
    virtual void Reset() = 0;
};

} // namespace game
