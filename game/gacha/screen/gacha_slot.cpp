/*
 * A row is either a banner or a spacer, and SetData and SetEmpty switch between the two by
 * changing the stored products, the content's visibility and the row's width together.
 */
#include "game/gacha/screen/gacha_slot.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/strings.h"
#include "game/gacha/banner_screen.h"
#include "game/publisher/corvane_sdk.h"

namespace game {

DESCRIBE(GachaSlot, Component, FIELD(content, "Obj"), FIELD(_img, "Obj/Art/Image"), FIELD(_btnPercent, "Obj/Button"),
         FIELD(_rateDec, "Obj/Button/Text"));

void GachaSlot::SetData(const std::vector<GachaData>& products) {
    // An empty list leaves the row as it was. It does not make it a spacer, which takes SetEmpty.
    if (products.empty()) return;
    _packageData = products;
    const GachaData& firstProduct = products.front();
    content->SetActive(true);
    ResourceLookups::GetSprite(firstProduct.z.icon_ID, _img, false);
    _rateDec->SetText(GetString(firstProduct.z.Probability_String_ID));
    _btnPercent->Bind(this, &Self::OnBtnSetPercentage, MediumRest);
    SetBannerRowWidth(GetObject(), false);
}

void GachaSlot::SetEmpty() {
    _packageData.clear();
    content->SetActive(false);
    SetBannerRowWidth(GetObject(), true);
}

// The button lies inside the content that SetEmpty hides, so it is tapped on rows that have a
// first product.
void GachaSlot::OnBtnSetPercentage() { RunWhileAlive(CCorvaneSDK::ShowPromotion(_packageData.at(0).z.webview_number)); }

} // namespace game
