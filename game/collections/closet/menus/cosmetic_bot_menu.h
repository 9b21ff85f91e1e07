// The closet's bottom menu with its five tabs: sets, heads, clothes, backgrounds and stickers.
#pragma once
#include "engine/core/object.h"
#include "game/collections/closet/cosmetic_manager.h"

namespace game {

class CCosmeticBotMenu;

class CCosmeticBotMenuTab : public Component {
    COMPONENT(CCosmeticBotMenuTab)
  public:
    void Initialize(Ref<CCosmeticBotMenu> menu);
    // Gives the tab the width and look of a selected or an unselected one, or with `isCancel` those of the closed menu.
    void SelectDirection(bool isSelect, bool isCancel);
    // The current tab never shows its mark.
    void SetRedDot(bool isNew);

  private:
    void OnWake() override;
    void OnTapped();
    bool IsCurrent() const;
    void Open();

    COSMETIC_TAB_TYPE TabType = COSMETIC_TAB_TYPE::NONE;
    Ref<Object> UnselectedCenter, RedDotObject;
    Ref<CCosmeticBotMenu> BotMenuInstance;
    bool isExistNew = false;
};

class CCosmeticBotMenu : public Component {
    COMPONENT(CCosmeticBotMenu)
  public:
    // Opens or closes the tabs. Closing leaves none selected.
    void ClosetDirection(bool isOpen);
    // Also shows or hides the menu and the side panel.
    void ClosetDirectionWithSticker(bool isOpen);
    // Draws the current tab as selected, and the others as unselected.
    void TabDirection();
    void CheckTabRedDot();

    COSMETIC_TAB_TYPE current_cosmetic_tab_type = COSMETIC_TAB_TYPE::NONE;
    bool IsClosetOpen = false;

  private:
    void OnWake() override;

    std::vector<Ref<CCosmeticBotMenuTab>> MenuTabs;
};

} // namespace game
