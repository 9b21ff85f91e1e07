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
        // A controller begins the film even without this.
        bool IsAutoPlay = false;
        // Shown while the film has no picture.
        Sprite DefaultTexture;
        // Shows the bars of the controller, which a tap hides and brings back.
        bool UseController = false;
        // Leaves the controller nothing but a back button.
        bool UseSimpleBack = false;
        bool UseCaption = true;
        // At its end the film offers to be watched again, and OnFinish waits for the "next" button.
        bool UseEndUI = false;
        bool UseSkipUI = true;
        bool IsCloseOnFinish = true;
        // If this is false, the film fills the display and its edges are cut off.
        bool UseScaleAndFit = true;
        // With 0 by 0 the film has the whole canvas.
        Vec2 ScreenSize;
        MediaPlace FileLocation = MediaPlace::StreamingAssets;
        bool IsScenario = false, IsArchive = false;
        // OnFinish is also called when the film could not be played.
        Callback OnStart, OnFinish;
        // Called by the back and skip buttons. Without it, they finish the film.
        Callback OnBack;

        // Returns Address for a path that begins with "http", unless the film is built in.
        MediaPlace GetFileLocation() const;
        // Returns the path without its ".mp4".
        std::string GetCaptionPath() const;
        // Returns the suffix of a caption file in this language: "_en".
        static std::string GetLanguage(std::string_view language);
    };

    void Play(Data request);
    // Plays the file that its layout or SetMediaPlayerSourcePath names.
    void Play(bool crop);

    void SetMediaPlayerSourcePath(std::string path) { mediaPlayer->path = std::move(path); }

    // Screens call this when the application pauses and resumes. A film with a play button stays paused until that is tapped.
    void SetPaused(bool pause);

    // Leaves the film as its back button does. Its request must have an OnBack.
    void Leave() { videoData.OnBack(); }

    // Returns null if the layout has no controller.
    Ref<VideoController_Common> Control() const { return controller; }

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
    // How many requests have been played, which tells a film from the next one.
    int playCount = 0;
    bool pausedByScreen = false;
};

const EnumName* NamesOf(VideoPlayer_Common::Rotations);

} // namespace game
