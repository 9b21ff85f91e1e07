#include "game/app/core/not_built.h"
#include "game/ui/feedback/toast.h"

namespace game {

void Toast::SetHideToast() { NotBuilt("Toast.SetHideToast"); }

} // namespace game
