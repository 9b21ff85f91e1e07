// The popups of attendance.
#pragma once
#include "game/common/records/event_records.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class AttendanceSlot;

// Shows a board of 7 or 28 days, and checks in if today's day still waits. It cannot be left before the server has answered.
class PoppupAttendance : public Popup {
    COMPONENT(PoppupAttendance)
  public:
    void Init(const AttendanceMainTopDB& board);
    void OnBackKeyPress() override;
    void ShowReceiveMsg();

  private:
    void OnWake() override;

    void OnFrame() override { CheckRemainTime(); }

    void Redraw();
    // Loads the board again. On a new day, it checks in.
    Async<> Renew();
    void InitUI();
    void InitTitle();
    void InitContainer();
    void CheckRemainTime();
    Async<> DoReceive(Ref<AttendanceSlot> slot);
    void OnReceiveButton();

    Ref<Text> TitleText, RemainEventTimeTitle, RemainEventTimeText, RemainTimeTitle, RemainTimeText, RemainMentText;
    Ref<Text> BottomNoticeText, ReceiveButtonText;
    Ref<Object> Container, nextCheckInBox, ReceiveMessageObject;
    Ref<Button> ReceiveButton;

    // The board as it is shown, which follows the manager's once the stamp has played.
    AttendanceMainTopDB attendanceDB;
    std::vector<AttendanceData> data_list;
    int boardKind = 0;
    bool hasCheckInFailed = false;
    Routine renewal;
};

// Shows one day's reward. It answers with its first button when the player confirms.
class PopupAttendanceReward : public Popup {
    POPUP(PopupAttendanceReward)
  public:
    void Init(const AttendanceData& day);

  private:
    Ref<Image> m_Icon;
    Ref<Text> m_Text_ItemName, m_Text_ItemCount;
    Ref<Button> m_Button_Enter;
    Ref<Object> m_Effect;
};

} // namespace game
