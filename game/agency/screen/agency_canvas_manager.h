// The root of the agency's content.
#pragma once
#include "game/app/core/callback.h"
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
    void BackEventProcess() override;
    void Remove();

    // Takes the back key instead of the usual way out, while it is set.
    Callback _BackEvent;

  private:
    Async<> LoadAndShow();

    Ref<AgencyMainUI> agencyMainUI;
    Ref<ClosedNotice> closedNotice;
    Routine loading;
};

} // namespace game
