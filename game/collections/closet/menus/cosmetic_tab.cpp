/*
 * Runs the head of the clothes list and keeps it in step with the bottom menu and the manager. A
 * category is a number that indexes the entries, the slots and the bottom tabs alike. Picking an
 * entry redraws the category button, has the manager change the clothes list, and then selects the
 * matching bottom tab. On the clothes tab the toggle replaces the category button and steps
 * through the kinds of clothes. The new marks are redrawn whenever the manager signals a change.
 */
#include "game/collections/closet/menus/cosmetic_tab.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/menus/cosmetic_bot_menu.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {
using enum COSMETIC_ITEM_TYPE;

NAMES(CCosmeticTabPartsInfo::PARTS_TYPE, NONE, SET, HAIR, TOP, BOTTON, ONEPIECE, BG);
DESCRIBE(CCosmeticTabPartsInfo, Component, FIELD(parts_type), FIELD(TabTextNameObject, "Text"), FIELD(TabImageIconObject, "Icon"),
         FIELD(NewIcon, "NewIcon"));
DESCRIBE(CCosmeticTab, Component, FIELD(TabList), FIELD(SelectedObject, "Selected"), FIELD(ClothToggle, "ClothToggle"),
         FIELD(SelectedTextObject, "Selected/Text"), FIELD(OpenListObject, "OpenList"), FIELD(NewIconObject, "Selected/NewIcon"),
         FIELD(SelectIconList), FIELD(TotalCategoryImage), FIELD(ClothCategoryImage));

// The tabs of the bottom menu to which the categories belong.
constexpr COSMETIC_TAB_TYPE CategoryTabs[] = {COSMETIC_TAB_TYPE::SET,   COSMETIC_TAB_TYPE::HEAD,  COSMETIC_TAB_TYPE::CLOTH,
                                              COSMETIC_TAB_TYPE::CLOTH, COSMETIC_TAB_TYPE::CLOTH, COSMETIC_TAB_TYPE::BG};
// CategorySlots and CategoryTabs run in parallel: SelectBottomTab reads both with the same
// category, so an entry added to one needs its partner in the other.
constexpr int CategoryCount = int(std::size(CategorySlots));
// What the clothes toggle offers in turn. The first stands for all clothes.
constexpr COSMETIC_ITEM_TYPE ClothSlots[] = {COSMETIC_NULL, COSMETIC_TOP, COSMETIC_BOTTOM, COSMETIC_ONEPIECE};

void CCosmeticTabPartsInfo::OnWake() {
    // The enum's value serves directly as the category, so HAIR opens category 1. PARTS_TYPE must
    // therefore keep the order of the category tables.
    GetObject().Get<Button>()->Bind(this, [this] { GetObject().InParents<CCosmeticTab>()->OnClickCosmeticTab(int(parts_type)); });
}

void CCosmeticTabPartsInfo::SetIconStatusColor(Color color) {
    TabTextNameObject->SetColor(color);
    TabImageIconObject->SetColor(color);
}

std::string CCosmeticTabPartsInfo::GetText() const { return TabTextNameObject->GetText(); }

void CCosmeticTabPartsInfo::SetText(const std::string& text) { TabTextNameObject->SetText(text); }

void CCosmeticTabPartsInfo::SetIconImage(Ref<Image> image) { TabImageIconObject->SetSprite(image->GetSprite()); }

void CCosmeticTab::OnWake() {
    SelectedObject->Bind(this, &Self::OnCategoryButtonTapped, MediumRest);
    ClothToggle->Bind(this, &Self::OnClothToggleTapped, MediumRest);
    CCosmeticManager::Instance().MarksChanged.Bind(this, &Self::CheckNewPartsTab);
    InitializedCosmeticTab();
}

std::string CCosmeticTab::GetTabName(int category) {
    // The string keys count from 1, so category 0 reads Costume_Category_001.
    return category >= 0 && category < CategoryCount ? GetString(Format("Costume_Category_00{0}", category + 1)) : "";
}

COSMETIC_ITEM_TYPE CCosmeticTab::GetClosetTypeArrayIndex(int category) {
    return category >= 0 && category < CategoryCount ? CategorySlots[category] : COSMETIC_NULL;
}

void CCosmeticTab::InitializedCosmeticTab() {
    current_cloth_tab_index = 0;
    ShowCategory(0);
    CheckNewPartsTab();
    for (int i = 0; i < std::ssize(TabList); ++i) TabList[i]->SetText(GetTabName(i));
}

void CCosmeticTab::ShowCategory(int category) {
    // The index is set first, because ChangeClothesListViewTabStatus reads it to find the entry to
    // colour.
    current_tab_index = category;
    SelectedTextObject->SetText(GetTabName(category));
    UpdateSelectIcon(category);
    ChangeClothesListViewTabStatus();
}

void CCosmeticTab::OnCategoryButtonTapped() {
    CCosmeticManager::Instance().CheckClothPartsReddot();
    SetOpenPartList(!IsOpenPartList());
}

void CCosmeticTab::OnClothToggleTapped() {
    // The toggle wraps around: 0, 1, 2, 3, then (3 + 1) % 4 = 0, which is all clothes again.
    current_cloth_tab_index = (current_cloth_tab_index + 1) % int(std::size(ClothSlots));
    ShowOnly(ClothCategoryImage, current_cloth_tab_index);
    CCosmeticManager::Instance().ChangeClothesPartsSlot(COSMETIC_TAB_TYPE::CLOTH, ClothSlots[current_cloth_tab_index]);
}

void CCosmeticTab::OnClickCosmeticTab(int category) {
    // A tap on the current category changes nothing and leaves the drop-down list as it is.
    if (category == current_tab_index) return;
    CSoundManager::PlayTouchSound();
    ShowCategory(category);
    SetOpenPartList(!IsOpenPartList());
    CCosmeticManager::Instance().ChangeClothesPartsSlot(category);
    SelectBottomTab(category);
}

void CCosmeticTab::SelectBottomTab(int category) {
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    if (!closet) return;
    // The category is not checked here, so it must be a valid index into CategoryTabs. Three
    // categories share the clothes tab.
    COSMETIC_TAB_TYPE tab = CategoryTabs[category];
    closet->GetCosmeticBotMenu()->current_cosmetic_tab_type = tab;
    closet->GetCosmeticBotMenu()->TabDirection();
    // This also closes the drop-down list. For a tab other than clothes it calls ShowCategory
    // again, with the first category of that tab.
    DisplayDivisionToggle(tab == COSMETIC_TAB_TYPE::CLOTH, tab);
    if (tab != COSMETIC_TAB_TYPE::CLOTH) return;
    // The toggle is moved to the picked category without asking the manager for the list again. A
    // category whose slot is COSMETIC_BOTTOM gives index 2.
    current_cloth_tab_index = int(std::ranges::find(ClothSlots, CategorySlots[category]) - std::begin(ClothSlots));
    ShowOnly(ClothCategoryImage, current_cloth_tab_index);
}

void CCosmeticTab::UpdateSelectIcon(int category) { ShowOnly(SelectIconList, category); }

void CCosmeticTab::ChangeClothesListViewTabStatus() {
    for (int i = 0; i < std::ssize(TabList); ++i)
        TabList[i]->SetIconStatusColor(StyleColor(i == current_tab_index ? "closet-category-current" : "closet-category"));
}

void CCosmeticTab::CheckNewPartsTab() {
    bool anyIsNew = false;
    // The loop starts at 1, so the entry for sets is not checked and does not count towards the
    // mark on the category button.
    for (int i = 1; i < std::ssize(TabList); ++i) {
        bool isNew = CCosmeticManager::Instance().CheckClosetNewParts(GetClosetTypeArrayIndex(i));
        TabList[i]->NewIcon->SetActive(isNew);
        anyIsNew |= isNew;
    }
    NewIconObject->SetActive(anyIsNew);
}

void CCosmeticTab::SetCosmeticTab() {
    current_cloth_tab_index = 0;
    ShowOnly(ClothCategoryImage, 0);
}

void CCosmeticTab::SetCosmeticTab(COSMETIC_TAB_TYPE tab) {
    SetOpenPartList(!IsOpenPartList());
    // COSMETIC_NULL is also the toggle's first choice and asks for the tab without narrowing it to
    // one kind of clothes.
    CCosmeticManager::Instance().ChangeClothesPartsSlot(tab, COSMETIC_NULL);
}

void CCosmeticTab::DisplayDivisionToggle(bool isShow, COSMETIC_TAB_TYPE tab) {
    SetOpenPartList(false);
    ClothToggle->SetActive(isShow);
    SelectedObject->SetActive(!isShow);
    // With the toggle shown the category button is hidden, so its picture and text need no update.
    if (isShow) return;
    // The picture is picked by the enum's value, so TotalCategoryImage must follow the order of
    // COSMETIC_TAB_TYPE.
    ShowOnly(TotalCategoryImage, int(tab));
    // The search returns the first category of the tab: BG gives 5. A tab missing from
    // CategoryTabs gives 6, one past the last entry.
    ShowCategory(int(std::ranges::find(CategoryTabs, tab) - std::begin(CategoryTabs)));
}

} // namespace game
