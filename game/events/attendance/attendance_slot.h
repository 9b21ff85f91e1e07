// One day of an attendance board.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/event_records.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class SelectItemControl;

class AttendanceSlot : public Component {
    COMPONENT(AttendanceSlot)
  public:
    // The kinds of a board's bonus on every day's amount.
    enum BonusKind { Added = 1, Percentage = 2 };

    void SetData(const AttendanceData& day, int bonusKind, long bonus);
    // Returns the day's amount with the board's bonus.
    static long Get_receive_real_value(const AttendanceData& day, int bonusKind, long bonus);

    void State_NotArrive() { ShowState(false); }

    void State_AlreadyReceive();

    // Stamps the day and plays its reward. It ends when the board may be redrawn.
    Async<> State_Today_WillReceive();

  private:
    void InitUI();
    void ShowState(bool isReceived);
    Async<> PlayReceive();

    Ref<Text> DateText, TitleText;
    Ref<Image> ItemImage;
    Ref<Object> GetMark, GetMark2;
    Ref<SelectItemControl> Day7or28;
    AttendanceData Data;
    long receive_real_value = -1;
};

} // namespace game
