// Today's attendance boards, and the chain of their popups.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/event_records.h"
#include "game/common/singleton.h"

namespace game {
using namespace engine;

class AttendanceDataManager : public Singleton<AttendanceDataManager, Forgets::AtRestart> {
  public:
    // Replaces the boards, and orders them by their number of days.
    static void SetAttendanceDB(std::vector<AttendanceMainTopDB> boards);

    void OnRestart() { TodayAttendanceDB.clear(); }

    // Returns whether a board still waits for today's check-in.
    static bool HasAttendance();
    // Returns the board of this id, or null. Do not keep the pointer across an await.
    static AttendanceMainTopDB* FindBoard(long boardId);
    static std::vector<AttendanceData> GetList(long boardId);
    // Returns the board's first day, or nothing for an unknown board.
    static std::optional<AttendanceData> GetAttandance(long boardId);
    // Returns the day that waits for its check-in, else the last one received. An incomplete board has none.
    static std::optional<AttendanceData> CurrentDay(const AttendanceMainTopDB& board);
    // Reads the days from the table instead. The boards of the server bring their own.
    static void _LoadAttendanceData();

    // Shows the waiting boards one after another, or with `force` all of them. It ends when the last popup has closed.
    static Async<> CheckAndShowAttendance(bool force);
    // Does the same for the boards after this one.
    static Async<> CheckAndShowNextAttendance(long boardId, bool forceNextOpen);
    // Checks in, and updates the board even if nobody awaits the answer any longer. Throws PacketException.
    Async<> CheckIn(long boardId);

    std::vector<AttendanceMainTopDB> TodayAttendanceDB;

  private:
    static Async<> ShowBoardsFrom(size_t position, bool force);

    std::vector<AttendanceData> Attendance_List;
};

// Keeps the badge of the lobby's attendance button in step with the boards.
class AttendanceCheck : public Component {
    COMPONENT(AttendanceCheck)
  private:
    void OnFrame() override;

    std::optional<bool> shown;
};

} // namespace game
