// Takes the player from one content to another, and back.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/goto_page.h"
#include "game/data/tables/navigation_data.h"
#include "game/player/types/check_types.h"
#include <map>

namespace game {

class ICanvasManager;

class NavigationManager : public Singleton<NavigationManager> {
  public:
    // The two ways in: to a content by its CUIId, or by a link, which may reach further inside.
    static void GotoContent(int uiId);
    static void GoNavi(CONTENTS_TYPE type, long value);
    static bool CheckOpenContent(CONTENTS_TYPE type, long value = 0); // has the player come so far? The value is an event's id

    // The way out.
    static void BackEventProcess();     // the back key, and all buttons that mean the same
    static void BackEventFromContent(); // what most contents answer to it: to the return page, or else to the lobby or the map

    static int GetCurrentContentsUIID() { return Instance().currentContentsUIID; }
    static void SetForceCurrentContentsUIID(int uiId) { Instance().currentContentsUIID = uiId; } // loads nothing
    Value<bool> IsGotoContent;                                                                   // a change is under way
    CHECK_TYPES NavigationAction = CHECK_TYPES::NULL_; // what the lobby's menu does when the lobby next opens

    // Pages to return to.
    static void SetGoPage(GOTO_PAGE page); // unless it is the last one already
    static std::optional<GOTO_PAGE> GetGoPage();
    static bool CheckReturnPage(); // true: there was one, and the player is on the way
    static void ReturnPageClear() { Instance().GoPageList.clear(); }

    // Links: where an item can be got.
    static void LoadNavigationData();                                 // on a worker
    static const std::vector<tNavigation>* GetNavigationData(int id); // none: nullptr
    static CONTENTS_TYPE returnMainType(int linkKind);
    static int ConvertContentsTypeToUiid(CONTENTS_TYPE type); // -1: it has no screen
    static int CHECK_TYPESConvertToCUIId(CHECK_TYPES type);   // the same

  private:
    std::vector<GOTO_PAGE> GoPageList;
    std::map<int, std::vector<tNavigation>> dicNavi;
    Ref<ICanvasManager> canvasManager; // of the content on the screen
    int currentContentsUIID = 0;
};

} // namespace game
