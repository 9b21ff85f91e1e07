#include "game/phone/items/mobile_scroll_item_resource.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/queue/queue_watch.h"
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

void MobileScrollItemResource::Init() {
    CurState.Bind(this, &Self::SetState);
    if (mBtnDownLoad) mBtnDownLoad->Bind(this, &Self::DownloadStart);
}

void MobileScrollItemResource::OnEnable() { WatchEndedDownloads(this, &Self::OnQueueChanged); }

void MobileScrollItemResource::OnDisable() { UnwatchEndedDownloads(this); }

void MobileScrollItemResource::SetEvent(long gdid, Callback onChanged) {
    mGroupID = gdid;
    _Act = {};
    UpdateFileState();
    _Act = onChanged;
}

std::string MobileScrollItemResource::GetDownloadTag() const { return MobileDownloadTag(mGroupID); }

void MobileScrollItemResource::OnQueueChanged(const std::string& tag) {
    if (tag == GetDownloadTag()) UpdateFileState();
}

void MobileScrollItemResource::UpdateFileState() {
    const std::string tag = GetDownloadTag();
    if (BackgroundDownloadManager::IsTagInQueue(tag)) CurState = DOWNLOADING;
    else CurState = UpdaterFactory::GetResourceFileUpdater().HasLocalResourceByTag(tag) ? CAN_DELETE : CAN_DOWNLOAD;
}

void MobileScrollItemResource::SetState(DownloadItemState state) {
    if (state == NONE) return;
    cover->SetActive(state != CAN_DELETE);
    mObjDownload->SetActive(state == CAN_DOWNLOAD || state == CAN_UPDATE);
    mObjProgress->SetActive(state == DOWNLOADING);
    _Act();
}

Async<> MobileScrollItemResource::DownloadStart() {
    if (CurState == CAN_DELETE || CurState == NONE) co_return;
    const long gdid = mGroupID;
    if (!co_await DownloadMobileMedia(gdid)) co_return;
    // The queue tells nobody of a foreground download, and the event's other attachments have come with it.
    for (Ref<MobileScrollItemResource> attachment : Stage::FindAll<MobileScrollItemResource>())
        if (attachment && attachment->mGroupID == gdid) attachment->UpdateFileState();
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
    const Sprite picture = IsOnDevice() ? Utility::GetSprite(mResID) : Sprite();
    mImg->SetSprite(picture);
    mImg->SetActive(bool(picture));
    const Vec2 own = picture ? picture.Size() : Vec2(widthLimit, DEFAULT_SIZE);
    const float width = enlarge ? widthLimit : std::min(own.x, widthLimit);
    GetObject().GetOrAdd<LayoutElement>()->SetPreferred(width, own.y * DivideOrZero(width, own.x));
}

} // namespace game
