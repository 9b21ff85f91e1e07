// One set of the album on one page: its photos in the places of its layout, and the button of the set's reward.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/collections/album/photo_album_manager.h"

namespace engine {
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

// One place of a set's layout.
class uiPhoto : public Component {
    COMPONENT(uiPhoto)
  public:
    void Show(const PhotoAlbumData& photo, int state);

  private:
    Ref<Image> image;
    Ref<Object> goBlur, goPhotoBtn, goIndicator, goNewIcon;
    Ref<Text> percent;
    Ref<Slider> slider;
};

class PhotoSetSlot : public Component {
    COMPONENT(PhotoSetSlot)
  public:
    void SetData(CPhotoAlbumManager::Set set);
    void Release();
    // Shows the set again after a photo has been taken.
    void ActionSnapShot();

    // Returns the places of the present layout, in order.
    const std::vector<Ref<uiPhoto>>& PhotoList() const { return _photoList; }

    void OnBtnPhoto(int place);
    void OnBtnReward();

    // The tutorial's hook. It runs after a tap has opened the popup of the needed cards.
    Callback _onTutorial;

  private:
    void BuildLayout();
    void ShowPhotos();
    void UpdateRewardButton();
    void ShowRewardButton();
    Async<> PlayCompletionEffect();
    void StopCompletionEffect();

    Ref<Object> _fxSetReward;
    std::vector<Ref<uiPhoto>> _photoList;
    Ref<Object> _goNewReward, _goRedDot, _goLogo;
    CPhotoAlbumManager::Set _setData;
    AlbumTop _top;
    int _curGridLayout = -1;
    Ref<Object> completionEffect;
    Routine completion;
};

} // namespace game
