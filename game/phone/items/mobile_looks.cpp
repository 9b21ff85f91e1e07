/*
 * Turns members, title keys and option texts into what the phone's screens display. The functions
 * keep no state of their own, so a changed nickname or profile picture appears only when a screen
 * asks again.
 */
#include "game/phone/items/mobile_looks.h"
#include "engine/text/markup.h"
#include "engine/text/utf.h"
#include "engine/ui/image.h"
#include "game/common/types/player_status.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/utility.h"
#include "game/shared_ui/player/mobile_sprites.h"

namespace game {

std::string MobileMemberName(MEMBER_TYPE member) {
    // Literal keeps characters in the nickname that look like tags from acting as markup in the
    // surrounding text.
    if (member == MEMBER_TYPE::USER) return Literal(CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK));
    // Vosk comments on posts too, but only the group's members have a name in the phone's style.
    return CMemberManager::ConvertToMemberName(member, member == MEMBER_TYPE::VOSK ? MemberNameType::Title : MemberNameType::Origin);
}

void ShowPlayerPicture(Ref<Image> picture, Ref<Image> background) {
    long chosen = CPlayer::Instance().ProfileImage;
    // Without a chosen picture only the sprite is set, and the background stays as the caller left
    // it.
    if (chosen > 0) Utility::GetProfileSprite(chosen, picture, background, ITEM_TYPE::MEMBER_CARD, true, CUIPackerPath::MOBILE);
    else picture->SetSprite(MobileMemberSprite(MEMBER_TYPE::USER));
}

std::string EventTitle(const std::string& key) {
    std::string title = GetString(key);
    return title.empty() ? key : title;
}

std::string WithoutChoiceColors(std::string text) {
    // The closing tag is removed whatever colour it ends, so a new option colour needs its opening
    // tag in this list too.
    for (const char* tag : {"</color>", "<color=#42b7fe>", "<color=#3a72bd>"}) text = Replaced(std::move(text), tag, "");
    return text;
}

} // namespace game
