// The film that rewards all stars of a chapter of the second season.
#include "game/app/helpers/add_template.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/resource_manager.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/video_player_common.h"
#include "game/patch/lists/resource_updater.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/screens/foreground_download.h"
#include "game/scenario/scenario_string_manager.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/main_stream_manager.h"
#include "game/story/map/popups/popup_chapter_reward.h"
#include "game/story/missions/mission_reward_item_control.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include <utility>

namespace game {

// Ends quietly when there is no film to show: outside the second season, with a special reward of
// another type, or with an ID that has no resource data. Res is kept in a member because
// DownloadResources and PlayRewardMovie read it without checking it.
Async<> Popup_ChapterReward::PlayVideo() {
    if (!secondSeasonChapter || secondSeasonChapter->Special_RewardType != int(REWARD_TYPE::PICTURE)) co_return;
    Res = CResourceManager::GetRourceData(secondSeasonChapter->Special_RewardID);
    if (!Res) co_return;
    bool isPresent = CheckDownloadFile(Res.get());
    if (!isPresent) isPresent = co_await DownloadResources();
    if (isPresent) PlayRewardMovie();
}

// Its file.
bool Popup_ChapterReward::CheckDownloadFile(const CResourceData* film) {
    return film && UpdaterFactory::GetResourceFileUpdater().HasLocalResourceByTag(film->ToDownlodTag());
}

// Turns the result of the download into a bool. A std::runtime_error is reported and becomes
// false, so PlayVideo ends without playing; exceptions of other types pass on to the awaiting
// caller.
Async<bool> Popup_ChapterReward::DownloadResources() {
    try {
        co_await CheckResources(Res->ToDownlodTag(), GetString(secondSeasonChapter->Special_Reward_Title));
        co_return true;
    } catch (const std::runtime_error&) {
        ReportDownloadFailure(std::current_exception());
    }
    co_return false;
}

Async<> Popup_ChapterReward::CheckResources(std::string tag, std::string title) {
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    if (updater.HasLocalResourceByTag(tag)) return {};
    return AskAndDownload(title, tag, updater.GetResourcesListByTag(tag));
}

// Its playback.
void Popup_ChapterReward::PlayRewardMovie() {
    CScenarioStringManager::InitLoadRewardVideo();
    CScenarioStringManager::LoadRewardVideoData();
    CSoundManager::StopSound(SoundCategory::Background);
    CSoundManager::StopSound(SoundCategory::Effect);
    // The player goes on the popup layer because the next step deactivates this popup, and a child
    // would be hidden with it.
    if (!VideoPlayer) VideoPlayer = AddTemplate(CStaticCanvas::Instance()->PopupLayer, PlayerObject)->Get<VideoPlayer_Common>();
    SetActive(false);
    if (IsSecondSeason()) {
        HUDManager::Instance()->Hide();
        CMainStreamManager::HideMapUI(false, MAIN_STREAM_TYPE::Another_Two);
    }

    VideoPlayer_Common::Data request;
    request.VideoPath = Res->GetMoviePath();
    request.FileLocation = MediaPlace::Data;
    request.IsAutoPlay = true;
    request.UseController = true;
    request.UseSkipUI = false;
    request.OnBack = {this, &Popup_ChapterReward::OnBackPlayer};
    request.OnFinish = request.OnBack;
    VideoPlayer->Play(request);
}

// Undoes PlayRewardMovie: the player goes, the strings are released and the popup returns. HUD and
// map come back just for the second season, as they were hidden just for it. HideMapUI takes the
// wanted visibility, so true shows the map's controls again.
void Popup_ChapterReward::OnBackPlayer() {
    DestroyVideoObject();
    CScenarioStringManager::ReleaseStringData();
    SetActive(true);
    if (!IsSecondSeason()) return;
    CSoundManager::PlayEffect(effect_anotherstory_s2_stageopen02, Repeat::Loop);
    HUDManager::Instance()->Show(HUD_TYPE::SUB);
    HUDManager::Instance()->SetActiveContentTitle(true);
    CMainStreamManager::HideMapUI(true, MAIN_STREAM_TYPE::Another_Two);
    // The row indexes both lists, so rewards.tiers needs an entry for each row.
    for (int row = 0; row < int(rows.size()); ++row)
        for (Ref<MissionRewardItemControl> slot : SlotsOf(row)) {
            if (rewards.tiers[row].isTaken) slot->RewardReveived(); // Its mark went with the hidden popup.
            slot->RewardAniEnble(false);
        }
}

void Popup_ChapterReward::DestroyVideoObject() {
    // The member is emptied before the object is destroyed, so OnDestroy cannot destroy it again
    // and the next film gets a new player.
    if (VideoPlayer) std::exchange(VideoPlayer, {})->GetObject().Destroy();
    CSoundManager::PlayBGMSound(SoundLocationType::OST_022);
}

// The player lies on the popup layer, beside the popup.
void Popup_ChapterReward::OnDestroy() {
    // Covers a popup that is removed while the film runs; the player is no child of it and would
    // stay behind.
    if (VideoPlayer) VideoPlayer->GetObject().Destroy();
}

} // namespace game
