/*
 * Runs the closet's row of tabs. A tap on a tab that is not current stores its type in the menu,
 * and then opens the sticker panel or a clothes list through CCosmeticCanvasManager. The tabs read
 * that shared type through BotMenuInstance, which the menu hands them when it wakes, so a tab
 * cannot be opened before that. The tabs' widths and the marks for new items depend on the same
 * type.
 */
#include "game/collections/closet/menus/cosmetic_bot_menu.h"
#include "engine/ui/button.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/collections/closet/menus/cosmetic_tab.h"
#include "game/media/sound_manager.h"
#include "game/ui/widgets/widget_steps.h"
#include <algorithm>

namespace game {

DESCRIBE(CCosmeticBotMenuTab, Component, FIELD(TabType), FIELD(UnselectedCenter, "Unselected"), FIELD(RedDotObject, "NewIcon"));
DESCRIBE(CCosmeticBotMenu, Component, FIELD(MenuTabs));

constexpr float ORIGINAL_BUTTON_WIDTH = 160, CHANGE_BUTTON_WIDTH_EXPAND = 180, CHANGE_BUTTON_WIDTH_REDUCTION = 138, DO_SCALE_TIME = 0.5f;

// One tab.

void CCosmeticBotMenuTab::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::OnTapped, ShortRest); }

void CCosmeticBotMenuTab::Initialize(Ref<CCosmeticBotMenu> menu) {
    if (!BotMenuInstance) BotMenuInstance = menu;
}

bool CCosmeticBotMenuTab::IsCurrent() const { return BotMenuInstance && BotMenuInstance->current_cosmetic_tab_type == TabType; }

// isCancel wins over isSelect and gives the plain width of 160. Otherwise a selected tab is 180
// wide and the others are 138. The mark of a tab with new items is hidden only while the tab is
// both current and selected.
void CCosmeticBotMenuTab::SelectDirection(bool isSelect, bool isCancel) {
    float width = isSelect ? CHANGE_BUTTON_WIDTH_EXPAND : CHANGE_BUTTON_WIDTH_REDUCTION;
    SizeTo(GetObject(), {isCancel ? ORIGINAL_BUTTON_WIDTH : width, GetObject().GetSize().y}, DO_SCALE_TIME);
    UnselectedCenter->SetActive(!isCancel && !isSelect);
    RedDotObject->SetActive(isExistNew && !(IsCurrent() && isSelect));
}

void CCosmeticBotMenuTab::SetRedDot(bool isNew) {
    isExistNew = isNew;
    RedDotObject->SetActive(isNew && !IsCurrent());
}

void CCosmeticBotMenuTab::OnTapped() {
    if (!IsCurrent()) Open();
}

void CCosmeticBotMenuTab::Open() {
    CCosmeticManager& model = CCosmeticManager::Instance();
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    // This must be set before TabDirection and SelectDirection run, as they read it.
    BotMenuInstance->current_cosmetic_tab_type = TabType;
    CSoundManager::PlayTouchSound();
    closet->ChangePageScrolling(false);
    if (TabType == COSMETIC_TAB_TYPE::STICKER) {
        // The button also shows for unsaved stickers, which can still be taken away again.
        model.isChangeClothes = closet->IsSaveButtonShown() && model.HasChangedPreview();
        // The sticker panel takes the place of the clothes lists, so the steps below are skipped.
        return closet->ShowStickerViewArea();
    }
    bool isClothes = TabType == COSMETIC_TAB_TYPE::CLOTH;
    if (isClothes) closet->GetCosmeticTabObject()->SetCosmeticTab();
    closet->DisplayDivisionToggle(isClothes, TabType);
    // Does nothing if the row is open already, so a change from one tab to another only resizes
    // them.
    BotMenuInstance->ClosetDirection(true);
    BotMenuInstance->TabDirection();
    closet->PlaySideMenuPanel();
    closet->OnClickCloset(TabType);
}

// The menu.

void CCosmeticBotMenu::OnWake() {
    for (Ref<CCosmeticBotMenuTab> tab : MenuTabs) tab->Initialize(this);
}

void CCosmeticBotMenu::ClosetDirection(bool isOpen) {
    if (isOpen == IsClosetOpen) return;
    IsClosetOpen = isOpen;
    for (Ref<CCosmeticBotMenuTab> tab : MenuTabs) {
        if (isOpen) {
            PlayTweens(tab->ObjectRef());
            continue;
        }
        RewindTweens(tab->ObjectRef());
        tab->SelectDirection(true, true);
        // Without this, a tap on the tab that was used last would be ignored, because OnTapped
        // skips the current one.
        current_cosmetic_tab_type = COSMETIC_TAB_TYPE::NONE;
    }
}

void CCosmeticBotMenu::ClosetDirectionWithSticker(bool isOpen) {
    ClosetDirection(isOpen);
    SetActive(isOpen);
    if (isOpen) CCosmeticCanvasManager::Instance()->PlaySideMenuPanel();
    else CCosmeticCanvasManager::Instance()->RewindSideMenuPanel(false);
}

void CCosmeticBotMenu::TabDirection() {
    // MenuTabs must be in the order of COSMETIC_TAB_TYPE, as the number of the type serves as the
    // index here and in CheckTabRedDot.
    for (int i = 0; i < std::ssize(MenuTabs); ++i) MenuTabs[i]->SelectDirection(i == int(current_cosmetic_tab_type), false);
}

void CCosmeticBotMenu::CheckTabRedDot() {
    using enum COSMETIC_ITEM_TYPE;
    // Without any tabs, the at() below would throw.
    if (MenuTabs.empty()) return;
    auto mark = [this](COSMETIC_TAB_TYPE tab, std::initializer_list<COSMETIC_ITEM_TYPE> slots) {
        auto isNew = [](COSMETIC_ITEM_TYPE slot) { return CCosmeticManager::Instance().CheckClosetNewParts(slot); };
        // One slot with something new is enough: a new bottom alone marks the CLOTH tab.
        MenuTabs.at(int(tab))->SetRedDot(std::ranges::any_of(slots, isNew));
    };
    mark(COSMETIC_TAB_TYPE::HEAD, {COSMETIC_HEAD});
    mark(COSMETIC_TAB_TYPE::CLOTH, {COSMETIC_TOP, COSMETIC_BOTTOM, COSMETIC_ONEPIECE});
    mark(COSMETIC_TAB_TYPE::BG, {COSMETIC_BG});
    mark(COSMETIC_TAB_TYPE::STICKER, {COSMETIC_STICKER, COSMETIC_SPEECH});
}

} // namespace game
