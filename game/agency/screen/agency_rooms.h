// The agency's rooms: a content that shows only its layout.
#pragma once
#include "game/app/core/callback.h"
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
    void BackEventProcess() override;

    void Remove() { agencyRoomsUI->Remove(); }

    // Takes the back key instead of the usual way out, while it is set.
    Callback _BackEvent;

  private:
    Ref<AgencyRoomsUI> agencyRoomsUI;
};

} // namespace game
