/*
 * Loads a template by its path and copies it under a parent.
 */
#include "game/app/helpers/add_template.h"
#include "engine/scene/template.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/resource_data.h"

namespace game {

Ref<Object> AddTemplate(Ref<Object> parent, const std::string& path) {
    Ref<Template> prefab = ResourceLookups::LoadPrefab(CResourceData::FromPrefabPath(path, false));
    // "A/B" gives the name "B". Without a slash, npos + 1 wraps to 0 and the whole path is used.
    return prefab ? prefab->Copy(parent, path.substr(path.rfind('/') + 1)) : Ref<Object>();
}

} // namespace game
