// Takes one picture of the closet, for the gallery or the share sheet, and then destroys itself.
#pragma once
#include "engine/core/object.h"
#include "engine/render/sprite.h"

namespace engine {
class ClipPlayer;
class Image;
} // namespace engine

namespace game {
using namespace engine;

class Screenshot : public Component {
    COMPONENT(Screenshot)
  public:
    static constexpr const char* SAVE_SCREENSHOT_FILE_NAME = "Screenshot_Cosmetic.png";

    // Returns the gallery's name for a picture taken at this local time, given in seconds since 1970.
    static std::string GalleryFileName(long localSeconds);
    // Returns the picture in a file, or null if it cannot be read.
    static Sprite GetScreenshotImage(const std::string& filePath);
    // Stretches the object over its parent, and prepares its message.
    void SetPanelObject();
    // Starts the capture, unless one is running.
    void Capture_Button(bool isSharing);

  private:
    void OnDestroy() override;
    Async<> captureScreenshot();
    Async<> captureScreenshot_Sharing();
    // These three capture the screen, and return the path of the gallery's temporary copy. It is empty if nothing was saved.
    Async<std::string> ScreenshotAndGallery();
    Async<std::string> SharingScreenshot();
    Async<std::string> SaveScreen(std::string fileName);
    // Takes the picture, and flashes while it is being saved.
    Async<std::string> TakePicture(bool isSharing);
    void BlinkUI();
    void BlinkZeroAlpha(float seconds);
    Async<> PlayAnimations();
    void GetPirctureAndShowIt(const std::string& path);
    Async<> SaveMessage();
    void Finish();

    Ref<Image> blink, panel;
    Ref<Object> scrMessageObj;
    Ref<ClipPlayer> _animation;
    // Names the gallery's album.
    std::string albumName;
    bool isCoroutinePlaying = false;
};

} // namespace game
