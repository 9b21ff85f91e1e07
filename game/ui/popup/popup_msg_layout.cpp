#include "game/ui/popup/popup_msg_layout.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(PopupMsgLayOut, Component, FIELD(msg, "Text"), FIELD(IconList, "Icons", Optional));

void PopupMsgLayOut::SetMsg(const std::string& key) { msg->SetText(GetString(key)); }

void PopupMsgLayOut::SetIcon(int type) {
    for (int icon = 0; icon < int(IconList.size()); ++icon) IconList[icon]->SetActive(icon == type - 1);
}

} // namespace game
