/*
 * Fills the archive's slots and answers taps on them. ArchiveSlot draws what videos and channels
 * share and binds the button, while each kind of slot decides in Open where a tap leads: to the
 * video's popup or to the channel's page. A video slot also listens to its star, and passes a
 * changed favourite on to the screen when the favourites' tab is selected.
 */
#include "game/collections/archive/archive_slots.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/archive/archive_canvas_manager.h"
#include "game/collections/archive/archive_data_manager.h"
#include "game/collections/archive/archive_favorite_button.h"
#include "game/data/resources/strings.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/openers/collection_popups.h"

namespace game {

DESCRIBE(ArchiveSlot, Component, FIELD(NameObj, "Name"), FIELD(NewIconObj, "IconNew"), FIELD(textName, "Name/Text"),
         FIELD(imgThumbnail, "Thumbnail/Img"));
DESCRIBE(ArchiveDefaultSlotItem, ArchiveSlot, FIELD(DimObj, "Thumbnail/Dim"), FIELD(FavoriteObj, "Favorite"));
DESCRIBE(ArchiveChannelSlotItem, ArchiveSlot, FIELD(textCount, "Quantity/Text"));
DESCRIBE(ArchiveDefaultSlotList, Component, FIELD(ItemList));
DESCRIBE(ArchiveChannelSlotList, Component, FIELD(ItemList));

// Open is virtual, so this one binding serves both kinds of slots.
void ArchiveSlot::OnStart() { GetObject().Get<Button>()->Bind(this, &Self::Open, LongRest); }

void ArchiveSlot::Show(const std::string& titleKey, long thumbnailId, bool isNew) {
    NewIconObj->SetActive(isNew);
    NameObj->SetActive(!Trimmed(titleKey).empty());
    textName->SetText(GetString(titleKey));
    ResourceLookups::GetSprite(thumbnailId, imgThumbnail, false);
}

// A video.

void ArchiveDefaultSlotItem::OnWake() { FavoriteObj->Changed.Bind(this, &Self::OnFavoriteChanged); }

void ArchiveDefaultSlotItem::SetData(ArchiveEntry video) {
    // A null entry leaves the slot showing what it showed before.
    if (!video) return;
    InfoData = video;
    Show(video->z.Video_Title, video->z.Video_Thumbnail_ID, video->z.Video_New_Tag);
    DimObj->SetActive(!video->IsUnlocked());
    FavoriteObj->SetData(video);
}

void ArchiveDefaultSlotItem::Open() { CollectionPopups::ShowPopupArchiveInfo(InfoData); }

// The favourites' tab follows once the star's effect has played. It may be waiting behind a channel's page.
Async<> ArchiveDefaultSlotItem::OnFavoriteChanged(ArchiveEntry video) {
    constexpr double EffectSeconds = 0.75;
    Ref<CArchiveCanvasManager> archive = CArchiveCanvasManager::Instance();
    if (archive->curTab != ArchiveTab::BOOKMARK) co_return;
    // Lives until the coroutine ends, so it covers both the wait and the update after it. The
    // entry was passed by value and stays the right one even if the slot is given another video
    // meanwhile.
    NetworkLoading blocksTaps;
    co_await RealSeconds(EffectSeconds);
    archive->SetFavoriteUpdate(video);
}

// A channel.

void ArchiveChannelSlotItem::SetData(const ArchiveChannelInfo& channel) {
    // The slot keeps its own copy, so a later tap doesn't depend on the list it was filled from.
    InfoData = channel;
    // The new mark comes from the local tables, by the channel's group, and not from the server's
    // record.
    Show(channel.z.Channel_Title, channel.z.Channel_Thumnail_Id, CArchiveDataManager::isNewChannel(channel.z.Channel_GroupID));
    textCount->SetText(Format("{0}/{1}", channel.now_cnt, channel.total_cnt));
}

void ArchiveChannelSlotItem::Open() { CArchiveCanvasManager::Instance()->ClickChannel(InfoData.z); }

} // namespace game
