/*
 * Keeps the photo and set tables beside the server's record for each set, and joins both with the
 * player's inventory to say what a photo still lacks. The loaders parse the rows first and swap
 * the results in through CDataManager::Publish. The server's state arrives as a whole list from
 * SendPacket_Album_Top; later answers replace one set's record through ReplaceTop and then refresh
 * the marks on the album screen. A snapshot that completes a set also leaves its id in
 * _ShowSetFxList, which IsShowFxSetReward takes out again.
 */
#include "game/collections/album/photo_album_manager.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "game/app/helpers/extensions.h"
#include "game/cards/card_management_manager.h"
#include "game/collections/album/photo_album_canvas_manager.h"
#include "game/collections/album/photo_view_object_ui.h"
#include "game/collections/packets.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_manager.h"
#include "game/data/tables/numbered_columns.h"
#include "game/data/tables/read_rows.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/screens/foreground_download.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/alram_manager.h"
#include <algorithm>

namespace game {
using Album = CPhotoAlbumManager;

DESCRIBE(PhotoAlbumData, Record, FIELD(Index), FIELD(Name, "PhotoName"), FIELD(ImageType, "PhotoImageType"), FIELD(Image, "PhotoImage"),
         FIELD(ImageThum, "PhotoImage_Thumb"), FIELD(RewardType), FIELD(RewardID), FIELD(RewardVol));
DESCRIBE(PhotoAlbumSetData, Record, FIELD(Index), FIELD(SetName), FIELD(TabInfo), FIELD(GridLayout), FIELD(RewardType), FIELD(RewardID),
         FIELD(RewardVol), FIELD(PhotoID, "PhotoID{0}"));

// NeedItem has no entry in the description above; it is filled here from pairs of numbered
// columns. Pairs without a card or with a count below 1 are dropped and the rest close up: if
// ItemID1 is 0 and ItemID2 is 501 with a count of 2, that need lands at index 0.
static Album::Photo PhotoOf(DataRow row) {
    auto photo = row.As<PhotoAlbumData>();
    for (int n = 1; n <= CSysDefines::MAX_PHOTOALBUM_NEED_COUNT; ++n) {
        stNeedItem need{row.Long(Format("ItemID{0}", n)), row.Int(Format("NeedItemCount{0}", n))};
        if (need.NeedItemId > 0 && need.NeedItemCount >= 1) photo.NeedItem.push_back(need);
    }
    return std::make_shared<PhotoAlbumData>(std::move(photo));
}

template <class F> static Album::Set FindSet(F isIt) {
    auto found = std::ranges::find_if(Album::GetAlbumSetDatas(), isIt);
    return found == Album::GetAlbumSetDatas().end() ? nullptr : *found;
}

static int TabOf(const Album::Set& set) { return set ? set->TabInfo : 0; }

// Skips empty places and ids without a photo row, so a position in the result is not a place in
// the set: PhotoID 0, 7, 9 with no row for 9 yields photo 7 alone.
static void AppendPhotos(const PhotoAlbumSetData& set, std::vector<ListedPhoto>& photos) {
    for (long id : set.PhotoID)
        if (Album::Photo photo = id > 0 ? Album::GetAlbumData(id) : nullptr) photos.push_back({set.Index, photo});
}

static void RefreshNewMarks() {
    if (Ref<PhotoAlbumCanvasManager> screen = PhotoAlbumCanvasManager::Instance()) screen->CheckViewIconNewMark();
}

PhotoAlbumsRewardException::PhotoAlbumsRewardException(bool isSetReward, int errorCode)
    : runtime_error(Format("Error {0}: {1}", isSetReward ? "Photo album set" : "Photo album", errorCode)),
      IsSetReward(isSetReward),
      ErrorCode(errorCode) {}

// The tables.

void Album::LoadPhotoAlbumTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_PHOTOALBUM);
    if (!table) return;
    std::vector<Photo> photos;
    for (DataRow row : *table) photos.push_back(PhotoOf(row));
    CDataManager::Publish([photos] {
        Album& self = Instance();
        self._dicPhtoAlbum.Clear();
        for (const Photo& photo : photos) {
            for (const stNeedItem& need : photo->NeedItem)
                CExtensions::AddItem<long>(self._dicCardPhotoalbum[need.NeedItemId], photo->Index);
            if (!self._dicPhtoAlbum.Has(photo->Index)) self._dicPhtoAlbum[photo->Index] = photo;
        }
    });
}

void Album::LoadPhotoAlbumSetTable() {
    auto table = CDataManager::GetTable(EDataDefine::DATA_PHOTOALBUM_SET);
    if (!table) return;
    std::vector<Set> sets;
    // A set switched off here is found by no set lookup, and a photo that belongs only to such
    // sets gets tab 0.
    for (DataRow row : *table)
        if (row.Int("List_OnOff") != 0) sets.push_back(RecordOf<Set>(row));
    CDataManager::Publish([sets] { Instance()._listPhtoAlbumSet = sets; });
}

Album::Photo Album::GetAlbumData(long photoId) {
    const Photo* photo = Instance()._dicPhtoAlbum.Find(photoId);
    return photo ? *photo : nullptr;
}

std::vector<Album::Photo> Album::GetAlbumDataList() {
    std::vector<Photo> photos;
    for (const auto& [id, photo] : Instance()._dicPhtoAlbum) photos.push_back(photo);
    return photos;
}

Album::Set Album::GetAlbumSetData(int tab) {
    return FindSet([tab](const Set& set) { return set->TabInfo == tab; });
}

Album::Set Album::GetAlbumSetDataInfo(long setId) {
    return FindSet([setId](const Set& set) { return set->Index == setId; });
}

int Album::GetAlbumSetTabIndex(long setId) { return TabOf(GetAlbumSetDataInfo(setId)); }

int Album::GetAlbumTabIndexForPhoto(long photoId) {
    return TabOf(FindSet([photoId](const Set& set) { return std::ranges::count(set->PhotoID, photoId) > 0; }));
}

std::vector<ListedPhoto> Album::GetDataList(int tab) {
    std::vector<ListedPhoto> photos;
    if (Set set = GetAlbumSetData(tab)) AppendPhotos(*set, photos);
    return photos;
}

std::vector<ListedPhoto> Album::GetDataList() {
    std::vector<ListedPhoto> photos;
    for (const Set& set : GetAlbumSetDatas()) AppendPhotos(*set, photos);
    return photos;
}

std::vector<long> Album::GetPhotoAlbumToMemberCard(long card) {
    const auto& photosByCard = Instance()._dicCardPhotoalbum;
    auto found = photosByCard.find(card);
    return found == photosByCard.end() ? std::vector<long>() : found->second;
}

bool Album::IsOpenPhotoAlbumCard(long card) {
    // A photo outside the shown sets gets 0 from TabOf, and no set is found for that number as
    // long as TabInfo starts at 1.
    auto isShown = [](long photo) { return bool(GetAlbumSetData(GetAlbumTabIndexForPhoto(photo))); };
    return std::ranges::any_of(GetPhotoAlbumToMemberCard(card), isShown);
}

// The server's state.

AlbumTop Album::GetAlbumTopSetData(long setId) {
    auto found = std::ranges::find(GetAlbumTopList(), setId, &AlbumTop::gdid);
    return found == GetAlbumTopList().end() ? AlbumTop() : *found;
}

int Album::GetAlbumTopData(long setId, long photoId) {
    if (setId == 0) return GetAlbumTopData(photoId);
    AlbumTop top = GetAlbumTopSetData(setId);
    const AlbumTopStatus* state = top.Find(photoId);
    return state ? state->status : PhotoNotTaken;
}

// The tables stay. IsWaitPacket has to be cleared, because a flag left over from before the
// restart would make reward taps do nothing.
void Album::OnRestart() {
    _listAlbumTop.clear();
    _ShowSetFxList.clear();
    IsWaitPacket = false;
}

int Album::GetAlbumTopData(long photoId) {
    for (const AlbumTop& top : GetAlbumTopList())
        if (const AlbumTopStatus* state = top.Find(photoId)) return state->status;
    return PhotoNotTaken;
}

// Asking uses the entry up: erase removes the id and reports how many it removed. Call it only
// where the effect will start.
bool Album::IsShowFxSetReward(long setId) { return std::erase(Instance()._ShowSetFxList, setId) > 0; }

// Searches by the set that was asked for, not by top.gdid, and leaves the list alone without a
// match. The snapshot then adds the record itself, while the reward request drops it.
bool Album::ReplaceTop(long setId, const AlbumTop& top) {
    auto stored = std::ranges::find(_listAlbumTop, setId, &AlbumTop::gdid);
    if (stored == _listAlbumTop.end()) return false;
    *stored = top;
    return true;
}

// The player's cards.

long Album::GetCountedCard(long neededCard) {
    Ref<CMemberCardItem> owned = CardManagementManager::FindFinalCard(neededCard);
    return owned ? owned->GetItemID() : neededCard;
}

// For display only: the represent setting can pick another card id than the one under which copies
// and locks are counted.
long Album::GetShownCard(long neededCard) {
    Ref<CMemberCardItem> owned = CardManagementManager::FindFinalCard(neededCard);
    return owned ? CardManagementManager::GetRepresentCardIndex(*owned, owned->represent) : neededCard;
}

// With 5 copies, 3 locked in all and 1 of those for this photo, lockedElsewhere is 2 and free is
// 3, so 2 may be used. The photo's own locks thus count as available to it.
int Album::GetUsableCardCount(long neededCard, long photoId) {
    constexpr long AllPhotos = 0;
    long card = GetCountedCard(neededCard);
    int lockedElsewhere =
        CInventoryManager::GetMemberCardLockCount(AllPhotos, card) - CInventoryManager::GetMemberCardLockCount(photoId, card);
    int free = CInventoryManager::GetItemStackCount(ITEM_TYPE::MEMBER_CARD, card) - lockedElsewhere;
    // One copy is held back only while some are free: 1 becomes 0, but 0 or -1 is passed on
    // unchanged.
    return free > 0 ? free - 1 : free;
}

// Each need counts up to its own amount, so a surplus of one card cannot make up for another:
// needs of 2 and 3 with 5 and 1 usable copies give (2 + 1) / 5, or 0.6. Full cover makes both sums
// equal and the result exactly 1, which the slots test with >= 1. Negative usable counts are added
// as they are, so the result can fall below 0.
float Album::CollectRate(const PhotoAlbumData& photo) {
    int covered = 0, needed = 0;
    for (const stNeedItem& need : photo.NeedItem) {
        needed += need.NeedItemCount;
        if (!CInventoryManager::GetItem(ITEM_TYPE::MEMBER_CARD, need.NeedItemId)) continue;
        covered += std::min(need.NeedItemCount, GetUsableCardCount(need.NeedItemId, photo.Index));
    }
    return DivideOrZero(float(covered), float(needed));
}

// Downloads.

std::string Album::GetDownloadTag(REWARD_TYPE type, long id) {
    switch (type) {
        case REWARD_TYPE::MOBILE_EVENT: return Format("mobile_event/id/{0}", id);
        case REWARD_TYPE::CUTSCENE_STORY:
        case REWARD_TYPE::PICTURE: return Format("resources/id/{0}", id);
        default: return "";
    }
}

// Both early exits come before the player is asked, so nobody is prompted for files that are
// present or for a tag that lists none.
Async<> Album::DownloadResourcesByTag(std::string tag, std::string title) {
    if (co_await UpdaterFactory::GetResourceFileUpdater().HasLocalResourceByTagAsObservable(tag)) co_return;
    DownloadList files = co_await UpdaterFactory::GetResourceFileUpdater().GetResourcesListByTagAsObservable(tag);
    if (!files.empty()) co_await AskAndDownload(title, tag, files);
}

Async<> Album::DownloadRewardResources(REWARD_TYPE type, long id, std::string title) {
    std::string tag = GetDownloadTag(type, id);
    return tag.empty() ? Async<>() : DownloadResourcesByTag(tag, title);
}

// Requests.

Async<> Album::SendPacket_Album_Top() {
    co_await Outlive();
    CS_ALBUM_TOP request;
    auto answer = co_await Send(request);
    if (answer) Instance()._listAlbumTop = answer->list;
}

Async<bool> Album::SendPacket_Album_SnapShot(long setId, long photoId) {
    co_await Outlive();
    CS_ALBUM_SNAPSHOT request{.gdid = setId, .idx = photoId};
    auto answer = co_await Send<SC_ALBUM_SNAPSHOT>(PACKET_ID::ALBUM_SNAPSHOT, request);
    if (!answer) co_return false;
    Album& self = Instance();
    const AlbumTop& top = answer->cur;
    // A set with no stored record gets one here and queues no effect. Only a replaced record that
    // is now complete and unrewarded queues it, once for the IsShowFxSetReward call that follows.
    if (!self.ReplaceTop(setId, top)) self._listAlbumTop.push_back(top);
    else if (top.IsComplete() && top.gdid > 0 && top.rewarded == 0) CExtensions::AddItem<long>(self._ShowSetFxList, top.gdid);
    CorvaneLog::SendCorvaneLog_PhotoSnapshot(&answer.Reward);
    RefreshNewMarks();
    co_return true;
}

Async<Album::Alarm> Album::SendPacket_Album_Reward(long setId, long photoId) { return RequestReward(setId, photoId); }

Async<Album::Alarm> Album::SendPacket_Album_Set_Reward(long setId) { return RequestReward(setId, std::nullopt); }

// Asks for a photo's reward or, without a photo, for the set's. The two answers have the same form.
static Async<Json> SendRewardRequest(long setId, std::optional<long> photoId) {
    // Clears the flag on each way out, an exception included; otherwise one refusal would go on
    // blocking reward taps.
    ScopedValue waiting(Album::Instance().IsWaitPacket, true, false);
    CS_ALBUM_SNAPSHOT forPhoto{.gdid = setId, .idx = photoId.value_or(0)};
    CS_ALBUM_SET_REWARD forSet{.gdid = setId};
    try {
        // A photo's reward reuses the snapshot's request body, so the packet id has to be given to
        // tell the two apart. The idx of 0 that stands in for a missing photo is never sent.
        if (photoId) co_return (co_await Send(PACKET_ID::ALBUM_REWARD, forPhoto)).Data;
        co_return (co_await Send(forSet)).Data;
    } catch (const PacketException& refusal) {
        // No photo id means that the set's reward was refused.
        throw PhotoAlbumsRewardException(!photoId, int(refusal.ErrorCode));
    }
}

Async<Album::Alarm> Album::RequestReward(long setId, std::optional<long> photoId) {
    co_await Outlive();
    Json answer = co_await SendRewardRequest(setId, photoId);
    CorvaneLog::SendCorvaneLog_PhotoAlbumReward();
    Json album = answer[AnswerKeys::STR_RESP_ALBUM];
    // Nothing below runs without the album part, so the stored record stays as it was.
    if (!album) co_await End();
    Instance().ReplaceTop(setId, album.As<SC_ALBUM_SET_REWARD>().cur);
    // Done only for a set's reward, and after ReplaceTop so that the view can read the new record.
    if (Ref<PhotoViewObjectUI> view = PhotoViewObjectUI::Instance(); view && !photoId) view->UpdateUI();
    RefreshNewMarks();
    co_return answer[AnswerKeys::STR_RESP_ALARM].As<AlramData>().mobile;
}

} // namespace game
