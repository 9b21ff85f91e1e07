// Today's attendance boards.
#pragma once
#include "engine/core/stage.h"
#include "game/common/records/event_records.h"

namespace game {

class AttendanceDataManager : public Singleton<AttendanceDataManager> {
  public:
    static Async<> CheckAndShowAttendance(bool force); // ends when the last of its popups has closed
    static std::optional<AttendanceData> GetAttandance(long board); // its first day; none: no such board

    static void SetAttendanceDB(std::vector<AttendanceMainTopDB> boards) { Instance().TodayAttendanceDB = std::move(boards); }

    std::vector<AttendanceMainTopDB> TodayAttendanceDB;
};

} // namespace game
