// The server's records of event stages and attendance boards.
#pragma once
#include "engine/core/describe.h"

namespace game {
using namespace engine;

// Describes the current event for the lobby.
struct EventStageInfo {
    RECORD(EventStageInfo)
    long id = 0;
    // The seconds that were left when the record arrived.
    long remain_time = 0;
};

struct MissionEventStage {
    RECORD(MissionEventStage)

    // Describes one step of the reward ladder.
    struct Achieve {
        RECORD(Achieve)

        struct RewardList {
            RECORD(RewardList)
            int type = 0;
            long id = 0;
            int cnt = 0;
        };

        long gdid = -1;
        int cur = -1, tar = -1;
        std::string title, name;
        int rewarded = 0;
        std::vector<RewardList> reward;

        bool IsClaimable() const { return cur == tar && rewarded == 0; }

        bool IsReceived() const { return cur == tar && rewarded == 1; }
    };

    long reset_time = 0, remain_time = -1;
    int event_id = -1;
    long money = -1, accum_money = -1;
    long gdid = -1, chapter = -1;
    int stars = -1;
    long bg = -1, base_bg = -1, icon = -1;
    std::string rule, main_title, main_desc, front_color;
    std::vector<long> event_reward;
    std::vector<Achieve> achieve_list;
};

// Describes one day of an attendance board.
struct AttendanceData {
    RECORD(AttendanceData)
    static constexpr int TYPE_28 = 1, TYPE_7 = 2, TYPE_RETURN_USER = 3;
    static constexpr int ShortBoardDays = 7, LongBoardDays = 28;

    // Returns the day's amount before the board's bonus.
    long GetRewardRealValue() const;
    // Returns the number of days of the board, or 0 for an unknown kind.
    int GetAttendance_TypeDayValue() const;

    long ID = 0;
    int day_value = 0;
    long attendance_id = 0;
    int attendance_type = 0;
    long reward_type = 0, reward_sub_type = 0, reward_sub_type_1 = 0, reward_value = 0, reward_value_1 = 0;
    long item_table_id = 0, MemberCard_id = 0;
    std::string title_string_index;
};

// Describes an attendance board that is open today.
struct AttendanceMainTopDB {
    RECORD(AttendanceMainTopDB)
    long id = -1;
    // The number of days received.
    int cnt = -1;
    int receive = -1; // 1: today's, too
    long remain_time = -1, remain_day = -1;
    int reward_type = -1;
    long reward_value = -1;
    std::vector<AttendanceData> info;
    // When the next check-in opens and when the board ends, in milliseconds by the device's clock. The server does not send these.
    std::int64_t EndTime = 0, EndEventTime = 0;

    bool IsWaiting() const { return receive == 0; }

    bool IsReceived() const { return receive == 1; }
};

} // namespace game
