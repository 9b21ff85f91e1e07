/*
 * Plays one board as a chain of states, each of which decides the buttons and the taps that count.
 * A first tap moves the grid to the slot and plays the selection effect. A second tap buys the
 * pick and reveals either a slot's reward or the target card, which closes the page. Auto-find is
 * no state but a count above zero: while it lasts, the end of each step starts the next one
 * without a tap. The page works on its own copies of the board and its table row, and a pick's
 * answer replaces the board.
 */
#include "game/gacha/board/event_gacha_sub_ui.h"
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/gacha/board/board_grid.h"
#include "game/gacha/board/board_slot.h"
#include "game/gacha/board/event_gacha_canvas_manager.h"
#include "game/gacha/board/event_gacha_manager.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/gacha/purchase/shortage.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/player/items/item_manager.h"
#include "game/player/state/player.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/hud/hud_sub.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/openers/gacha_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(EventGachaSubUI, Component, FIELD(_goMain, "Obj"), FIELD(_goFxGetCard, "FX_EventGacha_direction"),
         FIELD(grid, "Obj/GridArea/Mask"), FIELD(selectEffect, "Obj/GridArea/SelectEffect"), FIELD(openEffect, "Obj/GridArea/OpenEffect"),
         FIELD(_title, "Obj/Title/Text"), FIELD(_imgThum, "Obj/InfoArea/Thum/Image"), FIELD(_goStar, "Obj/InfoArea/Star"),
         FIELD(_goProperty, "Obj/InfoArea/Name/Property"), FIELD(_cardName, "Obj/InfoArea/Name/Text"),
         FIELD(_rateValue, "Obj/InfoArea/Info01/TextArea/Value"), FIELD(infoButton, "Obj/InfoArea/Info01/InfoButton"),
         FIELD(_remainTimeValue, "Obj/InfoArea/Info02/TextArea/Remain"), FIELD(_goAuto, "Obj/ButtonArea/Btn_Auto"),
         FIELD(autoCaption, "Obj/ButtonArea/Btn_Auto/Text"), FIELD(autoPrice, "Obj/ButtonArea/Btn_Auto/Price/value"),
         FIELD(_goOk, "Obj/ButtonArea/Btn_OK"), FIELD(_goCancel, "Obj/ButtonArea/Btn_Cancel"), FIELD(_goStop, "Obj/ButtonArea/Btn_Stop"),
         FIELD(remainValue, "Obj/ButtonArea/Btn_Stop/remainValue"));

// Auto-find rests this long before each pick and after it, so that the player can follow.
static constexpr double AutoFindPause = 0.5;

static Ref<EventGachaCanvasManager> BoardScreen() { return EventGachaCanvasManager::Instance(); }

static void EnableHeader(bool isOn) {
    Ref<HUDManager> hud = HUDManager::Instance();
    Ref<HUDSub> header = hud ? hud->GetHUDSub() : nullptr;
    if (!header) return;
    if (isOn) header->ShowBackButtons();
    else header->HideBackButtons();
    header->SetEnabledButton(isOn);
}

void EventGachaSubUI::Initialize() {
    CPlayer::Instance().GameMoney.BindChanges(this, &Self::OnBalanceChanged);
    CPlayer::Instance().Gem.BindChanges(this, &Self::OnBalanceChanged);
    _goAuto->Bind(this, &Self::OnBtnAutoFind, LongRest);
    _goOk->Bind(this, &Self::GoBack, LongRest);
    _goCancel->Bind(this, &Self::GoBack, LongRest);
    _goStop->Bind(this, &Self::OnBtnStop, LongRest);
    infoButton->Bind(this, &Self::OnBtnItemRate, MediumRest);
}

void EventGachaSubUI::GoBack() { BoardScreen()->BackEventProcess(); }

// Opening and closing.

void EventGachaSubUI::OpenUI(const GachaBoardData& board) {
    const GachaBoardTable* row = CEventGachaManager::Instance().GetTableData(board.board_id);
    auto card = board.deal_cards.empty() ? nullptr : CItemManager::GetMemberCardData(board.deal_cards.front());
    // Board_Type is the number from which the grid is made, so it has to lie within the grid's
    // limits. The check precedes every change, and a refused board leaves the page as it was.
    if (!row || !card || row->Board_Type < BoardGrid::LeastSide || row->Board_Type > BoardGrid::LargestSide) return ErrorBackProcess();

    ClearData();
    // Copies are kept because the manager's records may be replaced while the page is open.
    _boardData = board;
    _tData = *row;
    _title->SetText(GetString(row->Title_Name));
    ShowTargetCard(*card);
    ShowRate();
    GetTimeStream(board.leave_secs, board.board_id);
    RunWhileAlive(CompletSetUI());
}

Async<> EventGachaSubUI::CompletSetUI() {
    NetworkLoading loading;
    Ref<EventGachaCanvasManager> screen = BoardScreen();
    // The state is still Closed while the slots are made, so BlocksBackKey would not hold the back
    // key. This flag does so until the page has its own back event.
    screen->_bBlockBackBtn = true;
    co_await grid->CO_CreateSlot(_tData.Board_Type, {this, &Self::OnBtnSlot});
    // The selections can be filled in only after the slots exist.
    grid->SetSlotData(_boardData.selections);
    screen->AddBackEvent({this, &Self::CloseUI});
    screen->CloseUI_Main();
    _goMain->SetActive(true);
    Enter(State::Overview);
    screen->_bBlockBackBtn = false;
}

void EventGachaSubUI::CloseUI() {
    // A second call must not remove the back events again or reopen the list.
    if (state == State::Closed) return;
    // This sets the auto-find count to zero before the state is entered. Otherwise CurrentButtons
    // would still answer with the stop button instead of none.
    ClearData();
    Enter(State::Closed);
    _goMain->SetActive(false);
    BoardScreen()->RemoveAllBackEvent();
    BoardScreen()->OpenUI_Main();
}

// The board cannot be shown. The list is refreshed, because the request may have started it.
void EventGachaSubUI::ErrorBackProcess() { BoardScreen()->OpenUI_Main(); }

void EventGachaSubUI::ClearData() {
    _selectRoutine.Stop();
    _iSelectInx = NoSlot;
    _iCurAutoCount = 0;
}

void EventGachaSubUI::Release() {
    reset.Remove();
    // The header is disabled only while auto-find runs, so the old count tells whether it has to
    // be given back. The exchange clears the count, and a repeated call does nothing.
    if (std::exchange(_iCurAutoCount, 0) > 0) EnableHeader(true);
}

// What the page shows.

void EventGachaSubUI::ShowTargetCard(const CMemberCardItemAttr& card) {
    _cardName->SetText(GetString(card.Name_ID));
    CardImages::ShowThumbnail(card, _imgThum);
    // Temper counts from 1: a value of 2 shows only _goProperty[1], and 0 shows none.
    for (int i = 0; i < int(_goProperty.size()); ++i) _goProperty[i]->SetActive(card.Temper == i + 1);
    ShowFirst(_goStar, card.Grade);
}

void EventGachaSubUI::ShowRate() { _rateValue->SetText(Format("{0}%", _boardData.card_rate)); }

void EventGachaSubUI::GetTimeStream(long seconds, long boardId) {
    // The last board's timer is dropped first. With no seconds left none is followed, and the dash
    // stays.
    reset.Unfollow();
    _remainTimeValue->SetText("-");
    if (seconds > 0) reset.Follow(CEventGachaManager::ResetTimerName(boardId), seconds, this, &Self::OnResetTick);
}

void EventGachaSubUI::OnResetTick(const TimeStreamData& time) {
    _remainTimeValue->SetText(time.IsEnd ? "-" : TimeTexts::GetTimeFormat2(SecondsLeft(time)));
}

void EventGachaSubUI::Enter(State next) {
    state = next;
    if (state != State::Moving) SetButtonState(CurrentButtons());
}

EventGachaSubUI::BUTTON_STATE EventGachaSubUI::CurrentButtons() const {
    // Auto-find comes before the state, so the stop button stays throughout a run, even while a
    // reward is revealed.
    if (IsAutoFind()) return BUTTON_STATE::ON_STOP;
    switch (state) {
        case State::Closed: return BUTTON_STATE::ALL_OFF;
        case State::Overview: return BUTTON_STATE::ON_AUTO;
        case State::Revealed: return BUTTON_STATE::ON_OK;
        // Selecting, Selected and Picking lead here. So does Moving, if auto-find is stopped
        // during a move.
        default: return BUTTON_STATE::ON_CANCEL;
    }
}

void EventGachaSubUI::SetButtonState(BUTTON_STATE buttons) {
    EnableHeader(buttons != BUTTON_STATE::ON_STOP);
    SetButton_Auto(buttons == BUTTON_STATE::ON_AUTO);
    SetButton_Cancel(buttons == BUTTON_STATE::ON_CANCEL);
    SetButton_OK(buttons == BUTTON_STATE::ON_OK);
    SetButton_Stop(buttons == BUTTON_STATE::ON_STOP);
}

void EventGachaSubUI::SetButton_Cancel(bool isShown) { _goCancel->SetActive(isShown); }

void EventGachaSubUI::SetButton_OK(bool isShown) { _goOk->SetActive(isShown); }

void EventGachaSubUI::SetButton_Stop(bool isShown) {
    _goStop->SetActive(isShown);
    // The count is written each time the buttons are set, so it follows the picks of a run.
    if (isShown) remainValue->SetText(GetStringFormat("GachaBoard_Remain_Count", _iCurAutoCount));
}

void EventGachaSubUI::OnBalanceChanged() {
    // Only the overview shows the auto button, whose count and price depend on the balance. In
    // other states nothing is lost, because entering the overview works them out again.
    if (state == State::Overview) SetButton_Auto(true);
}

int EventGachaSubUI::GetCanMaxAutoCount(const GachaBoardTable& row, int openedSlots) {
    CASH_TYPE currency = row.Price_Type == CASH_TYPE::GOLD ? CASH_TYPE::GOLD : CASH_TYPE::GEM;
    // With 25 slots, 20 of them open, and a limit of 10, the count starts at 5. At a price of 100
    // and a balance of 320 the loop goes down to 3. The lower bound of 0 covers a row that has
    // fewer slots than are open.
    int count = std::max(0, std::min(row.SlotCount() - openedSlots, row.Max_AutoOpen_Count));
    while (count > 0 && !CanPay(currency, long(count) * row.Price_Value)) --count;
    return count;
}

void EventGachaSubUI::SetButton_Auto(bool isShown) {
    constexpr float UnusableAlpha = 0.65f;
    Object& button = _goAuto->GetObject();
    // The test for an inactive button limits this to its first appearance. A change of the balance
    // while it is shown does not hold up taps again.
    if (isShown && !button.IsActive()) IgnoreTapsAtFirst(button); // It takes the place of "OK", and spends without a question.
    button.SetActive(isShown);
    if (!isShown) return;
    _iMaxAutoCount = GetCanMaxAutoCount(_tData, _boardData.selections_cnt);
    button.Find("Price/Cristal")->SetActive(_tData.Price_Type == CASH_TYPE::GEM);
    button.Find("Price/Gold")->SetActive(_tData.Price_Type == CASH_TYPE::GOLD);
    // The button is only dimmed at a count of 0. OnBtnAutoFind refuses the tap.
    button.Get<Group>()->SetAlpha(_iMaxAutoCount > 0 ? 1 : UnusableAlpha);
    autoCaption->SetText(GetString("GachaBoard_AutoSeach_Btn") + " " + GetStringFormat("Shop_Value_1", _iMaxAutoCount));
    // This is the price of the whole run: 3 picks at 100 each show 300.
    autoPrice->SetNumber(long(_iMaxAutoCount) * _tData.Price_Value);
}

void EventGachaSubUI::OnBtnItemRate() {
    if (IsAutoFind() || _boardData.all_rate.empty()) return;
    CSoundManager::PlayTouchSound();
    GachaPopups::ShowGachaBoardItemRate(_boardData.all_rate, 0);
}

// Selecting a slot.

void EventGachaSubUI::OnBtnSlot(int slot) {
    // Auto-find calls SelectSlot directly, so this stops only the player's taps during a run.
    if (!IsAutoFind()) SelectSlot(slot);
}

void EventGachaSubUI::SelectSlot(int slot) {
    // Taps are dropped while the grid moves, the selection effect plays or a pick is under way,
    // and on slots that are already open.
    if (BlocksBackKey() || state == State::Selecting || grid->SlotAt(slot)->IsOpen()) return;
    if (slot == _iSelectInx) return RunWhileAlive(PlayPick());
    // This must run before _iSelectInx changes, because it finds the old slot through it. The
    // player may thus go on to another slot without pressing "OK" first.
    FinishSelectedSlot();
    CSoundManager::PlayTouchSound();
    _iSelectInx = slot;
    RunWhileAlive(MoveToSelectedSlot());
}

void EventGachaSubUI::FinishSelectedSlot() {
    int index = std::exchange(_iSelectInx, NoSlot);
    Ref<stUISlot> slot = grid->SlotAt(index);
    if (!slot) return;
    // An opened slot keeps its reward's icon, which is why _lRecvRewardRes must still hold it
    // here. A slot that was only selected gets its plain background back.
    if (slot->IsOpen()) FxChangeBigIcon(index, _lRecvRewardRes);
    else slot->SetDefaultBG();
}

void EventGachaSubUI::SetOpenReadySlot(int slot) { grid->SlotAt(slot)->ShowReady(_tData); }

void EventGachaSubUI::FxChangeBigIcon(int slot, long icon) { grid->SlotAt(slot)->ShowSettled(icon); }

Async<> EventGachaSubUI::MoveToSelectedSlot() {
    // This is read before Enter overwrites the state. The back event is added only on the way in
    // from the overview, since a move from slot to slot already has one.
    bool isZoomingIn = state == State::Overview;
    Enter(State::Moving);
    co_await grid->UpdateMove(_iSelectInx);
    if (isZoomingIn) BoardScreen()->AddBackEvent({this, &Self::ActionBackEvent_byZoomIn});
    // The routine is kept so that Cancel and ClearData can stop it during the effect.
    _selectRoutine = FxSelectSlot();
}

void EventGachaSubUI::PlaceOnSelectedSlot(Ref<Object> effect) {
    effect->SetWorldPosition(grid->SlotAt(_iSelectInx)->GetObject().GetWorldPosition());
}

Async<> EventGachaSubUI::FxSelectSlot() {
    Enter(State::Selecting);
    co_await ShowSelectEffect();
    if (IsAutoFind()) co_await Seconds(AutoFindPause);
    Enter(State::Selected);
    // The player may have stopped auto-find during the pause, so it is tested again. The pick runs
    // as a routine of its own: it can end in CloseUI, which stops _selectRoutine and would
    // otherwise stop the pick itself.
    if (IsAutoFind()) RunWhileAlive(PlayPick());
}

Async<> EventGachaSubUI::ShowSelectEffect() {
    constexpr double SecondsToReady = 0.45, SecondsToFade = 0.65;
    CSoundManager::PlayEffect(effect_Gacha_touch);
    PlaceOnSelectedSlot(selectEffect);
    Shown effect(selectEffect);
    // The slot looks ready after 0.45 seconds, while the effect goes on to 1.1 seconds in all.
    co_await Seconds(SecondsToReady);
    SetOpenReadySlot(_iSelectInx);
    co_await Seconds(SecondsToFade);
}

// The back key and the buttons OK and Cancel all come here while the board is zoomed in.
void EventGachaSubUI::ActionBackEvent_byZoomIn() {
    if (state == State::Revealed) OnBtnOK();
    else OnBtnCancel();
}

void EventGachaSubUI::OnBtnOK() {
    FinishSelectedSlot();
    // The icon is cleared only now, because FinishSelectedSlot has just used it.
    _lRecvRewardRes = 0;
    RunWhileAlive(RevertPosition());
}

void EventGachaSubUI::OnBtnCancel() {
    // Without this, the effect would run on and enter Selected although no slot is selected any
    // more.
    _selectRoutine.Stop();
    FinishSelectedSlot();
    RunWhileAlive(RevertPosition());
}

Async<> EventGachaSubUI::RevertPosition() {
    Enter(State::Moving);
    co_await grid->ZoomOut();
    Enter(State::Overview);
}

// Picking.

Async<> EventGachaSubUI::PlayPick() {
    State next = State::Selected;
    {
        // Picking is set without Enter, so the buttons stay as they are while BlocksBackKey holds
        // off taps.
        ScopedValue picking(state, State::Picking, State::Selected);
        next = co_await SendPickSlot();
    }
    if (next == State::Selected) _iCurAutoCount = 0; // The pick has failed. A further tap on the slot tries it again.
    Enter(next);
    // A count still above zero means that the last pick has succeeded, and the next hidden slot is
    // chosen.
    if (IsAutoFind()) StartAutoFind();
}

Async<EventGachaSubUI::State> EventGachaSubUI::SendPickSlot() {
    std::optional<CEventGachaManager::Pick> pick;
    try {
        pick = co_await CEventGachaManager::Instance().SendGachaPick(_iSelectInx, IsAutoFind());
    } catch (const PacketException& refusal) {
        BoardScreen()->RunWhileAlive(BoardScreen()->ReportTimeOver(refusal.ErrorCode));
    }
    // A refusal, a shortage and a request already under way all end here with no value, and leave
    // the slot selected.
    if (!pick) co_return State::Selected;
    if (pick->Board) _boardData = *pick->Board;
    // A member card in the reward means that the target card was won. Otherwise the reward belongs
    // to the opened slot.
    if (pick->Reward.mcards.empty()) co_return co_await FxOpenSlot(pick->Slot);
    co_return co_await FxGetMemberCard(pick->Reward);
}

Async<EventGachaSubUI::State> EventGachaSubUI::FxOpenSlot(std::optional<GachaBoardSelection> opened) {
    constexpr double SecondsToReveal = 0.2, SecondsToFade = 0.3;
    if (!opened || !grid->SlotAt(opened->position)) co_return State::Selected;
    // The answer decides which slot opens. If it is not the selected one, that slot gets its plain
    // background back, and the selection passes to the opened slot.
    if (opened->position != _iSelectInx) FinishSelectedSlot();
    _iSelectInx = opened->position;
    {
        CSoundManager::PlayEffect(effect_Gacha_touch1);
        PlaceOnSelectedSlot(openEffect);
        Shown effect(openEffect);
        co_await Seconds(SecondsToReveal);
        UpdateHud(opened->rw_t);
        // The new chance has been in _boardData since the answer came, but is shown only with the
        // reward.
        ShowRate();
        _lRecvRewardRes = GetRewardRes(opened->rw_t, opened->rw_i);
        grid->SlotAt(_iSelectInx)->ShowRevealed(_lRecvRewardRes, opened->rw_cnt);
        co_await Seconds(SecondsToFade);
    }
    if (opened->real && opened->real->rw_cnt > 0) {
        // The popup needs the player's attention, so it ends auto-find. The two tests below then
        // do nothing.
        _iCurAutoCount = 0;
        GachaPopups::ShowChangeStylingReward(REWARD_TYPE(opened->real->rw_t), opened->real->rw_i, opened->real->rw_cnt);
    }
    // The test keeps a pick made by hand from taking the count to -1. It is repeated for the
    // pause: the last pick of a run goes from 1 to 0 and does not wait.
    if (IsAutoFind()) --_iCurAutoCount;
    if (IsAutoFind()) co_await Seconds(AutoFindPause);
    co_return State::Revealed;
}

// The list is shown beneath the result, whose "OK" lies over the button that starts the board again.
static Async<> RefreshListAfter(Ref<PopupGachaResult> result) {
    co_await CPopupManager::WaitUntilClosed(result);
    BoardScreen()->SetGachaData();
}

Async<EventGachaSubUI::State> EventGachaSubUI::FxGetMemberCard(std::optional<RewardDB> reward) {
    constexpr double SecondsToResult = 4.8, SecondsToHide = 0.2;
    // Winning the card ends auto-find. For a pick made by hand this does nothing, not even play
    // the sound.
    OnBtnStop();
    CSoundManager::PlayEffect(effect_Gacha_finish);
    Shown effect(_goFxGetCard);
    co_await Seconds(SecondsToResult);
    if (Ref<PopupGachaResult> result = GachaPopups::ShowPopupGachaResult()) {
        result->SetData(*reward, _tData.Price_Type, reward->mileage.value_or(0) > 0, {});
        // The wait for the popup belongs to the screen, because this page closes before the player
        // has answered.
        BoardScreen()->RunWhileAlive(RefreshListAfter(result));
    }
    // The page closes beneath the result, and the effect object lives on for another 0.2 seconds.
    // Closed is returned because PlayPick enters the returned state, and any other would bring
    // buttons back.
    CloseUI();
    co_await Seconds(SecondsToHide);
    co_return State::Closed;
}

// Auto-find.

void EventGachaSubUI::OnBtnAutoFind() {
    if (state != State::Overview || _iMaxAutoCount <= 0) return;
    // The count has to be set before the buttons, since CurrentButtons reads it to show the stop
    // button.
    _iCurAutoCount = _iMaxAutoCount;
    SetButtonState(CurrentButtons());
    StartAutoFind(); // The first slot that it selects plays the sound of the tap.
}

void EventGachaSubUI::StartAutoFind() {
    // The hidden slots are read anew for each pick, as the last one has opened a slot. With none
    // left the run ends, even if its count is not used up.
    std::vector<int> hidden = grid->HiddenSlots();
    if (hidden.empty()) return StopAutoFind();
    SelectSlot(hidden[RandomInt(0, int(hidden.size()))]);
}

void EventGachaSubUI::StopAutoFind() {
    _iCurAutoCount = 0;
    // No change of state follows at once, so the stop button has to be replaced here.
    SetButtonState(CurrentButtons());
}

void EventGachaSubUI::OnBtnStop() {
    if (!IsAutoFind()) return;
    CSoundManager::PlayTouchSound();
    StopAutoFind();
}

} // namespace game
