/*
 * Joins tabs and arrows to one selection. Init connects the tabs that exist by then, and AddItem
 * connects later ones. A tapped tab arrives in OnSelect, which turns it into an index for Select;
 * Select then updates the arrows and reports the index.
 */
#include "game/ui/widgets/tab_control.h"
#include "engine/ui/button.h"
#include "game/ui/widgets/tab_button_control.h"
#include <utility>

namespace game {

DESCRIBE(TabControl, SelectItemDynamicControl, FIELD(LeftButton), FIELD(RightButton), FIELD(HideNextPrevButton), FIELD(TabSoundId));

void TabControl::Init() {
    // Sets the flag and tests its old value in one step, so a second call binds nothing twice.
    if (std::exchange(isInit, true)) return;
    CurrentIndex = -1;
    for (Ref<Object> tab : GetItemList()) Join(tab);
    ItemEnableFunc.Bind(this, [](Ref<Object> tab) { tab->Get<TabButtonControl>()->Select(); });
    ItemDisableFunc.Bind(this, [](Ref<Object> tab) { tab->Get<TabButtonControl>()->Deselect(); });
    if (LeftButton)
        LeftButton->Bind(this, [this] {
            // Does nothing at the first tab, nor while the index is -1.
            if (CurrentIndex > 0) Select(CurrentIndex - 1);
        });
    if (RightButton) RightButton->Bind(this, [this] { SelectNext(false); });
}

Ref<Object> TabControl::AddItem() {
    Ref<Object> tab = SelectItemDynamicControl::AddItem();
    // Before Init this is skipped, since the loop there joins the tabs in the list.
    if (isInit) Join(tab);
    return tab;
}

void TabControl::Join(Ref<Object> tab) {
    Ref<TabButtonControl> button = tab->Get<TabButtonControl>();
    if (!button) return;
    button->SelectFunc.Bind(this, &Self::OnSelect);
    // The sound is copied here, so a later change of TabSoundId does not reach tabs already
    // joined.
    button->SoundId = TabSoundId;
}

void TabControl::OnSelect(Ref<TabButtonControl> tab) { Select(IndexOf(tab->ObjectRef())); }

void TabControl::Select(int index) {
    // If the switch is refused, the arrows stay as they are and nothing is reported.
    if (!Switch(index)) return;
    if (HideNextPrevButton && LeftButton) LeftButton->SetActive(index > 0);
    // With 3 tabs, index 2 hides the right arrow, as 3 is not below 3.
    if (HideNextPrevButton && RightButton) RightButton->SetActive(index + 1 < int(GetItemList().size()));
    OnSelectFunc(index);
}

} // namespace game
