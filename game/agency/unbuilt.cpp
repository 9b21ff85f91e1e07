/*
 * Both loaders are empty, so calling them changes nothing.
 */
#include "game/agency/agency_manager.h"

namespace game {

void CAgencyManager::LoadMemberConditionTableData() {}

void CAgencyManager::LoadShceduleTableData() {}

} // namespace game
