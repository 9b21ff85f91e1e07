// The names of the contents, as the lobby's buttons show them.
#pragma once
#include "game/common/types/check_types.h"

namespace game {

// Returns the string key from the content's first unlock record, or an empty text if it has no record.
std::string ContentTitleKey(CHECK_TYPES content);

} // namespace game
