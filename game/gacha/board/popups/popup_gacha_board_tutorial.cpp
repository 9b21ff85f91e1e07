/*
 * Plays the tips of the gacha board tutorial one after another. OpenUI starts with the first step,
 * Action picks the coroutine for a step number, and each coroutine shows its tip and then waits to
 * be cancelled. A tap on the dimmed background asks the base class for the next step. Running past
 * the last tip and skipping both end in Finish.
 */
#include "game/gacha/board/popups/popup_gacha_board_tutorial.h"
#include "engine/core/describe.h"
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupGachaBoardTutorial::Kind = POPUP_TYPE::TUTORIAL_GACHA_BOARD;
DESCRIBE(PopupGachaBoardTutorial, SteppedTutorial, FIELD(_goUIStep, "Pictures"), FIELD(_goText, "TipBox01/TextBox"));

void PopupGachaBoardTutorial::Init() {
    // Max stands for no current step until OpenUI sets Start.
    _eCurStep = Max;
    CloseObj();
    dim->Get<Button>()->Bind(this, &Self::OnDimTapped, MediumRest);
    AddSkipButtonListener(MediumRest);
    ShowSkipButton();
}

void PopupGachaBoardTutorial::OpenUI() {
    _eCurStep = Start;
    PlayCurStep();
}

void PopupGachaBoardTutorial::OnDimTapped() {
    CSoundManager::PlayEffect(UI_Common_Button_L);
    OnBtnNextStep();
}

void PopupGachaBoardTutorial::CloseObj() {
    for (Ref<Object> picture : _goUIStep) picture->SetActive(false);
}

Async<> PopupGachaBoardTutorial::Action(int step) {
    // The step number is the index, so the entries must keep the order of the Step enum: Pick is
    // 3, and entry 3 is Step_Pick. The array has Max entries, so a step added to the enum alone
    // would shift the others or leave a null entry at the end.
    static constexpr Async<> (Self::* _ActionDec[Max])() = {&Self::Step_Start, &Self::Step_SelectCard, &Self::Step_GetBoard,
                                                            &Self::Step_Pick,  &Self::Step_Rate,       &Self::Step_Clear,
                                                            &Self::Step_End};
    // ShowTip only turns pictures on, so the last tip's picture has to go here. Otherwise it would
    // stay under tips that have none, such as Step_Rate.
    CloseObj();
    if (step < Max) return (this->*_ActionDec[step])();
    Finish(false);
    return {};
}

// The text is taken by value because the step functions return at once, while this coroutine still
// needs it after it is suspended.
Async<> PopupGachaBoardTutorial::ShowTip(std::string text, int picture) {
    // The picture number is a position in the layout's list; at() throws if the layout has fewer
    // pictures.
    if (picture != NoPicture) _goUIStep.at(picture)->SetActive(true);
    co_await ShowText(_goText, text);
    co_await UntilCancelled();
}

Async<> PopupGachaBoardTutorial::Step_Start() {
    std::string nickname = CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK);
    return ShowTip(GetStringFormat("Tuto_GachaBoard_System_1", nickname));
}

Async<> PopupGachaBoardTutorial::Step_SelectCard() { return ShowTip(GetString("Tuto_GachaBoard_System_2"), CardsPicture); }

Async<> PopupGachaBoardTutorial::Step_GetBoard() { return ShowTip(GetString("Tuto_GachaBoard_System_3"), BoardPicture); }

Async<> PopupGachaBoardTutorial::Step_Pick() { return ShowTip(GetString("Tuto_GachaBoard_System_4"), PrizePicture); }

Async<> PopupGachaBoardTutorial::Step_Rate() { return ShowTip(GetString("Tuto_GachaBoard_System_5")); }

Async<> PopupGachaBoardTutorial::Step_Clear() { return ShowTip(GetString("Tuto_GachaBoard_System_6")); }

Async<> PopupGachaBoardTutorial::Step_End() { return ShowTip(GetString("Tuto_GachaBoard_System_7"), ButtonPicture); }

void PopupGachaBoardTutorial::Finish(bool isSkipped) {
    constexpr int LogId = 30;
    // Written for a skipped tutorial as well; isSkipped only changes what is logged.
    Preferences::Set(SeenPreference, 1);
    CorvaneLog::SendCorvaneLog_Tutorial(LogId, isSkipped, false);
    Close();
}

} // namespace game
