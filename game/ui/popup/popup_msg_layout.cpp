/*
 * Puts a looked-up text and one chosen icon into the message block of a popup.
 */
#include "game/ui/popup/popup_msg_layout.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(PopupMsgLayOut, Component, FIELD(msg, "Text"), FIELD(IconList, "Icons", Optional));

void PopupMsgLayOut::SetMsg(const std::string& key) { msg->SetText(GetString(key)); }

// Icon 3 is entry 2 of the list, which counts from 0.
void PopupMsgLayOut::SetIcon(int type) { ShowOnly(IconList, type - 1); }

} // namespace game
