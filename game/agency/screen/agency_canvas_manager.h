// The root of the agency's content.
#pragma once
#include "game/app/navigation/canvas_manager.h"

namespace game {

class AgencyMainUI;
class ClosedNotice;

class CAgencyCanvasManager : public ICanvasManager {
    COMPONENT(CAgencyCanvasManager)
  public:
    // Returns null unless the agency is loaded.
    static Ref<CAgencyCanvasManager> Instance();

    Ref<AgencyMainUI> GetMainUI() const { return agencyMainUI; }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::AGENCY; }

    void Initialize() override;
    void Remove() override;

  private:
    Async<> LoadAndShow();

    Ref<AgencyMainUI> agencyMainUI;
    Ref<ClosedNotice> closedNotice;
    Routine loading;
};

} // namespace game
