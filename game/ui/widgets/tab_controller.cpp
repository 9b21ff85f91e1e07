/*
 * Runs a bar of tabs in which the selection flows one way. A press calls SelectTab, which
 * deselects all tabs and selects one; the change of that tab's IsSelected is observed here and
 * written to SelectedTabIndex. The bar binds its handlers when it starts, so TabBtnList must be
 * filled by then.
 */
#include "game/ui/widgets/tab_controller.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include <algorithm>

namespace game {

DESCRIBE(TabBtn, Component, FIELD(Btn, "."), FIELD(OnObject, "On"), FIELD(OffObject, "Off"), FIELD(BtnNameOn, "On/Text", Optional),
         FIELD(BtnNameOff, "Off/Text", Optional), FIELD(NewIcon, "NewIcon", Optional));
DESCRIBE(TabController, Component, FIELD(TabBtnList));

// One tab.

void TabBtn::SetName(std::string_view key) {
    name = GetString(key);
    Show();
}

void TabBtn::SetNewIcon(bool isOn) {
    isNew = isOn;
    Show();
}

void TabBtn::Show() {
    // Both labels get the name, so it stays the same when the look changes.
    for (Ref<Text> text : {BtnNameOn, BtnNameOff})
        if (text) text->SetText(name);
    if (NewIcon) NewIcon->SetActive(isNew);
}

void TabBtn::Select() {
    IsSelected = true;
    OnObject->SetActive(true);
    OffObject->SetActive(false);
}

void TabBtn::Deselect() {
    IsSelected = false;
    OnObject->SetActive(false);
    OffObject->SetActive(true);
}

void TabBtn::Release() {
    Btn = {};
    OnObject = OffObject = NewIcon = {};
    BtnNameOn = BtnNameOff = {};
}

// The bar.

void TabController::SetTabBtnAndObserve() {
    // The handlers keep the position by value, so the list must not be reordered after this.
    for (int i = 0; i < int(TabBtnList.size()); ++i) {
        TabBtnList[i]->Index = i;
        TabBtnList[i]->Btn->Bind(this, [this, i] { Press(i); }, ShortRest);
        TabBtnList[i]->IsSelected.Bind(this, [this, i](bool isSelected) {
            // Ignores false, so that the deselecting in SelectTab does not touch the index.
            if (isSelected) SelectedTabIndex = i;
        });
    }
}

void TabController::Press(int index) {
    // Without this, at() in SelectTab would throw on the emptied list.
    if (TabBtnList.empty()) return; // The bar has been released.
    SelectTab(index);
    CSoundManager::PlayEffect(SE_BTN_Tab);
}

void TabController::SelectTab(int index) {
    // Deselecting all first saves finding the previous tab. The index must lie within the list:
    // at() throws otherwise, and by then no tab is selected.
    for (Ref<TabBtn> tab : TabBtnList) tab->Deselect();
    TabBtnList.at(index)->Select();
}

void TabController::SetTabName(const std::vector<std::string>& names) {
    // Stops at the shorter list: with 2 names for 3 tabs, the third keeps its name.
    for (size_t i = 0; i < std::min(names.size(), TabBtnList.size()); ++i) TabBtnList[i]->SetName(names[i]);
}

void TabController::SetUseTab(int index) { TabBtnList.at(index)->SetActive(true); }

void TabController::SetUnUseTab(int index) { TabBtnList.at(index)->SetActive(false); }

bool TabController::CheckTabActive(int index) const { return TabBtnList.at(index)->GetObject().IsActive(); }

void TabController::Release() {
    for (Ref<TabBtn> tab : TabBtnList)
        if (tab) tab->Release();
    // The empty list is also what tells Press that the bar is gone.
    TabBtnList.clear();
}

} // namespace game
