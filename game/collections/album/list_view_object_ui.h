// The album's view that lists the photos of a set, each with the cards that it needs.
#pragma once
#include "game/app/core/singleton_not_create.h"
#include "game/collections/album/album_tables.h"

namespace engine {
class ListView;
} // namespace engine

namespace game {

class ListViewObjectUI : public SingletonNotCreate<ListViewObjectUI> {
    COMPONENT(ListViewObjectUI)
  public:
    // Puts untaken photos first, the nearest to complete leading; then those with a reward waiting; then the rest.
    static void SortCard(std::vector<ListedPhoto>& photos);

    void Initialize();
    void OpenUI(int tab);

    void CloseUI() { SetActive(false); }

    void RefreshAllItem();
    void Release();

  private:
    void OnFrame() override;
    Component* RowAt(int index);

    Ref<Object> _DecoTop, _DecoBottom;
    Ref<ListView> _loopListView;
    std::vector<ListedPhoto> _photoDataList;
};

} // namespace game
