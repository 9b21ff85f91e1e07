// The album's view that lays a set out on one page.
#pragma once
#include "game/app/core/singleton_not_create.h"

namespace game {

class PhotoSetSlot;
struct PhotoAlbumSetData;

// Returns whether the main tutorial is running and has not yet been through the album.
bool IsAlbumTutorialAhead();

class PhotoViewObjectUI : public SingletonNotCreate<PhotoViewObjectUI> {
    COMPONENT(PhotoViewObjectUI)
  public:
    // Hides the view until OpenUI.
    void Initialize() { CloseUI(); }

    // A tab without a set leaves the view as it is.
    void OpenUI(int tab);

    void CloseUI() { SetActive(false); }

    // Shows the same set again, with its present state.
    void UpdateUI();
    void Release();

    Ref<PhotoSetSlot> SetSlot() const { return _uiSetSlot; }

  private:
    Ref<PhotoSetSlot> _uiSetSlot;
    std::shared_ptr<const PhotoAlbumSetData> _albumSetData;
};

} // namespace game
