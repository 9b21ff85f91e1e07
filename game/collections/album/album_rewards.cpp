/*
 * Carries a reward from the table row to the player. PresentReward claims it if it is new, plays
 * the effect of plain goods, downloads its files, and then announces a phone event or returns a
 * film to play. On a replay the claim is skipped, but the download and what follows it still run.
 * The icon names at the end also decide which rewards count as plain goods.
 */
#include "game/collections/album/album_rewards.h"
#include "engine/text/format.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/album/popup_album_big_screen.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/mobile_data_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/shown_popup.h"

namespace game {
using enum REWARD_TYPE;

namespace {
using Album = CPhotoAlbumManager;

struct AlbumReward {
    REWARD_TYPE Type;
    long Id = 0;
    long Amount = 0;
    // The download question names it so.
    std::string Title;
};

// Declined and Failed are kept apart because a failed download can still lead to an announced
// phone event, and a declined one cannot.
enum class Download { Complete, Declined, Failed };

} // namespace

static AlbumReward RewardOf(long setId, long photoId) {
    if (photoId != RewardOfSet) {
        Album::Photo photo = Album::GetAlbumData(photoId);
        return {photo->RewardType, photo->RewardID, photo->RewardVol, GetString(photo->Name)};
    }
    Album::Set set = Album::GetAlbumSetDataInfo(setId);
    // A set on tab 3 gets the album's title followed by " #3".
    return {set->RewardType, set->RewardID, set->RewardVol, Format("{0} #{1}", GetString("PhotoAlbum_UI_Title"), set->TabInfo)};
}

// Returns the id under which a reward is downloaded and played. That of an unknown phone event is 0.
static long PlayableRewardId(const AlbumReward& reward) {
    if (reward.Type != MOBILE_EVENT) return reward.Id;
    return CMobileDataManager::GetMobileDataByIndex(reward.Id).Index;
}

// The player has been told of a failure.
static Async<Download> TryDownloadReward(REWARD_TYPE type, long id, std::string title) {
    // The two failures fall through to the last line after their message. Any other exception
    // passes on to the caller.
    try {
        co_await Album::DownloadRewardResources(type, id, title);
        co_return Download::Complete;
    } catch (const UserCancelException&) {
        co_return Download::Declined; // The reward stays received, and its button plays it later.
    } catch (const NotEnoughFreeSpaceException&) {
        DownloadPopups::NotEnoughFreeSpace();
    } catch (const FileDownloadException&) {
        CPopupManager::Alert("Download_UI_015");
    }
    co_return Download::Failed;
}

// Announces the phone events. Without any, the player goes to the phone's feed.
static void PresentPhoneReward(const Album::Alarm& alarm) {
    // There is an alarm only after a claim in this call. A replayed phone event therefore takes
    // the way to the feed below.
    if (alarm) return CAlramManager::SetMobileAlarm(*alarm);
    // Set before the navigation, so that the phone finds it when it opens.
    CMobileManager::Instance().DirectParam = MobileParam{.mobiletype = MOBILE_TYPE::SNS};
    NavigationManager::GotoContent(CUIId::MOBILE);
    if (Ref<PopupAlbumBigScreen> photo = ShownPopup<PopupAlbumBigScreen>()) photo->OnClickBack();
}

Async<long> PresentReward(long setId, long photoId, bool isFirstTime, Callback onClaimed) {
    AlbumReward reward = RewardOf(setId, photoId);
    Album::Alarm alarm;
    if (isFirstTime) {
        try {
            alarm = co_await (photoId == RewardOfSet ? Album::SendPacket_Album_Set_Reward(setId)
                                                     : Album::SendPacket_Album_Reward(setId, photoId));
        } catch (const PhotoAlbumsRewardException&) {
            // A refused claim ends the whole presentation: onClaimed is not called and nothing is
            // downloaded.
            co_return 0;
        }
        // Called before the download, so that the owner learns of the claim even if the player
        // declines the files or they fail.
        onClaimed();
        // ITEM has no icon name, so its entry is played. PICTURE gives "Video" and is left to the
        // steps below.
        bool isGoods = RewardIconName(reward.Type).empty(); // The other kinds have a presentation of their own.
        if (isGoods) PlayRewardEntries({{reward.Type, reward.Id, reward.Amount}});
    }
    long id = PlayableRewardId(reward);
    Download download = co_await TryDownloadReward(reward.Type, id, reward.Title);
    bool isComplete = download == Download::Complete;
    // CAlramManager announces an event once it has fetched what could not be downloaded here.
    bool isAnnounced = isComplete || (download == Download::Failed && alarm);
    if (reward.Type == MOBILE_EVENT && isAnnounced) PresentPhoneReward(alarm);
    // A film is returned only when its files are complete. For every other kind the result is 0,
    // even after a success.
    if (!isComplete || reward.Type != PICTURE) co_return 0;
    co_return id;
}

std::string RewardAnimatorState(REWARD_TYPE type, std::string otherwise) {
    switch (type) {
        case CUTSCENE_STORY: return "Fx_Play01";
        case ITEM: return "Fx_Play02";
        case PICTURE: return "Fx_Play03";
        case MOBILE_EVENT: return "Fx_Play04";
        default: return otherwise;
    }
}

// Giving another kind a name here also stops PresentReward from playing its entry, and
// ShowRewardIcon needs the kind in its own list.
std::string RewardIconName(REWARD_TYPE type) {
    switch (type) {
        case CUTSCENE_STORY: return "Cut";
        case PICTURE: return "Video";
        case MOBILE_EVENT: return "SNS";
        default: return "";
    }
}

void ShowRewardIcon(const Object& button, REWARD_TYPE type) {
    // The button must have all three children. A kind without an icon, such as ITEM, hides them
    // all.
    for (REWARD_TYPE kind : {CUTSCENE_STORY, PICTURE, MOBILE_EVENT}) button.Find(RewardIconName(kind))->SetActive(kind == type);
}

} // namespace game
