/*
 * Fetches sprites from the MOBILE sheet, by name or by a name built from the member's number.
 */
#include "game/shared_ui/player/mobile_sprites.h"
#include "engine/text/format.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/data/resources/ui_packer_path.h"

namespace game {

Sprite MobileSprite(std::string name) { return SheetSprite(CUIPackerPath::MOBILE, std::move(name)); }

// Member number 3 gives 06_Mobile_Member03.
Sprite MobileMemberSprite(MEMBER_TYPE member) { return MobileSprite(Format("06_Mobile_Member{0:00}", int(member))); }

} // namespace game
