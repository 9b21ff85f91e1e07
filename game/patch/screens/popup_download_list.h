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

    Ref<Button> btnClose, btnCancelAll, btnClearComplete;
    Ref<Object> bottomButtons, emptyListObject;
    Ref<ListView> listView2;
};

} // namespace game
