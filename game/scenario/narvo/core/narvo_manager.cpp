/*
 * Gives access to a single manager and fills its object with the shared services. Instance()
 * creates the manager on demand, OnWake records it and adds the services, and its destruction sets
 * a flag that stops Instance() from creating another. That flag and the reference live in a
 * singleton outside the component, so they outlast it.
 */
#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/commands/event_dispatcher.h"
#include "game/scenario/narvo/commands/music_manager.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/global_variables.h"
#include "game/scenario/narvo/dialog/narrative_log.h"
#include "game/scenario/narvo/saves/save_manager.h"
#include "game/scenario/narvo/stage/camera_manager.h"

namespace game::Narvo {

DESCRIBE(NarvoManager, Component);
DESCRIBE(NarvoState, Component, FIELD(selectedFlowchart));

namespace {
struct Current : Singleton<Current, Forgets::Nothing> {
    Ref<NarvoManager> instance;
    bool applicationIsQuitting = false;
};
} // namespace

Ref<NarvoManager> NarvoManager::Instance() {
    Current& current = Current::Instance();
    if (current.applicationIsQuitting || engine::Stage::IsQuitting()) return nullptr;
    // The result of Add is not needed: OnWake stores the new manager in current.instance, which
    // the next line returns.
    if (!current.instance) Object::Create("NarvoManager")->Add<NarvoManager>();
    return current.instance;
}

void NarvoManager::SetApplicationIsQuitting(bool isQuitting) { Current::Instance().applicationIsQuitting = isQuitting; }

void NarvoManager::OnWake() {
    Current::Instance().instance = this;
    Object& object = GetObject();
    object.KeepAlive();
    // GetOrAdd keeps a service that the object already carries, with its settings.
    cameraManager = object.GetOrAdd<CameraManager>();
    musicManager = object.GetOrAdd<MusicManager>();
    eventDispatcher = object.GetOrAdd<EventDispatcher>();
    saveManager = object.GetOrAdd<SaveManager>();
    narrativeLog = object.GetOrAdd<NarrativeLog>();
    globalVariables = object.GetOrAdd<GlobalVariables>();
}

} // namespace game::Narvo
