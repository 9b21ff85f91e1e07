/*
 * Shows an attendance board, checks in for a day that still waits, and shows a single day's reward
 * in a second popup. Init copies the board and calls Redraw, which fills the slots and starts
 * DoReceive if a check-in is due. DoReceive updates the copy once the stamp has played and
 * redraws, so the board keeps its earlier look until then. A change of DataExpiry's count leads to
 * Renew, which loads the data and goes through Init again.
 */
#include "game/events/attendance/popup_attendance.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/sys_defines.h"
#include "game/common/time_units.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/events/attendance/attendance_slot.h"
#include "game/events/attendance_data_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/helpers/reward_picture.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/simple_scroll_script.h"
#include "game/ui/widgets/text_from_code.h"
#include <algorithm>

namespace game {

// The two texts of the event's remaining time are optional, so code that uses them has to accept
// null.
DESCRIBE(PoppupAttendance, Popup, FIELD(TitleText, "Box/Title/Text"), FIELD(RemainEventTimeTitle, "Box/Mid/TimeCount1/Title", Optional),
         FIELD(RemainEventTimeText, "Box/Mid/TimeCount1/Time", Optional), FIELD(nextCheckInBox, "Box/Mid/TimeCount2/TimeCount"),
         FIELD(RemainTimeTitle, "Box/Mid/TimeCount2/TimeCount/Title"), FIELD(RemainTimeText, "Box/Mid/TimeCount2/TimeCount/Time"),
         FIELD(RemainMentText, "Box/Mid/TimeCount2/Ment"), FIELD(Container, "Box/Days"), FIELD(BottomNoticeText, "Box/Notice/Text"),
         FIELD(ReceiveButton, "Box/Receive"), FIELD(ReceiveButtonText, "Box/Receive/Text"), FIELD(ReceiveMessageObject),
         METHOD(ShowReceiveMsg));

void PoppupAttendance::OnWake() {
    DataExpiry::Count().BindChanges(this, [this] { renewal = Renew(); });
}

void PoppupAttendance::Init(const AttendanceMainTopDB& board) {
    attendanceDB = board;
    // Clearing the flag lets a renewed board that still waits try its check-in again.
    hasCheckInFailed = false;
    data_list = AttendanceDataManager::GetList(board.id);
    // A board without days falls back to the kind of a default AttendanceData.
    boardKind = AttendanceDataManager::CurrentDay(board).value_or(AttendanceData()).attendance_type;
    ReceiveButton->Bind(this, &Self::OnReceiveButton);
    Redraw();
}

Async<> PoppupAttendance::Renew() {
    // A running check-in must not have its board replaced under it. DoReceive compares the expiry
    // count when it is done and calls Renew itself if a change was passed over here.
    bool isCheckingIn = attendanceDB.IsWaiting() && !hasCheckInFailed;
    if (isCheckingIn) co_return;
    if (!co_await IsGranted(CMainPageDataManager::LoadMainTopData())) co_return;
    if (const AttendanceMainTopDB* next = AttendanceDataManager::FindBoard(attendanceDB.id)) Init(*next);
}

void PoppupAttendance::Redraw() {
    InitUI();
    InitContainer();
    CheckRemainTime();
}

void PoppupAttendance::InitTitle() {
    // A kind outside these three leaves the title as it was.
    switch (boardKind) {
        case AttendanceData::TYPE_7: return TitleText->SetText(GetStringFormat("title_attendance_001", AttendanceData::ShortBoardDays));
        case AttendanceData::TYPE_28: return TitleText->SetText(GetString("title_attendance_002"));
        case AttendanceData::TYPE_RETURN_USER: return TitleText->SetText(GetString("title_attendance_003"));
    }
}

void PoppupAttendance::InitUI() {
    InitTitle();
    TextFromCode::SetText(RemainEventTimeTitle, "Common_attendance_001");
    TextFromCode::SetText(RemainTimeTitle, "Common_attendance_002");
    TextFromCode::SetText(RemainMentText, "attendance_reward_content");
    TextFromCode::SetText(BottomNoticeText, "Common_Gacha_Item_Mail");
    TextFromCode::SetText(ReceiveButtonText, "Common_OK");
    nextCheckInBox->SetActive(attendanceDB.IsReceived());
    RemainMentText->SetActive(attendanceDB.IsWaiting());

    // A failed check-in also unlocks the button, or the player would be stuck on a board that
    // still waits.
    bool canClose = !attendanceDB.IsWaiting() || hasCheckInFailed;
    ReceiveButton->GetObject().Find("Title_BG")->SetActive(canClose);
    ReceiveButton->GetObject().Find("Inactive_BG")->SetActive(!canClose);
    ReceiveButton->SetInteractable(canClose);
}

void PoppupAttendance::InitContainer() {
    std::vector<Ref<AttendanceSlot>> slots = Container->AllInChildren<AttendanceSlot>(true);
    // While the day waits, cnt is both the number of days stamped and the zero-based position of
    // today. With cnt 3, slots 0 to 2 are stamped and slot 3 is open. After the check-in cnt is 4,
    // and slots 0 to 3 are stamped.
    int today = attendanceDB.cnt;
    Ref<SimpleScrollScript> scroll = GetObject().InChildren<SimpleScrollScript>();
    // With 28 slots this holds from cnt 14 on, that is from the 15th day.
    if (scroll && int(slots.size()) / 2 < today + 1) scroll->SetVerticalScrollPosition(0);

    // In this state the slot at position cnt is drawn as stamped too.
    bool isTodayStamped = !attendanceDB.IsWaiting() && !attendanceDB.IsReceived();
    for (int day = 0; day < int(slots.size()); ++day) {
        slots[day]->SetActive(day < int(data_list.size()));
        // Slots beyond the board's days were hidden just above and have no data to show.
        if (day >= int(data_list.size())) continue;
        slots[day]->SetData(data_list[day], attendanceDB.reward_type, attendanceDB.reward_value);
        if (day < today || (day == today && isTodayStamped)) slots[day]->State_AlreadyReceive();
        else slots[day]->State_NotArrive();
    }
    // This condition keeps the Redraw at the end of DoReceive from starting a second check-in: by
    // then either the failure flag is set or the day is marked as received.
    if (!attendanceDB.IsWaiting() || hasCheckInFailed) return;
    // If today lies beyond the slots, the check-in is still sent, but no stamp plays.
    RunWhileAlive(DoReceive(today < int(slots.size()) ? slots[today] : nullptr));
}

// After a refusal the day stays open, and is asked for again when the board next opens.
Async<> PoppupAttendance::DoReceive(Ref<AttendanceSlot> slot) {
    // The count is taken before the request, so a change at any point up to the redraw is noticed
    // below.
    long expiry = DataExpiry::Count();
    CSoundManager::PlayEffect(SE_Get_Item);
    bool isGranted = co_await IsGranted(AttendanceDataManager::Instance().CheckIn(attendanceDB.id));
    hasCheckInFailed = !isGranted;
    if (isGranted) {
        if (slot) co_await slot->State_Today_WillReceive();
        // CheckIn makes the same two changes to the manager's board. This copy gets them only
        // after the stamp, and they must be set before Redraw reads them.
        attendanceDB.cnt += 1;
        attendanceDB.receive = 1;
    }
    Redraw();
    // The day may have changed under the stamp, when Renew does nothing.
    if (expiry != DataExpiry::Count()) renewal = Renew();
}

static void ShowTimeUntil(Ref<Text> text, std::int64_t end, bool isShown) {
    if (!text) return;
    text->SetActive(isShown);
    // An end that has passed shows as 0, never as a negative time.
    if (isShown) text->SetText(TimeTexts::GetTimeFormat2(std::max<long>(end - Time::Utc(), 0) / MillisecondsPerSecond));
}

// Runs on each frame as well as on each redraw, which keeps the countdowns moving. The event's
// time shows only on 7-day boards, and the time to the next check-in only once today's reward is
// received.
void PoppupAttendance::CheckRemainTime() {
    ShowTimeUntil(RemainEventTimeText, attendanceDB.EndEventTime, boardKind == AttendanceData::TYPE_7);
    ShowTimeUntil(RemainTimeText, attendanceDB.EndTime, attendanceDB.IsReceived());
}

void PoppupAttendance::OnReceiveButton() {
    CSoundManager::PlayTouchSound();
    Close(FirstButton);
}

void PoppupAttendance::OnBackKeyPress() {
    // The back key follows the button's state, so it cannot close the board during a check-in
    // either.
    if (ReceiveButton->interactable) OnReceiveButton();
}

void PoppupAttendance::ShowReceiveMsg() {
    // The object is switched on before its animations are started.
    GameObjectHelperUtils::SetGameObjectActive(ReceiveMessageObject, true);
    GameObjectHelperUtils::PlayAllAnimation(ReceiveMessageObject);
}

const POPUP_TYPE PopupAttendanceReward::Kind = POPUP_TYPE::ATTENDANCE_REWARD;
DESCRIBE(PopupAttendanceReward, Popup, FIELD(m_Icon, "Box/Reward/Icon"), FIELD(m_Text_ItemName, "Box/Name"),
         FIELD(m_Text_ItemCount, "Box/Count"), FIELD(m_Button_Enter, "Box/Ok"), FIELD(m_Effect, "Box/Reward/Effect"));

// No board is passed in, so the count is the day's own reward_value_1, with no board bonus applied
// here.
void PopupAttendanceReward::Init(const AttendanceData& day) {
    auto type = REWARD_TYPE(day.reward_type);
    m_Text_ItemCount->SetText(std::to_string(day.reward_value_1));
    m_Text_ItemName->SetText(GetString(CSysDefines::GetRewardTypeStringID(type)));
    ShowRewardTypeIcon(m_Icon, type);
    m_Effect->SetActive(true);
    m_Button_Enter->Bind(this, [this] { Close(FirstButton); });
}

} // namespace game
