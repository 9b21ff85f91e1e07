/*
 * Finds the rooms' canvas manager through its root object's name and, on Initialize, switches on
 * the layout that the manager holds.
 */
#include "game/agency/screen/agency_rooms.h"
#include "engine/core/object.h"

namespace game {

DESCRIBE(AgencyRoomsUI, Component);
DESCRIBE(CAgencyRoomsCanvasManager, ICanvasManager, FIELD(agencyRoomsUI, "Agency_Rooms"));

Ref<CAgencyRoomsCanvasManager> CAgencyRoomsCanvasManager::Instance() {
    Ref<Object> root = Object::FindRoot("AgencyRoomsUI");
    return root ? root->Get<CAgencyRoomsCanvasManager>() : nullptr;
}

void CAgencyRoomsCanvasManager::Initialize() { agencyRoomsUI->SetActive(true); }

} // namespace game
