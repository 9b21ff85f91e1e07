#include "game/app/system/custom_data.h"

namespace game {

FIELDS(CustomData, uid);

} // namespace game
