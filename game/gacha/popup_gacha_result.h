// Shows what was drawn, behind a film.
#pragma once
#include "game/app/core/callback.h"
#include "game/ui/popup/popup.h"

namespace game {

enum class CASH_TYPE;
struct RewardDB;

class PopupGachaResult : public Popup {
    POPUP(PopupGachaResult, GACHA_RESULT)
  public:
    // Starts the presentation. The price type chooses the film.
    void SetData(const RewardDB& reward, CASH_TYPE priceType, bool hasMileage, Callback onRevealed);
    void PauseVideo(bool pause);

    // These three serve the gacha tutorial.
    Ref<Object> TutorialCard() const;
    Ref<Object> TutorialOkButton() const;
    void TutorialForceDetailCard();
};

} // namespace game
