/*
 * Shows the details of the board on which the list rests, and starts or enters it at a tap.
 * SetData remembers the board and its event, follows the event's countdown and then lets SetState
 * choose the parts to show. SetState looks the board up anew each time, so it follows changes in
 * the manager's list. The remaining time of the event decides over everything else: once it is 0,
 * the button, the hints and the completion mark stay hidden.
 */
#include "game/gacha/board/event_gacha_main_ui.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_texts.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/gacha/board/event_gacha_canvas_manager.h"
#include "game/gacha/board/event_gacha_manager.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

DESCRIBE(EventGachaMainUI, Component, FIELD(_title, "TitleArea/Text01/Text"), FIELD(_timeDec, "TitleArea/Text02/Text"),
         FIELD(_goGotoFind, "ButtonArea"), FIELD(findButton, "ButtonArea/Button"), FIELD(_textFind, "ButtonArea/Button/Text"),
         FIELD(_goComplete, "Complete"), FIELD(choiceHint, "ChoiceHint"), FIELD(startHint, "StartHint"));

void EventGachaMainUI::Initialize() {
    findButton->Bind(this, &Self::OnBtnFind, LongRest);
    CloseUI();
}

void EventGachaMainUI::SetData(long boardId) {
    CEventGachaManager& boards = CEventGachaManager::Instance();
    const GachaBoardTable* row = boards.GetTableData(boardId);
    const GachaBoardData* board = boards.GetEventBoard(boardId);
    SetActive(row && board);
    if (!row || !board) return;

    const GachaBoardEvent* event = boards.GetEvent(board->evt_idx);
    shownBoard = boardId;
    shownEvent = board->evt_idx;
    // Set before the two calls below, which both depend on it.
    _lEventLeave = event ? event->evt.leaves : 0;
    _title->SetText(GetString(row->Title_Name));
    GetTimeStream();
    SetState();
    // It may lie where a popup was tapped, and a start binds the board to its card for days.
    if (board->started != BoardRunning) IgnoreTapsAtFirst(*_goGotoFind);
}

void EventGachaMainUI::GetTimeStream() {
    // Drops the previous board's event first, or its ticks would go on writing to the same text.
    eventEnd.Unfollow();
    // The name holds the event and not the board, so boards of one event share a countdown.
    if (_lEventLeave > 0) eventEnd.Follow(Format("gachaBoardEvent_{0}", shownEvent), _lEventLeave, this, &Self::OnEventTick);
    else _timeDec->SetText(GetString("GachaBoard_EventTimeOver_Popup"));
}

void EventGachaMainUI::OnEventTick(const TimeStreamData& time) {
    if (!time.IsEnd)
        return _timeDec->SetText(Format("({0} {1})", GetString("GachaBoard_Event_End"), TimeTexts::GetTimeFormat2(SecondsLeft(time))));
    ShowBottomUI(false);
    // The listed event is ended too. Otherwise, selecting one of its boards again would read the
    // old remaining time and start a new countdown.
    if (GachaBoardEvent* event = CEventGachaManager::Instance().GetEvent(shownEvent)) event->evt.leaves = 0;
    _lEventLeave = 0;
    _timeDec->SetText(GetString("GachaBoard_EventTimeOver_Popup"));
}

void EventGachaMainUI::ShowBottomUI(bool show) {
    _title->SetActive(show);
    // Showing goes through SetState and not through a plain switch, so an ended event or an open
    // choice of card still keeps the button hidden.
    if (show) SetState();
    else HideState();
}

void EventGachaMainUI::HideState() {
    for (Ref<Object> part : {_goGotoFind, _goComplete, choiceHint, startHint->ObjectRef()}) part->SetActive(false);
}

void EventGachaMainUI::SetState() {
    constexpr const char* Captions[] = {"GachaBoard_Start_Btn", "GachaBoard_Enter_Btn", "QueltStory_BTN_010"};
    const GachaBoardData* board = CEventGachaManager::Instance().GetEventBoard(shownBoard);
    if (_lEventLeave <= 0 || !board) return HideState();
    // Captions has one entry for each of the three states, and a higher value would read past its
    // end.
    if (board->started > BoardComplete) return;
    _goComplete->SetActive(board->started == BoardComplete);
    // A complete board keeps its button, with the third caption, unless a card is still to be
    // chosen.
    _goGotoFind->SetActive(!NeedsChoice(*board));
    choiceHint->SetActive(NeedsChoice(*board) && board->started != BoardComplete);
    _textFind->SetText(GetString(Captions[board->started]));
    ShowStartHint(*board);
}

static std::string DurationText(long seconds) {
    return seconds < SecondsPerDay ? TimeTexts::GetTimeFormat2(seconds) : TimeTexts::DaysAndHours(TimeSpan::FromSeconds(double(seconds)));
}

void EventGachaMainUI::ShowStartHint(const GachaBoardData& board) {
    // The hint needs a board that has not started, offers at least two cards and has one chosen.
    // With a single card there is nothing to change.
    bool canStillChange = board.started == BoardNotStarted && board.deal_cards.size() >= 2 && !NeedsChoice(board);
    const GachaBoardTable* row = CEventGachaManager::Instance().GetTableData(board.board_id);
    startHint->SetActive(canStillChange && row);
    // The shorter time counts: with a reset after 259200 seconds and 90000 left of the event, the
    // hint names the 90000, which is over a day and so is given in days and hours.
    if (canStillChange && row)
        startHint->SetText(GetStringFormat("GachaBoard_Start_Hint", DurationText(std::min(row->Reset_Time, _lEventLeave))));
}

void EventGachaMainUI::OnBtnFind() {
    Ref<EventGachaCanvasManager> screen = EventGachaCanvasManager::Instance();
    screen->RunWhileAlive(screen->OpenUI_Sub(shownBoard));
}

std::string EventGachaMainUI::TitleString() const { return _title->GetText(); }

void EventGachaMainUI::Release() {
    shownBoard = 0;
    // With no time left, a late SetState hides the parts and does not offer the board.
    _lEventLeave = 0;
    eventEnd.Remove();
}

} // namespace game
