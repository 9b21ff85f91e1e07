// The page on which a gacha board is played. A first tap selects a slot, and a second one buys the pick.
#pragma once
#include "engine/core/component.h"
#include "game/app/system/countdown.h"
#include "game/gacha/board/board_records.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class BoardGrid;
class CMemberCardItemAttr;

class EventGachaSubUI : public Component {
    COMPONENT(EventGachaSubUI)
  public:
    // Returns how many slots one auto-find may open: those that are hidden, that the row allows and that the balance pays for.
    static int GetCanMaxAutoCount(const GachaBoardTable& row, int openedSlots);

    void Initialize();
    // Opens the page. It stays closed if the board has no row, no known target card or a size that cannot be shown.
    void OpenUI(const GachaBoardData& board);
    // Returns to the list, if the page is open.
    void CloseUI();
    // Ends the reset countdown, and gives the header's buttons back if auto-find had taken them.
    void Release();

    bool IsAutoFind() const { return _iCurAutoCount > 0; }

    // Returns whether the board is moving, or a pick is being bought or revealed.
    bool BlocksBackKey() const { return state == State::Moving || state == State::Picking; }

    // Ends auto-find. What is under way finishes as if the player had begun it.
    void StopAutoFind();
    // Ends a running auto-find with the sound of a tap.
    void OnBtnStop();

  private:
    enum class State {
        Closed, // Also while the slots are being made.
        Overview,
        Moving, // To a slot, or back to the overview.
        Selecting, // The effect on the selected slot plays.
        Selected,
        Picking, // The pick is being bought and revealed.
        Revealed,
    };
    enum class BUTTON_STATE { ALL_OFF, ON_AUTO, ON_CANCEL, ON_OK, ON_STOP };
    static constexpr int NoSlot = -1;

    Async<> CompletSetUI();
    void ErrorBackProcess();
    void ClearData();
    void GetTimeStream(long seconds, long boardId);
    void ShowTargetCard(const CMemberCardItemAttr& card);
    void ShowRate();
    void OnResetTick(const TimeStreamData& time);
    // Enters a state and shows its buttons. A move keeps those of the state that it leaves.
    void Enter(State next);
    BUTTON_STATE CurrentButtons() const;
    void SetButtonState(BUTTON_STATE buttons);
    void SetButton_Auto(bool isShown);
    void SetButton_Cancel(bool isShown);
    void SetButton_OK(bool isShown);
    void SetButton_Stop(bool isShown);
    void OnBalanceChanged();

    void OnBtnSlot(int slot);
    void SelectSlot(int slot);
    void FinishSelectedSlot();
    void SetOpenReadySlot(int slot);
    void FxChangeBigIcon(int slot, long icon);
    Async<> MoveToSelectedSlot();
    Async<> FxSelectSlot();
    Async<> ShowSelectEffect();
    void PlaceOnSelectedSlot(Ref<Object> effect);
    Async<> PlayPick();
    // These three return the state after the pick: Selected if it has failed.
    Async<State> SendPickSlot();
    Async<State> FxOpenSlot(std::optional<GachaBoardSelection> opened);
    Async<State> FxGetMemberCard(std::optional<RewardDB> reward);
    void ActionBackEvent_byZoomIn();
    void OnBtnOK();
    void OnBtnCancel();
    Async<> RevertPosition();

    void OnBtnAutoFind();
    void StartAutoFind();
    void OnBtnItemRate();
    void GoBack();

    Ref<Object> _goMain, _goFxGetCard, selectEffect, openEffect;
    Ref<BoardGrid> grid;
    Ref<Text> _title, _cardName, _rateValue, _remainTimeValue, autoCaption, autoPrice, remainValue;
    Ref<Image> _imgThum;
    std::vector<Ref<Object>> _goStar, _goProperty;
    Ref<Button> _goAuto, _goOk, _goCancel, _goStop, infoButton;

    GachaBoardTable _tData;
    GachaBoardData _boardData;
    Countdown reset;
    Routine _selectRoutine;
    State state = State::Closed;
    int _iSelectInx = NoSlot;
    long _lRecvRewardRes = 0;
    // The picks that auto-find may make, and those that a running one has left.
    int _iMaxAutoCount = 0, _iCurAutoCount = 0;
};

} // namespace game
