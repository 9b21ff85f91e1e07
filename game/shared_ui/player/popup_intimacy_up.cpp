/*
 * Fills the popup with a member's picture and the two levels, plays a sound and starts a timer.
 * From then on, the end of a touch or the timer closes it, whichever comes first.
 */
#include "game/shared_ui/player/popup_intimacy_up.h"
#include "engine/input/pointer.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/ui/popup/popup_type.h"

namespace game {

// The layout's names are swapped: the old level stands under "PresentLevel".
const POPUP_TYPE PopupIntimacyUp::Kind = POPUP_TYPE::INTIMACY_LEVEL_POPUP;
DESCRIBE(PopupIntimacyUp, Popup, FIELD(preLevelText, "Box/LevelStatus/PresentLevel/PresentLevelMeshPro"),
         FIELD(curLevelText, "Box/LevelStatus/PreviousLevel/PreviousLevelMeshPro"), FIELD(MemeberIcon, "Box/MemberImage/Image"));

void PopupIntimacyUp::SetLevelUpData(MEMBER_TYPE member, long previousLevel, long currentLevel) {
    MemeberIcon->SetSprite(CardImages::GetBigFriendlySprite(member));
    preLevelText->SetText(std::to_string(previousLevel));
    curLevelText->SetText(std::to_string(currentLevel));
    // The popup's own object may lack pointer events, so the component is added if it isn't there.
    GetObject().GetOrAdd<PointerEvents>()->up.Bind(this, &PopupIntimacyUp::OnBackKeyPress);
    CSoundManager::PlayEffect(UI_Intimacy_Level);
    // The wait is started and not awaited, so the caller gets control back while the popup stays
    // up.
    RunWhileShown(CloseLater());
}

Async<> PopupIntimacyUp::CloseLater() {
    constexpr double ShownSeconds = 3.5;
    co_await Seconds(ShownSeconds);
    Close();
}

} // namespace game
