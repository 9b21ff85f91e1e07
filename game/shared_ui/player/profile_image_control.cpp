#include "game/shared_ui/player/profile_image_control.h"
#include "engine/ui/image.h"
#include "game/app/system/defines.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/utility.h"

namespace game {

DESCRIBE(ProfileImageControl, Component, FIELD(ProfileImage, "Round/Image"), FIELD(ProfileImageBGList, "Frames", Optional), FIELD(isOwn),
         FIELD(lift));

long ProfileImageControl::CurrentPicture() {
    long chosen = CPlayer::Instance().ProfileImage;
    return chosen > 0 ? chosen : CDefines::GetConfigureValue(CONFIGURE_TYPE::DEFAULT_PROFILE_IMAGE);
}

void ProfileImageControl::OnWake() { home = ProfileImage->GetObject().GetPlacement().position; }

void ProfileImageControl::OnEnable() {
    if (isOwn) SetProfileImage(CurrentPicture());
}

void ProfileImageControl::SetProfileImage(long value) {
    Object& picture = ProfileImage->GetObject();
    std::shared_ptr<CMemberCardItemAttr> card = CItemManager::GetMemberCardData(value);
    bool isShown = Utility::GetSprite(card ? card->ThumbnailID : value, ProfileImage, false);
    float up = card && isShown ? (card->SmallThumanil + lift) * DivideOrZero(picture.GetSize().y, ProfileImage->GetSprite().Size().y) : 0;
    picture.SetPosition(home + Vec3(0, up));
    for (int frame = 0; frame < int(ProfileImageBGList.size()); ++frame)
        ProfileImageBGList[frame]->SetActive(card && card->Grade == frame + 1);
}

} // namespace game
