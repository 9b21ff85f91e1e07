// The area below the list of boards: the centred board's title, its event's countdown, and the way in.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

struct GachaBoardData;

class EventGachaMainUI : public Component {
    COMPONENT(EventGachaMainUI)
  public:
    void Initialize();
    // Shows a listed board. One without a table row hides the area.
    void SetData(long boardId);
    // Hides the title and the button while the list moves, or shows them again.
    void ShowBottomUI(bool show);

    void CloseUI() { SetActive(false); }

    std::string TitleString() const;
    void Release();

  private:
    void GetTimeStream();
    void OnEventTick(const TimeStreamData& time);
    void SetState();
    // Hides everything that tells the board's state.
    void HideState();
    // Says how long the card stays once the player has started, while there is another to choose.
    void ShowStartHint(const GachaBoardData& board);
    void OnBtnFind();

    Ref<Text> _title, _timeDec, _textFind, startHint;
    Ref<Button> findButton;
    Ref<Object> _goGotoFind, _goComplete, choiceHint;
    long shownBoard = 0;
    int shownEvent = 0;
    long _lEventLeave = 0;
    Countdown eventEnd;
};

} // namespace game
