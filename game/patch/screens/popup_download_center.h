// The download centre: the player fetches, updates and deletes the groups of the download table.
#pragma once
#include "game/patch/screens/download_center_list_item.h"
#include "game/ui/popup/popup.h"

namespace engine {
class ListView;
}

namespace game {

class PopupDownloadCenter : public Popup {
    POPUP(PopupDownloadCenter)
  public:
    using State = DownloadItemState;
    using Data = DownloadCenterSubListItem::Data;

    // Returns the state that sums up a group's items. An unbuilt story group leaves its first item out.
    static State GetTotalState(bool isMobileEvent, const std::vector<Data>& items, bool isBuilt);

    void OnBackKeyPress() override;
    void OnExpanded(int groupIndex);
    void UpdateSubItemState(const std::string& tag);
    void UpdateAll();
    // Each of these asks first, and ends quietly when the player declines.
    Async<> OnChangeSubListItemClick(int groupIndex, int itemIndex);
    Async<> DownloadAll(std::string title);
    Async<> DeleteDownloadData();

  private:
    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;
    void InitializeListView(const ResourceUpdateData& updateData);
    void InitializeButtonChangeNetwork();
    void IntializeOpenDownloadListButton();
    void ShowQueueState(bool hasWork);
    Component* RowAt(int index);
    Async<> DeleteItem(std::string tag);
    Async<> DownloadItem(int groupIndex, int itemIndex);

    Ref<Object> changeNetwork;
    Ref<Button> btnClose, btnTotalDownload, btnOpenDownloadList;
    Ref<Button> btnTotalDelete; // may be null
    Ref<Text> queueName, queueProgress;
    Ref<ListView> listView;
    std::vector<DownloadCenterListItem::Data> dataList;
    bool isHandlingItem = false;
};

} // namespace game
