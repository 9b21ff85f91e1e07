#include "game/scenario/narvo/core/narvo_manager.h"
#include "game/scenario/narvo/core/flowchart.h"
#include "game/scenario/narvo/core/global_variables.h"

namespace game::Narvo {

DESCRIBE(NarvoManager, Component);
DESCRIBE(NarvoState, Component, FIELD(selectedFlowchart));

namespace {
struct Current : Singleton<Current> {
    Ref<NarvoManager> instance;
    bool applicationIsQuitting = false;
};
} // namespace

Ref<NarvoManager> NarvoManager::Instance() {
    Current& current = Current::Instance();
    if (current.applicationIsQuitting || engine::Stage::IsQuitting()) return nullptr;
    if (!current.instance) Object::Create("NarvoManager")->Add<NarvoManager>();
    return current.instance;
}

void NarvoManager::SetApplicationIsQuitting(bool isQuitting) { Current::Instance().applicationIsQuitting = isQuitting; }

void NarvoManager::OnWake() {
    Current::Instance().instance = this;
    Object& object = GetObject();
    object.KeepAlive();
    globalVariables = object.GetOrAdd<GlobalVariables>();
}

} // namespace game::Narvo
