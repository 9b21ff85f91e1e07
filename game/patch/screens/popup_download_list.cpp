/*
 * Shows the background queue as a list and turns taps into calls on BackgroundDownloadManager.
 * OnWake connects the buttons, the source of the rows and the observer of the queue's count. A
 * change of that count reaches OnCountChanged, which resizes the list, and RowAt fills a row from
 * the task at its index. Taps on a row come back through OnClickItem with the tag of the job. The
 * popup keeps no jobs of its own, so the queue alone decides what is shown.
 */
#include "game/patch/screens/popup_download_list.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/screens/download_center_log.h"
#include "game/patch/transfer/downloader.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

const POPUP_TYPE PopupDownloadList::Kind = POPUP_TYPE::DOWNLOAD_LIST;
DESCRIBE(PopupDownloadList, Popup, FIELD(btnClose, "Box/CloseBtn"), FIELD(listView2, "Box/Jobs/List"),
         FIELD(emptyListObject, "Box/Jobs/EmptyList"), FIELD(bottomButtons, "Box/Buttons"), FIELD(btnCancelAll, "Box/Buttons/CancelAll"),
         FIELD(btnClearComplete, "Box/Buttons/ClearComplete"));

void PopupDownloadList::OnWake() {
    btnClose->Bind(this, &Self::OnBackKeyPress);
    btnCancelAll->Bind(this, &Self::CancelAll);
    btnClearComplete->Bind(this, [] { BackgroundDownloadManager::ClearCompletedAll(); });
    listView2->Bind(this, &Self::RowAt);
    BackgroundDownloadManager::Instance()->Tasks.count.Bind(this, &Self::OnCountChanged);
}

void PopupDownloadList::OnCountChanged(int count) {
    emptyListObject->SetActive(count == 0);
    bottomButtons->SetActive(count > 0);
    listView2->SetCount(count);
    // With no jobs there is no row 0 to move to. Otherwise each change of the count brings the
    // list back to its top.
    if (count > 0) listView2->MoveTo(0);
}

Component* PopupDownloadList::RowAt(int index) {
    const auto& tasks = BackgroundDownloadManager::Instance()->Tasks.Items();
    // An index outside the current tasks gives no row, which keeps the lookups below in bounds.
    if (index < 0 || index >= int(tasks.size())) return nullptr;
    auto* row = listView2->Take<DownloadListItem>("DownloadListItem");
    // D2 pads the index to two digits, so index 3 with the tag abc is named 03.abc.
    row->GetObject().SetName(Format("{0:D2}.{1}", index, tasks[index]->Tag));
    row->onClick.Bind(this, &Self::OnClickItem);
    row->SetTask(tasks[index]);
    return row;
}

void PopupDownloadList::CancelAll() {
    LogIfDownloadCenterIsShown("DownloadList_Download_CancelAll");
    BackgroundDownloadManager::CancelAll(true);
}

void PopupDownloadList::OnClickItem(const DownloadListItem::Click& click) {
    IgnoreTapsAtFirst(listView2->GetObject()); // When a job leaves the list, the next one moves under the finger.
    using enum DownloadListItem::Buttons;
    // Both cancel buttons make the same call and differ only in the logged name. Clearing a
    // finished job is not logged.
    switch (click.Button) {
        case CANCEL:
            LogIfDownloadCenterIsShown("DownloadList_Download_CANCEL", click.Tag);
            return BackgroundDownloadManager::Cancel(click.Tag);
        case COMPLETED: return BackgroundDownloadManager::ClearCompleted(click.Tag);
        case ERROR_CANCEL:
            LogIfDownloadCenterIsShown("DownloadList_Download_ERROR_CANCEL", click.Tag);
            return BackgroundDownloadManager::Cancel(click.Tag);
        case ERROR_RETRY:
            LogIfDownloadCenterIsShown("DownloadList_Download_ERROR_RETRY", click.Tag);
            return BackgroundDownloadManager::Retry(click.Tag);
    }
}

} // namespace game
