#include "game/collections/album/album_rewards.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/tables/mobile_data_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/settings/alram_manager.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {
using enum REWARD_TYPE;

long PlayableRewardId(REWARD_TYPE type, long rewardId) {
    if (type != MOBILE_EVENT) return rewardId;
    return CMobileDataManager::GetMobileDataByIndex(rewardId).Index;
}

Async<bool> TryDownloadReward(REWARD_TYPE type, long id, std::string title) {
    try {
        co_await CPhotoAlbumManager::DownloadRewardResources(type, id, title);
        co_return true;
    } catch (const UserCancelException&) {
        // The reward stays received, and its button plays it later.
    } catch (const NotEnoughFreeSpaceException&) {
        CPopupManager::NotEnoughFreeSpace();
    } catch (const FileDownloadException&) {
        CPopupManager::Alert("Download_UI_015");
    }
    co_return false;
}

void PlayReceivedGoods(REWARD_TYPE type, long id, long amount) {
    if (RewardIconName(type).empty()) PlayRewardEntries({{type, id, amount}});
}

void PresentPhoneReward(const CPhotoAlbumManager::Alarm& alarm) {
    if (alarm) return CAlramManager::SetMobileAlarm(*alarm);
    CMobileManager::Instance().DirectParam = MobileParam{.mobiletype = MOBILE_TYPE::SNS};
    NavigationManager::GotoContent(CUIId::MOBILE);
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

std::string RewardIconName(REWARD_TYPE type) {
    switch (type) {
        case CUTSCENE_STORY: return "Cut";
        case PICTURE: return "Video";
        case MOBILE_EVENT: return "SNS";
        default: return "";
    }
}

void ShowRewardIcon(const Object& button, REWARD_TYPE type) {
    for (REWARD_TYPE kind : {CUTSCENE_STORY, PICTURE, MOBILE_EVENT}) button.Find(RewardIconName(kind))->SetActive(kind == type);
}

} // namespace game
