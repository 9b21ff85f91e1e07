#include "game/app/core/not_built.h"
#include "game/ui/feedback/notifications.h"
#include "game/ui/feedback/toast.h"

namespace game {

void Notifications::ClearAll() { NotBuilt("Notifications.ClearAll"); }
void Toast::SetHideToast() { NotBuilt("Toast.SetHideToast"); }

} // namespace game
