/*
 * Draws one styling set as a cell of the grid. SetData keeps a shared pointer to the set and binds
 * the tap, UpdateData draws from that pointer, and a tap hands the same pointer to the
 * PictorialBookCosmeticUI above the cell, which opens the detail view.
 */
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_set_list_item_ui.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_ui.h"
#include "game/player/items/item_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(PictorialBookCosmeticSetListItemUI, Component, FIELD(_memberImage, "CharImage"), FIELD(_goNewMark, "icon_new"),
         FIELD(_goDimmed, "dimmed"), FIELD(_rateGauge, "Slider"), FIELD(_rateText, "Slider/PerText"), FIELD(_goFinish, "finish"));

const CItemSet* ItemSetOf(const MemberCollectData& set) {
    // The set's id is read from the first entry alone, so the entries must all belong to one set.
    return set.dataList.empty() ? nullptr : CItemManager::GetItemSetInfo(set.dataList.front()->SubCategory);
}

void PictorialBookCosmeticSetListItemUI::SetData(std::shared_ptr<MemberCollectData> set) {
    if (!set || set->dataList.empty()) return;
    _setData = set;
    GetObject().Get<Button>()->Bind(this, &Self::OnTapped);
    UpdateData();
}

void PictorialBookCosmeticSetListItemUI::UpdateData() {
    if (!_setData) return;
    float rate = GetCollectRate();
    // The set is shared, so its other holders see this rate too.
    _setData->collectionRate = rate;
    // With 2 of 5 pieces the rate is 0.4: the gauge shows, and both the finish mark and the
    // dimming are off. Dimming needs 0 pieces, the finish mark all 5, which also hides the gauge.
    _goNewMark->SetActive(IsNewIcon());
    _goFinish->SetActive(rate >= 1);
    _goDimmed->SetActive(rate <= 0);
    _rateGauge->SetActive(rate < 1);
    ShowShare(*_rateGauge, rate);
    _rateText->SetText(Format("{0} / {1}", _setData->CollectedCount(), int(_setData->dataList.size())));
    if (const CItemSet* set = ItemSetOf(*_setData)) ResourceLookups::GetSprite(set->Set_Default_ID, _memberImage, false);
}

void PictorialBookCosmeticSetListItemUI::OnTapped() { GetObject().InParents<PictorialBookCosmeticUI>()->ActivationDetailSetInfo(_setData); }

} // namespace game
