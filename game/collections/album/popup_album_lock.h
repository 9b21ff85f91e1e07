// Asks whether to reserve a card's copies for a photo, or to free them again.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Text;
} // namespace engine

namespace game {

class CharacterCardItemUI;
class PopupButtonLayOut;

class PopupAlbumLock : public Popup {
    POPUP(PopupAlbumLock)
  public:
    void InitUI();
    // Asks about this many copies of the card, for the photo with the id `albumIdx`.
    void OpenUI(bool isLockIn, long albumIdx, long cardId, int cardCount);
    void OnBackKeyPress() override;

  private:
    Async<> SendLock(bool isLockIn);

    Ref<Text> _title, _dec, _cardInfo;
    Ref<Object> lockNotice;
    Ref<CharacterCardItemUI> _uiCard;
    Ref<PopupButtonLayOut> _btnLayout;
    long _albumIdx = 0, _cardId = 0;
};

} // namespace game
