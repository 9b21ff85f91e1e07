// A video call: the member's film with its subtitles, and a small preview of the player's own camera.
#pragma once
#include "engine/core/object.h"
#include "engine/media/media_player.h"
#include "engine/render/sprite.h"
#include "game/media/video_player_common.h"

namespace engine {
class Button;
class RawImage;
} // namespace engine

namespace game {
using namespace engine;

class VideoCaption;

// The preview of the front camera.
class MobileVideoCallCamera : public Component {
    COMPONENT(MobileVideoCallCamera)
  public:
    // Returns whether the device has a front camera that may be used.
    bool SetFrontCamera();
    // Lets the camera run before its picture is shown.
    void StartCamera();
    // Runs and shows the picture, or stops and hides it.
    void ShowCamera(bool isOn);
    // Stops the camera and hides its picture for a pause, and brings both back after it.
    void SetPaused(bool paused);

  private:
    void OnDisable() override;
    void ShowPicture(const Sprite& picture);

    Ref<RawImage> CameraImage;
    bool hasCamera = false;
};

// What lies over the film: the end button, the subtitles, and the camera block with its two buttons.
class VideoCallController : public Component {
    COMPONENT(VideoCallController)
  public:
    // Takes the film that is about to play, and sets up its subtitles and the camera.
    void Initialize(Ref<MediaPlayer> player, const VideoPlayer_Common::Data& request);
    // Pauses the film and switches the preview off, or does the reverse.
    void SetPaused(bool paused);
    // Sets the action that runs, once, when the film next starts.
    void ShowCamera(Callback onStart);

    // Runs the request's back action.
    void OnExitCall() { _videoData.OnBack(); }

  private:
    void OnWake() override;
    void OnLate() override;
    void OnMediaEvent(MediaNews news);
    void InitializeVideo();
    void SetCallCamera();
    void DisableCamera();
    void ShowFrontCamera(bool isOn);

    Ref<Button> EndCallButton, CameraOnButton, CameraOffButton;
    Ref<VideoCaption> CaptionObj;
    Ref<Object> CameraScreenObj;
    Ref<MobileVideoCallCamera> CameraImgObj;
    Ref<MediaPlayer> _mediaPlayer;
    VideoPlayer_Common::Data _videoData;
    // What to do when the film starts, and whether that has been done.
    Callback action;
    bool _isShow = false;
    bool isEnableCamera = false, isPaused = false;
};

class MobileVideoCallUI : public Component {
    COMPONENT(MobileVideoCallUI)
  public:
    // Asks for the camera, and plays the film whatever the answer.
    void Play(const VideoPlayer_Common::Data& request);

    Ref<VideoCallController> Control() const { return controller; }

  private:
    void OnDisable() override;
    Async<> SetPlayData();
    void PlayVideo();
    void OnMediaEvent(MediaNews news);

    Ref<VideoCallController> controller;
    Ref<VideoPlayer_Common> videoPlayer;
    VideoPlayer_Common::Data videoData;
};

} // namespace game
