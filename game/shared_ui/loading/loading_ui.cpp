/*
 * Fills the loading screen from one random tip when it appears and gives the pictures back when it
 * disappears. Show assigns a sprite and records its pool key in shown; OnDisable works through
 * that list and empties it, so each showing releases what it loaded itself.
 */
#include "game/shared_ui/loading/loading_ui.h"
#include "engine/core/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/resource_manager.h"
#include "game/shared_ui/loading/loading_manager.h"

namespace game {

DESCRIBE(LoadingUI, Component, FIELD(ToolTipTitle, "ToolTip/HeadText"), FIELD(ToolTip, "ToolTip/Text"),
         FIELD(LoadingBG, "TopImage/New_loadingBG"), FIELD(MemberImg, "MemberImage"));

void LoadingUI::OnEnable() {
    std::optional<LodingData> tip = LoadingManager::RandomLoading();
    if (!tip) return;
    ToolTipTitle->SetText(GetString("Agency_TIP_Title"));
    ToolTip->SetText(GetString(tip->strToolTipText));
    Show(MemberImg, tip->memberID);
    Show(LoadingBG, tip->bgID);
}

void LoadingUI::OnDisable() {
    ToolTipTitle->SetText("");
    ToolTip->SetText("");
    // The images are switched to resource 0 before their old pictures leave the pool, so that none
    // is removed while it is still displayed.
    for (Ref<Image> image : {LoadingBG, MemberImg}) ResourceLookups::GetSprite(0L, image);
    for (const std::string& path : shown) CCoreServices::GetAssetService().RemoveDynamicResourcePool(path);
    shown.clear();
}

void LoadingUI::Show(Ref<Image> image, long resource) {
    ResourceLookups::GetSprite(resource, image, false);
    // An id without resource data adds no key, so there is nothing to remove for it later.
    if (CResourceManager::Resource data = CResourceManager::GetRourceData(resource)) shown.push_back(data->PoolKey());
}

} // namespace game
