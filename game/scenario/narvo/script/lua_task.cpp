/*
 * Turns a Lua function into a task that is resumed once a frame, with a component as its handle
 * for scripts. Create wraps the function in a coroutine stepper, and the task calls that stepper
 * through the environment until it returns something other than true. The task's finished event
 * then leads back to CallFinishedHandler.
 */
#include "game/scenario/narvo/script/lua_task.h"
#include "engine/core/describe.h"

namespace game::Narvo {

DESCRIBE(LuaTask, Component, MethodNamed<&LuaTask::StartTask>("Start"), METHOD(Stop), METHOD(Pause), METHOD(Unpause), METHOD(Running),
         METHOD(Paused), METHOD(OnFinished));

// Returns a function that resumes the routine and tells whether it has more to do.
constexpr std::string_view MakeStepper = R"(
local thread = coroutine.create(...)
return function()
    if coroutine.status(thread) == 'dead' then return false end
    assert(coroutine.resume(thread))
    return coroutine.status(thread) ~= 'dead'
end
)";

// A loop that starts tasks without a pause would otherwise leave tens of thousands of them.
static void RequireRoomForTask() {
    constexpr int MostTasks = 100;
    if (TaskManager::RunningCount() >= MostTasks) throw LuaError("too many tasks are running");
}

Ref<LuaTask> LuaTask::Create(LuaEnvironment& environment, const LuaValue& routine) {
    RequireRoomForTask();
    Lua& lua = *environment.Interpreter();
    LuaValue made = lua.Call(lua.Load(MakeStepper, "task"), {routine});
    LuaPart stepper = std::get<LuaPart>(made);
    Ref<LuaTask> handle = Object::Create("Task", environment.ObjectRef())->Add<LuaTask>();
    handle->environment = &environment;
    // The task starts here, but its first step comes a frame later, so the event below is bound in
    // time. An empty environment reference ends the task.
    handle->task.emplace([owner = handle->environment, stepper] { return owner && owner->CallLuaFunction(stepper) == LuaValue(true); });
    handle->task->Finished().Bind(handle.Get(), &Self::CallFinishedHandler);
    return handle;
}

void LuaTask::StartTask() {
    // The limit also holds for a restart: with 100 tasks running, this throws before the task is
    // touched.
    RequireRoomForTask();
    task->Start();
}

void LuaTask::OnFinished(LuaValue handler) {
    auto* function = std::get_if<LuaPart>(&handler);
    // A LuaPart can be a table as well as a function, so both tests are needed.
    if (!function || function->IsTable()) throw LuaError("a function is expected");
    finishedHandler = *function;
}

void LuaTask::CallFinishedHandler(bool wasStopped) { environment->CallLuaFunction(finishedHandler, {wasStopped}); }

} // namespace game::Narvo
