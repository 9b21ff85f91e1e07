// The root of the lobby's screen. Each time the player comes to the lobby it runs the lobby sequence: data, menus, a pending
// tutorial, music, notices and unlock effects, in that order.
#pragma once
#include "engine/core/object.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/mainpage/main_page_records.h"

namespace game {

class FadeFXAnimationControl;
class MainPageMenuManager;

class CMainPageCanvasManager : public ICanvasManager {
    COMPONENT(CMainPageCanvasManager)
  public:
    static constexpr const char *FadeLayerName = "FadeEffect", *FadeEffectName = "Fx_MemberscenarioBGFade02";

    // Returns null outside the lobby's scene.
    static Ref<CMainPageCanvasManager> Instance();
    // Returns the fade that precedes the group story, or null outside the lobby's scene.
    static Ref<FadeFXAnimationControl> FindStoryFade();

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::MAIN_LOBBY; }

    void Initialize() override;
    void OnFinish();

    Ref<MainPageMenuManager> GetMainPageMenuManager() const { return MainMenuManager; }

    void SetMainPageMenuManager(Ref<MainPageMenuManager> menus) { MainMenuManager = menus; }

    Ref<Object> GetEffectBGFade02() const;
    void MakeMainPageMidButton();
    // Returns the objects that slide aside while the member selection is shown.
    std::vector<Ref<Object>> SwipeObjects() const;

    // Switches the lobby's touch input.
    void MovingAnotherBetweenMainLobbyEventSystemEnable(bool isOn);

    // Starts the lobby sequence, in place of one that is running.
    void MainDataLoadAndActionSequence();
    void PlayBGM();

    void SetBadgeInfo(const OptionalBadges& info);
    void SetBadgeInfo(CHECK_TYPES type, bool isOn);
    void SetMainQuestInfo(int state);

    // The sequence shows the menus only once this is true. It is false while the season selection is open.
    bool WaitToMemberSelect = false;

  private:
    Async<> AwaitSequence();
    void OnDataExpired();
    // Waits until the lobby is at rest, and starts the sequence. It ends when another content hides the lobby.
    Async<> RunSequenceAgain();
    Async<> RunSequenceUntilLoaded();
    Async<> RunSequence();
    void CheckAnotherStory();
    void ShowSeasonSelect(int season, MEMBER_TYPE member, MEMBER_TYPE cleared);
    Async<> OpenGateAfterSeasonSelect();
    void ShowMenus();
    // Returns whether a tutorial has taken over the lobby.
    bool TutorialSequence();
    void ContinueMemberStoryTutorial();
    Async<> ShowContentOpenEffect();

    Ref<MainPageMenuManager> MainMenuManager;
    bool isSeasonSelectOpen = false; // Then the gate opens when the selection closes.
    Async<> sequence; // not a Routine: it goes on while a content covers the lobby
    Routine renewal;
};

} // namespace game
