// Shows a film. Its object has a media player below it, a picture that displays it, and often a controller:
//     VideoPlayer_Common::Data request{.VideoPath = film->GetMoviePath(), .FileLocation = MediaPlace::Data};
//     request.OnFinish = {this, &Self::OnFilmEnd};
//     player->Play(request);
#pragma once
#include "engine/core/component.h"
#include "engine/media/media_player.h"
#include "game/media/callback.h"

namespace engine {
class RawImage;
}

namespace game {

class VideoController_Common;

class VideoPlayer_Common : public Component {
    COMPONENT(VideoPlayer_Common)
  public:
    enum class Rotations { NONE = -1, PORTRAIT = 0, LANDSCAPE = 1 };

    struct Data {
        Rotations DefaultRotation = Rotations::PORTRAIT;
        std::string VideoPath;
        bool IsAutoPlay = false; // a controller begins it in any case
        Sprite DefaultTexture;   // while there is no picture
        bool UseController = false;
        bool UseSimpleBack = false; // nothing but a way back
        bool UseCaption = true;
        bool UseEndUI = false; // at the end the player may see it again; only then goes it on
        bool UseSkipUI = true;
        Callback OnStart;
        bool IsCloseOnFinish = true;
        Callback OnFinish;          // also after an error
        Callback OnBack;            // none: to go back is to finish
        bool UseScaleAndFit = true; // false: it fills the display, and its edges are cut
        Vec2 ScreenSize;            // none: that of the canvas
        MediaPlace FileLocation = MediaPlace::StreamingAssets;
        bool IsScenario = false, IsArchive = false;

        MediaPlace GetFileLocation() const; // an address on the network says so itself
        std::string GetCaptionPath() const;
    };

    void Play(Data request);
    void Play(bool crop); // what its layout names
    void SetMediaPlayerSourcePath(std::string path) { mediaPlayer->path = std::move(path); }
    void SetPaused(bool pause); // by its screen, when the game pauses and goes on

    Ref<VideoController_Common> Control() const { return controller; } // none: it has none
    Ref<RawImage> Display() const { return mediaDisplay; }
    Ref<MediaPlayer> GetMediaPlayer() const { return mediaPlayer; }

  private:
    void OnWake() override;
    void OnDestroy() override;
    void OnMediaPlayerEvent(MediaNews news);
    Async<> ShowErrorPopup(MediaError error);

    Ref<MediaPlayer> mediaPlayer;
    Ref<RawImage> mediaDisplay;
    Ref<VideoController_Common> controller;
    Data videoData;
    bool isPausedByScreen = false;
};
const EnumName* NamesOf(VideoPlayer_Common::Rotations);

} // namespace game
