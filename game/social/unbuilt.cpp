/*
 * Answers the deep links' tutorial check with a NotBuilt call.
 */
#include "game/common/not_built.h"
#include "game/social/deep_link_manager.h"

namespace game {

void DeepLinkManager::TutorialCheck() { NotBuilt("DeepLinkManager.TutorialCheck"); }

} // namespace game
