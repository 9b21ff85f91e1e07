// Films, and what was drawn.
#include "engine/media/media_player.h"
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/media/video_player_common.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/wiring/pause/pause_case.h"

namespace game {

template <class P> static Ref<P> As(Ref<Popup> popup) { return popup ? popup->GetObject().Get<P>() : nullptr; }

// Leaves the film. If the tutorial lies over it, the tutorial takes the back key. The film makes no sound: the pause popup's button has.
template <class P> static void StepBack(Ref<P> film) {
    if (Ref<Popup> tutorial = CPopupManager::FindShowPopup(POPUP_TYPE::TUTORIAL_GACHA)) tutorial->OnBackKeyPress();
    else if (film) film->GoBack();
}

// Once all cards are shown, nothing is left to go on with.
static bool PauseGachaResult(Ref<Popup> popup) {
    Ref<PopupGachaResult> result = As<PopupGachaResult>(popup);
    if (result && !result->IsPlayingEfxAction()) return false;
    if (result) result->PauseVideo(true);
    return true;
}

static Async<> GoOnWithGachaResult(Ref<Popup> popup) {
    if (Ref<PopupGachaResult> result = As<PopupGachaResult>(popup)) result->PauseVideo(false);
    return {};
}

static Async<> QuitGachaResult(Ref<Popup> popup) {
    co_await GoOnWithGachaResult(popup);
    StepBack(As<PopupGachaResult>(popup));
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
    Ref<PopupCardBigScreen> card = As<PopupCardBigScreen>(popup);
    if (card) card->GetMediaPlayer()->Close();
    StepBack(card);
    return {};
}

const PauseCase CardFilmPause = {PauseCard, GoOnWithCard, QuitCard};

// Any other film: a reward of a photo, a chapter or the styling, or one of the album's.
static bool PauseFilm(Ref<Popup>) {
    bool isPlaying = false;
    for (Ref<VideoPlayer_Common> film : Stage::FindAll<VideoPlayer_Common>()) {
        if (!film->GetMediaPlayer()->IsPlaying()) continue;
        film->GetMediaPlayer()->Pause();
        isPlaying = true;
    }
    return isPlaying;
}

// The player has chosen to go on, so the film does not wait for its play button as well.
static Async<> GoOnWithFilm(Ref<Popup>) {
    for (Ref<VideoPlayer_Common> film : Stage::FindAll<VideoPlayer_Common>())
        if (film->GetMediaPlayer()->IsPaused()) film->GetMediaPlayer()->Play();
    return {};
}

static Async<> LeaveFilm(Ref<Popup>) {
    for (Ref<VideoPlayer_Common> film : Stage::FindAll<VideoPlayer_Common>())
        if (film->GetMediaPlayer()->IsPaused()) film->Leave();
    return {};
}

const PauseCase FilmPause = {PauseFilm, GoOnWithFilm, LeaveFilm};

} // namespace game
