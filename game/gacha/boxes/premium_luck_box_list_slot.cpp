/*
 * Builds one row of the card chooser by copying a template line as often as the cards need and
 * then setting the row's own height to fit. SetData destroys the old lines, makes new ones, fills
 * the cells and resizes, in that order. A tap on a cell passes the card's Index to the callback
 * given to SetData.
 */
#include "game/gacha/boxes/premium_luck_box_list_slot.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/player/items/member_card_item.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(PremiumLuckBoxListSlot, Component, FIELD(_SlotCnt), FIELD(_SlotHeight), FIELD(_Luckybox_CardThumList, "Lines/Line"),
         FIELD(heading, "TextArea"), FIELD(_grade, "TextArea/BG/StarGrade/Text"));

void PremiumLuckBoxListSlot::SetData(std::optional<int> grade, const std::vector<GachaTable>& cards, ValueCallback<int> onClick) {
    // Old lines must go first. The loop below counts from the start of _uiGoList and would
    // otherwise fill the lines of the previous grade.
    Release();
    _onClick = onClick;
    heading->SetActive(grade.has_value());
    if (grade) _grade->SetText(std::to_string(*grade));

    int lineCount = InstantiateCardList(int(cards.size()));
    for (int i = 0; i < lineCount * _SlotCnt; ++i) {
        Ref<Object> cell = _uiGoList[i / _SlotCnt]->Child(i % _SlotCnt);
        if (!cell) continue;
        cell->SetActive(i < int(cards.size()));
        if (i < int(cards.size())) SetImage(*cell, cards[i]);
    }
    OnExpandChanged(lineCount);
}

int PremiumLuckBoxListSlot::InstantiateCardList(int cardCount) {
    int lineCount = RowsFor(cardCount, _SlotCnt);
    for (int i = 0; i < lineCount; ++i) {
        _uiGoList.push_back(_Luckybox_CardThumList->Copy(&_Luckybox_CardThumList->Parent()));
        // The copy is switched on so that it shows even if the template line is inactive.
        _uiGoList.back()->SetActive(true);
    }
    return lineCount;
}

void PremiumLuckBoxListSlot::SetImage(Object& cell, const GachaTable& card) {
    Ref<CharacterCardItemUI> widget = cell.InChildren<CharacterCardItemUI>(true);
    widget->Init();
    widget->SetData(card.product_id, 0, false);
    Ref<CMemberCardItem> owned = CardManagementManager::FindFinalCard(card.product_id);
    // A card that the player does not own has no item, and shows 0.
    cell.Find("Count/Text_Value")->Get<Text>()->SetText(std::to_string(owned ? int(owned->ItemCount) : 0));
    // The Index is captured by value because the card belongs to the caller's list, which may be
    // gone by the time of a tap.
    cell.Get<Button>()->Bind(this, [this, index = card.Index] { OnBtnMember(index); });
}

void PremiumLuckBoxListSlot::OnBtnMember(int tableIndex) { _onClick(tableIndex); }

void PremiumLuckBoxListSlot::OnExpandChanged(int lineCount) {
    constexpr float Gap = 30, HeadingHeight = 110;
    // Two lines at the default height of 540 give (540 + 30) * 2 + 110 + 30 = 1280. The heading's
    // height is included even when the heading is hidden.
    GameObjectHelperUtils::SetGameObjectSizeHeight(ObjectRef(), (_SlotHeight + Gap) * lineCount + HeadingHeight + Gap);
}

void PremiumLuckBoxListSlot::Release() {
    // The member is emptied before the lines are destroyed, so it holds no destroyed lines and a
    // second call does nothing.
    for (Ref<Object> line : std::exchange(_uiGoList, {})) line->DetachAndDestroy();
}

} // namespace game
