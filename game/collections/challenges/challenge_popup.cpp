/*
 * Shows one hidden challenge with its member cards, spread over containers of four.
 * ShowChallengeDetail has the popup manager run Open, which sets the texts, empties the containers
 * and then builds the card slots from the table row. The containers are emptied again on closing.
 */
#include "game/collections/challenges/challenge_popup.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/collections/challenges/challenge_manager.h"
#include "game/data/resources/strings.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE ChallengePopup::Kind = POPUP_TYPE::CHALLENGE_POPUP;
DESCRIBE(ChallengePopup, Popup, FIELD(_title, "Box/Title/Text"), FIELD(_achieveLocation, "Box/List/StageInfo/Text"),
         FIELD(_listTrf, "Box/List"), FIELD(_cardContainer, "Box/List/CharacterCard/CharacterCardList"), FIELD(_slotCharCardPrefab));

constexpr size_t CardsPerContainer = 4;
constexpr float OneRowHeight = 560, TwoRowsHeight = 900;

Ref<ChallengePopup> CollectionPopups::ShowChallengeDetail(const ChallengeInfo& info) {
    return CPopupManager::SetPopupUI<ChallengePopup>([&](auto& popup) { popup.Open(info); });
}

void ChallengePopup::Open(const ChallengeInfo& info) {
    const ChallengeData& row = info.ChallengeAttr;
    Find<Button>("Box/Btn00")->Bind(this, &Self::OnBackKeyPress);
    _title->SetText(GetString(row.Hidden_Name));
    _achieveLocation->SetText(GetString(row.Hidden_Con));
    DestroyList();
    SetUp(row);
}

void ChallengePopup::SetUp(const ChallengeData& row) {
    std::vector<int> cards;
    // Entries of 0 or less are dropped before the cards are counted, so they leave no gaps and do
    // not raise the height.
    std::ranges::copy_if(row.Hidden_Card, std::back_inserter(cards), [](int card) { return card > 0; });
    SetData(cards);
    // Up to four cards get the low list of 560; a fifth raises it to 900.
    _listTrf->GetOrAdd<LayoutElement>()->SetPreferred(-1, cards.size() <= CardsPerContainer ? OneRowHeight : TwoRowsHeight);
}

void ChallengePopup::SetData(const std::vector<int>& cardIds) {
    for (size_t index = 0; index < cardIds.size(); ++index) {
        // Cards 0 to 3 go to container 0, and card 4 is the first in container 1. at throws
        // std::out_of_range if there are more cards than the containers can take.
        Ref<Object> slot = ObjectHelpers::AddChild(_cardContainer.at(index / CardsPerContainer), _slotCharCardPrefab);
        slot->SetActive(true);
        Ref<CharacterCardItemUI> card = slot->InChildren<CharacterCardItemUI>(true);
        card->Init();
        card->SetData(cardIds[index], 0, false);
    }
}

void ChallengePopup::DestroyList() {
    for (Ref<Object> container : _cardContainer) ObjectHelpers::DestroyAllChild(container);
}

void ChallengePopup::OnBackKeyPress() {
    DestroyList();
    Close();
}

} // namespace game
