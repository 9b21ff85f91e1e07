/*
 * Plays the film of a video call and lays captions and a front camera preview over it. Play stores
 * the request, SetPlayData waits for the permission question, and PlayVideo starts the film and
 * hands the player to the controller. The controller starts the camera at once but keeps its
 * picture hidden until the player reports Started. Camera permission is checked again when the
 * controller switches the preview, and the camera component sizes and turns the picture to fit.
 */
#include "game/phone/call/mobile_video_call_ui.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/core/stage.h"
#include "engine/core/time.h"
#include "engine/device/front_camera.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/data/resources/resource_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/media/video_caption.h"
#include "game/publisher/corvane_log.h"
#include "game/settings/option_parameter.h"
#include "game/ui/common_popups/device_permission_check_manager.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <utility>

namespace game {

constexpr float CameraWidth = 250;
// A camera that has just been switched on gives a tiny stand-in picture first.
constexpr float LeastPictureWidth = 100;

DESCRIBE(MobileVideoCallCamera, Component, FIELD(CameraImage, "Picture"));
DESCRIBE(VideoCallController, Component, FIELD(EndCallButton, "CloseButton"), FIELD(CaptionObj, "SubtitleObj"),
         FIELD(CameraScreenObj, "CameraScreen"), FIELD(CameraImgObj, "CameraScreen/cameraTrs/camera_none"),
         FIELD(CameraOnButton, "CameraScreen/CameraOnBtn"), FIELD(CameraOffButton, "CameraScreen/CameraOffBtn"));
DESCRIBE(MobileVideoCallUI, Component, FIELD(controller, "Controller"), FIELD(videoPlayer, "."));

// The view.

void MobileVideoCallUI::Play(const VideoPlayer_Common::Data& request) {
    // Kept as a member because the film starts only after the waits in SetPlayData.
    videoData = request;
    RunWhileShown(SetPlayData());
}

Async<> MobileVideoCallUI::SetPlayData() {
    videoPlayer->GetMediaPlayer()->happened.Bind(this, &Self::OnMediaEvent);
    CSoundManager::VoicePlayerStop();
    co_await DevicePermissionCheckManager::CheckCameraPermissionAndPass();
    co_await EndOfFrame();
    PlayVideo();
    CPopupManager::RemovePopupType(POPUP_TYPE::DEVICE_PERMISSION);
}

void MobileVideoCallUI::PlayVideo() {
    Ref<MediaPlayer> player = videoPlayer->GetMediaPlayer();
    videoPlayer->Play(videoData);
    controller->Initialize(player, videoData);
    player->SetVolume(float(COptionParameter::GetSoundVolume(SOUND_TYPE::VOICE)));
    // The question is over; OnDisable does the same for a view that closes before this point.
    DevicePermissionCheckManager::SetChecking(false);
}

// The video player shows the alert, and finishes the request when the player closes it.
void MobileVideoCallUI::OnMediaEvent(MediaNews news) {
    if (news.event != MediaEvent::Error) return;
    CorvaneLog::SendCorvaneLog_PlayerError(NameOf(NamesOf(news.error), long(news.error)), videoPlayer->GetMediaPlayer()->path, false);
}

// A call that ends during the question must not leave the pause popup switched off.
void MobileVideoCallUI::OnDisable() { DevicePermissionCheckManager::SetChecking(false); }

// The overlay.

void VideoCallController::OnWake() {
    CameraOnButton->Bind(this, [this] { ShowFrontCamera(true); }, ShortRest);
    CameraOffButton->Bind(this, [this] { ShowFrontCamera(false); }, ShortRest);
    EndCallButton->Bind(this, [this] {
        CSoundManager::PlayEffect(SE_BTN_Call_End);
        OnExitCall();
    });
}

void VideoCallController::Initialize(Ref<MediaPlayer> player, const VideoPlayer_Common::Data& request) {
    _mediaPlayer = player;
    _videoData = request;
    player->happened.Bind(this, &Self::OnMediaEvent);
    // A pause that came before the player was known was only recorded by SetPaused, and takes
    // effect here.
    if (isPaused) player->Pause();
    InitializeVideo();
}

void VideoCallController::InitializeVideo() {
    std::string path = _videoData.GetCaptionPath();
    // Keeps the file name alone: "a/b/film.srt" gives "film.srt". Without a slash, rfind gives
    // npos, and adding 1 wraps to 0, so the whole path is used.
    CaptionObj->SetLines(CResourceManager::GetSrtData(path.substr(path.rfind('/') + 1), false));
    SetCallCamera();
}

void VideoCallController::OnLate() {
    if (_mediaPlayer) CaptionObj->ShowAt(_mediaPlayer->Position());
}

void VideoCallController::OnMediaEvent(MediaNews news) {
    // The exchange lets the action run for the first start only; a later Started finds the flag
    // set until ShowCamera clears it.
    if (news.event == MediaEvent::Started && !std::exchange(_isShow, true)) action();
    if (news.event == MediaEvent::Finished && _videoData.IsCloseOnFinish) _mediaPlayer->Close();
}

void VideoCallController::SetCallCamera() {
    if (!CameraImgObj->SetFrontCamera()) return DisableCamera();
    // Has to be set before the action runs, as ShowFrontCamera hides the whole block without it.
    isEnableCamera = true;
    CameraScreenObj->SetActive(true);
    CameraImgObj->StartCamera();
    ShowCamera({this, [this] { ShowFrontCamera(true); }});
}

void VideoCallController::DisableCamera() {
    isEnableCamera = false;
    CameraScreenObj->SetActive(false);
}

void VideoCallController::ShowCamera(Callback onStart) {
    action = onStart;
    _isShow = false;
}

void VideoCallController::ShowFrontCamera(bool isOn) {
    // If the permission is gone by now, the block goes too, and stays hidden until Initialize sets
    // the camera up again.
    if (!isEnableCamera || !DevicePermissionCheckManager::Instance().Has_Camera_Permission) return DisableCamera();
    CameraOnButton->SetActive(!isOn);
    CameraOffButton->SetActive(isOn);
    CameraImgObj->ShowCamera(isOn);
}

void VideoCallController::SetPaused(bool paused) {
    isPaused = paused;
    if (!_mediaPlayer) return;
    if (paused) _mediaPlayer->Pause();
    else _mediaPlayer->Play();
    ShowFrontCamera(!paused);
}

// The camera.

bool MobileVideoCallCamera::SetFrontCamera() {
    CameraImage->SetActive(false);
    // Without a usable camera hasCamera is false, and SetPaused and OnDisable then leave the
    // device alone.
    hasCamera = DevicePermissionCheckManager::Instance().Has_Camera_Permission && FrontCamera::Instance().IsThere();
    if (hasCamera) FrontCamera::Instance().picture.Bind(this, &Self::ShowPicture);
    return hasCamera;
}

void MobileVideoCallCamera::StartCamera() { FrontCamera::Instance().SetOn(true); }

void MobileVideoCallCamera::ShowCamera(bool isOn) {
    FrontCamera::Instance().SetOn(isOn);
    CameraImage->SetActive(isOn);
}

void MobileVideoCallCamera::SetPaused(bool paused) {
    if (hasCamera) ShowCamera(!paused);
}

// The sensor lies on its side, so the preview is as tall as the picture is wide.
void MobileVideoCallCamera::ShowPicture(const Sprite& picture) {
    CameraImage->SetSprite(picture);
    // The sprite is set already, but a small first picture must not decide the sizes.
    if (!picture || picture.Size().x < LeastPictureWidth) return;
    const FrontCamera& camera = FrontCamera::Instance();
    // A picture of 640 by 480 gives 250 * 640 / 480, about 333, so the block is 250 wide and 333
    // high. At an angle of 90 the image is sized 333 by 250 first, and the turn makes it fill the
    // block.
    float height = CameraWidth * DivideOrZero(picture.Size().x, picture.Size().y);
    bool isSideways = camera.angle % 180 != 0;
    GetObject().SetSize({CameraWidth, height});
    Object& image = CameraImage->GetObject();
    image.SetSize(isSideways ? Vec2(height, CameraWidth) : Vec2(CameraWidth, height));
    image.SetAngles({0, 0, float(-camera.angle)});
    // The flip is along the image's own vertical axis, which lies across the screen when the image
    // is sideways.
    image.SetScale({1, camera.isMirrored ? -1.f : 1.f, 1});
}

void MobileVideoCallCamera::OnDisable() {
    if (hasCamera && !Stage::IsQuitting()) FrontCamera::Instance().SetOn(false);
}

} // namespace game
