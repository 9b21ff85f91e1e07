/*
 * Adapts the common mission enter page to event stages: their price, limits, requests and colours.
 * Two managers supply the data. EventStageMissionManager holds the stage's price, play counts and
 * texts, while the chosen cards and the number of sweeps live in the story's play state in
 * MissionManager. CurrentTerms gathers the conditions, and the button methods read them again at
 * each redraw. CountSweeps has to run before SetSotangButton, which shows the number it leaves.
 */
#include "game/story/event/event_stage_mission_enter_page.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/common/types/ids.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/log_codes.h"
#include "game/shared_ui/helpers/shortage_notices.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/story/missions/mission_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/mission_play_data.h"
#include "game/story/missions/widgets/mission_start_button_control.h"
#include "game/story/missions/widgets/star_score_control.h"
#include <algorithm>

namespace game {

DESCRIBE(EventStageMissionEnterPage, MissionEnterPage, FIELD(m_Image_MissionIcon, "SafeArea/Heading/Number/Icon"));

// Returns a separate copy at each call, so changing the result does not change the stage.
static SC_EVENT_STAGE_CHAPTER_PLAYDATA Mission() { return EventStageMissionManager::GetEventStageCurrentData(); }

static bool CostsActionPoints() { return REWARD_TYPE(Mission().coin_type) == REWARD_TYPE::AP; }

// A coin type other than action points is measured by the event money.
static long MoneyOwned() {
    return CostsActionPoints() ? long(CPlayer::Instance().AP) : EventStageMissionManager::Instance().CurretEventMoney;
}

// Returns the picture of what a play is paid in, or -1 for the layout's action points.
static long CostIcon() {
    if (CostsActionPoints()) return -1;
    auto item = CItemManager::GetItemInfo(REWARD_TYPE(Mission().coin_type), Mission().coin_id);
    // An item that is not known falls back to the event's own icon, which needs a stored event.
    return item ? item->ResourceID : EventStageMissionManager::Instance().MissionEventStageData.value().icon;
}

// A cost of 0 appears only if showsZero is set.
static void ShowCost(MissionStartButtonControl& button, int cost, bool showsZero) {
    button.SetUseMoneyIcon(CostIcon());
    button.SetFeather(cost, cost > 0 || showsZero);
}

// A limited mission that is free shows no cost.
static bool IsUnlimited() { return Mission().play_limit == 0; }

MissionEnterPage::Terms EventStageMissionEnterPage::CurrentTerms() const {
    SC_EVENT_STAGE_CHAPTER_PLAYDATA mission = Mission();
    const auto& event = EventStageMissionManager::Instance().MissionEventStageData;
    // An event without a reset time, or no event, gives 0 seconds and is not out of date.
    bool resetsDaily = event && event->reset_time > 0;
    // A play_limit of 0 means unlimited plays, so neither a limit nor a count of plays left is
    // shown. A sweep is offered only when auto1 is exactly 1.
    return {.playCost = mission.coin_value,
            .startCost = mission.coin_value,
            .dailyLimit = mission.play_limit,
            .playsToday = mission.cnt,
            .secondsToReset = resetsDaily ? EventStageMissionManager::SecondsToReset() : 0,
            .isLimited = mission.play_limit != 0,
            .showsPlaysLeft = mission.play_limit != 0,
            .offersSweep = mission.auto1 == 1,
            .isOutOfDate = resetsDaily && EventStageMissionManager::HavePlaysReset(),
            .costsActionPoints = CostsActionPoints()};
}

void EventStageMissionEnterPage::BeginPlay() {
    MissionPlayData& play = MissionManager::Instance().Current;
    play.Init_EventStage();
    play.Selected_Cards.clear();
    // Branches count from 1 and the map's stages from 0, so branch 3 becomes index 2. Branch 1 and
    // lower leave the index as it was.
    if (play.Data->Mission_Branch > 1) EventStageMissionManager::Instance().CurrentMapStageIndex = play.Data->Mission_Branch - 1;
}

// Does the work of BeginAttempt, which would log the mission as a member or group story. The
// mission must be set, and the member is fixed.
void EventStageMissionEnterPage::LogEntry() {
    const MissionData& mission = *MissionManager::Instance().Current.Data;
    MissionManager::MakeGameKey();
    CorvaneLog::SendCorvaneLog_Mission_Start1(LogStageMode::EventStage, mission.Mission_Att, MEMBER_TYPE::MEMBER_QUELT,
                                              mission.Mission_ChapterNo, mission.Index);
}

// Only a dungeon shortens its sweep to what the action points pay for.
void EventStageMissionEnterPage::CountSweeps() {
    MissionPlayData& play = MissionManager::Instance().Current;
    play.InitSotangNumber();
    // Replaces the number just set: an auto_limit of 10 with 4 plays made leaves 6. The result can
    // fall below 0, which SetSotangButton evens out.
    if (!EventStageMissionManager::Instance().m_isDungeonStage) play.Sotang_Numbers = Mission().auto_limit - Mission().cnt;
}

Async<> EventStageMissionEnterPage::RequestStart() { return EventStageMissionManager::Mission_Start(); }

// The number of sweeps that the page passes is not used.
Async<> EventStageMissionEnterPage::RequestSweep(int) { return EventStageMissionManager::Mission_Auto(); }

Async<> EventStageMissionEnterPage::RequestPlayCounts() { return EventStageMissionManager::RefreshCurrentMission(); }

// Checks only a cost above 0 that is paid in items. Other prices pass here.
bool EventStageMissionEnterPage::CheckSweepPrice(int cost) {
    bool costsItems = cost > 0 && REWARD_TYPE(Mission().coin_type) == REWARD_TYPE::ITEM;
    return !costsItems || CheckItemPrice(Mission().coin_id, cost);
}

void EventStageMissionEnterPage::SetTitle() {
    ChapterNumText->SetText(std::to_string(Mission().seq));
    TitleText->SetText(GetString(Mission().title));
    StarScorePanel->SetStarScore(Mission().stars_max);
    ScoreText->SetNumber(Mission().score_max);

    std::optional<Color> color = EventColor(EVENT_STAGE_DATA_KEY::Event_Stage_List_Font_Color);
    // Without a colour the HUD, the icon and the texts keep their own.
    if (!color) return;
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->ChangeTitleColor(*color);
    m_Image_MissionIcon->SetColor(*color);
    for (Ref<Text> text : {ChapterNumText, TitleText, ScoreText, Find<Text>("SafeArea/Heading/Best/Label")}) text->SetColor(*color);
}

CONTENTS_TYPE EventStageMissionEnterPage::ContentsOf(SubPage face) const {
    return face == IntroFace ? CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION_ENTER : CONTENTS_TYPE::EVENT_STAGE_MAIN_MISSION_INFO;
}

void EventStageMissionEnterPage::ShowMissionInfo() {
    // The base page fills the panel first, and then only the decoration's colour is changed.
    MissionEnterPage::ShowMissionInfo();
    if (std::optional<Color> color = EventColor(EVENT_STAGE_DATA_KEY::Event_Stage_List_Font_Color_2))
        MissionInfoGameObject->Find("CenterInfoBox/ConceptArea/MissionConcept/DecoText")->Get<Text>()->SetColor(*color);
}

void EventStageMissionEnterPage::SetSotangButton() {
    // Keeps a negative count out of the label and the cost.
    int plays = std::max(MissionManager::Instance().Current.Sotang_Numbers, 0);
    SotangButton->SetActive(CurrentTerms().offersSweep);
    SotangButton->SetAble(plays > 0);
    SotangButton->SetLabel("Common_Challenge_Count", plays);
    // Shows the price of the whole sweep: 6 plays at 5 each show 30. A dungeon shows a cost of 0
    // as well, for instance when no sweep can be paid for.
    ShowCost(*SotangButton, plays * Mission().coin_value, IsUnlimited() || EventStageMissionManager::Instance().m_isDungeonStage);
}

void EventStageMissionEnterPage::SetStartButton() {
    // Runs first, since the lines below replace the button's state and cost.
    MissionEnterPage::SetStartButton();
    Terms terms = CurrentTerms();
    // Without a sweep the page uses a separate button that stands alone.
    Ref<MissionStartButtonControl> button = terms.offersSweep ? StartButton : StartButton_OnlyOne;
    // The player must own the price, and a limited mission must also have plays left.
    button->SetAble(MoneyOwned() >= terms.startCost && (!terms.isLimited || terms.HasPlaysLeft()));
    ShowCost(*button, terms.startCost, IsUnlimited());
}

Async<> EventStageMissionEnterPage::PlayConsumption(Ref<MissionStartButtonControl> button, int cost) {
    // Nothing is spent on a free play, so no animation runs.
    if (cost < 1) return {};
    // Set before the animation starts. A CostIcon of -1 leaves the layout's picture of action
    // points.
    if (CostIcon() >= 0) ResourceLookups::GetSprite(CostIcon(), button->Find<Image>("Fx_Feather_Consumption01/Cost/Icon"), false);
    return button->PlayConsumption(cost);
}

} // namespace game
