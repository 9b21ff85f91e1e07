// The card face of the effects that hand the player a card. Its layout is UI/CardManagement/EffectCard.
// An owner calls Init once and OpenUI for each card, and keeps the new mark off until the card has been revealed.
#pragma once
#include "game/app/core/value_callback.h"
#include "game/cards/widgets/card_face.h"

namespace game {

class CMemberCardItem;

class EffectCharacterCardUI : public CardFace {
    COMPONENT(EffectCharacterCardUI)
  public:
    // In a tutorial the new mark is never touched.
    void Init(bool isTutorial);
    // A tap reports the card's id.
    void OpenUI(Ref<CMemberCardItem> card, ValueCallback<long> onClick = {});
    void SetCardFrame(const CMemberCardItemAttr& attr);
    // The mark shows only for a card that the player had not seen.
    void SetNewIcon(bool on);

  private:
    Ref<Object> _goNewIcon, _goCardLine;
    Ref<Text> _cardLv;
    ValueCallback<long> _onClick;
    long _cardID = 0;
    bool _isNewCard = false;
    bool isTuto = false;
};

} // namespace game
