/*
 * Shows how much of each category is collected on its menu button and passes a press on to the
 * book. Initialize connects the buttons once, and Open then shows the menu with fresh figures. The
 * figures rest on the marks that PictorialBookManager::SetActiveCollectionList has set, so that
 * has to run first for them to match the inventory.
 */
#include "game/collections/pictorial/pictorial_book_main_menu_ui.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/collections/challenges/collections_canvas_manager.h"
#include "game/collections/collection_widgets.h"
#include "game/collections/pictorial/pictorial_book_collect_info_ui.h"
#include "game/collections/pictorial/pictorial_book_ui.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using enum COLLECTION_CATEGORY;

DESCRIBE(stMenuBtn, Component, FIELD(percent, "Slider/text_per/Text"), FIELD(gauge, "Slider"), FIELD(newIcon, "icon_new"),
         FIELD(curCount, "CollectCount/CountFront"), FIELD(maxCount, "CollectCount/CountBack"));
DESCRIBE(PictorialBookMainMenuUI, Component, FIELD(cardButton, "btn_CharCard", Optional), FIELD(stylingButton, "btn_Cosmetic", Optional),
         FIELD(_csCollectInfo, "Collect_info"));

void stMenuBtn::SetData(COLLECTION_CATEGORY category) {
    // MEMBER_QUELT asks for the category without a member filter, so the figures cover the whole
    // category.
    MemberCollectData all = PictorialBookManager::GetMemberData(category, MEMBER_TYPE::MEMBER_QUELT);
    if (all.dataList.empty()) return;
    percent->SetText(std::to_string(WholePercent(all.CollectedShare())));
    ShowShare(*gauge, all.CollectedShare());
    newIcon->SetActive(all.HasNewEntry());
    curCount->SetText(std::to_string(all.CollectedCount()));
    // The slash is part of this text: with 120 entries it reads "/120", beside the collected
    // number in its own field.
    maxCount->SetText(Format("/{0}", int(all.dataList.size())));
}

void PictorialBookMainMenuUI::Initialize() {
    _csCollectInfo->Open();
    _csCollectInfo->Initialize();
    SetObject(CHARACTER_CARD, cardButton);
    SetObject(COSMETIC, stylingButton);
}

void PictorialBookMainMenuUI::SetObject(COLLECTION_CATEGORY category, Ref<stMenuBtn> button) {
    if (!button) return;
    button->GetObject().Get<Button>()->Bind(this, [this, category] {
        // The menu hides itself here because OnClickMainMenu only opens the chosen page.
        Close();
        PictorialBookUI::Instance()->OnClickMainMenu(category);
    });
}

void PictorialBookMainMenuUI::Open() {
    SetActive(true);
    _csCollectInfo->Open(PictorialBookCollectInfoUI::COLLECT_TITLE::TOTAL);
    CCollectionsCanvasManager::Instance()->ShowCategoryTab(true);
    UpdateUI();
}

void PictorialBookMainMenuUI::UpdateUI() {
    if (cardButton) cardButton->SetData(CHARACTER_CARD);
    if (stylingButton) stylingButton->SetData(COSMETIC);
}

} // namespace game
