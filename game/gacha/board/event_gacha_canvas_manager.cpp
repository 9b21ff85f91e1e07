/*
 * Runs the screen on which boards are listed and opened. Initialize binds the list and starts
 * SetData, which fetches the events, starts the countdowns of running boards and fills the rows.
 * Scrolling stores the nearest row in the manager, and once the list rests SetGachaData shows that
 * row's board below it. The button there leads to OpenUI_Sub, which asks the server to start or
 * enter the board before the board page opens. A refusal because time is up goes through
 * ReportTimeOver, which loads the list anew.
 */
#include "game/gacha/board/event_gacha_canvas_manager.h"
#include "engine/data/preferences.h"
#include "engine/ui/list_view.h"
#include "game/gacha/board/event_gacha_main_ui.h"
#include "game/gacha/board/event_gacha_manager.h"
#include "game/gacha/board/event_gacha_slot.h"
#include "game/gacha/board/event_gacha_sub_ui.h"
#include "game/gacha/board/popups/popup_gacha_board_tutorial.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/packet_id.h"
#include "game/shared_ui/widgets/closed_notice.h"
#include "game/ui/openers/tutorial_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(EventGachaCanvasManager, BannerScreen, FIELD(_loopListView, "EventGacha/ScrollView"),
         FIELD(_csMainUI, "EventGacha/SafeArea/MainPage"), FIELD(_csSubUI, "EventGacha/SafeArea/EventPage"),
         FIELD(closedNotice, "EventGacha/SafeArea/Closed"));

void EventGachaCanvasManager::Initialize() {
    // This index counts list rows, spacers included, so 0 is the first spacer and the first board
    // is row 1.
    CEventGachaManager::Instance()._currentPageIndex = 0;
    Enter("GachaBoard_Title");
    _csMainUI->Initialize();
    _csSubUI->Initialize();

    _loopListView->Bind(this, &Self::OnGetItemByIndex);
    _loopListView->dragBegan.Bind(this, &Self::OnBeginDragAction);
    _loopListView->nearest.BindChanges(this, &Self::OnSnapNearestChanged);
    _loopListView->rested.Bind(this, &Self::SetGachaData);
    // The back key stays blocked until the list has been answered or refused. SetData and
    // ShowClosed both lift the block.
    _bBlockBackBtn = true;
    RunWhileAlive(SetData(true));
}

static void SetGlobalTimer(const GachaBoardData& board) {
    // Only a running board has a reset to count down to.
    if (board.started != BoardRunning) return;
    GlobalTimer::GetTimeStream(CEventGachaManager::ResetTimerName(board.board_id))
        ->SetTime(double(board.leave_secs), 0, TimeStreamType::DECREASE);
}

Async<> EventGachaCanvasManager::SetData(bool showTimeOutPopup) {
    CEventGachaManager& boards = CEventGachaManager::Instance();
    std::vector<GachaBoardEvent> events;
    try {
        events = co_await boards.GetGachaBoardList();
    } catch (const PacketException&) {
        co_return ShowClosed();
    }
    // This has to come before BackEventProcess below, which would otherwise ignore the call and
    // leave the player on an empty screen.
    _bBlockBackBtn = false;
    if (events.empty()) {
        if (showTimeOutPopup) co_await CPopupManager::ShowOneButton("GachaBoard_EventTimeOver_Popup", "Common_OK")->Answer();
        // With the stored back actions gone, GoBack leaves the screen and does not merely undo a
        // step.
        RemoveAllBackEvent();
        co_return BackEventProcess();
    }
    for (const GachaBoardEvent& event : events)
        for (const GachaBoardData& board : event.list) SetGlobalTimer(board);
    // The ids are kept apart from the manager's list, so that Release can still find the timers by
    // name.
    _boardIndexList = boards.GetEventGachaBoardIndex();
    OpenUI();
    if (!Preferences::Has(PopupGachaBoardTutorial::SeenPreference)) TutorialPopups::ShowGachaBoardTutorial();
}

// A refused list says nothing about the events.
void EventGachaCanvasManager::ShowClosed() {
    _bBlockBackBtn = false;
    RemoveAllBackEvent();
    CloseUI_Main();
    closedNotice->Show(*this);
}

Async<> EventGachaCanvasManager::ReportTimeOver(ERROR_CODE refusal) {
    bool isBoardOver = refusal == ERROR_CODE::GACHA_BOARD_TIME_OVER;
    // Other refusals end here without a notice or a reload.
    if (!isBoardOver && refusal != ERROR_CODE::GACHA_TIME_OVER) co_return;
    co_await CPopupManager::ShowOneButton(isBoardOver ? "GachaBoard_TimeOver_Popup" : "GachaBoard_EventTimeOver_Popup", "Common_OK")
        ->Answer();
    _csSubUI->CloseUI();
    // The player has just been told that time is up, so an empty list now closes the screen
    // without a second notice.
    co_await SetData(false);
}

// The list page.

void EventGachaCanvasManager::OpenUI() {
    _loopListView->SetActive(true);
    SetListItemTotalCount();
}

void EventGachaCanvasManager::SetListItemTotalCount() {
    _loopListView->SetCount(int(_boardIndexList.size()) + SpacerCount);
    _loopListView->SnapTo(FirstBannerRow, true);
}

Component* EventGachaCanvasManager::OnGetItemByIndex(int index) {
    auto* slot = _loopListView->Take<EventGachaSlot>("EventGacha_ScrollObject");
    int position = index - FirstBannerRow;
    // With three boards the list has five rows: rows 1 to 3 take positions 0 to 2, and rows 0 and
    // 4 become spacers.
    if (position >= 0 && position < int(_boardIndexList.size())) slot->SetData(_boardIndexList[position]);
    else slot->SetEmpty();
    return slot;
}

// Hides the details while the rows move. SetGachaData brings them back for whichever board the
// list rests on.
void EventGachaCanvasManager::OnBeginDragAction() {
    _csMainUI->ShowBottomUI(false);
    for (Ref<Object> row : _loopListView->ShownRows()) row->Get<EventGachaSlot>()->IsShowInfo(false);
    CSoundManager::PlayEffect(UI_Gacha_Swipe);
}

void EventGachaCanvasManager::OnSnapNearestChanged(int row) { CEventGachaManager::Instance()._currentPageIndex = row; }

void EventGachaCanvasManager::SetGachaData() {
    Ref<Object> row = _loopListView->ShownRow(CEventGachaManager::Instance()._currentPageIndex);
    // The stored row may be out of view, hidden or a spacer without a board. Then the area below
    // keeps what it had.
    Ref<EventGachaSlot> slot = row && row->IsActive() ? row->Get<EventGachaSlot>() : nullptr;
    if (!slot || !slot->BoardData()) return;
    slot->IsShowInfo(true);
    _csMainUI->SetData(slot->BoardData()->board_id);
    ShowBottomUI();
}

void EventGachaCanvasManager::ShowBottomUI() { _csMainUI->ShowBottomUI(true); }

std::string EventGachaCanvasManager::TitleString() const { return _csMainUI->TitleString(); }

void EventGachaCanvasManager::RefreshAllItem() { _loopListView->Refresh(); }

void EventGachaCanvasManager::OpenUI_Main() {
    _loopListView->SetActive(true);
    // The rows are refilled first, because SetGachaData reads the board from the row and not from
    // the manager.
    RefreshAllItem();
    SetGachaData();
}

void EventGachaCanvasManager::CloseUI_Main() {
    _loopListView->SetActive(false);
    _csMainUI->CloseUI();
}

// The board page.

Async<> EventGachaCanvasManager::OpenUI_Sub(long boardId) {
    CEventGachaManager& boards = CEventGachaManager::Instance();
    const GachaBoardData* listed = boards.GetEventBoard(boardId);
    if (!listed) co_return;
    CSoundManager::PlayTouchSound();
    // A complete board that is not running also takes the start packet.
    PACKET_ID packet = listed->started == BoardRunning ? PACKET_ID::GACHA_BOARD_INFO : PACKET_ID::GACHA_BOARD_START;
    try {
        std::optional<GachaBoardData> board = co_await boards.SendGachaBoardEtcPacket(packet, boardId);
        // The result is empty if another board request is still waiting or the answer holds no
        // board.
        if (!board) co_return;
        // The server has reset the board a moment before the countdown here has ended.
        if (board->started == BoardNotStarted) co_return RunWhileAlive(ReportTimeOver(ERROR_CODE::GACHA_BOARD_TIME_OVER));
        SetGlobalTimer(*board);
        _csSubUI->OpenUI(*board);
    } catch (const PacketException& refusal) {
        // A handler cannot contain co_await, so the report runs as a task of its own. The code is
        // passed by value and outlives the exception.
        RunWhileAlive(ReportTimeOver(refusal.ErrorCode));
    }
}

void EventGachaCanvasManager::BackEventProcess() {
    // The first press only stops a running auto-find, even while the back key is blocked. Leaving
    // takes another press.
    if (_csSubUI->IsAutoFind()) _csSubUI->StopAutoFind(); // The key has made its sound.
    else if (!_bBlockBackBtn && !_csSubUI->BlocksBackKey()) GoBack();
}

void EventGachaCanvasManager::InBackground() {
    if (!_csSubUI->IsAutoFind()) return;
    _csSubUI->OnBtnStop();
    CPopupManager::Alert("GachaBoard_BackGround_Popup");
}

void EventGachaCanvasManager::Release() {
    RemoveAllBackEvent();
    // The exchange empties the list, so a second Release finds no timers left to remove.
    for (long boardId : std::exchange(_boardIndexList, {})) GlobalTimer::RemoveTimeStream(CEventGachaManager::ResetTimerName(boardId));
    if (_csMainUI) _csMainUI->Release();
    if (_csSubUI) _csSubUI->Release();
}

} // namespace game
