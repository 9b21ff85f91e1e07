/*
 * Captures the screen as an opaque PNG, saves it through the device, and flashes white meanwhile.
 * Capture_Button locks scrolling, hides the controls, marks the closet as TakingPicture and starts
 * one of two coroutines, which share TakePicture. The gallery one then shows the picture with
 * animations and a message, while the sharing one passes the file to the share sheet. Both end in
 * Finish, which frees the closet and destroys the object.
 */
#include "game/collections/closet/screenshot.h"
#include "engine/anim/clip_player.h"
#include "engine/core/worker.h"
#include "engine/data/files.h"
#include "engine/device/device.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/text.h"
#include "game/collections/closet/cosmetic_canvas_manager.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/settings/native_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include <ctime>

namespace game {

DESCRIBE(Screenshot, Component, FIELD(blink, "whole_white"), FIELD(panel, "Screenshot/BgWhite"), FIELD(scrMessageObj, "ScrMessege"),
         FIELD(_animation, "."), FIELD(albumName));

constexpr float FlashSeconds = 2, FlashAloneSeconds = 0.3f, MessageSeconds = 1;

static void ShowTouchEffect(bool isShown) {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    if (canvas && canvas->touchFxControllerObject) canvas->touchFxControllerObject->SetActive(isShown);
}

// Shows or hides what must not be in the picture.
static void ShowControls(bool isShown) {
    ShowTouchEffect(isShown);
    CCosmeticCanvasManager::Instance()->ScreenEventSetBottomObject(isShown);
}

// The seconds already include the time zone, so gmtime_r is used to add no second offset. An input
// of 0 gives "Screenshot_01-01-1970-00-00-00.png".
std::string Screenshot::GalleryFileName(long localSeconds) {
    std::time_t seconds = localSeconds;
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char name[64];
    std::strftime(name, sizeof name, "Screenshot_%d-%m-%Y-%H-%M-%S.png", &parts);
    return name;
}

Sprite Screenshot::GetScreenshotImage(const std::string& filePath) {
    try {
        return Sprite::Of(LoadPicture(filePath));
    } catch (const PictureError&) {
        return {};
    }
}

void Screenshot::SetPanelObject() {
    GetObject().FillParent();
    GetObject().SetScale({1, 1, 1});
    scrMessageObj->SetActive(false);
}

void Screenshot::Capture_Button(bool isSharing) {
    if (isCoroutinePlaying) return;
    isCoroutinePlaying = true;
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    closet->ChangePageScrolling(false);
    ShowControls(false);
    closet->activity = CCosmeticCanvasManager::Activity::TakingPicture;
    RunWhileShown(isSharing ? captureScreenshot_Sharing() : captureScreenshot());
}

// The closet may be left in the middle of a capture.
void Screenshot::OnDestroy() {
    // Finish clears the flag before destroying the object, so this acts only on a capture that was
    // cut short. The touch effect belongs to the static canvas, not to the closet, and would
    // otherwise stay hidden.
    if (isCoroutinePlaying && !Stage::IsQuitting()) ShowTouchEffect(true);
}

static std::string EncodeWithoutAlpha(Pixels pixels) {
    pixels.isOpaque = true;
    return ToPng(pixels);
}

Async<std::string> Screenshot::SaveScreen(std::string fileName) {
    // The screen is read here, before the worker starts; only the encoding runs on the worker, on
    // its own pixels.
    Async<std::string> encoding = OnWorker(EncodeWithoutAlpha, Screen::Read());
    std::string png = co_await encoding;
    co_return co_await Device::Instance().SavePicture(albumName, fileName, png);
}

Async<std::string> Screenshot::ScreenshotAndGallery() {
    // Turns UTC milliseconds into local seconds: a zone of 540 minutes adds 32400.
    return SaveScreen(GalleryFileName(Time::Utc() / MillisecondsPerSecond + Time::ZoneMinutes() * SecondsPerMinute));
}

Async<std::string> Screenshot::SharingScreenshot() {
    // Each shared picture has the same file name, so the previous one is removed first.
    DeleteAll(Stage::Settings().data + "/" + SAVE_SCREENSHOT_FILE_NAME);
    return SaveScreen(SAVE_SCREENSHOT_FILE_NAME);
}

Async<std::string> Screenshot::TakePicture(bool isSharing) {
    co_await EndOfFrame();
    Async<std::string> saving = isSharing ? SharingScreenshot() : ScreenshotAndGallery();
    // The save is begun now so that the screen is read before BlinkUI covers it in white a frame
    // later. Left to the co_await at the end, the read would catch the flash.
    saving.Begin();
    co_await NextFrame();
    BlinkUI();
    co_await NextFrame();
    if (!isSharing) CSoundManager::PlayEffect(UI_photo_picture);
    // Only the first 0.3 of the fade's 2 seconds are waited for. A slower save prolongs the wait,
    // a faster one does not shorten it.
    co_await RealSeconds(FlashAloneSeconds);
    co_return co_await saving;
}

void Screenshot::BlinkUI() {
    blink->SetActive(true);
    BlinkZeroAlpha(FlashSeconds);
}

void Screenshot::BlinkZeroAlpha(float seconds) {
    blink->SetAlpha(1);
    blink->FadeTo(0, seconds, Ease::Linear);
}

Async<> Screenshot::PlayAnimations() {
    for (std::string clip : _animation->Names()) {
        _animation->Play(clip);
        co_await _animation->End();
    }
}

void Screenshot::GetPirctureAndShowIt(const std::string& path) {
    Sprite picture = path.empty() ? Sprite() : GetScreenshotImage(path);
    // Without a saved or readable picture, the panel and the watermark stay as they are.
    if (!picture) return;
    GetObject().Find("Screenshot/Watermark")->SetActive(false);
    panel->SetSprite(picture);
    panel->SetActive(true);
}

Async<> Screenshot::captureScreenshot() {
    std::string path = co_await TakePicture(false);
    GetPirctureAndShowIt(path);
    // The picture gets a frame on screen before the controls return and the flash is cut off.
    co_await NextFrame();
    ShowControls(true);
    blink->SetActive(false);
    // The path is only a temporary copy, and it can go now that the picture has been loaded from
    // it.
    if (!path.empty()) DeleteAll(path);
    co_await PlayAnimations();
    // Only a failure replaces the message's text; after a success the object's own text is shown.
    if (path.empty()) scrMessageObj->InChildren<Text>(true)->SetText(GetString("Styling_Popup_Screenshot_Failed"));
    co_await SaveMessage();
    Finish();
}

Async<> Screenshot::SaveMessage() {
    Shown message(scrMessageObj);
    co_await RealSeconds(MessageSeconds);
}

Async<> Screenshot::captureScreenshot_Sharing() {
    std::string path = co_await TakePicture(true);
    ShowControls(true);
    // The closet is released before the share sheet opens, so it does not stay blocked meanwhile.
    Finish();
    CNativeManager::SharePicture(path);
}

void Screenshot::Finish() {
    // This must precede Destroy, or OnDestroy would take the finished capture for an interrupted
    // one.
    isCoroutinePlaying = false;
    Ref<CCosmeticCanvasManager> closet = CCosmeticCanvasManager::Instance();
    closet->activity = CCosmeticCanvasManager::Activity::None;
    closet->ChangePageScrolling(true);
    GetObject().Destroy();
}

} // namespace game
