/*
 * Lays out one page of rewards in rows of four slots and reports when the player confirms it.
 * SetAllRewards stores the page and sets the row count, after which the list view calls
 * onGetItemByIndex to fill the rows from that copy. The OK button and the back key both fire
 * okPressed, which ends the wait in GetAllRewards but leaves the window open for the next page.
 */
#include "game/social/mail/popup_mail_reward.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/app/system/sys_defines.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupMailReward::Kind = POPUP_TYPE::MAIL_REWARD_POPUP;
DESCRIBE(PopupMailReward, Popup, FIELD(_ScrollView, "Box/Scroll View"), FIELD(BtnOK, "Box/ButtonLayout/Btn_Ok"));

constexpr int SlotsPerRow = 4;
// A single row is lowered by this much, to the middle of the list's place.
constexpr float SingleRowDrop = 120;

static void ShowReward(Ref<SlotItem> slot, const CIntimacyReward& reward) {
    using enum REWARD_TYPE;
    REWARD_TYPE type = reward.IntimacyWay;
    bool hasIcon = type == AP || type == GOLD || type == GEM || type == GACHA_MILEAGE;
    auto item = CItemManager::GetNormalItemData(reward.IntimacyReward);
    slot->SetCountText(SLOT_ITEM_TYPE::Mail, reward.IntimacyRewardVol);
    // An item linked to a card is drawn as a piece, and another item by its thumbnail. Without
    // item data, the four types above get their type's icon and the rest get image 0.
    if (item && item->LinkCard > 0) slot->SetPieceItemImage(*item);
    else if (item) slot->SetItemImage(item->ThumbnailID);
    else slot->SetItemImage(hasIcon ? CSysDefines::GetRewardTypeIconID(type) : 0);
}

void PopupMailReward::OnWake() {
    // The resting place is remembered once, so that SetAllRewards can offset from it each time and
    // repeated single-row pages do not sink further.
    listHome = _ScrollView->GetObject().GetPlacement().position;
    _ScrollView->Bind(this, &PopupMailReward::onGetItemByIndex);
    BtnOK->Bind(this, &PopupMailReward::OnBackKeyPress, ShortRest); // A double tap must not skip a page.
}

int PopupMailReward::ScrollItemCnt() const { return RowsFor(int(_listReward.size()), SlotsPerRow); }

Async<> PopupMailReward::GetAllRewards() { co_await okPressed; }

void PopupMailReward::SetAllRewards(const std::vector<CIntimacyReward>& rewards) {
    _listReward = rewards;
    int rows = ScrollItemCnt();
    _ScrollView->SetCount(rows);
    _ScrollView->MoveTo(0);
    _ScrollView->scrollable = rows > 1;
    _ScrollView->GetObject().SetPosition(listHome + Vec3(0, rows > 1 ? 0 : -SingleRowDrop));
}

Component* PopupMailReward::onGetItemByIndex(int index) {
    if (index < 0 || index >= ScrollItemCnt()) return nullptr;
    Component* row = _ScrollView->Take("RewardList");
    // Row 2 starts at entry 8. With ten rewards its first two slots show entries 8 and 9, and the
    // other two are hidden.
    size_t entry = size_t(index * SlotsPerRow);
    for (Ref<Object> child : row->GetObject().Children()) {
        child->SetActive(entry < _listReward.size());
        if (entry < _listReward.size()) ShowReward(child->InChildren<SlotItem>(true), _listReward[entry]);
        ++entry;
    }
    return row;
}

} // namespace game
