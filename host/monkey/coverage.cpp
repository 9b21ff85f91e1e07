/*
 * Walks through what Stage::FindAll finds and logs a component class or popup kind only if its set
 * did not hold it yet, so further calls add no lines for known ones.
 */
#include "host/monkey/coverage.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/ui/popup/popup.h"

namespace host {
using namespace game;

void Coverage::NoteScreen() {
    for (Ref<Component> component : Stage::FindAll<Component>()) {
        const TypeInfo& type = component->GetType();
        if (classes.insert(&type).second) Log(LogLevel::Info, Format("reached class {0}", type.name));
    }
    for (Ref<Popup> popup : Stage::FindAll<Popup>()) {
        int kind = int(popup->PopupType);
        if (popupKinds.insert(kind).second) Log(LogLevel::Info, Format("reached popup {0}", kind));
    }
}

} // namespace host
