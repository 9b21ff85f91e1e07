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
    void SetPanelObject();
    // Starts the capture, unless one is running.
    void Capture_Button(bool isSharing);

  private:
    void OnDestroy() override;
    Async<> captureScreenshot();
    Async<> captureScreenshot_Sharing();
    Async<std::string> TakePicture(std::string fileName, bool hasShutterSound);
    Async<std::string> SaveScreen(std::string fileName);
    void BlinkUI();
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
