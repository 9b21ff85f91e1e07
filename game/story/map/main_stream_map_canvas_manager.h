// The content screen of the group's and the members' story map. It builds the map, chooses its music, and runs the tutorials and
// prompts that belong to arriving there.
#pragma once
#include "engine/core/stage.h"
#include "game/app/core/callback.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/common/types/member_type.h"
#include "game/shared_ui/helpers/account_link_offer.h"
#include "game/story/map/map_screen_base.h"

namespace game {

class MainStreamMapControl;

class CMainStreamMapCanvasManager : public MapScreenBase {
    COMPONENT(CMainStreamMapCanvasManager)
  public:
    // Returns null while the map's screen is not loaded.
    static Ref<CMainStreamMapCanvasManager> Instance() { return Stage::Find<CMainStreamMapCanvasManager>(true); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::MAINSTREAM_MAP; }

    void Initialize() override { QueltStoryAndMemberInitialize(); }

    // Builds the second season's map here. That season has a canvas manager of its own, so nothing needs this.
    void AnotherTwoInInitialize();
    // Despite its name, false hides the map's decorations and true shows them again.
    void Hide(bool hide);
    // Destroys the map and its tutorial. The next Initialize builds them again.
    void Release() override;
    // Returns whether the bottom bar's menu is open, and closes it if asked to.
    static bool CheckMapBottomUI(bool close);
    // Plays the music of the story whose map is shown, unless it plays already.
    static void PlayMapMusic();
    void TutorialMobileContents();

    // Hands out the tutorial's cards that are due, or saves a step that is overdue. Returns false if neither is due.
    bool RunCardTutorial();

    Ref<Object> GetTutoObj() const { return TutorialObj; }

  private:
    void QueltStoryAndMemberInitialize();
    Ref<MainStreamMapControl> MapControl() const;
    void StartMapTutorial();
    Async<> ShowSceneRewardAfterTutorial();
    Async<> GiveTutorialCards(int step, MEMBER_TYPE first, MEMBER_TYPE second);
    void OfferAccountLinkOnce();

    Ref<Object> TutorialObj;
    bool isMemberMap = false;
};

} // namespace game
