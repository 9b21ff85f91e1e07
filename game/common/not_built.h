// Features that are still to be built say so when somebody calls them, once for each operation.
#pragma once
#include <string_view>

namespace game {

void NotBuilt(std::string_view operation); // "Class.Operation"

} // namespace game
