// Loads the templates of the phone and the photo album.
#pragma once
#include "game/app/loading/object_transaction.h"

namespace game {

struct CContentsUITransaction : CObjectTransaction {
    CContentsUITransaction();
};

} // namespace game
