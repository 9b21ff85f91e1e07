#include "game/shared_ui/player/popup_intimacy_member.h"
#include "engine/anim/clip_player.h"
#include "engine/text/format.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/ui/popup/popup_type.h"

namespace game {

#define ANIMATED "Member_Silhoutte/Fx_MobileIntimacyMember01/Fx_MobileIntimacyMember01"
const POPUP_TYPE PopupIntimacyMember::Kind = POPUP_TYPE::INTIMACY_MEMBER_POPUP;
DESCRIBE(PopupIntimacyMember, Popup, FIELD(Animated, ANIMATED), FIELD(MemeberIcon, ANIMATED "/Character"),
         FIELD(IntimacyExpUp, ANIMATED "/GaugeCount", Optional));

void PopupIntimacyMember::SetIntimacy(MEMBER_TYPE type, long gained) {
    Ref<CMember> member = CMemberManager::GetMemberData(type);
    Animated->SetActive(bool(member)); // Without a member there is nothing to play, and the popup closes at once.
    if (member) {
        MemeberIcon->SetSprite(CardImages::GetFriendlySprite(type));
        if (IntimacyExpUp) IntimacyExpUp->SetText(Format("+{0}", gained));
        IsLevelUp = member->preIntimacyLevel < member->IntimacyLevel;
    }
    RunWhileShown(Play());
}

Async<> PopupIntimacyMember::Play() {
    co_await NextFrame(); // By then, whoever opened the popup awaits its answer.
    co_await Animated->End();
    Close(IsLevelUp);
}

} // namespace game
