// The agency's rooms: a content that shows only its layout.
#pragma once
#include "game/app/navigation/canvas_manager.h"

namespace game {

class AgencyRoomsUI : public Component {
    COMPONENT(AgencyRoomsUI)
  public:
    // Releases the screen, which holds nothing that needs it.
    void Remove() {}
};

class CAgencyRoomsCanvasManager : public ICanvasManager {
    COMPONENT(CAgencyRoomsCanvasManager)
  public:
    // Returns null unless the rooms are loaded.
    static Ref<CAgencyRoomsCanvasManager> Instance();

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::AGENCY_ROOMS; }

    void Initialize() override;

    void Remove() override { agencyRoomsUI->Remove(); }

  private:
    Ref<AgencyRoomsUI> agencyRoomsUI;
};

} // namespace game
