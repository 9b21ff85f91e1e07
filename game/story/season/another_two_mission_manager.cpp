/*
 * Runs the player's way through the second season: entering chapters, starting a mission, keeping
 * its result and telling what is open. Two records work together, the play data of the current
 * chapter and the lobby's record of the mission reached, here called the frontier. KeepResult
 * updates the play log first and then lets AdvanceFrontier move the frontier. GetNextMission reads
 * the frontier, and the chapters' arrival check rests on it in turn.
 */
#include "game/story/season/another_two_mission_manager.h"
#include "engine/core/async.h"
#include "engine/core/ref.h"
#include "engine/data/json.h"
#include "game/common/records/another_two_mission_db.h"
#include "game/common/types/member_type.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_records.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/log_codes.h"
#include "game/story/current_play.h"
#include "game/story/missions/mission_play_log.h"
#include "game/story/missions/packets.h"
#include "game/story/season/another_two_chapter_data.h"
#include "game/story/season/another_two_data_manager.h"
#include "game/story/season/packets.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

using Season = AnotherTwoMissionManager;

static CS_CHAPTER_PLAYDATA ChapterRequest(long chapter) {
    CS_CHAPTER_PLAYDATA request;
    request.chapter = chapter;
    // Both seasons use this packet, so the mode has to say which one is meant.
    request.mode = Season::ANOTHER_TWO;
    return request;
}

// The packets are the first season's, but this season's logs have more members.
static SC_ANOTHERTWO_CHAPTER_PLAYDATA ChapterIn(const Answered<SC_CHAPTER_PLAYDATA>& answer) {
    return answer.Data[AnswerKeys::STR_RESP_MS_MISSION_RESULT].As<SC_ANOTHERTWO_CHAPTER_PLAYDATA>();
}

// Returns null before the lobby's record has arrived.
static AnotherTwoMissionDB* Frontier() {
    std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    // Points into the lobby's record, so it must not be kept beyond that record's life.
    return top ? &top->GetAnotherTwoMissionDB() : nullptr;
}

void AnotherTwoMissionManager::Initialize() {
    Season& manager = Instance();
    manager.Current = {};
    manager._isPlayAnotherTwo = false;
    manager.ForgetProgress();
}

// Chapters.

Async<> AnotherTwoMissionManager::Load(long chapter, bool forceReload) {
    if (!Instance().NeedsLoading(chapter, forceReload)) return {};
    return Instance().LoadChapter(chapter);
}

// Fetches the chapter, stores its play data and makes it the current one. LoadChapter passes the
// returned answer on to ApplyUserChapterPlayData as well, while AttemptQueltStory leaves that out.
Async<SC_ANOTHERTWO_CHAPTER_PLAYDATA> AnotherTwoMissionManager::EnterChapter(long chapter) {
    co_await Outlive();
    CS_CHAPTER_PLAYDATA request = ChapterRequest(chapter);
    SC_ANOTHERTWO_CHAPTER_PLAYDATA answer = ChapterIn(co_await Send(request));
    ApplyChapterPlayData(chapter, answer);
    co_return answer;
}

Async<> AnotherTwoMissionManager::LoadChapter(long chapter) {
    co_await Outlive();
    SC_ANOTHERTWO_CHAPTER_PLAYDATA answer = co_await EnterChapter(chapter);
    ApplyUserChapterPlayData(chapter, answer);
}

Async<bool> AnotherTwoMissionManager::SelectChapter(long chapter) { return SelectChapter(AnotherTwoDataManager::GetChapterData(chapter)); }

Async<bool> AnotherTwoMissionManager::SelectChapter(Chapter chapter) {
    // Happens before the chapter is checked, so the index is reset even if the chapter turns out
    // to be closed.
    Instance().CurrentMapStageIndex = -1;
    return AttemptQueltStory(chapter);
}

// Gives true only after the server's answer has been stored. A null chapter fails silently, a
// closed one with a message. The pointer is taken by value, which keeps the chapter alive while
// the coroutine waits.
Async<bool> AnotherTwoMissionManager::AttemptQueltStory(Chapter chapter) {
    if (!chapter) co_return false;
    if (!chapter->IsOpen()) {
        ExplainClosed(*chapter);
        co_return false;
    }
    co_await Instance().EnterChapter(chapter->Index);
    co_return true;
}

void AnotherTwoMissionManager::ExplainClosed(const AnotherTwoChapterData& chapter) {
    // If both conditions fail, the player hears about the story first, and about intimacy only
    // once the chapter is reached.
    CPopupManager::Alert(chapter.CheckEnterableByArrive() ? chapter.IntimacyMessage() : chapter.GetNotArrivedMsg());
}

void AnotherTwoMissionManager::ApplyChapterPlayData(long chapter, const SC_ANOTHERTWO_CHAPTER_PLAYDATA& answer) {
    GetCurrentChapterPlayData().SetChapterData(chapter, &answer, Instance().PlayData);
    Instance().Chapter_Index_Property = chapter;
}

Season::Chapter AnotherTwoMissionManager::GetCurrentChapter() {
    AnotherTwoUserChapterData& loaded = GetCurrentChapterPlayData();
    const auto& chapters = AnotherTwoDataManager::GetChapterList();
    // Before anything is loaded, the table's first chapter steps in without a server answer. It is
    // stored, so later calls find it. With an empty table the result is null.
    if (!loaded.GetChapterData() && !chapters.empty())
        loaded = AnotherTwoUserChapterData().SetChapterData(chapters.front()->Index, nullptr, Instance().PlayData);
    return loaded.GetChapterData();
}

// The mission in play.

void AnotherTwoMissionManager::BeginAttempt(const AnotherTwoData& mission) {
    MakeGameKey();
    // A mission without a linked chapter is logged under MEMBER_QUELT.
    MEMBER_TYPE member = mission.Chapter ? mission.Chapter->Chapter_Member : MEMBER_TYPE::MEMBER_QUELT;
    CorvaneLog::SendCorvaneLog_Mission_Start1(LogStageMode::SecondSeason, mission.Mission_Att, member, mission.Mission_ChapterNo,
                                              mission.Index);
}

Async<> AnotherTwoMissionManager::Send_ReSetUI() {
    CS_MISSION_INFO request;
    // Current must hold a mission here, since its id goes into the request.
    request.mission = Instance().Current.Data->Index;
    request.mode = ANOTHER_TWO;
    SC_ANOTHERTWO_CHAPTER_PLAYDATA answer = ChapterIn(co_await Send(request));
    ApplyUserChapterPlayData(request.mission, answer);
    GetCurrentChapterPlayData().ReSetTime = answer.reset_time; // The old countdown is over.
}

static void AdvanceFrontier(const AnotherTwoMissionPlayLog& result, const AnotherTwoData& played) {
    AnotherTwoMissionDB* frontier = Frontier();
    // Needs at least one star, and a mission at or past the frontier. With the frontier at 12, a
    // replay of 11 changes nothing. Ids therefore have to rise along the story.
    if (!frontier || result.stars < 1 || result.gdid < frontier->gdid) return;
    // The season's last mission leads to itself, so the frontier stays there and receives the
    // stars below.
    auto next = AnotherTwoDataManager::GetMissionData(played.Mission_NextMission);
    if (!next) return;
    frontier->SetMissionData(next);
    if (played.IsClearLastMission()) frontier->stars = frontier->stars_max = result.stars; // They mark the season as cleared.
}

void AnotherTwoMissionManager::KeepResult(const Json&, const AnotherTwoMissionPlayLog& result, const AnotherTwoData& mission) {
    // Downloads are addressed by chapter number and branch, so a mission without a chapter is
    // passed over.
    if (mission.Chapter)
        BackgroundDownloadDataManager::ClearMission(MEMBER_TYPE::MEMBER_ANOTHER_S2, int(mission.Chapter->Chapter_No),
                                                    mission.Mission_Branch);
    Current.ResultNumberScoreMax = result.score_max;
    Current.ResultCurrentPercect = result.percent_cur;
    Current.ResultMaxPercect = result.percent;
    // A reference into the play log: it still holds the earlier best, which the reward test needs
    // before the new value overwrites it.
    float& best = GetPlayLog(mission.Index).percent;
    auto needed = float(mission.NeededRate());
    // Holds just when the rate is first crossed. A First_Clear_Point of 8050 needs 80: going from
    // 75 to 82 earns the reward, and the next play starts from 82 and does not. With 0 there is no
    // special reward.
    Current.earnedSpecialReward = mission.First_Clear_Point > 0 && best < needed && result.percent >= needed;
    best = result.percent;
    AdvanceFrontier(result, mission);
}

// Progress.

bool AnotherTwoMissionManager::IsOpenedMissionInChapter(long mission) {
    Mission data = AnotherTwoDataManager::GetMissionData(mission);
    // A chapter's first mission counts as open here, whatever the state of the chapter itself; the
    // others need a star in the mission before.
    return data && (data->Mission_Branch == 1 || GetPlayLog(data->PrevMission()->Index).stars_max > 0);
}

// Compares ids, so it too relies on their rising along the story.
bool AnotherTwoMissionManager::IsOpenedMissionGlobal(long mission) { return GetNextMission() >= mission; }

bool AnotherTwoMissionManager::HasPlayableQueltStageMission() {
    Chapter chapter = AnotherTwoDataManager::GetChapterOfMission(GetNextMission());
    // Stars on the frontier mean that the season is cleared and nothing is left to play. Arrival
    // needs no test, because this is the chapter of the next mission itself.
    return !(Frontier() && Frontier()->stars_max != 0) && chapter && chapter->CheckEnterableByRequire();
}

long AnotherTwoMissionManager::GetNextMission() {
    // Without a frontier that has mission data, the season starts at the table's first mission. An
    // empty table gives -1.
    if (Frontier() && Frontier()->anotherTwoData()) return Frontier()->gdid;
    auto missions = AnotherTwoDataManager::GetAllMissionData();
    return missions.empty() ? -1 : missions.front()->Index;
}

long AnotherTwoMissionManager::GetLastPlayMissionIndex() {
    Mission current = Frontier() ? Frontier()->anotherTwoData() : nullptr;
    if (!current) return GetNextMission();
    // The frontier is the mission still to be played, so the last one played lies before it. In a
    // cleared season the frontier's next mission is itself, which makes the final mission the last
    // one played.
    Mission last = Frontier()->stars != 0 ? AnotherTwoDataManager::GetMissionData(current->Mission_NextMission) : current->PrevMission();
    return (last ? last : current)->Index;
}

} // namespace game
