/*
 * Lays a cover over a picture, sound or video until its event's media are on the device. SetEvent
 * points a MobileMedia at the event, and changes of its State arrive in SetState, which updates
 * the cover and then tells the owner through _Act. A picture is drawn separately, when its owner
 * calls ShowPicture.
 */
#include "game/phone/items/mobile_scroll_item_resource.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/render/sprite.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "game/phone/items/mobile_media.h"
#include "game/shared_ui/helpers/utility.h"
#include <algorithm>

namespace game {
using enum DownloadItemState;

DESCRIBE(MobileScrollItemResource, Component, FIELD(cover, "Cover"), FIELD(mObjDownload, "Cover/Download"),
         FIELD(mObjProgress, "Cover/Progress"), FIELD(mBtnDownLoad, "", Optional));
DESCRIBE(MobileScrollItemImg, MobileScrollItemResource, FIELD(mImg, "Picture"));
DESCRIBE(MobileScrollItemSound, MobileScrollItemResource);
DESCRIBE(MobileScrollItemVideo, MobileScrollItemResource);

void MobileScrollItemResource::OnWake() {
    media = GetObject().GetOrAdd<MobileMedia>();
    media->State.Bind(this, &Self::SetState);
    if (mBtnDownLoad) mBtnDownLoad->Bind(this, &Self::DownloadStart);
}

void MobileScrollItemResource::SetEvent(long gdid, Callback onChanged) {
    // Follow can change State and so run SetState at once. Clearing the callback first keeps a
    // reused widget from running its former owner's action, and setting the new one last means
    // that it reports only later changes.
    _Act = {};
    media->Follow(gdid);
    _Act = onChanged;
}

bool MobileScrollItemResource::IsOnDevice() const { return media->IsOnDevice(); }

Async<> MobileScrollItemResource::DownloadStart() { return media->Download(); }

void MobileScrollItemResource::SetState(DownloadItemState state) {
    if (state == NONE) return;
    cover->SetActive(state != CAN_DELETE);
    mObjDownload->SetActive(state == CAN_DOWNLOAD || state == CAN_UPDATE);
    mObjProgress->SetActive(state == DOWNLOADING);
    // This runs last, so the owner's callback finds the cover already matching the state.
    _Act();
}

void MobileScrollItemSound::SetUI(long gdid, Callback onChanged, Callback onUnknown) {
    _ActFalse = onUnknown;
    SetEvent(gdid, onChanged);
}

void MobileScrollItemSound::SetState(DownloadItemState state) {
    if (state == NONE) _ActFalse();
    else MobileScrollItemResource::SetState(state);
}

void MobileScrollItemImg::SetUI(long resourceId, long gdid, Callback onChanged) {
    mResID = resourceId;
    SetEvent(gdid, onChanged);
}

void MobileScrollItemImg::ShowPicture(float widthLimit, bool enlarge) {
    // While the media are missing the sprite stays empty, and the size below falls back to the
    // full width limit by DEFAULT_SIZE.
    Sprite picture = IsOnDevice() ? Utility::GetSprite(mResID) : Sprite();
    mImg->SetSprite(picture);
    mImg->SetActive(bool(picture));
    Vec2 own = picture ? picture.Size() : Vec2(widthLimit, DEFAULT_SIZE);
    float width = enlarge ? widthLimit : std::min(own.x, widthLimit);
    // The height follows the width to keep the proportions. With a limit of 400, an 800 by 600
    // picture becomes 400 by 300, and a 200 by 100 one stays so unless enlarge makes it 400 by
    // 200. A width of zero gives a height of zero instead of a division by zero.
    GetObject().GetOrAdd<LayoutElement>()->SetPreferred(width, own.y * DivideOrZero(width, own.x));
}

} // namespace game
