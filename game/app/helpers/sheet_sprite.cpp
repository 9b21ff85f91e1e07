/*
 * Makes a resource record from a sheet and a sprite name and has ResourceLookups load it through
 * the pool.
 */
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/resource_data.h"

namespace game {

Sprite SheetSprite(std::string sheet, std::string name) {
    constexpr bool IsBuiltIn = false;
    return ResourceLookups::GetSprite(CResourceData::CreateWithUIPacker(std::move(sheet), std::move(name), IsBuiltIn));
}

} // namespace game
