// The styling sets of a member or of the whole group: a grid, and a detail view with a page for each set.
#pragma once
#include "engine/core/object.h"
#include "game/collections/pictorial/pictorial_book_manager.h"

namespace engine {
class ListView;
class Text;
} // namespace engine

namespace game {

class PictorialBookCosmeticSetListUI : public Component {
    COMPONENT(PictorialBookCosmeticSetListUI)
  public:
    using Set = std::shared_ptr<MemberCollectData>;

    // Groups the entries into sets, in the order in which they are shown. A set counts only with an entry for each of its parts.
    static std::vector<Set> BuildSets(const MemberCollectData& entries, long groupId);

    void Initialize();

    void Open() { SetActive(true); }

    void Close() { SetActive(false); }

    void SetData(const MemberCollectData& entries, long groupId);
    int GetItemSetListCompleteCount() const;

    int GetItemSetListTotalCount() const { return int(_setList.size()); }

    void OpenDetailView(Set set);
    void CloseDetailView();
    // Marks the sets that have been listed as seen.
    void Release();

  private:
    Component* RowAt(int row);
    Component* PageAt(int index);
    void InitDetailView();
    void ShowDetailPage(int index);
    void OnDetailDragBegan();
    void ShowTitleOf(int index);
    void OnCloseTapped();

    Ref<ListView> _loopListView, _detailListView;
    Ref<Object> _infoTop;
    std::vector<Set> _setList;
    MemberCollectData listedEntries; // of every filling since the page opened
};

// Keeps the detail view on a whole page when the application resumes.
class PictorialBookCosmeticDetailListUI : public Component {
    COMPONENT(PictorialBookCosmeticDetailListUI)
  private:
    void OnPause(bool isPaused) override;
};

} // namespace game
