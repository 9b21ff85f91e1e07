// The device on which the game runs: its storage, network, screen, clipboard and permissions. Tests use a ScriptedDevice.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include <string>

namespace engine {

enum class Network { None, Mobile, Local };
enum class Permission { Granted, Denied, DeniedForGood };

// Says which orientations the game allows. The window follows as far as it can.
struct ScreenRotation {
    enum Orientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Auto } now = Portrait;

    // List the orientations that Auto may turn to.
    bool toLandscapeLeft = false, toLandscapeRight = false, toPortrait = true, toPortraitUpsideDown = false;
};

class Device : public Singleton<Device> {
  public:
    static std::unique_ptr<Device> Create();

    // Returns the free storage in whole megabytes of 1024 x 1024 bytes.
    virtual int FreeStorage() const = 0;
    virtual Network GetNetwork() const = 0;
    virtual void Vibrate() = 0;
    // Keeps the screen from dimming and sleeping.
    virtual void KeepAwake(bool awake) = 0;
    virtual void ShowMouse(bool shown) = 0;
    ScreenRotation rotation;

    virtual std::string Clipboard() const = 0;
    virtual void SetClipboard(std::string text) = 0;
    // Says whether the game was installed from a store or as an ad-hoc build, and is not a developer's own build.
    bool isDistributedBuild = false;
    // Names the scheme of the addresses that open the platform's store.
    std::string storeScheme = "market";
    // Opens a web page, a text message or a store page outside the game. Returns false for any other address.
    bool Open(const std::string& address);
    // Opens the system's settings page for this game.
    virtual void OpenSettings() = 0;
    virtual void Share(std::string file, std::string text) = 0;
    // Saves the picture in the gallery. Returns the path of a copy that the game may show and delete, or an empty text on failure.
    virtual Async<std::string> SavePicture(std::string album, std::string name, std::string png) = 0;

    virtual bool Has(std::string permission) const = 0;
    virtual Async<Permission> Ask(std::string permission) = 0;

    // Holds the link that last opened the game or called it back, or an empty text.
    Value<std::string> link;
    // Called by the program when a link opens the game or returns to it.
    void OpenedBy(const std::string& newLink);

  protected:
    virtual bool Launch(const std::string& address) = 0;
};

} // namespace engine
