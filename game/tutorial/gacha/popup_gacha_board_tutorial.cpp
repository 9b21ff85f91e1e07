/*
 * Shows the tips in turn and moves on with each tap on the dim layer. The tap handler fires
 * `tapped`, for which the running script waits. The last tip and a skip both end in Finish.
 */
#include "game/tutorial/gacha/popup_gacha_board_tutorial.h"
#include "engine/core/describe.h"
#include "engine/core/time.h"
#include "engine/data/preferences.h"
#include "engine/ui/button.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"

namespace game {

DESCRIBE(PopupGachaBoardTutorial, TutorialOverlay, FIELD(pictures, "Pictures"), FIELD(_goText, "TipBox01/TextBox"));

void PopupGachaBoardTutorial::Init() {
    dim->Get<Button>()->Bind(this, &Self::OnDimTapped);
    ShowSkipButton();
}

Async<> PopupGachaBoardTutorial::OnDimTapped() {
    CSoundManager::PlayEffect(UI_Common_Button_L);
    tapped(true);
    co_await RealSeconds(DelayTime);
}

Async<> PopupGachaBoardTutorial::ShowTips() {
    struct Tip {
        const char* key;
        const char* picture = nullptr;
    };

    // A tip without a picture leaves the picture area empty, since the loop hides all pictures
    // before each tip.
    static constexpr Tip Tips[] = {{"Tuto_GachaBoard_System_1"},
                                   {"Tuto_GachaBoard_System_2", "Image01"},
                                   {"Tuto_GachaBoard_System_3", "Image02"},
                                   {"Tuto_GachaBoard_System_4", "Image03"},
                                   {"Tuto_GachaBoard_System_5"},
                                   {"Tuto_GachaBoard_System_6"},
                                   {"Tuto_GachaBoard_System_7", "Image04"}};
    const std::string nickname = CPlayer::GetStatusLoginValue(PLAYER_STATUS::NICK);
    for (const Tip& tip : Tips) {
        HideChildren(pictures);
        ShowLine(_goText, GetStringFormat(tip.key, nickname));
        if (tip.picture) pictures->Find(tip.picture)->SetActive(true);
        co_await Seconds(DelayTime);
        // The event is awaited only after the delay, so each tip stays for at least DelayTime.
        co_await tapped;
    }
    Finish(false);
}

// The preference is set on both ways out; only the log entry tells a skip from a full reading.
void PopupGachaBoardTutorial::Finish(bool isSkipped) {
    constexpr int LogId = 30;
    Preferences::Set(SeenPreference, 1);
    CorvaneLog::SendCorvaneLog_Tutorial(LogId, isSkipped, false);
    Close();
}

} // namespace game
