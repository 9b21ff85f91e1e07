/*
 * Lists the photos of one tab in a recycled list view. OpenUI fetches and sorts the photos into
 * _photoDataList, and RowAt then serves rows from it by index. Initialize has to bind RowAt before
 * the list is filled.
 */
#include "game/collections/album/list_view_object_ui.h"
#include "engine/core/describe.h"
#include "engine/ui/list_view.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/photo_list_slot.h"
#include "game/collections/collection_widgets.h"
#include <algorithm>

namespace game {

DESCRIBE(ListViewObjectUI, Component, FIELD(_DecoTop, "ScrollView/GradationImg/Top"), FIELD(_DecoBottom, "ScrollView/GradationImg/Bottom"),
         FIELD(_loopListView, "ScrollView"));

void ListViewObjectUI::SortCard(std::vector<ListedPhoto>& photos) {
    std::ranges::sort(photos, {}, [](const ListedPhoto& photo) {
        int state = CPhotoAlbumManager::GetAlbumTopData(photo.setIndex, photo.data->Index);
        // The key relies on the order of PhotoState, lowest first. Among untaken photos the rate
        // is negated, so that 1 sorts as -1 ahead of 0.5 as -0.5. Other photos get 0 and so fall
        // back to their Index within each state.
        float rate = state == PhotoNotTaken ? CPhotoAlbumManager::CollectRate(*photo.data) : 0;
        return std::tuple(state, -rate, photo.data->Index);
    });
}

void ListViewObjectUI::Initialize() {
    _loopListView->Bind(this, &Self::RowAt);
    CloseUI();
}

void ListViewObjectUI::OpenUI(int tab) {
    SetActive(true);
    _photoDataList = CPhotoAlbumManager::GetDataList(tab);
    SortCard(_photoDataList);
    // Must follow the sorting, because the rows are read from the sorted list.
    RefillFromStart(*_loopListView, int(_photoDataList.size()));
    _DecoTop->Parent().ToFront(); // The list makes its rows above its other children.
}

// A theme's layout adds its own name to the row's. It may be the layout of an earlier theme than the current one.
static std::string RowTemplateName(const ListView& list) {
    for (const Ref<Object>& row : list.templates)
        if (row && row->GetName().starts_with("PhotoAlbumListSlot")) return row->GetName();
    return "";
}

Component* ListViewObjectUI::RowAt(int index) {
    std::string name = RowTemplateName(*_loopListView);
    // Without a usable template or beyond the last photo there is no row to give.
    if (name.empty() || index >= int(_photoDataList.size())) return nullptr;
    auto* row = _loopListView->Take<PhotoListSlot>(name.c_str());
    row->SetData(_photoDataList[index]);
    return row;
}

void ListViewObjectUI::OnFrame() {
    // Until the list has a first shown row, the decorations are left as they are.
    if (_loopListView->FirstShown() < 0) return;
    int range = int(_loopListView->GetHeight()) - int(_loopListView->GetObject().GetSize().y);
    _DecoTop->SetActive(IsScrolledFromTop(*_loopListView));
    _DecoBottom->SetActive(_loopListView->GetOffset().y <= float(range));
}

void ListViewObjectUI::RefreshAllItem() {
    if (_loopListView->IsSetUp()) _loopListView->Refresh();
}

void ListViewObjectUI::Release() {
    // The screen also calls this while it is being destroyed, when the view may never have been
    // opened, hence both checks.
    if (_loopListView && _loopListView->IsSetUp()) _loopListView->Reset();
}

} // namespace game
