// Lists the photos that need one member card. A tap on a photo leads to its tab of the album.
#pragma once
#include "game/collections/album/album_tables.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class ListView;
} // namespace engine

namespace game {

class PopupPhotoAlbum : public Popup {
    POPUP(PopupPhotoAlbum)
  public:
    // Returns the open popup, or null.
    static Ref<PopupPhotoAlbum> Shown();

    // Binds the close button and the list.
    void Init();
    // Requests the album's state, and then lists the photos that need this card.
    void SetData(long card);
    // Fills the visible rows again.
    void RefreshAllItem();

    // Returns the card whose photos are listed.
    long Card() const { return card; }

  private:
    Async<> ListPhotos();
    Component* RowAt(int index);
    void GoToPhoto(long photoId);

    long card = 0;
    std::vector<ListedPhoto> photos;
    Ref<Button> closeButton;
    Ref<ListView> list;
};

} // namespace game
