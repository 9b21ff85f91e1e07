// The gacha board's screen: a list of the running events' boards, and the page on which one of them is played.
#pragma once
#include "engine/core/stage.h"
#include "game/gacha/banner_screen.h"

namespace engine {
class ListView;
}

namespace game {

class EventGachaMainUI;
class EventGachaSubUI;
class ClosedNotice;
enum class ERROR_CODE;

class EventGachaCanvasManager : public BannerScreen {
    COMPONENT(EventGachaCanvasManager)
  public:
    // Returns the open screen, or null.
    static Ref<EventGachaCanvasManager> Instance() { return Stage::Find<EventGachaCanvasManager>(); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::EVENT_GACHA; }

    void Initialize() override;
    void BackEventProcess() override;
    // Stops a running auto-find, and tells the player so.
    void InBackground();

    // Loads the boards and shows the list. Without any, the screen is left, after a notice if one is asked for.
    Async<> SetData(bool showTimeOutPopup);
    // If the refusal says that the board or its event is over, this tells the player, closes the board page and reloads the list.
    Async<> ReportTimeOver(ERROR_CODE refusal);
    // Shows the centred board's details and its bottom area.
    void SetGachaData();
    // Shows the title and the button of the bottom area.
    void ShowBottomUI();
    // Returns the centred board's title.
    std::string TitleString() const;
    // Refills the rows that are shown.
    void RefreshAllItem();

    // Starts or enters a board, and opens its page.
    Async<> OpenUI_Sub(long boardId);
    // These show and hide the list page.
    void OpenUI_Main();
    void CloseUI_Main();

  private:
    void Release() override;
    void OpenUI();
    void ShowClosed();
    void SetListItemTotalCount();
    Component* OnGetItemByIndex(int index);
    void OnBeginDragAction();
    void OnSnapNearestChanged(int row);

    Ref<ListView> _loopListView;
    Ref<EventGachaMainUI> _csMainUI;
    Ref<EventGachaSubUI> _csSubUI;
    Ref<ClosedNotice> closedNotice;
    std::vector<long> _boardIndexList;
};

} // namespace game
