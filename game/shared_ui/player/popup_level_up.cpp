/*
 * Shows the old and new level with their feather maxima, then plays the sound and waits for the
 * entrance. The touch area that closes the popup is switched on after that, so an early tap on it
 * can't cut the entrance short.
 */
#include "game/shared_ui/player/popup_level_up.h"
#include "engine/anim/clip_player.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/player.h"
#include "game/player/state/player_data_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupLevelUp::Kind = POPUP_TYPE::LEVEL_UP;
DESCRIBE(PopupLevelUp, Popup, FIELD(BeforeLevelText, "Box/Level/01/BeforeLV"), FIELD(NextLevelText, "Box/Level/02/NextLV"),
         FIELD(BeforeFeatherText, "Box/FeatherArea/FeatherMaxUp/Previously/BeforeFeather"),
         FIELD(NextFeatherText, "Box/FeatherArea/FeatherMaxUp/Presently/NextFeather"), FIELD(Entrance, "Box"),
         FIELD(TouchArea, "TouchArea"));

void PopupLevelUp::OnWake() { TouchArea->Bind(this, &PopupLevelUp::OnBackKeyPress); }

// The new level comes first: Init(8, 7) shows 7 and then 8.
void PopupLevelUp::Init(long currentLevel, long previousLevel) {
    BeforeLevelText->SetText(std::to_string(previousLevel));
    NextLevelText->SetText(std::to_string(currentLevel));
    const ExpData* before = CPlayerDataManager::GetExpData(previousLevel); // The level before may be 0.
    // A level without a row in the table shows a maximum of 0.
    BeforeFeatherText->SetNumber(before ? before->Max_AP : 0);
    // This is the player's present maximum and not a table value for currentLevel, so the player's
    // data must already be raised when Init runs.
    NextFeatherText->SetNumber(CPlayer::Instance().MAX_AP);
    RunWhileShown(Celebrate());
}

Async<> PopupLevelUp::Celebrate() {
    CSoundManager::PlayEffect(SE_BTN_accountlevelup);
    co_await Entrance->End();
    TouchArea->SetActive(true);
}

} // namespace game
