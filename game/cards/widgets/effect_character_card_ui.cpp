/*
 * Fills a card face from one card and reports taps with that card's id. Init binds the button to a
 * handler that reads the id and the callback at the time of the tap, so a later OpenUI redirects
 * it without binding again.
 */
#include "game/cards/widgets/effect_character_card_ui.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/member_card_attr.h"
#include "game/player/items/member_card_item.h"

namespace game {

DESCRIBE(EffectCharacterCardUI, CardFace, FIELD(_image, "CardImg"), FIELD(_goNewIcon, "IconNew", Optional),
         FIELD(_frameName, "CardName/Name"), FIELD(_frameProprety, "CardColor/01"), FIELD(_goArrStar, "StarGrade", Optional),
         FIELD(_cardLv, "LevelCount/Text/Text"), FIELD(_goCardLine, "CardLine/Obj", Optional));

void EffectCharacterCardUI::Init(bool isTutorial) {
    isTuto = isTutorial;
    if (Ref<Button> button = GetObject().Get<Button>()) button->Bind(this, [this] { _onClick(_cardID); });
}

void EffectCharacterCardUI::OpenUI(Ref<CMemberCardItem> card, ValueCallback<long> onClick) {
    _cardID = card->GetItemID();
    _onClick = onClick;
    // Must be set before SetNewIcon, which combines it with its argument. It is a copy, so marking
    // the card as read later does not change the mark until the next OpenUI.
    _isNewCard = card->Read == 0;
    SetNewIcon(true);
    _frameName->SetActive(true);
    SetCardFrame(*card->GetMemberCardItemAttr());
    _cardLv->SetText(std::to_string(card->CurLv));
}

void EffectCharacterCardUI::SetCardFrame(const CMemberCardItemAttr& attr) {
    ShowFace(attr, false);
    // Also hides the line for lower grades, so that a reused widget does not keep it from the card
    // before.
    SetActiveIfPresent(_goCardLine, attr.Grade >= CSysDefines::MAX_GRADE_STAR);
}

void EffectCharacterCardUI::SetNewIcon(bool on) {
    if (!isTuto) SetActiveIfPresent(_goNewIcon, on && _isNewCard);
}

} // namespace game
