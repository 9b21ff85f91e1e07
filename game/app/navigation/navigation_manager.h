// Takes the player from one content to another, and back.
// Defined in wiring/navigation/.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/goto_page.h"
#include "game/common/types/check_types.h"
#include "game/data/tables/navigation_data.h"
#include <map>
#include <memory>

namespace game {

class CMemberCardItem;
class CMemberCardItemAttr;
class ICanvasManager;
enum class MAIN_STREAM_TYPE;

class NavigationManager : public Singleton<NavigationManager> {
  public:
    // The two ways in: to a content by its CUIId, or by a link, which may reach further inside.
    static void GotoContent(int uiId);
    static void GoNavi(CONTENTS_TYPE type, long value);
    static bool CheckOpenContent(CONTENTS_TYPE type, long value = 0); // has the player come so far? The value is an event's id
    static int StepThatOpensLobby(); // of the tutorial: before it nobody leaves the story map

    // The way out.
    static void BackEventProcess(); // the back key, and all buttons that mean the same
    static void BackEventFromContent(); // what most contents answer to it: to the return page, or else to the lobby or the map
    static Async<> ReturnToMissionEntry(MAIN_STREAM_TYPE story); // out of a mission, with its chapter as the server has it now

    // Returns the canvas manager of a loaded content, or null. That of the story map is the one of the story kind in play.
    static Ref<ICanvasManager> GetContentCanvasManager(int uiId);

    static int GetCurrentContentsUIID() { return Instance().currentContentsUIID; }

    static void SetForceCurrentContentsUIID(int uiId) { Instance().currentContentsUIID = uiId; } // loads nothing

    static void Reset(); // the game starts anew
    Value<bool> IsGotoContent; // a change is under way
    CHECK_TYPES NavigationAction = CHECK_TYPES::NULL_; // what the lobby's menu does when the lobby next opens

    // Pages to return to.
    static void SetGoPage(GOTO_PAGE page); // unless it is the last one already
    static std::optional<GOTO_PAGE> GetGoPage();
    static bool CheckReturnPage(); // true: there was one, and the player is on the way

    static void ReturnPageClear() { Instance().GoPageList.clear(); }

    // Links: where an item can be got.
    static void LoadNavigationData(); // on a worker
    static const std::vector<tNavigation>* GetNavigationData(int id); // none: nullptr
    static CONTENTS_TYPE returnMainType(int linkKind);
    static int ConvertContentsTypeToUiid(CONTENTS_TYPE type); // -1: it has no screen
    static int CHECK_TYPESConvertToCUIId(CHECK_TYPES type); // the same

  private:
    Async<> LeaveScene(Async<> change);
    Async<> Enter(int uiId); // in the present scene
    static Async<> Follow(Async<> change); // a refusal ends it
    void MakeRoomFor(int next);
    Async<> UnloadUIContentScene(int uiId);
    void Open(int uiId);
    void ShowHeader(int uiId);
    void Arrive();
    static void SetUIPage(int uiId);

    void GoToGacha(long page);
    void GoToMemberStory(long value);
    void GoToMission(long mission);
    void GoToAnotherTwo(long mission);
    void GoToCards(long value);
    Ref<CMemberCardItem> CardToShow(std::shared_ptr<CMemberCardItemAttr> attr);

    void LeaveStoryMap(CONTENTS_TYPE map);
    Async<> AskToGiveUp(std::string question, MAIN_STREAM_TYPE story);
    Async<> ReturnToEventMap();

    Routine change;
    std::vector<GOTO_PAGE> GoPageList;
    std::map<int, std::vector<tNavigation>> dicNavi;
    Ref<ICanvasManager> canvasManager; // of the content on the screen
    std::shared_ptr<CMemberCardItem> notOwned; // a card that a link shows
    int currentContentsUIID = 0; // or on its way to it
    int standing = 0; // the content that has been loaded last
};

} // namespace game
