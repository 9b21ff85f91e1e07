/*
 * Runs the attendance, bingo, hot time and event stage features against scripted answers, and
 * checks what the popups show, which requests go out and what the managers hold afterwards. A test
 * usually puts data straight into a manager or scripts an answer, starts the work, lets the clock
 * run and then reads the widgets and the list of sent requests. Several managers are reached
 * through static calls or `Instance()`, so a test sets up the state it needs before it acts. Pure
 * calculations, such as ladder positions and reward amounts, are checked directly with small
 * tables of cases.
 */
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/add_template.h"
#include "game/app/system/defines.h"
#include "game/common/time_units.h"
#include "game/common/types/main_stream_type.h"
#include "game/events/attendance/attendance_slot.h"
#include "game/events/attendance/popup_attendance.h"
#include "game/events/attendance_data_manager.h"
#include "game/events/bingo/popup_bingo_manager.h"
#include "game/events/hottime/popup_hot_time_info.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/player/items/item.h"
#include "game/player/items/item_manager.h"
#include "game/settings/option_parameter.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/story/event/event_ladder.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/event_stage_popups.h"
#include "game/story/event/map/event_map_control.h"
#include "game/story/event/map/event_map_object_control.h"
#include "game/story/event/map/event_map_panel_control.h"
#include "game/story/map/wheel/circle_scroll_view_control.h"
#include "game/story/map/wheel/marker_helpers.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "tests/game/data_table_bytes.h"
#include "tests/game/scripted_server.h"
#include <set>

namespace game {
namespace {

// Adds a way to start asynchronous work and see whether it has finished. `Run` clears `ended`,
// starts the work on the stage manager and plays half a second, so `ended` may still be false
// afterwards if the work waits for a popup.
struct Events : ScriptedServer {
    void Run(Async<> work) {
        ended = false;
        stageManager.RunWhileAlive(Note(std::move(work), std::ref(ended)));
        Play(0.5);
    }

    // The wrapper is copied into the coroutine but still refers to the fixture's `ended`, so the
    // fixture must outlive the work. The flag is set only after `IsGranted` has come back.
    static Async<> Note(Async<> work, std::reference_wrapper<bool> done) {
        co_await IsGranted(std::move(work));
        done.get() = true;
    }

    // The top data of the day after `Board(1, 2, 0)` has been checked in.
    static constexpr const char* NextDaysBoard = R"({"main": {"attendance": [{"id": 1, "cnt": 2, "receive": 0, "info": [
        {"attendance_id": 1, "attendance_type": 2}, {"attendance_id": 1, "attendance_type": 2}, {"attendance_id": 1, "attendance_type": 2}]}]}})";

    // Builds a board of three days that all have the same kind. With `cnt` at 1 and `received` at
    // 0 the first day is already stamped and the second one is waiting to be taken.
    static AttendanceMainTopDB Board(long id, int kind, int received) {
        AttendanceMainTopDB board{.id = id, .cnt = 1, .receive = received};
        for (int day = 1; day <= 3; ++day) board.info.push_back({.day_value = day, .attendance_id = id, .attendance_type = kind});
        return board;
    }

    EventStageMissionManager& stageManager = EventStageMissionManager::Instance();
    bool ended = false;
};

// Of the five boards only the first two can be shown: kind 1 opens the popup of 7 days and kind 2
// the one of 28. The others are left out because of an unknown kind 9, a count past the last day,
// and a list without days.
TEST_F(Events, TheAttendanceChainShowsTheWeekFirstAndSkipsIncompleteBoards) {
    AttendanceMainTopDB pastItsEnd = Board(4, 2, 0);
    // Three of three days are counted, so no day is left to stamp although `receive` is 0.
    pastItsEnd.cnt = 3;
    AttendanceDataManager::SetAttendanceDB({Board(1, 1, 0), Board(2, 2, 0), Board(3, 9, 0), pastItsEnd, {.id = 5, .receive = 0}});
    Run(AttendanceDataManager::CheckAndShowAttendance(false));
    // The order of the types is part of the check. The first back key of each round comes before
    // the stamp has played and must leave the popup open; the second comes two seconds later and
    // closes it, which lets the chain go on to the next board.
    for (POPUP_TYPE type : {POPUP_TYPE::ATTENDANCE_POPUP_7, POPUP_TYPE::ATTENDANCE_POPUP_28}) {
        EXPECT_FALSE(ended);
        CPopupManager::BackKeyEvent();
        ASSERT_TRUE(CPopupManager::FindShowPopup(type)) << "it cannot be left before its stamp has played";
        Play(2);
        CPopupManager::BackKeyEvent();
        Play(0.3);
    }
    EXPECT_TRUE(ended);
    // One check-in goes out for each board shown, and none for the three that were skipped.
    EXPECT_EQ(std::ranges::count(sent, GET_ATTENDANCE), 2);
}

// No time is played between opening and reading, so a scale of 1 means that the stamp of the first
// day has its final size from the start and is not animated in again.
TEST_F(Events, TheStampsOfEarlierDaysLieStillWhenABoardOpens) {
    AttendanceDataManager::SetAttendanceDB({Board(1, 1, 0)});
    Ref<PoppupAttendance> board = EventPopups::ShowAttendancePopup(*AttendanceDataManager::FindBoard(1));
    Ref<Object> firstDay = board->GetObject().InChildren<AttendanceSlot>()->GetObject().Find("Fx_Check01");
    ASSERT_TRUE(firstDay->IsActive());
    EXPECT_EQ(firstDay->GetPlacement().scale.x, 1);
}

// The refused check-in must leave the gift waiting, so `HasAttendance` stays true. The second
// attempt is answered, and its result must reach the stored board although the popup that asked
// for it has gone: the count moves from 1 to 2.
TEST_F(Events, ACheckInCountsEvenIfItsPopupIsGoneAndARefusedOneDoesNot) {
    AttendanceDataManager::SetAttendanceDB({Board(1, 2, 0)});
    Refuse(GET_ATTENDANCE, INVALID_ACTION);
    Run(AttendanceDataManager::CheckAndShowAttendance(false));
    EXPECT_TRUE(AttendanceDataManager::HasAttendance());
    EXPECT_EQ(std::ranges::count(sent, GET_ATTENDANCE), 1);

    CPopupManager::RemoveAllPopup();
    Answer(GET_ATTENDANCE, "{}");
    // The popup is removed in the same statement that opens it, before any time has been played,
    // so the answer finds no popup to report to.
    CPopupManager::RemovePopup(EventPopups::ShowAttendancePopup(*AttendanceDataManager::FindBoard(1)));
    Play(0.5);
    EXPECT_FALSE(AttendanceDataManager::HasAttendance());
    EXPECT_EQ(AttendanceDataManager::FindBoard(1)->cnt, 2);
}

// The day changes while the board is open, once after its stamp has played and once directly after
// opening. Both rounds expect two check-ins, one for each day, and no gift left over.
TEST_F(Events, ABoardThatStaysOpenTakesTheNextDaysGift) {
    for (double seconds : {2.0, 0.0}) { // after the stamp, and before it
        sent.clear();
        AttendanceDataManager::SetAttendanceDB({Board(1, 2, 0)});
        EventPopups::ShowAttendancePopup(*AttendanceDataManager::FindBoard(1));
        Play(seconds);
        Answer(TOP, NextDaysBoard);
        // A single step carries the clock over a whole day, so the board meets the change at once.
        // The answer with the next day's data has to be in place before it.
        stage.Step(SecondsPerDay);
        Play(2);
        EXPECT_EQ(std::ranges::count(sent, GET_ATTENDANCE), 2) << seconds;
        EXPECT_FALSE(AttendanceDataManager::HasAttendance());
        CPopupManager::RemoveAllPopup();
    }
}

// The popup stays open after the refusal. Once the server accepts check-ins again, the renewed
// data must lead to one without the player reopening the board.
TEST_F(Events, ABoardWhoseCheckInWasRefusedTakesTheNextDaysGift) {
    AttendanceDataManager::SetAttendanceDB({Board(1, 2, 0)});
    Refuse(GET_ATTENDANCE, INVALID_ACTION);
    Run(AttendanceDataManager::CheckAndShowAttendance(false));
    Answer(GET_ATTENDANCE, "{}");
    Answer(TOP, NextDaysBoard);
    stage.Step(SecondsPerMinute);
    Play(0.5);
    EXPECT_FALSE(AttendanceDataManager::HasAttendance());
}

// The board starts with its gift taken, so any check-in comes from the renewal. The clock jumps a
// second time while the first renewal is held up by a failed request. The top data may be asked
// for twice, but the gift must be taken once.
TEST_F(Events, ABoardChecksInOnceIfItExpiresAgainWhileItIsRenewed) {
    bool isOffline = false;
    Stage::Use<Http>(std::make_unique<ScriptedHttp>([&](const HttpRequest& request) {
        // The exchange reads the flag and clears it in one go, so just one request fails after the
        // flag is set and the next ones are served as usual.
        return std::exchange(isOffline, false) ? HttpResponse{.state = HttpState::Error} : Serve(request);
    }));
    AttendanceDataManager::SetAttendanceDB({Board(1, 2, 1)});
    EventPopups::ShowAttendancePopup(*AttendanceDataManager::FindBoard(1));
    Play(0.5);
    Answer(TOP, NextDaysBoard);
    isOffline = true;
    stage.Step(SecondsPerMinute);
    Play(0.5);
    stage.Step(SecondsPerMinute);
    Play(3);
    EXPECT_EQ(std::ranges::count(sent, TOP), 2);
    EXPECT_EQ(std::ranges::count(sent, GET_ATTENDANCE), 1);
}

// Kind 1 gives the plain value of 20, kind 2 multiplies it by 3 to 60, and kind 0 gives nothing. A
// bonus of kind 2 is a percentage, 20 * 150 / 100 = 30, and one of kind 1 is added, 20 + 5 = 25.
// With bonus kind 0 the bonus of 9 is ignored.
TEST_F(Events, ADaysAmountFollowsItsKindAndTheBoardsBonus) {
    struct {
        long subType, bonusKind, bonus, expected;
    } cases[] = {{1, 0, 9, 20}, {2, 0, 0, 60}, {0, 0, 0, 0}, {1, 2, 150, 30}, {1, 1, 5, 25}};

    for (const auto& [subType, bonusKind, bonus, expected] : cases) {
        AttendanceData day{.reward_sub_type_1 = subType, .reward_value = 3, .reward_value_1 = 20};
        EXPECT_EQ(AttendanceSlot::Get_receive_real_value(day, int(bonusKind), bonus), expected);
    }
}

// Makes steps with the targets 100, 200, 300 and so on. The step at the index `claimable` has
// reached its target and the rest stand at 0; the default of -1 matches no index, so nothing can
// be claimed.
EventLadder::Steps Ladder(int count, int claimable = -1) {
    EventLadder::Steps steps;
    for (int i = 0; i < count; ++i) steps.push_back({.cur = i == claimable ? 100 * (i + 1) : 0, .tar = 100 * (i + 1)});
    return steps;
}

// With targets of 100, 200 and 300, an amount of 99 has reached no step and leaves the slider at
// 0. 150 has reached the first one and gives 95, not 150, and 300 fills it. A ladder of one step
// follows the amount itself, so 40 gives 40.
TEST(EventLadders, TheSliderFollowsTheHighestStepReached) {
    std::pair<long, float> cases[] = {{0, 0}, {99, 0}, {150, 95}, {300, 300}};
    for (const auto& [money, value] : cases) EXPECT_FLOAT_EQ(EventLadder::SliderValue(Ladder(3), money), value) << money;
    EXPECT_FLOAT_EQ(EventLadder::SliderValue(Ladder(1), 40), 40);
}

// The position is 1.75 times the index over the number of steps: index 9 of 16 gives about 0.98.
// Index 7 of 8 would give 1.53 and is capped at 1. An early step such as index 5 of 16, or a
// ladder with nothing to claim, gives no position.
TEST(EventLadders, TheViewScrollsToALateClaimableStep) {
    EXPECT_EQ(EventLadder::ScrollPosition(Ladder(16, 9)), 1.75f * 9 / 16);
    EXPECT_EQ(EventLadder::ScrollPosition(Ladder(8, 7)), 1.f);
    EXPECT_FALSE(EventLadder::ScrollPosition(Ladder(16, 5)));
    EXPECT_FALSE(EventLadder::ScrollPosition(Ladder(16)));
}

// Five o'clock UTC is 14:00 at +09:00 and 10:30 at +05:30, so the minutes of a zone count too. At
// -05:00 midnight is written as 24, not as 0.
TEST_F(Events, TheDayChangesAtFiveUtc) {
    std::pair<const char*, const char*> cases[] = {{"+09:00", "14 00"}, {"-05:00", "24 00"}, {"+05:30", "10 30"}, {"", "DATA ERROR"}};
    for (const auto& [zone, text] : cases) EXPECT_EQ(DayChangeText("{0} {1}", zone), text);
}

// A relative path with slashes is accepted, while an absolute path, a step to the parent folder
// and a backslash are refused. Chapter 12 of event 7 is tagged `c2`, not `c12`, and a hot time
// icon that does not exist comes back as null.
TEST_F(Events, NamesFromTheServerStayInsideThePackages) {
    EXPECT_TRUE(IsContentName("Fx_Kesh/Fx_01Mission/Spray"));
    for (const char* name : {"", "/etc/x", "a/../b", "a\\b"}) EXPECT_FALSE(IsContentName(name)) << name;
    EXPECT_EQ(EventStageMapObjectControl::GetDownloadTags({.event_id = 7, .chapter = 12}, "0"),
              std::vector<std::string>{"mission/event_7/c2"});
    EXPECT_FALSE(PopupHotTimeInfo::GetIcon(411, 5));
}

// The bonus ends three seconds from now. After one second the hint must read as before; after five
// in all it must have changed, and the list must be hidden.
TEST_F(Events, TheHotTimePopupSaysWhenItsLastBonusHasEnded) {
    CMainPageDataManager::Instance().MainTopDB = MainPageDB{.buff = {{.type = 401, .value = 50, .end_ts = Now + 3}}};
    Ref<PopupHotTimeInfo> popup = EventPopups::HotTimeInfo();
    std::string hint = popup->Find<Text>("Box/Hint")->GetText();
    Play(1);
    EXPECT_EQ(popup->Find<Text>("Box/Hint")->GetText(), hint);
    Play(4);
    EXPECT_NE(popup->Find<Text>("Box/Hint")->GetText(), hint);
    EXPECT_FALSE(popup->GetObject().Find("Box/List")->IsActive()) << "no empty list is left";
}

// The second table makes items 8 and 9 known and the first names item 9 as the coin. The money
// goes from 1 to 1 + 10 + 5 = 16: the 99 pieces of item 8 are no coins, and the 700 stand in a
// second bonus group that has no reward to join.
TEST_F(Events, AResultMergesItsBonusItemsAndCountsTheCoins) {
    SetTable("Configure", {"str_Type", "value_ID", "str_value"}, {{"EVENT_STAGE_COIN", "9", ""}});
    SetTable("ItemData", {"ID"}, {{"8"}, {"9"}});
    // The tables have to be set before the two loaders run, because these take their contents from
    // them.
    CDefines::LoadConfigure();
    CItemManager::LoadNormalItemData();
    EventStageMissionManager::SetEventStageTopData({.money = 1, .chapter = 5});
    Answer(EVNET_STAGE_REWARD,
           R"({"ems": {"cur": {"gdid": 2, "seq": 4, "stars": 1}, "rw": [{"items": [{"gdid": 9, "cnt": 10}, {"gdid": 8, "cnt": 99}]}],
                            "bonus_rw": [{"items": [{"gdid": 9, "cnt": 5}]}, {"items": [{"gdid": 9, "cnt": 700}]}]}})");
    Run(EventStageMissionManager::EventStageMission_Reward());
    const auto& rewards = MissionManager::Instance().Current.GetRewards();
    ASSERT_EQ(rewards.size(), 1u);
    EXPECT_FALSE(rewards[0].Items.at(0)->isBonus);
    // The merged list holds the two plain items first, so index 2 is the 5 bonus coins from the
    // first bonus group.
    EXPECT_TRUE(rewards[0].Items.at(2)->isBonus);
    EXPECT_EQ(stageManager.MissionEventStageData->money, 16);
    EXPECT_TRUE(EventStageMissionManager::GetEventStageCurrentData().IsSuccess);
    EXPECT_EQ(stageManager.CurrentMapStageIndex, 4);
}

// First the work must finish without switching to a main stream, because the answer brings no
// missions. Then a scenario whose story is unknown must stop before it asks the server to start
// the stage.
TEST_F(Events, AnAnswerWithoutMissionsOrAnUnknownStoryChangesNothing) {
    EventStageMissionManager::SetEventStageTopData({.chapter = 5});
    Run(EventStageMissionManager::ChangeSceneToMainStreamMission(CONTENTS_TYPE::EVENT_STAGE_MAIN_STREAM_MAP));
    EXPECT_TRUE(ended);
    EXPECT_EQ(MainStreamTYpe::Instance().CurrentMainStreamType, MAIN_STREAM_TYPE::None);

    EventStageMissionManager::SetEventStageCurretData({.gdid = 3, .narvo_id = "story"});
    // `Run` takes work without a result, while this yields a bool, so it is begun by hand and held
    // in a local while the time plays.
    Async<bool> start = EventStageMissionManager::ChangeSceneToScenario(4);
    start.Begin();
    Play(0.3);
    EXPECT_EQ(std::ranges::count(sent, EVENT_STAGE_START), 0);
}

TEST_F(Events, TheAllClearOverlayEndsWithItsBoard) {
    Ref<PopupBingoManager> board = EventPopups::ShowPopupBingoPan({.btid = 1});
    Ref<Object> overlay = board->GetObject().Find("AllClear");
    board->OnLineRewardClaimed({.index = 6}, {});
    EXPECT_TRUE(overlay->IsActive());
    board->Close();
    Play(0.5);
    EXPECT_FALSE(overlay);
    EXPECT_EQ(PopupBingoManager::PositionsOfLine(PopupBingoManager::BINGO_COMPLETE_TYPE::Complete, 2), (std::vector{4, 8, 12, 16, 20}));
}

// The click asks for the second tab, whose first request fails, and the clock then jumps a minute
// while that change is still open. Whatever renewal this causes, the page of the new tab must be
// the one on show at the end.
TEST_F(Events, ABingoBoardThatExpiresDuringATabChangeShowsTheNewTab) {
    constexpr long LineRewards = 1;
    std::set<long> requestedTabs;
    Stage::Use<Http>(std::make_unique<ScriptedHttp>([&](const HttpRequest& request) {
        long tab = Json::Parse(request.body)["tab"].Int();
        if (requestedTabs.insert(tab).second) return HttpResponse{.state = HttpState::Error}; // It is sent again.
        // The answer is set right before the request is served, so it always fits the tab that
        // this request asks for, whichever order the requests come in.
        Answer(BINGO_CHOISE, tab == LineRewards ? R"({"challenge": {"reward": [{}]}})" : R"({"challenge": {"list": [{"seq": 1}]}})");
        return Serve(request);
    }));
    Ref<PopupBingoManager> board = EventPopups::ShowPopupBingoPan({.btid = 1});
    board->Find<Button>("Box/Tabs/Lines")->Click();
    Play(0.1);
    stage.Step(SecondsPerMinute);
    Play(5);
    EXPECT_EQ(std::ranges::count(sent, BINGO_CHOISE), 2);
    EXPECT_TRUE(board->GetObject().Find("Box/Pages/Rewards")->IsActive());
}

// The first and third rows belong to board 7 and keep their order, so the second day found is the
// row with the value 50. The row of board 8 must not appear.
TEST_F(Events, TheDaysOfABoardCanBeReadFromTheTable) {
    SetTable("attendancetable", {"ID", "attendance_id", "attendance_type", "reward_sub_type_1", "reward_value_1"},
             {{"1", "7", "2", "1", "30"}, {"2", "8", "1", "1", "40"}, {"3", "7", "2", "1", "50"}});
    AttendanceDataManager::_LoadAttendanceData();
    std::vector<AttendanceData> days = AttendanceDataManager::GetList(7);
    ASSERT_EQ(days.size(), 2u);
    EXPECT_EQ(days[1].GetRewardRealValue(), 50);
}

// The member is set before the effect starts, since it is what must be noted at the end. The
// effect's text is there after the first half second and gone 12 seconds later without any input.
TEST_F(Events, AMarkersEndingEffectClosesItselfAndNotesTheMember) {
    Ref<Object> map = AddTemplate(CStaticCanvas::Instance()->PopupLayer, "UI/MainStream/Prefab/EventStageMap");
    MissionManager::Instance().MemberType = MEMBER_TYPE::MEMBER_ELVO;
    Run(map->InChildren<EventStageMapObjectControl>(true)->LastScenarioEffect());
    EXPECT_TRUE(CStaticCanvas::Instance()->PopupLayer->FindDeep("Dummy_Text"));
    Play(12);
    EXPECT_FALSE(CStaticCanvas::Instance()->PopupLayer->FindDeep("Dummy_Text"));
    EXPECT_EQ(MissionManager::Instance()._clearMemberScenario, MEMBER_TYPE::MEMBER_ELVO);
}

TEST_F(Events, AMarkerIsOpenIfItOrAllBeforeItHaveStars) {
    constexpr int CardMission = 2;
    // Builds a fresh map for the given stars and describes each row in one word. The list belongs
    // to a shared manager and is cleared first, or the missions of the previous call would stay in
    // it.
    auto looksFor = [&](std::initializer_list<int> stars) {
        stageManager.ChapterDataList.clear();
        for (int best : stars) stageManager.ChapterDataList.push_back({.type = CardMission, .stars_max = best});
        Ref<Object> map = AddTemplate(CStaticCanvas::Instance()->PopupLayer, "UI/MainStream/Prefab/EventStageMap");
        map->InChildren<EventStageMapPanelControl>(true)->InitMap(5);
        std::string looks;
        for (Ref<Object> row : map->InChildren<CircleScrollViewControl>(true)->GetItemList()) {
            // Each icon is asked for its own switch, so a hidden parent does not change the
            // result.
            bool isOpen = row->FindDeep("OnIcon")->IsActiveSelf(), isNew = row->FindDeep("NewIcon")->IsActiveSelf();
            looks += isOpen ? (isNew ? "new " : "open ") : "locked ";
        }
        map->Destroy();
        return looks;
    };
    // The second mission is open because the first has stars, and the third is locked because the
    // second has none.
    EXPECT_EQ(looksFor({2, 0, 0}), "open new locked ");
    // The third mission has stars of its own, so it is open even though the one before it has
    // none.
    EXPECT_EQ(looksFor({1, 0, 3}), "open new new ");
    EXPECT_EQ(looksFor({1, 1}), "open open ");
    EXPECT_EQ(looksFor({}), "") << "an event without missions has an empty map";
}

// At 0.75 seconds a quarter of a second is left, which is rounded up to 1. The clock then stands
// at one day and 11 seconds; the resets fall at 1 second and every day after that, so the last was
// 10 seconds ago and the next is a day less 10 seconds away.
TEST_F(Events, PlaysResetEveryDay) {
    EventStageMissionManager::SetEventStageTopData({.reset_time = 1});
    stage.Step(0.75);
    EXPECT_FALSE(EventStageMissionManager::HavePlaysReset());
    EXPECT_EQ(EventStageMissionManager::SecondsToReset(), 1) << "a shorter countdown would end before the reset";
    stage.Step(SecondsPerDay + 10.25);
    EXPECT_TRUE(EventStageMissionManager::HavePlaysReset());
    EXPECT_EQ(EventStageMissionManager::SecondsToReset(), SecondsPerDay - 10);
}

// The marker is taken before the renewal and must still exist after it, so the new counts have to
// be written into the existing markers instead of rebuilding the map. Its count drops from the
// limit of 3 to 0.
TEST_F(Events, NewPlaysComeToTheMarkersThatAreThere) {
    constexpr int CardMission = 2;
    EventStageMissionManager::SetEventStageTopData({.chapter = 5});
    stageManager.ChapterDataList = {{.gdid = 7, .type = CardMission, .cnt = 3, .play_limit = 3}};
    Ref<Object> map = AddTemplate(CStaticCanvas::Instance()->PopupLayer, "UI/MainStream/Prefab/EventStageMap");
    map->InChildren<EventStageMapPanelControl>(true)->InitMap(5);
    auto marker = map->InChildren<CircleScrollViewControl>(true)->GetItemList().at(0)->InChildren<EventStageMapObjectControl>(true);
    Answer(EVENT_STAGE_LIST, R"({"ems": {"list": [{"gdid": 7, "type": 2, "cnt": 0, "play_limit": 3}]}})");
    Run(map->Get<ESMainStreamMapControl>()->RenewPlays());
    ASSERT_TRUE(marker) << "it may be downloading its story";
    EXPECT_EQ(marker->GetData().cnt, 0);
}

// The chosen volume is read before the card opens, because it is what both later checks compare
// with. The music must be lower while the card is up and back at exactly this level after the back
// key.
TEST_F(Events, LeavingAStorysTitleCardRestoresTheMusic) {
    CSoundManager::InitSoundSystem();
    COptionParameter::SetSoundVolume(SOUND_TYPE::BGM, 50);
    float chosen = CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM);
    EventPopups::ShowEventStageSceneTitle({.seq = 1});
    MakeRoomForTitleCard(MAIN_STREAM_TYPE::Main_Stream);
    EXPECT_LT(CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM), chosen);
    CPopupManager::BackKeyEvent();
    Play(0.5);
    EXPECT_FLOAT_EQ(CSoundManager::GetVolumeBySoundType(SOUND_TYPE::BGM), chosen);
}

// The title is shown as given, and the amount 1200 appears without a thousands separator.
TEST_F(Events, ThePopupsThatNoScreenOpensShowTheirData) {
    EXPECT_EQ(EventPopups::ShowEventStageHelp("Rules", "At {0}:{1}")->Find<Text>("Box/Title/Text")->GetText(), "Rules");
    EXPECT_EQ(EventPopups::ShowAttendanceReward({.reward_type = 5, .reward_value_1 = 1200})->Find<Text>("Box/Count")->GetText(), "1200");
}

} // namespace
} // namespace game
