// One row of the list of boards: a banner or the target card, and for the centred row the board's chance and progress.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

struct GachaBoardData;

class EventGachaSlot : public Component {
    COMPONENT(EventGachaSlot)
  public:
    // Shows a listed board. One without a table row or without a card shows nothing.
    void SetData(long boardId);
    // Makes the row a spacer.
    void SetEmpty();
    // Shows or hides the chance, the countdown and the gauge.
    void IsShowInfo(bool show);
    // Returns the board as the manager lists it now, or null.
    GachaBoardData* BoardData() const;

  private:
    void ShowPicture(long cardId, bool isChosen);
    void ShowChoiceButton(bool canChoose, std::string_view caption);
    void SetRate(const GachaBoardData& board);
    void GetTimeStream(const GachaBoardData& board);
    void SetGauge(int opened, int total);
    void OnResetTick(const TimeStreamData& time);
    Async<> OnBtnSelectCard();
    Async<> OnBtnItemRate();

    Ref<Object> content, _goText, _goGauge, chosenFrame, fixedFrame;
    Ref<Image> _img, _imgThum, _selectTextBG;
    Ref<Text> _remainTime, _rateValue, _count, _selectText;
    Ref<Slider> _gauge;
    Ref<Button> _goSelectBtn, _goInfo;
    Color _colorNoneSelectBg = Color(0xFFFFFF).WithAlpha(0.7f), _colorNoneSelectText = 0x33303B;
    Color _colorSelectBg = Color(0x33303B).WithAlpha(0.29f), _colorSelectText = 0xC7B8FF;
    long shownBoard = 0;
    Countdown reset;
};

} // namespace game
