/*
 * Lists branches of the object tree as vectors and then works on those lists. GetAllChild and
 * GetChild supply the walk for switching and deleting, and GetGoDeeps the line of ancestors for
 * the path name.
 */
#include "game/app/qotools/qo_object.h"
#include "engine/core/stage.h"

namespace game::QoTools {

std::vector<Ref<Object>> QoObject::GetGoDeeps(Ref<Object> go) {
    std::vector<Ref<Object>> line;
    // Asks a root for no parent, but ends the loop with a null reference.
    for (; go; go = go->IsRoot() ? Ref<Object>() : &go->Parent()) line.insert(line.begin(), go);
    return line;
}

std::string QoObject::GetGoDeepName(Ref<Object> go, std::string_view sep) {
    std::string path;
    // A separator goes before each name except the root's, as in "Root/A/B".
    for (Ref<Object> above : GetGoDeeps(go)) {
        if (!above->IsRoot()) path += sep;
        path += above->GetName();
    }
    return path;
}

std::vector<Ref<Object>> QoObject::GetAllChild(Ref<Object> go) {
    std::vector<Ref<Object>> all;
    GetChild(go, all);
    return all;
}

void QoObject::GetChild(Ref<Object> go, std::vector<Ref<Object>>& collectGos) {
    if (!go) return;
    collectGos.push_back(go);
    for (Ref<Object> child : go->Children()) GetChild(child, collectGos);
}

void QoObject::SetActiveRecursively(Ref<Object> rootObject, bool active) {
    for (Ref<Object> object : GetAllChild(rootObject)) object->SetActive(active);
}

void QoObject::DeleteNamedGameObject(std::string_view goName) {
    if (goName.empty()) return;
    // Each root's tree is listed in full before anything in it is destroyed, so the walk never
    // runs over children that are being removed.
    for (Ref<Object> root : Stage::Roots())
        for (Ref<Object> object : GetAllChild(root))
            if (object && object->IsActive() && object->GetName() == goName) object->DetachAndDestroy();
}

} // namespace game::QoTools
