// Shows one archive video: what unlocks it, or a button that plays it full screen. While it plays, the popup is hidden.
#pragma once
#include "game/collections/archive/archive_records.h"
#include "game/media/music_guards.h"
#include "game/media/video_player_common.h"
#include "game/ui/popup/popup.h"
#include <optional>

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine

namespace game {

class ArchiveFavoriteButton;

class PopupArchive : public Popup {
    POPUP(PopupArchive)
  public:
    void SetData(ArchiveEntry video);
    // Stops a playing video, or else closes the popup.
    void OnBackKeyPress() override;
    // Stops the video, and shows the popup and the archive again.
    void OnBackPlayer();

  private:
    void OnDestroy() override;
    void InitObserver();
    void OnPauseState(bool isPaused);
    void SetButtons();
    void SetReq();
    void SetSlider();
    void OnShortcutTapped();
    Async<> CheckVideo();
    void PlayMovie();
    void PlayLandingMovie();
    void StartPlayer(VideoPlayer_Common::Data request);
    void DestroyVideoObject();
    void ReturnToArchive();
    // Returns the video's name in the game logs.
    std::string LogName() const;
    void OnVideoStarted();
    void OnVideoLeft();
    void OnVideoFinished();

    Ref<Button> BtnClose, btnOk, btnNavi, btnDim;
    Ref<Text> textName, textReqText, textSliderCount;
    Ref<Object> objNewIcon, DimObj, objNavi, objButtons, PlayerObj;
    Ref<Image> imgThumbnail;
    Ref<ArchiveFavoriteButton> btnFavorite;
    Ref<Slider> slider;
    Ref<VideoPlayer_Common> VideoPlayerUI;
    // A video brings its own music.
    std::optional<MusicPaused> musicPause;
    ArchiveEntry InfoData;
    std::string videoPath;
    bool isOriFavorite = false;
};

} // namespace game
