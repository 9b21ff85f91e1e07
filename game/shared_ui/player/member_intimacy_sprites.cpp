/*
 * Looks up a member's picture in the table without adding an entry for a member that is absent.
 */
#include "game/shared_ui/player/member_intimacy_sprites.h"
#include "engine/core/describe.h"

namespace game {

FIELDS(MemberIntimacySpritePairs, Key, Value);

Sprite MemberIntimacySpriteTables::SpriteOf(MEMBER_TYPE member) {
    const std::map<MEMBER_TYPE, Sprite>& sprites = GetTable();
    auto found = sprites.find(member);
    return found == sprites.end() ? Sprite() : found->second;
}

} // namespace game
