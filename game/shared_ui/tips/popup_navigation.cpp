/*
 * Lists the places for a navigation id by copying a hidden pattern row for each and letting the
 * row fill itself. The button closes the popup in the same way as the back key.
 */
#include "game/shared_ui/tips/popup_navigation.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/resources/strings.h"
#include "game/shared_ui/player/slot_navi_list.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupNavigation::Kind = POPUP_TYPE::NAVIGATION;
DESCRIBE(PopupNavigation, Popup, FIELD(_title, "Box/Title/Text"), FIELD(_prefabNaviList, "Box/Type01/Way"), FIELD(ok, "Box/Btn00"));

void PopupNavigation::OnWake() {
    ok->Bind(this, [this] { OnBackKeyPress(); });
}

void PopupNavigation::OpenUI(int navigation, const std::string& title) {
    _title->SetText(GetString(title));
    const std::vector<tNavigation>* places = NavigationManager::GetNavigationData(navigation);
    // An id without data leaves the popup with its title alone.
    if (!places) return;
    Object& pattern = _prefabNaviList->GetObject();
    for (const tNavigation& place : *places) {
        // Rows with a type of 0 or less name no place and get no entry.
        if (place.eType <= 0) continue;
        Ref<Object> way = pattern.Copy(&pattern.Parent());
        // The pattern is hidden, so its copy has to be turned on.
        way->SetActive(true);
        way->Get<SlotNaviList>()->SetUI(place);
    }
}

} // namespace game
