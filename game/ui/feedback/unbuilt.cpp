#include "game/app/core/not_built.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/feedback/toast.h"

namespace game {

void Toast::MakeTextForContent(std::string, MSG_TYPE, float) { NotBuilt("Toast.MakeTextForContent"); }
void Toast::SetHideToast() {} // there is none to hide
void Notifications::ClearAll() {}

} // namespace game
