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

    bool IsAutoFind() const { return _isAutoFind; }

    // Returns whether the board is moving, or a pick is being bought or revealed.
    bool BlocksBackKey() const { return _isUpdateMove || isPicking; }

    // Ends auto-find. What is under way finishes as if the player had begun it.
    void OnBtnStop();

  private:
    enum class BUTTON_STATE { ALL_OFF, ON_AUTO, ON_CANCEL, ON_OK, ON_STOP };
    static constexpr int NoSlot = -1;

    Async<> CompletSetUI();
    void ErrorBackProcess();
    void ClearData();
    void GetTimeStream(long seconds, long boardId);
    void ShowTargetCard(const CMemberCardItemAttr& card);
    void ShowRate();
    void OnResetTick(const TimeStreamData& time);
    void SetButtonState(BUTTON_STATE state);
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
    Async<> FxSelectSlot(bool isAuto);
    Async<> ShowSelectEffect();
    void PlaceOnSelectedSlot(Ref<Object> effect);
    Async<> PlayPick();
    Async<> SendPickSlot();
    Async<> FxOpenSlot(std::optional<GachaBoardSelection> opened);
    Async<> FxGetMemberCard(std::optional<RewardDB> reward);
    void ActionBackEvent_byZoomIn();
    void OnBtnOK();
    void OnBtnCancel();
    Async<> RevertPosition();

    void OnBtnAutoFind();
    void StartAutoFind();
    void EndAutoFind(BUTTON_STATE state);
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
    BUTTON_STATE _buttonState = BUTTON_STATE::ALL_OFF;
    int _iSelectInx = NoSlot;
    long _lRecvRewardRes = 0;
    int _iMaxAutoCount = 0, _iCurAutoCount = 0;
    bool _isUpdateMove = false, _isZoomIn = false, _isAutoFind = false, _isFxPlaying = false, isPicking = false;
};

} // namespace game
