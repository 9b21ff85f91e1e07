// Reports completed achievements to the platform's game centre.
#include "engine/text/format.h"
#include "game/app/core/restart.h"
#include "game/net/packet/send.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/play_game_center_manager.h"
#include "game/quests/achievement_manager.h"
#include "game/quests/packets.h"
#include "game/sdk/session/channels/game_center.h"
#include "game/sdk/session/channels/google.h"
#include "game/settings/option_parameter.h"
#include "game/ui/canvas/network_loading.h"
#include <utility>

namespace game {

constexpr int GoogleChannel = CorvaneS::Google::CHANNEL_CODE, GameCenterChannel = CorvaneS::GameCenter::CHANNEL_CODE;
// Categories are numbered from 1, so this uploads 1 to 5.
constexpr int UploadedCategories = 5;
constexpr double UnlockDelay = 0.25, FullyDone = 100;

// Google is tried first, so it wins if both channels are linked. Without either, the result is
// empty and callers do nothing.
static std::optional<int> LinkedChannel() {
    for (int channel : {GoogleChannel, GameCenterChannel})
        if (CCorvaneSDK::IsExistChannelID(channel)) return channel;
    return std::nullopt;
}

// A number in place of the key means that the platform has no such achievement.
static bool IsPlatformKey(const std::string& key) {
    // "12" is a number and is rejected, as is an empty key, while "abc12" passes. A number too
    // large for an int, such as 99999999999, counts as a key.
    std::optional<long> number = ToInteger(key);
    return !key.empty() && !(number && std::in_range<int>(*number));
}

// Returns at once; the work goes on in a coroutine tied to the manager. Nothing starts for an
// empty list or without a linked channel.
void CAchievementManager::UnlockAchievement(std::vector<ACHIEVEDB> records) {
    if (records.empty()) return;
    if (std::optional<int> channel = LinkedChannel()) Instance().RunWhileAlive(Instance().UnlockAchievementAsObservable(records, *channel));
}

// Takes the records by value, because the coroutine may still run after the caller's list is gone.
Async<> CAchievementManager::UnlockAchievementAsObservable(std::vector<ACHIEVEDB> records, int channelCode) {
    std::vector<std::string> keys;
    for (const ACHIEVEDB& record : records) {
        const AchieveMissionData* row = CAchieveDataManager::GetMissionData(record.gdid);
        // Drops records that have no table row, are not completed yet or have no key on the
        // platform.
        if (row && record.IsCompleted() && IsPlatformKey(row->GetAchievementKey())) keys.push_back(row->GetAchievementKey());
    }
    // Leaves before the delay, so a category with nothing to report costs no waiting.
    if (keys.empty()) co_return;
    co_await RealSeconds(UnlockDelay);
    if (channelCode != GoogleChannel) co_return;
    for (const std::string& key : keys) Bramo_Assets::PlayGameCenterManager::UnlockAchievement(key, FullyDone);
}

Async<std::vector<ACHIEVEDB>> CAchievementManager::GetAchieveListByCategoryAsObservable(int cate) {
    CS_ACHIEVE_LIST request{.cate = cate};
    auto answer = co_await Send(request);
    co_return answer->list;
}

// Turns a failed request into false, so that one category's exception does not end the upload of
// the others.
Async<bool> CAchievementManager::UploadCategory(int cate, int channelCode) {
    std::vector<ACHIEVEDB> records;
    try {
        records = co_await GetAchieveListByCategoryAsObservable(cate);
    } catch (const PacketException&) {
        co_return false;
    }
    co_await UnlockAchievementAsObservable(records, channelCode);
    co_return true;
}

Async<bool> CAchievementManager::UploadAllCompletedAchievements(int channelCode) {
    // Lives until the coroutine ends, so the indicator covers the requests and the unlocking
    // alike.
    NetworkLoading indicator;
    std::vector<Async<bool>> uploads;
    for (int cate = 1; cate <= UploadedCategories; ++cate) uploads.push_back(UploadCategory(cate, channelCode));
    // All uploads begin before the first is awaited, so the categories load side by side instead
    // of one after another.
    for (Async<bool>& upload : uploads) upload.Begin();
    bool isComplete = true;
    // Goes on awaiting after a failure, so every upload has finished when the result is returned.
    // A single false makes the whole result false.
    for (Async<bool>& upload : uploads)
        if (!co_await upload) isComplete = false;
    co_return isComplete;
}

// Success is remembered only if every category went through. After a partial failure the option
// stays as it was, and a later call can upload everything again.
Async<> CAchievementManager::Upload(int channelCode, bool remembersSuccess) {
    co_await Outlive();
    bool isComplete = co_await UploadAllCompletedAchievements(channelCode);
    if (isComplete && remembersSuccess) COptionParameter::IsUploadedAchievements(true);
}

// Does nothing once a full upload has been remembered, so it can be called repeatedly.
Async<> CAchievementManager::UploadAchievementsForConnnectChannel() {
    if (COptionParameter::IsUploadedAchievements()) co_return;
    if (std::optional<int> channel = LinkedChannel()) co_await Instance().Upload(*channel, true);
}

// Ignores channels other than the two game centres. With a live session it uploads at once but
// does not set the option. After the session has ended it clears the option, which makes
// UploadAchievementsForConnnectChannel run in full again.
void CAchievementManager::SetAchieveDataToLeaderBoard(int channelCode) {
    if (channelCode != GoogleChannel && channelCode != GameCenterChannel) return;
    // On the title the next player has not logged in yet, so the lobby uploads them.
    if (HasSessionEnded()) COptionParameter::IsUploadedAchievements(false);
    else Instance().RunWhileAlive(Instance().Upload(channelCode, false));
}

} // namespace game
