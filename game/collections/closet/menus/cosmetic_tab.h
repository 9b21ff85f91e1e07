// The head of the clothes list: the category button with its drop-down list, and the toggle that narrows the clothes tab.
#pragma once
#include "engine/core/object.h"
#include "game/collections/closet/cosmetic_manager.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

// An entry of the category list.
class CCosmeticTabPartsInfo : public Component {
    COMPONENT(CCosmeticTabPartsInfo)
  public:
    // The categories, in the order of the list.
    enum class PARTS_TYPE { NONE = -1, SET, HAIR, TOP, BOTTON, ONEPIECE, BG };

    // Gives the text and the icon this colour.
    void SetIconStatusColor(Color color);
    std::string GetText() const;
    void SetText(const std::string& text);

    Ref<Image> GetIconImage() const { return TabImageIconObject; }

    // Shows the picture of another image as the icon.
    void SetIconImage(Ref<Image> image);

    PARTS_TYPE parts_type = PARTS_TYPE::NONE;
    Ref<Object> NewIcon;

  private:
    void OnWake() override;

    Ref<Text> TabTextNameObject;
    Ref<Image> TabImageIconObject;
};

const EnumName* NamesOf(CCosmeticTabPartsInfo::PARTS_TYPE);

class CCosmeticTab : public Component {
    COMPONENT(CCosmeticTab)
  public:
    // Returns the name of a category, or an empty text.
    static std::string GetTabName(int category);
    // Returns the slot of a category, or COSMETIC_NULL if it has none.
    static COSMETIC_ITEM_TYPE GetClosetTypeArrayIndex(int category);
    void InitializedCosmeticTab();
    void OnClickCosmeticTab(int category);
    void UpdateSelectIcon(int category);
    // Colours the entry of the current category.
    void ChangeClothesListViewTabStatus();
    void CheckNewPartsTab();
    // Sets the clothes toggle back to all clothes.
    void SetCosmeticTab();
    // Opens or closes the drop-down list, and fills the clothes list for a tab of the bottom menu.
    void SetCosmeticTab(COSMETIC_TAB_TYPE tab);
    // Shows the clothes toggle, or else the picture of the tab.
    void DisplayDivisionToggle(bool isShow, COSMETIC_TAB_TYPE tab);

    bool IsOpenPartList() const { return OpenListObject->IsActiveSelf(); }

    void SetOpenPartList(bool isOpen) { OpenListObject->SetActive(isOpen); }

  private:
    void OnWake() override;
    void OnCategoryButtonTapped();
    void OnClothToggleTapped();
    // Names the category on the button, and marks its entry in the list.
    void ShowCategory(int category);
    // Makes the bottom menu show the tab that the category belongs to.
    void SelectBottomTab(int category);

    std::vector<Ref<CCosmeticTabPartsInfo>> TabList;
    Ref<Button> SelectedObject, ClothToggle;
    Ref<Text> SelectedTextObject;
    Ref<Object> OpenListObject, NewIconObject;
    std::vector<Ref<Object>> SelectIconList, TotalCategoryImage, ClothCategoryImage;
    int current_tab_index = 0, current_cloth_tab_index = 0;
};

} // namespace game
