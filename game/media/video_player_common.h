// Shows a film. "UI/Common/Prefabs/VideoPlayer" is one with everything, for screens to use:
//     VideoPlayer_Common::Data request{.VideoPath = film->GetMoviePath(), .FileLocation = MediaPlace::Data};
//     request.OnFinish = {this, &Self::OnFilmEnd};
//     player->Play(request);
#pragma once
#include "engine/core/component.h"
#include "engine/media/media_player.h"
#include "game/app/core/callback.h"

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
        Sprite DefaultTexture; // while there is no picture
        bool UseController = false; // a tap brings it back
        bool UseSimpleBack = false; // it has nothing but a way back
        bool UseCaption = true;
        bool UseEndUI = false; // at the end the player may watch it again; what comes next waits for him
        bool UseSkipUI = true;
        bool IsCloseOnFinish = true;
        bool UseScaleAndFit = true; // false: it fills the display, and its edges are cut
        Vec2 ScreenSize; // none: all there is
        MediaPlace FileLocation = MediaPlace::StreamingAssets;
        bool IsScenario = false, IsArchive = false;
        Callback OnStart, OnFinish; // it has finished, too, when it could not be played
        Callback OnBack; // none: to go back is to finish

        MediaPlace GetFileLocation() const; // a path may as well be an address on the network
        std::string GetCaptionPath() const;
        // Returns the suffix of a caption file in this language: "_en".
        static std::string GetLanguage(std::string_view language);
    };

    void Play(Data request);
    void Play(bool crop); // the file that its layout names

    void SetMediaPlayerSourcePath(std::string path) { mediaPlayer->path = std::move(path); }

    void SetPaused(bool pause); // by its screen, when the game pauses and goes on

    Ref<VideoController_Common> Control() const { return controller; } // none: it has none

    Ref<RawImage> Display() const { return mediaDisplay; }

    Ref<MediaPlayer> GetMediaPlayer() const { return mediaPlayer; }

  private:
    static bool IsArchivePlaying(); // Defined in wiring/media.cpp.
    void OnWake() override;
    void OnPause(bool paused) override;
    void OnPicture();
    void OnMediaPlayerEvent(MediaNews news);
    Async<> ShowErrorPopup(MediaError error);

    Ref<MediaPlayer> mediaPlayer;
    Ref<RawImage> mediaDisplay;
    Ref<VideoController_Common> controller;
    Data videoData;
    bool pausedByScreen = false;
};

const EnumName* NamesOf(VideoPlayer_Common::Rotations);

} // namespace game
