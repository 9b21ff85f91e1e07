/*
 * Names the level that is required and offers guide buttons, each of which closes the popup and
 * may then lead to another place.
 */
#include "game/story/missions/popup_level_not_enough.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/data/resources/strings.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupLevelNotEnough::Kind = POPUP_TYPE::LEVEL_NOT_ENOUGH;
DESCRIBE(PopupLevelNotEnough, Popup, FIELD(m_Text_Title, "Box/Title"), FIELD(m_ListButton, "Box/Guides"),
         FIELD(m_CloseButton, "Box/Close"));

void PopupLevelNotEnough::OnWake() { m_CloseButton->Bind(this, &PopupLevelNotEnough::OnBackKeyPress); }

void PopupLevelNotEnough::Init(int requiredLevel) {
    m_Text_Title->SetText(GetStringFormat("QueltStory_UI_012", requiredLevel));
    size_t guide = 0;
    // Guides and buttons are paired in order: of five guides, three buttons show the first three.
    // With fewer guides than buttons, the remaining buttons stay as they are. The types are
    // captured by value because the press comes after the loop has ended.
    for (const auto& [id, place] : MissionDataManager::GetLevelGuideData()) {
        if (guide == m_ListButton.size()) break;
        Ref<Button> button = m_ListButton[guide++];
        button->SetActive(true);
        button->Find<Text>("Text")->SetText(GetString(place.Desc));
        button->Bind(this, [this, mainType = place.Main_Type, subType = place.Sub_Type] { GoTo(mainType, subType); });
    }
}

void PopupLevelNotEnough::GoTo(int mainType, int subType) {
    // The popup closes without an answer, so that whoever awaits it does not go on.
    CPopupManager::RemovePopup(this);
    // Main type 1 only closes the popup.
    if (mainType != 1) NavigationManager::GoNavi(NavigationManager::returnMainType(mainType), subType);
}

} // namespace game
