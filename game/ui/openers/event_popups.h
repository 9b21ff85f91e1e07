// The popups of events, attendance and quests.
// Defined in the openers.cpp of events/, quests/ and, for the event stage, story/event/.
#pragma once
#include "engine/core/ref.h"
#include <string>
#include <vector>

namespace engine {
// Declared in engine because a declaration inside game would create a separate type. The using
// directive below lets ShowMainQuestOpen name it without a qualifier.
class Object;
}

namespace game {
using namespace engine;

// Names are enough here: the openers return these popups in a Ref and take the data structs by
// reference. Code that works with a returned popup or fills in the data must include the header
// that defines it.
class PoppupAttendance;
class PopupAccumulateReward;
class PopupAttendanceReward;
class PopupBingoChoice;
class PopupBingoManager;
class PopupDailyQuest;
class PopupEventStageCardInfo;
class PopupEventStageHelp;
class PopupEventStageNeedCard;
class PopupEventStageSceneTitle;
class PopupHotTimeInfo;
class PopupMainQuestInfo;
class PopupMainQuestOpen;
class PopupTodayCondition;
struct AttendanceData;
struct AttendanceMainTopDB;
struct BingoSlotInfo;
struct MissionEventStage;
struct SC_EVENT_STAGE_CHAPTER_PLAYDATA;
struct MainQuestCurrntInfo;
struct SC_BINGO_TOP_DATA;

// Holds static functions and no state, so the openers are called through the type and no object is
// needed.
struct EventPopups {
    static Ref<PopupEventStageSceneTitle> ShowEventStageSceneTitle(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& data);
    // The list and the title are taken by value. A caller that no longer needs its list can move
    // it in and save the copy.
    static Ref<PopupEventStageNeedCard> ShowEventStageMissionNeedCard(std::vector<long> cardList, std::string titleDesc, float percent);
    static Ref<PopupEventStageHelp> ShowEventStageHelp(std::string title, std::string desc);
    static Ref<PopupAccumulateReward> ShowAccumulateReward(const MissionEventStage& event, int index);
    static Ref<PopupEventStageCardInfo> ShowPopupEventStageCardInfo(long card);
    static Ref<PopupHotTimeInfo> HotTimeInfo();
    static Ref<PopupBingoChoice> ShowPopupBingoChoice(bool isSuccess, std::string lastRewardString, long remainTime);
    // Gives the same popup type as ShowPopupBingoChoice, so one Ref can hold the result of either
    // call.
    static Ref<PopupBingoChoice> ShowPopupBingoMissionInfo(const BingoSlotInfo& data, int memberID, int currentSeq);
    static Ref<PopupBingoManager> ShowPopupBingoPan(const SC_BINGO_TOP_DATA& data);
    // Returns null if the board is unknown or incomplete.
    static Ref<PoppupAttendance> ShowAttendancePopup(const AttendanceMainTopDB& attendancedb);
    static Ref<PopupAttendanceReward> ShowAttendanceReward(const AttendanceData& data);
    static Ref<PopupMainQuestOpen> ShowMainQuestOpen(Ref<Object> icon, Ref<Object> controller);
    static Ref<PopupMainQuestInfo> ShowMainQuestInfo(const MainQuestCurrntInfo& data);
    static Ref<PopupDailyQuest> ShowPopupDailyQuest(int tabIdx);
    static Ref<PopupTodayCondition> ShowPopupTodayCondition();
};

} // namespace game
