#include "game/ui/openers/event_popups.h"
#include "game/ui/openers/later.h"

namespace game {
using enum POPUP_TYPE;

Ref<PopupEventStageSceneTitle> EventPopups::ShowEventStageSceneTitle(const EventStageChapterPlayData&) { return Later(SCENE_TITLE); }

Ref<PopupEventStageNeedCard> EventPopups::ShowEventStageMissionNeedCard(std::vector<long>, std::string, float) {
    return Later(EVENT_STAGE_NEED_CARD);
}

Ref<PopupEventStageHelp> EventPopups::ShowEventStageHelp(std::string, std::string) { return Later(EVENT_STAGE_HELP); }

Ref<PopupAccumulateReward> EventPopups::ShowAccumulateReward(const std::vector<AchieveMissionData>&, int) {
    return Later(EVENT_STAGE_ACCUMULATE);
}

Ref<PopupEventStageCardInfo> EventPopups::ShowPopupEventStageCardInfo(long) { return Later(EVENT_STAGE_CARD_INFO); }

Ref<PopupHotTimeInfo> EventPopups::HotTimeInfo() { return LaterWithMessage(HOTTIME_INFO); }

Ref<PopupBingoChoice> EventPopups::ShowPopupBingoChoice(bool, std::string, long) { return LaterWithMessage(BINGO_CHOICE); }

Ref<PopupBingoChoice> EventPopups::ShowPopupBingoMissionInfo(const BingoSlotInfo&, int, int) { return Later(BINGO_CHOICE); }

Ref<PopupBingoManager> EventPopups::ShowPopupBingoPan(const SC_BINGO_TOP_DATA&) { return LaterWithMessage(BINGO_PAN); }

Ref<PoppupAttendance> EventPopups::ShowAttendancePopup(const AttendanceMainTopDB&, bool) { return Later(ATTENDANCE_POPUP_7); }

Ref<PopupAttendanceReward> EventPopups::ShowAttendanceReward(const AttendanceData&) { return Later(ATTENDANCE_REWARD); }

} // namespace game
