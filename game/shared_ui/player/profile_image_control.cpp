#include "game/shared_ui/player/profile_image_control.h"
#include "engine/ui/image.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/system/defines.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"

namespace game {

DESCRIBE(ProfileImageControl, Component, FIELD(ProfileImage, "Round/Image"), FIELD(ProfileImageBGList, "Frames", Optional), FIELD(isOwn),
         FIELD(lift));

long ProfileImageControl::CurrentPicture() {
    long chosen = CPlayer::Instance().ProfileImage;
    return chosen > 0 ? chosen : CDefines::GetConfigureValue(CONFIGURE_TYPE::DEFAULT_PROFILE_IMAGE);
}

void ProfileImageControl::OnEnable() {
    if (isOwn) SetProfileImage(CurrentPicture());
}

// Fits a card's picture to the round frame by its width. It is taller than the frame, and so wide that its own border stays outside.
// Returns the scale.
static float FitCard(Object& picture, Vec2 cardSize) {
    constexpr float Zoom = 1.08f;
    Vec2 frame = picture.GetSize();
    float scale = DivideOrZero(frame.x * Zoom, cardSize.x);
    picture.SetSize(cardSize * scale - frame);
    return scale;
}

void ProfileImageControl::SetProfileImage(long value) {
    Object& picture = ProfileImage->GetObject();
    picture.SetSize({}); // It fills the frame.
    std::shared_ptr<CMemberCardItemAttr> card = CItemManager::GetMemberCardData(value);
    bool isShown = ResourceLookups::GetSprite(card ? card->ThumbnailID : value, ProfileImage, false);
    float up = card && isShown ? (card->SmallThumanil + lift) * FitCard(picture, ProfileImage->GetSprite().Size()) : 0;
    picture.SetPosition({0, up});
    for (int frame = 0; frame < int(ProfileImageBGList.size()); ++frame)
        ProfileImageBGList[frame]->SetActive(card && card->Grade == frame + 1);
}

} // namespace game
