// The archive's tab bar and its two lists: that of the current tab, and the videos of an open channel.
#pragma once
#include "game/collections/archive/archive_canvas_manager.h"

namespace engine {
class ListView;
} // namespace engine

namespace game {

class TabController;

class ArchiveUI : public Component {
    COMPONENT(ArchiveUI)
  public:
    static constexpr int NUMBER_PER_ROW = 2;

    // Sets both lists up without rows, and shows the default one.
    void Show();
    // Starts to follow the tab bar, and the pull that refreshes the random selection.
    void InitObserve();
    void SelectTab(ArchiveTab tab);
    // Rebuilds the default list for a tab, which requests the channels and the favourites anew.
    void InitScroll(ArchiveTab tab);
    void ShowChannelList();
    // Puts a changed entry into the list of the current tab.
    void UpdateScroll(ArchiveEntry video);

  private:
    enum class LoadingTipStatus { None, WaitRelease, WaitLoad };

    Async<> FillDefaultList(ArchiveTab tab);
    void ShowFavorites();
    Component* onGetItemByIndex(int row);
    Component* OnGetRandomItemByIndex(int row);
    Component* OnGetFavoriteItemByIndex(int row);
    Component* OnGetChannelItemByIndex(int row);
    Component* OnGetChanneListItemByIndex(int row);
    bool CanPullToRefresh() const;
    void OnDraging();
    void OnEndDrag();
    Async<> Refresh();

    Ref<CArchiveCanvasManager> screen;
    Ref<TabController> TabControl;
    Ref<ListView> DefaultScroll, ChannelScroll;
    std::vector<ArchiveEntry> archiveItemList, channelItemList, favoriteList;
    std::vector<ArchiveChannelInfo> channelList;
    Routine filling;
    LoadingTipStatus mLoadingStatus = LoadingTipStatus::None;
    // A pull beyond this distance arms the refresh.
    float mLoadingItemHeight = 200;
    bool isDrag = false;
};

} // namespace game
