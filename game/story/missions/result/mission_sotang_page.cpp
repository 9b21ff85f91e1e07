/*
 * Shows what a sweep has brought, with one row of rewards for each play. CurrentType steers the
 * page and has to be set before Init: only RESULT builds rows, while PREVIEW waits for Ok to
 * switch to RESULT on the same page. The rows are created inactive and then revealed by
 * ShowResultCoroutine, which brings the buttons back at the end. The pace is shared through
 * currentInterval, which OnFrame shortens on a touch.
 */
#include "game/story/missions/result/mission_sotang_page.h"
#include "engine/core/async.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/items/item.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/player/level_exp_panel_control.h"
#include "game/shared_ui/player/popup_reward_costume.h"
#include "game/story/current_play.h"
#include "game/story/main_stream_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/result/mission_reward_preview_panel.h"
#include "game/story/missions/widgets/mission_friendly_control.h"
#include "game/story/missions/widgets/mission_ui.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/widgets/simple_container.h"

namespace game {

DESCRIBE(MissionSotangPage, BaseMissionSubPage, FIELD(TitleText, "SafeArea/Title/Text"), FIELD(UserInfoPanel, "SafeArea/Gains/Exp"),
         FIELD(FriendlyPanel, "SafeArea/Gains/Friendly"), FIELD(Scroll, "SafeArea/Plays"), FIELD(host, "SafeArea/Plays/Page/Host"),
         FIELD(BtnLayout, "SafeArea/Bottom"), FIELD(OkButton, "SafeArea/Bottom/Ok"), FIELD(RetryButton, "SafeArea/Bottom/Retry"),
         FIELD(Tween_list), FIELD(fastInterval), FIELD(interval));

void MissionSotangPage::OnWake() {
    OkButton->Bind(this, &Self::OnOk);
    RetryButton->Bind(this, &Self::OnRetry);
}

// One touch is enough: the fast interval stays until ShowRewards sets the normal one again.
void MissionSotangPage::OnFrame() {
    if (CurrentType == SOTANG_TYPE::RESULT && !Input::Fingers().empty()) currentInterval = fastInterval;
}

void MissionSotangPage::Init(int) {
    const MissionPlayState& play = CurrentPlayState();
    CloseTooltips();
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    // A single row is quick, so its buttons may stand from the start. From two rows on they wait
    // for the end of ShowResultCoroutine.
    BtnLayout->SetActive(play.GetRewards().size() < 2);
    bool hasIntimacy = !play.IntimacyReward.empty();
    // The experience gain is started while its panel is active, even if intimacy then takes its
    // place. OnOk and OnRetry wait for this panel's Finish in both cases.
    UserInfoPanel->SetActive(true);
    PlayExpGain(*UserInfoPanel);
    UserInfoPanel->SetActive(!hasIntimacy);
    FriendlyPanel->SetActive(hasIntimacy);
    if (hasIntimacy) FriendlyPanel->ShowGainOfPlay();
    ShowRewards();
    for (Ref<Object> object : Tween_list) GameObjectHelperUtils::PlayAllAnimation(object);
}

void MissionSotangPage::ShowResult() {
    CurrentType = SOTANG_TYPE::RESULT;
    BtnLayout->SetActive(false);
    ShowRewards();
}

void MissionSotangPage::ShowTitle() {
    if (IsSecondSeason()) TitleText->SetText(AnotherTwoMissionManager::Instance().Current.Data->GetTitle());
    else TitleText->SetText(MissionManager::Instance().Current.Data->GetTitle());
}

void MissionSotangPage::ShowRewards() {
    // Undoes the hurry of an earlier touch, so that new rows start at the normal pace.
    currentInterval = interval;
    Scroll->Init();
    // In the other states the list stays empty, and host and the buttons are left as they are.
    if (CurrentType != SOTANG_TYPE::RESULT) return;
    int number = 0;
    for (const MissionRewardStruct& rewards : CurrentPlayState().GetRewards()) {
        Ref<Object> row = Scroll->CreateAndGetNewItem();
        Ref<MissionRewardPreviewPanel> panel = row->InChildren<MissionRewardPreviewPanel>(true);
        panel->SetData(rewards);
        panel->SetText(GetStringFormat("Common_Challenge_Count", ++number));
        // The row stays hidden until its turn in ShowResultCoroutine.
        row->SetActive(false);
        Scroll->AddItem(row);
    }
    constexpr int MostPlaysAboveHost = 2; // Below more rows there is no room.
    // Two rows still leave host visible; a third hides it.
    host->SetActive(number <= MostPlaysAboveHost);
    RunWhileShown(ShowResultCoroutine());
}

// A row takes one and a half intervals: 0.75 seconds at the default 0.5, and 0.15 at the fast 0.1.
// The interval is read anew for each wait, so a touch speeds up the waits that follow.
Async<> MissionSotangPage::ShowResultCoroutine() {
    std::vector<Ref<Object>> rows = Scroll->GetItemList();
    for (Ref<Object> row : rows) {
        row->SetActive(true);
        CSoundManager::PlayEffect(SE_Get_Item);
        co_await Seconds(currentInterval / 2);
        GameObjectHelperUtils::PlayAllAnimation(row);
        co_await Seconds(currentInterval);
    }
    BtnLayout->SetActive(true);
}

Async<> MissionSotangPage::OnOk() {
    CSoundManager::PlayTouchSound();
    // In PREVIEW, Ok shows the rows instead of leaving; in STATE_NONE it does nothing beyond the
    // sound.
    if (CurrentType != SOTANG_TYPE::RESULT) {
        if (CurrentType == SOTANG_TYPE::PREVIEW) ShowResult();
        co_return;
    }
    CloseTooltips();
    co_await UserInfoPanel->Finish();
    // The costume popup has to be answered before the page closes. Only the first costume is
    // announced.
    if (const auto& costumes = CurrentPlayState().GetCostums(); !costumes.empty())
        co_await PlayerPopups::ShowPopupRewardCostume(costumes.front().get())->Answer();
    Close();
    CMainStreamManager::EnableMapUI();
}

Async<> MissionSotangPage::OnRetry() {
    CSoundManager::PlayTouchSound();
    co_await UserInfoPanel->Finish();
    co_await ReturnToEntryPage();
}

} // namespace game
