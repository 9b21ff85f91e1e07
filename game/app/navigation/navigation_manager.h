// Takes the player from one content to another, and back.
// Defined in wiring/navigation/.
#pragma once
#include "game/app/navigation/goto_page.h"
#include "game/common/singleton.h"
#include "game/common/types/check_types.h"
#include "game/data/tables/navigation_data.h"
#include <map>

namespace game {

class ICanvasManager;

class NavigationManager : public Singleton<NavigationManager, Forgets::Nothing> {
  public:
    // Opens a content by its CUIId, changing the scene if the content belongs to another.
    static void GotoContent(int uiId);
    // Follows a link, which may reach into a content: the value names a member, a card, a page or a mission.
    static void GoNavi(CONTENTS_TYPE type, long value);
    // Returns whether the player has unlocked the content. The value is read only for an event, as its id.
    static bool CheckOpenContent(CONTENTS_TYPE type, long value = 0);
    // Returns the tutorial step before which the player cannot leave the story map.
    static int StepThatOpensLobby();

    // Answers the back key, and every button that means the same.
    static void BackEventProcess();
    // Leaves the current content: to its return page if there is one, otherwise to the lobby or the map.
    static void BackEventFromContent();
    // Leaves the mission in play for its entry page, after reloading its chapter from the server.
    static Async<> ReturnToMissionEntry();

    // Returns the canvas manager of a loaded content, or null. That of the story map is the one of the story kind in play.
    static Ref<ICanvasManager> GetContentCanvasManager(int uiId);

    static int GetCurrentContentsUIID() { return Instance().currentContentsUIID; }

    // Overwrites the current content's id without loading anything.
    static void SetForceCurrentContentsUIID(int uiId) { Instance().currentContentsUIID = uiId; }

    // Cancels a content change and forgets the return pages.
    void Reset();

    // Pushes a page to return to, unless an equal one is on top.
    static void SetGoPage(GOTO_PAGE page);
    // Pops the page to return to. An empty stack gives a page whose MainPage is NONE; nothing is popped if the oldest page is current.
    static std::optional<GOTO_PAGE> GetGoPage();
    // Goes to the return page, and returns whether there was one.
    static bool CheckReturnPage();

    static void ReturnPageClear() { Instance().GoPageList.clear(); }

    // Reads the table of links that say where an item can be got. It runs on a worker.
    static void LoadNavigationData();
    // Returns the links of an id, or null.
    static const std::vector<tNavigation>* GetNavigationData(int id);
    static CONTENTS_TYPE returnMainType(int linkKind);
    // Both return -1 for a type without a screen.
    static int ConvertContentsTypeToUiid(CONTENTS_TYPE type);
    static int CHECK_TYPESConvertToCUIId(CHECK_TYPES type);

    // Returns whether a content change is under way or the loading screen is shown.
    static bool IsOnTheWay();

    // True while a content change is under way.
    Value<bool> IsGotoContent;
    // The lobby runs this menu action when it next opens.
    CHECK_TYPES NavigationAction = CHECK_TYPES::NULL_;

  private:
    Async<> LeaveScene(Async<> change);
    // Fades out and opens a content of the current scene.
    Async<> ChangeContentsSceneUI(int uiId);
    // Unloads the previous content and loads this one.
    Async<> ReplaceContent(int uiId);
    // Opens the scene's home screen with a notice that the content is missing.
    void ComeHomeInsteadOf(int uiId);
    // Shows and initialises the loaded content.
    void ExecuteContentsSceneUI(int uiId);
    void UnloadPreviousContent(int next);
    Async<> UnloadUIContentScene(int uiId);
    void ShowHeader(int uiId);
    void FinishChange();
    static void SetUIPage(int uiId);

    void GoToGacha(long page);
    void GoToMemberStory(long value);
    void GoToMission(long mission);
    void GoToAnotherTwo(long mission);
    void GoToCards(long value);

    void LeaveStoryMap(CONTENTS_TYPE map);
    Async<> AskToGiveUp(std::string question);
    Async<> ReturnToEventMap();

    Routine change;
    std::vector<GOTO_PAGE> GoPageList;
    std::map<int, std::vector<tNavigation>> dicNavi;
    Ref<ICanvasManager> canvasManager;
    // During a change, the first is already the new content, and the second is still the old one.
    int currentContentsUIID = 0;
    int loadedContentsUIID = 0;
};

} // namespace game
