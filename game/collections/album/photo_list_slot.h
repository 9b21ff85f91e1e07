// One photo in a list, with its progress and a row of the cards that it needs.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/value_callback.h"
#include "game/collections/album/album_tables.h"

namespace engine {
class Image;
class ListView;
class Slider;
class Text;
} // namespace engine

namespace game {

class PhotoListSlot : public Component {
    COMPONENT(PhotoListSlot)
  public:
    void SetData(const ListedPhoto& photo);
    // Fills the row of cards again.
    void RefreshAllItem();
    void Release();
    void OnBtnPhoto();

    // Receives the photo's id at a tap that does not open the big view.
    ValueCallback<long> ActButton;

  private:
    void ShowThumbnail();
    void ShowProgress();
    int State() const;
    Component* CardAt(int index);

    Ref<ListView> _loopListView;
    Ref<Image> _cardImage;
    Ref<Slider> _slider;
    Ref<Text> _title, _percent;
    Ref<Object> _goCollectInfo, _goBlur, _goSnapShot, _goNewIcon;
    ListedPhoto _albumData;
};

} // namespace game
