/*
 * Opens the event popups and fills them with the caller's data. Most openers hand SetPopupUI a
 * callback that sets the popup up, with Init ahead of the call that brings the data. The
 * attendance board differs: its layout depends on its number of days, so the type is worked out
 * first and Init follows once the popup is there.
 */
#include "game/common/records/event_records.h"
#include "game/events/attendance/popup_attendance.h"
#include "game/events/attendance_data_manager.h"
#include "game/events/bingo/popup_bingo_choice.h"
#include "game/events/bingo/popup_bingo_manager.h"
#include "game/events/hottime/popup_hot_time_info.h"
#include "game/events/packets.h"
#include "game/ui/openers/event_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

Ref<PopupHotTimeInfo> EventPopups::HotTimeInfo() {
    return CPopupManager::SetPopupUI<PopupHotTimeInfo>([](auto& popup) {
        popup.Init();
        popup.OpenUI();
    });
}

// The last argument is ignored. SetBingoChoice takes the text before the success flag, the reverse
// of the order here.
Ref<PopupBingoChoice> EventPopups::ShowPopupBingoChoice(bool isSuccess, std::string lastRewardString, long) {
    return CPopupManager::SetPopupUI<PopupBingoChoice>([&](auto& popup) {
        popup.Init();
        popup.SetBingoChoice(lastRewardString, isSuccess);
    });
}

Ref<PopupBingoChoice> EventPopups::ShowPopupBingoMissionInfo(const BingoSlotInfo& data, int memberID, int currentSeq) {
    return CPopupManager::SetPopupUI<PopupBingoChoice>([&](auto& popup) {
        popup.Init();
        popup.SetMissionInfo(data, memberID, currentSeq);
    });
}

Ref<PopupBingoManager> EventPopups::ShowPopupBingoPan(const SC_BINGO_TOP_DATA& data) {
    return CPopupManager::SetPopupUI<PopupBingoManager>([&data](auto& popup) { popup.Init(data); });
}

Ref<PoppupAttendance> EventPopups::ShowAttendancePopup(const AttendanceMainTopDB& board) {
    // The length of the board is read from the first day listed for it. A board without a listed
    // day counts as 0 days and, like one without a current day, opens nothing and gives a null
    // Ref.
    std::optional<AttendanceData> firstDay = AttendanceDataManager::GetAttandance(board.id);
    int days = firstDay ? firstDay->GetAttendance_TypeDayValue() : 0;
    if (days == 0 || !AttendanceDataManager::CurrentDay(board)) return {};
    // One class serves both layouts, so the type is passed explicitly. Any length other than
    // ShortBoardDays gets the 28 layout.
    POPUP_TYPE type = days == AttendanceData::ShortBoardDays ? POPUP_TYPE::ATTENDANCE_POPUP_7 : POPUP_TYPE::ATTENDANCE_POPUP_28;
    Ref<PoppupAttendance> popup = CPopupManager::SetPopupUI<PoppupAttendance>(type);
    if (popup) popup->Init(board);
    return popup;
}

Ref<PopupAttendanceReward> EventPopups::ShowAttendanceReward(const AttendanceData& data) {
    return CPopupManager::SetPopupUI<PopupAttendanceReward>([&data](auto& popup) { popup.Init(data); });
}

} // namespace game
