// Popups that show a film, or what was drawn.
#include "engine/media/media_player.h"
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "game/collections/album/popup_album_big_screen.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/ui/popup/popup_manager.h"
#include "game/wiring/pause/pause_case.h"

namespace game {

template <class P> static Ref<P> As(Ref<Popup> popup) { return popup ? popup->GetObject().Get<P>() : nullptr; }

// Leaves the film. If the tutorial lies over it, the tutorial takes the back key.
static void StepBack(Ref<Popup> from) {
    Ref<Popup> tutorial = CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA);
    if (tutorial || from) (tutorial ? tutorial : from)->OnBackKeyPress();
}

static bool PauseGachaResult(Ref<Popup> popup) {
    if (Ref<PopupGachaResult> result = As<PopupGachaResult>(popup)) result->PauseVideo(true);
    return true;
}

static Async<> GoOnWithGachaResult(Ref<Popup> popup) {
    if (Ref<PopupGachaResult> result = As<PopupGachaResult>(popup)) result->PauseVideo(false);
    return {};
}

static Async<> QuitGachaResult(Ref<Popup> popup) {
    co_await GoOnWithGachaResult(popup);
    StepBack(popup);
}

const PauseCase GachaResultPause = {PauseGachaResult, GoOnWithGachaResult, QuitGachaResult};

static bool PauseCard(Ref<Popup> popup) {
    Ref<PopupCardBigScreen> card = As<PopupCardBigScreen>(popup);
    if (!card || !card->IsMovie()) return false;
    card->GetMediaPlayer()->Pause();
    return true;
}

static Async<> GoOnWithCard(Ref<Popup> popup) {
    if (Ref<PopupCardBigScreen> card = As<PopupCardBigScreen>(popup)) card->GetMediaPlayer()->Play();
    return {};
}

static Async<> QuitCard(Ref<Popup> popup) {
    if (Ref<PopupCardBigScreen> card = As<PopupCardBigScreen>(popup)) card->GetMediaPlayer()->Close();
    StepBack(popup);
    return {};
}

const PauseCase CardFilmPause = {PauseCard, GoOnWithCard, QuitCard};

static bool PauseAlbum(Ref<Popup> popup) {
    Ref<PopupAlbumBigScreen> album = As<PopupAlbumBigScreen>(popup);
    if (!album || !album->IsMovie()) return false;
    album->SetPaused(true);
    return true;
}

static Async<> GoOnWithAlbum(Ref<Popup> popup) {
    if (Ref<PopupAlbumBigScreen> album = As<PopupAlbumBigScreen>(popup)) album->SetPaused(false);
    return {};
}

static Async<> QuitAlbum(Ref<Popup> popup) {
    co_await GoOnWithAlbum(popup);
    if (popup) popup->OnBackKeyPress();
}

const PauseCase AlbumFilmPause = {PauseAlbum, GoOnWithAlbum, QuitAlbum};

} // namespace game
