#pragma once
#include "engine/core/describe.h"
#include "engine/scene/template.h"
#include "game/scenario/narvo/core/constants.h"

namespace game::Narvo {

// Returns a hidden copy of the template in "Prefabs" that is named after the class, or null if there is no such template.
template <class Dialog> Ref<Dialog> CreateBuiltInDialog() {
    std::string name = Dialog::Type().name;
    try {
        Ref<Object> object = Template::Load("Prefabs/" + name)->Copy({}, name);
        object->SetActive(false);
        return object->Get<Dialog>();
    } catch (const LayoutError&) {
        return nullptr;
    }
}

} // namespace game::Narvo
