/*
 * Turns the layout's toggles into a list of server types and answers with an index into it. The
 * name of a toggle's object links the two: it is set on opening and looked up again on Enter.
 */
#include "game/launcher/popup_cdn.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupCDN::Kind = POPUP_TYPE::CDN_POPUP;
DESCRIBE(PopupCDN, Popup, FIELD(m_ToggleGroup, "Box/Servers"), FIELD(m_ButtonEnter, "Box/Buttons/Enter"));

void PopupCDN::Initialize(std::vector<std::string> names) {
    serverTypes = std::move(names);
    if (serverTypes.empty()) return;
    std::size_t index = 0;
    for (Ref<Object> toggle : m_ToggleGroup->GetObject().Children()) {
        bool isOffered = index < serverTypes.size();
        if (isOffered) {
            toggle->SetName(serverTypes[index]);
            toggle->InChildren<Text>(true)->SetPlayerText(serverTypes[index]);
        }
        // With three toggles and two names, the third toggle is hidden.
        toggle->SetActive(isOffered);
        ++index;
    }
    m_ButtonEnter->Bind(this, &Self::OnServerEnter);
}

void PopupCDN::OnServerEnter() {
    for (Ref<Toggle> toggle : m_ToggleGroup->GetObject().AllInChildren<Toggle>()) {
        // If no toggle is on, the loop runs out and the popup stays open.
        if (!toggle->isOn) continue;
        return Close(int(std::ranges::find(serverTypes, toggle->GetObject().GetName()) - serverTypes.begin()));
    }
}

} // namespace game
