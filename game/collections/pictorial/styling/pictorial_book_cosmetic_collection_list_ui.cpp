/*
 * Lists the styling collections, claims their rewards and plays reward films. Initialize asks the
 * server for the list, and the answer is marked by member and then filtered and sorted into
 * collection_list, from which RowAt builds the rows. A claim updates that list and its row, then
 * shows the reward or starts the film. Release stops the request and the film, after which
 * Initialize can start afresh.
 */
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_collection_list_ui.h"
#include "engine/core/describe.h"
#include "engine/ui/list_view.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "game/collections/collection_widgets.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_collection_list_item.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "game/common/records/reward_db.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/sound_manager.h"
#include "game/media/video_player_common.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/screens/foreground_download.h"
#include "game/publisher/corvane_log.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/ui/canvas/static_canvas.h"

namespace game {
using CollectionListUI = PictorialBookCosmeticCollectionListUI;

DESCRIBE(PictorialBookCosmeticCollectionListUI, Component, FIELD(CollectionScroll, "ScrollView"), FIELD(videoTemplate));

// The reserved tag values are tested before the hashtag, since they choose by progress and match
// no NeedHashTagID.
static bool PassesFilter(const CosmeticCollectionData& collection, long groupId) {
    if (groupId <= TOTAL_TAG_INDEX) return true;
    if (groupId == COLLECTING_TAG_INDEX) return !IsComplete(collection);
    if (groupId == COMPLETE_TAG_INDEX) return IsComplete(collection);
    return collection.z.NeedHashTagID == groupId;
}

static bool CheckDownloadFile(const CResourceData& movie) {
    return UpdaterFactory::GetResourceFileUpdater().HasLocalResourceByTag(movie.ToDownlodTag());
}

// Asks the player, and downloads the movie's files. The download popup has no title.
static Async<> CheckResources(CResourceManager::Resource movie) {
    return CPhotoAlbumManager::DownloadResourcesByTag(movie->ToDownlodTag(), "");
}

void CollectionListUI::MarkMembers(Collections& collections) {
    for (CosmeticCollectionData& collection : collections) {
        std::vector<bool> flags;
        for (int member = int(MEMBER_TYPE::MEMBER_BEXO); member <= int(MEMBER_TYPE::MEMBER_GAVRO); ++member)
            flags.push_back(TakesPart(collection.z, MEMBER_TYPE(member)));
        bool isWholeGroup = std::count(flags.begin(), flags.end(), false) == 0;
        // Putting the group flag in front moves each member's flag to the index of its number. If
        // all seven take part, position 0 is true; with one missing it is false. The vector is
        // built anew each time, so marking the same list twice does no harm.
        flags.insert(flags.begin(), isWholeGroup);
        collection.IncludeEachMember = flags;
    }
}

CollectionListUI::Collections CollectionListUI::Select(Collections all, MEMBER_TYPE member, long groupId) {
    std::erase_if(all, [&](const CosmeticCollectionData& collection) {
        // MEMBER_QUELT lets every collection through, not just those in which the whole group
        // takes part.
        bool isOfMember = member == MEMBER_TYPE::MEMBER_QUELT || collection.IncludeEachMember.at(size_t(member));
        return !isOfMember || !PassesFilter(collection, groupId);
    });
    // In the descending order true comes before false: rewards to claim first, then finished
    // collections, then the rest by share. For example, 10/10 unclaimed comes before 10/10
    // claimed, then 7/10, then 3/10. Equal ones keep the order they arrived in.
    std::ranges::stable_sort(all, std::greater(), [](const CosmeticCollectionData& collection) {
        return std::tuple(IsComplete(collection) && !collection.rewarded, IsComplete(collection),
                          DivideOrZero(float(collection.value), float(collection.target)));
    });
    return all;
}

// The list.

void CollectionListUI::Initialize(Ref<PictorialBookCosmeticUI> page) {
    if (std::exchange(_bInitialize, true)) return;
    cosmetic_book_ui_instance = page;
    CollectionScroll->Bind(this, &Self::RowAt);
    // The request is kept in a field so that Release can stop it.
    request = RequestCollections();
}

Async<> CollectionListUI::RequestCollections() {
    // The flag is down while the answer is awaited, so opening the screen meanwhile sends no
    // second request. After a refusal it is up, and the next Open tries again.
    isListRefused = false;
    isListRefused = !co_await IsGranted(CCosmeticManager::ReqCosmeticCollectionList());
    if (isListRefused) co_return;
    MarkMembers(CCosmeticManager::Instance().collection_list);
    // This has to precede the filling, as ChangeCollectionList lists nothing until the scroll is
    // set up.
    CollectionScroll->SetCount(0);
    // A visible list is filled by the page's current member and tag. A hidden one is filled
    // without a filter, and Open applies the choice later.
    if (GetObject().IsActiveSelf()) Open();
    else ChangeCollectionList(MEMBER_TYPE::MEMBER_QUELT, NoStylingFilter);
}

void CollectionListUI::Open() {
    SetActive(true);
    // When RequestCollections itself calls Open, the flag is down, so the running request is not
    // replaced by a new one.
    if (isListRefused) request = RequestCollections();
    ChangeCollectionList(cosmetic_book_ui_instance->_eMemberType, cosmetic_book_ui_instance->GetHashOption());
}

// Until the server has answered, there is nothing to list.
void CollectionListUI::ChangeCollectionList(MEMBER_TYPE member, long groupId) {
    // Each filling gets a new number, by which the rows know that even an unchanged index may now
    // show another collection.
    ++refillCount;
    collection_list = CollectionScroll->IsSetUp() ? Select(CCosmeticManager::Instance().collection_list, member, groupId) : Collections();
    CollectCount count{int(std::ranges::count_if(collection_list, IsComplete)), int(collection_list.size())};
    // The count display is shared with the page's other views, so a filling in the background
    // leaves it alone.
    if (cosmetic_book_ui_instance->current_page == COLLECTION_PAGE_TYPE::COLLECTION_PAGE) cosmetic_book_ui_instance->SetCountInfo(count);
    if (CollectionScroll->IsSetUp()) RefillFromStart(*CollectionScroll, count.total);
}

Component* CollectionListUI::RowAt(int index) {
    if (index >= int(collection_list.size())) return nullptr;
    auto* entry = CollectionScroll->Take<PictorialBookCosmeticCollectionListItem>("Cosmetic_CollectionList");
    entry->Init(this);
    entry->SetData(collection_list[index], index, refillCount);
    return entry;
}

void CollectionListUI::ResetListView() {
    // This redraws without a new filling number, so the order stays and open rows remain open.
    if (CollectionScroll->IsSetUp()) CollectionScroll->Refresh();
}

void CollectionListUI::Release() {
    // Lowering the flag also keeps a download that ends later from starting its film.
    if (!std::exchange(_bInitialize, false)) return;
    request.Stop();
    CloseVideoPlayer();
    if (CollectionScroll->IsSetUp()) CollectionScroll->Reset();
    collection_list.clear();
}

// Rewards.

Async<> CollectionListUI::Claim(int index) {
    // The collection is copied because the list may be filled again during the wait, after which
    // neither the index nor a reference would be reliable. It is found again by its gdid.
    CosmeticCollectionData claimed = collection_list.at(index);
    if (!IsComplete(claimed) || claimed.rewarded) co_return;
    CSoundManager::PlayTouchSound();
    RewardDB reward;
    try {
        reward = co_await CCosmeticManager::ReqCosmeticCollectionReward(claimed.gdid);
    } catch (const PacketException&) {
        // Without an answer nothing is marked, so the reward can still be claimed from the row.
        co_return;
    }
    // The entry keeps its place until the next filling.
    if (auto listed = std::ranges::find(collection_list, claimed.gdid, &CosmeticCollectionData::gdid); listed != collection_list.end()) {
        // The filter and the sort are not run again here, so the row does not jump away under the
        // player's finger.
        listed->rewarded = true;
        if (Ref<Object> row = CollectionScroll->ShownRow(int(listed - collection_list.begin())))
            row->Get<PictorialBookCosmeticCollectionListItem>()->RefreshUI(*listed);
    }
    // The film runs on its own: the red dot and the log below do not wait for the download or for
    // the player's answer.
    if (HasMovieReward(claimed.z)) RunWhileAlive(DownloadResources(claimed.z.RewardID));
    else PlayReward(reward, RewardOrder::AsRecorded);
    CCosmeticManager::Instance().SetCollectionReddot();
    CorvaneLog::SendCorvaneLog_Cosmetic_CollectionReward(claimed.z.Index, claimed.z, &reward);
}

Async<> CollectionListUI::DownloadResources(long resourceId) {
    CResourceManager::Resource movie = CResourceManager::GetRourceData(resourceId);
    if (!movie) co_return;
    try {
        // Files that are already on the device are played without asking.
        if (!CheckDownloadFile(*movie)) co_await CheckResources(movie);
    } catch (const std::exception&) {
        ReportDownloadFailure(std::current_exception());
        co_return;
    }
    // The screen may have been released during the download, and a film should not start over
    // whatever is shown by then.
    if (_bInitialize) PlayRewardMovie(resourceId);
}

void CollectionListUI::PlayRewardMovie(long resourceId) {
    CScenarioStringManager::InitLoadRewardVideo(); // A story may have replaced them since the last film.
    CScenarioStringManager::LoadRewardVideoData();
    // The background music is silenced for the film, and CloseVideoPlayer brings it back.
    CSoundManager::StopSound(SoundCategory::Background);
    // The player is copied from the template when none exists. CloseVideoPlayer destroys it,
    // whether the film ends or the player goes back.
    if (!_videoPlayer) _videoPlayer = videoTemplate->Copy(CStaticCanvas::Instance()->PopupLayer, "RewardMovie")->Get<VideoPlayer_Common>();
    _videoPlayer->SetActive(true);
    _videoPlayer->Play({.VideoPath = CResourceManager::GetRourceData(resourceId)->GetMoviePath(),
                        .UseController = true,
                        .UseSkipUI = false,
                        .FileLocation = MediaPlace::Data,
                        .OnFinish = {this, &Self::CloseVideoPlayer},
                        .OnBack = {this, &Self::CloseVideoPlayer}});
}

void CollectionListUI::CloseVideoPlayer() {
    // Release calls this with or without a film. Without this check, leaving the list would start
    // the styling music each time.
    if (!_videoPlayer) return;
    DestroyVideoObject();
    CSoundManager::PlayBGMSound(SoundLocationType::STYLING);
}

// This is separate from CloseVideoPlayer so that OnDestroy can remove the player without starting
// any music. Clearing the reference makes a second call do nothing.
void CollectionListUI::DestroyVideoObject() {
    if (_videoPlayer) _videoPlayer->GetObject().Destroy();
    _videoPlayer = {};
}

// The player stands in the popup layer, which outlives this screen.
void CollectionListUI::OnDestroy() { DestroyVideoObject(); }

} // namespace game
