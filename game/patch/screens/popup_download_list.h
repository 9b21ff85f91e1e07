// Lists the jobs of the background queue, and lets the player cancel, retry and clear them.
#pragma once
#include "game/patch/screens/download_list_item.h"
#include "game/ui/popup/popup.h"

namespace engine {
class ListView;
}

namespace game {

class PopupDownloadList : public Popup {
    POPUP(PopupDownloadList)
  public:
    void OnClickItem(const DownloadListItem::Click& click);

  private:
    void OnWake() override;
    void OnCountChanged(int count);
    void CancelAll();
    Component* RowAt(int index);
    void OnRowTapped(const DownloadListItem::Click& click);
    Async<> PauseTaps();

    Ref<Button> btnClose, btnCancelAll, btnClearComplete;
    Ref<Object> bottomButtons, emptyListObject;
    Ref<ListView> listView2;
    bool areTapsPaused = false;
};

} // namespace game
