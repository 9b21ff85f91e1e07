/*
 * Answers a request for the challenge popup through Later, whatever challenge is passed.
 */
#include "game/ui/openers/collection_popups.h"
#include "game/ui/openers/later.h"

namespace game {
using enum POPUP_TYPE;

Ref<ChallengePopup> CollectionPopups::ShowChallengeDetail(const ChallengeInfo&) { return Later(CHALLENGE_POPUP); }

} // namespace game
