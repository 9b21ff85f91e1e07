/*
 * Holds the attendance boards and their days, opens the board popups one after another, and sends
 * the check-ins. SetAttendanceDB replaces both lists, and the other methods find a board by its id
 * because the lists can change during any wait. CheckAndShowAttendance starts the chain, and each
 * closed popup leads to the next board through CheckAndShowNextAttendance. AttendanceCheck reads
 * the same boards to set a menu button's badge.
 */
#include "game/events/attendance_data_manager.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "game/common/time_units.h"
#include "game/data/tables/data_define.h"
#include "game/data/tables/data_table.h"
#include "game/data/tables/read_rows.h"
#include "game/events/attendance/popup_attendance.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/menu/menu_button.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/openers/event_popups.h"
#include <algorithm>

namespace game {

// Turns a remaining time in seconds into a moment on the device's clock, in milliseconds, that
// countdowns can compare with Time::Utc.
static std::int64_t DeviceTimeAfter(long seconds) { return Time::Utc() + seconds * MillisecondsPerSecond; }

void AttendanceDataManager::SetAttendanceDB(std::vector<AttendanceMainTopDB> boards) {
    AttendanceDataManager& self = Instance();
    self.Attendance_List.clear();
    for (AttendanceMainTopDB& board : boards) {
        board.EndTime = DeviceTimeAfter(board.remain_time);
        // Despite its name, remain_day is taken as seconds, like remain_time.
        board.EndEventTime = DeviceTimeAfter(board.remain_day);
        std::ranges::copy(board.info, std::back_inserter(self.Attendance_List));
    }
    // The sort key comes from CurrentDay, which reads Attendance_List, so the days must be filled
    // in first. Boards with equal keys keep the order they came in.
    std::ranges::stable_sort(boards, {}, [](const AttendanceMainTopDB& board) {
        return CurrentDay(board).value_or(AttendanceData()).GetAttendance_TypeDayValue();
    });
    self.TodayAttendanceDB = std::move(boards);
}

bool AttendanceDataManager::HasAttendance() { return std::ranges::any_of(Instance().TodayAttendanceDB, &AttendanceMainTopDB::IsWaiting); }

// The pointer leads into the vector that SetAttendanceDB replaces, so look the board up again
// after a co_await.
AttendanceMainTopDB* AttendanceDataManager::FindBoard(long boardId) {
    auto& boards = Instance().TodayAttendanceDB;
    auto found = std::ranges::find(boards, boardId, &AttendanceMainTopDB::id);
    return found == boards.end() ? nullptr : &*found;
}

std::vector<AttendanceData> AttendanceDataManager::GetList(long boardId) {
    std::vector<AttendanceData> days;
    for (const AttendanceData& day : Instance().Attendance_List)
        if (day.attendance_id == boardId) days.push_back(day);
    return days;
}

std::optional<AttendanceData> AttendanceDataManager::GetAttandance(long boardId) {
    std::vector<AttendanceData> days = GetList(boardId);
    if (days.empty()) return {};
    return days.front();
}

std::optional<AttendanceData> AttendanceDataManager::CurrentDay(const AttendanceMainTopDB& board) {
    std::vector<AttendanceData> days = GetList(board.id);
    // Gives the same day before and after its check-in: waiting with cnt 3 gives position 3, and
    // received with cnt 4 gives position 3 again. The lower bound of 0 covers a board with no day
    // counted yet.
    int position = board.IsWaiting() ? board.cnt : std::max(board.cnt - 1, 0);
    if (position < 0 || position >= int(days.size())) return {};
    return days[position];
}

// Fills the same list as SetAttendanceDB, so the one that ran last decides which days are held.
void AttendanceDataManager::_LoadAttendanceData() { Instance().Attendance_List = ReadRows<AttendanceData>(EDataDefine::DATA_ATTENDANCE); }

// The chain of popups.

Async<> AttendanceDataManager::CheckAndShowAttendance(bool force) {
    // The result is ignored, so after a failed load the chain goes on with the boards already
    // held.
    if (!CMainPageDataManager::IsTopDataUpToDate()) co_await IsGranted(CMainPageDataManager::LoadMainTopData());
    co_await ShowBoardsFrom(0, force);
}

// The boards may have been replaced while the popup was open, so the last one is found by its id.
Async<> AttendanceDataManager::CheckAndShowNextAttendance(long boardId, bool forceNextOpen) {
    const AttendanceMainTopDB* board = FindBoard(boardId);
    if (!board) return {};
    // The pointer's distance from the start of the vector is the board's present position, so a
    // board now at 1 continues at 2. If the board is gone, the chain ends above.
    return ShowBoardsFrom(size_t(board - Instance().TodayAttendanceDB.data()) + 1, forceNextOpen);
}

Async<> AttendanceDataManager::ShowBoardsFrom(size_t position, bool force) {
    for (; position < Instance().TodayAttendanceDB.size(); ++position) {
        // This is a copy, because the vector may be replaced while the popup is open and the id is
        // needed afterwards.
        AttendanceMainTopDB board = Instance().TodayAttendanceDB[position];
        if (!force && !board.IsWaiting()) continue;
        Ref<PoppupAttendance> popup = EventPopups::ShowAttendancePopup(board);
        if (!popup) continue;
        co_await popup->Answer();
        co_await CheckAndShowNextAttendance(board.id, force);
        // The call above has dealt with the remaining boards, so going on with this loop would
        // show them twice.
        co_return;
    }
}

Async<> AttendanceDataManager::CheckIn(long boardId) {
    co_await Outlive();
    CS_GET_ATTENDANCE request;
    request.att_id = boardId;
    auto answer = co_await Send(request);
    // The board is looked up only after the answer. If newer data already counts this day, it no
    // longer waits, and stopping here avoids counting it twice.
    AttendanceMainTopDB* board = FindBoard(boardId);
    if (!board || !board->IsWaiting()) co_return;
    // The day is read while the board still waits, when cnt is its position. The log then gets the
    // raised cnt, so position 3 is logged as 4.
    AttendanceData day = CurrentDay(*board).value_or(AttendanceData());
    board->cnt += 1;
    board->receive = 1;
    CorvaneLog::SendCorvaneLog_Attendance_event(day.attendance_type, day.attendance_id, board->cnt, &answer.Reward);
}

DESCRIBE(AttendanceCheck, Component);

void AttendanceCheck::OnFrame() {
    bool isWaiting = AttendanceDataManager::HasAttendance();
    // The exchange stores the new state and returns the old one, so the badge is touched only when
    // the state changes, not on every frame.
    if (std::exchange(shown, isWaiting) != isWaiting) GetObject().Get<AMenuButton>()->SetBadge(isWaiting);
}

} // namespace game
