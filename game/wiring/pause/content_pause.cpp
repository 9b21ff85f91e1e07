// The phone, the gacha board and the archive.
#include "game/app/navigation/navigation_manager.h"
#include "game/collections/archive/archive_canvas_manager.h"
#include "game/gacha/board/event_gacha_canvas_manager.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_manager.h"
#include "game/ui/pause/pause_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/wiring/pause/pause_case.h"

namespace game {

static bool PausePhone(Ref<Popup>) {
    if (CPopupManager::FindShowPopup(POPUP_TYPE::MOBILE_RESULT)) return false; // The talk is over, and nothing is left to go on with.
    const CMobileManager& phone = CMobileManager::Instance();
    // On the main view only writing a post and watching a video are worth a question. Any other
    // view of the phone is paused whatever its sub view is.
    if (phone.CurrentUIType == MOBILE_UI_TYPE::MAIN && phone.CurrentSubUIType != MOBILE_POPUP_UI::SNS_WIRTE &&
        phone.CurrentSubUIType != MOBILE_POPUP_UI::VIDEO)
        return false;
    if (Ref<CMobileCanvasManager> screen = CMobileCanvasManager::Instance()) screen->SetPaused(true);
    return true;
}

static Async<> GoOnWithPhone(Ref<Popup>) {
    if (Ref<CMobileCanvasManager> screen = CMobileCanvasManager::Instance()) screen->SetPaused(false);
    return {};
}

// Without a phone screen the back step goes to the general navigation, so quitting still leads
// somewhere.
static Async<> QuitPhone(Ref<Popup>) {
    if (Ref<CMobileCanvasManager> screen = CMobileCanvasManager::Instance()) screen->BackEventProcess();
    else NavigationManager::BackEventProcess();
    return {};
}

const PauseCase PhonePause = {PausePhone, GoOnWithPhone, QuitPhone};

// The board stops its search, and there is nothing to ask on return.
static bool PauseGachaBoard(Ref<Popup>) {
    if (Ref<EventGachaCanvasManager> board = Stage::Find<EventGachaCanvasManager>(true)) board->InBackground();
    return false;
}

// The pause function returns false in every case, so GoOn and Quit are not needed and stay null.
const PauseCase GachaBoardPause = {PauseGachaBoard};

static bool PauseArchive(Ref<Popup>) {
    Ref<CArchiveCanvasManager> archive = CArchiveCanvasManager::Instance();
    // The flag is set and tested in one step: a playing movie gives true and asks the player,
    // otherwise it is cleared and nothing is asked. Without an archive the flag is left as it was.
    return archive && (CPauseManager::Instance().isArchivePauseState = bool(archive->isPlayingMovie));
}

static Async<> QuitArchive(Ref<Popup>) {
    if (Ref<CArchiveCanvasManager> archive = CArchiveCanvasManager::Instance()) archive->BackEventProcess();
    return {};
}

// GoOn is null because there is nothing to undo here: the pause manager clears the archive flag
// itself when its popup closes.
const PauseCase ArchivePause = {PauseArchive, nullptr, QuitArchive};

} // namespace game
