// A photo or a movie of the album, as large as the screen.
// A photo shows as its thumbnail (the low picture) until the player downloads the full one (the high picture), which can be zoomed.
#pragma once
#include "game/collections/album/album_tables.h"
#include "game/media/music_guards.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class BigScreenInputController;
class CResourceData;
class VideoPlayer_Common;

// The title and the buttons over a photo.
class uiInfoBar : public Component {
    COMPONENT(uiInfoBar)
  public:
    Ref<Object> goTop, goBtns;
    Ref<Button> goBtnRePlay, goBtnNew, goBtnDelect, goBtnBackScale, backButton;
    Ref<Text> title;
};

class PopupAlbumBigScreen : public Popup {
    POPUP(PopupAlbumBigScreen)
  public:
    void Init();
    // Shows a photo. With `bShot`, the camera flashes first.
    void SetData(long setGdid, long albumIndex, bool bShot);
    // Plays a movie, and closes at its end.
    void SetData(long resID);
    void OnBackKeyPress() override;

    // Closes the popup, unless the camera's effect is running. Returns whether it has closed.
    bool OnClickBack();

    // Returns whether the camera's effect is running, during which the popup cannot be closed.
    bool IsActionSnapShot() const { return _isActionSnapShot; }

    // Returns the root of the low picture and its download button.
    Ref<Object> GoRowRoot() const { return _goLow; }

    // Returns the tall bar while the high picture of a tall photo shows, and the wide bar otherwise.
    Ref<uiInfoBar> _CurInfoBar() const;

  private:
    void InitInfoBar(uiInfoBar& bar);
    Async<> PlayCameraShot(bool hasHighImage);
    void ShowBar();
    void ShowLowPicture();
    void ShowHighPicture();
    void SetRewardButton();
    void SetTemporaryResourceSave(std::shared_ptr<const CResourceData> resource);

    Async<> DownloadResources();
    Async<> FetchHighPicture();
    Async<> DeleteResources();

    Async<> OnBtnGetReward();
    Async<> OnBtnPlayScenario();
    Async<> PlayReward(bool isFirstTime);

    void PlayMovie(long resID);
    void OnMovieStart();
    void OnMovieBack();
    void OnMovieFinish();
    void EndMovie();

    void OnBtnPlayTween();
    void OnBtnBackScale();

    // This template is copied for each movie.
    Ref<Object> _VideoPlayerUI;
    Ref<VideoPlayer_Common> _videoPlayer;
    // A movie brings its own music.
    std::optional<MusicPaused> musicPause;
    Ref<Image> _cardImageHigh, _cardImageLow;
    Ref<Object> _goHigh, _goLow, _goLowBlur, _goFxShot, downloadArea;
    Ref<Button> _btnBG, downloadButton;
    Ref<uiInfoBar> _uiInfoWidth, _uiInfoHight;
    Ref<BigScreenInputController> _input;
    bool _isShowInfoBar = true, _isHighImage = false, _isActionSnapShot = false, _isMovie = false;
    // Its data is null while a movie is shown alone.
    ListedPhoto _photoData;
    // The resource of the high picture.
    std::shared_ptr<const CResourceData> _res;
    // The resource id of the movie.
    long _resID = 0;
    std::string VideoPath;
};

} // namespace game
