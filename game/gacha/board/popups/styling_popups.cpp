/*
 * Holds a popup that lays out styling items in a grid and one that shows a single reward with its
 * count. The grid counts in rows: SetData turns the number of items into rows, and
 * OnGetItemByIndex turns a row and a column back into an item's position. In both popups the OK
 * button and the back key share one handler.
 */
#include "game/gacha/board/popups/styling_popups.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/gacha/board/board_slot.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/widgets/item_slot.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/list_item_container.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupGachaBoardStylingBox::Kind = POPUP_TYPE::GACHA_BOARD_STYLING_BOX;
DESCRIBE(PopupGachaBoardStylingBox, Popup, FIELD(_loopListView, "Box/ScrollView"), FIELD(okButton, "Box/ButtonArea/Button"),
         FIELD(_itemCountPerRow));
const POPUP_TYPE PopupChangeStylingReward::Kind = POPUP_TYPE::CHANGE_STYLING_REWARD;
DESCRIBE(PopupChangeStylingReward, Popup, FIELD(_img, "Box/ItemArea/ItemSlot/Image"), FIELD(_count, "Box/ItemArea/Count/Text"),
         FIELD(okButton, "Box/ButtonArea/Button"));

void PopupGachaBoardStylingBox::SetData(const std::vector<ChangeStylingReward>& items) {
    // The items are copied because rows are filled from this list whenever the list view asks,
    // which can be after SetData has returned.
    _itemDataList = items;
    okButton->Bind(this, &Self::OnBackKeyPress);
    _loopListView->Bind(this, &Self::OnGetItemByIndex);
    // The count is in rows, not items: seven items at three to a row need three rows.
    _loopListView->SetCount(RowsFor(int(items.size()), _itemCountPerRow));
}

Component* PopupGachaBoardStylingBox::OnGetItemByIndex(int row) {
    auto* container = _loopListView->Take<ListItemContainer>("Popup_EventGacha_StylingItemSlot");
    const std::vector<Ref<Object>>& cells = container->ItemList();
    // The number of cells is a second limit, so a row object with fewer cells than
    // _itemCountPerRow is not read past its end.
    for (int column = 0; column < std::min(_itemCountPerRow, int(cells.size())); ++column) {
        // With seven items in threes, row 2 begins at index 6, the last item. Its other two
        // columns give 7 and 8, and those cells are hidden.
        int index = row * _itemCountPerRow + column;
        cells[column]->SetActive(index < int(_itemDataList.size()));
        if (index >= int(_itemDataList.size())) continue;
        const ChangeStylingReward& item = _itemDataList[index];
        cells[column]->Get<ItemSlot>()->SetItem(REWARD_TYPE(item.rw_t), item.rw_i, item.rw_cnt);
    }
    return container;
}

void PopupGachaBoardStylingBox::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

void PopupChangeStylingReward::SetData(REWARD_TYPE type, long id, int count) {
    // Kept for OnBackKeyPress, which needs the type to update the right part of the HUD.
    _rwType = type;
    ResourceLookups::GetSprite(GetRewardRes(int(type), id), _img, false);
    _count->SetNumber(count);
    okButton->Bind(this, &Self::OnBackKeyPress);
}

void PopupChangeStylingReward::OnBackKeyPress() {
    // The HUD is updated on closing, not when the reward is first shown.
    UpdateHud(int(_rwType));
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
